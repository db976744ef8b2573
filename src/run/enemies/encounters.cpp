/*
 * Runs two clocks, both kept in `run.encounters`. One starts hordes and golden hours and ends them
 * after `ENCOUNTER_SECONDS`; the other brings thieves, even while an encounter lasts. Both put off
 * their event while a boss is alive. `begin_encounters` has to run before the first update, as
 * clocks left at 0 would fire at once. The species of a horde are kept in the roster, so its end
 * has to be passed on there, too.
 */
#include "run/enemies/encounters.h"

#include "content/roles.h"
#include "content/species.h"
#include "engine/format.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/creature.h"
#include "stage/particles.h"

namespace {

constexpr float ENCOUNTER_SECONDS = 30;
constexpr int MAX_THIEVES = 2;

struct Thief {
  int Roles::*species;
  Loot loot;
  float health_factor;
  const char *announcement, *hint;
};
constexpr Thief COINS{&Roles::coin_thief, Loot::coins, 1,
                      "¡Un %s cargado de monedas! ¡Atrápalo antes de que huya!",
                      "Sigue la flecha dorada: ¡va cargado de monedas!"};
constexpr Thief THIEVES[] = {
    COINS,
    {&Roles::ticket_thief, Loot::ticket, 1.5f,
     "¡Un %s con un ticket ×10! ¡Atrápalo antes de que huya!",
     "Sigue la flecha dorada: ¡trae un ticket ×10!"},
    {&Roles::capsule_thief, Loot::capsule_coin, 1,
     "¡Un %s con una Dozodaro Coin! ¡Atrápalo antes de que huya!",
     "Sigue la flecha dorada: ¡trae una Dozodaro Coin!"},
};

void spawn_thief(Run& run, const Thief& thief) {
  constexpr float ESCAPE_SECONDS = 15;
  const Species* species = find_species(roles().*thief.species);
  if (!species || is_unavailable(*species)) return;
  want_pictures(*species);
  // Health grows with the run time: 60 at the start and 120 after 95 seconds, or 180 by then with
  // a factor of 1.5.
  EnemyDef def{.species = species,
               .behaviour = Behaviour::thief,
               .health = std::round(60 * (1 + float(run.run_time) / 95) * thief.health_factor),
               .speed = 92,
               .damage = 0,
               .experience = 10};
  Vec2 way = from_angle(run.rng.range(0, TAU));
  Vec2 aside{way.x * run.rng.range(230, 300), way.y * run.rng.range(230, 300) * 0.8f};
  Vec2 at = free_spot(run, run.player->body.at + aside, 14);
  Enemy& enemy = make_enemy(run, def, at);
  enemy.mind.escapes_in = ESCAPE_SECONDS;
  // Sets the flag without `make_golden`, so its experience stays 10 and a golden hour won't double
  // it.
  enemy.golden = true;
  enemy.loot = thief.loot;
  run.particles->ring(at, 4, 40, GOLD, 0.5f);
  say(run, fill(t(thief.announcement), species->name), 3.2f);
  headline(run, {.title = std::string(fill(t("¡%s merodea cerca!"), species->name)),
                 .line = std::string(t(thief.hint)),
                 .colour = GOLD,
                 .seconds = 4,
                 .alarm = true,
                 .who = enemy.body});
}

void bring_thief(Run& run, float dt) {
  Encounters& e = *run.encounters;
  // Once the limit is reached, the clock isn't even lowered any more.
  if (e.thieves >= MAX_THIEVES || (e.thief_t -= dt) > 0) return;
  if (boss_alive(run)) {
    e.thief_t = 8;
    return;
  }
  e.thief_t = run.rng.range(240, 360);
  ++e.thieves;
  // The first kind is random and the next ones follow in order, so two thieves in a row differ:
  // after 2 comes 3 % 3 = 0.
  if (e.next_thief < 0) e.next_thief = run.rng.below(3);
  spawn_thief(run, THIEVES[e.next_thief++ % 3]);
}

bool begin_horde(Run& run) {
  Type type = gather_horde(run);
  if (type == Type::none) return false;
  for (int i = 0; i < 6; ++i) spawn_one(run);
  say(run, fill(t("¡Horda de tipo %s!"), t(name_of(type))), 3);
  return true;
}

void begin_golden_hour(Run& run) {
  run.enemies->alive.each([](Enemy& enemy) { make_golden(enemy); });
  say(run, t("¡Hora dorada! Doble de experiencia"), 3);
}

// Hordes and golden hours alternate; the first one is random.
void begin_next(Run& run) {
  Encounters& e = *run.encounters;
  bool horde = e.last == Encounter::none ? run.rng.chance(0.5f) : e.last == Encounter::golden_hour;
  e.t = 0;
  // If no type has enough species for a horde, a golden hour takes its place. `last` keeps what
  // really came, so a horde is tried again next time.
  e.now = horde && begin_horde(run) ? Encounter::horde : Encounter::golden_hour;
  e.last = e.now;
  if (e.now == Encounter::golden_hour) begin_golden_hour(run);
}

}  // namespace

void begin_encounters(Run& run) {
  run.encounters->next_t = run.rng.range(240, 300);
  run.encounters->thief_t = run.rng.range(120, 240);
}

void update_encounters(Run& run, float dt) {
  Encounters& e = *run.encounters;
  if (e.now != Encounter::none && (e.t += dt) >= ENCOUNTER_SECONDS) {
    if (e.now == Encounter::horde) end_horde(run);
    e.now = Encounter::none;
  }
  bring_thief(run, dt);
  // `next_t` falls only between encounters, so the wait counts from the end of the last one.
  if (e.now != Encounter::none || (e.next_t -= dt) > 0) return;
  if (boss_alive(run)) {
    e.next_t = 10;
    return;
  }
  // An adaptation of 1.25 shortens the wait to between 192 and 240 seconds.
  e.next_t = run.rng.range(240, 300) / adaptation(run);
  begin_next(run);
}

bool is_golden_hour(const Run& run) {
  return run.encounters->now == Encounter::golden_hour;
}

// Leaves the clock and the count of thieves alone, so it can exceed `MAX_THIEVES`.
void spawn_coin_thief(Run& run) {
  spawn_thief(run, COINS);
}
