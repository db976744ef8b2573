#pragma once

// Moves learned in a run, their levels, evolutions and fusions. Their slots are in slots.h.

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
  MoveNumbers numbers;  // at its level, without the run's bonuses: see `number`
  int level = 1;
  float wait = 0;  // cooldown left in seconds
  bool evolved = false;
  bool alt = false;  // evolved along the alternative path
  // The two parts of a fused move, which has the first one's id.
  std::array<PlayerMove*, 2> parts{};
  const Fusion* fusion = nullptr;  // its recipe, if it has one
  bool plain = false;              // part of a fused move: doesn't use its evolved gift
  int strokes = 0;                 // hits so far, for channelled moves
  double gift_at = 0;              // run time at which its evolved gift is ready again

  bool uses_gift() const { return evolved && !plain; }
};

struct Moves {
  // A deque, because addresses must stay valid: projectiles and fields point to their move.
  std::deque<PlayerMove> known;
  std::vector<MoveId> banned;  // never offered, by the player's choice
};

void begin_moves(Run& run);

PlayerMove& new_move(Run& run, MoveId id, int level = 1);
std::string_view description_of(const PlayerMove& move);  // to be translated
Slots start_slots(Run& run, const Species& species);      // with one move, or two

// Does nothing at the highest level.
void level_up_move(PlayerMove& move);
struct EvolutionChoice {
  std::string_view name;  // of the evolved move, to be translated
  std::string text;       // translated
  bool alt;
};
// Empty below the highest level.
std::vector<EvolutionChoice> evolution_choices(const PlayerMove& move);
void evolve(Run& run, PlayerMove& move, bool alt = false);
// Fuses two moves. Both become stronger and stay as its parts.
PlayerMove& fused_move(Run& run, PlayerMove& first, PlayerMove& second);
