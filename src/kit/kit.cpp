/*
 * Connects the user interface to the game's translation, sounds and presses, and applies the saved
 * settings. The hooks are set before apply_settings, which refreshes the menus.
 */
#include "kit/kit.h"

#include "engine/sound.h"
#include "engine/ui/ui.h"
#include "kit/actions.h"
#include "kit/display.h"
#include "kit/fonts.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "kit/theme.h"
#include "progress/save.h"

void open_kit() {
  UiContext& context = ui_context();
  context.translate = [](const std::string& text) { return std::string(t(text)); };
  context.sound = [](UiSound sound) { play(sound == UiSound::focus ? Sfx::hover : Sfx::click); };
  context.press = menu_press;
  open_sounds();
  apply_settings();
}

void close_kit() {
  close_sounds();
  // Drops the hooks and the text size together, so menus need open_kit again.
  ui_context() = {};
}

void step_kit(float dt) {
  step_sounds(dt);
}

void apply_settings() {
  apply_language();
  apply_text_size();
  apply_theme();
  apply_volumes();
  apply_display();
}
