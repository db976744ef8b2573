#pragma once

// A balance report on all species for their designers: their distribution, and what is still
// missing to fill every region, tier and role.

#include <string>
#include <vector>

std::string bestiary();
std::vector<std::string> bestiary_shortfalls();  // one sentence each; none when all is well
