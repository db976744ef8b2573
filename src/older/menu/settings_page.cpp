// The settings: volumes, three switches, the stick's size, the language, and erasing the save.

#include <algorithm>

#include "engine/ui/style.h"
#include "engine/ui/values.h"
#include "kit/icons.h"
#include "kit/kit.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "kit/twice_pressed.h"
#include "older/menu/menu.h"
#include "older/menu/widgets.h"
#include "progress/save.h"

namespace older {

namespace {

// Indexed by the stick setting, 0 to 2.
constexpr const char* STICK_NAMES[] = {"Pequeño", "Mediano", "Grande"};

// Any language but "en" is treated as Spanish on this page.
bool is_english() {
  return language() == "en";
}

const char* language_name() {
  // untranslated: each name is in its own language
  return is_english() ? "English" : "Español";
}

// Each control reads its value from the save when the page is filled and writes it back when used.
// Volumes and switches share one helper each, which is told by a pointer to member which setting
// it handles.
class SettingsPage : public Page {
 public:
  using Page::Page;

  void fill(Control& in) override {
    Control& panel = column(in, 10).look(theme().panel).pad(14, 8);
    label(panel, "Ajustes", 32).colour(GOLD_TEXT);
    fill_volume(panel, "Volumen general", &SettingsRecord::master);
    fill_volume(panel, "Música", &SettingsRecord::music);
    fill_volume(panel, "Efectos", &SettingsRecord::sfx);
    fill_switch(panel, "Mostrar números de daño", &SettingsRecord::damage_numbers);
    fill_switch(panel, "Vibración", &SettingsRecord::vibration);
    fill_switch(panel, "Sacudida de pantalla", &SettingsRecord::shake);
    // Keeps a stored value outside the range from reading past the three names.
    const int size = std::clamp(saved().settings.stick, 0, 2);
    button(panel, {"Tamaño del joystick táctil: %s", STICK_NAMES[size]},
           [this] {
             int& stick = change_save().settings.stick;
             // Goes round: small, medium, large, then small again. The refresh puts the new name
             // on the button.
             stick = (stick + 1) % 3;
             menu_.refresh();
           })
        .least(0, 50)
        .key(FIRST);
    button(panel, {"Idioma: %s", language_name()}, [this] { change_language(); })
        .least(0, 50)
        .key("language");
    panel
        .add<TwicePressed>("Borrar todo el progreso", "¿Seguro? Pulsa otra vez para borrar TODO",
                           [this] { reset(); })
        .look(theme().button)
        .least(0, 50)
        .key("reset");
  }

 private:
  void fill_volume(Control& in, const char* text, int SettingsRecord::*which) {
    Control& line = row(in, 10);
    sign(line, icon("sound"), 28).least(40, 28);
    label(line, text).least(240, 0).anchor(FILL, 0.5f);
    slider(line, 0, 100, 5, float(saved().settings.*which),
           [which](float value) {
             // Stored before apply_volumes(), which isn't passed the value, and applied before the
             // sample, so that the coin is heard at the new loudness.
             change_save().settings.*which = int(value);
             apply_volumes();
             // Only the effects slider plays a sample.
             if (which == &SettingsRecord::sfx) play(Sfx::coin);
           })
        .grow()
        .least(0, 40)
        .key(text);
  }

  void fill_switch(Control& in, const char* text, bool SettingsRecord::*which) {
    check(in, text, saved().settings.*which, [which](bool on) {
      // One reference serves both changes, the switch and, for the shake, the more precise
      // setting.
      SettingsRecord& settings = change_save().settings;
      settings.*which = on;
      // A save of the current game may have a more precise setting, which would take precedence.
      if (which == &SettingsRecord::shake) settings.chosen_shake.reset();
    }).key(text);
  }

  void change_language() {
    change_save().settings.language = is_english() ? "es" : "en";
    // The texts on display are in the old language, so the menu is rebuilt, and it opens on this
    // page for the player to carry on here.
    menu_.exits().restart(PageId::settings);
  }

  void reset() {
    const std::string_view fault = reset_save();
    // A text means that erasing failed. It is shown as a toast, and the menu stays as it is.
    if (!fault.empty()) return menu_.toast(std::string(fault));
    // The settings in force are still those from before the reset, so they are applied anew. The
    // menu then starts with the test, where the player chooses a first creature again.
    apply_settings();
    menu_.exits().restart(PageId::test);
  }
};

}  // namespace

std::unique_ptr<Page> make_settings_page(Menu& menu) {
  return std::make_unique<SettingsPage>(menu);
}

}  // namespace older
