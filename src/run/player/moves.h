#pragma once

// The moves that are learned in a run, and how they grow. Which of them are in use: see slots.h.

#include <array>
#include <deque>
#include <string>
#include <vector>

#include "content/growth.h"
#include "run/player/slots.h"

struct Fusion;
struct Run;
struct Species;

struct PlayerMove {
  MoveId id;
  std::string name;     // evolution and fusion change it; for `t_each`
  MoveNumbers numbers;  // as grown, without what the run adds: see `number`
  int lvl = 1;
  float t = 0;  // seconds until it is ready again
  bool evolved = false;
  bool alt = false;  // by the other way
  // Of a fused move, which stands for both under the first one's id.
  std::array<PlayerMove*, 2> parts{};
  const Fusion* fusion = nullptr;  // its page in the book, if it has one
  bool plain = false;              // part of a fused one: it strikes without its evolved gift
  int strokes = 0;                 // of those that never stop
  double gift_at = 0;              // run time at which its evolved gift is ready again
};

struct Moves {
  // Each stays where it is for the whole run: bullets and fields that came from it go on looking.
  std::deque<PlayerMove> known;
  std::vector<MoveId> banned;  // by the player, from all that is offered
};

void begin_moves(Run& run);

PlayerMove& new_move(Run& run, MoveId id, int lvl = 1);
std::string_view description_of(const PlayerMove& move);  // to be translated
Slots start_slots(Run& run, const Species& species);      // with one move, or two

// At the highest level nothing happens.
void level_up_move(PlayerMove& move);
struct EvoChoice {
  std::string_view name;  // of the evolved move, to be translated
  std::string text;       // translated
  bool alt;
};
std::vector<EvoChoice> evo_infos(const PlayerMove& move);  // none below the highest level
void evolve(Run& run, PlayerMove& move, bool alt = false);
// Both grow stronger and live on in what they become.
PlayerMove& fused_move(Run& run, PlayerMove& first, PlayerMove& second);
