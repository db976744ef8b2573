#pragma once

// What a run shows over the fight: health, level, what was found, the moves, and the pause.

#include "engine/canvas.h"
#include "engine/event.h"

namespace older {

struct Scene;

Rect pause_button(Vec2 screen);
Rect resume_button(Vec2 screen);
Rect abandon_button(Vec2 screen);
void draw_hud(Canvas& canvas, const Scene& scene);

bool take_slot_bar(Scene& scene, const Event& event);  // true: it was for the moves
void draw_slot_bar(Canvas& canvas, const Scene& scene);

// From then on a press leads back to the menu.
constexpr float REST_AFTER_END = 1;  // seconds

}  // namespace older
