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
constexpr int BOOST_COUNT = 18;

// The effect of a boost without a maximum level. The first few levels can add equal amounts; after
// them each adds less than the one before, up to a total of `cap`.
struct BoostCurve {
  float first = 0, cap = 0;
  int alike = 0;
};

struct BoostRow {
  Boost boost;
  std::string_view icon, name, description;  // the texts to be translated
  int max;                                   // levels
  BoostCurve curve = {};
};
const BoostRow& row_of(Boost boost);

// The total effect of this many levels: bullets, enemies that a bullet passes through, or shares
// (0.1 is 10%).
float worth_of(Boost boost, int level);
constexpr float CRITICAL_DAMAGE = 1.5f;  // factor; `edge` adds to it
