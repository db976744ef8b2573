/*
 * Shows where the progress is kept and offers to copy, replace or erase it. Copying and pasting go
 * through the clipboard, which answers in a callback, while erasing runs at once. Pasting and
 * erasing meet in restart_with_save(), which takes the fault text of the attempt and the page to
 * open next. Both of them need a second press before they act.
 */
#include "engine/clipboard.h"
#include "kit/kit.h"
#include "kit/twice_pressed.h"
#include "menu/menu.h"
#include "menu/settings/rows.h"
#include "menu/settings/tabs.h"
#include "progress/save.h"

namespace {

Control& danger(Control& button) {
  Style style = theme().danger_button;
  style.fill = Colour(0x7a1a30);
  style.border = Colour(0xff9aa8);
  return button.look(style);
}

void copy_save(Menu& menu) {
  // The answer may come when the menu is already gone, so the callback holds a weak pointer to the
  // root control and tests it before touching the menu reference.
  copy_text(save_code(), [&menu, alive = menu.ui().root().weak_from_this()](bool copied) {
    if (copied && alive.lock()) menu.toast("Código copiado");
  });
}

void restart_with_save(Menu& menu, std::string_view fault, PageId next) {
  // An empty fault means success. Otherwise the text is shown and the current page stays, with
  // nothing restarted.
  if (!fault.empty()) return menu.toast(std::string(fault));
  apply_settings();
  GoalToasts::forget_left_over();
  menu.exits().restart(next);
}

void paste_save(Menu& menu) {
  paste_text([&menu, alive = menu.ui().root().weak_from_this()](std::optional<std::string> code) {
    // A clipboard without text is passed on as an empty code, so import_save() decides on that
    // case too.
    if (alive.lock()) restart_with_save(menu, import_save(code.value_or("")), PageId::settings);
  });
}

}  // namespace

void fill_account(Control& body, Menu& menu) {
  Control& list = settings_body(body).list;
  section(list, "set_card", "Cuenta");
  label(setting(list, "Tipo de cuenta"), "Local (este dispositivo)", 20).colour(GOLD_TEXT);
  label(setting(list, "Guardado"), "En este dispositivo", 20).colour(GOLD_TEXT);
  note(list,
       "Tu partida se guarda en este dispositivo. Para tenerla a salvo o pasarla a otro "
       "dispositivo: copia el código de guardado, pégalo en una nota de Google Keep, en Google "
       "Drive, en un correo o en un mensaje a ti mismo, y en el otro dispositivo usa «Pegar código "
       "de guardado».");

  section(list, "set_save", "Copia de seguridad");
  button(list, "Copiar código de guardado", [&menu] { copy_save(menu); })
      .look(theme().main_button)
      .least(0, 56)
      .key("copy");
  list.add<TwicePressed>("Pegar código de guardado",
                         "¿Reemplazar tu progreso actual? Pulsa otra vez",
                         [&menu] { paste_save(menu); })
      .look(theme().button)
      .least(0, 56)
      .key("paste");

  section(list, "set_warn", "Zona peligrosa");
  danger(list.add<TwicePressed>(
             "Borrar todo el progreso", "¿Seguro? Pulsa otra vez para borrar TODO",
             [&menu] { restart_with_save(menu, reset_save(), PageId::personality_test); }))
      .least(0, 56)
      .key("erase");
}
