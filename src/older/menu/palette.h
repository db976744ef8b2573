#pragma once

// The colours of the earlier menus.

#include "engine/maths.h"

namespace older {

constexpr Colour PANEL{0x27449a}, BUTTON{0x1c3a8c};
constexpr Colour CHOSEN{0x3a6a2e};  // of the button or cell that is chosen
constexpr Colour TICKETS{0xff8ad8};

}  // namespace older
