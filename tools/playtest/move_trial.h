#pragma once

#include <memory>

#include "content/move_id.h"
#include "engine/screen.h"

// One move against a crowd, three times side by side: fresh, grown and evolved. Under stress only
// evolved, with as many enemies, shots and particles as may ever be.
std::unique_ptr<Screen> move_trial(MoveId move, bool stress);
// What a fusion lets loose against the same crowd, over and over; under stress in every second.
// Nothing for a fusion that there isn't.
std::unique_ptr<Screen> fusion_trial(std::string_view id, bool stress);

// So many creatures around the player, up to so far away. They come closer slowly and hardly hurt,
// so that there is time to look.
struct Run;
void keep_crowd(Run& run, int count, float far, bool asleep = false);
