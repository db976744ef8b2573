#pragma once

// The parts of the HUD, each in a source of its own.

#include "run/hud/hud.h"
#include "run/hud/layout.h"

void draw_player_panel(Canvas& canvas, const Run& run, const HudLayout& layout);
void draw_rim(Canvas& canvas, const Run& run, const HudLayout& layout);
void update_pointers(Hud& hud, float dt);
// Beside the pointer to it: its name at first, later how far it is and how long it stays.
Filled words_of(const Run& run, const Mark& mark, bool in_sight);
void draw_pointers(Canvas& canvas, const Run& run, const HudLayout& layout);
void draw_minimap(Canvas& canvas, const Run& run, const HudLayout& layout);
// The area that they currently fill.
Rect place_of_items(const Run& run, const HudLayout& layout);
Rect place_of_boosts(const Run& run, const HudLayout& layout);
// The place of the item or boost with this icon; zero width if it isn't shown.
Rect place_in_lists(const Run& run, const HudLayout& layout, const Icon& sign);
void draw_items(Canvas& canvas, const Run& run, const HudLayout& layout);
void draw_boosts(Canvas& canvas, const Run& run, const HudLayout& layout);
Rect place_of_boss_bar(const Run& run, const HudLayout& layout);
void draw_boss_bar(Canvas& canvas, const Run& run, const HudLayout& layout);
void draw_notes(Canvas& canvas, const Run& run, const HudLayout& layout);
void draw_clock(Canvas& canvas, const Run& run, const HudLayout& layout);
// Opacity of the clock, which becomes translucent when the player or a boss is behind it.
float clock_fade(const Run& run, const HudLayout& layout);
void draw_counters(Canvas& canvas, const Run& run, const HudLayout& layout);
float height_of_goals(const Run& run, const HudLayout& layout);  // 0 if there are none
void draw_goals(Canvas& canvas, const Run& run, const HudLayout& layout);
void draw_team(Canvas& canvas, const Run& run, const HudLayout& layout);
// A move's name in up to three lines; long ones get smaller letters.
struct MoveName {
  Rect r;
  float letters;
};
MoveName name_in_slot(const HudLayout& layout, const Rect& slot, std::string_view name);
void draw_slots(Canvas& canvas, const Run& run, const HudLayout& layout);

bool press_difficulty(Run& run, const HudLayout& layout, Vec2 at);  // shows an explanation
bool press_team(Run& run, const HudLayout& layout, Vec2 at);
bool press_slots(Run& run, const HudLayout& layout, Vec2 at);

// The hop of a display whose number has just changed, in units.
inline float hop(const Watched& number, float height = 2) {
  return number.since < 0.06f ? height : number.since < 0.12f ? height / 2 : 0;
}
