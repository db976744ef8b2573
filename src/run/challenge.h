#pragma once

// The ten-minute challenge of a run: tracks its goals, and ends the run as soon as all are met. The
// code that a rule affects checks `has_rule`.

#include "content/challenges.h"
#include "content/enum_array.h"
#include "content/move_id.h"
#include "content/statuses.h"
#include "engine/maths.h"

struct Enemy;
struct LastWords;
struct PlayerMove;
struct Run;
struct RunSetup;

struct ChallengeRun {
  ChallengeProgress progress;
  bool over = false;
  float check_t = 0;  // seconds until the next check

  double health_lost = 0, hurt_at = 0;  // by the player, and the run time of the last hit
  Vec2 was_at;
  std::array<bool, int(CHALLENGE_SECONDS / 60)> moved{};  // in each minute
  EnumArray<Status, int, int(Status::none)> suffered{};   // different enemies, of each status

  struct OfMove {
    int64_t tick = -1;  // the frame of its last hit; hits in the same frame count as one attack
    int hits = 0;       // in that frame
  };
  std::array<OfMove, MOVE_COUNT> moves;
};

const Challenge* challenge_of(const Run& run);  // the one being played; null in other modes
bool has_rule(const Run& run, ChallengeRule rule);
// Factor on the number of enemies, so that the goal can be reached.
float crowd_asked_for(const Run& run);
float coins_asked_for(const Run& run);     // average number of coins that each enemy drops
bool asks_for_many_types(const Run& run);  // of moves; cards then offer all of them
void apply_challenge(RunSetup& setup);     // replaces the player's own choices
void update_challenge(Run& run, float dt);
LastWords judge_challenge(Run& run);  // the verdict when time is up

// Called by combat and events. Plain counts use the first one.
void advance(Run& run, ChallengeGoal goal);
void note_hit(Run& run, const PlayerMove& move);
void note_status(Run& run, Enemy& enemy, Status status);
void note_kill(Run& run, const Enemy& enemy, const PlayerMove* by);  // null if an ally did it
