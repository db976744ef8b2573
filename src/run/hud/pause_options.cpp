#include "run/hud/pause_options.h"

#include "engine/ui/values.h"
#include "kit/icons.h"
#include "kit/letters.h"
#include "kit/sounds.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/hud/stick.h"
#include "run/run.h"

namespace {

constexpr float LETTERS = 24, LOW = 48;  // of a row

const PictureId SEED = picture_id("assets/ui/emblem.png");

SettingsRecord& settings() {
  return change_save().settings;
}

using Paint = void (*)(Canvas& canvas, const Rect& r);

Control& line(Control& in, Paint sign, const Caption& name) {
  Control& all = row(in, 12).least(0, LOW);
  Control& place = stack(all).least(44, 0);
  if (sign) drawn(place, sign);
  label(all, name, LETTERS).least(190, 0);
  return all;
}

// Crossed out while nothing is heard.
void draw_loudspeaker(Canvas& canvas, const Rect& r) {
  static const Icon &loud = icon("sound"), &silent = icon("mute");
  draw_icon(canvas, saved().settings.mute ? silent : loud, r.centre(), 32);
}

void volume(Control& in, const char* name, int SettingsRecord::*level, Callback changed) {
  Control& all = line(in, draw_loudspeaker, name);
  slider(all, 0, 100, 5, float(saved().settings.*level),
         [=](float value) {
           settings().*level = int(value);
           apply_volumes();
           if (changed) changed();
         })
      .knob(SEED)
      .key(name)
      .least(360, LOW);
}

void view_size(Control& in, Run& run) {
  Control& all = line(in, nullptr, "Visión");
  Control& sizes = row(all, 12).grow();
  auto now = [] { return std::clamp(saved().settings.fov, 100, 200); };
  auto change = [&run](float value) {
    settings().fov = int(value);
    apply_fov(run);
  };
  slider(sizes, 100, 200, 5, float(now()), change)
      .no_wheel()
      .knob(SEED)
      .key("Visión")
      .least(280, LOW);
  label(sizes, [=] { return Caption("%d%%", now()); })
      .raw()
      .colour(GOLD_TEXT)
      .align(Align::right)
      .least(64, 0);
}

// Gold while it is on.
void toggle(Control& in, const char* name, bool SettingsRecord::*on, Callback changed) {
  Control& all = line(in, nullptr, name);
  filler(all);
  bool now = saved().settings.*on;
  auto change = [=, &in] {
    settings().*on = !now;
    if (changed) changed();
    in.refill();
  };
  button(all, now ? "Sí" : "No", change)
      .key(name)
      .look(now ? theme().main_button : theme().button)
      .size(22)
      .least(130, LOW);
}

void performance(Control& in) {
  Control& all = line(in, nullptr, "Rendimiento");
  Tabs& levels = tabs(all, {"Normal", "Ahorro", "Mínimo"}, std::clamp(saved().settings.perf, 0, 2),
                      [](int level) { settings().perf = level; });
  levels.grow();
}

void mute_and_letters(Control& in) {
  Control& all = row(in, 14).pack(0.5f);
  auto sound = [] { return saved().settings.mute ? "Activar sonido" : "Silenciar"; };
  auto turn_sound = [] {
    settings().mute = !saved().settings.mute;
    apply_volumes();
  };
  button(all, sound, turn_sound).size(LETTERS).least(190, 58);

  auto letters = [] {
    return Caption("%s: %s", "Texto", TEXT_SIZES[size_t(saved().settings.text_sz)].name);
  };
  auto next_letters = [] {
    set_text_size((saved().settings.text_sz + 1) % int(TEXT_SIZES.size()));
  };
  button(all, letters, next_letters).size(LETTERS).least(250, 58);
}

}  // namespace

void fill_options(Control& rows, Run& run) {
  rows.filled_by([&run](Control& in) {
    volume(in, "Música", &SettingsRecord::music, {});
    volume(in, "Efectos", &SettingsRecord::sfx, [] { play(Sfx::coin); });
    view_size(in, run);
    toggle(in, "Joystick fijo", &SettingsRecord::stick_fixed, [&run] { begin_stick(run); });
    toggle(in, "Apuntado manual", &SettingsRecord::manual_aim, {});
    performance(in);
    mute_and_letters(in);
  });
}
