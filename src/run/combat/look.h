#pragma once

// The look of the player's moves, in alternate colours if the creature shows them.

#include "run/player/moves.h"
#include "stage/move_look.h"

struct Icon;
struct Run;

MoveLook look_of(const Run& run, const PlayerMove& move);
Colour colour_of(const Run& run, const PlayerMove& move);
const Icon& icon_of(const PlayerMove& move);
