#include "playtest/power_trial.h"

#include "content/species.h"
#include "playtest/move_trial.h"
#include "playtest/prepared_run.h"
#include "progress/handover.h"
#include "progress/save.h"
#include "run/draw.h"
#include "run/enemies/encounters.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/frame.h"
#include "run/input.h"
#include "run/player_damage.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "run/start.h"

namespace {

constexpr int CROWD = 40, LEVEL = 8;
constexpr float SPREAD = 330;
constexpr float NEVER = 1e9f;  // seconds

int any_of(Type type) {
  for (const Species& species : all_species())
    if (species.painted && species.types[0] == type) return species.number;
  return roles().default_species;
}

class PowerTrial : public Screen {
 public:
  PowerTrial() {
    unlock_powers();
    run_ = start_run(3);
    run_->enemies->alive.clear();
    go_on_from(*run_, 300, LEVEL);
    run_->spawner->owed = -NEVER;  // nobody comes but the crowd
    run_->encounters->next_t = run_->encounters->thief_t = NEVER;
  }
  Run& run() { return *run_; }

  bool take(const Event& event) override { return take_event(*run_, event); }
  void step(float dt) override {
    if (phase(*run_) == Phase::playing) keep_crowd(*run_, CROWD, SPREAD);
    protect(*run_, 1);
    step_run(*run_, dt);
  }
  void draw(Canvas& canvas) const override { draw_run(canvas, *run_); }

 private:
  std::unique_ptr<Run> run_;
};

}  // namespace

std::unique_ptr<Screen> super_trial(Type type, int species) {
  RunSetup& setup = handover().setup;
  setup.dex = species ? species : any_of(type);
  change_save().pcrest[setup.dex] = id_of(type);
  auto trial = std::make_unique<PowerTrial>();
  keep_crowd(trial->run(), CROWD, SPREAD);
  use_super_move(trial->run());
  return trial;
}

std::unique_ptr<Screen> giant_trial(int species) {
  if (species) handover().setup.dex = species;
  auto trial = std::make_unique<PowerTrial>();
  keep_crowd(trial->run(), CROWD, SPREAD);
  become_giant(trial->run());
  return trial;
}
