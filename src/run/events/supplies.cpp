/*
 * Brings supplies to the map, ages them and hands out what they hold. Three timers put new ones
 * into a shared list; each update then ages the list, counts down the timers, and lets each supply
 * expire or be picked up by a player who walks over it. Packs and crates wait for the prompt
 * instead, which calls open_box. Small supplies that are used up only get their time set to 0 and
 * leave the list at the end of the update, because the list is being walked at that moment.
 */
#include "run/events/supplies.h"

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/ailments.h"
#include "run/enemies/spawner.h"
#include "run/events/capture.h"
#include "run/events/map_events.h"
#include "run/events/reward.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/run.h"
#include "run/world/drops.h"
#include "run/world/finds.h"
#include "run/world/pickups.h"
#include "stage/particles.h"

namespace {

constexpr float NEAREST = 260, FARTHEST = 520;  // from the player, when they come
constexpr float PICKUP_RADIUS = 34, OPENING_RADIUS = 52;
constexpr int MAX_SMALL = 8, MAX_PACKS = 2;
constexpr float SMALL_STAY_SECONDS = 45, PACK_STAY_SECONDS = 150;
constexpr float PRISM_RADIUS = 320, SLEEP_FACTOR = 0.625f;  // of the usual duration
constexpr float ELIXIR_SECONDS = 25;
constexpr Vec2 SPHERE_OFFSET{18, 0};
constexpr float RARE_PACK_CHANCE = 0.25f;
constexpr Colour PRISM{0x7ff0ff}, PRISM_EDGE{0xff9aff};

// The last entry, healing, is left out while the player's health is full.
constexpr Lot PACK[] = {{40, {.coins = 8}},
                        {20, {.levels = 0.2f}},
                        {10, {.magnets_or_bombs = 1}},
                        {3, {.tickets = 1}},
                        {25, {.berries = 1}}},
              FINE_PACK[] = {{30, {.coins = 8}},
                             {25, {.levels = 0.2f}},
                             {20, {.magnets_or_bombs = 1}},
                             {10, {.tickets = 1}},
                             {15, {.berries = 1}}};

// What a crate of one grade holds. The table below is indexed by grade and so has to keep the
// order of CRATE_ROWS.
struct CrateContent {
  Reward reward;
  float sphere_chance = 0;
};
constexpr CrateContent CRATES[] = {{{.berries = 2}},
                                   {{.coins = 12, .levels = 0.25f}},
                                   {{.coins = 8, .tickets = 1, .items = 1}, 0.25f},
                                   {{.coins = 14, .tickets = 1, .items = 1, .levels = 0.4f}, 1}};
// Checks only that the lengths agree, not the order.
static_assert(std::size(CRATES) == std::size(CRATE_ROWS));

int count(const Run& run, auto which) {
  const std::vector<Supply>& all = run.map_events->supplies->all;
  return int(std::count_if(all.begin(), all.end(), which));
}

// Relies on the order of SupplyKind: a new kind to walk over has to stand before pack, one to open
// from pack on.
bool is_small(const Supply& one) {
  return one.kind < SupplyKind::pack;
}
bool is_crate(const Supply& one) {
  return one.kind == SupplyKind::crate;
}

// Returns null if no spot was found. The pointer is into the list and holds only until the list
// next changes.
Supply* put(Run& run, SupplyKind kind, float stays, int grade = 0) {
  std::optional<Vec2> at = find_event_spot(run, NEAREST, FARTHEST);
  if (!at) return nullptr;
  return &run.map_events->supplies->all.emplace_back(
      Supply{.kind = kind, .grade = grade, .at = *at, .left = stays});
}

void bring_small(Run& run) {
  if (count(run, is_small) >= MAX_SMALL) return;
  constexpr float POUCH_SHARE = 0.45f, POUCH_OR_PRISM_SHARE = 0.75f;
  const bool useful = can_capture(run);
  // Without capturing, the draw starts at 0.45, which rules out pouches. Otherwise pouch, prism
  // and elixir have 45, 30 and 25 percent; without pouches, prisms have 0.30 / 0.55, about 55
  // percent.
  float lot = run.rng.range(useful ? 0 : POUCH_SHARE, 1);
  put(run,
      lot < POUCH_SHARE            ? SupplyKind::pouch
      : lot < POUCH_OR_PRISM_SHARE ? SupplyKind::prism
                                   : SupplyKind::elixir,
      SMALL_STAY_SECONDS);
}

void bring_pack(Run& run) {
  auto is_pack = [](const Supply& one) { return one.kind == SupplyKind::pack; };
  // The result of the chance becomes the grade: 1 for a rare pack, otherwise 0.
  if (count(run, is_pack) < MAX_PACKS)
    put(run, SupplyKind::pack, PACK_STAY_SECONDS, run.rng.chance(RARE_PACK_CHANCE));
}

void bring_crate(Run& run) {
  if (is_crate_here(run)) return;
  // The grade is the drawn row's place in the table, found by subtracting the table's start from
  // its address: the last row gives 3.
  const int grade = int(&run.rng.weighted(CRATE_ROWS, &CrateRow::share) - CRATE_ROWS);
  // The fall is added to the stay because the time left already runs while the crate is in the
  // air.
  if (!put(run, SupplyKind::crate, CRATE_STAY_SECONDS + CRATE_FALL_SECONDS, grade)) return;
  say(run, t("¡SUMINISTRO EN CAMINO!"), 2.4f);
  play(Sfx::rift);
  // With room for only 4 more enemies, a crate with 7 guards gets 4.
  for (int i = std::min(CRATE_ROWS[grade].guards, room_for_more(run)); i > 0; --i)
    spawn_one(run, {.near = true});
}

// One timer's range and what it brings. The rounds pair up by index with Supplies::waits, so both
// need the same order and length.
struct Round {
  float least, most;  // seconds to the next one
  void (*bring)(Run& run);
};
constexpr Round ROUNDS[] = {{14, 26, bring_small}, {70, 110, bring_pack}, {150, 210, bring_crate}};

// --- Small things

bool empty_pouch(Run& run) {
  // Refuses only when the purse is full; room for a single sphere is enough to take the pouch.
  if (run.purse->spheres >= MAX_SPHERES) return false;
  collect(run, PickupKind::sphere, 3);
  return true;
}

// Returns false, with no effect shown, if nobody but bosses is within the radius, so that the
// prism stays for later.
bool put_to_sleep(Run& run, Vec2 at) {
  bool any = false;
  run.enemies->alive.each([&](Enemy& enemy) {
    if (enemy.boss || distance(enemy.body.at, at) > PRISM_RADIUS) return;
    afflict(run, enemy, Status::sleep, SLEEP_FACTOR);
    any = true;
  });
  if (!any) return false;
  play(Sfx::legend);
  run.particles->ring(at, 8, PRISM_RADIUS, PRISM, 0.5f, 5);
  run.particles->ring(at, 6, 200, PRISM_EDGE, 0.4f);
  run.particles->burst(at, PRISM, 22, 200);
  float_text(run, at - Vec2{0, 44}, t("¡Prisma!"), PRISM, 22);
  return true;
}

bool drink_elixir(Run& run) {
  if (run.altar_power->left > 0) return false;
  grant_power(run, Power(run.rng.below(POWER_COUNT)), ELIXIR_SECONDS);
  play(Sfx::legend);
  const PowerRow& row = row_of(run.altar_power->kind);
  // The text spells out 25 s, so it has to change together with ELIXIR_SECONDS.
  say(run, fill(t("Elixir: %s. %s (25 s)"), t(row.name), t(row.description)), 3);
  return true;
}

// Shows what a supply does, or why it can't be used now.
void tell(Run& run, Supply& one) {
  constexpr double HINT_INTERVAL = 30;  // seconds
  // A player who stands on an unusable supply tries it in each update, so the hint needs an
  // interval. It is kept per supply, and the initial -INFINITY lets the first hint through.
  if (run.run_time - one.explained_at < HINT_INTERVAL) return;
  one.explained_at = run.run_time;
  mention(run, one.kind == SupplyKind::pouch   ? t("Mochila de Esferas Vorla llena")
               : one.kind == SupplyKind::prism ? t("Prisma: duerme a los enemigos cercanos")
                                               : t("El elixir espera a que acabe tu poder"));
}

// Supplies that would have no effect now aren't picked up.
void pick_up(Run& run, Supply& one) {
  bool taken = one.kind == SupplyKind::pouch   ? empty_pouch(run)
               : one.kind == SupplyKind::prism ? put_to_sleep(run, one.at)
                                               : drink_elixir(run);
  // A prism explains itself even when it works; the others only when they are refused.
  if (!taken || one.kind == SupplyKind::prism) tell(run, one);
  if (!taken) return;
  run.particles->burst(one.at - Vec2{0, 14}, GOLD, 14, 120);
  show_glimpse(run, glimpse_of(one));
  one.left = 0;
}

// --- Packs and crates

const Supply* box_before(const Run& run) {
  // The first match is the one that has lain there longest, as new ones are added at the end.
  // Packs don't fall, but they can't be opened in their first 0.7 seconds either.
  for (const Supply& one : run.map_events->supplies->all)
    if (!is_small(one) && one.age >= CRATE_FALL_SECONDS &&
        distance(one.at, run.player->body.at) < OPENING_RADIUS)
      return &one;
  return nullptr;
}

void open_box(Run& run) {
  const Supply* found = box_before(run);
  if (!found) return;
  // Copied because erasing moves later entries into this place; found mustn't be used after that.
  const Supply box = *found;
  std::vector<Supply>& all = run.map_events->supplies->all;
  all.erase(all.begin() + (found - all.data()));
  if (is_crate(box)) {
    const CrateContent& content = CRATES[box.grade];
    leave_reward(run, box.at, content.reward);
    if (content.sphere_chance >= 1 && can_capture(run))
      drop(run, PickupKind::sphere, box.at + SPHERE_OFFSET);
    else
      drop_sphere(run, box.at + SPHERE_OFFSET, content.sphere_chance);
    say(run, t("¡SUMINISTRO RECLAMADO!"), 2.2f);
  } else {
    std::span<const Lot> lots = box.grade > 0 ? FINE_PACK : PACK;
    bool whole = run.player->health.share() >= 1;
    // The bool counts as 1: at full health, 4 of the 5 lots remain. Healing therefore has to stay
    // last in both tables.
    leave_reward(run, box.at, draw_lot(run, lots.first(lots.size() - whole)));
    drop_sphere(run, box.at + SPHERE_OFFSET, box.grade > 0 ? 0.1f : 0.06f);
    float_text(run, box.at - Vec2{0, 40}, t("¡Paquete abierto!"), GOLD, 22);
  }
  play(Sfx::chest);
  run.particles->burst(box.at - Vec2{0, 14}, GOLD, 14, 120);
  run.particles->ring(box.at, 6, 60, GOLD, 0.45f, 4);
  show_glimpse(run, glimpse_of(box));
}

// --- Their time

void land(Run& run, const Supply& crate) {
  run.particles->burst(crate.at, CRATE_ROWS[crate.grade].colour, 24, 160);
  run.particles->ring(crate.at, 10, 90, {1, 1, 1, 0.6f}, 0.4f, 5);
  shake(run, 5);
  play(Sfx::land);
}

void grow_older(Run& run, Supply& one, float dt) {
  // Taken before the age grows, so that the landing happens once: at 0.69 a step of 0.02 crosses
  // 0.7, and the next step no longer counts as falling.
  const bool falls = is_crate(one) && one.age < CRATE_FALL_SECONDS;
  one.age += dt;
  if (falls && one.age >= CRATE_FALL_SECONDS) land(run, one);
}

void meet(Run& run, Supply& one, float dt) {
  // A supply that runs out in this step can't be picked up any more.
  if ((one.left -= dt) <= 0) {
    if (is_crate(one)) say(run, t("¡SUMINISTRO EXPIRADO!"), 2);
    show_glimpse(run, glimpse_of(one, false));
  } else if (is_small(one) && can_collect(run) &&
             distance(one.at, run.player->body.at) < PICKUP_RADIUS) {
    pick_up(run, one);
  }
}

}  // namespace

void update_supplies(Run& run, float dt) {
  Supplies& s = *run.map_events->supplies;
  for (Supply& one : s.all) grow_older(run, one, dt);
  // While a boss lives, timers and stays stand still and nothing can be picked up, but crates
  // already in the air still land.
  if (boss_alive(run)) return;
  // Supplies can be taken even while other events are suspended.
  const bool paused = is_map_busy(run);
  for (size_t i = 0; !paused && i < std::size(ROUNDS); ++i) {
    if ((s.waits[i] -= dt) > 0) continue;
    // The wait starts again even if the round then brings nothing because of a limit or a missing
    // spot.
    s.waits[i] = run.rng.range(ROUNDS[i].least, ROUNDS[i].most);
    ROUNDS[i].bring(run);
  }
  // A dt of 0 keeps supplies from expiring during the pause. Nothing called from here may add to
  // the list or erase from it.
  for (Supply& one : s.all) meet(run, one, paused ? 0 : dt);
  std::erase_if(s.all, [](const Supply& one) { return one.left <= 0; });
}

bool is_crate_here(const Run& run) {
  return count(run, is_crate) > 0;
}

bool has_supply_near(const Run& run, Vec2 at, float far) {
  return count(run, [&](const Supply& one) { return distance(one.at, at) < far; }) > 0;
}

// The prompt holds no supply, so open_box looks for the box again when it is called.
std::optional<Prompt> supply_prompt(const Run& run) {
  const Supply* box = box_before(run);
  if (!box) return {};
  return Prompt{.label = fill(t("Abrir")), .at = box->at - Vec2{0, 50}, .act = open_box};
}

void bring_supplies(Run& run) {
  // Leaves the timers alone, and the limits of each round still apply.
  for (const Round& round : ROUNDS) round.bring(run);
}
