#pragma once

// Damage and healing of the player: invulnerable moments, shields, and effects that prevent a
// defeat.

#include "content/types.h"

struct Creature;
struct Rules;
struct Run;
struct Species;

// Seconds for which the player or its partner is invulnerable afterwards.
constexpr float HIT_PROTECTION = 0.45f, REVIVE_PROTECTION = 2.5f;

// One hit on the player, or on the partner that carries it.
struct Harm {
  float amount = 0;
  Type type = Type::none;
  bool ignores_reduction = false;
  // Even just after a revive: marked areas, traps and the like. Only a super move and a lucky dodge
  // keep them off.
  bool ignores_invulnerability = false;
  // Damage over time. It can't be avoided, and gives no invulnerable moment that would protect from
  // real hits.
  bool tick = false;
};

// Everything that protects the player from defeat.
struct Defence {
  static constexpr double NEVER = -999;

  int revives = 0;   // to full health
  float shield = 0;  // takes hits before the player does
  // Run times of the last use of the ability and the held items, for their cooldowns.
  double ability_halved = NEVER, ability_saved = NEVER, item_saved = NEVER, item_healed = NEVER;
  float stored_healing = 0;  // drained health that is still to be healed
  // Seconds left of the damage bonuses after a hit.
  float hitback_t = 0, rage_t = 0;
};

void begin_defence(Run& run);
void update_defence(Run& run, float dt);

void hurt_player(Run& run, Harm harm);
// The floating damage number; `match` is the type effectiveness of the hit.
void show_damage(Run& run, const Creature& body, float damage, float match);
void add_shield(Run& run, float health);  // absorbs damage before the player's health
void drop_shield(Run& run);
void protect(Run& run, float seconds);      // makes it invulnerable for at least this long
double heal_real(Run& run, double amount);  // returns the health really gained
void heal_shown(Run& run, double amount);   // with a floating number, if it gained anything
// Heals a share of the full health, with a sound and a message, as berries and rests do.
void heal_share(Run& run, double share);
void store_healing(Run& run, float amount, float most);  // healed gradually
// Restores it to this much health, also after a defeat, and makes it invulnerable for a while.
void revive(Run& run, double health, float safe);
// For a change of creature: sets the new one's health.
void replace_health(Run& run, double share, double max);
void raise_max_health(Run& run, double by);  // also raises the health by this much
void lower_max_health(Run& run, double by);  // keeps the share of health
// Damage that ignores all protection but never defeats. Returns the damage dealt.
double chip_health(Run& run, double damage);
void sacrifice(Run& run, float share);  // pays a share of the full health, but never the last point

// The damage factor of a type against the player or its partner; 1 for untyped hits.
float type_factor(const Rules& rules, Type attacking, const Species& defending);
