#pragma once

// The buttons of an earlier run's HUD.

#include "engine/event.h"
#include "engine/maths.h"

namespace older {

struct Scene;

Rect pause_button(Vec2 screen);
Rect resume_button(Vec2 screen);
Rect abandon_button(Vec2 screen);

bool take_slot_bar(Scene& scene, const Event& event);  // true if it has chosen a move

// Delay after a defeat before a press leads back to the menu.
constexpr float END_DELAY = 1;  // seconds

}  // namespace older
