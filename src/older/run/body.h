#pragma once

// Creatures at the scale of the earlier revisions: each pixel of a sprite is two world pixels wide,
// and large ones are stretched.

#include "stage/creature.h"

namespace older {

constexpr float BODY_SCALE = 2;  // world pixels a painted pixel

Creature body_of(const Species& species, float size = 1, bool shiny = false);
void measure(Creature& body);  // its height, after its picture has changed

}  // namespace older
