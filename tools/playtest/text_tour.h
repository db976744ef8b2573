#pragma once

// Looks at every screen in one language, also in the largest letters, and notes which texts lack
// room there.

#include "playtest/report.h"

struct TightPlace {
  std::string screen, text;
  Report::Tight how;  // in a share of its usual size, however large the player wants letters
};
std::vector<TightPlace> tight_texts(const std::string& language);

void print(const std::vector<TightPlace>& places);
