/*
 * Lets tests put harmless targets at a place relative to the player and read the damage as the
 * health missing from 1000.
 */
#pragma once

// Enemies to try attacks on.

#include <deque>

#include "content/roles.h"
#include "run/enemies/enemy.h"
#include "run/trial.h"

class DummyTest : public RunTest {
 protected:
  // One with 1000 health that stands still and hurts nobody.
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

  // Each dummy has a species of its own, whose types can be changed freely. A deque keeps the
  // earlier ones in place when more are added, as enemies are made with pointers to them.
  std::deque<Species> bodies;
};
