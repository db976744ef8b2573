/*
 * Builds the screen shown after a run as a tree of controls: fill_report lays out two halves, and
 * each fill function adds its part to the control it is given. Data flows one way, from RunSummary
 * and the RunResult inside it into captions. Many captions are functions rather than finished
 * text, so that they can be worked out again later. The coin counter and the damage bars share one
 * easing curve, but each keeps its own clock. The damage table needs its total first, so
 * fill_moves sums up before it adds a line.
 */
#include <algorithm>
#include <cmath>

#include "content/fusions.h"
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/ui/values.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/panes.h"
#include "kit/sounds.h"
#include "progress/save.h"
#include "progress/settlement.h"
#include "run/hud/summary.h"
#include "run/modes.h"
#include "stage/dawn.h"

// The report of a run: rewards, statistics and moves.

namespace {

constexpr Colour BLUE{0x6ab7ff}, RED{0xff6a7a}, HELP{0x8fe3b0};
constexpr float GROWTH_SECONDS = 0.8f;  // of numbers and bars

// Ease-out from 0 to 1.
float grown(float t) {
  // The clip at 1 keeps the result at exactly 1 after the end. Halfway, t = 0.4 leaves 0.5, and 1
  // - 0.125 = 0.875: most of the growth comes early.
  float left = 1 - std::min(1.f, t / GROWTH_SECONDS);
  return 1 - left * left * left;
}

// The report may open before its language has come, whose numbers have other signs.
Caption written(int64_t number, const char* sign = "") {
  // The copy made here is of the pointer, not of the text behind it, so pass a literal as sign.
  return [=] { return sign + grouped(number); };
}

// An animated coin counter.
struct Counter : Control {
  // Both start at 0, so a counter whose target stays 0 counts as finished and never makes a sound.
  int to = 0, shown = 0;
  float t = 0, silent = 0;

  void step(float dt) override {
    constexpr float SOUND_INTERVAL = 0.07f;  // seconds
    // Rounding can end the count before the time is up: for 100 coins, 99.5 already rounds to 100,
    // after about 0.66 seconds.
    if (shown == to) return;
    t += dt;
    silent -= dt;
    // Taken from the target and the time, not added up step by step, so the frame rate has no
    // influence on where it ends.
    shown = int(std::lround(float(to) * grown(t)));
    // The number moves on in every step, the sound only once the interval has passed. It starts at
    // 0, so the first step sounds at once.
    if (silent > 0) return;
    play(Sfx::coin);
    silent = SOUND_INTERVAL;
  }
};

// Starts as an empty bar and remembers in share how full it is to become.
struct GrowingBar : Bar {
  float share, t = 0;

  GrowingBar(float full, Colour colour) : Bar(0, colour), share(full) {}
  void step(float dt) override {
    // The time advances inside the argument. The step that passes the end therefore still sets the
    // bar, with growth clipped to 1, and leaves it at exactly its share.
    if (t < GROWTH_SECONDS) set(share * grown(t += dt));
  }
};

// The creature, recovered, watching the sunrise.
void fill_creature(Control& in, const std::vector<Creature>& onlookers) {
  Control& frame = stack(in).look(theme().panel).pad(3).least(0, 96).grow();
  dawn(frame, onlookers);
  // The first onlooker gives the name, so the list must not be empty.
  label(frame, std::string(onlookers[0].species->name)).raw().outlined(2).anchor(0.5f, 1);
}

void fill_numbers(Control& in, const RunSummary& summary) {
  const RunResult& run = summary.run;
  auto number = [&](const char* sign, Colour colour, const char* caption, const Caption& value) {
    Control& cell = stack(in).grow();
    stat_tile(cell, icon(sign), colour, caption, value).value.raw().size(33);
  };
  number("clock", BLUE, "Tiempo", clock_text(summary.time));
  number("star", GREEN, "Nivel", {"%d", run.level});
  number("fist", RED, "Derrotados", written(run.kills));
  number("crown", GOLD, "Jefes", {"%d", run.bosses});
}

void fill_judgment(Control& in, const JudgeResult& judge) {
  // Only exactly 1 takes the singular; 0 reads as a plural.
  const char* legends = judge.bosses == 1 ? "legendario" : "legendarios";
  // The time is in seconds: 125 with 3 legends reads "2:05 · 3 legendarios".
  stat_tile(in, icon("crown"), GOLD, "Ante Quorath",
            {"%d:%02d · %d %s", judge.time / 60, judge.time % 60, judge.bosses, legends})
      .value.colour(GOLD);
}

void fill_coins(Control& in, const RunSummary& summary) {
  const RunResult& run = summary.run;
  label(in, "Vorlanedas ganadas", 18).colour(CAPTION_TEXT);
  Control& sum = row(in, 10);
  with_icon(stack(sum), icon("coin"), 48);
  Counter& coins = sum.add<Counter>();
  coins.to = summary.coins;
  // The text reads shown anew at each call. It must hold the counter by reference, because a copy
  // would stay at the value of this moment.
  coins.raw().size(44).colour(GOLD).text([&coins] { return "+" + grouped(coins.shown); });

  auto part = [&](const Caption& name, const Caption& value) {
    Control& line = row(in, 8);
    label(line, name, 18).colour(SECOND_TEXT).grow();
    label(line, value, 18).raw();
  };
  part("Recogidas", written(summary.picked_coins));
  part("Tiempo", written(summary.time_coins, "+"));
  part("Derrotados", written(summary.kill_coins, "+"));
  // The caption has two decimals, so a factor of 1.003 would read ×1.00 and gets no line; 1.01
  // does.
  if (std::abs(run.coin_factor - 1) > 0.004)
    part("Multiplicador##monedas", {"×%.2f", run.coin_factor});

  // A count of 0 adds nothing, so the two rows below may stay empty.
  auto prize = [&](Control& line, const char* sign, Colour colour, const char* text, int count) {
    if (count > 0) with_icon(label(line, {text, count}).raw().colour(colour), icon(sign), 32);
  };
  // One heading for both kinds of tickets, hence the sum. The capsule coins have none.
  if (run.tickets + run.tickets10 > 0) label(in, "Tickets del gacha", 18).colour(CAPTION_TEXT);
  Control& tickets = row(in, 18);
  prize(tickets, "ticket", GOLD, "+%d", run.tickets);
  prize(tickets, "ticket10", VIOLET, "+%d ×10", run.tickets10);
  Control& capsule_coins = row(in, 18);
  prize(capsule_coins, "capsule_coin", HELP, "+%d", run.capsule_coins);
  prize(capsule_coins, "gold_capsule_coin", GOLD, "+%d", run.gold_capsule_coins);
}

const Icon& icon_of(const RunMove& move) {
  // Fusions are found by their name, so the name in a move must match the table's letter for
  // letter. Any other move gets its icon from its id and whether it evolved.
  auto fused = std::find_if(FUSIONS.begin(), FUSIONS.end(),
                            [&](const Fusion& fusion) { return fusion.name == move.name; });
  return fused != FUSIONS.end() ? icon_of(*fused) : icon_of(move.id, move.evolved);
}

constexpr float ICON_WIDTH = 44;  // of the widest one, so that all texts are aligned
// Used by the headings as well as by the lines, both times multiplied by the text size, which
// keeps the columns aligned.
constexpr float DAMAGE_WIDTH = 130, DEFEATS_WIDTH = 54;  // before the player's text size

// One line of the damage table, whether it stands for a move, the companions or everything else.
// The icon is only pointed to, so it has to outlive the call of fill_source.
struct DamageSource {
  Caption name;
  Colour colour;
  int64_t damage;
  int kills;
  const Icon* icon;
};

void fill_source(Control& in, const DamageSource& source, double all) {
  // The floor of 1 avoids a division by zero when nothing did any damage. With 250 of 1000 the
  // share is 0.25: a bar filled to a quarter and "(25%)".
  float letters = ui_context().text_size, share = float(double(source.damage) / std::max(1.0, all));
  Control& line = row(in, 10).look(theme().row).pad(8, 5);
  with_icon(stack(line), *source.icon, 32).least(ICON_WIDTH, 0).anchor(FILL, 0.5f);
  Control& deed = column(line, 3).pack(0.5f).grow();
  label(deed, source.name, 18);
  deed.add<GrowingBar>(share, source.colour).least(60, 10);
  // Inside this function all is the damage of this one source, not the total. Both numbers are
  // copied, because source may be a temporary that is gone when the caption is worked out.
  auto damage = [all = source.damage, percent = std::lround(share * 100)] {
    return Caption("%s (%d%%)", short_number(all), percent);
  };
  label(line, damage, 18).raw().colour(GOLD).align(Align::right).least(DAMAGE_WIDTH * letters, 0);
  label(line, written(source.kills), 18)
      .raw()
      .align(Align::right)
      .least(DEFEATS_WIDTH * letters, 0);
}

// What the mode has to add. The tower tells of its last floors, each in a line of its own: too much
// for the place beside the coins.
void fill_note(Control& in, const std::string& note) {
  // The note is expected to begin with this separator, which is cut off by its length in bytes
  // without comparing it. A note no longer than that, such as an empty one, adds no line.
  constexpr std::string_view DOT = " · ";
  if (note.size() > DOT.size()) label(in, note.substr(DOT.size()), 18).raw().colour(GOLD).wrap();
}

void fill_headings(Control& in) {
  float letters = ui_context().text_size;
  Control& line = row(in, 10).pad(8, 0);
  auto heading = [&](const char* text) { return &label(line, text, 18).colour(CAPTION_TEXT); };
  heading("Movimiento")->grow();
  heading("Daño")->align(Align::right).least(DAMAGE_WIDTH * letters, 0);
  with_icon(stack(line).hint("Derrotados"), icon("fist"), 16)
      .least(DEFEATS_WIDTH * letters, 0)
      .pack(1);
}

void fill_moves(Control& in, const RunResult& run) {
  // Without moves the dash is all there is: no headings, and no lines for companions or other
  // sources either.
  if (run.moves.empty()) {
    // untranslated: a dash
    label(in, "—", 18).raw();
    return;
  }
  fill_headings(in);
  // A copy is sorted, since the run is constant; fill_texts still goes by the original order.
  // Moves with equal damage keep their order.
  std::vector<RunMove> moves = run.moves;
  std::stable_sort(moves.begin(), moves.end(),
                   [](const RunMove& a, const RunMove& b) { return a.damage > b.damage; });
  // Companions and other sources belong to the total, so that the shares of all lines make up the
  // whole. Moves with 600 and 300 and a companion with 100 give 60%, 30% and 10%.
  double all = double(run.other_damage) + double(run.ally_damage);
  for (const RunMove& move : moves) all += double(move.damage);
  for (const RunMove& move : moves) {
    // Name and level are copied because the sorted list ends with this function, while the caption
    // may be asked for later.
    auto name = [name = move.name, level = move.level] {
      return Caption("%s Nv. %d", std::string(t_each(name)), level);
    };
    fill_source(in,
                {.name = name,
                 .colour = colour_of(row_of(move.id).type),
                 .damage = move.damage,
                 .kills = move.kills,
                 .icon = &icon_of(move)},
                all);
  }
  // Defeats alone are enough for a line, even if the damage is 0. The same holds for the other
  // sources below.
  if (run.ally_damage > 0 || run.ally_kills > 0)
    fill_source(in, {"Compañero / equipo", HELP, run.ally_damage, run.ally_kills, &icon("bond")},
                all);
  if (run.other_damage > 0 || run.other_kills > 0)
    fill_source(in,
                {"Otros (estados, trampas, objetos)", CAPTION_TEXT, run.other_damage,
                 run.other_kills, &icon("trap")},
                all);
}

void fill_texts(Control& in, const RunResult& run) {
  auto entry = [&](const Icon& icon, const std::string& name, const std::string& what) {
    Control& line = row(in, 10);
    with_icon(stack(line), icon, 32).least(ICON_WIDTH, 0).anchor(FILL, 0);
    auto text = [=] { return Caption("%s: %s", std::string(t_each(name)), what); };
    label(line, text, 18).colour(SECOND_TEXT).wrap().grow();
  };
  if (!run.items.empty()) section_title(in, "Objetos");
  for (HeldItem item : run.items)
    entry(icon_of(item), std::string(row_of(item).name), std::string(row_of(item).description));
  if (!run.moves.empty()) section_title(in, "Qué hace cada movimiento");
  // In the order of the run, not by damage. A move without a description is left out here, though
  // it has its line in the table.
  for (const RunMove& move : run.moves)
    if (!move.description.empty()) entry(icon_of(move), move.name, move.description);
}

}  // namespace

void fill_report(Control& in, const RunSummary& summary, const std::vector<Creature>& onlookers) {
  // Places are given in units of a 100 by 100 sketch: the left part covers 0 to 30, the right one
  // 31 to 100, with a gap of 1 between them.
  Control& halves = stack(in).sketch(100, 100).grow();
  Control& left = column(halves, 10).spot({0, 0, 30, 100});
  fill_creature(left, onlookers);
  // Modes that are just for fun get no coin panel, and the creature has the left side to itself.
  bool pays = !row_of(summary.run.setup.mode).for_fun;
  if (pays) fill_coins(column(left, 5).look(theme().panel).pad(16, 10), summary);
  Control& right = column(halves, 10).spot({31, 0, 69, 100});
  fill_numbers(row(right, 10), summary);
  if (summary.run.judge) fill_judgment(right, *summary.run.judge);
  Control& done = column(right).look(theme().panel).pad(12, 8).grow();
  Scroll& list = scroll(done, 6);
  list.fade_into(theme().panel);
  // Does not depend on pays, so a mode without coins can still show its note.
  fill_note(list, summary.run.coin_note);
  section_title(list, "Daño y derrotas por movimiento");
  fill_moves(list, summary.run);
  fill_texts(list, summary.run);
}
