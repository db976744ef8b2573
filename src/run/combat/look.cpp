/*
 * Picks the look, colour and icon of a move, with fused moves taking theirs from the fusion.
 */
#include "run/combat/look.h"

#include "content/fusions.h"
#include "kit/icons.h"
#include "run/moves/fused.h"
#include "run/player/player.h"
#include "run/run.h"

MoveLook look_of(const Run& run, const PlayerMove& move) {
  return move.parts[0] ? fused::look(run, move) : look_of(move.id, run.player->body.shiny);
}

Colour colour_of(const Run& run, const PlayerMove& move) {
  // The type is needed for a fusion too, as the alternate colour depends on it.
  Type type = row_of(move.id).type;
  Colour colour = move.fusion ? move.fusion->colour : colour_of(type);
  return run.player->body.shiny ? shiny(type, colour) : colour;
}

const Icon& icon_of(const PlayerMove& move) {
  return move.fusion ? icon_of(*move.fusion) : icon_of(move.id, move.evolved);
}
