#pragma once

// Run modifiers: rules that the player may add to a run to make it harder, and worth more coins.

#include <cstdint>
#include <optional>
#include <string_view>

#include "content/enum_set.h"

// The daily run draws an index into this order.
enum class Modifier : uint8_t {
  fast,
  horde,
  tank,
  hard,
  frail,
  nohealing,
  slow,
  brainy,
  glass,
  rich,
  plague
};
constexpr int MODIFIER_COUNT = 11;

std::string_view id_of(Modifier modifier);
std::optional<Modifier> find_modifier(std::string_view id);
std::string_view name_of(Modifier modifier);  // "Horda", to be translated
std::string_view text_of(Modifier modifier);  // what it does, to be translated

// Factors, 1 for no effect. `nohealing` also disables all healing.
struct ModifierEffects {
  double max_hp = 1, atk = 1, spd = 1, xp = 1, coins = 1;
  double foe_hp = 1, foe_dmg = 1, foe_spd = 1, boss_spd = 1;
  double spawn = 1;  // enemies: how often they come
};
constexpr double COINS_PER_MODIFIER = 0.25;  // share of more coins, whatever the modifier does
// The product over all modifiers.
double times_of(EnumSet<Modifier> modifiers, double ModifierEffects::*factor);
