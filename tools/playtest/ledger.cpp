/*
 * Keeps account of the coins and pulls that a playtest earns, by source. look() notes the purse as
 * a starting point, and book() credits the change since then to a source, apart from rewards for
 * goals, which book_goals() lists separately.
 */
#include "playtest/ledger.h"

#include <algorithm>
#include <cstdio>
#include <vector>

#include "content/crystal_missions.h"
#include "kit/language.h"
#include "progress/achievements.h"
#include "progress/save.h"

namespace {

constexpr int PULLS_OF_TEN_TICKET = 10;

Money purse() {
  // With 37 single tickets and 4 for ten pulls, this gives 77.
  return {saved().coins, saved().tickets + PULLS_OF_TEN_TICKET * saved().tickets10};
}

}  // namespace

void Ledger::add(const std::string& source, Money money) {
  if (!money.coins && !money.pulls) return;
  Money& sum = sources_[source];
  sum.coins += money.coins;
  sum.pulls += money.pulls;
}

Money Ledger::book_goals() {
  Money sum;
  for (const Achievement& goal : all_achievements()) {
    // An id can be inserted only once, so a goal isn't paid again; unearned ones are not entered
    // yet.
    if (!is_earned(goal) || !goals_.emplace(goal.id).second) continue;
    const Money paid{goal.reward.coins,
                     goal.reward.tickets + PULLS_OF_TEN_TICKET * goal.reward.tickets10};
    add("achievements: " + std::string(t(name_of(goal.group))), paid);
    sum.coins += paid.coins;
    sum.pulls += paid.pulls;
  }
  for (const CrystalMission& goal : CRYSTAL_MISSIONS) {
    if (!saved().crystal_missions.contains(goal.id()) || !goals_.emplace(goal.id()).second)
      continue;
    add("crystal missions", {.coins = CRYSTAL_MISSION_COINS});
    sum.coins += CRYSTAL_MISSION_COINS;
  }
  return sum;
}

void Ledger::book(const std::string& source, Money spent) {
  const Money now = purse(), goals = book_goals();
  // Spending is added back: from 100 to 150 coins with 30 spent and 20 from goals, the source
  // earned 60.
  add(source, {now.coins + spent.coins - purse_.coins - goals.coins,
               now.pulls + spent.pulls - purse_.pulls - goals.pulls});
  purse_ = now;
}

void Ledger::look() {
  purse_ = purse();
}

void Ledger::print() const {
  std::vector<std::pair<std::string, Money>> rows(sources_.begin(), sources_.end());
  std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return row.second.pulls; });
  std::printf("\n%-32s %8s %6s\n", "earned by", "coins", "pulls");
  for (const auto& [source, money] : rows)
    std::printf("%-32s %8d %6d\n", source.c_str(), money.coins, money.pulls);
}
