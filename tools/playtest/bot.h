#pragma once

// A bot that plays runs. It reads the state of the run, and sends key or touch events.

#include <string>
#include <vector>

#include "engine/event.h"
#include "engine/random.h"
#include "playtest/errand.h"

struct Run;

Event key_of_card(int i);

class Bot {
 public:
  // `idle` does nothing. `roam` walks around, flees from damage, and takes any card. `fight` keeps
  // its distance, dodges telegraphed attacks, collects pickups and chooses good cards. `person`
  // wants the same, but reacts later and misjudges what is about to happen.
  Bot(const std::string& kind, bool touches, uint64_t seed);

  std::vector<Event> act(const Run& run, float dt);

 private:
  void turn(std::vector<Event>& events, int way);

  int way_from_danger(const Run& run) const;
  void change_slot(std::vector<Event>& events, const Run& run) const;
  void choose_card(std::vector<Event>& events, const Run& run);

  bool roams_, fights_, touches_;
  float reaction_;  // seconds
  float error_;     // points by which it misjudges a direction; see foresight.h
  Errand errand_;
  Random random_;
  float turns_in_ = 0;  // seconds
  float stuck_ = 0;     // seconds
  float bored_ = 0;     // seconds without a destination, after which it explores
  double lost_ = 0;     // health
  int way_ = -1;        // direction in eighths of a turn; -1 for standing still
};
