#pragma once

// What grows on the frames of the menu. Two units of the screen are one of its pixels.

#include "engine/ui/control.h"

// A flowering bramble in the room beside a heading, as long as there is room.
Control& vine(Control& in);
// Hangs on the lower edge of a frame. Stands in a stack with it.
Control& medallion(Control& in);
// The seed on the lower edge of a frame, and tufts in its corners. Stand in a stack with it.
void sprouts(Control& in);
