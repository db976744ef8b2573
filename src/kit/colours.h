#pragma once

// Colours that mean the same wherever they are seen.

#include "engine/maths.h"

constexpr Colour GOLD{0xffd23f};      // coins, treasures, and what is rare
constexpr Colour AMBER{0xffb347};     // warnings
constexpr Colour PINK{0xff8ad8};      // gifts
constexpr Colour CORAL{0xff6b6b};     // danger
constexpr Colour CRIMSON{0xff3d6e};   // rifts and the giant form
constexpr Colour PALE_RED{0xff8a8a};  // things that can't be done
constexpr Colour GREEN{0x5fe08a};     // health
constexpr Colour MINT{0x7dffb0};      // health that comes back
constexpr Colour SKY{0x7fe0ff};       // experience and shields
constexpr Colour VIOLET{0xc47bff};    // magic
