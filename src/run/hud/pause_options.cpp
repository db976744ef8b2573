/*
 * Builds the rows of options in the pause menu. Rows made by line() share a space for a sign and a
 * name of equal width, and the caller appends the control to the row it gets back. Volumes and
 * toggles are tied to a field of the settings through a member pointer, while zoom and text size
 * go through functions of their own.
 */
#include "run/hud/pause_options.h"

#include "kit/fonts.h"
#include "kit/icons.h"
#include "kit/options.h"
#include "run/camera.h"
#include "run/run.h"

namespace {

constexpr float LETTERS = 24, ROW_HEIGHT = 48;

using Paint = void (*)(Canvas& canvas, const Rect& r);

Control& line(Control& in, Paint sign, const Caption& name) {
  Control& all = row(in, 12).least(0, ROW_HEIGHT);
  // The space is made even without a sign, so that names line up in all rows.
  Control& place = stack(all).least(44, 0);
  if (sign) drawn(place, sign);
  label(all, name, LETTERS).least(190, 0);
  return all;
}

// Crossed out while muted.
void draw_loudspeaker(Canvas& canvas, const Rect& r) {
  static const Icon &loud = icon("sound"), &silent = icon("mute");
  draw_icon(canvas, saved().settings.mute ? silent : loud, r.centre(), 32);
}

void volume(Control& in, const char* name, int SettingsRecord::*level) {
  volume_slider(line(in, draw_loudspeaker, name), level).key(name).least(360, ROW_HEIGHT);
}

void view_size(Control& in, Run& run) {
  Control& all = line(in, nullptr, "Visión");
  Control& sizes = row(all, 12).grow();
  // A saved zoom outside the limits shows as the nearest limit. This does not rewrite the setting.
  auto now = [] {
    return std::clamp(saved().settings.camera_zoom, MIN_CAMERA_ZOOM, MAX_CAMERA_ZOOM);
  };
  // The setting is stored first, because apply_zoom_setting gets no value, just the run.
  auto change = [&run](float value) {
    change_settings().camera_zoom = int(value);
    apply_zoom_setting(run);
  };
  seed_slider(sizes, 100, 200, float(now()), change)
      .no_wheel()
      .key("Visión")
      .least(280, ROW_HEIGHT);
  // Copies the function now, since the caption can be read after view_size has returned.
  label(sizes, [=] { return Caption("%d%%", now()); })
      .raw()
      .colour(GOLD_TEXT)
      .align(Align::right)
      .least(64, 0);
}

void toggle(Control& in, const char* name, bool SettingsRecord::*on) {
  Control& all = line(in, nullptr, name);
  filler(all);
  yes_or_no(all, on).key(name).size(22).least(130, ROW_HEIGHT);
}

void mute_and_letters(Control& in) {
  Control& all = row(in, 14).pack(0.5f);
  auto sound = [] { return saved().settings.mute ? "Activar sonido" : "Silenciar"; };
  button(all, sound, toggle_mute).key("Sonido").size(LETTERS).least(190, 58);

  auto letters = [] {
    return Caption("%s: %s", "Texto", TEXT_SIZES[size_t(saved().settings.text_size)].name);
  };
  // Goes through the sizes in a circle: after the last index the remainder is 0.
  auto next_letters = [] {
    set_text_size((saved().settings.text_size + 1) % int(TEXT_SIZES.size()));
  };
  button(all, letters, next_letters).key("Texto").size(LETTERS).least(250, 58);
}

}  // namespace

// The function holds a reference to the run, so the run must outlive these rows.
void fill_options(Control& rows, Run& run) {
  rows.filled_by([&run](Control& in) {
    volume(in, "Música", &SettingsRecord::music);
    volume(in, "Efectos", &SettingsRecord::sfx);
    view_size(in, run);
    toggle(in, "Joystick fijo", &SettingsRecord::stick_fixed);
    toggle(in, "Apuntado manual", &SettingsRecord::manual_aim);
    performance_tabs(line(in, nullptr, "Rendimiento")).grow().key("Rendimiento");
    mute_and_letters(in);
  });
}
