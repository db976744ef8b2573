#pragma once

// Where the parts of the HUD have their places: side by side within the safe area on the smallest
// phone as on the widest screen, and never over the creature in the middle.

#include <array>

#include "content/enum_array.h"
#include "engine/window.h"

struct Run;

// Round buttons lie where the right thumb rests, from the corner upwards. Each has its own place,
// whether the others are there or not.
enum class ThumbPlace : uint8_t { corner, second, third, inner };
constexpr int THUMB_PLACES = 4;

constexpr float GOAL_HEIGHT = 36;  // of one that a challenge has
constexpr float NEXT_NOTE = 28;    // from one under the clock to the next

// All in units of the HUD. It grows with the player's letters as far as the screen has room, and
// shrinks as one where there is too little.
struct HudLayout {
  float scale = 1;   // the interface's units in one of them
  Vec2 size;         // of the screen
  bool low = false;  // little height: lists show pictures without names

  Rect player, map, stats, items;  // on the left, downwards
  Rect clock, note;                // in the middle
  Rect judgment, giant;            // below them, while there are such; else without width
  Rect line, title;                // what is told, below all that; never both
  Rect pause, counters;            // at the right
  Rect goals;                      // of a challenge, below them
  Rect boosts;                     // what the creature gained, below them
  std::array<Rect, 3> team;        // one for each creature, in team mode
  EnumArray<ThumbPlace, Rect, THUMB_PLACES> thumb;
  Rect slot;            // the first one of the moves
  float next_slot = 0;  // from one to the next
  Rect frames;          // how many a second
  Rect free;            // within it, pointers are seen well

  Rect place_of_slot(int i) const { return slot.moved({float(i) * next_slot, 0}); }
};

HudLayout lay_out(const Run& run);
Vec2 on_hud(const HudLayout& layout, const Run& run, Vec2 at);  // a point of the world
