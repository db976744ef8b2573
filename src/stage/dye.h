#pragma once

// Pictures seen in other colours than those in which they are painted.

#include "engine/picture.h"

// What is green becomes another colour: coats, leaves.
Pixels dye(Pixels green, Colour colour);
// Nothing while the picture is being read.
const Picture* dyed(PictureId green, Colour colour);

// Large pictures exist only in a creature's own colours. They change as its usual ones do from
// `own` to `other`. Nothing while one of them is being read.
Pixels recolour(Pixels large, const Pixels& own, const Pixels& other);
const Picture* recoloured(PictureId large, PictureId own, PictureId other);
