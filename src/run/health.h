#pragma once

// Health of the player, its allies and every enemy. It never exceeds the maximum. A defeated
// creature can't be healed, only revived with `begin`.

#include <algorithm>
#include <cmath>

class Health {
 public:
  // Sets both values, also to revive.
  void begin(double hp, double max) {
    max_ = std::max(1.0, max);
    hp_ = std::clamp(hp, 0.0, max_);
  }
  void begin(double max) { begin(max, max); }
  // Disables healing; only a higher maximum adds health.
  void never_heal() { can_heal_ = false; }

  double hp() const { return hp_; }
  double max() const { return max_; }
  double lost() const { return lost_; }  // total damage so far
  double share() const { return hp_ / max_; }
  bool fallen() const { return hp_ <= 0; }

  // Returns the damage really dealt. `min_left` is health that the hit can't take.
  double hit(double amount, double min_left = 0) {
    double taken = std::clamp(amount, 0.0, std::max(0.0, hp_ - min_left));
    hp_ -= taken;
    lost_ += taken;
    return taken;
  }
  // Returns the health really gained.
  double heal(double amount) {
    if (fallen() || !can_heal_) return 0;
    double gained = std::clamp(amount, 0.0, max_ - hp_);
    hp_ += gained;
    return gained;
  }
  // Also adds the difference to the health.
  void raise_max(double by) { begin(fallen() ? 0 : hp_ + by, max_ + by); }
  // Keeps the share of health, but never defeats the creature.
  void lower_max(double by) {
    double max = std::max(1.0, max_ - by);
    begin(fallen() ? 0 : std::max(1.0, std::round(max * share())), max);
  }

 private:
  double hp_ = 1, max_ = 1, lost_ = 0;
  bool can_heal_ = true;
};
