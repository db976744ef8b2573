#pragma once

// The outer contour of a sprite, without the edges of holes inside it, as of a ring around its
// body: many lines inside a large creature would hide it.

#include "engine/picture.h"

// One pixel larger than `part` on each side, and white.
Pixels paint_contour(const Pixels& sheet, const Rect& part);
// Cached for the sprites that were drawn last. `sheet` tells apart what `picture` shows, whatever
// its colours are.
const Picture& contour_of(PictureId sheet, const Picture& picture, const Rect& part);
