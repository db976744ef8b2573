#pragma once

// How hard the powers strike: a super move with all that it does, and each pulse of the giant form.

#include "run/combat/strike.h"
#include "run/combat/struck.h"

// One kind of blow.
struct Smash {
  float factor = 0;        // of the might's damage
  float push = 0;          // pixels a second
  HitEffects leaves = {};  // the status always takes hold
};

struct Might {
  Type type = Type::normal;
  float damage = 0;

  // No boss loses more than a part of its health to one might, however often it is struck.
  struct Toll {
    Handle<Enemy> boss;
    double taken = 0;
  };
  std::array<Toll, 16> tolls{};

  Palette palette() const { return palette_of(type); }
  Colour tone(Tone which) const { return tone_of(palette(), which); }
};

// `factor` is of 100 health, and 24 more for each of the creature's levels.
Might might_of(const Run& run, Type type);

// Through the whole formula of a hit. Who coincides with `from` is pushed nowhere.
void hit(Run& run, Might& might, Enemy& enemy, const Smash& smash, Vec2 from);
// Everyone in the area, of whose body `share` counts. Returns how many.
int hit_all(Run& run, Might& might, const Area& area, const Smash& smash, float share = 0.5f,
            Struck* seen = nullptr);

// What was used rests so many seconds, and the player is told when it is ready again.
void run_down(Run& run, float& wait, float dt, std::string_view ready, Colour colour);

// They only show themselves: a blast, and pictures that fly out to all sides.
void show_blast(Run& run, const Might& might, Vec2 at, float radius, float shaking = 3);
struct Fling {
  int count = 12;
  float from = 30, speed = 500;  // pixels, and a second
  float life = 0.5f, scale = 1.4f;
};
void fling(Run& run, const Might& might, EffectShape shape, Vec2 at, const Fling& how);
