#pragma once

// A run whose player has round numbers: 100 health, 100 pixels a second, a bolt of fire, no
// ability.

#include <deque>

#include "content/roles.h"
#include "content/species.h"
#include "kit/input_device.h"
#include "progress/missions.h"
#include "progress/player.h"
#include "run/enemies/encounters.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/events/director.h"
#include "run/frame.h"
#include "run/input.h"
#include "run/player/damage.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/start.h"

class RunTest : public NewPlayer {
 protected:
  RunTest() {
    // Missions differ from day to day. This player has none that can be completed.
    renew_missions();
    MissionsBlock& missions = change_save_later().missions;
    missions.daily = missions.weekly = {{.id = "none"}};
    use_input_device(InputDevice::keys);
  }

  using Run = ::Run;  // not the one of the tests

  void begin(Mode mode = Mode::normal) {
    setup.mode = mode;
    run = start_run(setup, 1);
    species = *run->player->body.species;
    species.types = {Type::normal, Type::none};
    species.health = species.speed = 100;
    species.attack = 1;
    species.ability = &ability;
    run->player->body.species = &species;
    run->player->health.begin(100);
    run->slots->all = {{&new_move(*run, "fire-bolt")}};
    keep_peace();
  }
  // No enemies spawn by themselves, and levels bring no cards.
  void keep_peace() {
    constexpr float NEVER = 1e9f;
    player().xp_next = NEVER;
    run->enemies->alive.clear();
    run->spawner->owed = -NEVER;
    run->spawner->surge_t = run->encounters->next_t = run->encounters->thief_t = NEVER;
    run->director->rest_t = run->director->giant_t = run->director->legend_t = NEVER;
  }

  void play(float seconds) {
    for (int i = 0; i < int(std::lround(seconds * 60)); ++i) step_run(*run, 1 / 60.f);
  }
  // As trial runs write them, without the times.
  void send(const std::string& events) {
    send(events, [this](const Event& event) { take_event(*run, event); });
  }
  void send(const std::string& events, const std::function<void(const Event&)>& take) {
    std::string timed = "0 " + events;
    for (size_t at = 0; (at = timed.find('\n', at)) != std::string::npos;) timed.insert(++at, "0 ");
    WrittenEvents written = read_events(timed);
    ASSERT_EQ(written.fault, "") << events;
    for (const TimedEvent& event : written.events) take(event.event);
  }
  // An enemy with 1000 health that stands still and deals no damage.
  Enemy& dummy(Vec2 from_player, Type type = Type::normal, Type second = Type::none,
               bool boss = false) {
    Species& own = bodies.emplace_back(*find_species(roles().default_species));
    own.types = {type, second};
    Enemy& enemy = make_enemy(
        *run, {.species = &own, .health = 1000, .speed = 0, .damage = 0, .experience = 4},
        player().body.at + from_player, {}, EnemyRole::wild, boss);
    enemy.body.radius = 10;
    return enemy;
  }
  double lost(const Enemy& enemy) { return 1000 - enemy.health.hp(); }
  Player& player() { return *run->player; }

  RunSetup setup;  // of the next one
  std::unique_ptr<Run> run;
  Species species;
  Ability ability{};
  std::deque<Species> bodies;  // of the dummies
};
