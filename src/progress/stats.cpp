#include "progress/stats.h"

#include <iterator>

namespace {

constexpr std::pair<Stat, const char*> PLAIN[] = {
    {Stat::runs, "runs"},
    {Stat::kills, "kills"},
    {Stat::best_time, "best_time"},
    {Stat::best_level, "best_level"},
    {Stat::bosses, "bosses"},
    {Stat::chests, "chests"},
    {Stat::pulls, "pulls"},
    {Stat::shinies, "shinies"},
    {Stat::total_time, "total_time"},
    {Stat::coins_total, "coins_total"},
    {Stat::defeated_runs, "defeated_runs"},
    {Stat::rifts, "rifts"},
    {Stat::dens, "dens"},
    {Stat::dailyPlays, "dailyPlays"},
    {Stat::dailyBestMin, "dailyBestMin"},
    {Stat::riftsRuns, "riftsRuns"},
    {Stat::riftsBest, "riftsBest"},
    {Stat::typeRuns, "typeRuns"},
    {Stat::typeBestMin, "typeBestMin"},
    {Stat::coopRuns, "coopRuns"},
    {Stat::groupRuns, "groupRuns"},
    {Stat::towerRuns, "towerRuns"},
    {Stat::towerBest, "towerBest"},
    {Stat::teamRuns, "teamRuns"},
    {Stat::teamBestMin, "teamBestMin"},
    {Stat::rushRuns, "rushRuns"},
    {Stat::rushBest, "rushBest"},
    {Stat::judged, "judged"},
    {Stat::judgeTime, "judgeTime"},
    {Stat::judgeBosses, "judgeBosses"},
    {Stat::quorathJudge, "quorathJudge"},
    {Stat::quorath, "quorath"},
    {Stat::kaltrosKills, "kaltrosKills"},
    {Stat::tarvellKills, "tarvellKills"},
    {Stat::noctharKills, "noctharKills"},
    {Stat::evolutions, "evolutions"},
    {Stat::missionsDone, "missionsDone"},
};
static_assert(std::size(PLAIN) == size_t(Stat::first_best_with_modifiers));

}  // namespace

const std::vector<std::pair<std::string, Stat>>& named_stats() {
  static const auto names = [] {
    std::vector<std::pair<std::string, Stat>> all;
    for (auto [stat, name] : PLAIN) all.emplace_back(name, stat);
    for (int i = 0; i < MODIFIER_COUNT; ++i) {
      all.emplace_back("mn" + std::to_string(i + 1), best_with_modifiers(i + 1));
      all.emplace_back("mb_" + std::string(id_of(Modifier(i))), best_with(Modifier(i)));
    }
    for (int i = 0; i < TYPE_COUNT; ++i) {
      all.emplace_back("tk_" + std::string(id_of(Type(i))), defeated_of(Type(i)));
      all.emplace_back("crestcr_" + std::string(id_of(Type(i))), owned_crystal_of(Type(i)));
    }
    std::sort(all.begin(), all.end());
    return all;
  }();
  return names;
}
