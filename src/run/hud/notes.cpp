/*
 * Finds short messages on the state of the run, such as its difficulty, weather or tower floor,
 * and draws them as a column of centred panels. Each source looks at the run and returns a note or
 * nothing; find_notes rewrites the list from them, and draw_notes shows whatever list the HUD
 * holds. Drawing therefore shows a change in the run only after the notes have been found again.
 */
#include "run/hud/notes.h"
#include "run/player/stats.h"

#include <optional>

#include "content/tiers.h"
#include "engine/text.h"
#include "kit/language.h"
#include "run/enemies/difficulty.h"
#include "run/events/invasion.h"
#include "run/hud/panel.h"
#include "run/hud/parts.h"
#include "run/modes.h"
#include "run/notices.h"
#include "run/player/pacts.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/tower/tower.h"
#include "run/world/visit.h"
#include "run/world/weather.h"

namespace {

constexpr int BAR_COUNT = 5;
// The 6 units are added as space between the bars and the text, 31 units in all.
constexpr float BAR_DISTANCE = 5, BARS_WIDTH = BAR_COUNT * BAR_DISTANCE + 6;

int percent_of_strength(const Run& run) {
  return int(std::lround(100 * adaptation(run)));
}

// Bars show that it is a state, not a counter.
std::optional<Note> note_difficulty(const Run& run) {
  constexpr float USUAL_BARS = 3, STRENGTH_PER_BAR = 0.2f;
  if (!is_adaptive(run)) return {};
  int percent = percent_of_strength(run);
  Colour colour = percent < 100 ? Colour(0x8fe39b) : percent > 100 ? Colour(0xff9a5a) : COINS;
  // An adaptation of 1 gives 3 bars, 1.2 gives 4 and 0.8 gives 2. The clamp keeps at least one
  // bar, because a strength of 0 means a note without bars.
  int bars = int(std::lround(USUAL_BARS + (adaptation(run) - 1) / STRENGTH_PER_BAR));
  return Note{fill(t("Reto: %d%%"), percent), colour, std::clamp(bars, 1, BAR_COUNT)};
}

std::optional<Note> note_weather(const Run& run) {
  const WeatherNow& weather = *run.weather;
  if (weather_strength(run) <= 0) return {};
  const WeatherRow& row = row_of(weather.kind);
  // Rounded up, so the last second counts as 1 and not as 0.
  return Note{fill(t("%s  %ds"), t(row.name), std::ceil(weather.duration - weather.t)), row.colour};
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
  Filled text = fill(t("Piso %d / %d"), tower.floor, TOWER_FLOORS);
  // Appends a further part to the floor, with a dot between them, so the tower needs only one
  // note.
  auto add = [&](std::string_view more) {
    text.add("  ·  ");
    text.add(more);
  };
  add(tower.boss_fight ? fill(t("¡Jefe!"))
                       : fill(t("Jefe en %ds"), std::ceil(BOSS_DELAY - tower.t)));
  if (!run.build->pacts.empty()) add(fill(t("Pactos: %d"), run.build->pacts.size()));
  // The factor is written as what it adds: 1.25 shows as +25.0%.
  if (has_pact(run, Pact::reap))
    add(fill(t("Sed de victoria +%s%%"), fill("%.1f", 100 * (reap_factor(run) - 1))));
  return Note{text, COINS};
}

using NoteSource = std::optional<Note> (*)(const Run& run);
// From the top down. press_difficulty relies on the difficulty being the first note when there is
// no invasion, so a new source belongs after it.
constexpr NoteSource NOTES[] = {note_invasion, note_difficulty, note_tower, note_rifts,
                                note_weather};

// The bars stand on a common foot and grow from 4 to 12 units. Those above the strength stay
// visible as faint white ones, so the full scale can be seen.
void draw_strength(Canvas& canvas, const Note& note, Vec2 foot) {
  for (int i = 0; i < BAR_COUNT; ++i) {
    float high = 4 + 2 * float(i);
    canvas.box(canvas.snap({foot.x + BAR_DISTANCE * float(i), foot.y - high, 3, high}),
               i < note.strength ? note.colour : Colour(0xffffff, 0.22f));
  }
}

}  // namespace

void find_notes(const Run& run, std::vector<Note>& notes) {
  notes.clear();
  for (NoteSource source : NOTES)
    if (std::optional<Note> note = source(run)) notes.push_back(*note);
}

void draw_notes(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float MARGIN = 8, PADDING = 15;
  Rect r = layout.note;
  // The room to the nearer neighbour, the player's panel or the counters. As the notes are
  // centred, they may be twice this wide without touching either.
  const float middle = r.x + r.w / 2,
              aside = std::min(middle - layout.player.right(), layout.counters.x - middle) - MARGIN;
  for (const Note& note : run.hud->notes) {
    TextStyle style{.size = layout.letters(15), .colour = note.colour};
    std::string_view text = note.text;
    const float bars = note.strength > 0 ? BARS_WIDTH : 0;
    // The text gets what the padding and the bars leave.
    fit_line(style, text, 2 * (aside - PADDING) - bars);
    float wide = width_on_hud(layout, style, text) + bars + 2 * PADDING;
    Rect box{middle - wide / 2, r.y, wide, r.h};
    draw_panel(canvas, box, PANEL_GREY, 2, 12);
    if (bars > 0) draw_strength(canvas, note, {box.x + PADDING, box.y + 18});
    canvas.line_in(style, {box.x + PADDING + bars, box.y, wide, box.h}, text);
    // Only the top moves down; every note keeps the height of the layout's place.
    r.y += NOTE_DISTANCE;
  }
}

// Answers only a press on the place of the first note, and returns true if it did. It works from
// the run and not from the list of notes.
bool press_difficulty(Run& run, const HudLayout& layout, Vec2 at) {
  bool shown_first = is_adaptive(run) && !is_invaded(run);
  if (!shown_first || !layout.note.has(at)) return false;
  say(run, fill(t("Los Vorlan luchan al %d%% de su fuerza"), percent_of_strength(run)), 4);
  return true;
}
