#pragma once

// Draws an earlier run, without changing it.

#include "engine/canvas.h"

namespace older {

struct Prop;
struct Scene;

void draw_run(Canvas& canvas, const Scene& scene);  // everything, from the ground to the cards

// ---- In the world.

void draw_terrain(Canvas& canvas, const Scene& scene, const Rect& seen);
void draw_marks(Canvas& canvas, const Scene& scene);  // warnings, and what moves leave behind
void draw_creatures(Canvas& canvas, const Scene& scene);
void draw_pickups(Canvas& canvas, const Scene& scene);
void draw_shots(Canvas& canvas, const Scene& scene);

// ---- On the screen.

void draw_sky(Canvas& canvas, const Scene& scene);  // the weather
void draw_hud(Canvas& canvas, const Scene& scene);
void draw_slot_bar(Canvas& canvas, const Scene& scene);
void draw_cards(Canvas& canvas, const Scene& scene);

// ---- Pictures of what stands and lies there.

void draw_prop(Canvas& canvas, const Prop& prop, float time);
void draw_standing(Canvas& canvas, PictureId id, Vec2 foot, float alpha = 1);
void draw_flat(Canvas& canvas, PictureId id, Vec2 middle, float alpha = 1);

}  // namespace older
