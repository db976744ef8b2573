#pragma once

// Finds words of a row that change nothing in the picture: a neck for a golem, a mouth under a
// snout.

#include <string>
#include <vector>

#include "creatures/rows.h"

std::vector<std::string> find_unheard_words(const std::vector<Species>& all);
