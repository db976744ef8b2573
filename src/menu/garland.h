#pragma once

// What grows on the frames of the menu. Two units of the screen are one of its pixels.

#include "engine/ui/control.h"

// A flowering bramble in the room beside a heading, as long as there is room.
Control& vine(Control& in);
// Hangs on the lower edge of a frame. Stands in a stack with it.
Control& medallion(Control& in);
// On the upper corners of what is chosen or complete.
void draw_leaves(Canvas& canvas, const Rect& r);
// Tufts in the lower corners of a frame, and a seed between them, which needs room above the edge.
// Stand in a stack with it.
void tufts(Control& in);
void sprouts(Control& in);
