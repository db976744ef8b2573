#pragma once

// Centres of the buttons on the gamepad picture of the settings, assets/ui/gamepad (172 x 114
// pixels). `gamepad_light` (31 x 31) highlights one.

#include "engine/maths.h"

namespace gamepad_places {

constexpr Vec2 SIZE{172, 114};

constexpr Vec2 NORTH{138.5f, 29.5f}, EAST{152.5f, 42.5f}, SOUTH{138.5f, 55.5f}, WEST{124.5f, 42.5f};
constexpr Vec2 PAD_UP{33, 34}, PAD_RIGHT{42, 44}, PAD_DOWN{33, 54}, PAD_LEFT{24, 44};
constexpr Vec2 LEFT_STICK{62.5f, 60.5f}, RIGHT_STICK{108.5f, 60.5f};
constexpr Vec2 SELECT{67.5f, 32.5f}, START{104.5f, 32.5f};
constexpr Vec2 LEFT_SHOULDER{30, 9}, RIGHT_SHOULDER{141, 9};

}  // namespace gamepad_places
