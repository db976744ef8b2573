/*
 * Shows the collection in pages of cards beside the details of one creature. The filter controls
 * write to filter_, relist() turns that into listed_, and refill() builds the cards of the current
 * page and the details from it. They must run in this order, since a card's place on the page is
 * also its place in listed_. The shown creature is kept by detail_ and found in the list by its
 * address. A press on a card reaches choose(), which shows the creature or, while the menu is
 * picking, hands it to pick() to store it and return to the modes page.
 */
#include <algorithm>
#include <cmath>

#include "engine/contains.h"
#include "engine/ui/field.h"
#include "engine/ui/scroll.h"
#include "engine/ui/values.h"
#include "engine/utf8.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "kit/theme.h"
#include "menu/dex_detail.h"
#include "menu/dex_list.h"
#include "menu/menu.h"
#include "menu/signs.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/save.h"

namespace {

// The collection page: cards of all creatures with search and filters, and details of the selected
// one. The play page also uses it to choose creatures.
class DexPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void step(float dt) override;
  // The view points into first_, so it lasts only until refill() assigns a new key.
  std::string_view first_focus() const override { return first_; }

 private:
  void build_filters(Control& in);
  void build_cards(Control& in);
  void fit_width();
  void fill_cards(Control& in);
  void add_card(Control& in, const Species& species);
  void relist();  // finds what the filter lets through
  void refill();  // shows it, and the details
  void refilter();
  void show_change();
  void turn_to(int page);
  void go(int by);  // to the next creature of the list
  void choose(const Species& species);
  void pick(const Species& species);
  void highlight_cards();
  bool is_known(const Species& species) const;
  bool leave_cards(const Control& side, Press press);
  bool leave_details(Press press);
  Caption hint() const;
  int pages() const;
  int place_of_shown() const;

  DexFilter filter_;
  std::vector<const Species*> listed_;
  // May be out of range until refill() clamps it, so callers can pass the page before the first or
  // after the last.
  int page_ = 0;           // from 0
  // Species numbers in the order of picking; show() empties it.
  std::vector<int> team_;  // picked so far
  // Key of the shown creature's card, or of the first card if that one isn't on the page. Empty
  // before the first show() and when nothing is listed.
  std::string first_;
  std::unique_ptr<DexDetail> detail_;
  Control *hint_, *details_, *cards_;
  Tabs* regions_;
  Scroll* list_;
  float time_ = 0;
};

// A page has 24 cards at any width. In a narrow window they take five columns, with four cards in
// the last row.
constexpr int COLUMNS = 6, PER_PAGE = 4 * COLUMNS;
constexpr float CARD_HEIGHT = 150, PICTURE_HEIGHT = 100, PIXEL = 2;
constexpr float DETAIL_WIDTH = 430, NARROW_DETAIL_WIDTH = 350;

constexpr Colour KNOWN_FILL{0x12204f}, UNKNOWN_FILL{0x0c1846};
constexpr Colour CARD_EDGE{0x3a5aa0}, TEAM_EDGE{0x35d0b0};

// Cards are rebuilt by each refill, so the focus and the scrolling find a creature's card again by
// this key and not by a pointer.
std::string key_of(const Species& species) {
  return "c:" + std::to_string(species.number);
}

Style card_style(Colour fill, Colour edge, float width) {
  return {.fill = fill,
          .border = edge,
          .width = width,
          .radius = 10,
          .outline = 2,
          .shadow = 3,
          .gloss = 0.06f};
}

// Draws an unknown creature as a silhouette that blinks now and then.
void draw_unknown(Canvas& canvas, const Species& species, Vec2 foot, float time) {
  constexpr Colour GLOW{0x4f7be0};
  constexpr float EYES_INTERVAL = 21, EYES_OPEN_SECONDS = 1.1f, EYE_OFFSET = 3;  // seconds; pixels
  // A fixed offset for each species, so that the silhouettes don't all open their eyes together.
  const float own = float(hash_unit(species.number, 0, 5)) * EYES_INTERVAL;
  const float clock = std::fmod(time + own, EYES_INTERVAL), height = 46;
  // The discs overlap, which makes the glow stronger in its middle.
  for (float radius : {44.f, 34.f})
    canvas.disc(foot - Vec2{0, height}, radius, in_theme(GLOW).alpha(0.16f));
  draw_first_frame(canvas, species, foot, PIXEL, {.tint = SILHOUETTE, .shadow = false});
  // The eyes are open for the first 1.1 of every 21 seconds, except for a blink around the middle
  // of that, from 0.48 to 0.62.
  if (clock > EYES_OPEN_SECONDS || std::abs(clock - EYES_OPEN_SECONDS / 2) < 0.07f) return;
  // A box starts at its left edge, so the offsets are -3 and 2: the eyes cover -3 to -2 and 2 to
  // 3, evenly around the middle.
  for (float side : {-EYE_OFFSET, EYE_OFFSET - 1})
    canvas.box({foot.x + side * PIXEL, foot.y - float(species.face) * PIXEL, PIXEL, 2 * PIXEL},
               Colour(0xfff3b0));
}

}  // namespace

void DexPage::build(Control& in) {
  Control& both = row(in, 16);
  details_ = &column(both, 6).look(theme().frame).pad(12).fixed_width();
  details_->on_move([this](Press press) { return leave_details(press); });
  detail_ = std::make_unique<DexDetail>(
      menu_, *details_, DexDetailExits{[this](int by) { go(by); }, [this] { show_change(); }});
  Control& right = column(both, 8).grow();
  right.on_move([this, &right](Press press) { return leave_cards(right, press); });
  hint_ = &label(right, [this] { return hint(); }).colour(GOLD_TEXT).align(Align::centre);
  build_filters(right);
  build_cards(right);
}

void DexPage::build_filters(Control& in) {
  // "Todas" takes index 0, which the filter reads as all regions, so the index of a tab is also
  // the number of its region and the first of REGION_NAMES is region 1.
  std::vector<Caption> regions = {"Todas"};
  for (std::string_view name : REGION_NAMES) regions.emplace_back(std::string(name));
  regions_ = &tabs(in, regions, filter_.region, [this](int region) {
    filter_.region = region;
    refilter();
  });
  for (int i = 0; i < int(regions.size()); ++i) regions_->tab(i).size(18).pad(4, 6).least(0, 46);

  Control& line = row(in, 8);
  check(line, "Solo los míos", filter_.only_owned, [this](bool on) {
    filter_.only_owned = on;
    refilter();
  }).size(18);
  field(line, "Buscar Vorlan…",
        [this](const std::string& text) {
          filter_.search = text;
          refilter();
        })
      .grow()
      .key("search");

  std::vector<Option> types = {{"Tipo"}};
  for (Type type : GOAL_TYPES) types.push_back({std::string(name_of(type)), icon_of(type).picture});
  dropdown(line, std::move(types), 0, [this](int i) {
    // Entry 0 clears the filter, which shifts the types by one: entry 1 is GOAL_TYPES[0].
    filter_.type = i ? GOAL_TYPES[size_t(i - 1)] : Type::none;
    refilter();
  }).least(120, 46);
  std::vector<Option> orders;
  for (std::string_view name : DEX_ORDER_NAMES) orders.push_back({std::string(name)});
  dropdown(line, std::move(orders), int(filter_.order), [this](int i) {
    // The index is cast directly, so DEX_ORDER_NAMES must keep the order of the enum.
    filter_.order = DexOrder(i);
    refilter();
  }).least(180, 46);
}

void DexPage::build_cards(Control& in) {
  list_ = &scroll(in);
  cards_ = &stack(*list_).pad(6, 12, 6, 6);
  cards_->filled_by([this](Control& cards) { fill_cards(cards); });
  Control& turn = row(in, 16).pack(1);  // messages come up in the middle
  button(turn, signs::BACK, [this] { turn_to(page_ - 1); }).least(60, 46).key("page-");
  label(turn,
        [this] { return Caption("Página %d / %d  (%d)", page_ + 1, pages(), int(listed_.size())); })
      .align(Align::centre)
      .least(260, 0)
      .anchor(FILL, 0.5f);
  button(turn, signs::ON, [this] { turn_to(page_ + 1); }).least(60, 46).key("page+");
}

int DexPage::pages() const {
  // Rounds up: 24 creatures give 1 page and 25 give 2. An empty list still has one page, which
  // keeps the range for the clamp in refill() valid.
  return std::max(1, (int(listed_.size()) + PER_PAGE - 1) / PER_PAGE);
}

bool DexPage::is_known(const Species& species) const {
  return filter_.all_known || owns(species.number);
}

// Runs at each filling of the cards, so the columns follow the window. When narrow, the tabs go
// into two rows: nine tabs would take (9 + 1) / 2 = 5 columns.
void DexPage::fit_width() {
  const bool narrow = menu_.is_narrow();
  details_->least(narrow ? NARROW_DETAIL_WIDTH : DETAIL_WIDTH, 0);
  detail_->fit();
  regions_->arrange(narrow ? Arrange::grid : Arrange::row, 6, 6, (regions_->count() + 1) / 2);
  cards_->arrange(Arrange::grid, 8, 8, narrow ? COLUMNS - 1 : COLUMNS);
}

void DexPage::fill_cards(Control& in) {
  fit_width();
  // Needs a clamped page_, since a negative one would wrap around as size_t. The last page ends
  // with the list: with 30 creatures, page 1 goes from 24 to 30.
  size_t from = size_t(page_ * PER_PAGE), to = std::min(listed_.size(), from + PER_PAGE);
  for (size_t i = from; i < to; ++i) add_card(in, *listed_[i]);
  highlight_cards();
}

// Builds a card in stages, each for those who know more: the picture, name and number for all, the
// types for known creatures, the heart and the star for owned ones. What is known is fixed when
// the card is built, so a change needs a refill.
void DexPage::add_card(Control& in, const Species& species) {
  const bool known = is_known(species);
  Control& card = stack(in).least(104, CARD_HEIGHT).key(key_of(species)).press([this, &species] {
    choose(species);
  });
  Control& lines = column(card).pad(3, 0, 3, 5);
  drawn(lines, [this, &card, &species, known](Canvas& canvas, const Rect& r) {
    constexpr float FOOT_MARGIN = 4;
    const Vec2 foot{std::round(r.x + r.w / 2), r.bottom() - FOOT_MARGIN};
    // The border width is read at each drawing, because highlight_cards() switches it between 2
    // and 4.
    canvas.push_clip(card.rect().grown(-card.look().width));  // the tallest are higher than that
    if (known)
      draw_first_frame(canvas, species, foot, PIXEL, {.shiny = shows_shiny(species)});
    else
      draw_unknown(canvas, species, foot, time_);
    canvas.pop_clip();
  }).least(0, PICTURE_HEIGHT);
  label(lines, known ? species.name : "???", 18)
      .raw()
      .align(Align::centre)
      .colour(known ? Colour() : CAPTION_TEXT);
  label(stack(card).pad(8, 4).anchor(0, 0), dex_number(species), 18)
      .raw()
      .outlined(2)
      .colour(known ? SECOND_TEXT : CAPTION_TEXT);
  if (!known) return;
  const Type first = species.types[0];
  label(lines, upper_case(t(name_of(first))), 18)
      .raw()
      .align(Align::centre)
      .look({.fill = darker(colour_of(first), 0.45f),
             .border = colour_of(first),
             .width = 2,
             .radius = 8})
      .pad(2, 1);
  Control& signs = column(card, 4).pad(8, 28).anchor(0, 0);
  for (Type type : species.types)
    if (type != Type::none) with_icon(stack(signs), icon_of(type), 16);
  // Known but not owned happens when picking for the party, where all creatures are known.
  if (!owns(species.number)) return;
  heart(card, species.number, 16).no_focus().anchor(1, 0);
  if (species.number == selected_species().number) with_icon(stack(signs), icon("star"), 16);
}

// Changes only the looks of the existing cards, so the focus and the scroll position stay. A team
// member's edge wins over that of the shown creature.
void DexPage::highlight_cards() {
  constexpr float TINT_SHARE = 0.28f;
  for (int i = 0; i < cards_->count(); ++i) {
    // Relies on the cards matching listed_, so this mustn't run between relist() and refill().
    const Species& species = *listed_[size_t(page_ * PER_PAGE + i)];
    Colour body = is_known(species)
                      ? mix(in_theme(KNOWN_FILL), colour_of(species.types[0]), TINT_SHARE)
                      : in_theme(UNKNOWN_FILL);
    bool shown = &species == &detail_->species();
    bool in_team = menu_.picking() == Picking::team && contains(team_, species.number);
    cards_->child(i).look(in_team ? card_style(body, TEAM_EDGE, 4)
                          : shown ? card_style(body, GOLD_TEXT, 4)
                                  : card_style(body, in_theme(CARD_EDGE), 2));
  }
}

Caption DexPage::hint() const {
  switch (menu_.picking()) {
    case Picking::team:
      return {"Elige 3 Vorlan para tu equipo (%d / 3)", int(team_.size())};
    case Picking::coop:
      return "Elige a tu compañero de cooperativo";
    case Picking::party:
      return "Elige el Vorlan de la fiesta";
    case Picking::none:
      break;
  }
  return "";
}

// It opens where the shown creature is, and later on where the player left it.
void DexPage::show() {
  team_.clear();
  hint_->show(menu_.picking() != Picking::none);
  relist();
  // A shown creature that isn't listed has place -1, and -1 / 24 is 0 in integer division, so the
  // first page opens.
  if (first_.empty() || menu_.picking() != Picking::none) page_ = place_of_shown() / PER_PAGE;
  refill();
  if (const Control* card = cards_->find(first_)) menu_.ui().reveal(*card);
}

void DexPage::relist() {
  DexFilter filter = filter_;
  const Picking picking = menu_.picking();
  // Written to filter_ as well, because is_known() reads it there when the cards are drawn up.
  filter.all_known = filter_.all_known = picking == Picking::party;
  // Changes only the copy, so the player's own checkbox setting is back after picking. Team and
  // partner must be owned; for the party, all are offered.
  if (picking != Picking::none) filter.only_owned = picking != Picking::party;
  listed_ = listed_species(filter);
}

void DexPage::refill() {
  // Comes first, because a new filter can leave fewer pages than before.
  page_ = std::clamp(page_, 0, pages() - 1);
  cards_->refill();
  detail_->refill();
  // Must follow the filling of the cards, as it looks for the key among the new ones.
  first_ = key_of(detail_->species());
  if (!cards_->find(first_)) first_ = cards_->count() ? cards_->child(0).key() : "";
}

// In the list; -1 when a filter leaves it out.
int DexPage::place_of_shown() const {
  auto found = std::find(listed_.begin(), listed_.end(), &detail_->species());
  return found == listed_.end() ? -1 : int(found - listed_.begin());
}

// The button that selects a creature is disabled after a press, so the focus moves to the
// creature's card.
void DexPage::show_change() {
  // A change such as a new favourite can also alter the order of the list, so refilling the cards
  // alone wouldn't do.
  relist();
  refill();
  Ui& ui = menu_.ui();
  if (ui.shows_focus() && !ui.focus()) ui.focus_key(*cards_, key_of(detail_->species()));
}

void DexPage::refilter() {
  // Has to come before turn_to(), which fills the cards from the list.
  relist();
  turn_to(0);
}

void DexPage::turn_to(int page) {
  page_ = page;
  list_->scroll_to(0);
  refill();
}

void DexPage::go(int by) {
  if (listed_.empty()) return;
  const int count = int(listed_.size());
  // From one that is left out, it is the first or the last one.
  const int from = std::max(place_of_shown(), by < 0 ? 0 : -1);
  // The second remainder is for negative values, since -1 % 10 is -1 in C++: from 0 back by 1 in a
  // list of 10 gives (-1 + 10) % 10 = 9. An unlisted creature starts from -1 going forward, which
  // gives 0, and from 0 going back, which gives the last.
  const int next = ((from + by) % count + count) % count;
  page_ = next / PER_PAGE;
  // Shown before the refill, so that the highlight and first_ already go by the new creature.
  detail_->show(*listed_[size_t(next)]);
  refill();
  if (Control* card = cards_->find(key_of(detail_->species()))) menu_.ui().reveal(*card);
}

// Pressed once more, it leads keys and pads to what can be chosen for it.
void DexPage::choose(const Species& species) {
  if (menu_.picking() != Picking::none) return pick(species);
  // Only while the focus is visible; otherwise, or without a choice to focus, a repeated press
  // just shows the creature again.
  if (&species == &detail_->species() && menu_.ui().shows_focus())
    if (Control* choice = detail_->first_choice()) {
      menu_.ui().ignore_double_tap();
      return menu_.ui().focus(choice);
    }
  detail_->show(species);
  highlight_cards();
}

void DexPage::pick(const Species& species) {
  const int number = species.number;
  const Picking picking = menu_.picking();
  if (picking == Picking::team) {
    // std::erase returns how many it removed, so pressing a picked creature takes it out, and only
    // one that wasn't in the team is added, if there is room.
    if (!std::erase(team_, number) && team_.size() < TEAM_SIZE) team_.push_back(number);
    // Saved after each press, so an unfinished team is stored too.
    change_save().team = team_;
    // Someone who owns only two creatures is done with two: min(3, 2) = 2.
    if (team_.size() < std::min(TEAM_SIZE, size_t(owned_count()))) {
      menu_.toast({"Equipo: %d / 3", int(team_.size())});
      return highlight_cards();
    }
    menu_.toast("¡Equipo listo!");
  } else if (picking == Picking::party) {
    handover().party_species = number;
    menu_.toast({"Vorlan de la fiesta: %s", species.name});
  } else {
    change_save().partner_species = number;
    menu_.toast({"Compañero: %s", species.name});
  }
  menu_.go_to(PageId::modes);
}

// Up and down go through the cards and then to what is around them. Left leads from the first cards
// to the details, and right from the last ones back to the first.
bool DexPage::leave_cards(const Control& side, Press press) {
  Control* from = menu_.ui().focus();
  if (!from) return false;
  if (press == Press::right) return menu_.ui().move_in_row(press, *cards_);
  // Tries the list first, and the whole right side only when there is nowhere left to go within
  // the list.
  if (press != Press::left) return move_within({list_}, press) || move_within({&side}, press);
  Control* beside = menu_.ui().neighbour(*from, Press::left);
  // There is still something at the left within the list's width, give or take a unit, so this
  // isn't the first column yet.
  if (beside && beside->rect().x > list_->rect().x - 1) return false;
  Control* choice = detail_->first_choice();
  if (choice) menu_.ui().focus(choice);
  return choice;
}

// Only right leads back to the cards.
bool DexPage::leave_details(Press press) {
  Ui& ui = menu_.ui();
  Control* from = ui.focus();
  if (!from || !is_direction(press)) return false;
  // The comma makes the result true even if the focus couldn't move, so that left never leads out
  // of the details.
  if (press == Press::left) return ui.move_focus(press, focusables(*details_)), true;
  if (press != Press::right) return detail_->walk(press), true;
  const Control* beside = ui.neighbour(*from, press);
  if (beside && beside->inside(*details_)) return false;
  return ui.focus_key(*cards_, key_of(detail_->species()));
}

void DexPage::step(float dt) {
  // Drives the eyes of the silhouettes, which draw_unknown() places by this clock.
  time_ += dt;
  detail_->step(dt);
}

std::unique_ptr<Page> make_dex_page(Menu& menu) {
  return std::make_unique<DexPage>(menu);
}
