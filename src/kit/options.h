#pragma once

// What changes a setting, on the settings page and in the pause. Each change is kept and holds at
// once.

#include "engine/ui/values.h"
#include "progress/save.h"

inline SettingsRecord& change_settings() {
  return change_save().settings;
}

// In steps of 5, with a seed as its knob.
Slider& seed_slider(Control& in, float from, float to, float value,
                    std::function<void(float)> changed);
// Effects answer with a coin.
Slider& volume_slider(Control& in, int SettingsRecord::*level);
void toggle_mute();

// Reads "Sí" and is gold while it is on.
Control& yes_or_no(Control& in, bool SettingsRecord::*on, Callback changed = {});
// One button for each value, from 0 on.
Tabs& steps(Control& in, const std::vector<Caption>& names, int SettingsRecord::*value,
            Callback changed = {});
