/*
 * Adds the settings for language, vibration and difficulty to a list given by the caller. The
 * switches are bound to fields of the settings record, while a language button acts on its own and
 * may restart the menu.
 */
#include "menu/settings/general.h"

#include "content/translations.h"
#include "engine/device.h"
#include "kit/language.h"
#include "menu/menu.h"
#include "menu/settings/rows.h"
#include "progress/handover.h"
#include "progress/save.h"

void add_languages(Control& list, Menu& menu) {
  section(list, "set_globe", "Idioma");
  if (!menu.over_run()) note(list, "El juego se recarga al cambiarlo.");
  Control& all = grid(list, 2, 8);
  for (const Language& one : LANGUAGES) {
    if (!is_translated(one.code)) continue;
    bool now = one.code == language();
    button(all, std::string(one.name),
           [&menu, code = one.code] {
             // Choosing the current language does nothing, which spares a needless restart.
             if (code == language()) return;
             set_language(code);
             // During a run the language is set without a restart. Elsewhere the handover is
             // marked before the restart, so that the next start can read it.
             if (menu.over_run()) return;
             handover().chose_language = true;
             menu.exits().restart(PageId::settings);
           })
        .raw()
        .look(now ? theme().main_button : theme().button)
        .least(0, 48)
        .key(std::string(one.code));
  }
}

void add_vibration(Control& list) {
  switch_row(list, "Vibración", "Vibra el móvil cuando te golpean.", &SettingsRecord::vibration,
             [] {
               // The saved value is read when the callback runs, so the sample buzz comes with the
               // switch on and not when it is turned off.
               if (saved().settings.vibration) vibrate(0.15f);
             });
}

void add_difficulty(Control& list) {
  switch_row(list, "Bonus mono-tipo (+20%)",
             "Experimental: los Vorlan de un solo tipo hacen +20% de daño con movimientos de ese "
             "tipo. Desactivado por defecto mientras se revisa el equilibrio.",
             &SettingsRecord::single_type_bonus);
  switch_row(
      list, "Dificultad adaptativa",
      "En la partida normal, el juego empieza fácil y se pone más difícil según tus mejoras: "
      "más vida y daño, más enemigos, hordas más seguidas y más experiencia por nivel.",
      &SettingsRecord::adaptive);
}
