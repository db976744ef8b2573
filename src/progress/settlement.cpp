/*
 * Turns a finished run into coins, statistics, records and a summary. A run that has just ended
 * comes in through settle_run; one that was only stored is picked up by settle_stored_run, and
 * both end in settle. There the summary is worked out first, against the statistics as they were,
 * and only then is the run counted, paid out and listed. The save and the handover are shared
 * state that settle changes directly, so settling a run twice would pay it twice.
 */
#include "progress/settlement.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "content/species.h"
#include "progress/collection.h"
#include "progress/deeds.h"
#include "progress/handover.h"
#include "progress/save.h"

namespace {

constexpr size_t TOP_RUNS = 10;
constexpr int SECONDS_PER_COIN = 6, KILLS_PER_COIN = 10;
constexpr double MAX_COINS = 1e9;  // a limit, because a run from a file can contain any number

std::string today() {
  std::time_t now = std::time(nullptr);
  std::tm date;
  localtime_r(&now, &date);
  char text[16];
  std::strftime(text, sizeof text, "%Y-%m-%d", &date);
  return text;
}

void add_top(std::vector<TopRun>& top, TopRun run) {
  top.push_back(std::move(run));
  // The new run is last before the stable sort, so it lands behind older runs of equal time. If it
  // only ties with the tenth of a full list, it is cut off.
  std::stable_sort(top.begin(), top.end(),
                   [](const TopRun& a, const TopRun& b) { return a.time > b.time; });
  if (top.size() > TOP_RUNS) top.resize(TOP_RUNS);
}

// A new day starts a new record. What a later version stored with the old one belongs to that day.
void count_day(const RunResult& run, DailyBest& best) {
  // The day comes from the setup, not from the clock, so a run settled after midnight still counts
  // for its own day.
  if (best.date != run.setup.day) best = {.date = run.setup.day};
  best.best = std::max(best.best, int(run.time));
}

struct ModeStats {
  Mode mode;
  Stat runs, best_minutes;
};
constexpr ModeStats MODE_STATS[] = {{Mode::daily, Stat::daily_runs, Stat::daily_best_minutes},
                                    {Mode::type, Stat::type_runs, Stat::type_best_minutes},
                                    {Mode::team, Stat::team_runs, Stat::team_best_minutes}};

void count_mode(const RunResult& run, Save& save) {
  Mode mode = run.setup.mode;
  EnumSet<Modifier> mods = run.setup.modifiers;
  // Whole minutes, rounded down: 599 seconds give 9 and miss the 10 that type_done needs, 600
  // reach it.
  int minutes = int(run.time / 60);
  Stats& stats = save.stats;
  for (const ModeStats& of : MODE_STATS)
    if (of.mode == mode) {
      ++stats[of.runs];
      stats.raise(of.best_minutes, minutes);
    }
  if (mode == Mode::type && minutes >= 10) save.type_done[run.setup.type] = true;
  if (mode == Mode::rush) {
    ++stats[Stat::rush_runs];
    stats.raise(Stat::rush_best, run.bosses);
    save.rush_best = std::max(save.rush_best, run.bosses);
  }
  if (mode == Mode::rifts) {
    ++stats[Stat::rifts_runs];
    stats.raise(Stat::rifts_best, run.rifts);
    save.rifts_best = std::max(save.rifts_best, run.rifts);
  }
  if (mode == Mode::tower) ++stats[Stat::tower_runs];
  if (mode == Mode::coop) {
    ++stats[Stat::coop_runs];
    if (minutes >= 1) ++stats[Stat::group_runs];
  }
  // Daily runs leave here, so they don't touch the records for modifiers.
  if (mode == Mode::daily) return count_day(run, save.daily);
  // A run with three modifiers also counts for the records with one and with two.
  for (int k = 1; k <= mods.size(); ++k) stats.raise(best_with_modifiers(k), minutes);
  for (Modifier modifier : mods) stats.raise(best_with(modifier), minutes);
}

// `before` are the statistics without this run.
RunSummary summary_of(const RunResult& result, const Stats& before) {
  RunSummary summary;
  summary.time = int(result.time);
  summary.picked_coins = int(std::round(result.coins * double(perks(result.setup.species).coins)));
  summary.time_coins = summary.time / SECONDS_PER_COIN;
  summary.kill_coins = result.kills / KILLS_PER_COIN;
  // The species' perk affects picked coins only, the run's factor the whole sum. With 30 picked
  // coins after the perk, 125 seconds (20) and 47 kills (4), a factor of 1.5 gives 81. The limit
  // is applied before the conversion, because a double beyond the range of int can't be converted.
  double coins =
      (summary.picked_coins + summary.time_coins + summary.kill_coins) * result.coin_factor;
  summary.coins = int(std::round(std::min(coins, MAX_COINS)));
  // The very first run is no record, and neither is a tie.
  summary.record = summary.time > before[Stat::best_time] && before[Stat::runs] > 0;
  return summary;
}

void count_run(const RunResult& result, const RunSummary& summary, Stats& stats) {
  ++stats[Stat::runs];
  stats[Stat::kills] += result.kills;
  stats[Stat::bosses] += result.bosses;
  stats[Stat::chests] += result.chests;
  stats[Stat::total_time] += summary.time;
  stats[Stat::total_coins] += summary.coins;
  stats.raise(Stat::best_time, summary.time);
  stats.raise(Stat::best_level, result.level);
  if (result.judge) {
    stats.raise(Stat::judgment_best_time, result.judge->time);
    stats.raise(Stat::judgment_best_kills, result.judge->bosses);
  }
}

void pay_out(const RunResult& result, int coins, Save& save) {
  // The total from the summary, with perk and factor applied; the other currencies are paid as
  // collected.
  save.coins += coins;
  save.tickets += result.tickets;
  save.tickets10 += result.tickets10;
  save.capsule_coins += result.capsule_coins;
  save.gold_capsule_coins += result.gold_capsule_coins;
  save.candy += result.candy;
}

RunSummary settle(RunResult result, bool earlier) {
  const Species& species = playable_species(result.setup.species);
  result.setup.species = species.number;
  Save& save = change_save();
  // Otherwise the next start would settle this run again. The result is a copy, so it survives the
  // reset.
  save.run.reset();
  RunSummary summary = summary_of(result, save.stats);
  count_mode(result, save);
  count_run(result, summary, save.stats);
  pay_out(result, summary.coins, save);
  add_top(save.top, {.time = summary.time,
                     .kills = result.kills,
                     .level = result.level,
                     .species = species.number,
                     .judge = result.judge ? result.judge->time : 0,
                     .date = today()});

  // The deed gets a pointer to the result, so it has to be counted before the result is moved into
  // the summary.
  if (result.reaches_goals)
    count_deed(Deed::run_ended, {.types = species.types, .run = &result, .earlier = earlier});
  summary.run = std::move(result);
  handover().earned_coins += summary.coins;
  return summary;
}

}  // namespace

RunSummary settle_run(RunResult result) {
  // The run is handed over before the move below, and is settled here in either case, so the
  // caller gets its summary.
  if (!acquire_save()) keep_for_newer_save(result);
  return settle(std::move(result), false);
}

void store_run(RunResult result) {
  // Replaces the state stored before; nothing is counted or paid yet.
  change_save().run = std::move(result);
}

void settle_stored_run() {
  if (acquire_save() && saved().run) handover().last_run = settle(*saved().run, true);
}
