/*
 * Keeps one factor that follows the strength of the player's creature and build, corrected by the
 * damage taken lately. `update_difficulty` collects that damage, lets `learn_from_player` shift
 * the correction at intervals, and moves the factor slowly towards `adaptation_target`.
 * `adaptation` hands it out, or 1 while adapting is off or the player is inside.
 */
#include "run/enemies/difficulty.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "progress/save.h"
#include "run/enemies/spawner.h"
#include "run/modes.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/rules.h"
#include "run/run.h"
#include "run/world/visit.h"

namespace {

constexpr float MIN_FACTOR = 0.55f, MAX_FACTOR = 1.5f;
// From one limit to the other takes about 32 seconds.
constexpr float FACTOR_SPEED = 0.03f;    // change a second
constexpr float LEARNING_INTERVAL = 45;  // seconds
constexpr float MIN_LEARNED = -0.2f, MAX_LEARNED = 0.1f;
constexpr int BEGINNER_RUNS = 8;

float smooth_share(float part, float whole) {
  return smooth(std::clamp(part / whole, 0.f, 1.f));
}

// The strength gained in this run.
float build_strength(const Run& run) {
  // An evolved move of level 5 counts as 8, and a player of level 20 adds 10.
  const auto& boosts = run.build->boosts;
  int sum = std::accumulate(boosts.begin(), boosts.end(), 0);
  for (const auto& slot : run.slots->all)
    for (const PlayerMove* move : slot) sum += move->level + (move->evolved ? 3 : 0);
  return float(sum) + float(run.player->level) / 2;
}

// Damage by bosses is ignored: it says nothing about the rest of the run.
void learn_from_player(Run& run) {
  Difficulty& d = *run.difficulty;
  const Health& health = run.player->health;
  // Emptied before the check for a boss, so that damage from a boss fight isn't carried into the
  // next interval.
  double share = std::exchange(d.recent_damage, 0) / health.max();
  d.learn_t += LEARNING_INTERVAL;
  if (boss_alive(run)) return;
  if (share > 0.5 || health.share() < 0.3)
    d.learned = std::max(MIN_LEARNED, d.learned - 0.05f);
  else if (share < 0.08)
    d.learned = std::min(MAX_LEARNED, d.learned + 0.03f);
}

}  // namespace

bool is_adaptive(const Run& run) {
  return mode_of(run).adaptive && saved().settings.adaptive;
}

void update_difficulty(Run& run, float dt) {
  Difficulty& d = *run.difficulty;
  if (!is_adaptive(run) || is_inside(run)) {
    d.factor = 1;
    return;
  }
  // Includes damage taken inside interiors.
  d.recent_damage +=
      run.player->health.lost() - std::exchange(d.health_lost, run.player->health.lost());
  if ((d.learn_t -= dt) <= 0) learn_from_player(run);
  d.factor = toward(d.factor, adaptation_target(run), FACTOR_SPEED * dt);
}

float adaptation(const Run& run) {
  return is_adaptive(run) && !is_inside(run) ? run.difficulty->factor : 1;
}

float adaptation_target(const Run& run) {
  float owned = smooth_share(float(up_total(run.setup.species)), 40);
  float built = smooth_share(build_strength(run), 70);
  // Ranges from 0.62 with nothing owned or built to 1.5 with both shares full, which is also the
  // upper limit.
  float k = 0.62f + 0.38f * owned + (0.2f + 0.3f * owned) * built;
  int runs = saved().stats[Stat::runs];
  if (runs < BEGINNER_RUNS) k *= 0.9f + 0.1f * float(runs) / BEGINNER_RUNS;
  return std::clamp(k + run.difficulty->learned, MIN_FACTOR, MAX_FACTOR);
}

int level_xp(const Run& run, int level) {
  double l = level;
  // Level 1 needs 53 instead of 62; from level 20 on the discount is gone.
  double early = run.rules.easy_first_levels ? 0.85 + 0.15 * std::min((l - 1) / 19, 1.0) : 1;
  return int((8 + 6 * l + 1.6 * std::pow(l, 1.75)) * 4 * early);
}

float adapted_level_xp(const Run& run, int level) {
  // The power lets experience follow more weakly: a factor of 1.5 asks for about 1.38 times as
  // much.
  return float(level_xp(run, level)) * std::pow(adaptation(run), 0.8f);
}
