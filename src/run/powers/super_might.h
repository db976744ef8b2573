#pragma once

// Damage of super moves and of the giant form's shock waves.

#include "run/combat/strike.h"
#include "run/combat/struck.h"

// One kind of hit.
struct Smash {
  float factor = 0;         // of the might's damage
  float push = 0;           // pixels a second
  HitEffects effects = {};  // its status is always applied
};

struct Might {
  Type type = Type::normal;
  float damage = 0;

  // Limits the total damage of one use to each boss.
  struct BossDamage {
    Handle<Enemy> boss;
    double taken = 0;
  };
  std::array<BossDamage, 16> boss_damage{};

  Palette palette() const { return palette_of(type); }
  Colour tone(Tone which) const { return tone_of(palette(), which); }
};

// Its damage is 100, and 24 more for each of the creature's levels, times its attack.
Might might_of(const Run& run, Type type);

// Hits an enemy by the full damage formula, with knockback away from `from`.
void hit(Run& run, Might& might, Enemy& enemy, const Smash& smash, Vec2 from);
// Hits all enemies in the area and returns how many. `share` of their radius counts.
int hit_all(Run& run, Might& might, const Area& area, const Smash& smash, float share = 0.5f,
            Struck* seen = nullptr);

// Counts a cooldown down, and tells the player when the power is ready again.
void recharge(Run& run, float& wait, float dt, std::string_view ready, Colour colour);

// Visual effects only: a blast, and sprites that fly out in all directions.
void show_blast(Run& run, const Might& might, Vec2 at, float radius, float shaking = 3);
struct Fling {
  int count = 12;
  float from = 30, speed = 500;  // pixels, and a second
  float life = 0.5f, scale = 1.4f;
};
void fling(Run& run, const Might& might, EffectShape shape, Vec2 at, const Fling& how);
