#pragma once

// The evening in which the merchant has put up its stall, among the trees of the land around.

#include "engine/canvas.h"

struct Run;

struct ShopScene {
  const Run& run;
  Rect stall;         // where there is room for it
  float age = 0;      // seconds since it came into view
  bool glad = false;  // something was sold
};
void draw_shop_scene(Canvas& canvas, const Rect& r, const ShopScene& scene);
