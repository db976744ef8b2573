#pragma once

// All creatures owned, with all upgrades and choices: more than any player will have.

#include "progress/save.h"

inline void own_everything(Save& save) {
  std::string move = "electric-charged-ray";
  for (int species = 1; species <= 540; ++species) {
    save.owned[species] = {.copies = species, .shiny = true};
    save.upgrades[species].fill(5);
    save.banned_moves[species] = {move, move, move, move, move, move};
    save.bound_moves[species] = {move, move, move, move};
    save.start_moves[species] = move;
    save.super_move_types[species] = "electric";
    save.favourites.insert(species);
  }
}
