#pragma once

// The background of the shop: the merchant's stall in the evening, among trees of the present
// biome.

#include "engine/canvas.h"

struct Run;

struct ShopScene {
  const Run& run;
  Rect stall;         // the area of the stall
  float covered = 0;  // height of the list that lies over its foot
  float age = 0;      // seconds since it opened
  bool glad = false;  // something was sold
};
void draw_shop_scene(Canvas& canvas, const Rect& r, const ShopScene& scene);
