#pragma once

// Four evolved moves strike in a way of their own; two of them never stop while somebody is near.

#include "run/combat/casts.h"

// Nothing for all others.
Way evolved_way_of(const PlayerMove& move);

// A stream of small strokes in place of one blow.
struct Channel {
  MoveId move;
  float every, reach;  // seconds, pixels
  void (*tick)(Run& run, const Cast& cast, float factor);
};
const Channel* channel_of(const PlayerMove& move);
