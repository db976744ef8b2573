// The collection: all creatures, page by page, and one of them in detail.

#include <algorithm>

#include "content/rarities.h"
#include "content/species.h"
#include "engine/ui/style.h"
#include "engine/ui/values.h"
#include "kit/icons.h"
#include "kit/type_names.h"
#include "older/menu/menu.h"
#include "older/menu/widgets.h"
#include "progress/collection.h"
#include "progress/move_choices.h"
#include "progress/save.h"
#include "stage/preview.h"

namespace older {

namespace {

constexpr int ROWS = 4, COLUMNS = 6, PER_PAGE = ROWS * COLUMNS;
// A full grid is 4 * (108 + 6) - 6 = 450 high, as the last row has no gap below it.
constexpr float CELL_HEIGHT = 108, GAP = 6;

// Looks the entry up with find(), so a creature without one simply counts as not shiny.
bool owns_shiny(const Species& species) {
  auto owned = saved().owned.find(species.number);
  return owned != saved().owned.end() && owned->second.shiny;
}

// Holds just the filters, the page number and the creature on show. fill() makes both halves from
// these and the save, so the handlers change a value and then ask the menu to refresh.
class DexPage : public Page {
 public:
  using Page::Page;

  void open() override { forget_unowned(); }

  void fill(Control& in) override {
    Control& halves = row(in, 10);
    fill_detail(column(halves, 10).look(theme().panel).pad(14, 8).least(360, 0));
    Control& right = column(halves, 10).grow();
    fill_filters(flow(right, 6));
    const std::vector<const Species*> list = listed();
    // Rounds up: 25 creatures give (25 + 23) / 24 = 2 pages. An empty list still counts as one
    // page, which keeps the bounds of the clamp below in order.
    const int pages = std::max(1, (int(list.size()) + PER_PAGE - 1) / PER_PAGE);
    // turn() moves page_ without checking it, so the range is kept here. With 2 pages, going on
    // from page_ 1 gives 2, which becomes 1 again.
    page_ = std::clamp(page_, 0, pages - 1);
    // As high as a full page, so that the buttons below stay where they are.
    Control& cells = grid(right, COLUMNS, GAP).least(0, float(ROWS) * (CELL_HEIGHT + GAP) - GAP);
    // With 30 creatures, page_ 1 covers the places 24 to 29. Cells are keyed by their place in the
    // list, except that the first one on each page gets FIRST.
    const int from = page_ * PER_PAGE, to = std::min(int(list.size()), from + PER_PAGE);
    for (int i = from; i < to; ++i)
      fill_cell(cells, *list[size_t(i)], i == from ? FIRST : std::to_string(i));
    Control& turns = row(right, 10).anchor(0.5f, 0);
    button(turns, "◀", [this] { turn(-1); }).least(80, 44).key("back");
    label(turns, {"Página %d / %d  (%d)", page_ + 1, pages, int(list.size())})
        .align(Align::centre)
        .least(220, 44);
    button(turns, "▶", [this] { turn(1); }).least(80, 44).key("on");
  }

 private:
  // A creature that isn't owned is only shown until the next change of page.
  void forget_unowned() {
    if (!owns(shown_)) shown_ = saved().selected;
  }

  void change() {
    forget_unowned();
    menu_.refresh();
  }

  void turn(int by) {
    page_ += by;
    change();
  }

  // Only painted creatures are listed, whatever the filters. The result holds pointers, so the
  // elements of all_species() have to stay in place while it is used.
  std::vector<const Species*> listed() const {
    std::vector<const Species*> list;
    for (const Species& species : all_species())
      if (species.painted && (!region_ || species.region == region_) &&
          (!only_owned_ || owns(species.number)))
        list.push_back(&species);
    return list;
  }

  void fill_filters(Control& in) {
    auto add = [&](const Caption& text, int region) {
      button(in, text,
             [this, region] {
               region_ = region;
               // The old page number means nothing in a list with another filter.
               page_ = 0;
               change();
             })
          .size(16)
          .pad(14, 4)
          .least(0, 40)
          .key("region" + std::to_string(region));
    };
    add("Todas", 0);
    // Regions count from 1 and the names from index 0, so region 1 takes REGION_NAMES[0]. Region 0
    // is left for the button that shows all.
    for (int i = 1; i <= REGION_COUNT; ++i) add({"%d · %s", i, REGION_NAMES[size_t(i - 1)]}, i);
    check(in, "Solo los míos", only_owned_,
          [this](bool on) {
            only_owned_ = on;
            page_ = 0;
            change();
          })
        .quiet()
        .size(18)
        .key("owned");
  }

  void fill_cell(Control& in, const Species& species, const std::string& key) {
    const bool owned = owns(species.number);
    Control& cell = button(in, "",
                           [this, &species] {
                             shown_ = species.number;
                             // Refreshes directly and not through change(), which would replace a
                             // creature that isn't owned by the companion before its details were
                             // ever shown.
                             menu_.refresh();
                           })
                        .quiet()
                        .arrange(Arrange::column, 0, 0)
                        .pad(4, 4)
                        .least(118, CELL_HEIGHT)
                        .key(key);
    if (species.number == saved().selected) cell.look(chosen_look());
    first_frame(
        cell, species, {48, 72}, first_frame_scale(species, {62, 62}, 2),
        {.shiny = shows_shiny(species), .tint = owned ? Colour() : SILHOUETTE, .shadow = false});
    label(cell, {"#%d %s", species.number, owned ? species.name : "???"}, 13)
        .raw()
        .align(Align::centre);
  }

  void fill_detail(Control& in) {
    const Species& species = playable_species(shown_);
    const bool owned = owns(species.number);
    preview(in, species, {.shiny = shows_shiny(species), .silhouette = !owned, .scale = 5})
        .least(0, 200);
    // Has to return before fill_values(), which reads the creature's entry in the save with at()
    // and would throw if there were none.
    if (!owned) {
      label(in, {"#%d  ???", species.number}, 28).raw();
      label(in,
            {"Aún no lo tienes. Consíguelo en el Gacha (región %d · %s).", species.region,
             REGION_NAMES[size_t(species.region - 1)]},
            20)
          .wrap()
          .colour(SECOND_TEXT);
      return;
    }
    label(in, {"#%d  %s", species.number, species.name}, 30).raw().colour(GOLD_TEXT);
    fill_values(in, species);
    // The box appears only for a creature owned as shiny, but shiny_on is a single setting in the
    // save and not one for each creature.
    if (owns_shiny(species))
      check(in, "Usar versión shiny ✨", saved().shiny_on,
            [this](bool on) {
              change_save().shiny_on = on;
              menu_.refresh();
            })
          .quiet()
          .key("shiny");
    // Choosing the creature turns this button off, so it is told to hold the focus, which would
    // otherwise have no place to stay after the refresh.
    const bool companion = species.number == saved().selected;
    button(in, companion ? "✔ Es tu compañero" : "Elegir", [this, &species] { choose(species); })
        .least(0, 54)
        .off(companion)
        .holds_focus()
        .key("choose");
  }

  void fill_values(Control& in, const Species& species) {
    Control& types = row(in, 6);
    // A creature with a single type has none in its other place, which gets no sign.
    for (Type type : species.types)
      if (type != Type::none) sign(types, icon_of(type), 32);
    label(types, type_names(species)).raw();
    label(in,
          {"PS %d · Velocidad %d · Ataque x%.2f", int(species.health), int(species.speed),
           species.attack},
          18)
        .colour(SECOND_TEXT);
    // Asked for by number and not read from species, because the player can choose another start
    // move for a creature.
    const MoveId start = start_move_of(species.number);
    with_icon(label(in, {"Movimiento inicial: %s", name_of(start)}, 18), icon_of(start), 32)
        .colour(SECOND_TEXT);
    label(in,
          {"Rareza: %s · Tenido x%d", rarity_row(species.rarity).name,
           saved().owned.at(species.number).copies},
          16)
        .colour(Colour(0x9fb4f0));
  }

  void choose(const Species& species) {
    change_save().selected = species.number;
    menu_.toast({"Compañero: %s", species.name});
    menu_.refresh();
  }

  int region_ = 0, page_ = 0;  // region 0: all
  bool only_owned_ = false;
  // Just a first value: open() replaces it by the companion if that creature isn't owned.
  int shown_ = roles().default_species;
};

}  // namespace

std::unique_ptr<Page> make_dex_page(Menu& menu) {
  return std::make_unique<DexPage>(menu);
}

}  // namespace older
