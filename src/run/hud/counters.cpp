// How long the run has lasted, how hard it is, and what the player has gathered.

#include <optional>

#include "content/tiers.h"
#include "engine/text.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "progress/save.h"
#include "run/deeds.h"
#include "run/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/events/invasion.h"
#include "run/hud/notices.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/modes.h"
#include "run/player.h"
#include "run/purse.h"
#include "run/run.h"
#include "run/tower/pacts.h"
#include "run/tower/tower.h"
#include "run/visits/visit.h"
#include "run/world/weather.h"

namespace {

// Small lines under the clock say what is special about this run, and about this minute.
struct Note {
  Filled text;
  Colour colour;
};
using NoteSource = std::optional<Note> (*)(const Run& run);

int percent_of_strength(const Run& run) {
  return int(std::lround(100 * adapt_k(run)));
}

std::optional<Note> note_difficulty(const Run& run) {
  int percent = percent_of_strength(run);
  if (!is_adaptive(run)) return {};
  return Note{fill(t("Reto: %d%%"), percent), percent < 100   ? Colour(0x8fe39b)
                                              : percent > 100 ? Colour(0xff9a5a)
                                                              : COINS};
}

std::optional<Note> note_weather(const Run& run) {
  const WeatherNow& weather = *run.weather;
  if (weather_strength(run) <= 0) return {};
  const WeatherRow& row = row_of(weather.kind);
  return Note{fill(t("%s  %ds"), t(row.name), std::ceil(weather.lasts - weather.t)), row.colour};
}

std::optional<Note> note_invasion(const Run& run) {
  if (!is_invaded(run) || is_inside(run)) return {};
  return Note{text_of_invasion(run), lighter(colour_of_invasion(run), 0.3f)};
}

std::optional<Note> note_rifts(const Run& run) {
  if (!mode_of(run).race) return {};
  return Note{fill(t("Grietas ganadas: %d"), times(run, Deed::rift_won)), Colour(0xc9a6ff)};
}

std::optional<Note> note_tower(const Run& run) {
  if (!run.tower) return {};
  const Tower& tower = *run.tower;
  Filled text = fill(t("Piso %d / %d"), tower.floor, tower_floors);
  auto add = [&](std::string_view more) {
    text.add("  ·  ");
    text.add(more);
  };
  add(tower.fights ? fill(t("¡Jefe!")) : fill(t("Jefe en %ds"), std::ceil(boss_waits - tower.t)));
  if (!tower.pacts.empty()) add(fill(t("Pactos: %d"), tower.pacts.size()));
  if (has_pact(run, Pact::reap))
    add(fill(t("Sed de victoria +%s%%"), fill("%.1f", 100 * (reaped(run) - 1))));
  return Note{text, COINS};
}

constexpr NoteSource NOTES[] = {note_invasion, note_difficulty, note_tower, note_rifts,
                                note_weather};

void draw_notes(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float APART = 8, EDGE = 15;
  Rect r = layout.note;
  const float middle = r.x + r.w / 2,
              aside = std::min(middle - layout.player.right(), layout.counters.x - middle) - APART;
  for (NoteSource source : NOTES)
    if (std::optional<Note> note = source(run)) {
      TextStyle style{.size = 15, .colour = note->colour, .align = Align::centre};
      std::string_view text = note->text;
      fit_line(style, text, 2 * (aside - EDGE));
      float wide = text_width(style, text) + 2 * EDGE;
      Rect box{middle - wide / 2, r.y, wide, r.h};
      draw_panel(canvas, box, PANEL_GREY, 2, 12);
      canvas.line_in(style, box, text);
      r.y += r.h + 3;
    }
}

Rect on_hud(const HudLayout& layout, const Run& run, const Creature& body) {
  Vec2 half{body.radius, 0}, head = on_hud(layout, run, body.at - half - Vec2{0, body.body_height});
  return {head.x, head.y, (on_hud(layout, run, body.at + half) - head).x,
          (on_hud(layout, run, body.at) - head).y};
}

void draw_pause(Canvas& canvas, const Rect& r) {
  draw_panel(canvas, r, PANEL_LIGHT, 2, 12);
  for (float x : {-10.f, 3.f})
    canvas.box(canvas.snap({r.x + r.w / 2 + x, r.y + r.h / 2 - 11, 7, 22}), Colour());
}

}  // namespace

float clock_fade(const Run& run, const HudLayout& layout) {
  constexpr float NEAR = 30, GLASS = 0.35f;  // units; alpha
  const Rect& clock = layout.clock;
  Rect panel{clock.x, clock.y, clock.w, layout.note.bottom() - clock.y};
  float free = NEAR;
  auto spare = [&](const Creature& body) {
    Rect who = on_hud(layout, run, body);
    float x = std::max({0.f, who.x - panel.right(), panel.x - who.right()}),
          y = std::max({0.f, who.y - panel.bottom(), panel.y - who.bottom()});
    free = std::min(free, length({x, y}));
  };
  spare(run.player->body);
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.boss) spare(enemy.body);
  });
  return mix(GLASS, 1, free / NEAR);
}

void draw_clock(Canvas& canvas, const Run& run, const HudLayout& layout) {
  static const Icon& seed = icon("ball");
  const Rect& r = layout.clock;
  canvas.push();
  canvas.set_fade(clock_fade(run, layout));
  draw_notes(canvas, run, layout);
  draw_panel(canvas, r, PANEL_GOLD, 3, 21);
  for (float x : {r.x + 26, r.right() - 26}) draw_icon(canvas, seed, {x, r.y + r.h / 2}, 32);
  constexpr int HURRY = 30;  // seconds that are left
  int limit = int(mode_of(run).seconds), seconds = int(run.run_time);
  if (limit > 0) seconds = std::max(0, limit - seconds);
  TextStyle style{.size = 33, .align = Align::centre};
  if (limit > 0 && seconds < HURRY) style.colour = IN_DANGER;
  canvas.line_in(style, {r.x + 46, r.y, r.w - 92, r.h},
                 fill("%02d:%02d", seconds / 60, seconds % 60));
  canvas.pop();
}

bool press_difficulty(Run& run, const HudLayout& layout, Vec2 at) {
  bool shown_first = is_adaptive(run) && !is_invaded(run);
  if (!shown_first || !layout.note.has(at)) return false;
  say(run, fill(t("Los Vorlan luchan al %d%% de su fuerza"), percent_of_strength(run)), 4);
  return true;
}

void draw_counters(Canvas& canvas, const Run& run, const HudLayout& layout) {
  static const Icon &coin = icon("coin"), &ticket = icon("ticket"), &tens = icon("ticket10"),
                    &sphere = icon("ball");
  const Hud& hud = *run.hud;
  const Rect& r = layout.counters;
  draw_panel(canvas, r, PANEL_LIGHT);
  canvas.line_in({.size = 18, .align = Align::centre}, {r.x + 12, r.y + 6, r.w - 24, 22},
                 fill(t("Derrotados: %d"), times(run, Deed::creature_felled)));

  struct Row {
    const Icon& icon;
    const Watched& number;
    int count;
    Colour colour;
    float wide;
  };
  const Purse& purse = *run.purse;
  const bool captures = purse.spheres > 0;
  const float wide = captures ? 50 : 64;
  const Row rows[] = {{coin, hud.coins, purse.coins, COINS, captures ? 76.f : 92.f},
                      {ticket, hud.tickets, purse.tickets, COINS, wide},
                      {tens, hud.tickets10, purse.tickets10, TICKETS, wide},
                      {sphere, hud.spheres, purse.spheres, SPHERES, wide}};
  Vec2 at{r.x + 10, r.y + 41};
  for (const Row& row : rows) {
    if (&row.icon == &sphere && !captures) continue;
    Vec2 up{0, -hop(row.number)};
    draw_icon(canvas, row.icon, at + Vec2{14, 0} + up, 32);
    canvas.line_in({.size = 18, .colour = row.colour},
                   {at.x + 32, at.y - 11 + up.y, row.wide - 34, 22}, fill("%d", row.count));
    at.x += row.wide;
  }
  draw_pause(canvas, layout.pause);
  if (saved().settings.fps)
    canvas.line_in({.size = 20, .colour = Colour(0xffffff, 0.85f), .align = Align::right},
                   layout.frames, fill(t("%d FPS"), std::lround(hud.frames.rate())));
}
