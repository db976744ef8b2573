#pragma once

// Gifts of evolved moves: each has a small extra attack, which triggers now and then on its casts.

#include <span>

#include "run/moves/attack.h"
#include "run/player/player.h"

// The balance numbers of a gift. Each uses the ones that it needs.
struct Gift {
  int count = 0;
  float radius = 0;  // pixels
  float factor = 1;  // on the move's damage
};
using GiftFunction = void (*)(Run& run, const Cast& cast, const Gift& gift);

struct GiftRow {
  MoveId move;
  GiftFunction use;
  Gift gift = {};
  bool alt = false;  // of the alternative evolution
};
extern const std::span<const GiftRow> STROKE_GIFTS, PLACE_GIFTS, SHOT_GIFTS, GROUND_GIFTS;

const GiftRow* gift_of(const PlayerMove& move);  // null if it has none
void use_gift(Run& run, const Cast& cast);       // if its cooldown is over and an enemy is near

// --- Helpers for the gifts

// The position of the nearest enemy, or a point ahead of the player.
Vec2 target_of(Run& run, const Cast& cast);
// Applies a status to all enemies around a place, by the usual rules.
void afflict_all(Run& run, Vec2 at, float radius, Status status, float seconds);
