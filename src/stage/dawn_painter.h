#pragma once

// Paints the layers of the sunrise scene, from back to front.

#include "engine/pixels.h"

// All in cells of the scene.
struct DawnView {
  int w, h;
  int horizon, shore;  // the first rows of the lake and of the meadow
  int feet;            // the row on which creatures stand
  int sun;             // its radius
  int sun_x() const { return w * 52 / 100; }
  bool has_lake() const { return shore > horizon; }
};
constexpr int FEET_PERCENT = 86;    // of the height: down to `feet`
constexpr int SUNRISE_HEIGHT = 12;  // cells, from behind the horizon
DawnView view_of_dawn(int w, int h);

Pixels paint_dawn_sky(const DawnView& view);
Pixels paint_dawn_sun(const DawnView& view);     // with its rays; its middle is as in `sun_middle`
int sun_middle(const DawnView& view);            // row of that picture
Pixels paint_dawn_clouds(const DawnView& view);  // tiles horizontally
Pixels paint_dawn_landscape(const DawnView& view);  // all below the sky; above it is empty
