/*
 * Maps gamepad buttons to actions, as the player has bound them in the save. Lookups read the save
 * each time and fall back to the usual button of the current layout, so an empty or partly filled
 * map works. Changes take a copy of the whole mapping, edit it and write all of it back. Menus go
 * through the same lookup, so accepting and cancelling follow the player's bindings.
 */
#include "kit/pads.h"

#include <SDL_gamecontroller.h>

#include <algorithm>
#include <array>
#include <string>

#include "engine/ui/ui.h"
#include "progress/save.h"

namespace {

// Rows are looked up by the number of the action, so they must stay in the order of `PadAction`.
// Bindings are saved under `id`; after renaming one, its saved button is no longer found and the
// usual one applies.
struct ActionRow {
  const char* id;  // in the save
  std::string_view caption;
  int button;
};
constexpr ActionRow ACTIONS[pad_actions] = {
    {"prev", "Movimiento anterior", SDL_CONTROLLER_BUTTON_LEFTSHOULDER},
    {"next", "Movimiento siguiente", SDL_CONTROLLER_BUTTON_RIGHTSHOULDER},
    {"pause", "Pausa", SDL_CONTROLLER_BUTTON_START},
    {"confirm", "Aceptar / elegir", SDL_CONTROLLER_BUTTON_A},
    {"cancel", "Atrás / cancelar", SDL_CONTROLLER_BUTTON_B},
    {"reroll", "Relanzar cartas", SDL_CONTROLLER_BUTTON_Y},
    {"ban", "Vetar carta", SDL_CONTROLLER_BUTTON_X},
    {"swap", "Cambiar Vorlan (Modo Equipo)", SDL_CONTROLLER_BUTTON_RIGHTSTICK},
    {"crestmove", "Movimiento Crest", SDL_CONTROLLER_BUTTON_LEFTSTICK},
    {"bulkform", "Bulkform", SDL_CONTROLLER_BUTTON_BACK},
    {"slot1", "Elegir movimiento 1", SDL_CONTROLLER_BUTTON_DPAD_UP},
    {"slot2", "Elegir movimiento 2", SDL_CONTROLLER_BUTTON_DPAD_RIGHT},
    {"slot3", "Elegir movimiento 3", SDL_CONTROLLER_BUTTON_DPAD_DOWN},
    {"slot4", "Elegir movimiento 4", SDL_CONTROLLER_BUTTON_DPAD_LEFT},
    {"slot5", "Elegir movimiento 5", SDL_CONTROLLER_BUTTON_MISC1},
    {"slot6", "Elegir movimiento 6", SDL_CONTROLLER_BUTTON_TOUCHPAD}};

using Buttons = std::array<int, pad_actions>;

// Pads with swapped letters have "A" at the right: there it still accepts.
int usual_button(PadAction action, PadLayout layout) {
  bool swapped = layout == PadLayout::swapped_letters;
  if (swapped && action == PadAction::confirm)
    action = PadAction::cancel;
  else if (swapped && action == PadAction::cancel)
    action = PadAction::confirm;
  return ACTIONS[int(action)].button;
}

Buttons present_buttons() {
  Buttons buttons;
  for (int i = 0; i < pad_actions; ++i) buttons[size_t(i)] = button_of(PadAction(i));
  return buttons;
}

// A save from elsewhere may give one button to two actions. The later one gets a free button.
void part_doubles(Buttons& buttons) {
  for (auto at = buttons.begin(); at != buttons.end(); ++at) {
    // Looks only at the actions before this one, so the first to have a button keeps it.
    if (std::find(buttons.begin(), at, *at) == at) continue;
    // There is always a free one: the rows name as many different buttons as there are actions,
    // and two actions that share a button leave at least one of those over.
    auto is_free = [&](const ActionRow& row) {
      return std::find(buttons.begin(), buttons.end(), row.button) == buttons.end();
    };
    *at = std::find_if(std::begin(ACTIONS), std::end(ACTIONS), is_free)->button;
  }
}

void keep(const Buttons& buttons) {
  auto& kept = change_save().settings.padmap;
  // Clearing also drops ids that no action uses. `buttons` must be complete by now, as it can't be
  // read from the save afterwards.
  kept.clear();
  for (int i = 0; i < pad_actions; ++i) kept[ACTIONS[i].id] = buttons[size_t(i)];
}

}  // namespace

std::string_view caption_of(PadAction action) {
  return ACTIONS[int(action)].caption;
}

std::string_view caption_of(PadLayout layout) {
  constexpr std::string_view CAPTIONS[pad_layouts] = {"Xbox", "PlayStation", "Letras cambiadas"};
  return CAPTIONS[int(layout)];
}

PadLayout pad_layout() {
  return PadLayout(saved().settings.pad);
}

int button_of(PadAction action) {
  const auto& kept = saved().settings.padmap;
  auto found = kept.find(ACTIONS[int(action)].id);
  // Numbers that SDL doesn't know count as not bound, and the usual button takes their place.
  bool known =
      found != kept.end() && found->second >= 0 && found->second < SDL_CONTROLLER_BUTTON_MAX;
  return known ? found->second : usual_button(action, pad_layout());
}

std::optional<PadAction> action_of(int button) {
  // If a save gives one button to two actions, the earlier action wins.
  for (int i = 0; i < pad_actions; ++i)
    if (button_of(PadAction(i)) == button) return PadAction(i);
  return {};
}

void bind_button(PadAction action, int button) {
  Buttons buttons = present_buttons();
  // Needed before the exchange below, which expects one action per button; otherwise several
  // actions could end up with the same one.
  part_doubles(buttons);
  int before = buttons[size_t(action)];
  // The action that had this button gets the old one in exchange. With accept on A and cancel on
  // B, binding accept to B moves cancel to A. Binding the button it already has changes nothing.
  std::replace(buttons.begin(), buttons.end(), button, before);
  buttons[size_t(action)] = button;
  keep(buttons);
}

void reset_buttons(PadLayout layout) {
  change_save().settings.pad = int(layout);
  Buttons buttons;
  // The layout is passed on because swapped letters exchange accept and cancel: accept then gets
  // SDL's B, the button at the right.
  for (int i = 0; i < pad_actions; ++i) buttons[size_t(i)] = usual_button(PadAction(i), layout);
  keep(buttons);
}

Press menu_press(const Event& event) {
  if (event.kind != EventKind::pad_down) return usual_press(event);
  // The player's own bindings come first, so they also win over the special cases below.
  if (event.button == button_of(PadAction::confirm)) return Press::accept;
  if (event.button == button_of(PadAction::cancel)) return Press::cancel;
  switch (event.button) {
    case SDL_CONTROLLER_BUTTON_BACK:
      // Cancels only while no action is bound to it. By default one is, and the menu then ignores
      // the button.
      return action_of(event.button) ? Press::none : Press::cancel;
    case SDL_CONTROLLER_BUTTON_A:
    case SDL_CONTROLLER_BUTTON_B:
      return Press::none;  // they mean something else now
    default:
      return usual_press(event);
  }
}
