#pragma once

// Input actions and their key and gamepad bindings. Screens ask an event for an action, never for a
// key or a button; one press can mean several actions.

#include <optional>
#include <string>
#include <string_view>

#include "engine/event.h"
#include "engine/ui/control.h"
#include "kit/pad_pictures.h"

enum class Action : uint8_t {
  // Players can rebind the buttons of these. They are in the order of the settings page.
  prev,
  next,
  pause,
  confirm,
  cancel,
  reroll,
  ban,
  swap,
  super_move,
  giant_form,
  slot1,
  slot2,
  slot3,
  slot4,
  slot5,
  slot6,
  // The bindings of these are fixed.
  left,
  right,
  up,
  down,
  nearer,
  farther
};
constexpr int PAD_ACTIONS = int(Action::slot6) + 1, ALL_ACTIONS = int(Action::farther) + 1;

// True in the event that presses it. The phone's back gesture pauses and cancels.
bool asks_for(const Event& event, Action action);
// True for presses and releases of the action's keys and buttons.
bool means(const Event& event, Action action);

std::string_view caption_of(Action action);  // only of the rebindable ones, to be translated
std::string key_name(Action action);         // as it is printed on this keyboard

int button_of(Action action);
std::optional<Action> action_of(int button);
// Swaps with the action that had the button.
void bind_button(Action action, int button);

std::string_view caption_of(PadLayout layout);
PadLayout pad_layout();
void reset_buttons(PadLayout layout);  // to the defaults of this layout

// The button as it looks on the player's pad.
inline const Picture& picture_of(Action action) {
  return pad_picture(button_of(action), pad_layout());
}

// What a key, a button or the phone's back gesture means on a menu.
Press menu_press(const Event& event);
inline bool is_back(const Event& event) {
  return !event.repeat && menu_press(event) == Press::cancel;
}
