/*
 * Builds the tab for touch and gamepad controls, with a preview beside the list that follows the
 * scrolling. The touch settings come first, then a block of gamepad rows whose position tells
 * Beside which preview to show. The gamepad rows share one optional action, owned by the caller,
 * that names the row waiting for a button. Pressing a row sets or clears it and refreshes the
 * menus, and focusing a row points the gamepad preview at its action.
 */
#include "engine/ui/ui.h"
#include "kit/options.h"
#include "kit/panes.h"
#include "menu/settings/previews.h"
#include "menu/settings/rows.h"
#include "menu/settings/tabs.h"

namespace {

void thumbs(Control& list) {
  section(list, "set_monitor", "En móvil o tableta");
  note(list,
       "Pon el dedo en cualquier parte y arrástralo para moverte: el joystick aparece donde tocas. "
       "Toca un movimiento abajo para cambiar a él y el botón de arriba a la derecha para pausar. "
       "Juega en horizontal.");
  value_tabs(setting(list, "Lado del botón de acción",
                     "Dónde aparece el botón dorado de acción (recoger, comerciar, lanzar Esfera "
                     "Vorla…), a media altura."),
             {"Derecha", "Izquierda"}, &SettingsRecord::action_side);
  value_tabs(setting(list, "Tamaño del joystick", "Cuánto tienes que arrastrar el dedo."),
             {"Pequeño", "Mediano", "Grande"}, &SettingsRecord::stick);
  yes_or_no(setting(list, "Joystick fijo",
                    "El joystick se queda siempre abajo a la izquierda en vez de aparecer donde "
                    "tocas."),
            &SettingsRecord::stick_fixed)
      .least(64, 48)
      .key("stick_fixed");
  yes_or_no(setting(list, "Apuntado manual",
                    "Apunta tú mismo: stick derecho del mando, el ratón o un segundo dedo "
                    "arrastrando en la mitad derecha de la pantalla. Si no apuntas, el juego "
                    "apunta solo."),
            &SettingsRecord::manual_aim)
      .least(64, 48)
      .key("manual_aim");
}

// Gamepad layouts, each shown by its left, lower and right buttons.
void pads(Control& list, std::optional<Action>& waiting) {
  Control& kinds = setting(list, "Tipo de mando",
                           "Cambia los nombres de los botones y restablece la asignación.");
  for (int i = 0; i < PAD_LAYOUT_COUNT; ++i) {
    PadLayout layout = PadLayout(i);
    // A change of layout resets the whole assignment, so a row still waiting for a button is
    // released first. The layout is copied because it belongs to this pass of the loop.
    Control& one = button(kinds, std::string(caption_of(layout)), [&waiting, layout] {
      waiting.reset();
      reset_buttons(layout);
    });
    one.look(layout == pad_layout() ? theme().main_button : theme().button)
        .size(18)
        .least(0, 48)
        .key("pad" + std::to_string(i));
  }
}

void buttons(Control& list, std::optional<Action>& waiting, PadPreview& preview) {
  for (int i = 0; i < PAD_ACTIONS; ++i) {
    Action action = Action(i);
    Control& place = setting(list, std::string(caption_of(action)));
    // Actions without a key get no keyboard prompt, and their row shows the gamepad button alone.
    if (!key_name(action).empty())
      button_prompt(stack(place).least(90, 0).anchor(FILL, 0.5f), InputDevice::keys, action, 24);
    auto press = [&, action] {
      // A second press on the waiting row cancels it, while a press on another row moves the wait
      // there, so at most one row waits at a time.
      if (waiting == action)
        waiting.reset();
      else
        waiting = action;
      preview.point_at(action);  // touch doesn't focus it first
      refresh_menus();
    };
    // The look is chosen while the row is built, which is why a press has to refresh the menus
    // before the prompt can appear or go away.
    Control& one = waiting == action
                       ? button(place, "Pulsa un botón…", press).look(theme().main_button)
                       : button(place, picture_of(action), 48, press);
    one.least(216, 60).key("button" + std::to_string(i)).on_focus([&preview, action] {
      preview.point_at(action);
    });
  }
  button(stack(list), "Restablecer asignación",
         [&waiting] {
           waiting.reset();
           reset_buttons(pad_layout());
         })
      .least(300, 52)
      .anchor(0.5f, 0)
      .key("reset");
}

// Shows the gamepad preview while the gamepad settings are in view, otherwise the phone.
struct Beside : Control {
  // fill_controls() must set all four before the first step, which uses them without a test for
  // null.
  Control *phone = nullptr, *pad = nullptr, *pad_rows = nullptr, *list = nullptr;

  void step(float) override {
    // The gamepad takes over once its rows begin above the middle of the list. In a list from 100
    // to 700 the middle is 400, so rows starting at 380 show the gamepad and rows starting at 420
    // show the phone.
    bool pads = pad_rows->rect().y < list->rect().centre().y;
    // If the gamepad is wanted and not hidden, or unwanted and hidden, the two values differ and
    // nothing needs to change.
    if (pads != pad->is_hidden()) return;
    phone->show(!pads);
    pad->show(pads);
  }
};

}  // namespace

void fill_controls(Control& body, std::optional<Action>& waiting) {
  SettingsBody all = settings_body(body);
  Beside& beside = all.beside.add<Beside>();
  PadPreview& preview = beside.add<PadPreview>();
  beside.phone = &beside.add<PhonePreview>(true);
  // One preview starts hidden, because step() swaps the two by looking at the gamepad alone.
  beside.pad = &preview.hide();
  beside.list = &all.list;
  thumbs(all.list);
  beside.pad_rows = &column(all.list, 8);
  section(*beside.pad_rows, "set_pad", "Mando");
  note(*beside.pad_rows,
       "Stick izquierdo o cruceta: moverte y navegar por los menús. Pulsa un botón de la lista y "
       "luego el botón del mando que quieras asignarle.");
  // These rows have a filler of their own, so they can be built again with the current layout and
  // waiting action while the headings above stay.
  column(*beside.pad_rows, 8).filled_by([&waiting, &preview](Control& in) {
    pads(in, waiting);
    buttons(in, waiting, preview);
  });
}
