#pragma once

// What sets the ways to play apart. Each is a row of one table, and the modules of a run ask there
// for what concerns them.

#include <string>
#include <vector>

#include "progress/run_setup.h"
#include "run/ending.h"

struct Enemy;
struct Run;

struct ModeRow {
  Mode mode = {};
  // Brings the enemies. A mode without it can't be played yet.
  void (*spawn)(Run& run, float dt) = nullptr;
  void (*prepare)(RunSetup& setup) = nullptr;  // what it makes of the player's wishes
  void (*begin)(Run& run) = nullptr;           // once the player stands there

  int greeters = 3;                 // enemies that wait for the player
  bool directed = false;            // the first minutes and the next land come by a plan
  int (*land)(Run& run) = nullptr;  // where it begins; else in the first one
  float land_time = 240;            // seconds in each land; 0: until something leads on
  bool hours = true;                // day and night go by, and some lands strike by themselves
  bool seasons = true;              // Halloween, when the player has switched it on
  bool adapts = false;     // it follows the strength of the player, who may switch that off
  bool grows_late = true;  // all enemies grow much stronger from minute 20 on
  bool one_type = false;   // all enemies have the type that the player chose
  // The second of an ordinary run at which enemies are as strong; else this run's own.
  double (*clock)(const Run& run) = nullptr;
  int (*crowd)(const Run& run) = nullptr;                 // enemies at once, more than usual
  void (*adapt)(const Run& run, Enemy& enemy) = nullptr;  // makes each one fit
  float experience = 1;                                   // what they are worth
  bool relics = false;                                    // of the tower help the player

  bool fuses = true;   // two evolved moves that are bonded become one
  bool judged = true;  // after half an hour
  bool powers = true;  // super moves and the giant form
  bool race = false;   // for as many rifts as possible: they come at once, and nobody rests

  double seconds = 0;                        // after which it ends; 0: never
  LastWords (*time_up)(Run& run) = nullptr;  // what is said then
  const char* fallen = "Has caído...";       // … and of who faints
  bool for_fun = false;  // the player never falls, and nothing goes into the save
  double coins_more = 0, coins_times = 1;
  std::string (*extra)(const Run& run) = nullptr;  // what it adds to the explanation of the coins
};

const ModeRow& row_of(Mode mode);
const ModeRow& mode_of(const Run& run);
std::vector<Mode> playable_modes();
