#pragma once

// A sunrise over a lake with creatures watching it: the scene behind the pause menu, the run
// summary and the news page.

#include <vector>

#include "engine/ui/control.h"
#include "stage/creature.h"

// The scene as a control. The onlookers are seen from behind; all but the first walk in while the
// sun rises, and the second one brings a berry. `places` are shares of the width; by default they
// stand around the middle.
Control& dawn(Control& in, const std::vector<Creature>& onlookers = {},
              std::vector<float> places = {0.37f, 0.63f, 0.18f, 0.84f});
float height_of_dawn(const std::vector<Creature>& onlookers);  // that shows all their heads
// The ground line for creatures that are drawn over the scene.
float meadow_of_dawn(const Rect& r);
