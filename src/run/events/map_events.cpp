#include "run/events/map_events.h"

#include "run/combat/ally.h"
#include "run/ending.h"
#include "run/enemies/spawner.h"
#include "run/player.h"
#include "run/run.h"
#include "run/visits/visit.h"

bool is_map_busy(const Run& run) {
  return is_inside(run) || boss_alive(run) || has_ally(run) || run.player->dead ||
         run.ending->timeup;
}
