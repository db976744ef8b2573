#pragma once

// The state of held keys and gamepad sticks, for steering.

#include <array>
#include <vector>

#include "engine/event.h"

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
};

void begin_hands(Run& run);  // picks up gamepads that are already connected
// Must see every event, also those handled elsewhere, so that no released key stays down.
void watch_hands(Run& run, const Event& event);
void let_go(Run& run);  // releases everything, including the virtual stick

// The movement input, with a length from 0 to 1.
Vec2 walking_wish(const Run& run);

constexpr int NO_PAD = -1;
int first_pad(const Hands& hands);
int partners_pad(const Run& run);  // the second gamepad, in co-op
// Applies the dead zone to a stick; the result has a length from 0 to 1.
Vec2 pushed(Vec2 stick, float dead_zone);

// A touch or left click.
inline bool is_press(const Event& event) {
  return event.kind == EventKind::touch_down ||
         (event.kind == EventKind::mouse_down && event.button == 1);
}
// A touch, click, key or gamepad button.
inline bool is_any_press(const Event& event) {
  bool key = event.kind == EventKind::key_down && !event.repeat;
  return is_press(event) || key || event.kind == EventKind::pad_down ||
         event.kind == EventKind::back;
}
