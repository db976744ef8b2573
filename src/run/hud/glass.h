#pragma once

// Panels turn to glass where somebody fights behind them.

#include "run/hud/layout.h"

struct Run;

enum class Behind : uint8_t { leaders, anybody };  // the player and bosses, or all others, too
// How much of a panel is left: 1 while nobody is near it, and never less than `least`.
float glass(const Run& run, const HudLayout& layout, const Rect& panel, Behind who,
            float least = 0.35f);
