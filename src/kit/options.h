#pragma once

// Controls that edit a setting, for the settings page and the pause menu. Changes apply and are
// saved at once.

#include "engine/ui/values.h"
#include "progress/save.h"

inline SettingsRecord& change_settings() {
  return change_save().settings;
}

// In steps of 5, with a seed as its knob.
Slider& seed_slider(Control& in, float from, float to, float value,
                    std::function<void(float)> changed);
// The one for sound effects plays a coin as a sample.
Slider& volume_slider(Control& in, int SettingsRecord::*level);
void toggle_mute();

// Reads "Sí" and is gold while it is on.
Control& yes_or_no(Control& in, bool SettingsRecord::*on, Callback changed = {});
// One button for each value, from 0 on.
Tabs& value_tabs(Control& in, const std::vector<Caption>& names, int SettingsRecord::*value,
                 Callback changed = {});
Tabs& performance_tabs(Control& in);
