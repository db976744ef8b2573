#pragma once

// The land in its Halloween dress: pumpkins with a candle inside, tombstones, bones and skulls lie
// about, graves stand where there were rocks, chests are pumpkins, and some wear a witch's hat.

#include <cstdint>

#include "engine/canvas.h"
#include "stage/prop.h"

class World;

// A chance from 0 to 1 that is the same for ever; `k` tells apart what is asked about a place.
double scattered(int64_t x, int64_t y, int64_t k);

void draw_scattered(Canvas& canvas, const World& world, const Rect& view);
const Picture& grave_for(const Prop& rock);
void draw_pumpkin_chest(Canvas& canvas, const Prop& chest, float time);

// Where a hat sits on it, in the part's pixels.
Vec2 head_of(const struct CreatureFrame& shown);
// `anchor` is the creature's foot as seen from there.
void draw_witch_hat(Canvas& canvas, Vec2 anchor, float scale, const Look& look);
