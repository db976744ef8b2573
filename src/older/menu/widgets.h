#pragma once

// What the pages of the earlier menu are made of.

#include "engine/ui/control.h"
#include "kit/icons.h"

namespace older {

Control& sign(Control& in, const Icon& icon, float size);  // a picture alone
// What one gets, and below or beside it what it costs.
struct Price {
  Caption what, cost;
  const Icon &paid_in, *picture = nullptr;
  bool affordable = true, upright = false;
};
Control& price_button(Control& in, const Price& price, Callback press);

Style chosen_look();  // of the button or cell that holds just now

}  // namespace older
