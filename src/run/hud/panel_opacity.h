#pragma once

// Panels become transparent while creatures are behind them.

#include "run/hud/layout.h"

struct Run;

enum class Behind : uint8_t { players, players_and_bosses, anybody };  // who makes it transparent
// The opacity of a panel: 1 while nobody is near it, at least `least`.
float panel_opacity(const Run& run, const HudLayout& layout, const Rect& panel, Behind who,
                    float least = 0.35f);
