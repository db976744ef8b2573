#pragma once

// The creatures' rows in the species list, one species a line.

#include <string>
#include <vector>

#include "creatures/look.h"

struct Species {
  int dex = 0;
  std::string name;
  int line = 0;
  int family = 0;   // the line of the row that its "+" goes back to
  std::string row;  // with what "+" stands for
  Look look;
};

// `faults` gets a sentence for each row that can't be painted.
std::vector<Species> read_rows(const std::string& text, std::vector<std::string>& faults);
