#pragma once

// Damage and healing of the player, when it is invulnerable, and what saves it at the last moment.

#include "content/types.h"

struct Creature;
struct Rules;
struct Run;
struct Species;

// A blow to the player, or to the partner who carries it.
struct Harm {
  float amount = 0;
  Type type = Type::none;
  bool pure = false;  // nothing softens it
  bool sure = false;  // it also hurts who is safe for a moment
};

// What stands between the player and the last faint.
struct Defence {
  static constexpr double NEVER = -999;

  int revives = 0;   // to full health
  float shield = 0;  // takes hits before the player does
  // Run times at which the ability and the held items helped last.
  double ability_halved = NEVER, ability_saved = NEVER, item_saved = NEVER, item_healed = NEVER;
  float stored = 0;  // health that drained from enemies and is still to come
  // Seconds left of being angry about a hit.
  float hitback_t = 0, rage_t = 0;
};

void begin_defence(Run& run);
void update_defence(Run& run, float dt);

void hurt_player(Run& run, Harm harm);
// The number that rises where it hurt; `match` is what the hit's type was worth.
void show_lost(Run& run, const Creature& body, float damage, float match);
void add_shield(Run& run, float health);  // it takes hits before the player does
void drop_shield(Run& run);
void protect(Run& run, float seconds);      // from now on, or as long as it is safe already
double heal_real(Run& run, double amount);  // what it really gained
void heal_shown(Run& run, double amount);   // with a number, when it gained anything
// By a share of the full health, with a sound and a word, as berries and a rest do.
void refresh(Run& run, double share);
void store_healing(Run& run, float amount, float most);  // comes bit by bit
// It begins anew with so much health, also after a fall, and is safe for a while.
void revive(Run& run, double health, float safe);
// Another creature takes its place, as healthy as it is itself.
void replace_health(Run& run, double share, double max);
void grow(Run& run, double health);    // it can take more, and is healthier by as much
void shrink(Run& run, double health);  // … less, and keeps its share
// Past all that protects, but only while more than the last point is left. What it took.
double wear_down(Run& run, double damage);
void sacrifice(Run& run, float share);  // of the full health, but never the last of it

// What a hit of this type is worth on the player or its partner: 1 for an untyped one.
float types_mult(const Rules& rules, Type attacking, const Species& defending);
