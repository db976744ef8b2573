#pragma once

// Creatures that show what a setting does.

#include "stage/creature.h"

constexpr float ACTOR_PIXEL = 3;  // units

// The player's creature first, then starters.
std::vector<Creature> make_cast(int size);
void draw_actor(Canvas& canvas, const Creature& actor, Vec2 foot);
