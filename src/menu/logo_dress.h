#pragma once

// Halloween decorations of the title: the upper left corners of their pictures, in the title's
// pixels (206 x 115). They are painted from data/things/halloween.txt into assets/ui.

#include "engine/maths.h"

namespace logo_dress {

constexpr Vec2 TITLE{206, 115};

constexpr Vec2 WEB{176, 0}, HAT{-6, -18};
constexpr Vec2 PUMPKIN{58, 61};  // over the seed; `logo_face` lies on it and flickers
constexpr Vec2 SMALL_PUMPKINS[] = {{26, 95}, {156, 95}};

// `logo_spider` hangs on a thread from the web, `logo_bat_up` and `logo_bat_down` take turns.
constexpr Vec2 SPIDER{189, 28};
constexpr float THREAD_X = 194, THREAD_TOP = 3;
constexpr Vec2 BATS[] = {{72, -2}, {152, -1}};  // they drift around these places

}  // namespace logo_dress
