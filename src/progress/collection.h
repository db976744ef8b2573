#pragma once

// The player's collection of creatures, and the team that is drawn from it. The save may name
// species that this version lacks: they are kept there and passed over here.

#include <vector>

struct Species;

// The one of that number, or the default one when it is unknown or not painted.
const Species& playable_species(int species);
const Species& selected_species();  // with which the player sets out

bool owns(int species);
int owned_count();
std::vector<int> owned_species();  // those that can play, in the order in which they came
bool shows_alternate(const Species& species);  // the player has its other colours, and wants them
void add_owned(int species, bool shiny = false);

// One to three: the chosen ones, then whoever is there.
std::vector<int> team_list();

// Who comes along in the co-op mode with a player of that species: the chosen one, or another one
// of the team.
int coop_partner(int player);
