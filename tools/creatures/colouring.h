#pragma once

// The colours behind the inks: four of the species, each with its lights and shades.

#include <array>

#include "creatures/finish.h"

using Colouring = std::array<Rgba, 256>;
Colouring colour_of(const Look& look, bool other_form);
