#pragma once

// Evolved moves with an attack of their own. Some are channelled while an enemy is near.

#include "run/moves/casts.h"

// Null for all others.
AttackFunction evolved_attack_of(const PlayerMove& move);

// A continuous stream of small hits.
struct Channel {
  MoveId move;
  float interval, reach;  // seconds, pixels
  void (*tick)(Run& run, const Cast& cast, float factor);
};
const Channel* channel_of(const PlayerMove& move);
