#pragma once

// Species with a special role: the starters, the thieves, the healers, the ones on the banners.
// Written by name in data/roles.json, so that no number stands in code.

#include <algorithm>
#include <array>
#include <string>
#include <vector>

struct Species;

// All are species numbers; 0 if the file names none.
struct Roles {
  int default_species = 0;  // used while nothing is chosen yet
  int any_start_move = 0;   // may start with a move of any type
  int never_sleeps = 0;
  int merchant = 0;
  int coin_thief = 0, ticket_thief = 0, capsule_thief = 0;
  int halloween_giant = 0;
  int rift_finale = 0;  // the boss of the last rift
  int judge = 0;        // the boss of the judgment
  int lab_boss = 0, meteor_visitor = 0;
  int preview_stand_in = 0, preview_boss = 0;  // in the previews of the game modes

  std::vector<int> starters;       // grass, fire, water of each region, then the two odd ones
  std::vector<int> coop_partners;  // the first that isn't the player
  std::vector<int> sparkbauble, bonecudgel;  // the species that can use these held items
  std::vector<int> healers, shielders, bombers;
  std::vector<int> summoners, minions;  // each summoner, and its minion at the same index
  std::vector<int> cave_natives;
  std::vector<int> mini_giants, wild_legendaries;
  std::vector<int> night, day;  // more frequent at that time
  std::vector<int> menu_backdrop;
  std::vector<int> preview_wild, preview_rift_foes, preview_legendaries;
  std::vector<int> banner_legendaries;  // two for each region
  std::vector<int> banner_stars;        // one for each region
  std::vector<int> ghost_banner;
};

// Loaded on first use. `roles_fault` describes an error in the file or in the creatures, which
// makes the game unplayable.
const Roles& roles();
const std::string& roles_fault();

int minion_of(int summoner);  // 0 if it has none

struct RolesFile {
  Roles roles;
  std::string fault;
};
RolesFile read_roles(const std::string& json, const std::vector<Species>& species);
