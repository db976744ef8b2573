#include "progress/settlement.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "content/species.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/save.h"

namespace {

constexpr size_t top_runs = 10;
constexpr int seconds_per_coin = 6, kills_per_coin = 10;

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
  std::stable_sort(top.begin(), top.end(),
                   [](const TopRun& a, const TopRun& b) { return a.time > b.time; });
  if (top.size() > top_runs) top.resize(top_runs);
}

}  // namespace

const RunSummary& settle_run(RunResult result) {
  result.dex = playable_species(result.dex).number;
  Save& save = change_save();
  Stats& stats = save.stats;

  RunSummary summary;
  summary.time = int(result.time);
  summary.picked_coins = int(std::round(result.coins * double(perks(result.dex).coins)));
  summary.time_coins = summary.time / seconds_per_coin;
  summary.kill_coins = result.kills / kills_per_coin;
  summary.coins = int(
      std::round((summary.picked_coins + summary.time_coins + summary.kill_coins) * result.mul));
  summary.record = summary.time > stats[Stat::best_time] && stats[Stat::runs] > 0;

  stats[Stat::runs]++;
  stats[Stat::kills] += result.kills;
  stats[Stat::bosses] += result.bosses;
  stats[Stat::chests] += result.chests;
  stats[Stat::total_time] += summary.time;
  stats[Stat::coins_total] += summary.coins;
  stats.raise(Stat::best_time, summary.time);
  stats.raise(Stat::best_level, result.level);

  save.coins += summary.coins;
  save.tickets += result.tickets;
  save.tickets10 += result.tickets10;
  save.gcoins += result.gcoins;
  save.gold_coins += result.gold_gcoins;
  save.hw_candy += result.hw_candy;
  add_top(save.top, {.time = summary.time,
                     .kills = result.kills,
                     .level = result.level,
                     .dex = result.dex,
                     .judge = result.judge ? result.judge->time : 0,
                     .date = today()});

  summary.run = std::move(result);
  return handover().last_run.emplace(std::move(summary));
}
