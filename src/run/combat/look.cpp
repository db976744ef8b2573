#include "run/combat/look.h"

#include "run/player.h"
#include "run/run.h"

MoveVis look_of(const Run& run, const PlayerMove& move) {
  return vis_of(move.id, run.player->body.alternate);
}

Colour colour_of(const Run& run, const PlayerMove& move) {
  Type type = row_of(move.id).type;
  return run.player->body.alternate ? shiny(type, colour_of(type)) : colour_of(type);
}
