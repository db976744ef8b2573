/*
 * Works out the player's device from input events and remembers the last one passed to use_tool().
 */
#include "kit/tool.h"

#include <cmath>

#include "engine/ui/ui.h"
#include "engine/window.h"

// Ignores small movements of sticks and the mouse, which happen by accident.
std::optional<Tool> tool_of(const Event& event) {
  switch (event.kind) {
    case EventKind::touch_down:
    case EventKind::touch_cancel:
    case EventKind::back:
      return Tool::finger;
    case EventKind::key_down:
    case EventKind::mouse_down:
      return Tool::keys;
    case EventKind::pad_axis:
      if (std::abs(event.value) < 0.5f) return {};
      return Tool::pad;
    case EventKind::pad_down:
      return Tool::pad;
    default:
      return {};
  }
}

namespace {
std::optional<Tool> used;
}  // namespace

void use_tool(Tool tool) {
  // Compared before `used` changes, since afterwards both would be equal. Menus refresh only on a
  // real switch.
  if (players_tool() != tool) refresh_menus();
  used = tool;
}

Tool players_tool() {
  // Before the first use, a touch screen decides.
  return used.value_or(has_touch() ? Tool::finger : Tool::keys);
}
