#pragma once

// A button that takes something: what one gets stands at its left, what it costs on gold at its
// right.

#include "kit/icons.h"

Control& price_button(Control& in, const Caption& what, const Icon& paid_in, const Caption& price,
                      bool affordable, Callback press);
