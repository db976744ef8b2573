#pragma once

// Recolours pictures.

#include "engine/picture.h"

// Replaces green, as of coats and leaves, with another colour.
Pixels dye(Pixels green, Colour colour);
// Null while the picture is loading.
const Picture* dyed(PictureId green, Colour colour);

// Large sprites exist only in a creature's normal colours. This applies the colour change from
// `own` to `other` to them.
Pixels recolour(Pixels large, const Pixels& own, const Pixels& other);
const Picture* recoloured(PictureId large, PictureId own, PictureId other);
