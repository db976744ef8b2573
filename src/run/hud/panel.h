#pragma once

// Drawing helpers for the HUD: dark panels, bars, and shared colours.

#include "engine/canvas.h"
#include "kit/actions.h"
#include "kit/colours.h"

constexpr Colour PANEL_LIGHT{0xdfe9f2}, PANEL_GOLD{0xe8c94f}, PANEL_GREY{0x6d7f91};
constexpr Colour HEALTHY = GREEN, HURT{0xffd33d}, IN_DANGER{0xff6b7a};
constexpr Colour EXPERIENCE = SKY, COINS = GOLD, TICKETS = VIOLET, SPHERES = CORAL;

constexpr double DANGER_SHARE = 0.25;  // of health: from there it is critical
Colour colour_of_health(double share);

void draw_panel(Canvas& canvas, const Rect& r, Colour border, float width = 2, float radius = 16);
void draw_row(Canvas& canvas, const Rect& r, Colour border);  // within a panel
void draw_pill(Canvas& canvas, const Rect& r, Colour fill, Colour border);
// Shares go from 0 to 1. `lost` is where the bar ended a moment ago; the difference is white.
void draw_bar(Canvas& canvas, const Rect& r, double share, Colour colour, double lost = 0);
void fill_bar(Canvas& canvas, const Rect& r, double share, Colour colour);  // without its frame

// The key or gamepad button of an action, if there is one.
void draw_key_hint(Canvas& canvas, Vec2 middle, Action action);

// Uses two lines of smaller letters where one is too short, because translated names are often
// longer.
void write_name(Canvas& canvas, const Rect& r, std::string_view name, float size,
                Align align = Align::left);
