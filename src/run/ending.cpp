/*
 * Ends a run and plays out what follows. Defeat comes through `final_death`, everything else
 * through `end_run`, and both call `stop`. From then on `update_ending` advances two clocks in
 * `run.ending`: `death_t` drives slow motion and the fading HUD, and `death_done_t` tells when the
 * summary is due.
 */
#include "run/ending.h"

#include "kit/language.h"
#include "kit/sounds.h"
#include "run/cards/cards.h"
#include "run/combat/orbit.h"
#include "run/enemies/enemy.h"
#include "run/modes.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/results/record.h"
#include "run/run.h"
#include "run/world/visit.h"

namespace {

constexpr float SLOW_MOTION_FACTOR = 0.3f, SLOW_MOTION_SECONDS = 0.6f;
constexpr float MAX_FALL_SECONDS = 6;  // then the fall counts as over in any case

// Ends everything that hides or carries the player.
void stop(Run& run) {
  end_down(run);
  break_off_super(run);
  end_giant(run);
  take_back_cards(run);
  run.ending->over = true;
}

}  // namespace

void final_death(Run& run) {
  stop(run);
  faint_player(run);
}

void end_run(Run& run, LastWords words) {
  // The first ending counts: a later one can't replace its words or turn a defeat into a survival.
  if (has_ended(run)) return;
  run.ending->survived = true;
  run.ending->words = std::move(words);
  stop(run);
  stand_up_player(run);
}

void give_up(Run& run) {
  end_run(run, {std::string(t("Partida terminada"))});
}

void check_time_limit(Run& run) {
  const ModeRow& mode = mode_of(run);
  // A limit of 0 seconds means that the mode has none.
  if (mode.seconds == 0 || run.run_time < mode.seconds || has_ended(run)) return;
  if (mode.race && is_inside(run)) return;  // an open rift may be finished first
  end_run(run, mode.time_up ? mode.time_up(run) : LastWords{std::string(t("¡TIEMPO!"))});
}

void update_ending(Run& run, float dt) {
  Ending& ending = *run.ending;
  // `death_t` is 0 only until the first step adds to it, so this block runs once. It has to stay
  // above that addition.
  if (ending.death_t == 0) {
    finish_run(run);
    end_orbits(run);
    run.enemies->alive.each(halt);
    play(Music::none);
    if (!run.ending->words.victory) play(Sfx::gameover);
  }
  ending.death_t += dt;
  step_creature(run.player->body, dt);
  // Starts at -1, is set to 0 when the body lies still, and counts up from there.
  if (ending.death_done_t >= 0)
    ending.death_done_t += dt;
  else if (lies_still(run.player->body) || ending.death_t > MAX_FALL_SECONDS)
    ending.death_done_t = 0;
}

float time_scale(const Run& run) {
  bool falls = has_ended(run) && !run.ending->survived;
  // `death_t` runs in slowed time, so 0.6 seconds at a factor of 0.3 last 2 real seconds.
  return falls && run.ending->death_t < SLOW_MOTION_SECONDS ? SLOW_MOTION_FACTOR : 1;
}

float hud_fade(const Run& run) {
  constexpr float FADE_SECONDS = 0.3f;
  // Fades in quarters: after 0.1 seconds, 2.67 is rounded up to 3, which gives 0.75. From 0.3
  // seconds on it is 0.
  return std::max(0.f, std::ceil(4 - 4 * run.ending->death_t / FADE_SECONDS) / 4);
}

bool is_summary_due(const Run& run) {
  return run.ending->death_done_t >= 0;
}

void leave(Run& run) {
  run.ending->closed = true;
}
