#pragma once

// Where the buttons of a run are.

#include "engine/event.h"
#include "engine/maths.h"

namespace older {

struct Scene;

Rect pause_button(Vec2 screen);
Rect resume_button(Vec2 screen);
Rect abandon_button(Vec2 screen);

bool take_slot_bar(Scene& scene, const Event& event);  // true: it has chosen a move

// After a fall: only then a press leads back to the menu.
constexpr float REST_AFTER_END = 1;  // seconds

}  // namespace older
