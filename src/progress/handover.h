#pragma once

// What the menu tells a run that begins, and what the run tells the menu afterwards. Nothing of it
// is kept when the game ends.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "content/modifiers.h"
#include "content/roles.h"
#include "content/types.h"
#include "progress/settlement.h"

enum class Mode : uint8_t { normal, daily, rush, tower, rifts, type, team, coop, party, chal };
std::string_view id_of(Mode mode);

// One occurrence of a ten-minute challenge.
struct ChallengeInstance {
  std::string key;  // under which its reward is noted
  int id = 0;       // of the definition; 0: none
  char kind = 'p';  // permanent, daily, weekly
  bool gold = false;
};

struct Handover {
  // to the run
  Mode run_mode = Mode::normal;
  int run_dex =
      roles().default_species;  // species that is played; in team mode the first of the team
  std::vector<Modifier> run_mods;
  ChallengeInstance run_chal;
  int party_dex = roles().default_species;  // species for the party mode, owned or not
  Type run_type = Type::fire;
  // set by the run as it begins
  int run_seed = 0;  // of a daily run
  std::vector<int> team_dex;

  // to the menu
  std::optional<RunSummary> last_run;  // to be shown once
  std::string reopen;                  // the screen to open first
  Type last_crystal = Type::none;      // that came with the last pull
};

Handover& handover();
