#pragma once

// A button with a price: the product on the left, the price on gold on the right.

#include "kit/icons.h"

Control& price_button(Control& in, const Caption& what, const Icon& paid_in, const Caption& price,
                      bool affordable, Callback press);
