/*
 * Sets up a run and drives it frame by frame. A frame updates either the gameplay or the time
 * after the end, or neither while cards are open or the run is paused; blasts, visual effects and
 * the sweep of the pools follow in each case. Progress gathers in the scene's `won`, from which a
 * complete result is made whenever the run is stored or settled.
 */
#include "older/run/scene.h"

#include "content/abilities.h"
#include "kit/sounds.h"
#include "older/run/casts.h"
#include "older/run/dangers.h"
#include "older/run/encounters.h"
#include "older/run/enemies.h"
#include "older/run/fields.h"
#include "older/run/finds.h"
#include "older/run/offers.h"
#include "older/run/player.h"
#include "older/run/shots.h"
#include "older/run/spawner.h"
#include "older/run/weather.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "run/attacks.h"
#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/rules.h"
#include "run/stick.h"
#include "stage/particles.h"

namespace older {

namespace {

constexpr Rules RULES{.cooldown = 1,
                      .easy_first_levels = false,
                      .strong_on_player = 1.6f,
                      .strongest_on_player = 2.4f};

// The species is a copy, so the shared definition keeps its ability. NONE is static because the
// copy points to it for as long as the scene lives.
Species without_ability(Species species) {
  static const Ability NONE{};
  species.ability = &NONE;
  return species;
}

// Upgrades that the earlier revisions don't have are ignored.
void neutralise_later_upgrades(Perks& perks) {
  perks.size = 1;
  perks.more_slots = 0;
  perks.items = 1;
}

void choose_track(const Run& run) {
  constexpr Music TRACKS[] = {Music::forest, Music::cave, Music::volcano};
  constexpr double TRACK_SECONDS = 360;
  // One track for each six minutes: at 500 seconds the index is 1, and from 720 on it stays at 2.
  // A living boss overrides them.
  play(boss_alive(run) ? Music::boss : TRACKS[std::min(2, int(run.run_time / TRACK_SECONDS))]);
}

// A new line replaces the current one.
void show_news(Scene& scene, float dt) {
  scene.banner_t = std::max(0.f, scene.banner_t - dt);
  std::vector<Line>& lines = scene.run.notices->lines;
  if (lines.empty()) return;
  // Only the last line of a frame is shown; earlier ones are dropped with the clear below. The
  // text is moved out first, and the time is the line's own.
  scene.banner = std::move(lines.back().text);
  scene.banner_t = lines.back().left;
  lines.clear();
}

// Works on a copy of `won` and fills in what is only known at this moment, so it can be called
// repeatedly during a run without changing the scene.
RunResult result_of(const Scene& scene) {
  RunResult result = scene.won;
  result.setup.species = scene.played.number;
  result.reaches_goals = false;  // the earlier menu has its own
  result.time = scene.run.run_time;
  result.level = scene.run.player->level;
  return result;
}

// All gameplay systems, in the order of their updates.
void step_play(Scene& scene, float dt) {
  // The time advances first, because the music and the spawner below read it.
  scene.run.run_time += double(dt);
  choose_track(scene.run);
  update_player(scene, dt);
  update_world(scene);
  update_finds(scene, dt);
  update_spawner(scene, dt);
  update_weather(scene, dt);
  update_enemies(scene, dt);
  update_warnings(scene, dt);
  update_enemy_shots(scene, dt);
  update_fields(scene, dt);
  update_shots(scene, dt);
  update_pickups(scene, dt);
  show_news(scene, dt);
  // The end takes precedence over cards. Otherwise one pending level is offered at a time: open
  // cards stop this function from running, so the next offer waits until they are closed.
  if (has_ended(scene.run))
    scene.cards.open = false;  // an item that was found in the same frame
  else if (scene.pending_levels > 0 && !scene.cards.open)
    offer_level(scene);
  if (scene.cards.open) store(scene);  // they have just been opened
}

void step_end(Scene& scene, float dt) {
  // Zero marks the first frame after the end. Adding a positive dt below keeps the result and the
  // sounds from being repeated.
  if (scene.death_t == 0) {
    settle(scene);
    play(Music::none);
    play(Sfx::gameover);
  }
  scene.death_t += dt;
}

// Visual effects, which are always updated.
void step_looks(Scene& scene, float dt) {
  Run& run = scene.run;
  scene.looks_t += dt;
  scene.cards.age += dt;
  step_creature(run.player->body, dt);
  run.enemies->alive.each([&](Enemy& enemy) { step_creature(enemy.body, dt); });
  // Fallen bodies are kept apart from the living enemies, so they can finish their animation
  // without taking part in combat, and leave once they are gone.
  run.enemies->fallen.each([&](Creature& body) {
    step_creature(body, dt);
    if (body.gone()) run.enemies->fallen.remove(body);
  });
  run.particles->step(dt);
  update_floaters(run, dt);
  update_camera(run, dt);
  step_sky(scene, dt);
}

// Runs at the end of a frame, when the loops that may remove something from these pools are over.
void sweep_all(Scene& scene) {
  scene.run.enemies->alive.sweep();
  scene.run.enemies->fallen.sweep();
  scene.pickups.all.sweep();
  sweep_attacks(scene.run);
}

}  // namespace

// The order matters: the generator is seeded before anything draws from it, and the build exists
// before its perks are corrected and its rerolls and bans are copied to the cards. The greeting
// comes last, as it needs the player's position, the world for free spots and the roster for its
// enemies.
Scene::Scene(const Revision& of, int species, uint64_t seed)
    : revision(of), played(without_ability(playable_species(species))), run(RULES) {
  run.setup.mode = Mode::daily;  // its difficulty doesn't adapt
  run.setup.species = played.number;
  run.rng.reseed(seed);
  // The complement always differs from the seed itself, so the two generators don't start alike.
  run.fx_rng.reseed(~seed);
  run.camera->zoom = 1;
  run.particles->set_quality(1);
  begin_build(run);
  neutralise_later_upgrades(run.build->perks);
  cards.rerolls = run.build->perks.rerolls;
  cards.bans_left = run.build->perks.bans;
  begin_player(*this);
  begin_stick(run);
  begin_world(*this);
  roll_roster(run);
  begin_encounters(*this);
  greet(*this);
}

Scene::~Scene() = default;

void step(Scene& scene, float dt) {
  if (has_ended(scene.run))
    step_end(scene, dt);
  else if (!scene.run.paused && !scene.cards.open)
    step_play(scene, dt);
  update_blasts(scene, dt);
  step_looks(scene, dt);
  sweep_all(scene);
}

void settle(Scene& scene) {
  // The flag is raised before the result is settled, and its old value decides, so later calls do
  // nothing. From then on store() does nothing either, which keeps a settled run from being stored
  // anew.
  if (!std::exchange(scene.settled, true)) handover().last_run = settle_run(result_of(scene));
}

void store(const Scene& scene) {
  if (!scene.settled) store_run(result_of(scene));
}

}  // namespace older
