#pragma once

// The layout of the menu's two machines, in pixels from a machine's upper left corner. Unless noted
// otherwise, a position is a piece's own upper left corner. The pieces are painted from
// data/things/machines.txt into assets/machines; those that rotate are sheets with one frame for
// each angle, side by side.

#include <array>

#include "engine/maths.h"

// Drawn from back to front: stage, `slots`, each reel with its symbols and `reel_shade`,
// `reel_glass`, `to_right` and `to_left`, lamps, the contents of the tray, shaft, knob.
namespace slot_machine {

constexpr Vec2 SIZE{176, 170};

constexpr std::array<float, 3> REELS{26, 65, 104};  // their left edges
constexpr float REEL_TOP = 44, REEL_W = 36, REEL_H = 46;
constexpr float SYMBOL_X = 6, SYMBOL_Y = 55;  // a symbol that has stopped: `seed_ball`, 24 x 24
constexpr Vec2 REEL_GLASS{22, 40}, TO_RIGHT{20, 64}, TO_LEFT{136, 64};

// `lamp_on` and `lamp_off` are 3 x 3; `lamp_halo`, 7 x 7, begins two pixels before them.
constexpr std::array<Vec2, 44> LAMPS = [] {
  std::array<Vec2, 44> all{};
  size_t i = 0;
  for (float x = 16; x <= 142; x += 7)
    for (float y : {5.f, 29.f}) all[i++] = {x, y};
  for (float y : {12.f, 19.f, 26.f})
    for (float x : {15.f, 146.f}) all[i++] = {x, y};
  return all;
}();

constexpr Vec2 WORDS{81, 108};  // centre of its display, 86 x 12

// In the tray: `won_ball` (24 x 30), or ten beads (`bead_ball`, 13 x 13).
constexpr Vec2 PRIZE{69, 114}, FIRST_BEAD{30, 130};
constexpr float BEAD_STEP = 10;

// The knob goes down with the lever; the shaft fills what lies between it and the housing.
constexpr float KNOB_X = 152, KNOB_UP = 27, KNOB_DOWN = 75;
constexpr float SHAFT_X = 156, SHAFT_FOOT = 82;

// The stage behind it, centred: `stage_wall_night` ends at this row, and `stage_floor_night` begins
// there. The drapes stand at the edges of the view, 10 rows lower. The swags are repeated along its
// upper edge.
constexpr float STAGE_ROW = 155, DRAPE_FOOT = 10, SWAG_STEP = 61;

}  // namespace slot_machine

// Drawn from back to front: `capsules_normal`, `globe_normal`, the heap, `glass`, `dome_normal`,
// `dial`, the coin and the capsule. On Halloween the names end in `pumpkin`, and `dome_face`
// flickers on the dome.
namespace capsule_machine {

constexpr Vec2 SIZE{134, 174};

constexpr Vec2 GLOBE{67, 69};       // its middle
constexpr int TURN_FRAMES = 16;     // of a capsule in a whole turn, clockwise
constexpr float SMALL_SIZE = 13;    // `capsule_red`, in the globe
constexpr float FALLING_SIZE = 17;  // `dropped_red`
constexpr float LARGE_SIZE = 33;    // `rising_red`, `lid_red`, `bowl_red`
constexpr int RISING_FRAMES = 4;    // sizes, the last one full
constexpr int LID_FRAMES = 3;       // the lid's to the left, the bowl's to the right

constexpr Vec2 DIAL{55, 118};
constexpr float DIAL_SIZE = 23;
constexpr int DIAL_FRAMES = 8;  // half a turn: then it looks the same again

constexpr Vec2 SLOT{67, 114};    // the middle of where coins go in
constexpr Vec2 TRAY{67, 151};    // the middle of a capsule that has come to rest
constexpr float COIN_SIZE = 17;  // `coin`, `coin_gold`
constexpr float DISC_SIZE = 22;  // `disc_fire`, `disc_locked`
constexpr int FLIP_FRAMES = 5;   // of coins and discs, from the face to the edge
constexpr float FLIP_WIDTHS[FLIP_FRAMES] = {1, 0.82f, 0.56f, 0.3f, 0.12f};

// The room behind it, centred: `room_wall_normal` ends at this row, and `room_floor_normal` begins
// there. The pennants are repeated along the upper edge of the view.
constexpr float ROOM_ROW = 148, PENNANTS_STEP = 84;

}  // namespace capsule_machine
