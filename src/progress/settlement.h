#pragma once

// Settles a finished run: rewards, records and statistics, and the summary for the menu.

#include "content/held_items.h"
#include "content/move_id.h"
#include "progress/run_setup.h"

struct JudgeResult {
  int time = 0;    // whole seconds of the judgment fight
  int bosses = 0;  // legendaries beaten in it
  Foreign foreign = {};
};

struct RunMove {
  MoveId id;
  std::string name = {};  // including names of evolved and fused moves; to be translated
  int level = 1;
  bool evolved = false;
  int64_t damage = 0;
  int kills = 0;
  std::string description = {};  // to be translated
  Foreign foreign = {};
};

struct RunResult {
  RunSetup setup = {};
  double time = 0;  // seconds survived
  int kills = 0, level = 1, bosses = 0, chests = 0, rifts = 0;
  int floors = 0;  // of the tower, cleared
  // collected and not spent
  int coins = 0, tickets = 0, tickets10 = 0, capsule_coins = 0, gold_capsule_coins = 0, candy = 0;
  int coins_spent = 0;
  double coin_factor = 1;     // factor on all coins
  bool dead = true;           // otherwise the time was up, or the player left
  bool reaches_goals = true;  // counts for missions and achievements; only src/older clears it
  std::optional<JudgeResult> judge = {};
  std::vector<RunMove> moves = {};
  std::vector<HeldItem> items = {};
  int64_t other_damage = 0,
          ally_damage = 0;  // from other sources than the player's moves; from allies
  int other_kills = 0, ally_kills = 0;
  std::string coin_note = {};  // what the mode adds to the report, translated
  Foreign foreign = {};
};

struct RunSummary {
  RunResult run;
  int time = 0;   // whole seconds
  int coins = 0;  // the total: those below, times the run's factor
  int picked_coins = 0, time_coins = 0, kill_coins = 0;
  bool record = false;  // longer than ever before
};

// Call it once for each run.
RunSummary settle_run(RunResult result);

// The system may kill the game in the background without warning. So the save holds the run's
// latest state, and the next start settles it and hands its summary over to the menu.
void store_run(RunResult result);
void settle_stored_run();
