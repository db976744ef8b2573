#pragma once

// Game modes: one row of a table for each. The modules of a run look up there what concerns them.

#include <string>

#include "content/enum_set.h"
#include "progress/run_setup.h"
#include "run/ending.h"
#include "run/events/map_events.h"

struct Enemy;
struct Run;

struct ModeRow {
  Mode mode = {};
  void (*spawn)(Run& run, float dt) = nullptr;  // spawns the enemies
  void (*prepare)(RunSetup& setup) = nullptr;   // adjusts the player's choices
  void (*begin)(Run& run) = nullptr;            // called once the player exists

  int first_enemies = 3;  // enemies near the player at the start
  bool directed = false;  // uses the director for the first minutes and the next biome
  int (*first_biome)(Run& run) = nullptr;  // if not the usual one
  float biome_time = 240;                  // seconds in each biome; 0 for no automatic change
  bool day_night = true;                   // and biome hazards
  EnumSet<MapEvent> events = {MapEvent::rift, MapEvent::supplies};
  bool halloween = true;    // if the player has switched it on
  bool adaptive = false;    // the difficulty, if the setting is on
  bool late_growth = true;  // all enemies grow much stronger from minute 20 on
  bool one_type = false;    // all enemies have the type that the player chose
  // The second of a normal run with enemies of the same strength; by default this run's own time.
  double (*clock)(const Run& run) = nullptr;
  int (*crowd)(const Run& run) = nullptr;  // how many more enemies can be alive at once
  void (*adapt)(const Run& run, Enemy& enemy) = nullptr;  // adjusts each spawned enemy
  float experience_factor = 1;
  bool relics = false;  // of the tower help the player

  bool fusions = true;   // two evolved moves that are bonded become one
  bool judgment = true;  // after half an hour
  bool powers = true;    // super moves and the giant form
  bool race = false;  // a race for as many rifts as possible, which open one right after the other

  double seconds = 0;                        // time limit; 0 for none
  LastWords (*time_up)(Run& run) = nullptr;  // the headline when the time is up …
  const char* fallen = "Has caído...";       // … and after a defeat
  bool for_fun = false;                      // the player can't be defeated, and nothing is saved
  double coin_bonus = 0, coin_factor = 1;
  std::string (*coin_note)(const Run& run) = nullptr;  // what it adds to the report
};

const ModeRow& row_of(Mode mode);
const ModeRow& mode_of(const Run& run);
