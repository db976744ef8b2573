#pragma once

// All creatures owned, with all upgrades and choices: more than any player will have.

#include "progress/save.h"

inline void own_everything(Save& save) {
  std::string move = "electric-charged-ray";
  for (int species = 1; species <= 540; ++species) {
    save.owned[species] = {.n = species, .shiny = true};
    save.pup[species].fill(5);
    save.pban[species] = {move, move, move, move, move, move};
    save.pbind[species] = {move, move, move, move};
    save.pscrivel[species] = move;
    save.pcrest[species] = "electric";
    save.dex_fav.insert(species);
  }
}
