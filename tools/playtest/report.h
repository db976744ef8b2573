#pragma once

// Statistics of a trial run.

#include <map>
#include <string>
#include <vector>

#include "progress/settlement.h"

struct Run;

struct Figures {  // A series of measurements, one for each frame.
  std::vector<float> values;
  void add(double value) { values.push_back(float(value)); }
  float share(double part) const;  // 0.5: the median
};

struct Moment {
  double time = 0;
  int level = 0;
  double hp = 0;
  int kills = 0;
  double damage = 0;  // dealt so far
  int enemies = 0;
};

struct Report {
  std::string outcome = "time";  // or "dead", "won"
  double run_time = 0, hp = 0;
  int level = 0, kills = 0;
  int floor = 0;  // of the tower
  int evolved = 0, fused = 0, super_moves = 0, giants = 0;
  int enemies_max = 0, bullets_max = 0, orbs_max = 0;
  int draw_calls_max = 0, triangles_max = 0;
  Figures step_ms, draw_ms, allocations;
  Figures hidden;              // share of hidden creatures in crowds, one value a second
  std::vector<Moment> curve;   // every ten seconds
  std::vector<RunMove> moves;  // that the player has, as of the last of these moments
  struct Tight {
    float share = 1;   // share of the text size that was left, at the worst
    bool cut = false;  // the text was cut off
  };
  std::map<std::string, Tight> tight;  // texts of menus that didn't fit

  void note(const Run& run);  // after each of its frames
  void note_tight(std::string_view text, float share, bool cut);
  void print_tight() const;  // for translators
  std::string json() const;

 private:
  double next_look_ = 0;  // at the crowd
  bool super_before_ = false, giant_before_ = false;
};
