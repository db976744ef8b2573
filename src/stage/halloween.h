#pragma once

// Halloween decoration: jack-o'-lanterns, bones and skulls on the ground, graves in place of rocks,
// pumpkins in place of chests, and witch's hats on some creatures.

#include <cstdint>

#include "engine/canvas.h"
#include "stage/prop.h"

class World;

// A hash of the place from 0 to 1; `k` is a salt.
double scattered(int64_t x, int64_t y, int64_t k);

void draw_scattered(Canvas& canvas, const World& world, const Rect& view);
const Picture& grave_for(const Prop& rock);
void draw_pumpkin_chest(Canvas& canvas, const Prop& chest, float time);

// Where a hat sits on it, in the part's pixels.
Vec2 head_of(const struct CreatureFrame& shown);
// `anchor` is the creature's foot as seen from there.
void draw_witch_hat(Canvas& canvas, Vec2 anchor, float scale, const Look& look);
