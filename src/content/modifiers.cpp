/*
 * Keeps the run modifiers in one table, with their texts next to the factors that they apply.
 * Lookups by modifier index the table, and `find_modifier` searches it by id. `times_of` combines
 * the chosen modifiers into one number for a single factor.
 */
#include "content/modifiers.h"

#include "content/enum_array.h"

namespace {

struct Row {
  Modifier modifier;
  std::string_view id, name;
  // Factors that a row doesn't name stay at 1. The text states the numbers separately, so a change
  // of `foe_spd` from 1.4 also needs a new "40%" in the sentence.
  ModifierEffects fx;
  std::string_view text;
};

// clang-format off
constexpr EnumArray<Modifier, Row, MODIFIER_COUNT> ROWS = {{
    {Modifier::fast, "fast", "Veloces", {.foe_spd = 1.4, .boss_spd = 1.15},
     "Los enemigos corren un 40% más rápido."},
    {Modifier::horde, "horde", "Horda", {.spawn = 1.8},
     "Casi el doble de enemigos."},
    {Modifier::tank, "tank", "Resistentes", {.foe_hp = 1.6},
     "Los enemigos tienen un 60% más de vida."},
    {Modifier::hard, "hard", "Golpes duros", {.foe_dmg = 1.5},
     "Los enemigos hacen un 50% más de daño."},
    {Modifier::frail, "frail", "Frágil", {.max_hp = 0.5},
     "Tu vida máxima se reduce a la mitad."},
    {Modifier::nohealing, "nohealing", "Sin curación", {},
     "No recuperas vida (solo la que te da subir de Vida)."},
    {Modifier::slow, "slow", "Pesado", {.spd = 0.8},
     "Te mueves un 20% más lento."},
    {Modifier::brainy, "brainy", "Mente brillante", {.xp = 1.5, .foe_hp = 1.25},
     "Ganas un 50% más de experiencia, pero los enemigos tienen un 25% más de vida."},
    {Modifier::glass, "glass", "Cañón de cristal", {.atk = 1.5, .foe_dmg = 2},
     "Haces un 50% más de daño, pero los enemigos hacen el doble."},
    {Modifier::rich, "rich", "Fiebre del oro", {.coins = 2, .foe_hp = 1.3},
     "Las monedas valen el doble, pero los enemigos tienen un 30% más de vida."},
    {Modifier::plague, "plague", "Plaga", {.foe_hp = 0.65, .spawn = 2.5},
     "Aparecen 2,5 veces más enemigos, pero con un 35% menos de vida."},
}};
static_assert(in_order(ROWS, &Row::modifier));
// clang-format on

}  // namespace

std::string_view id_of(Modifier modifier) {
  return ROWS[modifier].id;
}
std::string_view name_of(Modifier modifier) {
  return ROWS[modifier].name;
}
std::string_view text_of(Modifier modifier) {
  return ROWS[modifier].text;
}

std::optional<Modifier> find_modifier(std::string_view id) {
  for (int i = 0; i < MODIFIER_COUNT; ++i)
    if (ROWS[Modifier(i)].id == id) return Modifier(i);
  return {};
}

// The caller names the factor by a member pointer, such as `&ModifierEffects::foe_hp`. Factors
// multiply rather than add: `tank` and `brainy` give 1.6 × 1.25 = 2 times the life. For `coins`
// the result leaves out COINS_PER_MODIFIER.
double times_of(EnumSet<Modifier> modifiers, double ModifierEffects::*factor) {
  // Starting from 1 means that an empty set changes nothing.
  double product = 1;
  for (Modifier modifier : modifiers) product *= ROWS[modifier].fx.*factor;
  return product;
}
