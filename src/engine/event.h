#pragma once

// Input and system events. Each is offered to its possible handlers in order until one of them
// handles it.

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths.h"

enum class EventKind {
  key_down,
  key_up,
  text,
  composing,  // text that an input method is still composing; empty when it has finished
  touch_down,
  touch_move,
  touch_up,
  touch_cancel,
  mouse_down,
  mouse_up,
  mouse_move,
  wheel,
  pad_down,
  pad_up,
  pad_axis,
  pad_added,
  pad_removed,
  back,        // the phone's back button or gesture
  resized,     // size, shape or safe area
  focus_lost,  // release all held input
  focus_gained,
  covered,  // another screen was opened above this one: release everything, too
  background,
  foreground,
  graphics_lost,  // for `Gpu::forget`
  quit,
  reloaded,  // another window has ended, and its save was taken over: show everything anew
};

struct Event {
  EventKind kind = EventKind::back;
  int key = 0;     // SDL scancode: the place on the keyboard
  int letter = 0;  // SDL keycode: what is printed on it
  bool repeat = false;
  int finger = 0;   // touches: small numbers, free again after the touch
  Vec2 at, by;      // units; wheel: steps in `by`
  int pad = 0;      // small number of the gamepad, free again after it is removed
  int button = 0;   // SDL game controller button or axis; mouse: 1 left, 2 middle, 3 right
  float value = 0;  // axis, -1 to 1; triggers 0 to 1
  std::array<char, 32> text{};  // what was typed, UTF-8, ended by 0
};

// Triggers also count as buttons when pulled far enough. These numbers follow SDL's buttons.
constexpr int LEFT_TRIGGER = 100, RIGHT_TRIGGER = 101;

inline Event of_kind(EventKind kind) {
  Event event;
  event.kind = kind;
  return event;
}

// Scripted events for automated runs: "1.5 key_down W", "2 touch_down 300 500 finger 1", "2.2
// pad_axis 0 -0.8", one a line, in order of time in seconds.
struct TimedEvent {
  double time = 0;
  Event event;
};
struct WrittenEvents {
  std::vector<TimedEvent> events;
  std::string fault;  // names the line with the error; empty if there is none
};
WrittenEvents read_events(const std::string& text);
