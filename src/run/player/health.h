#pragma once

// The health of a creature: the player, its helpers and every enemy. It never rises above its
// maximum. A creature that has fallen can't be healed; it can only begin anew.

#include <algorithm>
#include <cmath>

class Health {
 public:
  // Full, or with what is left of it. Also for who is back after a fall.
  void begin(double hp, double max) {
    max_ = std::max(1.0, max);
    hp_ = std::clamp(hp, 0.0, max_);
  }
  void begin(double max) { begin(max, max); }
  // From now on only a larger body brings more.
  void never_heal() { heals_ = false; }

  double hp() const { return hp_; }
  double max() const { return max_; }
  double lost() const { return lost_; }  // by all hits so far
  double share() const { return hp_ / max_; }
  bool fallen() const { return hp_ <= 0; }

  // What was really taken. A hit may spare the last of it.
  double hit(double amount, double spares = 0) {
    double taken = std::clamp(amount, 0.0, std::max(0.0, hp_ - spares));
    hp_ -= taken;
    lost_ += taken;
    return taken;
  }
  // What was really gained.
  double heal(double amount) {
    if (fallen() || !heals_) return 0;
    double gained = std::clamp(amount, 0.0, max_ - hp_);
    hp_ += gained;
    return gained;
  }
  // A larger body is healthier by as much.
  void raise_max(double by) { begin(fallen() ? 0 : hp_ + by, max_ + by); }
  // A smaller one keeps its share of health, but never so little that it falls.
  void lower_max(double by) {
    double max = std::max(1.0, max_ - by);
    begin(fallen() ? 0 : std::max(1.0, std::round(max * share())), max);
  }

 private:
  double hp_ = 1, max_ = 1, lost_ = 0;
  bool heals_ = true;
};
