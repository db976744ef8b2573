/*
 * Builds the graphics tab: languages, effect quality, and everything about the screen, with a
 * small game playing on a phone beside the list. Rows for the interface scale and the window
 * appear where the device has them. Most choices are bound to the settings record or handed to a
 * setter as the index of the tab. The choice of screen shake also reaches the small game, which is
 * why the preview is made before the rows.
 */
#include "engine/device.h"
#include "kit/display.h"
#include "kit/effect_quality.h"
#include "kit/fonts.h"
#include "kit/options.h"
#include "menu/settings/general.h"
#include "menu/settings/previews.h"
#include "menu/settings/rows.h"
#include "menu/settings/tabs.h"

namespace {

std::vector<Caption> percents() {
  std::vector<Caption> all;
  // The captions follow the order of ATTACK_OPACITIES, so a tab and its opacity share an index. A
  // share of 0.35 reads as 35%.
  for (float opacity : ATTACK_OPACITIES) all.push_back({"%d%%", std::lround(100 * opacity)});
  return all;
}

void quality(Control& list) {
  section(list, "set_spark", "Calidad");
  value_tabs(setting(list, "Efectos y partículas",
                     "Cuántos efectos se dibujan. Auto los baja solo si el juego va a tirones."),
             {"Auto", "Alta", "Media", "Baja"}, &SettingsRecord::quality);
  performance_tabs(
      setting(list, "Rendimiento",
              "Si el juego va a tirones (sobre todo con movimientos fusión): Ahorro y Mínimo "
              "quitan efectos, estelas y números de daño sueltos. No cambia el daño ni la "
              "dificultad."));
  value_tabs(
      setting(list, "Opacidad de los efectos",
              "Qué tan transparentes se ven los ataques de tus movimientos, para ver mejor a los "
              "enemigos. No afecta a los avisos de peligro."),
      percents(), &SettingsRecord::effect_opacity);
}

// The interface scale on phones. It doesn't affect the menu, so the resulting size during a run is
// shown as text.
void screen_size(Control& list) {
  Control& all = column(list, 6).look(theme().row).pad(14, 8);
  Control& line = row(all, 12);
  with_sign(label(line, "Tamaño de pantalla", 22), "set_monitor");
  // The slider works in floats and the setting in whole percents, so the fraction is cut off:
  // 112.7 becomes 112.
  Slider& size = seed_slider(line, MIN_INTERFACE_SCALE, MAX_INTERFACE_SCALE,
                             float(saved().settings.interface_scale),
                             [](float percent) { set_scale(int(percent)); });
  size.no_wheel().least(160, 48);
  // The pill and the line below take functions instead of fixed texts, so they can follow the
  // scale as the slider moves.
  value_pill(line, [] { return Caption("%d%%", saved().settings.interface_scale); });
  // The reset goes through the slider instead of set_scale(), so that the knob moves along with
  // the value.
  button(line, "Restablecer", [&size] { size.set(100); }).least(0, 48);
  label(
      all, [] { return Caption("%s%s", "Pantalla (px) → vista del juego: ", describe_display()); },
      18)
      .wrap()
      .colour(SECOND_TEXT);
}

void window(Control& list) {
  const SettingsRecord& now = saved().settings;
  // set_window() takes mode and size together. Each of the two rows supplies its own new value and
  // reads the other from the saved settings at the moment of the choice, so neither undoes the
  // other.
  tabs(setting(list, "Modo de ventana", "Ventana o pantalla completa (solo en PC)."),
       {"Ventana", "Pantalla completa"}, now.window_mode,
       [](int mode) { set_window(mode == 1, saved().settings.window_size); });
  std::vector<Caption> sizes;
  // The captions keep the order of WINDOW_SIZES, because the index of the tab is what set_window()
  // receives as the size.
  for (WindowSize size : WINDOW_SIZES) sizes.push_back({"%d×%d", size.w, size.h});
  tabs(setting(list, "Resolución de la ventana",
               "Tamaño de la ventana en PC. Si no cabe en tu pantalla se ajusta solo. No se usa en "
               "pantalla completa."),
       sizes, now.window_size,
       [](int size) { set_window(saved().settings.window_mode == 1, size); })
      .arrange(Arrange::grid, 8, 8, 2);
}

void screen(Control& list, SmallGame& game) {
  section(list, "set_monitor", "Pantalla");
  if (on_phone()) screen_size(list);
  if (has_window_sizes()) window(list);
  std::vector<Caption> sizes;
  for (const TextSize& size : TEXT_SIZES) sizes.push_back(size.name);
  tabs(setting(list, "Tamaño del texto",
               "Agranda un poco el texto del juego (menús y pantalla de partida)."),
       sizes, saved().settings.text_size, set_text_size);
  switch_row(list, "Números de daño", "Los números que salen al golpear o ser golpeado.",
             &SettingsRecord::damage_numbers);
  // The level is clamped to 0..2 because it picks one of the three tabs.
  tabs(setting(list, "Temblor de pantalla",
               "Cuánto tiembla la cámara. Reducido y Apagado también suavizan los destellos."),
       {"Normal##ajuste", "Reducido", "Apagado"}, std::clamp(saved().settings.shake_level(), 0, 2),
       [&game](int level) {
         // Two fields are kept in step: the chosen level, and a flag that is true for level 0
         // alone. Choosing the middle tab stores 1 and false.
         change_settings().chosen_shake = level;
         change_settings().shake = level == 0;
         // Shakes the preview after the settings have changed, so the player can judge the new
         // level at once.
         game.shake();
       });
  add_vibration(list);
  switch_row(list, "Mostrar FPS", "Cuadros por segundo, en la esquina.",
             &SettingsRecord::fps_shown);
  switch_row(list, "Caja de estadísticas",
             "Muestra tus estadísticas (daño, velocidad…) arriba a la izquierda.",
             &SettingsRecord::stats_shown);
  add_difficulty(list);
}

}  // namespace

void fill_graphics(Control& body, Menu& menu) {
  SettingsBody all = settings_body(body);
  SmallGame& game = all.beside.add<PhonePreview>(false).game();
  // A language button gets its highlight when it is built, so the group has a filler that can
  // build it again after a change.
  column(all.list, 8).filled_by([&menu](Control& in) { add_languages(in, menu); });
  quality(all.list);
  screen(all.list, game);
}
