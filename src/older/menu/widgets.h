#pragma once

// Controls shared by several pages of the earlier menu.

#include "engine/ui/control.h"
#include "kit/icons.h"
#include "stage/preview.h"

namespace older {

Control& sign(Control& in, const Icon& icon, float size);  // a picture alone
// A buy button: the name with the price below or beside it.
struct Price {
  Caption what, cost;
  const Icon &paid_in, *picture = nullptr;
  bool affordable = true, upright = false;
};
Control& price_button(Control& in, const Price& price, Callback press);

// A creature that stands in the middle and doesn't move.
Control& first_frame(Control& in, const Species& species, Vec2 size, float scale,
                     const FirstFrameLook& look = {});

Style chosen_look();  // of the button or cell that is chosen

}  // namespace older
