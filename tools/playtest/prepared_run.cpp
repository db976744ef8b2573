/*
 * Brings runs and the save into states that would otherwise take long play to reach. Some
 * functions change the save and have to be called before a run starts; the others work on a run
 * that exists already. go_on_from moves the clock and raises the level by way of choose_best, and
 * live_through builds on it to add moves, damage figures and belongings. StressScreen owns a run
 * and refills it before each step, while run_on lends out the run of a screen without giving up
 * ownership.
 */
#include "playtest/prepared_run.h"

#include "content/fusions.h"
#include "playtest/bot.h"
#include "playtest/card_choice.h"
#include "progress/save.h"
#include "run/cards/cards.h"
#include "run/combat/shots.h"
#include "run/draw.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/spawner.h"
#include "run/events/director.h"
#include "run/frame.h"
#include "run/input.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/experience.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/stats.h"
#include "run/results/deeds.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "run/run_screen.h"
#include "run/world/pickups.h"
#include "stage/particles.h"

namespace {

constexpr double SECONDS_PER_LEVEL = 26;     // on average
constexpr int MAX_ENEMIES = ENEMY_CAP + 20;  // with all that come beside the steady stream

// Chooses good cards for each level.
void grow(Run& run, int level) {
  // Each offer is settled before the next level is gained, so later choices build on the earlier
  // ones. A player already at this level or above is left alone.
  while (run.player->level < level) {
    gain_level(run);
    open_offer(run);
    choose_best(run);
  }
}

class StressScreen : public Screen {
 public:
  explicit StressScreen(std::unique_ptr<Run> run) : run_(std::move(run)) {}
  bool take(const Event& event) override { return take_event(*run_, event); }
  void step(float dt) override {
    // Refilled before the step, so that what died or was collected in the last one is replaced and
    // each step bears the full load.
    fill_to_the_caps(*run_);
    step_run(*run_, dt);
  }
  void draw(Canvas& canvas) const override { draw_run(canvas, *run_); }
  const Run& run() const { return *run_; }

 private:
  std::unique_ptr<Run> run_;
};

}  // namespace

void unlock_powers() {
  Save& save = change_save();
  for (int type = 0; type < TYPE_COUNT; ++type) save.stats[super_move_crystal_of(Type(type))] = 1;
  save.stats[Stat::dens_won] = 1;
}

void dress_up() {
  Save& save = change_save();
  save.settings.halloween = save.has_witch_hat = save.wears_witch_hat = true;
}

void open_floor(int floor) {
  // Floors count from 1 but the array from 0: floor 5 marks entry 4. The floor must be at least 1.
  change_save().tower.claimed[floor - 1] = 1;
  change_save().tower_start = floor;
}

void begin_bonded(Run& run, uint64_t fusion) {
  // The remainder lets any number, such as a seed, choose a fusion: with 10 of them, 23 would give
  // index 3.
  const Fusion& wish = FUSIONS[fusion % FUSIONS.size()];
  // Replaces all slots by a single group of two moves, so the active index has to go back to 0.
  run.slots->all = {{&new_move(run, wish.a, TOP_LEVEL), &new_move(run, wish.b, TOP_LEVEL)}};
  run.slots->active = 0;
}

void choose_best(Run& run) {
  // A loop, because another offer may be open after a card is taken.
  while (phase(run) == Phase::choosing) {
    // Lets the input delay pass at once; the key press would otherwise come too early.
    update_cards(run, CARD_INPUT_DELAY);
    // A negative result of best_card falls back to the first card.
    take_cards(run, key_of_card(std::max(0, best_card(run, run.cards->offer))));
  }
}

void fill_to_the_caps(Run& run) {
  Vec2 at = run.player->body.at;
  auto around = [&](float far) { return at + from_angle(run.rng.range(0, TAU)) * far; };
  protect(run, 1);
  while (run.enemies->alive.alive() < MAX_ENEMIES) toughen(spawn_one(run, {.near = true}), 1e4);
  while (run.pickups->all.alive() < PICKUP_CAP)
    drop(run, PickupKind::xp, around(run.rng.range(150, 600)));
  // The active group must hold at least one move, whose shots are used for filling.
  PlayerMove& move = *active_group(run).front();
  while (run.shots->flying.alive() < MAX_SHOTS)
    launch(run, move, at, from_angle(run.rng.range(0, TAU)) * 150, 3, 99);
  // Unlike the loops above, this adds a fixed number of bursts on each call, whatever is there
  // already.
  for (int i = 0; i < 40; ++i) run.particles->burst(around(200), Colour(0xffd23f), 12, 150);
}

void go_on_from(Run& run, double seconds, int level) {
  run.run_time = seconds;
  // Counts the bosses due by now as having come. It adds to the present count, so it expects a run
  // that has just started.
  for (const BossSlot& slot : BOSS_SLOTS) run.spawner->bosses += slot.time <= seconds;
  for (bool& done : run.director->done) done = seconds > LAST_CUE_AT;
  // Level 0 asks for the usual one: 300 seconds give 1 + int(11.5) = 12.
  if (level == 0) level = 1 + int(seconds / SECONDS_PER_LEVEL);
  if (level > 1) grow(run, level);
}

void live_through(Run& run) {
  go_on_from(run, 767, 25);
  for (MoveId id : {MoveId("grass-glaive"), MoveId("water-nova"), MoveId("electric-chain")})
    learn(run, new_move(run, id, 4));
  // Each slot gets 46% of the damage of the one before: 48210, then about 22177. The second figure
  // follows from it, 610 and then 280.
  double damage = 48210;
  for (const auto& slot : run.slots->all) {
    run.tally->of(slot[0]->id) = {damage, int(damage / 79)};
    damage *= 0.46;
  }
  // Damage grows by 0.4% between samples, so the recent damage has something to show. The loop
  // takes one sample more than WINDOW.
  for (int second = 0; second <= RecentDamage::WINDOW; ++second) {
    sample_damage(run, 1);
    for (const auto& slot : run.slots->all) run.tally->of(slot[0]->id).damage *= 1.004;
  }
  run.tally->allies = {5120, 40};
  run.tally->others = {1860, 12};
  run.build->items = {HeldItem::goldmedallion, HeldItem::mendberry, HeldItem::none};
  *run.purse = {.coins = 116, .tickets = 1, .tickets10 = 1};
  run.deeds->times[Deed::creature_felled] = 1284;
  run.deeds->times[Deed::boss_beaten] = 3;
  // Takes a fifth of the maximum, 50 of 250 for instance, before any reductions hurt_player may
  // apply.
  hurt_player(run,
              {.amount = float(run.player->health.max() * 0.2), .ignores_invulnerability = true});
}

std::unique_ptr<Screen> stressed(std::unique_ptr<Run> run) {
  return std::make_unique<StressScreen>(std::move(run));
}

// The run still belongs to the screen, so the pointer must not outlive it. A null screen gives
// null too, as both casts then fail.
const Run* run_on(const Screen* screen) {
  if (auto* played = dynamic_cast<const RunScreen*>(screen)) return &played->run();
  if (auto* filled = dynamic_cast<const StressScreen*>(screen)) return &filled->run();
  return nullptr;
}
