#pragma once

// The sun rises over a lake, and whoever lived through the night watches it from the meadow: behind
// the pause, on a run's summary and above the news.

#include <vector>

#include "engine/ui/control.h"
#include "stage/creature.h"

// Fills its place with it. The onlookers are seen from behind; all but the first come while the sun
// rises, and the second one brings a berry. `places` are shares of the width, where they shouldn't
// stand around the middle.
Control& dawn(Control& in, const std::vector<Creature>& onlookers = {},
              std::vector<float> places = {0.37f, 0.63f, 0.18f, 0.84f});
// Where the feet of others may stand who are drawn over it.
float meadow_of_dawn(const Rect& r);
