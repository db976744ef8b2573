#pragma once

// What the buttons of a gamepad do. Players exchange them as they like; screens ask for an action,
// never for a button.

#include <optional>
#include <string_view>

#include "engine/event.h"
#include "engine/ui/control.h"
#include "kit/pad_pictures.h"

// In the order of the settings page.
enum class PadAction : uint8_t {
  prev,
  next,
  pause,
  confirm,
  cancel,
  reroll,
  ban,
  swap,
  crestmove,
  bulkform,
  slot1,
  slot2,
  slot3,
  slot4,
  slot5,
  slot6
};
constexpr int pad_actions = 16;

std::string_view caption_of(PadAction action);  // to be translated
std::string_view caption_of(PadLayout layout);
PadLayout pad_layout();

int button_of(PadAction action);
std::optional<PadAction> action_of(int button);
inline bool presses(const Event& event, PadAction action) {
  return event.kind == EventKind::pad_down && event.button == button_of(action);
}

// The action that had the button gets the one that `action` had.
void bind_button(PadAction action, int button);
void reset_buttons(PadLayout layout);  // as this layout has them

// The button as it looks on the player's pad.
inline const Picture& picture_of(PadAction action) {
  return pad_picture(button_of(action), pad_layout());
}

// What a key, a button or the phone's way back means on a menu.
Press menu_press(const Event& event);
inline bool is_back(const Event& event) {
  return !event.repeat && menu_press(event) == Press::cancel;
}
