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
  rgn,
  mag,
  xp,
  size,
  heal,
  mult,     // more bullets
  pierce,   // bullets pass through more enemies
  amp,      // statuses
  lens,     // chance of a critical hit
  trs,      // coins at the end
  fang,     // hits heal
  edge,     // critical hits hurt more
  dstrike,  // hits strike twice
};
constexpr int boost_count = 18;

struct BoostRow {
  std::string_view icon, name, description;  // the texts to be translated
  int max;                                   // levels
};
const BoostRow& row_of(Boost boost);
