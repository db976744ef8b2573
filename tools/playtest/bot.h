#pragma once

// Plays in a person's place: it sees the run and answers with keys, or with a finger on the screen.

#include <string>
#include <vector>

#include "engine/event.h"
#include "engine/random.h"
#include "playtest/errand.h"

struct Run;

Event key_of_card(int i);

class Bot {
 public:
  // `idle` does nothing. `roam` walks about, runs from what hurts, and takes any card. `fight`
  // keeps its distance, leaves marked places, collects what lies there and takes what makes it
  // stronger.
  Bot(const std::string& kind, bool touches, uint64_t seed)
      : roams_(kind == "roam"), fights_(kind == "fight"), touches_(touches), random_(seed) {}

  std::vector<Event> act(const Run& run, float dt);

 private:
  void turn(std::vector<Event>& events, int way);

  int way_from_danger(const Run& run) const;
  void change_slot(std::vector<Event>& events, const Run& run) const;
  void choose_card(std::vector<Event>& events, const Run& run);

  bool roams_, fights_, touches_;
  Errand errand_;
  Random random_;
  float turns_in_ = 0;  // seconds
  float stuck_ = 0;     // seconds
  float bored_ = 0;     // seconds that it has seen nothing to do: it looks around
  double lost_ = 0;     // health
  int way_ = -1;        // eighths of a turn; -1: it stands
};
