#pragma once

// Finds creatures that a player would take for each other.

#include <string>
#include <vector>

#include "creatures/rows.h"

std::vector<std::string> find_look_alikes(const std::vector<Species>& all);
