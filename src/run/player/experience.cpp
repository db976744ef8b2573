/*
 * Adds scaled experience and turns each filled threshold into a level, which sets the next
 * threshold and owes the player a card choice.
 */
#include "run/player/experience.h"

#include <cmath>

#include "run/enemies/difficulty.h"
#include "run/modes.h"
#include "run/owed.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"

namespace {
constexpr double EXPERIENCE_FACTOR = 0.8;  // on all experience
constexpr int MAX_LEVELS_AT_ONCE = 200;
}  // namespace

void gain_xp(Run& run, double amount) {
  Player& p = *run.player;
  p.xp +=
      float(amount * double(xp_factor(run) * mode_of(run).experience_factor) * EXPERIENCE_FACTOR);
  if (!std::isfinite(p.xp)) p.xp = 0;
  // The rest carries over: 25 points against thresholds of 10 and 12 give two levels and leave 3.
  // The limit bounds the loop for huge amounts.
  for (int i = 0; i < MAX_LEVELS_AT_ONCE && p.xp >= p.xp_next; ++i) {
    p.xp -= p.xp_next;
    gain_level(run);
  }
}

void gain_level(Run& run) {
  Player& p = *run.player;
  p.xp_next = std::max(1.f, adapted_level_xp(run, ++p.level));
  owe(run, Choice::level);
}

void gain_levels(Run& run, int count) {
  for (int i = 0; i < count; ++i) gain_level(run);
  run.player->xp = 0;
}
