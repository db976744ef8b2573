#pragma once

// The player's collection of creatures, and the team chosen from it. Species in the save that this
// version doesn't know are kept there, but ignored here.

#include <cstddef>
#include <vector>

struct Species;

// The species with this number, or the default one if it is unknown or has no sprites.
const Species& playable_species(int species);
void select_owned_species();        // another creature, if the selected one isn't owned any more
const Species& selected_species();  // the creature for the next run

bool owns(int species);
int owned_count();
std::vector<int> owned_species();  // playable ones, in the order in which they were obtained
bool shows_shiny(const Species& species);  // its alternate colours are owned and switched on
void add_owned(int species, bool shiny = false);

constexpr std::size_t TEAM_SIZE = 3;
// Up to so many species: the chosen ones, filled up with other owned ones.
std::vector<int> team_list();

// The co-op partner for a player of this species: the chosen one, or another one of the team.
int coop_partner(int player);
