#pragma once

// Stat upgrades that a new level can offer: more health, speed, luck and the like.

#include <cstdint>
#include <string_view>

enum class Boost : uint8_t {
  hp,
  atk,
  spd,
  cd,
  def,
  regen,
  magnet,
  xp,
  size,
  heal,
  mult,           // more bullets
  pierce,         // bullets pass through more enemies
  amp,            // statuses
  lens,           // chance of a critical hit
  treasure,       // coins at the end
  fang,           // hits heal
  edge,           // critical hits hurt more
  double_strike,  // hits strike twice
};
constexpr int BOOST_COUNT = 18;

struct BoostRow {
  Boost boost;
  std::string_view icon, name, description;  // the texts to be translated
  int max;                                   // levels
  float each;  // what a level adds: health, bullets, enemies, or a share (0.1 is 10%)
  // A boost without a maximum level can have a limit instead. The first few levels then add equal
  // amounts; after them each adds less than the one before, up to a total of `cap`.
  float cap = 0;
  int alike = 0;
};
const BoostRow& row_of(Boost boost);

// The total effect of this many levels.
float worth_of(Boost boost, int level);
constexpr float CRITICAL_DAMAGE = 1.5f;  // factor; `edge` adds to it

// The consolation bonus of a level without a useful card.
enum class SmallBonus : uint8_t { hp, atk, spd, cd };

struct SmallBonusRow {
  SmallBonus bonus;
  std::string_view text;  // to be translated
  float each;
};
const SmallBonusRow& row_of(SmallBonus bonus);
constexpr int SMALL_BONUS_COUNT = 4;
