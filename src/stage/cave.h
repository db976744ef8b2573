#pragma once

// The hall of an elemental cave: a gate in the rock, and behind it the altar of a type.

#include "content/types.h"
#include "engine/random.h"
#include "stage/room.h"

constexpr Vec2 CAVE_ENTRY{0, 240};  // where the player arrives
constexpr float CAVE_GATE = -146;   // the gate closes the hall above that

Room make_cave(Type type, Random& random);
// Before the altar, whose light goes on when the way is free.
bool is_on_altar(Vec2 at);
void draw_altar_light(Canvas& canvas, const Room& cave, Colour colour);
