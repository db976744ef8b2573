#pragma once

// Plant decorations for the frames of the menu, with pixels of two units.

#include "engine/ui/control.h"

class Menu;

// A flowering bramble that fills the space beside a heading.
Control& vine(Control& in);
// Thin brambles along the upper and the lower edge of a card, with leaves on its corners. Put them
// into the card's stack, above it.
void brambles_around(Control& in);
// A medallion on the lower edge of a frame, while no message stands in its place. Put it into a
// stack with the frame.
Control& medallion(Control& in, const Menu& menu);
// Leaves on the upper corners of something selected or complete.
void draw_leaves(Canvas& canvas, const Rect& r);
// The pointer below the chosen one of several tabs, which needs 10 units of room.
void draw_pointer(Canvas& canvas, const Rect& tab);
// Tufts in the lower corners of a frame and a seed between them, which needs room above the edge.
// Put them into a stack with the frame.
void tufts(Control& in);
void sprouts(Control& in);
// The same on the lower edge of the whole screen: a medallion in the middle between two places, if
// there is enough room, and tufts, whatever `in` covers.
void draw_medallion(Canvas& canvas, float left, float right);
void tufts_of_screen(Control& in);
