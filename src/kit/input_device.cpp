#include "kit/input_device.h"

#include <cmath>
#include <optional>

#include "engine/ui/ui.h"
#include "engine/window.h"

namespace {

std::optional<InputDevice> last;

// Nothing if it comes from none of them. Ignores small movements of sticks and the mouse, which
// happen by accident.
std::optional<InputDevice> device_of(const Event& event) {
  switch (event.kind) {
    case EventKind::touch_down:
    case EventKind::touch_cancel:
    case EventKind::back:
      return InputDevice::touch;
    case EventKind::key_down:
    case EventKind::mouse_down:
      return InputDevice::keys;
    case EventKind::pad_axis:
      if (std::abs(event.value) < 0.5f) return {};
      return InputDevice::pad;
    case EventKind::pad_down:
      return InputDevice::pad;
    default:
      return {};
  }
}

}  // namespace

InputDevice input_device() {
  return last.value_or(has_touch() ? InputDevice::touch : InputDevice::keys);
}

void use_input_device(InputDevice used) {
  if (input_device() != used) refresh_menus();
  last = used;
}

void note_input_device(const Event& event) {
  if (std::optional<InputDevice> device = device_of(event)) use_input_device(*device);
}
