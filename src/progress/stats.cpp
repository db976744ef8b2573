/*
 * Builds one sorted list that pairs text names with statistics. A fixed table covers the single
 * ones, and two loops add the families that have an entry for each modifier or creature type. The
 * list is made once, and callers share it by reference.
 */
#include "progress/stats.h"

#include <iterator>

namespace {

constexpr std::pair<Stat, const char*> SINGLE_STATS[] = {
    {Stat::runs, "runs"},
    {Stat::kills, "kills"},
    {Stat::best_time, "best_time"},
    {Stat::best_level, "best_level"},
    {Stat::bosses, "bosses"},
    {Stat::chests, "chests"},
    {Stat::pulls, "pulls"},
    {Stat::shinies, "shinies"},
    {Stat::total_time, "total_time"},
    {Stat::total_coins, "coins_total"},
    {Stat::defeated_runs, "defeated_runs"},
    {Stat::rifts_won, "rifts"},
    {Stat::dens_won, "dens"},
    {Stat::daily_runs, "dailyPlays"},
    {Stat::daily_best_minutes, "dailyBestMin"},
    {Stat::rifts_runs, "riftsRuns"},
    {Stat::rifts_best, "riftsBest"},
    {Stat::type_runs, "typeRuns"},
    {Stat::type_best_minutes, "typeBestMin"},
    {Stat::coop_runs, "coopRuns"},
    {Stat::group_runs, "groupRuns"},
    {Stat::tower_runs, "towerRuns"},
    {Stat::tower_best, "towerBest"},
    {Stat::team_runs, "teamRuns"},
    {Stat::team_best_minutes, "teamBestMin"},
    {Stat::rush_runs, "rushRuns"},
    {Stat::rush_best, "rushBest"},
    {Stat::judgments, "judged"},
    {Stat::judgment_best_time, "judgeTime"},
    {Stat::judgment_best_kills, "judgeBosses"},
    {Stat::quorath_judgment_kills, "quorathJudge"},
    {Stat::quorath_tower_kills, "quorath"},
    {Stat::kaltros_kills, "kaltrosKills"},
    {Stat::tarvell_kills, "tarvellKills"},
    {Stat::nocthar_kills, "noctharKills"},
    {Stat::evolutions, "evolutions"},
    {Stat::missions_done, "missionsDone"},
};
// Relies on the single statistics coming first in the enum, numbered from 0. A new one placed
// among them without a row in the table stops the build.
static_assert(std::size(SINGLE_STATS) == size_t(Stat::first_best_with_modifiers));

}  // namespace

const std::vector<std::pair<std::string, Stat>>& named_stats() {
  static const auto names = [] {
    std::vector<std::pair<std::string, Stat>> all;
    for (auto [stat, name] : SINGLE_STATS) all.emplace_back(name, stat);
    for (int i = 0; i < MODIFIER_COUNT; ++i) {
      // The numbered name counts from 1, the other one starts at modifier 0: the first pass adds
      // "mn1" for `best_with_modifiers(1)` and the "mb_" name of `Modifier(0)`.
      all.emplace_back("mn" + std::to_string(i + 1), best_with_modifiers(i + 1));
      all.emplace_back("mb_" + std::string(id_of(Modifier(i))), best_with(Modifier(i)));
    }
    for (int i = 0; i < TYPE_COUNT; ++i) {
      all.emplace_back("tk_" + std::string(id_of(Type(i))), defeated_of(Type(i)));
      all.emplace_back("crestcr_" + std::string(id_of(Type(i))), super_move_crystal_of(Type(i)));
    }
    // Pairs compare by name first, so the families end up mixed with the single names: "tk_"
    // entries come before "total_time".
    std::sort(all.begin(), all.end());
    return all;
  }();
  return names;
}
