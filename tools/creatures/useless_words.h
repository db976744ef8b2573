#pragma once

#include <string>
#include <vector>

#include "creatures/rows.h"

// Finds words that have no effect on any pixel. Returns a message for each in the rows of `chosen`,
// which points into `all`.
std::vector<std::string> find_useless_words(const std::vector<Species>& all,
                                            const std::vector<const Species*>& chosen);
