#pragma once

// What a ten-minute challenge asks for, in the player's language.

#include "content/challenges.h"
#include "engine/format.h"

Filled describe(const Asked& asked);  // "Enemigos derrotados: 500"
Filled describe(const Challenge& challenge, ChallengeRule rule);
