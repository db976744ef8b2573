/*
 * Sets moves and fused moves against a crowd that is constantly refilled, and draws the fights as
 * screens. Every run here begins in empty_run and gets its slots replaced by the moves to be
 * shown. From then on play() advances it: crowd, protection, one step of the run, then
 * choose_best. The screens differ in how many runs they own and how they divide the canvas. With
 * stress, a prepared run is handed to stressed() instead.
 */
#include "playtest/move_trial.h"

#include <array>

#include "content/fusions.h"
#include "content/species.h"
#include "playtest/prepared_run.h"
#include "playtest/sheets.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/combat/ailments.h"
#include "run/draw.h"
#include "run/enemies/enemy.h"
#include "run/frame.h"
#include "run/player/damage.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/start.h"
#include "run/world/terrain.h"
#include "stage/world.h"

namespace {

constexpr int STAGES = 3, CROWD_SIZE = 14;

// Stage 0 is level 1, stage 1 the top level, and stage 2 the top level and evolved. The slots keep
// the address of the result, so it must not be copied.
PlayerMove& learn_at(Run& run, MoveId id, int stage) {
  PlayerMove& move = new_move(run, id, stage == 0 ? 1 : TOP_LEVEL);
  if (stage == 2) evolve(run, move);
  return move;
}

// Clears the enemies that the start has brought, so that the crowd consists of those from
// keep_crowd. The huge xp_next keeps kills from raising the level during a trial.
std::unique_ptr<Run> empty_run() {
  std::unique_ptr<Run> run = start_run({.mode = Mode::party}, 3);  // leaves no traces
  run->enemies->alive.clear();
  run->player->xp_next = 1e9f;  // it stays as it is
  return run;
}

// Refills the crowd before the step, so that the attacks find targets in it, and renews the
// protection each time. choose_best comes last and so deals with what the step has brought.
void play(Run& run, float dt, bool asleep = false) {
  keep_crowd(run, CROWD_SIZE, 210, asleep);
  protect(run, 1);
  step_run(run, dt);
  choose_best(run);
}

class MoveTrial : public Screen {
 public:
  explicit MoveTrial(MoveId id) {
    for (int stage = 0; stage < STAGES; ++stage) {
      std::unique_ptr<Run>& run = runs_[size_t(stage)] = empty_run();
      run->slots->all = {{&learn_at(*run, id, stage)}};
    }
  }

  bool take(const Event&) override { return false; }

  void step(float dt) override {
    // Each run asks its own move, as the number may differ between the stages. Above zero, new
    // enemies arrive asleep.
    for (auto& run : runs_) play(*run, dt, run->slots->all[0][0]->numbers[Num::dream] > 0);
  }

  void draw(Canvas& canvas) const override {
    // A canvas 1280 wide gives thirds of about 426.7, each drawn 4 narrower, which leaves a gap
    // between the views.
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

std::unique_ptr<Run> run_with(const Fusion& fusion) {
  std::unique_ptr<Run> run = empty_run();
  // Both parts are evolved and share group 0 before fuse() is called on that group.
  run->slots->all = {{&learn_at(*run, fusion.a, 2), &learn_at(*run, fusion.b, 2)}};
  PlayerMove& fused = fuse(*run, 0);
  // The long wait holds back the parts' own attacks, so that the fused one is seen alone.
  for (PlayerMove* part : fused.parts) part->wait = 1e9f;  // they are seen elsewhere
  return run;
}

// `evolved` is the id before the evolution: the move is made at the top level and evolved here.
// `alt` picks its other evolution, so ask other_evolution_of first, as PowerSheet does.
std::unique_ptr<Run> run_with(MoveId evolved, bool alt) {
  std::unique_ptr<Run> run = empty_run();
  PlayerMove& move = new_move(*run, evolved, TOP_LEVEL);
  evolve(*run, move, alt);
  run->slots->all = {{&move}};
  return run;
}

class FusionTrial : public Screen {
 public:
  explicit FusionTrial(std::unique_ptr<Run> run) : run_(std::move(run)) {}

  bool take(const Event&) override { return false; }
  void step(float dt) override { play(*run_, dt); }
  void draw(Canvas& canvas) const override { draw_fight(canvas, *run_); }

 private:
  std::unique_ptr<Run> run_;
};

// Shows all of them at the same time, each in a small view of its own.
struct PowerSheet : SheetScreen {
  PowerSheet() {
    // Changes the settings of the loaded save itself, so it also affects whatever is drawn after
    // this sheet.
    change_save().settings.damage_numbers = false;
    for (const Fusion& fusion : FUSIONS) runs.push_back(run_with(fusion));
    for (const Move& move : MOVES) {
      runs.push_back(run_with(move.id, false));
      if (other_evolution_of(move.id)) runs.push_back(run_with(move.id, true));
    }
    for (auto& run : runs) run->camera->zoom = ZOOM;
  }
  // A row that is partly filled counts in full: 50 runs in 6 columns need 9 rows, which makes
  // 1710.
  float height() const override { return VIEW.y * std::ceil(float(runs.size()) / COLUMNS); }
  void step(float dt) override {
    for (auto& run : runs) play(*run, dt);
  }
  void draw(Canvas& canvas) const override {
    for (size_t i = 0; i < runs.size(); ++i) {
      canvas.push_view(
          {float(i % COLUMNS) * VIEW.x, float(i / COLUMNS) * VIEW.y, VIEW.x - 2, VIEW.y - 2});
      // All share one meadow, because fifty would exceed the texture limit.
      std::swap(runs[i]->world, runs[0]->world);
      draw_fight(canvas, *runs[i]);
      // Gives each run its own world back before the next one is drawn or stepped. For the first
      // run both swaps change nothing.
      std::swap(runs[i]->world, runs[0]->world);
      canvas.pop_view();
    }
  }

  // Six views of 213 take up 1278, which just fits a width of 1280.
  static constexpr size_t COLUMNS = 6;
  static constexpr Vec2 VIEW{213, 190};
  static constexpr float ZOOM = 0.625f;
  std::vector<std::unique_ptr<Run>> runs;
};

}  // namespace

std::unique_ptr<Screen> power_sheet() {
  return std::make_unique<PowerSheet>();
}

std::unique_ptr<Screen> fusion_trial(std::string_view id, bool stress) {
  const Fusion* fusion = find_fusion(id);
  if (!fusion) return nullptr;
  std::unique_ptr<Run> run = run_with(*fusion);
  if (!stress) return std::make_unique<FusionTrial>(std::move(run));
  // Has to happen before the run is moved into stressed(), since `run` is empty afterwards.
  active_group(*run).front()->numbers[Num::cd] = 1;
  return stressed(std::move(run));
}

std::unique_ptr<Screen> move_trial(MoveId move, bool stress) {
  if (stress) return stressed(run_with(move, false));
  return std::make_unique<MoveTrial>(move);
}

void keep_crowd(Run& run, int count, float far, bool asleep) {
  constexpr int SPECIES[] = {1, 7, 13, 25, 31, 44};
  // Adds only what is missing, and nothing if there are enough. The species follows from the
  // number alive: with 13 left of 14, the newcomer is 13 % 6 = 1, the second in the list.
  for (int there = run.enemies->alive.alive(); there < count; ++there) {
    const Species* species = find_species(SPECIES[there % std::size(SPECIES)]);
    Vec2 at = run.player->body.at + run.rng.in_ring(70, far);
    Enemy& enemy = make_enemy(run, {.species = species, .health = 900, .speed = 16, .damage = 0},
                              free_spot(run, at, 14));
    // Enemies fall asleep only as they are made; those already in the crowd aren't put to sleep
    // again.
    if (asleep) afflict(run, enemy, Status::sleep, 3);
  }
}
