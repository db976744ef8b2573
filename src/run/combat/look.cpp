#include "run/combat/look.h"

#include "kit/icons.h"
#include "run/player.h"
#include "run/run.h"

MoveVis look_of(const Run& run, const PlayerMove& move) {
  return vis_of(move.id, run.player->body.alternate);
}

Colour colour_of(const Run& run, const PlayerMove& move) {
  Type type = row_of(move.id).type;
  return run.player->body.alternate ? shiny(type, colour_of(type)) : colour_of(type);
}

const Icon& icon_of(const PlayerMove& move) {
  return move.fusion ? icon_of(*move.fusion) : icon_of(move.id, move.evolved);
}
