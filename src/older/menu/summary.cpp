/*
 * Fills a pop-up, which the menu has opened, with the time, kills, level, bosses and rewards of a
 * run.
 */
#include "older/menu/summary.h"

#include "engine/ui/style.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "older/menu/page.h"
#include "older/menu/palette.h"

namespace older {

void fill_summary(Control& in, const RunSummary& run, Callback close) {
  Control& panel = column(in, 10).look(theme().panel).pad(14, 8).anchor(0.5f, 0.5f);
  label(panel, "Resumen de la partida", 32).colour(GOLD_TEXT);
  label(panel,
        {"Aguantaste %d:%02d y derrotaste %d\nNivel %d · Jefes derrotados %d", run.time / 60,
         run.time % 60, run.run.kills, run.run.level, run.run.bosses},
        24);
  Control& won = row(panel, 26);
  with_icon(label(won, {"+%d monedas", run.coins}, 30), icon("coin"), 36).colour(GOLD);
  if (run.run.tickets > 0)
    with_icon(label(won, {"+%d tickets", run.run.tickets}, 30), icon("ticket"), 36).colour(TICKETS);
  // The button takes over `close`, and its key lets the menu focus it once the panel is filled.
  button(panel, "Continuar", std::move(close)).least(260, 56).key(Page::FIRST);
}

}  // namespace older
