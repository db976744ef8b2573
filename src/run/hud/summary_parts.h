#pragma once

// What the pages over a run are made of: its reports, the pause, the shop.

#include "kit/actions.h"
#include "kit/icons.h"
#include "run/player/hands.h"
#include "stage/creature.h"

std::string clock_text(double seconds);  // 12:47

// A panel in a golden frame with studs.
Control& pane(Control& in);
// A heading, and a line behind it.
void sec_title(Control& in, const Caption& text);
// A panel in a pane. The colour tells what it is about.
Control& card(Control& in, Colour accent);
// A tag with round ends.
Control& pill(Control& in, const Caption& text, Colour colour);
Control& icon_box(Control& in, const Icon& icon, Colour accent, float size);
// The creature's face, `scale` units for each of its pixels.
Control& portrait(Control& in, const Creature& creature, Vec2 size, float scale);

// A number of the run: what it is called, and below how high it is.
struct StatTile {
  Control& texts;  // there is room for more below the value
  Control& value;
};
StatTile stat_tile(Control& in, const Icon& icon, Colour accent, const Caption& name,
                   const Caption& value);

// The button or key that does it, as it looks. Fingers need no sign.
void sign(Control& in, Tool tool, Action action, float size);
