/*
 * Fills the sound tab with three volume rows and a button for silence. Each row gets one pointer
 * to a member of SettingsRecord and hands it to both the slider and the percentage, so the two
 * refer to the same saved value.
 */
#include "kit/options.h"
#include "kit/panes.h"
#include "menu/settings/rows.h"
#include "menu/settings/sound_scenes.h"
#include "menu/settings/tabs.h"

namespace {

void volume(Control& in, Control& (*scene)(Control&), const char* sign, const char* name,
            int SettingsRecord::*level) {
  Control& all = row(in, 24).look(theme().row).pad(10, 6);
  scene(all).least(244, 88);
  Control& middle = column(all, 2).pack(0.5f).grow();
  with_icon(label(middle, name, 22), icon(sign), 32);
  volume_slider(middle, level).least(300, 48).key(name);
  // A function instead of a finished text, so the percentage can be read again after the slider
  // has moved.
  value_pill(all, [level] { return Caption("%d%%", saved().settings.*level); });
}

}  // namespace

void fill_sound(Control& body) {
  Control& list = settings_body(body).list;
  section(list, "set_phones", "Sonido");
  volume(list, loudspeaker, "set_speaker", "Volumen general", &SettingsRecord::master);
  volume(list, dancers, "set_music", "Música", &SettingsRecord::music);
  volume(list, treasure, "set_spark", "Efectos", &SettingsRecord::sfx);
  stack(list).filled_by([](Control& place) {
    // Read inside the builder, so that each refill picks the caption and sign for the current
    // state.
    bool silent = saved().settings.mute;
    Control& turn = button(place, silent ? "Activar sonido" : "Silenciar todo", toggle_mute);
    turn.look(theme().main_button).least(340, 58).anchor(0.5f, 0).key("silence");
    with_sign(turn, silent ? "set_speaker" : "set_mute");
  });
}
