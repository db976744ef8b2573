/*
 * Turns key and gamepad events into actions and keeps the player's gamepad bindings. A press goes
 * from `asks_for` to `means`, which looks keys up in the fixed table and buttons in the bindings
 * from the save, with the table as the fallback. Rebinding works on the whole set of buttons at
 * once: it is read into an array, changed there, and written back by `keep`. Keys are not stored
 * in the save.
 */
#include "kit/actions.h"

#include <SDL_gamecontroller.h>
#include <SDL_keyboard.h>

#include <algorithm>
#include <array>

#include "content/enum_array.h"
#include "engine/contains.h"
#include "engine/ui/ui.h"
#include "progress/save.h"

namespace {

// SDL numbers its buttons from 0, so a row with this matches none of them.
constexpr int NO_BUTTON = -1;

// Keys are identified by their position, not by what is printed on them, so that controls work with
// every keyboard layout. Only symbols such as + go by their print, unless that position has another
// action.
struct ActionRow {
  Action action;
  // The key in `pad_buttons`. If one is renamed, `button_of` no longer finds the player's choice
  // and falls back to the default.
  const char* id;  // in the save
  std::string_view caption;
  // The default; a button in the save goes before it.
  int button;
  // Unused places are 0, which `holds` skips. The first key is the one that `key_name` shows.
  std::array<int, 3> keys;
  int free_button = NO_BUTTON;      // also triggers it while no other action is bound to it
  std::array<int, 3> symbols = {};  // keys by their print
  // Also triggers it during play while only card actions are bound to it.
  int play_button = NO_BUTTON;
};
using enum Action;
// clang-format off
constexpr EnumArray<Action, ActionRow, ALL_ACTIONS> ACTIONS = {{
    {prev, "prev", "Movimiento anterior", SDL_CONTROLLER_BUTTON_LEFTSHOULDER,
     {SDL_SCANCODE_Q, SDL_SCANCODE_PAGEUP}},
    {next, "next", "Movimiento siguiente", SDL_CONTROLLER_BUTTON_RIGHTSHOULDER,
     {SDL_SCANCODE_E, SDL_SCANCODE_PAGEDOWN}},
    {pause, "pause", "Pausa", SDL_CONTROLLER_BUTTON_START, {SDL_SCANCODE_ESCAPE, SDL_SCANCODE_P},
     SDL_CONTROLLER_BUTTON_BACK},
    {confirm, "confirm", "Aceptar / elegir", SDL_CONTROLLER_BUTTON_A,
     {SDL_SCANCODE_RETURN, SDL_SCANCODE_KP_ENTER, SDL_SCANCODE_SPACE}},
    {cancel, "cancel", "Atrás / cancelar", SDL_CONTROLLER_BUTTON_B, {SDL_SCANCODE_X, SDL_SCANCODE_BACKSPACE}},
    {reroll, "reroll", "Relanzar cartas", SDL_CONTROLLER_BUTTON_Y, {SDL_SCANCODE_R}},
    {ban, "ban", "Vetar carta", SDL_CONTROLLER_BUTTON_X, {}},
    {swap, "swap", "Cambiar Vorlan (Modo Equipo)", SDL_CONTROLLER_BUTTON_RIGHTSTICK, {SDL_SCANCODE_TAB}},
    {super_move, "crestmove", "Movimiento Crest", SDL_CONTROLLER_BUTTON_LEFTSTICK, {SDL_SCANCODE_Z},
     RIGHT_TRIGGER, {}, SDL_CONTROLLER_BUTTON_Y},
    {giant_form, "bulkform", "Bulkform", SDL_CONTROLLER_BUTTON_BACK, {SDL_SCANCODE_C}, LEFT_TRIGGER, {},
     SDL_CONTROLLER_BUTTON_X},
    {slot1, "slot1", "Elegir movimiento 1", SDL_CONTROLLER_BUTTON_DPAD_UP, {SDL_SCANCODE_1}},
    {slot2, "slot2", "Elegir movimiento 2", SDL_CONTROLLER_BUTTON_DPAD_RIGHT, {SDL_SCANCODE_2}},
    {slot3, "slot3", "Elegir movimiento 3", SDL_CONTROLLER_BUTTON_DPAD_DOWN, {SDL_SCANCODE_3}},
    {slot4, "slot4", "Elegir movimiento 4", SDL_CONTROLLER_BUTTON_DPAD_LEFT, {SDL_SCANCODE_4}},
    {slot5, "slot5", "Elegir movimiento 5", SDL_CONTROLLER_BUTTON_MISC1, {SDL_SCANCODE_5}},
    {slot6, "slot6", "Elegir movimiento 6", SDL_CONTROLLER_BUTTON_TOUCHPAD, {SDL_SCANCODE_6}},
    {left, "", "", NO_BUTTON, {SDL_SCANCODE_A, SDL_SCANCODE_LEFT}, SDL_CONTROLLER_BUTTON_DPAD_LEFT},
    {right, "", "", NO_BUTTON, {SDL_SCANCODE_D, SDL_SCANCODE_RIGHT}, SDL_CONTROLLER_BUTTON_DPAD_RIGHT},
    {up, "", "", NO_BUTTON, {SDL_SCANCODE_W, SDL_SCANCODE_UP}, SDL_CONTROLLER_BUTTON_DPAD_UP},
    {down, "", "", NO_BUTTON, {SDL_SCANCODE_S, SDL_SCANCODE_DOWN}, SDL_CONTROLLER_BUTTON_DPAD_DOWN},
    {nearer, "", "", NO_BUTTON, {}, NO_BUTTON, {SDLK_PLUS, SDLK_EQUALS, SDLK_KP_PLUS}},
    {farther, "", "", NO_BUTTON, {}, NO_BUTTON, {SDLK_MINUS, SDLK_KP_MINUS}},
}};
// `row_of` takes the action's number as an index, so a row out of place would give an action the
// bindings of another.
static_assert(in_order(ACTIONS, &ActionRow::action));
// clang-format on

const ActionRow& row_of(Action action) {
  return ACTIONS[action];
}

// Shorter lists are filled up with 0. Without the first test, an event with key 0 would match
// every row that has an unused place.
bool holds(const std::array<int, 3>& keys, int key) {
  return key != 0 && contains(keys, key);
}

bool has_key(Action action, const Event& event) {
  auto by_position = [&](const ActionRow& row) { return holds(row.keys, event.key); };
  // A symbol counts only if no row at all claims the position. Where the key of `slot1` prints +,
  // it chooses the first move and doesn't zoom. The early return loses nothing, as the rows with
  // symbols have no keys by position.
  if (holds(row_of(action).symbols, event.letter))
    return std::none_of(std::begin(ACTIONS), std::end(ACTIONS), by_position);
  return by_position(row_of(action));
}

bool has_button(Action action, int button) {
  // The bound action comes first, and the extra buttons of the table count only as far as the
  // owner leaves room. By default Y belongs to `reroll`, so it also means `super_move`; once Y is
  // bound to `pause`, it means only that. Triggers can't be bound, so they have no owner and work
  // as free buttons at all times.
  std::optional<Action> owner = action_of(button);
  if (owner == action) return true;
  bool only_cards = !owner || owner == Action::reroll || owner == Action::ban;
  return (only_cards && row_of(action).play_button == button) ||
         (!owner && row_of(action).free_button == button);
}

using Buttons = std::array<int, PAD_ACTIONS>;

// Gamepads with swapped letters have "A" on the right, and it should still accept.
int usual_button(Action action, PadLayout layout) {
  // Both actions change places, so that no button appears twice among the defaults.
  bool swapped = layout == PadLayout::swapped_letters;
  if (swapped && action == Action::confirm)
    action = Action::cancel;
  else if (swapped && action == Action::cancel)
    action = Action::confirm;
  return row_of(action).button;
}

// The index is the action's number. Actions without a valid button in the save come with their
// default, so the array is always complete.
Buttons current_buttons() {
  Buttons buttons;
  for (int i = 0; i < PAD_ACTIONS; ++i) buttons[size_t(i)] = button_of(Action(i));
  return buttons;
}

// An edited save may bind one button to two actions. The later one gets a free button.
void separate_duplicates(Buttons& buttons) {
  // The first action with a button keeps it. If `prev` and `next` both have the left shoulder and
  // nothing has the right one, `next` gets the right one. A later step sees the buttons given out
  // by earlier ones.
  for (auto at = buttons.begin(); at != buttons.end(); ++at) {
    if (std::find(buttons.begin(), at, *at) == at) continue;
    // The search can't fail: the 16 rebindable rows have 16 different defaults, and while there is
    // a duplicate, at most 15 of them are taken.
    auto is_free = [&](const ActionRow& row) { return !contains(buttons, row.button); };
    *at = std::find_if(ACTIONS.begin(), ACTIONS.begin() + PAD_ACTIONS, is_free)->button;
  }
}

// Writes all the rebindable actions, also those that still have their default. From then on their
// buttons no longer follow the layout, until `reset_buttons` writes them anew.
void keep(const Buttons& buttons) {
  auto& kept = change_save().settings.pad_buttons;
  kept.clear();
  for (int i = 0; i < PAD_ACTIONS; ++i) kept[row_of(Action(i)).id] = buttons[size_t(i)];
  refresh_menus();
}

}  // namespace

bool asks_for(const Event& event, Action action) {
  // The back gesture has no key or button, so it is answered before the bindings are asked.
  if (event.kind == EventKind::back) return action == Action::pause || action == Action::cancel;
  bool pressed = event.kind == EventKind::key_down || event.kind == EventKind::pad_down;
  // Repeats of a held key are dropped here, as `means` lets them through.
  return pressed && !event.repeat && means(event, action);
}

bool means(const Event& event, Action action) {
  switch (event.kind) {
    case EventKind::key_down:
    case EventKind::key_up:
      return has_key(action, event);
    case EventKind::pad_down:
    case EventKind::pad_up:
      return has_button(action, event.button);
    default:
      return false;
  }
}

std::string key_name(Action action) {
  // Goes from the position to what this layout has there: the first key of `prev` is called "A" on
  // a French keyboard, not "Q". Actions without keys get an empty name.
  return SDL_GetKeyName(SDL_GetKeyFromScancode(SDL_Scancode(row_of(action).keys[0])));
}

std::string_view caption_of(Action action) {
  return row_of(action).caption;
}

std::string_view caption_of(PadLayout layout) {
  constexpr EnumArray<PadLayout, std::string_view, PAD_LAYOUT_COUNT> CAPTIONS = {
      "Xbox", "PlayStation", "Letras cambiadas"};
  return CAPTIONS[layout];
}

PadLayout pad_layout() {
  return PadLayout(saved().settings.pad_layout);
}

int button_of(Action action) {
  const auto& kept = saved().settings.pad_buttons;
  auto found = kept.find(row_of(action).id);
  // Numbers outside SDL's range, as in an edited save, count as missing.
  bool known =
      found != kept.end() && found->second >= 0 && found->second < SDL_CONTROLLER_BUTTON_MAX;
  return known ? found->second : usual_button(action, pad_layout());
}

// If the save gives a button to two actions, the first in the order of the enum is the owner. The
// fixed actions are never returned.
std::optional<Action> action_of(int button) {
  for (int i = 0; i < PAD_ACTIONS; ++i)
    if (button_of(Action(i)) == button) return Action(i);
  return {};
}

void bind_button(Action action, int button) {
  if (button >= SDL_CONTROLLER_BUTTON_MAX) return;  // triggers can't be rebound
  Buttons buttons = current_buttons();
  // Has to come before the swap, or two actions that share `button` would both receive the old
  // one.
  separate_duplicates(buttons);
  int before = buttons[size_t(action)];
  // With `pause` on Start and `reroll` on Y, binding `pause` to Y gives Start to `reroll`. If
  // nobody had the new button, nothing is replaced and the old one becomes free.
  std::replace(buttons.begin(), buttons.end(), button, before);
  buttons[size_t(action)] = button;
  keep(buttons);
}

void reset_buttons(PadLayout layout) {
  change_save().settings.pad_layout = int(layout);
  Buttons buttons;
  // Asks for the defaults directly, because `button_of` would still return the player's old
  // choices.
  for (int i = 0; i < PAD_ACTIONS; ++i) buttons[size_t(i)] = usual_button(Action(i), layout);
  keep(buttons);
}

Press menu_press(const Event& event) {
  if (event.kind != EventKind::pad_down) return usual_press(event);
  // The player's own bindings go before the fixed meanings below, so A and B reach the switch only
  // when they neither accept nor cancel.
  if (event.button == button_of(Action::confirm)) return Press::accept;
  if (event.button == button_of(Action::cancel)) return Press::cancel;
  switch (event.button) {
    case SDL_CONTROLLER_BUTTON_BACK:
      // By default `giant_form` has this button, so it cancels only after the player has left it
      // without an action.
      return action_of(event.button) ? Press::none : Press::cancel;
    case SDL_CONTROLLER_BUTTON_A:
    case SDL_CONTROLLER_BUTTON_B:
      return Press::none;  // they mean something else now
    default:
      return usual_press(event);
  }
}
