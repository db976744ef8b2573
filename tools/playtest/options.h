#pragma once

// The command line options of ./playtest.

#include <string>
#include <vector>

#include "engine/window.h"

struct Screenshot {
  std::string file;
  double time = -1;  // until read: the end
};

struct Options {
  // What to play or to show: exactly one of these.
  std::string mode, screen, sheet, move, fusion, super;
  std::string texts;  // a language whose gaps are listed
  bool bestiary = false, giant = false;

  int species = 0;
  int biome = -1;          // all, or the first
  std::string mods;        // with commas between them
  int challenge = 1;       // by its number
  int floor = 1;           // of the tower, on which the climb begins
  double from = 0;         // run time at which the run begins
  int level = 0;           // of the creature then; 0: as is usual
  std::string weather;     // that lasts all the time
  double hour = -1;        // at which it begins; until read: the morning
  std::string offer;       // cards that are waiting
  std::string event;       // on the map, that begins at once
  bool halloween = false;  // … whatever the save says, and the creature wears the hat
  bool powers = false;     // super moves and the giant form are unlocked
  bool bonded = false;     // two moves that are about to evolve and to fuse
  bool stress = false;     // as many of everything as there may be
  uint64_t seed = 1;

  double time = -1;  // until read: as long as fits what is asked for
  int fps = 60;
  bool realtime = false;
  std::string bot;  // empty: a person in careers and first runs, otherwise idle
  std::string input, save, lang;
  bool keep = false;   // writes back into `save` what was earned
  std::string date;    // on which it is played; empty: today
  int career = 0;      // runs one after the other, with a player who spends in between
  int starters = 0;    // first runs with each of them
  int text_size = -1;  // the save's own
  View view;
  bool touch = false;

  std::vector<Screenshot> shots;
  std::string report;

  std::string fault;  // an error message; empty if all options are valid
};

Options read_options(int count, char** words);
extern const char* const USAGE;
