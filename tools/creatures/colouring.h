#pragma once

// Palettes: the four colours of a species, each with lighter and darker tones.

#include <array>

#include "creatures/finish.h"

using Colouring = std::array<Rgba, 256>;
Colouring colour_of(const Look& look, bool other_form);
