#pragma once

// Small animated creatures for the previews of settings.

#include "stage/creature.h"

constexpr float ACTOR_PIXEL = 3;  // units

// The player's creature, then starters.
std::vector<Creature> make_cast(int size);
void draw_actor(Canvas& canvas, const Creature& actor, Vec2 foot);
