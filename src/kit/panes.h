#pragma once

// Widgets shared by the menu and the screens over a run: panes, cards, tags, stat tiles and button
// prompts.

#include "kit/actions.h"
#include "kit/icons.h"
#include "kit/input_device.h"

// A panel in a golden frame with studs.
Control& pane(Control& in);
// A heading with a line behind it.
void section_title(Control& in, const Caption& text);
// A panel in a pane. The colour marks its topic.
Control& card(Control& in, Colour accent);
// A tag with round ends.
Control& pill(Control& in, const Caption& text, Colour colour);
// An icon of this size in a frame that fits around it.
Control& icon_box(Control& in, const Icon& icon, Colour accent, float size);

// A statistic: its name, and its value below.
struct StatTile {
  Control& texts;  // the column that holds both; more can be added below
  Control& value;
};
StatTile stat_tile(Control& in, const Icon& icon, Colour accent, const Caption& name,
                   const Caption& value);

// The prompt for an action: its key or gamepad button. Nothing for touch.
void button_prompt(Control& in, InputDevice device, Action action, float size);
