/*
 * Fills the list of best runs from the save, one row for each, or a single hint if there are none.
 * Ranks are counted while walking through the saved runs, and nothing is sorted here, so the save
 * must hold them best first. The rank then decides the wreath and the golden border of a row.
 */
#include "content/species.h"
#include "kit/dates.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "menu/goals/lists.h"
#include "menu/goals/pieces.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "stage/preview.h"

namespace {

// A laurel wreath for the best three, with a crown for the first.
void add_rank(Control& in, int rank) {
  constexpr const char* LAURELS[] = {"laurel_gold", "laurel_silver", "laurel_bronze"};
  constexpr float WIDTH = 96, HEIGHT = 68;
  Control& place = stack(in).least(WIDTH, HEIGHT);
  // Ranks start at 1, so rank 2 takes LAURELS[1], the silver one. A rank of 0 would read before
  // the array.
  const bool laurel = rank <= int(std::size(LAURELS));
  if (laurel)
    picture(place, {picture_id("assets/ui/" + std::string(LAURELS[rank - 1]) + ".png")}, WIDTH,
            HEIGHT)
        .anchor(0.5f, 0.5f);
  // Added after the wreath to the same stack, so that it lies on top, and a little below the
  // middle of it. Later ranks have no wreath and get a pill as background instead.
  Control& number =
      label(place, {"#%d", rank}, 22).raw().outlined(2).anchor(0.5f, laurel ? 0.6f : 0.5f);
  if (!laurel) number.look(theme().pill).pad(14, 4);
}

void add_run(Control& in, const TopRun& run, int rank) {
  // Null if the saved species isn't known; the name then becomes "?", so any other use of
  // `species` needs the same test.
  const Species* species = find_species(run.species);
  Control& line = goal_box(in, rank == 1).arrange(Arrange::row, 14, 0).pad(14, 4);
  add_rank(line, rank);
  preview(line, playable_species(run.species), {.scale = 2}).least(84, 84);
  // An empty control, 2 units wide, that serves as a dividing line.
  line.add().look({.fill = theme().panel.border.faded(0.4f), .radius = 0}).least(2, 0);
  Control& texts = column(line, 4).pack(0.5f).grow();
  Control& first = row(texts, 10);
  with_icon(label(first, clock_text(run.time), 24), icon("clock"), 32).raw().colour(GOLD_TEXT);
  label(first, "·  " + (species ? species->name : "?"), 24).raw();
  label(texts,
        std::string(fill(t("Nv. %d"), run.level)) + "  ·  " +
            std::string(fill(t("Derrotados: %d"), grouped(run.kills))) + "  ·  " +
            written_date(run.date),
        18)
      .raw()
      .wrap()
      .colour(SECOND_TEXT);
  with_icon(stack(line), icon("set_stripes"), 32).anchor(FILL, 0.5f);
}

}  // namespace

void fill_records(Control& in) {
  heading(in, icon("trophy"), "Tus mejores partidas");
  if (saved().top.empty())
    return info_line(in, "Aún no hay partidas. ¡Juega una para aparecer aquí!");
  int rank = 0;
  for (const TopRun& run : saved().top) add_run(in, run, ++rank);
}
