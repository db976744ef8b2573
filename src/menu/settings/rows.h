#pragma once

// Widgets of the settings pages.

#include "engine/ui/scroll.h"
#include "progress/settings.h"

// A list in a panel, and the space beside it.
struct SettingsBody {
  Scroll& list;
  Control& beside;
};
SettingsBody settings_body(Control& in);

void section(Control& in, const char* sign, const Caption& title);
Control& note(Control& in, const Caption& text);
// A row with a name and a description. Add the control that changes the setting to the result.
Control& setting(Control& in, const Caption& name, const Caption& about = "");
// A whole row that switches a setting on and off.
void switch_row(Control& list, const char* name, const char* about, bool SettingsRecord::*on,
                Callback changed = {});
// Adds an icon before the text, in the same colour.
Control& with_sign(Control& button, const char* sign);
Control& value_pill(Control& in, const Caption& value);
