/*
 * Builds controls that show a saved setting and write it back when the player uses them. The
 * settings are passed as pointers to members, so one function serves many of them. Each callback
 * changes the save first and only then applies volumes, restyles or tells the caller, since those
 * steps read the new value.
 */
#include "kit/options.h"

#include <algorithm>

#include "engine/ui/ui.h"
#include "kit/sounds.h"

Slider& seed_slider(Control& in, float from, float to, float value,
                    std::function<void(float)> changed) {
  static const PictureId SEED = picture_id("assets/ui/emblem.png");
  return slider(in, from, to, 5, value, std::move(changed)).knob(SEED);
}

Slider& volume_slider(Control& in, int SettingsRecord::*level) {
  return seed_slider(in, 0, 100, float(saved().settings.*level), [level](float value) {
    change_settings().*level = int(value);
    apply_volumes();
    if (level == &SettingsRecord::sfx) play(Sfx::coin);
  });
}

void toggle_mute() {
  change_settings().mute = !saved().settings.mute;
  apply_volumes();
  refresh_menus();  // several buttons show it
}

Control& yes_or_no(Control& in, bool SettingsRecord::*on, Callback changed) {
  Control& made = button(in, [on] { return saved().settings.*on ? "Sí" : "No"; }, {});
  // The caption is a function that reads the setting, but the look is a fixed value, so it is set
  // again after each press.
  auto dress = [&made, on] {
    made.look(saved().settings.*on ? theme().main_button : theme().button);
  };
  dress();
  return made.press([=] {
    change_settings().*on = !(saved().settings.*on);
    dress();
    if (changed) changed();
  });
}

Tabs& performance_tabs(Control& in) {
  return value_tabs(in, {"Normal##ajuste", "Ahorro", "Mínimo"}, &SettingsRecord::performance);
}

Tabs& value_tabs(Control& in, const std::vector<Caption>& names, int SettingsRecord::*value,
                 Callback changed) {
  // A saved value out of range shows the nearest tab, such as the last of three for 7; the save
  // keeps it until a tab is chosen.
  int now = std::clamp(saved().settings.*value, 0, int(names.size()) - 1);
  return tabs(in, names, now, [=](int chosen) {
    change_settings().*value = chosen;
    if (changed) changed();
  });
}
