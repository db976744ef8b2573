#pragma once

// Creatures as the earlier revisions show them: each pixel of their pictures is two world pixels
// wide, and large ones are stretched.

#include "stage/creature.h"

namespace older {

Creature body_of(const Species& species, float size = 1, bool alternate = false);
void measure(Creature& body);  // after it has become another one
void draw_body(Canvas& canvas, Creature body);

}  // namespace older
