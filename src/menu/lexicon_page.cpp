/*
 * Builds the lexicon screen in three panes: tabs and the reader on the left, search, type filter
 * and tiles in the middle, the article on the right. The data goes from entries_, all entries of a
 * tab, to listed_, the indices that pass filter and search, to one tile for each of these.
 * Changing the tab refills the whole page, while a filter or search refills only the list. Either
 * way fill_list ends in explain, which fills the article and makes the reader turn a page. Focus
 * moves by hand-written rules that rely on the children of tabs_, types_ and tiles_ standing in a
 * known order.
 */
#include <algorithm>

#include "content/wares.h"
#include "engine/contains.h"
#include "engine/ui/field.h"
#include "engine/ui/scroll.h"
#include "kit/actions.h"
#include "kit/lexicon.h"
#include "kit/panes.h"
#include "menu/article.h"
#include "menu/lexicon_entry.h"
#include "menu/lexicon_reader.h"
#include "menu/menu.h"
#include "menu/onlookers.h"

namespace {

// The lexicon page: all entries as tiles, and the article of the selected one. Undiscovered entries
// are listed without details.
class LexiconPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  bool take(const Event& event) override;
  std::string_view first_focus() const override;

 private:
  void fill(Control& in);
  void fill_tabs(Control& in);
  void fill_types(Control& in);
  void fill_list(Control& in);
  void open(LexiconTab tab);
  void filter_by(Type type);
  void refill_list();
  void explain(int entry);
  void read(int entry);

  // Custom focus movement through tabs, types and tiles.
  bool move_in_tabs(Press press);
  bool move_in_types(Press press);
  bool move_in_list(Press press);
  Control* tab() const;
  Control* first_type() const;
  Control* tile(int i) const;
  Control* explained_tile() const;
  bool go(Control* to);

  LexiconTab tab_ = LexiconTab::move;
  // Kept when the shoulder buttons reach a tab without types; fill_list ignores it there.
  Type type_ = Type::none;  // the type filter, for tabs that have one
  std::string search_;
  std::vector<LexiconEntry> entries_;  // all entries of the tab
  // Indices into entries_, in the order of the tiles: child i of tiles_ shows
  // entries_[listed_[i]].
  std::vector<int> listed_;
  // It counts in entries_, not in listed_, and is -1 for none. Setting it to -1 before a refill
  // makes fill_list select the first listed entry.
  int explained_ = -1;  // index of the selected entry
  // At least 1, since move_in_list divides by it.
  int columns_ = 1;

  // Each fill of the page sets these and the pointers below anew, except page_, which build sets.
  // Don't keep copies of them across a refill.
  Control *page_ = nullptr, *tabs_ = nullptr, *types_ = nullptr, *list_ = nullptr;
  Control* tiles_ = nullptr;
  Scroll *scroll_ = nullptr, *article_ = nullptr;
  LexiconReader* reader_ = nullptr;
};

constexpr int MAX_COLUMNS = 5;
constexpr float MIN_TILE_WIDTH = 104, GAP = 8;  // with letters of the usual size

Style tile_look(bool found) {
  Style style = theme().button;
  style.foot = 0;
  style.shadow = 2;
  style.width = 2;
  if (found) return style;
  style.fill = darker(style.fill, 0.6f);
  style.border = style.border.alpha(0.45f);
  return style;
}

// The tile of the open article has a golden frame.
struct Tile : Control {
  // A reference to the page's explained_, so the frame moves to another tile without refilling the
  // list.
  const int& explained;
  const int entry;
  Tile(const int& e, int number) : explained(e), entry(number) {}
  void paint_above(Canvas& canvas) const override {
    if (explained == entry)
      paint_box(canvas, rect(), {.border = GOLD_TEXT, .width = 4, .radius = look().radius});
  }
};

// Looks at direct children only. The result is -1 if the focus is elsewhere, and the move_in_
// methods then leave the press to others.
int index_of(const Control* child, const Control& in) {
  for (int i = 0; i < in.count(); ++i)
    if (&in.child(i) == child) return i;
  return -1;
}

void add_sellers(Control& in) {
  Control& line = flow(in, 6);
  label(line, "Quién lo vende:", 18).colour(SECOND_TEXT).pad(0, 5);
  for (int i = 0; i < MERCHANT_COUNT; ++i) {
    const MerchantRow& seller = row_of(Merchant(i));
    pill(line, std::string(seller.name), seller.colour);
  }
}

}  // namespace

void LexiconPage::build(Control& in) {
  add_onlookers(in);
  page_ = &stack(in).filled_by([this](Control& page) { fill(page); });
}

// New entries may have been discovered since the last time.
void LexiconPage::show() {
  explained_ = -1;
  page_->refill();
}

// The same text is the key of the tab's button in fill_tabs; open also uses it to find that
// button.
std::string_view LexiconPage::first_focus() const {
  return id_of(tab_);
}

void LexiconPage::fill(Control& in) {
  entries_ = lexicon_entries(tab_);  // already translated
  in.sketch(PAGE_AREA.x, PAGE_AREA.y);
  Control& left = column(in, 6).look(theme().frame).pad(6, 12).spot({0, 0, 250, 630});
  Control& middle = column(in, 8).look(theme().frame).pad(10, 12).spot({262, 0, 618, 630});
  Control& right = column(in).look(theme().frame).pad(10, 8, 4, 8).spot({892, 0, 340, 630});

  fill_tabs(left);
  reader_ = &left.add<LexiconReader>();
  reader_->grow();

  Control& head = row(middle, 12).pad(4, 0);
  label(head, std::string(title_of(tab_)), 33).colour(GOLD_TEXT);
  // A function rather than a fixed text, because listed_ is set later by fill_list and changes
  // with each filter or search.
  label(head, [this] { return Caption(count_of_entries(tab_, entries_, listed_.size())); })
      .raw()
      .look(theme().pill)
      .pad(14, 4)
      .anchor(FILL, 0.5f);
  filler(head);
  if (input_device() == InputDevice::pad)
    for (Action action : {Action::prev, Action::next})
      button_prompt(head, InputDevice::pad, action, 40);
  // In tabs without types this row is hidden, and first_type then returns null.
  types_ = &flow(middle, 5).show(has_types(tab_)).on_move([this](Press press) {
    return move_in_types(press);
  });
  fill_types(*types_);
  TextField& search = field(middle, "Buscar...", [this](const std::string& text) {
    search_ = text;
    refill_list();
  });
  // The field is new after each refill, so it gets back the text that a change by shoulder button
  // has kept.
  search.set(search_);
  search.key("search");

  // The article and the reader must exist before the list is filled, because fill_list calls
  // explain, which uses both.
  article_ = &article(right, menu_.ui(), [this] { return explained_tile(); });
  article_->fade_into(theme().frame);
  list_ = &column(middle).grow();
  list_->filled_by([this](Control& list) { fill_list(list); });
}

void LexiconPage::fill_tabs(Control& in) {
  tabs_ = &column(in, 7).on_move([this](Press press) { return move_in_tabs(press); });
  // One button for each tab, in the order of the enum: tab() finds the button by its number.
  for (int i = 0; i < LEXICON_TAB_COUNT; ++i) {
    const auto tab = LexiconTab(i);
    Control& line = button(*tabs_, "", [this, tab] {
      // Filter and search are cleared before open, which refills the page with them.
      type_ = Type::none;
      search_.clear();
      open(tab);
    });
    line.arrange(Arrange::row, 6, 0).pad(9, 6, 6, 6).least(0, 54).key(std::string(id_of(tab)));
    if (tab == tab_) line.look(theme().main_button);
    lexicon_picture(line, picture_of(tab), 32);
    label(line, std::string(title_of(tab))).grow();
  }
}

void LexiconPage::fill_types(Control& in) {
  auto mark = [this](Control& chip, Type type) {
    Style style = theme().button;
    style.foot = 4;
    if (type == type_) style.border = GOLD_TEXT;
    chip.look(style)
        .pad(5, 5)
        .fade(type == type_ ? 1 : 0.82f)
        .key("type:" + std::string(id_of(type)));
  };
  // This chip comes first, so that first_type finds it as child 0.
  mark(button(in, "Todos", [this] { filter_by(Type::none); }).size(18).least(72, 44), Type::none);
  for (Type type : GOAL_TYPES) {
    Control& chip = button(in, "", [this, type] { filter_by(type); });
    with_icon(chip, icon_of(type), 32).hint(std::string(name_of(type))).quiet().least(46, 44);
    mark(chip, type);
  }
}

void LexiconPage::fill_list(Control& in) {
  listed_ = listed_entries(entries_, has_types(tab_) ? type_ : Type::none, search_);
  scroll_ = &scroll(in);
  scroll_->fade_into(theme().frame);
  // The sellers go into the scroll, above the grid, so they don't shift the numbers of the tiles.
  if (tab_ == LexiconTab::ware) add_sellers(*scroll_);
  const bool lines = tab_ == LexiconTab::topic;
  const float room = in.rect().w - 42, tile = MIN_TILE_WIDTH * ui_context().text_size;
  // n tiles need n widths and n - 1 gaps, hence the added gap. At text size 1 a room of 552 gives
  // 560 / 112 = 5 columns and 551 gives 4; at size 1.5 the tiles are 156 wide, and 552 gives 560 /
  // 164, so 3. The clamp keeps one column even in a very narrow room.
  columns_ = lines ? 1 : std::clamp(int((room + GAP) / (tile + GAP)), 1, MAX_COLUMNS);
  tiles_ =
      &grid(*scroll_, columns_, GAP).on_move([this](Press press) { return move_in_list(press); });
  for (int i : listed_) {
    const LexiconEntry& entry = entries_[size_t(i)];
    Control& box = tiles_->add<Tile>(explained_, i);
    auto show = [this, i] { explain(i); };
    box.press([this, i] { read(i); })
        .on_focus(show)
        .on_point(show)
        .quiet()
        .key("entry:" + std::to_string(i));
    Style style = tile_look(entry.found);
    // This replaces the faint border that tile_look gives to undiscovered entries.
    if (tab_ == LexiconTab::ware) {
      style.border = entry.colour;
      style.fill = mix(style.fill, entry.colour, 0.22f);
    }
    box.look(style);
    if (lines) {
      box.arrange(Arrange::row, 10, 0).pad(10, 4).least(0, 56);
      lexicon_picture(box, entry.picture, 48);
      label(box, entry.name).raw().grow();
    } else {
      box.arrange(Arrange::column, 0, 2).pad(2, 6).least(0, 108);
      fill_tile(box, entry);
    }
  }
  // A selected entry that is still listed stays selected; otherwise the first one is taken, or -1
  // if nothing matches.
  const bool stays = contains(listed_, explained_);
  const int entry = stays ? explained_ : listed_.empty() ? -1 : listed_.front();
  // Without this, explain would return early for an entry that stays, and the article would not be
  // filled again.
  explained_ = -1;
  explain(entry);
}

// Refills the list and scrolls to its start.
void LexiconPage::refill_list() {
  explained_ = -1;
  list_->refill();
  scroll_->scroll_to(0);
}

void LexiconPage::open(LexiconTab tab) {
  // Set before the refill, which reads it for entries, title and filter. The focus comes last,
  // because the refill has replaced the tab buttons.
  tab_ = tab;
  explained_ = -1;
  page_->refill();
  scroll_->scroll_to(0);
  menu_.ui().focus_key(*tabs_, std::string(first_focus()));
}

void LexiconPage::filter_by(Type type) {
  // The chips are made again because the golden border of the chosen one is fixed when it is made.
  type_ = type;
  types_->remake([this](Control& types) { fill_types(types); });
  refill_list();
}

void LexiconPage::explain(int entry) {
  // Pointing at a tile that is already selected must not scroll its article back or turn the page.
  // An entry of -1 still passes, to empty the article.
  if (entry == explained_ && entry >= 0) return;
  explained_ = entry;
  article_->clear();
  article_->scroll_to(0);
  reader_->turn_page();
  if (entry >= 0) fill_article(*article_, entries_[size_t(entry)], tab_);
}

// With keys or a gamepad, pressing a tile leads into its article.
void LexiconPage::read(int entry) {
  explain(entry);
  if (menu_.ui().shows_focus() && article_->furthest() > 1) menu_.ui().focus(article_);
}

// ---- Without a mouse

// Unlike pressing a tab, the shoulder buttons keep the filter and the search, so that the same
// thing can be looked for in several tabs.
bool LexiconPage::take(const Event& event) {
  if (event.kind != EventKind::pad_down) return false;
  int step = means(event, Action::next) - means(event, Action::prev);
  // Adding the count keeps the remainder from being negative: back from tab 0 leads to the last
  // tab.
  if (step) open(LexiconTab((int(tab_) + step + LEXICON_TAB_COUNT) % LEXICON_TAB_COUNT));
  return step;
}

Control* LexiconPage::tab() const {
  return &tabs_->child(int(tab_));
}

Control* LexiconPage::first_type() const {
  return types_->is_hidden() ? nullptr : &types_->child(0);
}

Control* LexiconPage::tile(int i) const {
  return i >= 0 && i < tiles_->count() ? &tiles_->child(i) : nullptr;
}

Control* LexiconPage::explained_tile() const {
  // If the entry isn't listed, the place is listed_.size(), one past the last tile, and tile()
  // returns null.
  auto place = std::find(listed_.begin(), listed_.end(), explained_);
  return tile(int(place - listed_.begin()));
}

bool LexiconPage::go(Control* to) {
  // Null means that there is nowhere to go: the focus stays, but the press still counts as used.
  if (to) {
    menu_.ui().focus(to);
    menu_.ui().reveal(*to);
  }
  return true;
}

bool LexiconPage::move_in_tabs(Press press) {
  int i = index_of(menu_.ui().focus(), *tabs_);
  if (i < 0 || !is_direction(press)) return false;
  // A hidden type row is skipped, straight to the first tile.
  if (press == Press::right) return go(first_type() ? first_type() : tile(0));
  if (press == Press::left) return true;
  i += press == Press::down ? 1 : -1;
  return go(i >= 0 && i < tabs_->count() ? &tabs_->child(i) : nullptr);
}

bool LexiconPage::move_in_types(Press press) {
  int i = index_of(menu_.ui().focus(), *types_), all = types_->count();
  if (i < 0 || !is_direction(press)) return false;
  if (press == Press::up) return true;
  if (press == Press::down) return go(tile(0));
  // Left and right wrap around: with 10 chips, left from chip 0 gives (0 + 9) % 10 = 9.
  return go(&types_->child((i + (press == Press::right ? 1 : all - 1)) % all));
}

bool LexiconPage::move_in_list(Press press) {
  int i = index_of(menu_.ui().focus(), *tiles_), last = tiles_->count() - 1;
  if (i < 0 || !is_direction(press)) return false;
  const int column = i % columns_;
  switch (press) {
    case Press::left:
      // From the first column, left leads to the button of the current tab.
      return go(column ? tile(i - 1) : tab());
    case Press::right:
      return go(column < columns_ - 1 ? tile(i + 1) : nullptr);
    case Press::up:
      return go(i >= columns_ ? tile(i - columns_) : first_type());
    default:
      // Down into a shorter last row ends at its last tile: with 5 columns and 12 tiles, tile 8
      // leads to min(13, 11) = 11. From the last row the focus stays.
      return go(i / columns_ < last / columns_ ? tile(std::min(i + columns_, last)) : nullptr);
  }
}

std::unique_ptr<Page> make_lexicon_page(Menu& menu) {
  return std::make_unique<LexiconPage>(menu);
}
