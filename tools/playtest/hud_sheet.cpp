/*
 * Starts a real run in the given mode and fills it with items, boosts, currencies, moves and
 * enemies, so that the HUD has much to show. From then on the run goes through its usual functions
 * for events, steps and drawing, with a regular hit on the player added.
 */
#include "content/enemies.h"
#include "playtest/sheets.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "run/draw.h"
#include "run/enemies/encounters.h"
#include "run/enemies/spawner.h"
#include "run/frame.h"
#include "run/input.h"
#include "run/player/damage.h"
#include "run/player/input_state.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/slots.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/start.h"
#include "run/world/finds.h"
#include "stage/world.h"

namespace {

// Everything that the HUD can show at once, during a fight.
class HudSheet : public Screen {
 public:
  explicit HudSheet(Mode mode) {
    // The team has to be owned and stored before start_run(), which is told only the mode and a
    // number.
    if (mode == Mode::team) {
      for (int number : {6, 12, 23}) add_owned(number);
      change_save().team = {6, 12, 23};
    }
    run_ = start_run({.mode = mode}, 3);
    begin_input(*run_);
    run_->build->items = {HeldItem::mendberry, HeldItem::brinkband, HeldItem::critmonocle};
    // Levels from 9 down to 3, so that each of the seven boosts shows a different number.
    for (int i = 0; i < 7; ++i) run_->build->boosts[Boost(i)] = 9 - i;
    *run_->purse = {.coins = 1386, .tickets = 5, .tickets10 = 2};
    *run_->altar_power = {Power::fury, 25};
    run_->defence->revives = 2;
    run_->run_time = 767;
    run_->defence->item_healed = 740;
    learn_moves();
    spawn_coin_thief(*run_);
    for (int i = 0; i < 20; ++i) spawn_one(*run_, {.near = true});
    // The merchant doesn't trade while a boss is near.
    if (mode == Mode::normal)
      go_to_a_chest();
    else
      spawn_boss(*run_, boss_of(all_species()[16], BOSS_SLOTS[1]), run_->run_time);
  }

  bool take(const Event& event) override { return take_event(*run_, event); }
  void step(float dt) override {
    step_run(*run_, dt);
    // The countdown restarts at 1 after each hit, so one lands about every second. It ignores
    // invulnerability, which could otherwise swallow it.
    if ((hurts_in_ -= dt) > 0) return;
    hurt_player(*run_, {.amount = 9, .ignores_invulnerability = true});
    hurts_in_ = 1;
  }
  void draw(Canvas& canvas) const override { draw_run(canvas, *run_); }

 private:
  // Turns each chest into a paid one and moves the player next to it, so the player ends up at the
  // last one visited, or stays in place without chests.
  void go_to_a_chest() {
    run_->world->props.each([&](Prop& prop) {
      if (prop.kind != PropKind::chest) return;
      prop.chest = Chest::paid;
      run_->player->body.at = prop.at + Vec2{-40, 8};
    });
  }

  void learn_moves() {
    for (const char* id : {"fire-bolt", "water-nova", "grass-glaive"}) {
      PlayerMove& move = new_move(*run_, find_move(id), 3);
      learn(*run_, move);
    }
  }

  std::unique_ptr<Run> run_;
  float hurts_in_ = 1;
};

}  // namespace

std::unique_ptr<Screen> hud_sheet(Mode mode) {
  return std::make_unique<HudSheet>(mode);
}
