#pragma once

// Species with a special role: the starters, the thieves, the healers, the ones on the banners.
// Written by name in data/roles.json, so that no number stands in code.

#include <algorithm>
#include <array>
#include <string>
#include <vector>

struct Species;

// All are numbers of species; 0 where the file names none.
struct Roles {
  int default_species = 0;  // stands wherever nothing was chosen yet
  int any_start_move = 0;   // may start with a move of any type
  int never_sleeps = 0;
  int merchant = 0;
  int coin_thief = 0, ticket_thief = 0, capsule_thief = 0;
  int halloween_giant = 0;
  int rift_finale = 0;  // the boss of the last rift
  int judge = 0;        // the boss of the judgment
  int lab_boss = 0, meteor_visitor = 0;
  int preview_stand_in = 0, preview_boss = 0;  // in the pictures of the game modes

  std::vector<int> starters;       // grass, fire, water of each region, then the two odd ones
  std::vector<int> coop_partners;  // the first that isn't the player
  std::vector<int> sparkbauble, bonecudgel;  // whom these held items suit
  std::vector<int> healers, shielders, bombers;
  std::vector<int> summoners, minions;  // who calls, and in the same place who comes
  std::vector<int> cave_natives;
  std::vector<int> mini_giants, wild_legendaries;
  std::vector<int> night, day;  // who is out more often then
  std::vector<int> menu_backdrop;
  std::vector<int> preview_wild, preview_rift_foes, preview_legendaries;
  std::vector<int> banner_legendaries;  // two for each region
  std::vector<int> banner_stars;        // one for each region
  std::vector<int> ghost_banner;
};

// Read when first asked for. `roles_fault` says what is wrong with the file, or with the creatures;
// then the game can't be played.
const Roles& roles();
const std::string& roles_fault();

inline bool holds(const std::vector<int>& list, int number) {
  return std::find(list.begin(), list.end(), number) != list.end();
}
int minion_of(int summoner);  // 0 for those who call nobody

struct RolesFile {
  Roles roles;
  std::string fault;
};
RolesFile read_roles(const std::string& json, const std::vector<Species>& species);
