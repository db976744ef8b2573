#pragma once

// Layout of the HUD: without overlaps, within the safe area, on any screen, and never over the
// creature in the middle.

#include <algorithm>
#include <array>

#include "content/enum_array.h"
#include "engine/text.h"
#include "engine/window.h"

struct Run;

// Places of the round buttons, from the lower right corner upwards. Each keeps its place, whether
// the others are there or not.
enum class ThumbPlace : uint8_t { corner, second, third, inner };
constexpr int THUMB_PLACES = 4;

constexpr float GOALS_WIDTH = 300;      // of the panel with those of a challenge
constexpr float NOTE_DISTANCE = 28;     // from one under the clock to the next
constexpr float PICTURE_DISTANCE = 48;  // from one in a list to the next, where lists have no names
constexpr float MIN_HAND_LETTERS = 18;  // units: the smallest that are read on a phone

// All in HUD units. The HUD grows with the player's text size as far as there is room, and shrinks
// as a whole where there is too little.
struct HudLayout {
  float scale = 1;   // size of a HUD unit in interface units
  Vec2 size;         // of the screen
  bool low = false;  // little height: a small map, and lists beside it
  // On a phone, read at arm's length: large letters, and pictures in place of what is seldom read.
  bool in_hand = false;
  float letters(float usual) const { return in_hand ? std::max(usual, MIN_HAND_LETTERS) : usual; }
  bool lists_pictures() const { return low || in_hand; }

  Rect player, map, stats, items;  // on the left, downwards
  Rect clock, note;                // in the middle
  Rect judgment, giant;            // below them; zero width while there are none
  Rect line, title;                // messages, below all that; never both
  Rect pause, counters;            // at the right
  Rect goals;                      // of a challenge, below them
  Rect boosts;                     // boosts so far, below them
  std::array<Rect, 3> team;        // one for each creature, in team mode
  EnumArray<ThumbPlace, Rect, THUMB_PLACES> thumb;
  Rect slot;            // the first one of the moves
  float next_slot = 0;  // from one to the next
  Rect frames;          // the frame rate
  Rect free;            // the area for pointers

  Rect place_of_slot(int i) const { return slot.moved({float(i) * next_slot, 0}); }
};

HudLayout lay_out(const Run& run);
// Letters are fitted to their grid at the size in which they come to the screen.
float width_on_hud(const HudLayout& layout, TextStyle style, std::string_view text);
Vec2 on_hud(const HudLayout& layout, const Run& run, Vec2 at);  // a point of the world
