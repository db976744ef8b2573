#pragma once

// Plays in a person's place: it sees the run and answers with keys, or with a finger on the screen.

#include <string>
#include <vector>

#include "engine/event.h"
#include "engine/random.h"

struct Run;

class Bot {
 public:
  // `idle` does nothing, `roam` walks about, `fight` keeps its distance, leaves marked places and
  // collects what lies there.
  Bot(const std::string& kind, bool touches, uint64_t seed)
      : roams_(kind == "roam"), fights_(kind == "fight"), touches_(touches), random_(seed) {}

  std::vector<Event> act(const Run& run, float dt);

 private:
  void turn(std::vector<Event>& events, int eighth);

  int best_way(const Run& run) const;

  bool roams_, fights_, touches_;
  Random random_;
  float turns_in_ = 0;  // seconds
  float stuck_ = 0;     // seconds
  int way_ = -1;        // eighths of a turn; -1: it stands
};
