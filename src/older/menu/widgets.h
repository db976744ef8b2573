#pragma once

// Controls that several pages of the earlier menu use.

#include "engine/ui/control.h"
#include "kit/icons.h"

namespace older {

Control& sign(Control& in, const Icon& icon, float size);  // a picture alone
// The name of something for sale, and below or beside it the price.
struct Price {
  Caption what, cost;
  const Icon &paid_in, *picture = nullptr;
  bool affordable = true, upright = false;
};
Control& price_button(Control& in, const Price& price, Callback press);

Style chosen_look();  // of the button or cell that is chosen

}  // namespace older
