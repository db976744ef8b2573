#pragma once

#include "engine/canvas.h"

struct Run;

// How white a hit makes a creature. With more, a crowd that is struck at once would lose its
// colours and faces.
constexpr float HIT_FLASH = 0.45f;

// Draws enemies with their health bars, and signs over healers, shielded ones and carriers of loot.
void draw_enemies(Canvas& canvas, const Run& run);

// Of a boss's health, over its head and above the moves.
Colour colour_of_boss_bar(const Run& run);
