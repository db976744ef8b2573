#pragma once

// Small animated creatures for the previews of settings.

#include "stage/creature.h"

constexpr float ACTOR_PIXEL = 3;  // units

// The player's creature, then starters.
std::vector<Creature> make_cast(int size);
// ACTOR_PIXEL, or less where the tallest one would lose its head.
float pixel_of(const std::vector<Creature>& cast, float height);
void draw_actor(Canvas& canvas, const Creature& actor, Vec2 foot, float pixel = ACTOR_PIXEL);
