#pragma once

// The setup of a run: the player's choices, adjusted by the mode.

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
#include "progress/save_containers.h"

// One occurrence of a ten-minute challenge.
struct ChallengeInstance {
  std::string key;  // of its reward in the save, such as "p007" or "d:2026-12-25:0"
  int id = 0;       // of its definition; 0 for none
  bool gold = false;
};

struct RunSetup {
  Mode mode = Mode::normal;
  EnumSet<Modifier> modifiers = {};
  // The species that starts; its permanent upgrades apply for the whole run.
  int species = roles().default_species;
  std::vector<int> team = {};  // in team mode, `species` first
  Type type = Type::fire;      // of all enemies, in the mode `type`
  ChallengeInstance challenge = {};
  int day = 0;  // seed of a daily run
  Foreign foreign = {};
};

// The chosen modifiers for the next run, from the save, without those unknown to this version.
EnumSet<Modifier> chosen_modifiers();
void choose_modifier(Modifier modifier, bool on);
Type chosen_type();
RunSetup chosen_setup(Mode mode);
