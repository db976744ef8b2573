/*
 * Lets the player browse owned creatures, buy upgrades for them with coins and set the move
 * choices that these unlock. build() makes the fixed frame, while fill() makes the content inside
 * the scroll area from the save and the fields of the page. Presses change the save or a field and
 * then call refresh(), which has the content filled again. Focus is carried across this by keys:
 * pressed_ names the last button used and first_ the first price that can be paid.
 */
#include <algorithm>

#include "content/species.h"
#include "engine/contains.h"
#include "engine/ui/scroll.h"
#include "engine/ui/values.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/sounds.h"
#include "kit/theme.h"
#include "kit/twice_pressed.h"
#include "menu/creature_picker.h"
#include "menu/garland.h"
#include "menu/meadow.h"
#include "menu/menu.h"
#include "menu/signs.h"
#include "menu/upgrade_values.h"
#include "progress/collection.h"
#include "progress/move_choices.h"
#include "progress/save.h"
#include "progress/upgrades.h"
#include "stage/preview.h"

namespace {

// The page of permanent upgrades, which each creature has of its own. Two upgrades unlock choices:
// the start move, and moves that are banned from level-up cards.
class UpgradePage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void step(float dt) override;
  // The view points into first_, so it is good only until the next fill(). It is empty when no
  // upgrade is affordable.
  std::string_view first_focus() const override { return first_; }

 private:
  void fill(Control& in);
  void fill_head(Control& in);
  void fill_choice(Control& in);
  void fill_all_button(Control& in);
  void add_card(Control& in, Upgrade upgrade);
  void add_price(Control& in, Upgrade upgrade);
  void add_choice_button(Control& in, Upgrade upgrade);
  void fill_start_panel(Control& in);
  void fill_ban_panel(Control& in);
  void fill_slots_panel(Control& in);

  void go(int by);  // to the next creature
  void set(int species);
  void buy(Upgrade upgrade);
  void buy_all();
  void toggle(bool& open, const char* panel);
  void open_picker();
  void refresh();

  // The creature on show, which needn't be the companion: the arrows change it without touching
  // the selection in the save.
  int species_ = 0;
  // Both pointers are set by build(), and show() and refresh() go through them, so build() has to
  // run first.
  Scroll* list_ = nullptr;
  Control* content_ = nullptr;
  // Key of the first price button that the player can pay, found anew by each fill().
  std::string first_;
  // Not reset when another creature is shown, so an open panel stays open if that creature has the
  // upgrade too.
  bool start_open_ = false, bans_open_ = false;
  std::string pressed_;  // key of the last button, which keeps the focus even when it is off
  float paid_t_ = 0;     // seconds since the last purchase
};

constexpr const char* SELECT_BUTTON = "upselect";
// Keys of the buttons that open a panel, and of the panels.
constexpr const char *START_BUTTON = "choose_start_move", *START_PANEL = "startpanel";
constexpr const char *BAN_BUTTON = "choose_bans", *BAN_PANEL = "banpanel";

constexpr Colour COMPLETE_GREEN{0x5fcb6a};

// Takes the main button look while it waits for the confirming press, so that the question stands
// out. The look is set in each step, which also brings the plain one back when the wait ends.
struct AllButton : TwicePressed {
  using TwicePressed::TwicePressed;
  void step(float dt) override {
    TwicePressed::step(dt);
    look(asks() ? theme().main_button : theme().button);
  }
};

// Leaves sprout on what is complete.
struct Card : Control {
  explicit Card(bool full) : full_(full) {}
  void paint_above(Canvas& canvas) const override {
    if (full_) draw_leaves(canvas, rect());
  }

 private:
  bool full_;
};

// The price button and the "Máximo" button that replaces it share this key, and pressed_ is
// compared with it. That way the focus survives the purchase of the last level.
std::string key_of(Upgrade upgrade) {
  return "u:" + std::string(row_of(upgrade).id);
}

// Adds up the levels still to buy, where up_cost() takes the level before the purchase. At level 2
// of 4 that is the cost at 2 plus the cost at 3. Zero means that every upgrade is complete.
int price_of_all(int species) {
  int total = 0;
  for (int i = 0; i < UPGRADE_COUNT; ++i) {
    Upgrade upgrade = Upgrade(i);
    for (int level = up_level(upgrade, species); level < row_of(upgrade).max; ++level)
      total += up_cost(upgrade, level);
  }
  return total;
}

// A row of dots, one for each level.
void pips(Control& in, int level, int max) {
  drawn(in, [level, max](Canvas& canvas, const Rect& r) {
    constexpr float GAP = 3, MAX_WIDTH = 18;
    constexpr Colour EMPTY{0x2a3f86};
    // The last dot needs no gap after it, so one GAP is added to the width before dividing. With a
    // width of 80 and 5 levels, floor(83 / 5) - 3 gives dots of 13, and 5 * 13 + 4 * 3 = 77 fits.
    // With 3 levels the result would be 24 and is cut to 18.
    float width = std::min(MAX_WIDTH, std::floor((r.w + GAP) / float(max)) - GAP);
    Colour full = level == max ? COMPLETE_GREEN : Colour(0xf6c433);
    for (int i = 0; i < max; ++i) {
      Rect light{r.x + float(i) * (width + GAP), r.y, width, r.h};
      Colour colour = i < level ? full : in_theme(EMPTY);
      canvas.box(canvas.snap(light), colour);
      canvas.box(canvas.snap({light.x, light.y, light.w, 2}), lighter(colour, 0.35f));
    }
  }).least(80, 8);
}

// Compares the translated names, so the order is that of the language the player reads and can
// differ between languages.
void sort_by_name(std::vector<MoveId>& moves) {
  std::sort(moves.begin(), moves.end(),
            [](MoveId a, MoveId b) { return t(name_of(a)) < t(name_of(b)); });
}

Control& panel(Control& in) {
  return column(in, 10).look(theme().panel).pad(14, 10);
}

// The name is translated here, before the sign is put in front of it. The key starts with a prefix
// given by the caller, because the same move can have a button in more than one panel at a time.
Control& move_button(Control& in, MoveId move, const char* sign, const std::string& key,
                     Callback press) {
  return with_icon(button(in, sign + std::string(t(name_of(move))), std::move(press)),
                   icon_of(move), 32)
      .raw()
      .size(20)
      .key(key + std::string(id_of(move)));
}

}  // namespace

// Only the heading, the scroll area and the medallion are made here. The column inside gets a
// callback instead of content, and refresh() has it run through refill().
void UpgradePage::build(Control& in) {
  Control& frame = column(in, 8).look(theme().frame).pad(14, 10, 14, 36);
  Control& head = row(frame, 14);
  with_icon(label(head, "Mejoras permanentes", 24), icon("ball"), 32)
      .look(theme().ribbon)
      .pad(14, 6, 40, 6)
      .least(0, 48);
  vine(head);
  list_ = &scroll(frame, 10).fade_into(theme().frame);
  content_ = &column(*list_, 10);
  content_->filled_by([this](Control& content) { fill(content); });
  medallion(stack(in).pad(0, 0, 0, -18), menu_);
}

// Each visit starts with the companion and at the top of the list, whichever creature was shown
// before. pressed_ is cleared before the refresh so that no button of the last visit holds the
// focus.
void UpgradePage::show() {
  species_ = selected_species().number;
  pressed_.clear();
  list_->scroll_to(0);
  refresh();
}

void UpgradePage::step(float dt) {
  // buy() refuses while this is zero, so at least one step has to pass between two purchases.
  paid_t_ += dt;
}

void UpgradePage::refresh() {
  content_->refill();
}

void UpgradePage::fill(Control& in) {
  // Comes first because all parts below read species_: a creature that isn't owned gives way to
  // the companion.
  if (!owns(species_)) species_ = selected_species().number;
  fill_head(in);
  Control& cards = grid(in, menu_.columns_of_cards(), 10);
  cards.on_move([this, &cards](Press press) { return menu_.ui().move_in_row(press, cards); });
  // Has to be cleared before the cards are added. add_price() sets it only while it is empty, so
  // the first affordable upgrade in the order of the enum wins.
  first_.clear();
  for (int i = 0; i < UPGRADE_COUNT; ++i) add_card(cards, Upgrade(i));
  // The flag alone isn't enough, since it carries over to creatures that don't have the upgrade
  // yet.
  if (up_level(Upgrade::start_move, species_) && start_open_) fill_start_panel(panel(in));
  if (up_level(Upgrade::ban, species_) && bans_open_) fill_ban_panel(panel(in));
  fill_slots_panel(panel(in));
}

void UpgradePage::fill_head(Control& in) {
  const Species& species = playable_species(species_);
  const Colour colour = colour_of(species.types[0]);
  Control& head = row(in, 14);
  Control& portrait =
      stack(head).look({.border = colour, .width = 4, .radius = 0, .outline = 3}).pad(4);
  portrait.least(170, 136).anchor(FILL, 0);
  meadow(portrait, [colour] { return colour; });
  preview(portrait, species, {.shiny = shows_shiny(species), .scale = 4, .feet = MEADOW_FEET});

  Control& ways = column(head, 8).grow();
  with_icon(
      label(ways, "Cada Vorlan tiene sus propias mejoras: solo cuentan cuando juegas con él.", 18)
          .wrap(),
      icon("set_info"), 16)
      .colour(SECOND_TEXT);
  fill_choice(row(ways, 8));
  fill_all_button(ways);
}

void UpgradePage::fill_choice(Control& in) {
  in.on_move([this, &in](Press press) { return menu_.ui().move_in_row(press, in); });
  // With a single creature both arrows would lead back to it, so they are off, but they keep their
  // place in the row.
  const bool alone = owned_count() < 2, selected = species_ == selected_species().number;
  button(in, signs::BACK, [this] { go(-1); }).off(alone).least(56, 52).key("upprev");
  button(in, describe_creature(species_) + signs::OPENS, [this] { open_picker(); })
      .raw()
      .align(Align::left)
      .grow(3)
      .fixed_width()
      .key("uppick");
  button(in, signs::ON, [this] { go(1); }).off(alone).least(56, 52).key("upnext");
  // Always there and as wide, so that the arrow doesn't slip from under the finger.
  button(in, "Usar de compañero",
         [this] {
           // Set before refresh(), because the button is off once the creature is the companion
           // and then holds the focus only through this key.
           pressed_ = SELECT_BUTTON;
           menu_.select_creature(playable_species(species_));
           refresh();
         })
      .off(selected)
      .holds_focus(pressed_ == SELECT_BUTTON)
      .size(20)
      .grow(2)
      .fixed_width()
      .key(SELECT_BUTTON);
}

void UpgradePage::fill_all_button(Control& in) {
  // Nothing is added when every upgrade is complete. Otherwise the coins have to cover the whole
  // sum: with 900 coins and 1000 to pay, the button is off.
  const int total = price_of_all(species_);
  if (!total) return;
  const Caption text("Mejorar todo: %d", grouped(total)),
      question("Confirmar: %d monedas", grouped(total));
  with_icon(in.add<AllButton>(text, question, [this] { buy_all(); }), icon("coin"), 32)
      .least(0, 52)
      .off(saved().coins < total)
      .key("upall");
}

void UpgradePage::add_card(Control& in, Upgrade upgrade) {
  const UpgradeRow& definition = row_of(upgrade);
  const int level = up_level(upgrade, species_);
  const bool full = level == definition.max;
  Style style = theme().panel;
  if (full) style.border = COMPLETE_GREEN;
  Control& card = in.add<Card>(full).arrange(Arrange::column, 6, 6).look(style).pad(10, 8);

  Control& top = row(card, 10);
  Control& sign = stack(top).look({.fill = darker(theme().panel.fill, 0.6f),
                                   .border = theme().panel.border,
                                   .width = 2,
                                   .radius = 6});
  with_icon(sign, icon(row_of(upgrade).icon), 32).pad(4).anchor(FILL, 0);
  Control& names = column(top, 6).grow();
  label(names, std::string(definition.name), 22).wrap();
  pips(names, level, definition.max);
  if (upgrade == Upgrade::start_move || upgrade == Upgrade::ban) add_choice_button(top, upgrade);

  Control& below = row(card, 10);
  Control& texts = column(below, 2).grow();
  label(texts, std::string(definition.unit), 18).colour(SECOND_TEXT).wrap();
  if (std::string values = upgrade_values(upgrade, species_); !values.empty())
    label(texts, values, 18).raw().colour(full ? COMPLETE_GREEN : GOLD_TEXT);
  // Has to be added before the loop below, which only reaches buttons that are already in the
  // card.
  add_price(below, upgrade);

  // Focusing any of its buttons scrolls the whole card into view.
  for (Control* choice : focusables(card))
    choice->on_focus([this, &card] {
      // Without a visible focus the list stays put, so that a tap on a button doesn't move the
      // card under the finger.
      if (menu_.ui().shows_focus()) menu_.ui().reveal(card);
    });
}

void UpgradePage::add_price(Control& in, Upgrade upgrade) {
  const int level = up_level(upgrade, species_);
  // Prices and "Máximo" share this minimum size, so a short price takes as much room as a longer
  // text and the buttons line up.
  Control& place = stack(in).least(122, 48).anchor(FILL, 1);
  if (level == row_of(upgrade).max) {
    button(place, "Máximo", {})
        .size(20)
        .off()
        .least(0, 48)
        .holds_focus(pressed_ == key_of(upgrade))
        .key(key_of(upgrade));
    return;
  }
  const int price = up_cost(upgrade, level);
  const bool affordable = saved().coins >= price;
  with_icon(button(place, grouped(price), [this, upgrade] { buy(upgrade); }), icon("coin"), 32)
      .raw()
      .colour(affordable ? GOLD_TEXT : Colour(0, 0, 0, 0))
      .pad(10, 4)
      .least(0, 48)
      .off(!affordable)
      .holds_focus(pressed_ == key_of(upgrade))
      .quiet()
      .key(key_of(upgrade));
  if (affordable && first_.empty()) first_ = key_of(upgrade);
}

// Its space is reserved from the start, so that it doesn't appear under a thumb that is buying.
void UpgradePage::add_choice_button(Control& in, Upgrade upgrade) {
  Control& place = stack(in).least(122, 44).anchor(FILL, 0);
  // For bans the level is also the number of moves that may be banned: one ban at level 3 reads
  // "Elegir (1/3)".
  const int level = up_level(upgrade, species_);
  if (!level) return;
  if (upgrade == Upgrade::start_move)
    button(place, "Elegir", [this] { toggle(start_open_, START_PANEL); })
        .key(START_BUTTON)
        .size(20)
        .least(0, 44);
  else
    button(place, {"Elegir (%d/%d)", int(banned_moves(species_).size()), level},
           [this] { toggle(bans_open_, BAN_PANEL); })
        .key(BAN_BUTTON)
        .size(20)
        .least(0, 44);
}

void UpgradePage::fill_start_panel(Control& in) {
  // toggle() finds the panel by the key of this text and takes the text's parent as the panel. The
  // text therefore has to stay a direct child of the panel, and the key has to stay on it.
  label(in,
        "Elige el movimiento con el que empiezas cada partida. Puedes cambiarlo gratis cuando "
        "quieras.",
        20)
      .wrap()
      .key(START_PANEL);
  Control& choices = flow(in, 8);
  std::vector<MoveId> moves = start_move_pool(species_);
  sort_by_name(moves);
  const MoveId now = start_move_of(species_);
  for (MoveId move : moves)
    move_button(choices, move, move == now ? signs::CHOSEN : "", "scrivel:", [this, move] {
      // A press that comes just as the menu has opened doesn't count, as in buy() and the ban
      // panel.
      if (menu_.has_just_opened()) return;
      choose_start_move(species_, move);
      play(Sfx::select);
      refresh();
    }).look(move == now ? theme().main_button : theme().button);
}

void UpgradePage::fill_ban_panel(Control& in) {
  const int max = up_level(Upgrade::ban, species_);
  const std::vector<MoveId> banned = banned_moves(species_);
  label(in,
        {"Toca los movimientos que no quieres que te salgan en las cartas (%d/%d). El movimiento "
         "de inicio no se puede vetar.",
         int(banned.size()), max},
        20)
      .wrap()
      .key(BAN_PANEL);
  Control& choices = flow(in, 8);
  std::vector<MoveId> moves = move_pool(species_);
  sort_by_name(moves);
  for (MoveId move : moves) {
    const bool is_banned = contains(banned, move);
    move_button(choices, move, is_banned ? signs::BANNED : "", "b:", [this, move, max] {
      if (menu_.has_just_opened()) return;
      // The limit goes along with the call, and a false result means that nothing was changed. The
      // player then hears the error sound and is told to lift a ban first.
      const bool done = toggle_ban(species_, move, max);
      play(done ? Sfx::select : Sfx::error);
      if (!done) menu_.toast({"Ya tienes %d vetados: quita uno primero", max});
      refresh();
    }).look(is_banned ? theme().danger_button : theme().button);
  }
}

void UpgradePage::fill_slots_panel(Control& in) {
  label(in, "Atajos de movimientos", 24).colour(GOLD_TEXT);
  label(in,
        "Elige qué movimiento va siempre en cada hueco (teclas 1-4 o los iconos de abajo), para la "
        "memoria muscular. Si aún no tienes tantos movimientos, va al hueco más cercano.",
        18)
      .colour(SECOND_TEXT)
      .wrap();
  std::vector<MoveId> moves = move_pool(species_);
  // Added to the pool so that the start move can be bound to a slot as well. This has to happen
  // before sorting, so that it takes its place by name.
  moves.push_back(start_move_of(species_));
  sort_by_name(moves);
  // Option 0 stands for no move, which shifts the others by one: option i is moves[i - 1], so the
  // first move of the sorted list is option 1.
  std::vector<Option> options = {{"Libre"}};
  for (MoveId move : moves) options.push_back({std::string(name_of(move)), icon_of(move).picture});

  const std::array<MoveId, BOUND_SLOTS> bound = bound_moves(species_);
  Control& slots = grid(in, BOUND_SLOTS, 12);
  for (int slot = 0; slot < BOUND_SLOTS; ++slot) {
    Control& line = row(slots, 8);
    label(line, std::to_string(slot + 1), 26).raw().colour(GOLD_TEXT).anchor(FILL, 0.5f);
    // A bound move that isn't in the list, as with a slot that has none, shows option 0.
    auto found = std::find(moves.begin(), moves.end(), bound[size_t(slot)]);
    const int chosen = found == moves.end() ? 0 : int(found - moves.begin()) + 1;
    // The callback has its own copy of moves, because the local list is gone by the time the
    // player chooses. Option 0 binds an empty MoveId, which makes the slot free again.
    dropdown(line, options, chosen,
             [this, slot, moves](int i) {
               bind_slot(species_, slot, i ? moves[size_t(i - 1)] : MoveId());
               play(Sfx::select);
               refresh();
             })
        .size(20)
        .grow()
        .key("bind" + std::to_string(slot));
  }
}

void UpgradePage::go(int by) {
  std::vector<int> owned = owned_species();
  if (owned.empty()) return;
  // Sorted by number, so that the arrows follow the same order whatever order owned_species()
  // gives.
  std::sort(owned.begin(), owned.end());
  auto now = std::find(owned.begin(), owned.end(), species_);
  // A creature missing from the list counts as the first. count is added before taking the
  // remainder because by can be -1: from the first of 5, (0 - 1 + 5) % 5 is 4, the last one, and
  // from the last, (4 + 1 + 5) % 5 is 0.
  int from = now == owned.end() ? 0 : int(now - owned.begin()), count = int(owned.size());
  play(Sfx::select);
  set(owned[size_t((from + by + count) % count)]);
}

void UpgradePage::set(int species) {
  species_ = species;
  // Upgrade keys are the same for every creature, so without this the button last pressed for the
  // previous one would hold the focus here too.
  pressed_.clear();
  refresh();
}

// Ignores a second press before the new price was visible.
void UpgradePage::buy(Upgrade upgrade) {
  if (paid_t_ <= 0 || menu_.has_just_opened()) return;
  paid_t_ = 0;
  // Set before the outcome is known, like paid_t_, so a refused purchase also keeps the focus and
  // has to wait for the next step.
  pressed_ = key_of(upgrade);
  const bool bought = buy_upgrade(upgrade, species_);
  play(bought ? Sfx::buy : Sfx::error);
  if (bought) menu_.toast("¡Mejora comprada!");
  refresh();
}

// Compares the coins with the full sum before the first purchase, then buys level by level in the
// order of the enum. The first refusal ends both loops; without that test the inner one would go
// on forever, as the level would no longer rise.
void UpgradePage::buy_all() {
  bool all = saved().coins >= price_of_all(species_);
  for (int i = 0; i < UPGRADE_COUNT && all; ++i)
    while (all && up_level(Upgrade(i), species_) < row_of(Upgrade(i)).max)
      all = buy_upgrade(Upgrade(i), species_);
  play(all ? Sfx::buy : Sfx::error);
  menu_.toast(all ? "¡Mejoras compradas!" : "No se pudo completar la compra.");
  refresh();
  menu_.ui().ignore_double_tap();  // the button is gone
}

void UpgradePage::toggle(bool& open, const char* panel) {
  open = !open;
  // Comes before the search below, because the panel is only made by a fill() that sees the flag
  // set. After closing there is nothing to scroll to.
  refresh();
  if (!open) return;
  // Scrolls so that as much of the panel as possible is visible, with its heading.
  constexpr float MARGIN = 40;
  const Control* heading = content_->find(panel);
  if (!heading) return;
  const Rect seen = list_->rect();
  // The first value brings the bottom of the panel into view, and the limit keeps the heading
  // MARGIN below the top. With a view from 100 to 600, a heading at 500 and a panel ending at
  // 1100, it wants 540 but scrolls 360, which leaves the heading at 140. A panel that is already
  // in view gives 0. The limit is kept from going below 0, since clamp needs its bounds in order.
  list_->scroll_by(std::clamp(heading->parent()->rect().bottom() + MARGIN - seen.bottom(), 0.f,
                              std::max(0.f, heading->rect().y - MARGIN - seen.y)));
  Ui& ui = menu_.ui();
  ui.ignore_double_tap();
  // A visible focus moves on to the first button of the panel, so that a choice can be made at
  // once. Without one, nothing is focused.
  const std::vector<Control*> moves = focusables(*heading->parent());
  if (ui.shows_focus() && !moves.empty()) ui.focus(moves.front());
}

void UpgradePage::open_picker() {
  open_creature_picker(menu_, species_, [this](int species) { set(species); });
}

std::unique_ptr<Page> make_upgrades_page(Menu& menu) {
  return std::make_unique<UpgradePage>(menu);
}
