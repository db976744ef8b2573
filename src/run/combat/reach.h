#pragma once

// Whom an attack reaches: every enemy in its area, and whatever else answers to it there.

#include "run/combat/area.h"
#include "run/combat/hooks.h"
#include "run/enemies/enemy.h"
#include "run/run.h"

// act(enemy) for each. Of its body `share` counts: half for discs, all of it for lines.
template <class Do>
void each_reached(Run& run, const Area& area, const PlayerMove& move, float share, Do act) {
  reach_things(run, area, move);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (area.has(enemy.body.at, enemy.body.radius * share)) act(enemy);
  });
}
