#pragma once

// What the player's hands hold down just now: the keys and gamepads that steer.

#include <array>
#include <vector>

#include "engine/event.h"
#include "kit/tool.h"

struct Run;

struct HeldWay {
  int key;
  Vec2 way;
};

struct Hands {
  struct Pad {
    bool here = false;
    std::vector<HeldWay> arrows;
    Vec2 left, right;  // its sticks
  };
  std::vector<HeldWay> keys;
  std::array<Pad, 8> pads;
  Tool last = Tool::keys;  // used
};

void begin_hands(Run& run);  // some gamepads may be there already
// Sees every event, also those that others take: what is let go must never stay down.
void watch_hands(Run& run, const Event& event);
void let_go(Run& run);  // of everything, also on the screen

// Where the player wants to walk, and how fast: from 0 to 1 long.
Vec2 walking_wish(const Run& run);

constexpr int NO_PAD = -1;
int first_pad(const Hands& hands);
int partners_pad(const Run& run);  // the second one, in co-op
// One stick of a gamepad, from 0 to 1 long; nothing while it is hardly moved.
Vec2 pushed(Vec2 stick, float dead_zone);

// A finger or the left mouse button: what presses buttons on the screen.
inline bool is_press(const Event& event) {
  return event.kind == EventKind::touch_down ||
         (event.kind == EventKind::mouse_down && event.button == 1);
}
// The same with all keys and buttons.
inline bool is_any_press(const Event& event) {
  bool key = event.kind == EventKind::key_down && !event.repeat;
  return is_press(event) || key || event.kind == EventKind::pad_down ||
         event.kind == EventKind::back;
}
