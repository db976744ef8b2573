/*
 * Builds a screen on which one power, a super move or the giant form, is used against a crowd. The
 * constructor brings a run to 300 seconds, holds back its usual spawning and calls the power
 * through a function pointer. Each frame then refills the crowd, heals the player, steps the run
 * and settles any open cards. With stress, the power is also set off again before each step.
 */
#include "playtest/power_trial.h"

#include "content/species.h"
#include "playtest/move_trial.h"
#include "playtest/prepared_run.h"
#include "progress/save.h"
#include "run/draw.h"
#include "run/enemies/encounters.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/frame.h"
#include "run/input.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "run/start.h"

namespace {

constexpr int CROWD_SIZE = 40, LEVEL = 8;
constexpr float CROWD_REACH = 330;  // pixels
constexpr float NEVER = 1e9f;       // seconds

class PowerTrial : public Screen {
 public:
  PowerTrial(const RunSetup& setup, void (*use)(Run& run), bool stress)
      : use_(use), stress_(stress) {
    unlock_powers();
    run_ = start_run(setup, 3);
    run_->enemies->alive.clear();
    go_on_from(*run_, 300, LEVEL);
    run_->spawner->owed = -NEVER;  // no other enemies spawn
    run_->encounters->next_t = run_->encounters->thief_t = NEVER;
    run_->player->xp_next = NEVER;
    fill();
    for (int i = 0; i < 60; ++i) step_run(*run_, 1 / 60.f);  // until all have spawned
    use_(*run_);
  }

  bool take(const Event& event) override { return take_event(*run_, event); }
  void step(float dt) override {
    // No refill while cards or a cinematic are open.
    if (phase(*run_) == Phase::playing) fill();
    protect(*run_, 1);
    heal_real(*run_, run_->player->health.max());
    if (stress_) go_on();
    step_run(*run_, dt);
    choose_best(*run_);
  }
  void draw(Canvas& canvas) const override { draw_run(canvas, *run_); }

 private:
  void fill() {
    if (stress_)
      fill_to_the_caps(*run_);
    else
      keep_crowd(*run_, CROWD_SIZE, CROWD_REACH);
  }
  void go_on() {
    // Only one of the waits matters to use_; clearing both spares a distinction between the
    // powers.
    run_->super_move->wait = run_->giant->wait = 0;
    use_(*run_);
    // A huge time puts the announcement past its end.
    if (phase(*run_) == Phase::cinematic) run_->super_move->t = NEVER;
  }

  void (*use_)(Run& run);
  bool stress_;
  std::unique_ptr<Run> run_;
};

int any_of(Type type) {
  // Only the first of a species' types counts.
  for (const Species& species : all_species())
    if (species.painted && species.types[0] == type) return species.number;
  return roles().default_species;
}

}  // namespace

std::unique_ptr<Screen> super_trial(Type type, int species, bool stress) {
  const RunSetup setup{.species = species ? species : any_of(type)};
  // Must be saved before the PowerTrial is made, because its constructor starts the run.
  change_save().super_move_types[setup.species] = id_of(type);
  return std::make_unique<PowerTrial>(setup, use_super_move, stress);
}

std::unique_ptr<Screen> giant_trial(int species, bool stress) {
  RunSetup setup;
  // 0 keeps the default species of RunSetup.
  if (species) setup.species = species;
  return std::make_unique<PowerTrial>(setup, become_giant, stress);
}
