/*
 * Keeps the latest event of each held control in one list: a new event first removes the entries
 * that it ends or replaces, and is then added if it begins something.
 */
#include "engine/held_input.h"

namespace {

std::vector<Event> held;

bool ends(const Event& event, const Event& before) {
  const bool same_control = before.pad == event.pad && before.button == event.button;
  switch (event.kind) {
    // A repeated press also ends the earlier one, so no key or button is listed twice.
    case EventKind::key_down:
    case EventKind::key_up:
      return before.kind == EventKind::key_down && before.key == event.key;
    case EventKind::pad_down:
    case EventKind::pad_up:
      return before.kind == EventKind::pad_down && same_control;
    case EventKind::pad_axis:
      return before.kind == EventKind::pad_axis && same_control;
    case EventKind::pad_removed:
      // Whatever is listed and isn't a key comes from a pad.
      return before.kind != EventKind::key_down && before.pad == event.pad;
    case EventKind::focus_lost:  // the next window hears when the keys are released
    case EventKind::background:
      return before.kind == EventKind::key_down;
    default:
      return false;
  }
}

}  // namespace

const std::vector<Event>& held_input() {
  return held;
}

void note_held_input(const Event& event) {
  std::erase_if(held, [&](const Event& before) { return ends(event, before); });
  const bool begins = event.kind == EventKind::key_down || event.kind == EventKind::pad_down ||
                      (event.kind == EventKind::pad_axis && event.value != 0);
  if (begins) held.push_back(event);
}
