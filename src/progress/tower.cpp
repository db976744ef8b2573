/*
 * Keeps the saved progress of the tower. `clear_floor` enters a won fight in the map of claimed
 * floors, and that map alone decides whether the pay is that of a first clear, how many relics
 * there are and which start floors are open.
 */
#include "progress/tower.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "content/tiers.h"
#include "engine/contains.h"
#include "progress/achievements.h"

namespace {

constexpr size_t MAX_LOG_SIZE = 80;  // fights

// At factor 1, floor 10 pays 520 coins, 3 tickets, 2 of `tickets10` and a relic the first time,
// and 140 coins after that.
FloorPay pay_for(int floor, bool first, float more_coins) {
  auto coins = [&](int usual) { return int(std::round(float(usual) * more_coins)); };
  if (!first) return {.coins = coins(40 + 10 * floor)};
  bool relic = floor % FLOORS_PER_RELIC == 0;
  return {.coins = coins(120 + 40 * floor),
          .tickets = 1 + floor / FLOORS_PER_RELIC,
          .tickets10 = relic ? floor / FLOORS_PER_RELIC : 0,
          .first = true,
          .relic = relic};
}

}  // namespace

std::vector<int> tower_starts() {
  std::vector<int> open = {1};
  // Stops below the last floor, because there is no floor above it to start from.
  for (int floor = FLOORS_PER_RELIC; floor < TOWER_FLOORS; floor += FLOORS_PER_RELIC)
    if (saved().tower.claimed.contains(floor)) open.push_back(floor + 1);
  return open;
}

void correct_tower_start() {
  if (!contains(tower_starts(), saved().tower_start)) change_save().tower_start = 1;
}

int tower_start() {
  int floor = saved().tower_start;
  bool open = floor > 1 && floor <= TOWER_FLOORS && saved().tower.claimed.contains(floor - 1);
  return open ? floor : 1;
}

int tower_relics() {
  const auto& claimed = saved().tower.claimed;
  return int(std::count_if(claimed.begin(), claimed.end(),
                           [](auto& floor) { return floor.first % FLOORS_PER_RELIC == 0; }));
}

FloorPay clear_floor(const TowerFloorLog& fight, float more_coins) {
  Save& save = change_save();
  TowerSave& tower = save.tower;
  // `try_emplace` leaves an existing entry alone, so the time of the first clear is kept, and its
  // result tells whether this clear is the first.
  bool first = tower.claimed.try_emplace(fight.floor, std::time(nullptr)).second;
  FloorPay pay = pay_for(fight.floor, first, more_coins);
  grant({pay.coins, pay.tickets, pay.tickets10});

  tower.best = std::max(tower.best, fight.floor);
  tower.log.push_back(fight);
  // New fights are added at the end, so this drops the oldest.
  if (tower.log.size() > MAX_LOG_SIZE)
    tower.log.erase(tower.log.begin(), tower.log.end() - std::ptrdiff_t(MAX_LOG_SIZE));
  save.stats.raise(Stat::tower_best, fight.floor);
  if (fight.floor == TOWER_FLOORS) ++save.stats[Stat::quorath_tower_kills];
  check_achievements();
  return pay;
}
