/*
 * Carries the display settings from the save to the window and the interface. The setters store a
 * value first and then apply it, since the apply functions read the save. The scale also depends
 * on `in_run`, so it is set again whenever a run begins or ends.
 */
#include "kit/display.h"

#include <SDL_platform.h>

#include <cstring>

#include "engine/format.h"
#include "progress/save.h"

namespace {

bool in_run = false;

// The save has percent: 125 becomes 1.25.
float scale_of_runs() {
  return on_phone() ? float(saved().settings.interface_scale) / 100 : 1;
}

void apply_scale() {
  set_interface_scale(in_run ? scale_of_runs() : 1);
}

}  // namespace

void use_players_scale(bool on) {
  in_run = on;
  apply_scale();
}

void set_scale(int percent) {
  change_save().settings.interface_scale =
      std::clamp(percent, MIN_INTERFACE_SCALE, MAX_INTERFACE_SCALE);
  apply_scale();
}

std::string describe_display() {
  // Works on a copy with the scale of a run, as the settings may be open while the scale is 1.
  View in_runs = view();
  in_runs.interface_scale = scale_of_runs();
  Vec2 size = in_runs.size();
  return fill("%d×%d  →  %d×%d", in_runs.pixel_w, in_runs.pixel_h, std::round(size.x),
              std::round(size.y));
}

WindowOptions window_options() {
  const SettingsRecord& settings = saved().settings;
  WindowSize size = WINDOW_SIZES[size_t(settings.window_size)];
  return {"Brambleroam", size.w, size.h, false, settings.window_mode == 1};
}

void apply_display() {
  apply_scale();
  WindowOptions options = window_options();
  if (options.full_screen)
    set_full_screen(true);
  else
    set_window_size(options.w, options.h);
}

void set_window(bool full_screen, int size) {
  SettingsRecord& settings = change_save().settings;
  settings.window_mode = full_screen;
  // `window_options` uses it as an index.
  settings.window_size = std::clamp(size, 0, int(WINDOW_SIZES.size()) - 1);
  apply_display();
}

// untranslated: the name of the system
bool has_window_sizes() {
  return !on_phone() && std::strcmp(SDL_GetPlatform(), "Emscripten") != 0;
}
