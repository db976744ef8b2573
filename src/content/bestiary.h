#pragma once

// A balance report on all species for whoever designs them: who stands where, and what the game
// still lacks to fill every region, tier and role.

#include <string>
#include <vector>

std::string bestiary();
std::vector<std::string> bestiary_shortfalls();  // one sentence each; none when all is well
