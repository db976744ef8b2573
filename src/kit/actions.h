#pragma once

// Everything that players ask for with keys and gamepad buttons. Screens ask an event whether it
// means their action, never for a key or a button; one press can mean several.

#include <optional>
#include <string>
#include <string_view>

#include "engine/event.h"
#include "engine/ui/control.h"
#include "kit/pad_pictures.h"

enum class Action : uint8_t {
  // Players exchange the buttons of these as they like: in the order of the settings page.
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
  slot6,
  // The others are the same for everyone.
  left,
  right,
  up,
  down,
  nearer,
  farther
};
constexpr int PAD_ACTIONS = int(Action::slot6) + 1, ALL_ACTIONS = int(Action::farther) + 1;

// Pressed just now. The phone's way back pauses and cancels.
bool asks_for(const Event& event, Action action);
// Whether the key or button is one of the action's, also when it is let go.
bool means(const Event& event, Action action);

std::string_view caption_of(Action action);  // of the first ones, to be translated
std::string key_name(Action action);         // as it is printed on this keyboard

int button_of(Action action);
std::optional<Action> action_of(int button);
// The action that had the button gets the one that `action` had.
void bind_button(Action action, int button);

std::string_view caption_of(PadLayout layout);
PadLayout pad_layout();
void reset_buttons(PadLayout layout);  // as this layout has them

// The button as it looks on the player's pad.
inline const Picture& picture_of(Action action) {
  return pad_picture(button_of(action), pad_layout());
}

// What a key, a button or the phone's way back means on a menu.
Press menu_press(const Event& event);
inline bool is_back(const Event& event) {
  return !event.repeat && menu_press(event) == Press::cancel;
}
