#pragma once

// The round buttons at the right thumb. A new one is a line of the table in
// thumb.cpp, with a place of its own in layout.h.

#include "run/hud/layout.h"

struct Run;
class Canvas;

bool press_thumb(Run& run, const HudLayout& layout, Vec2 at);
void draw_thumb(Canvas& canvas, const Run& run, const HudLayout& layout);
// Whether the button at this place is visible, so that nothing else covers it.
bool is_thumb_shown(const Run& run, ThumbPlace place);
