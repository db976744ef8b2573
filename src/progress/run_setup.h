#pragma once

// The settings of a run: what the player has chosen, and what the mode has made of it.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "content/enum_set.h"
#include "content/modes.h"
#include "content/modifiers.h"
#include "content/roles.h"
#include "content/types.h"
#include "progress/keep.h"

// One occurrence of a ten-minute challenge.
struct ChallengeInstance {
  std::string key;  // under which its reward is noted
  int id = 0;       // of the definition; 0: none
  char kind = 'p';  // permanent, daily, weekly
  bool gold = false;
};

struct RunSetup {
  Mode mode = Mode::normal;
  EnumSet<Modifier> mods = {};
  int dex = roles().default_species;  // sets out; its permanent upgrades hold for the whole run
  std::vector<int> team = {};         // in team mode, `dex` first
  Type type = Type::fire;             // of all enemies, in the mode `type`
  ChallengeInstance challenge = {};
  int day = 0;  // seed of a daily run
  Foreign foreign = {};
};

// What the player has chosen for the next run, as the save keeps it. What this version doesn't know
// of is left out.
EnumSet<Modifier> chosen_modifiers();
void choose_modifier(Modifier modifier, bool on);
Type chosen_type();
RunSetup chosen_setup(Mode mode);
