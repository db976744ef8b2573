/*
 * Turns a run that is over into its result and its lasting statistics. finish_run does this once
 * per run: it gathers times, deeds, items and the damage of each move, updates the save's counters
 * and records, and hands the result to settle_run. Party runs stop early and leave the save alone.
 * coin_factor works out the coin multiplier that goes into the result.
 */
#include "run/record.h"

#include "content/fusions.h"
#include "kit/language.h"
#include "kit/words.h"
#include "progress/handover.h"
#include "run/deeds.h"
#include "run/ending.h"
#include "run/moves.h"
#include "run/player.h"
#include "run/run.h"
#include "run/stats.h"
#include "run/tally.h"

namespace {

struct ModeStats {
  Mode mode;
  Stat runs, best_minutes;
};
constexpr ModeStats MODE_STATS[] = {{Mode::daily, Stat::dailyPlays, Stat::dailyBestMin},
                                    {Mode::type, Stat::typeRuns, Stat::typeBestMin},
                                    {Mode::team, Stat::teamRuns, Stat::teamBestMin}};

void count_mode(const Run& run, Save& save) {
  // Rounded down, so 599 seconds are 9 minutes and don't yet complete a type, which takes 10.
  int minutes = int(run.run_time / 60);
  Stats& stats = save.stats;
  for (const ModeStats& of : MODE_STATS)
    if (of.mode == run.mode) {
      ++stats[of.runs];
      stats.raise(of.best_minutes, minutes);
    }
  if (run.mode == Mode::type && minutes >= 10) save.type_done[run.run_type] = true;
  if (run.mode == Mode::coop) {
    ++stats[Stat::coopRuns];
    if (minutes >= 1) ++stats[Stat::groupRuns];
  }
  if (run.mode == Mode::daily) return;
  // A run with three modifiers also counts as one with one and one with two, so it can raise all
  // three records.
  for (int k = 1; k <= int(run.mods.size()); ++k) stats.raise(mn(k), minutes);
  for (Modifier modifier : run.mods) stats.raise(mb(modifier), minutes);
}

// What the mode adds to the explanation of the coins. The best of the day is noted on the way.
std::string extra_line(const Run& run, Save& save) {
  const std::string dot = " · ";
  switch (run.mode) {
    case Mode::daily: {
      DailyBest& best = save.daily;
      // A best from another day is dropped, so the comparison below is only with runs of the same
      // daily seed.
      if (best.date != handover().run_seed) best = {.date = handover().run_seed};
      // Compares whole seconds, and a tie is no new best: 300.9 doesn't beat 300.
      bool better = int(run.run_time) > best.best;
      if (better) best.best = int(run.run_time);
      std::string line = dot + std::string(t("Desafío diario"));
      return better ? line + dot + std::string(t("¡Mejor marca de hoy!")) : line;
    }
    case Mode::type:
      return dot + std::string(fill(t("Supervivencia: %s"), t(name_of(run.run_type))));
    case Mode::team:
      return dot + std::string(t("Modo Equipo"));
    case Mode::coop:
      return dot + std::string(t("Modo Cooperativo"));
    default:
      return "";
  }
}

int64_t whole(double damage) {
  // Converting a double that is too large for int64_t is undefined, so it is capped at 1e18, which
  // still fits.
  return int64_t(std::min(damage, 1e18));
}

void add_moves(const Run& run, RunResult& result) {
  Dealt own;
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot) {
      Dealt dealt = dealt_by(run, *move);
      own += dealt;
      result.moves.push_back({.id = move->id,
                              .name = move->name,
                              .lvl = move->lvl,
                              .evo = move->evolved,
                              .dmg = whole(dealt.damage),
                              .kills = dealt.kills,
                              .desc = std::string(move->fusion ? move->fusion->description
                                                               : description_of(move->id))});
    }
  // Moves of team members who rest count as help.
  Dealt help = run.tally->allies;
  // Takes the allies and all moves of the run, then subtracts those in the slots. With 100 from
  // allies, 900 from all moves and 700 from the slots, the help is 300.
  for (const Dealt& dealt : run.tally->moves) help += dealt;
  result.ally_dmg = whole(help.damage - own.damage);
  result.ally_kills = help.kills - own.kills;
  result.other_dmg = whole(run.tally->others.damage);
  result.other_kills = run.tally->others.kills;
}

std::vector<HeldItem> items_of(const Run& run) {
  std::vector<HeldItem> all;
  for (HeldItem item : run.build->items)
    if (item != HeldItem::none) all.push_back(item);
  return all;
}

}  // namespace

bool leaves_traces(const Run& run) {
  return run.mode != Mode::party;
}

void finish_run(Run& run) {
  if (run.record->settled) return;
  // Set before anything else, so a second call can't count the run twice.
  run.record->settled = true;
  if (!leaves_traces(run)) {
    // Otherwise the result of an earlier run would remain there.
    handover().last_run.reset();
    return;
  }
  Save& save = change_save();
  // extra_line also updates the day's best, so the save must be opened before this.
  RunResult result{.time = float(run.run_time),
                   .kills = times(run, Deed::creature_felled),
                   .level = run.player->level,
                   .bosses = times(run, Deed::boss_beaten),
                   .chests = times(run, Deed::chest_opened),
                   .mul = coin_factor(run),
                   .dex = run.run_dex,
                   .dead = run.player->dead && !run.ending->timeup,
                   .items = items_of(run),
                   .extra = extra_line(run, save)};
  add_moves(run, result);
  count_mode(run, save);
  settle_run(std::move(result));
}

double coin_factor(const Run& run) {
  // Daily runs get a flat 1.25 whatever their modifiers; elsewhere three modifiers give 1.75.
  double factor = run.mode == Mode::daily ? 1.25 : 1 + 0.25 * double(run.mods.size());
  for (HeldItem item : run.build->items) factor *= double(row_of(item).fx.coins);
  factor *= (1 + double(ability_fx(run).coin)) * double(treasure_k(run));
  // Added after the multiplications, so items and abilities don't enlarge it: two modifiers and no
  // other bonus give 1.5 + 0.5 = 2.
  if (run.mode == Mode::type) factor += 0.5;
  if (run.mode == Mode::coop) factor *= 0.8;
  return factor;
}
