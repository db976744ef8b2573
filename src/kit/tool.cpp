#include "kit/tool.h"

#include <cmath>

#include "engine/window.h"

// Sticks are never quite still, and a mouse moves when somebody bumps into the table.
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

Tool first_tool() {
  return has_touch() ? Tool::finger : Tool::keys;
}
