#include "playtest/move_trial.h"

#include <array>

#include "content/species.h"
#include "progress/handover.h"
#include "run/combat/ailments.h"
#include "run/draw.h"
#include "run/enemies/enemy.h"
#include "run/frame.h"
#include "run/moves.h"
#include "run/player.h"
#include "run/player_damage.h"
#include "run/run.h"
#include "run/start.h"
#include "run/world/terrain.h"

namespace {

constexpr int STAGES = 3, CROWD = 14;

PlayerMove& learn_at(Run& run, MoveId id, int stage) {
  PlayerMove& move = new_move(run, id, stage == 0 ? 1 : top_level);
  if (stage == 2) evolve(run, move);
  return move;
}

// They come closer slowly and hardly hurt, so that the move has time to be seen.
void keep_crowd(Run& run, bool asleep) {
  constexpr int KINDS[] = {1, 7, 13, 25, 31, 44};
  int there = run.enemies->alive.alive();
  for (; there < CROWD; ++there) {
    const Species* species = find_species(KINDS[there % std::size(KINDS)]);
    float far = run.rng.range(70, 210);
    Vec2 at = run.player->body.at + from_angle(run.rng.range(0, TAU)) * far;
    Enemy& enemy = make_enemy(run, {.species = species, .health = 900, .speed = 16, .damage = 0},
                              free_spot(run, at, 14));
    if (asleep) afflict(run, enemy, Status::sleep, 3);
  }
}

class MoveTrial : public Screen {
 public:
  explicit MoveTrial(MoveId id) {
    handover().setup.mode = Mode::party;  // leaves no traces
    for (int stage = 0; stage < STAGES; ++stage) {
      std::unique_ptr<Run>& run = runs_[size_t(stage)];
      run = start_run(3);
      run->enemies->alive.clear();
      run->slots->all = {{&learn_at(*run, id, stage)}};
    }
  }

  bool take(const Event&) override { return false; }

  void step(float dt) override {
    for (auto& run : runs_) {
      keep_crowd(*run, run->slots->all[0][0]->numbers[Num::dream] > 0);
      protect(*run, 1);
      step_run(*run, dt);
    }
  }

  void draw(Canvas& canvas) const override {
    float wide = canvas.size().x / STAGES;
    for (int stage = 0; stage < STAGES; ++stage) {
      canvas.push_view({wide * float(stage), 0, wide - 4, canvas.size().y});
      draw_fight(canvas, *runs_[size_t(stage)]);
      canvas.pop_view();
    }
  }

 private:
  std::array<std::unique_ptr<Run>, STAGES> runs_;
};

}  // namespace

std::unique_ptr<Screen> move_trial(MoveId move) {
  return std::make_unique<MoveTrial>(move);
}
