/*
 * Starts and ends the random events of a run on two separate clocks: one for hordes and golden
 * hours, which take turns, and one for thieves. begin_encounters has to run first to set both
 * waits; update_encounters then counts them down in each frame. A boss stops both clocks, but an
 * encounter already going on still runs out.
 */
#include "older/run/encounters.h"

#include "content/roles.h"
#include "content/species.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "older/run/scene.h"
#include "older/run/spawner.h"
#include "run/enemies/encounters.h"
#include "run/enemies/roster.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "stage/particles.h"

namespace older {

namespace {

void begin_golden_hour(Run& run) {
  run.enemies->alive.each([](Enemy& enemy) { make_golden(enemy); });
  say(run, t("¡Hora dorada! Doble de experiencia"), 3);
}

bool begin_horde(Scene& scene) {
  const Type type = gather_horde(scene.run);
  // Returns before anything is spawned or said, and begin_one then starts a golden hour instead.
  if (type == Type::none) return false;
  for (int i = 0; i < 6; ++i) spawn_one(scene);
  say(scene.run, fill(t("¡Horda de tipo %s!"), t(name_of(type))), 3);
  return true;
}

// The first is drawn by lot, then they alternate.
void begin_one(Scene& scene) {
  Encounters& e = *scene.run.encounters;
  // After a golden hour it is a horde's turn, and the reverse.
  const bool horde =
      e.last == Encounter::none ? scene.run.rng.chance(0.5f) : e.last == Encounter::golden_hour;
  e.t = 0;
  // begin_horde already spawns enemies, so it may be called only when a horde is due; the order of
  // the condition sees to that.
  e.now = horde && begin_horde(scene) ? Encounter::horde : Encounter::golden_hour;
  // Records what really began: if a horde was due but failed, the next turn is a horde's again.
  e.last = e.now;
  if (e.now == Encounter::golden_hour) begin_golden_hour(scene.run);
}

void bring_thief(Scene& scene) {
  constexpr float ESCAPE_SECONDS = 15;
  Run& run = scene.run;
  const bool ticket = run.rng.chance(0.25f);
  const Species* species = find_species(ticket ? roles().ticket_thief : roles().coin_thief);
  if (!species || !species->painted) return;
  // Grows with the time played: after 190 seconds it is 60 * 3 = 180, or 270 for a thief with a
  // ticket.
  const float health = std::round(60 * (1 + float(run.run_time) / 95)) * (ticket ? 1.5f : 1);
  const Vec2 way = from_angle(run.rng.range(0, TAU));
  // Each axis draws its own distance, and the vertical one is shortened to 80%, so the thief
  // appears on a rough, flattened ring around the player.
  const Vec2 at = run.player->body.at +
                  Vec2{way.x * run.rng.range(230, 300), way.y * run.rng.range(230, 300) * 0.8f};
  Enemy& thief = place_enemy(scene,
                             {.species = species,
                              .behaviour = Behaviour::thief,
                              .health = health,
                              .speed = 92,
                              .damage = 0,
                              .experience = 10},
                             at);
  // Counted down by flee in enemies.cpp, which sends the thief away at zero.
  thief.mind.escapes_in = ESCAPE_SECONDS;
  thief.golden = true;
  thief.loot = ticket ? Loot::ticket : Loot::coins;
  run.particles->ring(at, 4, 40, GOLD, 0.5f);
  say(run,
      fill(t(ticket ? "¡Un %s con un ticket ×10! ¡Atrápalo antes de que huya!"
                    : "¡Un %s cargado de monedas! ¡Atrápalo antes de que huya!"),
           species->name),
      3.2f);
}

}  // namespace

void begin_encounters(Scene& scene) {
  Encounters& e = *scene.run.encounters;
  e.next_t = scene.run.rng.range(240, 300);
  e.thief_t = scene.run.rng.range(120, 240);
}

void update_encounters(Scene& scene, bool boss, float dt) {
  constexpr float ENCOUNTER_SECONDS = 30;
  constexpr int MAX_THIEVES = 2;
  Run& run = scene.run;
  Encounters& e = *run.encounters;
  // The time advances only while an encounter is on, because the first condition stops the rest.
  if (e.now != Encounter::none && (e.t += dt) >= ENCOUNTER_SECONDS) {
    end_horde(run);
    e.now = Encounter::none;
  }
  if (boss) return;
  if (e.thieves < MAX_THIEVES && (e.thief_t -= dt) <= 0) {
    // Counted before the thief is brought, so a try that finds no painted species uses up a turn
    // as well.
    ++e.thieves;
    e.thief_t = run.rng.range(240, 360);
    bring_thief(scene);
  }
  // The wait doesn't count during an encounter. One set to 240 seconds here thus begins after the
  // 30 seconds of the new encounter, unless a boss delays it further.
  if (e.now != Encounter::none || (e.next_t -= dt) > 0) return;
  e.next_t = run.rng.range(240, 300);
  begin_one(scene);
}

}  // namespace older
