#pragma once

// What the pages of the settings are built of.

#include "engine/ui/scroll.h"

// A list in a panel. What stands beside it goes into `beside`.
struct SettingsBody {
  Scroll& list;
  Control& beside;
};
SettingsBody settings_body(Control& in);

void section(Control& in, const char* sign, const Caption& title);
Control& note(Control& in, const Caption& text);
// What it is called and does. The control that changes it goes into what is returned.
Control& setting(Control& in, const Caption& name, const Caption& about = "");
// A plain sign before its text, in the same colour.
Control& with_sign(Control& button, const char* sign);
Control& value_pill(Control& in, const Caption& value);
