#pragma once

// What a career has to show for its hours: all that the player gets or does for the first time.

#include <vector>

class Novelties {
 public:
  Novelties();  // what there is at first isn't new

  void note();  // call it after each run, when its rewards are spent
  // How much of each kind was new in each hour of play, and the longest time without any.
  void print() const;

 private:
  struct Kind {
    int count = 0;
    std::vector<int> in_hour = {};
    double without = 0, longest = 0;  // hours of play
  };
  static void wait(Kind& kind, double hours, bool is_new);

  std::vector<Kind> kinds_;
  Kind all_;
  double hours_ = 0;
};
