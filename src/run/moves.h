#pragma once

// The moves that the player's creature knows in this run: how they grow, and which one is in use.

#include <deque>
#include <span>
#include <string>
#include <vector>

#include "content/growth.h"

struct Run;
struct Species;

struct PlayerMove {
  MoveId id;
  std::string_view name;  // evolution changes it; to be translated
  MoveNumbers numbers;    // as grown, without what the run adds: see `number`
  int lvl = 1;
  float t = 0;  // seconds until it is ready again
  bool evolved = false;
  bool alt = false;  // by the other way
};

struct Moves {
  // Each stays where it is for the whole run: bullets and fields that came from it go on looking.
  std::deque<PlayerMove> known;
  std::vector<PlayerMove*> held;  // by the creature that plays, one in each slot
  int slot = 0;                   // the active one
  std::vector<MoveId> banned;     // by the player, from all that is offered
};

void begin_moves(Run& run);

PlayerMove& new_move(Run& run, MoveId id, int lvl = 1);
std::vector<PlayerMove*> start_moves(Run& run, const Species& species);  // one, or two

// At the highest level nothing happens.
void level_up_move(PlayerMove& move);
struct EvoChoice {
  std::string_view name;  // of the evolved move, to be translated
  std::string text;       // translated
  bool alt;
};
std::vector<EvoChoice> evo_infos(const PlayerMove& move);  // none below the highest level
void evolve(PlayerMove& move, bool alt = false);

// Of the active slot.
std::span<PlayerMove* const> active_group(const Run& run);
void set_active(Run& run, int slot);
// Another creature comes in with its own.
void take_moves(Run& run, const std::vector<PlayerMove*>& held, int slot);
