#pragma once

// What menus are made of, between two runs and over one: panes, cards, tags, tiles with numbers,
// and the signs of keys and buttons.

#include "kit/actions.h"
#include "kit/icons.h"
#include "kit/tool.h"

// A panel in a golden frame with studs.
Control& pane(Control& in);
// A heading, and a line behind it.
void sec_title(Control& in, const Caption& text);
// A panel in a pane. The colour tells what it is about.
Control& card(Control& in, Colour accent);
// A tag with round ends.
Control& pill(Control& in, const Caption& text, Colour colour);
Control& icon_box(Control& in, const Icon& icon, Colour accent, float size);

// A number: what it is called, and below how high it is.
struct StatTile {
  Control& texts;  // there is room for more below the value
  Control& value;
};
StatTile stat_tile(Control& in, const Icon& icon, Colour accent, const Caption& name,
                   const Caption& value);

// The button or key that does it, as it looks. Fingers need no sign.
void sign(Control& in, Tool tool, Action action, float size);
