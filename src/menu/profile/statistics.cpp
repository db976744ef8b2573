/*
 * Lays lifetime values over a picture that already has the rows drawn in it. Positions are in the
 * picture's sketch, so the texts follow the rows when the board is stretched. The values are read
 * once, while the board is built, so newer ones need a new board.
 */
#include "menu/profile/statistics.h"

#include <cmath>

#include "engine/ui/ui.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "menu/profile/pieces.h"
#include "progress/save.h"

Control& statistics_board(Control& in) {
  constexpr Vec2 SKETCH{552, 326};
  constexpr float ROWS[] = {76, 114, 151, 188, 225, 262, 296};  // their middles
  const Stats& stats = saved().stats;
  const struct {
    const char *sign, *name;
    std::string value;
  } values[] = {{"flag", "Partidas totales", grouped(stats[Stat::runs])},
                {"clock", "Tiempo jugado", time_played()},
                {"ball", "Vorlan desbloqueados", collected()},
                {"up", "Nivel más alto", fill(t("Nv. %d"), stats[Stat::best_level])},
                {"fist", "Enemigos derrotados", grouped(stats[Stat::kills])},
                {"coin", "Monedas totales", grouped(stats[Stat::total_coins])},
                {"m_rush", "Jefes derrotados", grouped(stats[Stat::bosses])}};
  static_assert(std::size(values) == std::size(ROWS), "The picture has a row for each value.");

  // The height grows with the square root of the text size, so more slowly than the letters: 244
  // at size 1, about 293 at 1.44.
  Control& all = board(in, "stats_bg", SKETCH).least(384, 244 * std::sqrt(ui_context().text_size));
  board_text(all, "Estadísticas del perfil", 22, {30, 2, 458, 56}).colour(GOLD_TEXT);
  for (size_t i = 0; i < std::size(values); ++i) {
    constexpr float ROW_HEIGHT = 34;
    // From the row's middle to its top edge: 76 - 17 = 59 for the first.
    const float top = ROWS[i] - ROW_HEIGHT / 2;
    with_icon(stack(all), icon(values[i].sign), 16).spot({30, top, 34, ROW_HEIGHT});
    board_text(all, values[i].name, 18, {68, top, 290, ROW_HEIGHT}).colour(Colour(0xe6eeff));
    board_text(all, values[i].value, 18, {372, top, 150, ROW_HEIGHT}).raw().align(Align::centre);
  }
  return all;
}
