// The main page: the selected creature, and buttons to start a run and for all other pages.

#include "content/species.h"
#include "engine/text.h"
#include "engine/ui/style.h"
#include "kit/icons.h"
#include "kit/type_names.h"
#include "older/menu/menu.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "stage/preview.h"

namespace older {

namespace {

// `icon` is the name by which the picture is looked up when the button is made.
struct Entry {
  const char *text, *icon;
  PageId page;
};
// Stays at namespace scope because the buttons keep references to these entries after fill() has
// returned.
constexpr Entry PAGES[] = {{"Vorlan", "ball", PageId::dex},
                           {"Mejoras", "up", PageId::upgrades},
                           {"Gacha", "ballGild", PageId::gacha},
                           {"Misiones y logros", "trophy", PageId::goals},
                           {"Ajustes", "gear", PageId::settings}};

// A control that paints its own text instead of being a label. The style is public so that the
// page can work out the line height from it.
class Title : public Control {
 public:
  static constexpr TextStyle STYLE{.size = 56,
                                   .colour = GOLD_TEXT,
                                   .align = Align::centre,
                                   .outline = 4,
                                   .outline_colour = Colour(0x7a3d00)};

 private:
  void paint(Canvas& canvas, const ControlState&) const override {
    // The x is the middle of the control, to go with the centred alignment, and the y is its upper
    // edge.
    canvas.text(STYLE, {rect().centre().x, rect().y}, "Brambleroam");
  }
};

// Returns the button so that the caller can still give it a key.
Control& way_button(Control& in, const char* text, const char* picture, Callback press) {
  return with_icon(button(in, text, std::move(press)), icon(picture), 36)
      .size(26)
      .align(Align::left)
      .least(0, 58);
}

void fill_creature(Control& in) {
  const Species& species = selected_species();
  Control& card =
      stack(in)
          .look({.fill = Colour(0x0f1a34), .border = Colour(0xff9a4d), .width = 4, .radius = 10})
          .pad(14, 8)
          .least(360, 260)
          .anchor(0.5f, 0);
  preview(card, species, {.shiny = shows_shiny(species), .scale = 6}).least(340, 240);
  label(in, {"%s · %s", species.name, type_names(species)}, 26).raw().align(Align::centre);
}

void fill_statistics(Control& in) {
  const Stats& stats = saved().stats;
  // In seconds, split into minutes and seconds below: 754 shows as 12:34, and 65 as 1:05 thanks to
  // the padding.
  const int best = stats[Stat::best_time];
  label(in,
        {"Partidas %d · Mejor tiempo %d:%02d\nMejor nivel %d · Derrotados %d\nVorlan %d / %d",
         stats[Stat::runs], best / 60, best % 60, stats[Stat::best_level], stats[Stat::kills],
         owned_count(), int(all_species().size())},
        18)
      .colour(SECOND_TEXT);
}

class MainPage : public Page {
 public:
  using Page::Page;

  // Menu::show() calls this before it fills the page, so the card, the name and the statistics are
  // already built from the selection made here.
  void open() override { select_owned_species(); }

  // The left half takes the width that is left over, and the right one is at least 380 wide.
  void fill(Control& in) override {
    Control& halves = row(in, 10);
    Control& left = column(halves, 10).grow().pack(0.5f);
    // The layout has to be told the title's height, since the text is only drawn in paint().
    left.add<Title>().least(0, line_height(Title::STYLE));
    label(left, "UNDERDELVE", 22).raw().align(Align::centre);
    fill_creature(left);
    Control& right = column(halves, 10).least(380, 0).pack(0.5f);
    Control& ways = column(right, 10).look(theme().panel).pad(14, 8);
    // Starting a run is an exit of the menu and not a page, hence it isn't in PAGES. With the key
    // FIRST it has the focus when the page opens.
    way_button(ways, "Jugar", "flag", menu_.exits().play).key(FIRST);
    for (const Entry& entry : PAGES)
      way_button(ways, entry.text, entry.icon, [this, &entry] { menu_.show(entry.page); });
    fill_statistics(stack(right).look(theme().panel).pad(14, 8));
  }
};

}  // namespace

std::unique_ptr<Page> make_main_page(Menu& menu) {
  return std::make_unique<MainPage>(menu);
}

}  // namespace older
