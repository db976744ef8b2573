#pragma once

// The enemies that a projectile or a wave has already hit, so that it hits each only once.

#include <array>

#include "engine/pool.h"

struct Enemy;

constexpr int MAX_STRUCK = 96;  // more than can be alive at once

class Struck {
 public:
  bool has(Handle<Enemy> enemy) const {
    for (int i = 0; i < count(); ++i)
      if (list_[size_t(i)] == enemy) return true;
    return false;
  }
  // False if it was there already. When full, the oldest entry is dropped.
  bool add(Handle<Enemy> enemy) {
    if (has(enemy)) return false;
    list_[size_t(next_++ % MAX_STRUCK)] = enemy;
    return true;
  }
  void clear() { next_ = 0; }

 private:
  int count() const { return next_ < MAX_STRUCK ? next_ : MAX_STRUCK; }

  std::array<Handle<Enemy>, MAX_STRUCK> list_;
  int next_ = 0;
};

// The same for attacks with repeated contact: each enemy has a cooldown before it can be hit again.
class HitCooldowns {
 public:
  void step(float dt) {
    for (Entry& one : list_) one.seconds -= dt;
  }
  // False while its cooldown runs.
  bool add(Handle<Enemy> enemy, float seconds) {
    Entry* free = &list_[0];
    for (Entry& one : list_) {
      if (one.enemy == enemy && one.seconds > 0) return false;
      if (one.seconds <= 0) free = &one;
    }
    *free = {enemy, seconds};
    return true;
  }

 private:
  struct Entry {
    Handle<Enemy> enemy;
    float seconds = 0;
  };
  std::array<Entry, MAX_STRUCK> list_{};
};
