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
      .least(360, LOW);
}

void view_size(Control& in, Run& run) {
  Control& all = line(in, nullptr, "Visión");
  Control& sizes = row(all, 12).grow();
  int now = std::clamp(saved().settings.fov, 100, 200);
  auto change = [&run, &sizes](float value) {
    settings().fov = int(value);
    apply_fov(run);
    sizes.child(1).text({"%d%%", int(value)});
  };
  slider(sizes, 100, 200, 5, float(now), change).no_wheel().knob(SEED).least(280, LOW);
  label(sizes, {"%d%%", now}).raw().colour(GOLD_TEXT).align(Align::right).least(64, 0);
}

// Gold while it is on.
void toggle(Control& in, const char* name, bool SettingsRecord::*on, Callback changed) {
  Control& all = line(in, nullptr, name);
  filler(all);
  Control& state = button(all, "", {}).size(22).least(130, LOW);
  auto show = [&state, on] {
    bool now = saved().settings.*on;
    state.text(now ? "Sí" : "No").look(now ? theme().main_button : theme().button);
  };
  state.press([=] {
    settings().*on = !(saved().settings.*on);
    show();
    if (changed) changed();
  });
  show();
}

void performance(Control& in) {
  Control& all = line(in, nullptr, "Rendimiento");
  Tabs& levels = tabs(all, {"Normal", "Ahorro", "Mínimo"}, std::clamp(saved().settings.perf, 0, 2),
                      [](int level) { settings().perf = level; });
  levels.grow();
}

void mute_and_letters(Control& in) {
  Control& all = row(in, 14).pack(0.5f);
  Control& mute = button(all, "", {}).size(LETTERS).least(190, 58);
  auto show = [&mute] { mute.text(saved().settings.mute ? "Activar sonido" : "Silenciar"); };
  mute.press([=] {
    settings().mute = !saved().settings.mute;
    apply_volumes();
    show();
  });
  show();

  Control& letters = button(all, "", {}).size(LETTERS).least(250, 58);
  auto name = [&letters] {
    letters.text({"%s: %s", "Texto", TEXT_SIZES[size_t(saved().settings.text_sz)].name});
  };
  letters.press([=] {
    set_text_size((saved().settings.text_sz + 1) % int(TEXT_SIZES.size()));
    name();
  });
  name();
}

}  // namespace

void fill_options(Control& in, Run& run) {
  volume(in, "Música", &SettingsRecord::music, {});
  volume(in, "Efectos", &SettingsRecord::sfx, [] { play(Sfx::coin); });
  view_size(in, run);
  toggle(in, "Joystick fijo", &SettingsRecord::stick_fixed, [&run] { begin_stick(run); });
  toggle(in, "Apuntado manual", &SettingsRecord::manual_aim, {});
  performance(in);
  mute_and_letters(in);
}
