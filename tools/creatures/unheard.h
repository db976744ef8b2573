#pragma once

#include <string>
#include <vector>

#include "creatures/rows.h"

// Words that could be struck out without changing a pixel of any creature: a sentence for each that
// the rows of `chosen` say, which points to `all`.
std::vector<std::string> find_unheard_words(const std::vector<Species>& all,
                                            const std::vector<const Species*>& chosen);
