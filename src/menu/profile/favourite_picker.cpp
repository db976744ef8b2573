/*
 * Opens a pop-up with a grid of the owned species and two buttons below it. A cell and "Quitar"
 * share `choose`, which stores the species, plays a sound and closes the pop-up, while "Cancelar"
 * only closes it. The number 0 stands for an empty slot.
 */
#include "menu/profile/favourite_picker.h"

#include <algorithm>

#include "content/species.h"
#include "engine/contains.h"
#include "engine/ui/scroll.h"
#include "kit/panes.h"
#include "kit/sounds.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/profile.h"
#include "progress/save.h"
#include "stage/preview.h"

void pick_favourite(Menu& menu, int slot, Callback closed) {
  constexpr int COLUMNS = 5;
  constexpr float WIDTH = 140, HEIGHT = 150, LIST_WIDTH = 780, LIST_HEIGHT = 470;
  auto choose = [&menu, slot](int species) {
    set_card_species(slot, species);
    play(Sfx::confirm);
    menu.close_pop_up();
  };
  Control& all = pane(menu.open_pop_up(std::move(closed))).anchor(0.5f, 0.5f);
  label(all, "Elige un favorito", 30).colour(GOLD_TEXT).align(Align::centre);
  Scroll& list = scroll(all);
  list.fade_into(theme().panel).least(LIST_WIDTH, LIST_HEIGHT);

  std::vector<int> owned = owned_species();
  std::ranges::sort(owned);
  Control& cells = grid(list, COLUMNS, 8);
  // There can be hundreds, so sprites are only loaded and animated while they are visible.
  for (int number : owned) {
    // The cell is built later, when it is first seen, so it refers to the species entry itself and
    // not to anything local.
    const Species& species = *find_species(number);
    button(cells, "", [choose, number] { choose(number); })
        .pad(4, 2)
        .least(WIDTH, HEIGHT)
        .key("species:" + std::to_string(number))
        .when_seen([&species](Control& cell) {
          Control& lines = column(cell);
          preview(lines, species, {.scale = 2, .feet = 0.94f, .fills = 1.1f}).grow();
          label(lines, species.name, 18).raw().align(Align::centre);
        });
  }
  Control& ways = row(all, 16).pack(0.5f);
  button(ways, "Quitar", [choose] { choose(0); }).least(180, 52);
  button(ways, "Cancelar", [&menu] { menu.close_pop_up(); })
      .look(theme().danger_button)
      .least(180, 52)
      .key("cancel");

  const int now = saved().card_species[size_t(slot)];
  // Focus starts on the slot's creature if it is owned, else on the lowest number, else on
  // "cancel". With 4, 7 and 9 owned, a slot holding 7 focuses 7 and an empty one focuses 4.
  const int first = contains(owned, now) ? now : owned.empty() ? 0 : owned.front();
  menu.ui().focus_key(all, first ? "species:" + std::to_string(first) : "cancel");
}
