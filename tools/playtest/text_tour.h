#pragma once

// Opens every screen in one language, also with the largest text size, and reports texts that don't
// fit.

#include "playtest/report.h"

struct TightPlace {
  std::string screen, text;
  Report::Tight how;  // as a share of its normal size, whatever the player's text size is
};
std::vector<TightPlace> tight_texts(const std::string& language);

void print(const std::vector<TightPlace>& places);
