#pragma once

// Permanent upgrades: bought with coins for one creature, and active in all of its runs.

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string_view>

#include "progress/save_containers.h"

// In the order of the upgrades screen.
enum class Upgrade : uint8_t {
  hp,
  atk,
  spd,
  cd,
  def,
  regen,
  magnet,
  xp,
  coins,
  second_move,
  crit,
  size,
  reroll,
  start_move,  // lets the player choose it
  ban,         // keeps moves out of the cards
  revive,
  move_slot,
  bag,
  large_bag
};
constexpr int UPGRADE_COUNT = 19;

struct UpgradeRow {
  Upgrade upgrade;
  std::string_view id, icon;
  std::string_view name, unit;  // to be translated
  int max;                      // levels
  double base, grow;            // of the price
  float each = 0;               // what a level adds, unless it simply counts one more
};
const UpgradeRow& row_of(Upgrade upgrade);

struct UpgradeLevels : EnumArray<Upgrade, int, UPGRADE_COUNT> {
  Foreign foreign = {};

  bool any() const {
    return !foreign.empty() || std::any_of(begin(), end(), [](int level) { return level != 0; });
  }
};

int up_level(Upgrade upgrade, int species);
int up_total(int species);
int up_cost(Upgrade upgrade, int level);  // from `level` to the next
// False, without changes, at the last level, without enough coins, or if the small bag is missing.
bool buy_upgrade(Upgrade upgrade, int species);

// The effects of a creature's upgrades in a run.
struct Perks {
  int hp = 0;  // more health
  float atk = 1, spd = 1;
  float cd = 1;     // of every cooldown
  float def = 0;    // share of damage avoided
  float regen = 0;  // health a second
  float magnet = 1, xp = 1, coins = 1;
  int moves = 1;       // at the start
  int more_slots = 0;  // for moves
  int items = 1;       // that it can hold at once
  float crit = 0;      // more chance
  float size = 1;
  int rerolls = 0, bans = 0;
};
Perks perks(int species);
