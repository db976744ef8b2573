#pragma once

// The state of held keys and gamepad sticks, for steering.

#include <array>
#include <vector>

#include "engine/event.h"

struct Run;

struct HeldDirection {
  int key;
  Vec2 way;
};

constexpr int NO_PAD = -1;

struct InputState {
  struct Pad {
    bool connected = false;
    std::vector<HeldDirection> arrows;
    Vec2 left, right;  // its sticks
  };
  std::vector<HeldDirection> keys;
  std::array<Pad, 8> pads;
  // The second one that was connected. It stays the partner's while it or the first is lost, so
  // that both players find their own creature again.
  int second_pad = NO_PAD;
  // The last press that cards, the shop or the pause took, and the seconds since then.
  Event answer;
  float answer_t = INFINITY;
};

void begin_input(Run& run);  // with the gamepads that are connected and what is held already
// Must see every event, also those handled elsewhere, so that no released key stays down.
void track_input(Run& run, const Event& event);
void release_input(Run& run);  // releases everything, including the virtual stick
void update_input(Run& run, float dt);
// The second of two quick presses, of which the first one took a card or closed the pause: it isn't
// meant for the fight.
bool repeats_answer(const Run& run, const Event& event);

// The movement input, with a length from 0 to 1.
Vec2 walking_input(const Run& run);

int players_pad(const Run& run);
int partners_pad(const Run& run);  // the second gamepad, in co-op
// Applies the dead zone to a stick; the result has a length from 0 to 1.
Vec2 without_dead_zone(Vec2 stick, float dead_zone);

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
