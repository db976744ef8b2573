#pragma once

// The creatures' rows in the species list, one species a line.

#include <map>
#include <string>
#include <vector>

#include "creatures/look.h"

struct Species {
  struct Word {
    std::string text;  // "tail=bush"
    int line = 0;      // that says it; "+" hands it on to the lines below
  };
  int dex = 0;
  std::string name;
  int line = 0;
  int family = 0;  // the line of the row that its "+" goes back to
  int copied = 0;  // the number of the creature that its "+" copies; 0 for a build of its own
  std::string build;
  std::map<std::string, Word> words;  // by key
  Look look;
};

Look read_look(const std::string& build, const std::map<std::string, Species::Word>& words);

// Parses a look that isn't in the list yet, numbered after `last`; its "+" copies `above`. Throws a
// std::runtime_error.
Species try_look(const std::string& look, const Species& above, const Species& last);

// `faults` gets a sentence for each row that can't be painted.
std::vector<Species> read_rows(const std::string& text, std::vector<std::string>& faults);
