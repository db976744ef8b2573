/*
 * Drains SDL's queue once per call of window_events and turns each event it knows into events of
 * the game, in order; `add` picks the converter and ignores other types. Fingers and gamepads keep
 * their slot number from the first event to the last, and later events look it up, so those from
 * an unknown device are dropped. Finger places, pulled triggers and the time of the last focus
 * persist between calls. Losing the focus or going to the background cancels open touches first,
 * so that no finger stays down.
 */
#include <SDL.h>

#include <cstring>
#include <optional>

#include "engine/window.h"

// Converts SDL events to events of the game, with positions in units, and small ids for fingers and
// gamepads.

namespace {

// Maps ids to the first free slot, so that they stay small.
template <class T, size_t N>
struct Slots {
  std::array<std::optional<T>, N> used;

  // An empty slot never equals a value, so free slots don't match.
  int find(const T& what) const {
    for (size_t i = 0; i < N; ++i)
      if (used[i] == what) return int(i);
    return -1;
  }
  // Adding a known value gives its old slot again. The result is -1 when all slots are taken,
  // which callers have to check before using it as an index.
  int add(const T& what) {
    if (int known = find(what); known >= 0) return known;
    for (size_t i = 0; i < N; ++i) {
      if (used[i]) continue;
      used[i] = what;
      return int(i);
    }
    return -1;
  }
};
Slots<SDL_FingerID, 10> fingers;
// The last position by slot, in units. A move is measured from it, and a cancelled touch ends
// there.
std::array<Vec2, 10> finger_places;
Slots<SDL_GameController*, 8> pads;
// By gamepad slot, then left (0) or right (1) trigger.
std::array<std::array<bool, 2>, 8> pulled_triggers{};
Uint32 focused_at = 0;  // ms

// Mouse positions are in points, which can be larger than pixels.
Vec2 units(int x, int y) {
  // Scales by the share of the window: x = 640 in a window 1280 points wide is 800 in a view of
  // 1600 units. As there is no offset, this also suits the relative motion in add_mouse.
  int w = 0, h = 0;
  SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &w, &h);
  Vec2 size = view().size();
  return {float(x) * size.x / float(std::max(w, 1)), float(y) * size.y / float(std::max(h, 1))};
}

// A key that is held while the focus comes back from another window is reported as pressed anew: by
// its next repetition, or already while that window closes.
bool repeats(const SDL_KeyboardEvent& key) {
  constexpr Uint32 LONGEST_REPETITION = 150;  // ms
  // With the focus back at 5000 ms, a key at 5100 counts as repeated and one at 5150 as new.
  return key.repeat || !key.windowID || key.timestamp - focused_at < LONGEST_REPETITION;
}

void add_key(std::vector<Event>& events, const SDL_KeyboardEvent& from) {
  bool down = from.type == SDL_KEYDOWN;
  if (from.keysym.scancode == SDL_SCANCODE_AC_BACK) {
    // The back button is a single event: its repetitions and its release are swallowed.
    if (down && !from.repeat) events.push_back(of_kind(EventKind::back));
    return;
  }
  Event event = of_kind(down ? EventKind::key_down : EventKind::key_up);
  event.key = from.keysym.scancode;
  event.letter = from.keysym.sym;
  event.repeat = down && repeats(from);
  events.push_back(event);
}

void add_finger(std::vector<Event>& events, const SDL_TouchFingerEvent& from) {
  int finger =
      from.type == SDL_FINGERDOWN ? fingers.add(from.fingerId) : fingers.find(from.fingerId);
  // Drops an eleventh finger, and the remaining moves and release of a finger whose touch was
  // cancelled.
  if (finger < 0) return;
  Event event = of_kind(from.type == SDL_FINGERDOWN ? EventKind::touch_down
                        : from.type == SDL_FINGERUP ? EventKind::touch_up
                                                    : EventKind::touch_move);
  Vec2 size = view().size();
  Vec2& place = finger_places[size_t(finger)];
  event.finger = finger;
  event.at = {from.x * size.x, from.y * size.y};
  // On touch_down the stored place belongs to an earlier finger in this slot, so there is no
  // distance to report.
  if (event.kind != EventKind::touch_down) event.by = event.at - place;
  place = event.at;
  // Frees the number for the next finger; `place` stays valid because it lies in a separate array.
  if (event.kind == EventKind::touch_up) fingers.used[size_t(finger)].reset();
  events.push_back(event);
}

void cancel_touches(std::vector<Event>& events) {
  for (size_t i = 0; i < fingers.used.size(); ++i) {
    if (!fingers.used[i]) continue;
    Event event = of_kind(EventKind::touch_cancel);
    event.finger = int(i);
    event.at = finger_places[i];
    events.push_back(event);
    // Later moves of this finger find no slot and are ignored until it touches anew.
    fingers.used[i].reset();
  }
}

void add_mouse(std::vector<Event>& events, const SDL_Event& from) {
  Event event;
  if (from.type == SDL_MOUSEMOTION) {
    event.kind = EventKind::mouse_move;
    event.at = units(from.motion.x, from.motion.y);
    event.by = units(from.motion.xrel, from.motion.yrel);
  } else {
    event.kind = from.type == SDL_MOUSEBUTTONDOWN ? EventKind::mouse_down : EventKind::mouse_up;
    event.at = units(from.button.x, from.button.y);
    event.button = from.button.button;
  }
  events.push_back(event);
}

void add_wheel(std::vector<Event>& events, const SDL_MouseWheelEvent& from) {
  Event event = of_kind(EventKind::wheel);
  event.at = units(from.mouseX, from.mouseY);
  // Flipped means that the system has reversed the scrolling; the factor -1 turns it back.
  event.by =
      Vec2{from.preciseX, from.preciseY} * (from.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1);
  events.push_back(event);
}

void add_text(std::vector<Event>& events, EventKind kind, const char* text) {
  Event event = of_kind(kind);
  // Longer text is cut to leave the last byte for the closing zero.
  std::memcpy(event.text.data(), text, strnlen(text, event.text.size() - 1));
  events.push_back(event);
}

// Converts a trigger to a button with hysteresis, so that a trembling finger presses it once.
void add_trigger(std::vector<Event>& events, const Event& axis) {
  constexpr float PRESS_THRESHOLD = 0.7f, RELEASE_THRESHOLD = 0.5f;
  // The axes before the triggers belong to the sticks and never act as buttons.
  if (axis.button < SDL_CONTROLLER_AXIS_TRIGGERLEFT) return;
  bool right = axis.button == SDL_CONTROLLER_AXIS_TRIGGERRIGHT;
  bool& pulled = pulled_triggers[size_t(axis.pad)][right];
  // At 0.6 a pulled trigger stays pulled and a released one stays released; only going above 0.7
  // or down to 0.5 changes it.
  bool pulls = axis.value > (pulled ? RELEASE_THRESHOLD : PRESS_THRESHOLD);
  if (pulls == pulled) return;
  pulled = pulls;
  Event event = of_kind(pulled ? EventKind::pad_down : EventKind::pad_up);
  event.pad = axis.pad;
  event.button = right ? RIGHT_TRIGGER : LEFT_TRIGGER;
  events.push_back(event);
}

void add_pad(std::vector<Event>& events, const SDL_Event& from) {
  if (from.type == SDL_CONTROLLERDEVICEADDED) {
    // For an added device `which` is an index, while the other events carry an instance id.
    // Opening a gamepad that is already open returns the same pointer and counts one more
    // reference.
    SDL_GameController* pad = SDL_GameControllerOpen(from.cdevice.which);
    if (!pad) return;
    // Has to be asked before `add`, after which the gamepad would always be known.
    bool known = pads.find(pad) >= 0;
    Event event = of_kind(EventKind::pad_added);
    event.pad = pads.add(pad);
    // Gives back the extra reference of a known gamepad, or closes one for which no slot is left.
    if (known || event.pad < 0) return SDL_GameControllerClose(pad);
    return events.push_back(event);
  }
  // All other gamepad events have the same layout at the start.
  SDL_GameController* pad = SDL_GameControllerFromInstanceID(from.cdevice.which);
  Event event;
  event.pad = pad ? pads.find(pad) : -1;
  if (event.pad < 0) return;
  if (from.type == SDL_CONTROLLERDEVICEREMOVED) {
    event.kind = EventKind::pad_removed;
    SDL_GameControllerClose(pad);
    pads.used[size_t(event.pad)].reset();
    // Otherwise the next gamepad in this slot would start with a trigger pulled and miss its first
    // press.
    pulled_triggers[size_t(event.pad)] = {};
  } else if (from.type == SDL_CONTROLLERAXISMOTION) {
    event.kind = EventKind::pad_axis;
    event.button = from.caxis.axis;
    // The lowest value, -32768, would give slightly less than -1.
    event.value = std::max(float(from.caxis.value) / 32767, -1.f);
    // The button event made from a trigger comes before the axis event that caused it.
    add_trigger(events, event);
  } else {
    event.kind = from.type == SDL_CONTROLLERBUTTONDOWN ? EventKind::pad_down : EventKind::pad_up;
    event.button = from.cbutton.button;
  }
  events.push_back(event);
}

void add_window(std::vector<Event>& events, const SDL_WindowEvent& from) {
  switch (from.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
    case SDL_WINDOWEVENT_DISPLAY_CHANGED:
      // Measured before the event is added, so the view is already right when the game handles it.
      // Positions of later events in the queue use the new size too.
      measure_window();
      events.push_back(of_kind(EventKind::resized));
      break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      cancel_touches(events);
      events.push_back(of_kind(EventKind::focus_lost));
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      // SDL's own event time, as `repeats` compares it with the time of key events.
      focused_at = from.timestamp;
      events.push_back(of_kind(EventKind::focus_gained));
      break;
  }
}

void add(std::vector<Event>& events, const SDL_Event& from) {
  switch (from.type) {
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return add_key(events, from.key);
    case SDL_TEXTINPUT:
      return add_text(events, EventKind::text, from.text.text);
    case SDL_TEXTEDITING:
      return add_text(events, EventKind::composing, from.edit.text);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return add_finger(events, from.tfinger);
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      return add_mouse(events, from);
    case SDL_MOUSEWHEEL:
      return add_wheel(events, from.wheel);
    case SDL_CONTROLLERDEVICEADDED:
    case SDL_CONTROLLERDEVICEREMOVED:
    case SDL_CONTROLLERAXISMOTION:
    case SDL_CONTROLLERBUTTONDOWN:
    case SDL_CONTROLLERBUTTONUP:
      return add_pad(events, from);
    case SDL_WINDOWEVENT:
      return add_window(events, from.window);
    case SDL_USEREVENT:  // sent by the page when the system has cancelled its touches
      return cancel_touches(events);
    case SDL_APP_WILLENTERBACKGROUND:
      cancel_touches(events);
      return events.push_back(of_kind(EventKind::background));
    case SDL_APP_DIDENTERFOREGROUND:
      return events.push_back(of_kind(EventKind::foreground));
    case SDL_RENDER_DEVICE_RESET:
      return events.push_back(of_kind(EventKind::graphics_lost));
    case SDL_QUIT:
    case SDL_APP_TERMINATING:
      return events.push_back(of_kind(EventKind::quit));
  }
}

}  // namespace

std::vector<Event> window_events() {
  std::vector<Event> events;
  // Faster than SDL_PollEvent, which adds a sentinel event and reads the clock.
  SDL_PumpEvents();
  SDL_Event event;
  // Takes events without pumping again, so the loop ends once the queue is empty.
  while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0)
    add(events, event);
  return events;
}

// Sends no events for the devices it forgets. close_window calls it before SDL_Quit, as gamepads
// have to be closed while SDL still runs.
void forget_input_devices() {
  for (auto& pad : pads.used) {
    if (pad) SDL_GameControllerClose(*pad);
    pad.reset();
  }
  fingers = {};
}

// The number must be from 0 to 7, since it is used as an index unchecked.
bool has_pad(int pad) {
  return pads.used[size_t(pad)].has_value();
}
