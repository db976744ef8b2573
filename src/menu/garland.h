#pragma once

// Plant decorations for the frames of the menu, with pixels of two units.

#include "engine/ui/control.h"

// A flowering bramble that fills the space beside a heading.
Control& vine(Control& in);
// A medallion on the lower edge of a frame. Put it into a stack with the frame.
Control& medallion(Control& in);
// Leaves on the upper corners of something selected or complete.
void draw_leaves(Canvas& canvas, const Rect& r);
// Tufts in the lower corners of a frame and a seed between them, which needs room above the edge.
// Put them into a stack with the frame.
void tufts(Control& in);
void sprouts(Control& in);
