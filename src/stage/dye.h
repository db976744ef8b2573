#pragma once

// Creatures and things whose coat is green, seen in another colour.

#include "engine/picture.h"

Pixels dye(Pixels green, Colour colour);
// Nothing while the picture is being read.
const Picture* dyed(PictureId green, Colour colour);
