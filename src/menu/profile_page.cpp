/*
 * Builds the page where the player sets nickname, title, favourites, outfit, interface colours and
 * selected creature. `build` makes the lasting frame and a scrolling column, and `fill` lays out
 * that column's contents in two or three columns, depending on the width. The widgets take their
 * state from the save while they are filled, so a choice that affects the page is stored first and
 * then followed by a refill. Choices made in a pop-up refill the page when it closes.
 */
#include <algorithm>

#include "content/species.h"
#include "engine/ui/field.h"
#include "engine/ui/scroll.h"
#include "engine/ui/ui.h"
#include "engine/ui/values.h"
#include "engine/utf8.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "kit/theme.h"
#include "menu/garland.h"
#include "menu/goals/lists.h"
#include "menu/goals/pieces.h"
#include "menu/menu.h"
#include "menu/onlookers.h"
#include "menu/profile/favourite_picker.h"
#include "menu/profile/pieces.h"
#include "menu/profile/statistics.h"
#include "menu/profile/trainer_card.h"
#include "menu/settings/rows.h"
#include "progress/achievements.h"
#include "progress/collection.h"
#include "progress/profile.h"
#include "progress/save.h"
#include "stage/preview.h"

namespace {

// The profile page: name and title, favourites, statistics, hat and bag, menu colours, medals, and
// the selected creature.
class ProfilePage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  // Other pages may have changed the save since the last filling. `content_` is set in `build`,
  // which therefore has to come first.
  void show() override { content_->refill(); }
  std::string_view first_focus() const override { return "favourite:0"; }

 private:
  void fill(Control& in);
  void fill_three_columns(const Control& head, Control& in);
  void fill_two_columns(Control& in);
  void add_name(Control& in);
  Control& add_card_button(Control& in);
  void add_favourites(Control& in);
  void add_favourite(Control& in, int slot);
  void add_wardrobe(Control& in);
  // `worn` says which part of the look the swatches change, so hat and bag share this code.
  void add_swatches(Control& in, const char* name, int chosen, int TrainerLook::*worn);
  void add_themes(Control& in);
  void add_medals(Control& in);
  void add_selected_creature(Control& in);
  void add_favourite_type(Control& in);
  void changed();  // after a choice: saves, plays a sound and refreshes the page

  Control* content_;
};

constexpr float BUTTON_HEIGHT = 48;
constexpr float BOARD_WIDTH = 300,
                SMALL_BOARD_WIDTH = 260;  // of the selected creature and the favourite type

// A panel with a heading and an optional background picture, cropped to its size.
Control& panel(Control& in, const Icon& sign, const Caption& title, const char* behind = nullptr) {
  // Callers get the inner column, not the box, so what they add lands below the heading and inside
  // the padding.
  Control& box = stack(in).look(theme().panel);
  // Added before the column, so that the picture lies behind the text.
  if (behind) cover(stack(box).pad(3), profile_picture(behind));
  Control& lines = column(box, 5).pad(12, 7);
  Control& head = with_icon(label(lines, title, 22), sign, 32).colour(GOLD_TEXT).anchor(0, FILL);
  // A dark, nearly opaque strip keeps the heading readable on the picture.
  if (behind) head.look({.fill = Colour(0.03f, 0.07f, 0.22f, 0.8f), .radius = 10}).pad(8, 2);
  return lines;
}

// No least size, as the callers give each arrow an exact spot on a board.
Control& arrow(Control& in, const char* sign, const char* key, Callback press) {
  return button(in, sign, std::move(press)).pad(4, 0).least(0, 0).key(key);
}

// The look of a main button marks the choice in use; its stars are left out in both cases.
Style framed(bool chosen) {
  Style style = chosen ? theme().main_button : theme().button;
  style.stars = false;
  return style;
}

}  // namespace

void ProfilePage::build(Control& in) {
  add_onlookers(in);
  Control& frame = stack(in).look(theme().frame);
  tufts(frame);
  // `filled_by` keeps the function that each later `refill` runs again, so `fill` must build
  // everything from the current save.
  content_ = &column(scroll(stack(frame).pad(10, 8, 10, 30)).fade_into(theme().frame), 10)
                  .filled_by([this](Control& page) { fill(page); });
}

// Stores nothing itself: each handler writes its choice first and calls this last, so that the new
// widgets show the new state.
void ProfilePage::changed() {
  play(Sfx::confirm);
  content_->refill();
}

void ProfilePage::fill(Control& in) {
  constexpr float THREE_COLUMNS = 1100;  // units, with letters of the usual size
  Control& head = row(in, 10);
  add_name(head);
  // Dividing by the text size makes larger letters count as a narrower page: at size 1.25, a width
  // of 1400 counts as 1120 and gets three columns, while 1300 counts as 1040 and gets two.
  if (in.rect().w / ui_context().text_size >= THREE_COLUMNS) {
    add_card_button(head).grow();
    fill_three_columns(head, row(in, 10));
  } else {
    // The vine takes the place of the card button, which the layout with two columns puts beside
    // the selected creature.
    vine(head);
    fill_two_columns(row(in, 10));
  }
}

// The buttons of the last column are at other heights than those beside it, so up and down keep to
// their side.
void ProfilePage::fill_three_columns(const Control& head, Control& in) {
  Control& left = column(in, 10).grow(1);
  add_favourites(left);
  statistics_board(left);
  Control& middle = column(in, 10).grow(1.1f);
  add_wardrobe(middle);
  add_medals(middle);
  Control& right = column(in, 10).least(BOARD_WIDTH, 0);
  add_selected_creature(right);
  add_favourite_type(right);
  // The handlers refer to the controls themselves, not to these local names, so they remain usable
  // after this function returns. The head row belongs to both sides, so it can be reached from
  // either.
  for (Control* side : {&left, &middle})
    side->on_move([this, &head, &left, &middle](Press press) {
      return move_within({&head, &left, &middle}, press);
    });
  right.on_move([this, &head, &right](Press press) { return move_within({&head, &right}, press); });
}

// Large letters need the width of the third.
void ProfilePage::fill_two_columns(Control& in) {
  Control& left = column(in, 10).grow();
  add_favourites(left);
  statistics_board(left);
  add_medals(left);
  Control& right = column(in, 10).grow();
  // The creature shares this row with the favourite type and the card button; the wardrobe follows
  // below at the full width of the column.
  Control& both = row(right, 10);
  add_selected_creature(column(both).grow());
  Control& beside = column(both, 10).grow();
  add_favourite_type(beside);
  // Half of a column is narrow for this long caption, so it may wrap.
  add_card_button(beside).wrap();
  add_wardrobe(right);
}

void ProfilePage::add_name(Control& in) {
  label(in, "Entrenador", 18).colour(SECOND_TEXT).anchor(FILL, 0.5f);
  TextField& nick = field(in, "Entrenador", set_nick).limit(MAX_NICK_LENGTH);
  nick.set(saved().nickname);
  nick.least(240, BUTTON_HEIGHT).key("nick");

  const std::vector<std::string_view> titles = earned_titles();
  std::vector<Option> options = {{"(sin título)"}};
  for (std::string_view title : titles) options.push_back({std::string(title)});
  // Option 0 is "no title", which shifts the earned ones by one. If the second title is saved,
  // `now` is at index 1 and option 2 is shown; choosing option 2 reads index 1 again. A saved
  // title that is not among the earned ones shows as option 0.
  const auto now = std::ranges::find(titles, saved().title);
  // The handler owns a copy of `titles`, since the local vector is gone by the time of a choice.
  // Nothing else on the page shows the title, so it does without a refill.
  dropdown(in, std::move(options), now == titles.end() ? 0 : int(now - titles.begin()) + 1,
           [titles](int i) {
             change_save().title = i ? titles[size_t(i - 1)] : "";
             play(Sfx::confirm);
           })
      .least(260, BUTTON_HEIGHT)
      .key("title");
}

// The button is returned so that each layout can let it grow or wrap.
Control& ProfilePage::add_card_button(Control& in) {
  Control& made = button(in, "Ver mi tarjeta de entrenador", [this] {
                    show_trainer_card(menu_, [this] { content_->refill(); });
                  }).look(theme().main_button);
  return with_sign(made, "set_card").least(0, BUTTON_HEIGHT).key("card");
}

void ProfilePage::add_favourites(Control& in) {
  Control& box = panel(in, icon("st:charm"), "Tus 3 Vorlan Favoritos", "forest");
  Control& slots = grid(box, 3, 8);
  for (int slot = 0; slot < int(saved().card_species.size()); ++slot) add_favourite(slots, slot);
  // A second grid with the same three columns puts each badge under its favourite. An empty slot
  // still gets a cell; otherwise the third badge would slide below the second card.
  Control& badges = grid(box, 3, 8);
  for (int number : saved().card_species) {
    Control& cell = stack(badges);  // empty without a creature
    if (const Species* species = find_species(number)) type_badge(cell, species->types[0], 48);
  }
}

void ProfilePage::add_favourite(Control& in, int slot) {
  constexpr Vec2 CARD_SIZE{112, 144};
  // Null for a slot without a known creature, which then gets a numbered card that invites a
  // choice. Pressing opens the picker in both cases, so the handler is set before they part.
  const Species* species = find_species(saved().card_species[size_t(slot)]);
  Control& card =
      stack(in).least(CARD_SIZE.x, CARD_SIZE.y).key("favourite:" + std::to_string(slot));
  card.press([this, slot] { pick_favourite(menu_, slot, [this] { content_->refill(); }); });
  if (!species) {
    Control& lines = column(card.look(theme().button), 4).pack(0.5f);
    label(lines, {"%d", slot + 1}, 24).raw().align(Align::centre);
    label(lines, "Elegir").align(Align::centre);
    return;
  }
  // The order is the order of layers: background, then creature and name, then the heart in the
  // corner.
  board(card, "fcard_" + std::string(id_of(species->types[0])), CARD_SIZE);
  Control& lines = column(card);
  preview(lines, *species, {.scale = 3, .feet = 0.94f}).grow();
  label(lines, {"%d %s", slot + 1, species->name}, 18).raw().align(Align::centre).pad(2, 4);
  picture(stack(card).pad(6), profile_picture("heart"), 26, 30).anchor(1, 0);
}

void ProfilePage::add_wardrobe(Control& in) {
  Control& box = panel(in, icon("crown"), "Personalización del perfil");
  // Without a saved look, the first swatch of each row is marked.
  const std::optional<TrainerLook>& worn = saved().trainer_look;
  label(box, "Gorra", 18).colour(Colour(0xffd9a0));
  add_swatches(box, "uhat", worn ? worn->hat : 0, &TrainerLook::hat);
  label(box, "Bolso", 18).colour(Colour(0xffd9a0));
  add_swatches(box, "ubag", worn ? worn->bag : 0, &TrainerLook::bag);
  label(box, "Tema de la interfaz", 18).colour(Colour(0xffd9a0));
  add_themes(box);
}

void ProfilePage::add_swatches(Control& in, const char* name, int chosen, int TrainerLook::*worn) {
  constexpr int SWATCHES = 6;
  Control& line = grid(in, SWATCHES, 8);
  for (int i = 0; i < SWATCHES; ++i) {
    // The id is both the key and the name of the picture, such as "uhat3".
    const std::string id = name + std::to_string(i);
    Control& swatch = stack(line).look(framed(i == chosen)).least(58, 54).key(id);
    picture(swatch, profile_picture(id), 50, 46).anchor(0.5f, 0.5f);
    swatch.press([this, worn, i] {
      // Starts from the whole saved look, so that choosing a hat keeps the bag. Without one, a
      // default look fills in the other part.
      TrainerLook look = saved().trainer_look.value_or(TrainerLook());
      look.*worn = i;
      change_save().trainer_look = look;
      changed();
    });
  }
}

void ProfilePage::add_themes(Control& in) {
  Control& line = grid(in, COLOUR_THEME_COUNT, 8);
  for (int i = 0; i < COLOUR_THEME_COUNT; ++i) {
    // Names both the key and the preview picture of the theme.
    const std::string id = "theme" + std::to_string(i);
    Control& swatch = stack(line).look(framed(i == saved().ui_theme)).pad(4).least(0, 60).key(id);
    board(swatch, id, {50, 29});
    swatch.press([this, i] {
      choose_theme(i);
      changed();
    });
  }
}

void ProfilePage::add_medals(Control& in) {
  // A narrow menu gets fewer medals per line.
  const int columns = menu_.is_narrow() ? 6 : 9;
  Control& box = panel(in, icon("medal1"), {"Medallas: %d / %d", type_medals(), TYPE_COUNT});
  Control& medals = grid(box, columns, 0).look({.fill = Colour(0x42205c), .radius = 6}).pad(2);
  for (Type type : GOAL_TYPES) type_medal(medals, type, 2);
  with_icon(button(box, "Ver todas las medallas",
                   [this] { menu_.go_to(PageId::goals, int(GoalsTab::medals)); }),
            icon("star"), 32)
      .least(0, BUTTON_HEIGHT)
      .key("medals");
}

void ProfilePage::add_selected_creature(Control& in) {
  // Without a selected species the board falls back to the normal type and shows "?" with no
  // preview and no type name, but the arrows are still there to choose one.
  const Species* selected = find_species(saved().selected);
  const Type type = selected ? selected->types[0] : Type::normal;
  Control& box = board(in, "tp_" + std::string(id_of(type)), {391, 352})
                     .look(theme().panel)
                     .pad(3)
                     .least(SMALL_BOARD_WIDTH, 276);
  board_text(box, "Tu Vorlan", 22, {16, 2, 289, 52}).colour(GOLD_TEXT).outlined(2);
  if (selected)
    preview(box, *selected, {.shiny = shows_shiny(*selected), .scale = 4, .feet = 0.94f})
        .spot({73, 50, 250, 170});
  // One loop makes both arrows, and its sign is also the step through the creatures. They sit
  // equally far from the edges: the right one ends at 316 + 65 = 381, 10 short of 391.
  for (int by : {-1, 1})
    arrow(box, by < 0 ? "◀" : "▶", by < 0 ? "creature-" : "creature+", [this, by] {
      change_selected_creature(by);
      changed();
    }).spot({by < 0 ? 10.f : 316.f, 124, 65, 72});
  board_text(box, selected ? selected->name : "?", 26, {50, 236, 283, 58})
      .raw()
      .align(Align::centre);
  type_badge(box, type, 48).spot({109, 290, 62, 62});
  if (selected)
    board_text(box, std::string(name_of(type)), 20, {176, 298, 160, 42}).colour(Colour(0xffe9c0));
}

void ProfilePage::add_favourite_type(Control& in) {
  constexpr size_t MAX_OTHERS = 6;
  const Type type = favourite_type();
  Control& box = board(in, "tf_" + std::string(id_of(type)), {389, 274})
                     .look(theme().panel)
                     .pad(3)
                     .least(SMALL_BOARD_WIDTH, 216);
  board_text(box, "Tipo Favorito", 22, {16, 8, 254, 54}).colour(GOLD_TEXT).outlined(2);
  type_badge(box, type, 72).spot({288, -4, 92, 92});
  for (int by : {-1, 1})
    arrow(box, by < 0 ? "◀" : "▶", by < 0 ? "type-" : "type+", [this, by] {
      change_favourite_type(by);
      changed();
    }).spot({by < 0 ? 12.f : 315.f, 90, 62, 60});

  int owned = 0;
  std::vector<OwnedType> others;
  // One pass finds the favourite type's count and the first six other types, in the order given.
  // The favourite does not use up one of the six places, and its count stays 0 if it is not in the
  // list.
  for (const OwnedType& each : owned_types())
    if (each.type == type)
      owned = each.count;
    else if (others.size() < MAX_OTHERS)
      others.push_back(each);
  board_text(box, {"%s (%s)", upper_case(t(name_of(type))), owned}, 20, {80, 90, 229, 46})
      .align(Align::centre)
      .colour(lighter(colour_of(type), 0.45f))
      .outlined(2);
  Control& list = box.add().arrange(Arrange::grid, 8, 0, 2).spot({8, 164, 376, 108});
  for (const OwnedType& each : others)
    with_icon(label(list, {"%s %d", name_of(each.type), each.count}, 18), icon_of(each.type), 16)
        .colour(lighter(colour_of(each.type), 0.35f));
}

// The class is local to its file, so the page can only be made through this function.
std::unique_ptr<Page> make_profile_page(Menu& menu) {
  return std::make_unique<ProfilePage>(menu);
}
