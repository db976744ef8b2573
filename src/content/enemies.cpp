/*
 * Turns a species and a tier into the stats of an ordinary enemy, or a species and a boss slot
 * into those of a boss, and lists the species that fit either role. An ordinary enemy takes its
 * tier's numbers, bent by the base stats and behaviour of its species. A boss takes its health and
 * damage from the slot and its speed from the species. The definitions point to their species
 * without owning them, so the species must outlive them.
 */
#include "content/enemies.h"

#include <algorithm>
#include <cmath>

#include "content/roles.h"
#include "content/species.h"

namespace {

constexpr int LEGENDARY_RARITY = 5;

// Numbers of enemies that shoot, heal or summon. Their cooldowns are for the first tier and get
// shorter with each tier.
struct Shooting {
  Behaviour behaviour;
  float wait, quicker;
  float range;   // in the first tier
  float damage;  // share of the tier's damage
};
// clang-format off
constexpr Shooting SHOOTING[] = {
    {Behaviour::ranged,   2.2f, 0.15f, 190, 0.8f},
    {Behaviour::fan,      3.2f, 0.15f, 190, 0.7f},
    {Behaviour::beamer,   4.4f, 0.2f,  260, 0.8f},
    {Behaviour::zoner,    4.6f, 0.2f,  190, 0.8f},
    {Behaviour::healer,   3.5f, 0,     230, 0.8f},
    {Behaviour::summoner, 7,    0,     230, 0.8f},
};
// clang-format on
constexpr float RANGE_PER_TIER = 6;  // pixels

// Behaviours without a row keep the defaults of EnemyDef. Tiers count from 0: a beamer of tier 3
// waits 4.4 - 0.2 * 3 = 3.8 between shots and reaches 260 + 6 * 3 = 278 pixels.
void arm(EnemyDef& def, const Tier& numbers, int tier) {
  for (const Shooting& row : SHOOTING) {
    if (row.behaviour != def.behaviour) continue;
    def.shot_damage = std::round(numbers.damage * row.damage);
    def.shot_wait = row.wait - row.quicker * float(tier);
    def.range = row.range + RANGE_PER_TIER * float(tier);
  }
}

}  // namespace

EnemyDef enemy_of(const Species& species, int tier) {
  const Tier& numbers = TIERS[size_t(tier)];
  EnemyDef def{.species = &species, .behaviour = behaviour_of(species)};
  bool tank = def.behaviour == Behaviour::tank, bomber = def.behaviour == Behaviour::bomber;

  // A base health of 65 leaves the tier's health as it is. Below 45.5 and above 104 the limits
  // hold.
  float hardy = std::clamp(species.base_health() / 65, 0.7f, 1.6f);
  // A base speed of 65 is neutral here, and from 143 upwards the limit of 1.3 holds.
  float quick = std::clamp(0.75f + species.base_speed() / 260, 0.75f, 1.3f);
  def.health = std::round(numbers.health * hardy * (tank ? 1.5f : 1));
  def.speed = std::round(numbers.speed * quick * (tank ? 0.7f : 1));
  def.damage = std::round(numbers.damage * (tank ? 1.2f : 1));
  def.experience = std::max(3.f, std::round(numbers.experience * (tank ? 1.3f : 1)));
  // Works on values that are already rounded: a speed of 50 becomes 63, a health of 21 becomes 17.
  if (bomber) {
    def.speed = std::round(def.speed * 1.25f);
    def.health = std::round(def.health * 0.8f);
  }

  arm(def, numbers, tier);
  def.fan = tier < 2 ? 3 : 5;
  def.zones = 1 + tier / 2;
  if (def.behaviour == Behaviour::summoner) {
    const Species* minion = find_species(minion_of(species.number));
    // Falls back to the summoner's own species, so a summoner's minion is never null.
    def.minion = minion && minion->painted ? minion : &species;
  }
  return def;
}

std::vector<const Species*> candidates(int tier, Type only) {
  const Tier& band = TIERS[size_t(tier)];
  std::vector<const Species*> all, chosen;
  for (const Species& species : all_species()) {
    if (!species.painted || species.rarity >= LEGENDARY_RARITY) continue;
    if (species.number == roles().merchant) continue;  // the merchant never appears as an enemy
    if (species.strength < band.weakest || species.strength > band.strongest) continue;
    all.push_back(&species);
    if (only != Type::none && species.has(only)) chosen.push_back(&species);
  }
  // Without a wanted type nothing is chosen, so this returns the whole tier. The list is empty if
  // no species lies within the tier's strength.
  return chosen.empty() ? all : chosen;
}

std::vector<const Species*> boss_candidates(bool legendary, int weakest) {
  constexpr int STRENGTH_BAND = 110, MIN_BOSS_STRENGTH = 480;
  std::vector<const Species*> chosen, strong, all;
  for (const Species& species : all_species()) {
    if (!species.painted || species.number == roles().merchant) continue;
    int above = species.strength - weakest;
    all.push_back(&species);
    if (!species.legendary && species.strength >= MIN_BOSS_STRENGTH) strong.push_back(&species);
    // Legendary bosses ignore `weakest`. For the others, 400 admits strengths from 400 to 510,
    // both included.
    if (species.legendary == legendary && (legendary || (above >= 0 && above <= STRENGTH_BAND)))
      chosen.push_back(&species);
  }
  return !chosen.empty() ? chosen : !strong.empty() ? strong : all;
}

Behaviour boss_behaviour(const Species& species) {
  if (behaviour_of(species) == Behaviour::ranged) return Behaviour::ranged;
  return species.base_speed() > 90 ? Behaviour::charger : Behaviour::chase;
}

float boss_speed(const Species& species) {
  // A base speed of 80 gives 80, and from 120 upwards the limit of 100 holds.
  return std::round(std::clamp(40 + species.base_speed() / 2, 40.f, 100.f));
}

EnemyDef boss_of(const Species& species, const BossSlot& slot) {
  // The shot numbers are filled in whatever the behaviour. Fields not named here, such as `fan`
  // and `minion`, keep their defaults.
  return {.species = &species,
          .behaviour = boss_behaviour(species),
          .health = std::round(slot.health * BOSS_HEALTH_FACTOR),
          .speed = boss_speed(species),
          .damage = std::round(slot.damage * 1.2f),
          .experience = slot.experience,
          .shot_damage = std::round(slot.damage * 0.55f),
          .shot_wait = 1.1f,
          .range = 260};
}
