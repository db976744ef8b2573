#pragma once

// Move levels and evolutions: four steps to level 5, then one evolution.

#include "content/moves.h"

struct Mod {
  Num number;
  float value;
};

class Mods {
 public:
  constexpr Mods() = default;
  constexpr Mods(std::initializer_list<Mod> mods) {
    for (const Mod& mod : mods) list_[count_++] = mod;
  }
  constexpr const Mod* begin() const { return list_; }
  constexpr const Mod* end() const { return list_ + count_; }
  constexpr bool empty() const { return !count_; }

 private:
  Mod list_[5] = {};
  int count_ = 0;
};

// `dmg` to `rate` are multiplied (a number that the move lacks becomes the factor itself), `count`
// to `stacks` are added, all others are replaced.
void apply(MoveNumbers& numbers, const Mods& mods);

// Whether the move's pattern uses this number of its kind, or has its own instead.
bool uses(const Move& move, Num number);

constexpr int TOP_LEVEL = 5;
struct Step {
  std::string_view text;  // of the card that offers it, to be translated
  Mods mods;
};
// The upgrade from `level` (1 to 4) to the next. If a pattern doesn't use some numbers of its
// kind's upgrade, it gets more damage instead.
const Step& next_step(MoveId move, int level);
MoveNumbers numbers_at(MoveId move, int level);

std::string_view evolved_name_of(MoveId move);

struct Evolution {
  std::string_view name;  // of the evolved move
  std::string_view text;  // of the card that offers it, which takes its damage factor
  Mods mods, more;        // applied in this order
};
double damage_factor(const Evolution& evolution);
Evolution evolution_of(MoveId move);
// Nine moves have an alternative evolution; null for the others.
const Evolution* other_evolution_of(MoveId move);

// The knockback of a move. Twenty moves have their own values for each level; `own` is the value
// for the others.
float knock_of(MoveId move, int level, bool evolved, float own);
bool has_knock_ladder(MoveId move);
