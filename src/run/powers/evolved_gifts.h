#pragma once

// Each evolved move has a gift: a short attack on top of its own, now and then when it strikes.

#include <span>

#include "run/combat/attack.h"
#include "run/player/player.h"

// What a gift can be balanced by. Each uses the numbers that it needs.
struct Gift {
  int n = 0;    // how many
  float r = 0;  // pixels
  float k = 1;  // share of the move's damage
};
using GiftWay = void (*)(Run& run, const Cast& cast, const Gift& is);

struct GiftRow {
  MoveId move;
  GiftWay way;
  Gift is = {};
  bool alt = false;  // of the move that evolved the other way
};
extern const std::span<const GiftRow> STROKE_GIFTS, PLACE_GIFTS, SHOT_GIFTS, GROUND_GIFTS;

const GiftRow* gift_of(const PlayerMove& move);  // two evolved moves have none
void use_gift(Run& run, const Cast& cast);       // when it is ready, and somebody near

// --- For the gifts

// The nearest enemy's place, or one ahead.
Vec2 target_of(Run& run, const Cast& cast);
// Everyone around a place, by the usual rules.
void hold_all(Run& run, Vec2 at, float radius, Status status, float seconds);
