/*
 * Opens a pop-up in which the player narrows down the owned creatures by region, type and text,
 * and picks one. The controls share one Picker: a chip or the search field changes its filter or
 * text, and refilter() then builds the list again from both. Picking a creature closes the pop-up
 * and hands its number to the caller's function, whereas the close button calls nothing back.
 */
#include "menu/creature_picker.h"

#include <algorithm>

#include "engine/ui/field.h"
#include "engine/ui/scroll.h"
#include "engine/utf8.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "kit/theme.h"
#include "menu/dex_list.h"
#include "menu/garland.h"
#include "menu/menu.h"
#include "menu/signs.h"
#include "progress/collection.h"
#include "progress/upgrades.h"
#include "stage/preview.h"

namespace {

constexpr float ROW_HEIGHT = 84;

// Changes a copy, so the other buttons keep the theme's style.
Style chosen_style() {
  Style style = theme().button;
  style.fill = Colour(0x2f8a45);
  style.border = GOLD_TEXT;
  return style;
}

// Lives as long as the pop-up.
struct Picker {
  Menu& menu;
  int now;
  std::function<void(int)> choose;
  DexFilter filter = {};
  std::string search = {};
  // These are null until open_creature_picker() has built the controls. The handlers use them
  // later, when the player presses or types.
  Control *list = nullptr, *regions = nullptr, *types = nullptr;
  Scroll* scroll = nullptr;

  void fill_regions(Control& in);
  void fill_types(Control& in);
  void fill_list(Control& in);
  void add_creature(Control& in, const Species& species);
  // Goes back to the top first, because the new list may be much shorter than the place the player
  // had scrolled to.
  void refilter() {
    scroll->scroll_to(0);
    list->refill();
  }
};

void Picker::fill_regions(Control& in) {
  // Region 0 stands for all of them, so there is one more chip than there are regions, and region
  // 1 has the name at index 0.
  for (int region = 0; region <= REGION_COUNT; ++region) {
    Caption text = region ? Caption("%d · %s", region, REGION_NAMES[size_t(region - 1)]) : "Todas";
    Control& tab = button(in, text, [this, region] {
      filter.region = region;
      // Filling the strip again moves the highlight to the pressed chip, since the look is chosen
      // while the chips are made.
      regions->refill();
      refilter();
    });
    tab.size(20).least(0, 48).key("g" + std::to_string(region));
    if (region == filter.region) tab.look(chosen_style());
  }
}

void Picker::fill_types(Control& in) {
  // Type::none means no filter by type. Returns the chip so that the loop below can give the real
  // types their icon and colour.
  auto add = [&](Type type) -> Control& {
    bool any = type == Type::none;
    Control& tab = button(in, any ? "Todas" : std::string(name_of(type)), [this, type] {
      filter.type = type;
      types->refill();
      refilter();
    });
    tab.size(20).least(0, 48).key("t" + std::string(id_of(type)));
    if (type == filter.type) tab.look(chosen_style());
    return tab;
  };
  add(Type::none);
  for (Type type : GOAL_TYPES)
    with_icon(add(type), icon_of(type), 16).colour(lighter(colour_of(type), 0.3f));
}

void Picker::fill_list(Control& in) {
  std::vector<const Species*> listed = listed_species(filter);
  // Name and number are joined into one text, so the player can search for either in the same
  // field.
  std::erase_if(listed, [sought = trimmed(search)](const Species* species) {
    return !contains_text(species->name + " " + std::to_string(species->number), sought);
  });
  for (const Species* species : listed) {
    // The least height holds the place of a cell that isn't filled yet, which keeps the length of
    // the list right while it scrolls.
    Control& cell = stack(in).least(0, ROW_HEIGHT);
    auto fill_cell = [this, species](Control& to) { add_creature(to, *species); };
    if (species->number == now)
      fill_cell(cell);  // gets the initial focus, so it must be filled even if it is out of view
    else
      cell.when_seen(fill_cell);
  }
  if (listed.empty()) label(in, "Ninguno coincide con el filtro.").colour(SECOND_TEXT).wrap();
}

void Picker::add_creature(Control& in, const Species& species) {
  constexpr float PIXEL = 2, PICTURE_SIZE = 68;
  const bool shown = species.number == now;
  Control& line =
      row(in, 10).look(theme().button).pad(8, 6).key("c:" + std::to_string(species.number));
  line.press([this, number = species.number] {
    play(Sfx::select);
    auto tell = choose;  // a copy, because closing the pop-up destroys this
    menu.close_pop_up();
    tell(number);
  });
  const Colour colour = colour_of(species.types[0]);
  Control& frame = stack(line)
                       .least(PICTURE_SIZE, PICTURE_SIZE)
                       .anchor(FILL, 0.5f)
                       .look({.fill = mix(in_theme(Colour(0x12204f)), colour, 0.35f),
                              .border = colour,
                              .width = 2,
                              .radius = 4});
  drawn(frame, [&species](Canvas& canvas, const Rect& r) {
    // The feet normally stand 8 above the lower edge. For a tall creature they move down until its
    // face is at least 22 below the upper edge, and the clip cuts off the rest. In a frame from 0
    // to 68, a face 10 pixels up leaves the feet at 60; one 25 pixels up puts them at 22 + 50 =
    // 72.
    constexpr float FOOT_MARGIN = 8, FACE_MARGIN = 22;  // from the edges
    const float foot =
        std::max(r.bottom() - FOOT_MARGIN, r.y + FACE_MARGIN + float(species.face) * PIXEL);
    canvas.push_clip(r.grown(-2));
    draw_first_frame(canvas, species, {r.x + r.w / 2, foot}, PIXEL);
    canvas.pop_clip();
  });
  label(line, (shown ? signs::CHOSEN : "") + describe_creature(species.number), 20)
      .raw()
      .wrap()
      .colour(shown ? GOLD_TEXT : Colour(1, 1, 1))
      .anchor(FILL, 0.5f)
      .grow();
}

}  // namespace

// The companion is the creature selected in the progress, not the one marked in the picker, so the
// two marks can be on different rows. Zero levels take the plural form.
std::string describe_creature(int species) {
  const bool selected = species == selected_species().number;
  const int levels = up_total(species);
  return fill(levels == 1 ? t("%s%s · 1 nivel") : t("%s%s · %d niveles"),
              playable_species(species).name, selected ? t(" (compañero)") : std::string_view(),
              levels);
}

void open_creature_picker(Menu& menu, int now, std::function<void(int)> choose) {
  auto picker = std::make_shared<Picker>(Picker{menu, now, std::move(choose)});
  picker->filter.only_owned = true;
  // This empty function owns the Picker: the shared pointer in it keeps the state alive for as
  // long as the pop-up holds the function. The controls get plain pointers, which are good for the
  // same time.
  Control& layer = menu.open_pop_up([picker] {});
  Control& frame = column(layer.keep_safe().pad(76, 32), 8).look(theme().frame).pad(20, 12, 20, 36);

  Control& head = row(frame, 20);
  label(head, "Elegir Vorlan", 33).colour(GOLD_TEXT);
  vine(head);
  button(head, "Cerrar", [&menu] { menu.close_pop_up(); })
      .look(theme().danger_button)
      .least(160, 50)
      .key("close");
  field(frame, "Buscar Vorlan por nombre…", [picker = picker.get()](const std::string& text) {
    picker->search = text;
    picker->refilter();
  });
  // Makes one sideways strip of chips. The method that fills it is passed as a pointer to a
  // member, so regions and types share this code.
  auto strip = [&](void (Picker::*fill_strip)(Control&)) {
    Scroll& line = scroll_sideways(frame, 8);
    line.fade_into(theme().frame).grow(0).least(0, 58);
    return &row(line, 8).filled_by(
        [picker = picker.get(), fill_strip](Control& in) { (picker->*fill_strip)(in); });
  };
  picker->regions = strip(&Picker::fill_regions);
  picker->types = strip(&Picker::fill_types);

  picker->scroll = &scroll(frame, 8).fade_into(theme().frame);
  picker->list = &grid(*picker->scroll, menu.columns_of_cards(), 10).pad(2, 4);
  picker->list->on_move(
      [&menu, list = picker->list](Press press) { return menu.ui().move_in_row(press, *list); });
  picker->list->filled_by([picker = picker.get()](Control& in) { picker->fill_list(in); });
  medallion(stack(layer).pad(0, 0, 0, -18), menu);
  // The key must have the form that add_creature() gives its rows.
  menu.ui().focus_key(layer, "c:" + std::to_string(now));
}
