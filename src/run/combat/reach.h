#pragma once

// Finds everything that an attack's hitbox touches: enemies, and things such as grass and lanterns.

#include "run/combat/area.h"
#include "run/enemies/enemy.h"
#include "run/events/secrets.h"
#include "run/run.h"

// Calls act(enemy) for each. `share` of the body's radius counts: half for discs, all of it for
// lines.
template <class Do>
void each_reached(Run& run, const Area& area, const PlayerMove& move, float share, Do act) {
  light_lanterns(run, area, move);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (area.has(enemy.body.at, enemy.body.radius * share)) act(enemy);
  });
}
