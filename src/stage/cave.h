#pragma once

// An elemental cave: its mouth on the map, and inside a hall with a gate in the rock, behind which
// stands the altar of a type.

#include "content/types.h"
#include "engine/random.h"
#include "stage/room.h"

constexpr Vec2 CAVE_ENTRY{0, 240};   // where the player arrives
constexpr Vec2 ALTAR_STEP{0, -202};  // from here the player can touch the altar
constexpr float CAVE_GATE_Y = -146;  // the gate closes the hall above that

Room make_cave(Type type, Colour colour, Random& random);
bool is_on_altar(Vec2 at);
void light_altar(Room& cave);
void spend_altar(Room& cave);

// The entrance on the endless map. Its threshold is at `at`; creatures further up than its depth
// are behind it.
constexpr float CAVE_MOUTH_DEPTH = 8;
void draw_cave_rocks(Canvas& canvas, Vec2 at, Type type, bool spent);
void draw_cave_mouth(Canvas& canvas, Vec2 at, Type type, Colour colour, float time, bool spent);
