/*
 * Shows the banners of the creature gacha and carries a pull from its button to the results. The
 * contents of the page are made anew by fill() after a change of banner, balance or hat, so
 * whatever must outlast that is kept in the object: the banner, the focus key and the key of the
 * last pull button. A pull goes through pull(), then the slot machine, then show_results(), whose
 * pop-up leads back to a refilled page. build() has to come first, because the other methods use
 * the controls it makes.
 */
#include <algorithm>
#include <cmath>
#include <utility>

#include "content/species.h"
#include "kit/actions.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/sounds.h"
#include "menu/gacha_banner.h"
#include "menu/gacha_odds.h"
#include "menu/gacha_results.h"
#include "menu/menu.h"
#include "menu/price_button.h"
#include "menu/slot_machine.h"
#include "progress/gacha.h"
#include "progress/save.h"

namespace {

// The creature gacha page: a banner for each region, and a ghost banner at Halloween. Pulls cost
// tickets or candies.
class GachaPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void step(float dt) override;
  bool take(const Event& event) override;
  // Returns a view into focus_, so the result is good only until the banner changes.
  std::string_view first_focus() const override { return focus_; }

 private:
  void fill(Control& page);
  void add_tabs(Control& in);
  void add_banner(Control& in);
  void add_prices(Control& in);
  void add_balance(Control& in);
  void add_hat(Control& in);
  void press_hat();
  void choose(int banner);
  void pull(int n, Payment use);
  void show_results(const Pull& pull);

  int banner_ = 1;
  std::string focus_ = "banner1";
  std::string pressed_;  // the button of the last pull, which gets the focus back
  float since_hat_ = 1;  // seconds since it was bought
  Control* page_ = nullptr;
  SlotMachine* slots_ = nullptr;
};

constexpr Colour TEN_TICKETS_TEXT{0xc47bff}, CANDY_TEXT{0xffd9a0};
constexpr const char* NO_CANDIES =
    "No tienes caramelos suficientes: consíguelos en el modo Halloween";

// The keys tie focus_ to the tabs: banner 3 has "banner3", and a tab made anew for the same banner
// gets the same key.
std::string key_of(int banner) {
  return "banner" + std::to_string(banner);
}

}  // namespace

void GachaPage::build(Control& in) {
  page_ = &column(in, 12);
  // fill() is registered rather than called, so that refill() can repeat it whenever the state has
  // changed. The lambda holds this, so the page object must outlive the control.
  page_->filled_by([this](Control& page) { fill(page); });
  // The machine goes into the menu's overlay and not into the page, because pull() hides page_
  // while it plays.
  slots_ = &menu_.overlay().add<SlotMachine>();
}

void GachaPage::show() {
  // A new visit forgets the last pull button, so that no price button claims the focus.
  // show_results() calls show() of the control page_, not this method, and so keeps the key.
  pressed_.clear();
  page_->refill();
}

void GachaPage::step(float dt) {
  since_hat_ += dt;
}

// While the slot machine plays, every press speeds it up.
bool GachaPage::take(const Event& event) {
  // Presses and pointer movements are taken here so that they don't reach the controls below.
  // Other kinds of event, such as releases, are passed on.
  if (slots_->is_playing()) {
    switch (event.kind) {
      case EventKind::key_down:
      case EventKind::pad_down:
      case EventKind::touch_down:
      case EventKind::mouse_down:
      case EventKind::back:
        // A held key sends repeats, which are swallowed but don't count as further presses.
        if (!event.repeat) slots_->hurry();
        return true;
      case EventKind::touch_move:
      case EventKind::mouse_move:
      case EventKind::wheel:
        return true;
      case EventKind::pad_axis:
        // Deflections above 0.2 either way are swallowed: -0.5 is taken, 0.1 is passed on.
        return std::abs(event.value) > 0.2f;  // a stick that returns to its centre
      default:
        return false;
    }
  }
  // The actions for previous and next change the banner from anywhere on the page, whatever has
  // the focus.
  for (auto [action, step] : {std::pair(Action::prev, -1), std::pair(Action::next, 1)})
    if (asks_for(event, action)) {
      choose(next_banner(banner_, step));
      return true;
    }
  return false;
}

void GachaPage::choose(int banner) {
  banner_ = banner;
  focus_ = key_of(banner);
  // Refill before focusing: the tabs are made anew, and fill() may have corrected banner_ and
  // focus_. That is why the key is read from focus_ afterwards and not from the argument.
  page_->refill();
  menu_.ui().focus_key(*page_, focus_);
}

void GachaPage::fill(Control& page) {
  // Halloween may have been switched off in the settings since the ghost banner was chosen. It has
  // no tab then, so the page falls back to the first region before anything reads banner_.
  if (banner_ == GHOST_BANNER && !saved().settings.halloween) banner_ = 1;
  focus_ = key_of(banner_);
  add_tabs(page);
  Control& both = row(page, 16).grow();
  both.on_move([this, &both](Press press) { return leave_list(press, both, key_of(banner_)); });
  Control& left = column(both, 12).grow();
  add_banner(left);
  add_prices(left);
  add_balance(left);
  gacha_odds(both, banner_);
}

void GachaPage::add_tabs(Control& in) {
  const bool halloween = saved().settings.halloween;
  // The ghost tab comes before the regions. Without it the tabs run from 1 to REGION_COUNT, and
  // count is REGION_COUNT.
  const int first = halloween ? GHOST_BANNER : 1, count = REGION_COUNT - first + 1;
  constexpr float GAP = 8, WIDTH = 112;
  // What the gaps leave is shared equally if the usual width doesn't fit. Ten tabs in 1000 units
  // have 1000 - 9 * 8 = 928 units, so each asks for 92.8 instead of 112.
  const float room = in.rect().w - GAP * float(count - 1);  // less than usual beside notches
  Control& tabs = row(in, GAP);
  for (int banner = first; banner <= REGION_COUNT; ++banner) {
    const bool chosen = banner == banner_, ghosts = banner == GHOST_BANNER;
    // A copy of the theme's style, so the changes below stay with this tab. The gold border of the
    // chosen tab comes last and replaces the orange one of the ghost tab.
    Style dress = theme().button;
    if (ghosts) {
      dress.fill = Colour(chosen ? 0xd9620f : 0x4a2068);
      dress.border = Colour(0xff8a2a);
    }
    if (chosen) dress.border = GOLD_TEXT;
    Control& tab = column(tabs)
                       .look(dress)
                       .pad(6, 4, 6, 8)
                       .pack(0.5f)
                       .least(std::min(WIDTH, room / float(count)), 62)
                       .press([this, banner] { choose(banner); })
                       .key(key_of(banner));
    const Colour colour = chosen && !ghosts ? GOLD_TEXT : Colour{};  // not on orange
    label(tab, ghosts ? "Halloween" : std::string(REGION_NAMES[size_t(banner - 1)]), 20)
        .colour(colour)
        .align(Align::centre);
    label(tab, ghosts ? Caption("Fantasma") : Caption("Gen %d", banner), 18)
        .colour(colour)
        .align(Align::centre);
  }
}

void GachaPage::add_banner(Control& in) {
  const BannerCount count = banner_count(banner_);
  Control& banner = in.add<GachaBanner>(banner_).least(0, 240).grow();
  Control& texts = column(banner, 6).pad(22, 16);
  Control& head = row(texts, 16);
  if (banner_ == GHOST_BANNER) {
    label(head, "Banner Fantasma", 44).colour(Colour(0xffb347)).outlined(3).grow();
    label(texts, "Solo Vorlan de tipo Fantasma. Se paga con caramelos de Halloween.", 22)
        .outlined(2);
  } else {
    // Regions count from 1 and their names from 0, so banner 3 reads REGION_NAMES[2]. The ghost
    // banner has no such name, which is why it has its own branch.
    std::string_view region = REGION_NAMES[size_t(banner_ - 1)];
    label(head, {"Misterio de %s", region}, 44).colour(GOLD_TEXT).outlined(3).grow();
    label(texts,
          {"Los %d Vorlan de la generación %d. ¡Los legendarios te esperan!", count.total, banner_},
          22)
        .outlined(2);
  }
  // Beside the title, because a third line would overlap the creatures.
  label(stack(head).anchor(FILL, 0.5f), {"Tienes %d de %d", count.owned, count.total}, 20)
      .colour(Colour(banner_ ? 0xcfd9f5 : 0xffe0c0))
      .outlined(2);
}

void GachaPage::add_prices(Control& in) {
  Control& prices = row(in, 12);
  auto add = [&](int n, Payment use, const char* paid_in) {
    // The currency is part of the key, because a region banner has two buttons for ten pulls:
    // "pull10ticket" and "pull10ticket10". The same name also picks the icon.
    const std::string key = "pull" + std::to_string(n) + paid_in;
    price_button(prices, n == 1 ? "Tirada ×1" : "Tirada ×10", icon(paid_in),
                 grouped(price_of(n, use).amount), can_pull(n, use),
                 [this, n, use, key] {
                   // Remembered before the pull, so that the focus can return to this button after
                   // the pop-up. The key is captured by value because the local string is gone by
                   // then.
                   pressed_ = key;
                   pull(n, use);
                 })
        .key(key)
        .holds_focus(key == pressed_)
        .grow();
  };
  if (banner_ == GHOST_BANNER) {
    add(1, Payment::candy, "hw_candy");
    add(10, Payment::candy, "hw_candy");
    return;
  }
  add(1, Payment::ticket, "ticket");
  add(10, Payment::ticket, "ticket");
  add(10, Payment::ten_ticket, "ticket10");
}

void GachaPage::add_balance(Control& in) {
  Control& box = column(in, 8).look(theme().row).pad(18, 10);
  Control& line = row(box, 8);
  auto amount = [&](const char* sign, int owned, Colour colour) {
    with_icon(label(line, grouped(owned), 22), icon(sign), 32)
        .raw()
        .colour(colour)
        .anchor(FILL, 0.5f);
  };
  auto word = [&](const char* text) {
    label(line, text, 20).colour(SECOND_TEXT).anchor(FILL, 0.5f);
  };
  if (banner_ == GHOST_BANNER) {
    with_icon(label(line, {"Caramelos: %d", grouped(saved().candy)}, 20), icon("hw_candy"), 32)
        .colour(CANDY_TEXT)
        .anchor(FILL, 0.5f);
    filler(line);
    add_hat(line);
  } else {
    word("Tienes");
    amount("ticket", saved().tickets, GOLD_TEXT);
    word("tickets y");
    amount("ticket10", saved().tickets10, TEN_TICKETS_TEXT);
    word("tickets ×10");
  }

  const int pity = pity_of(banner_);
  Control& promise = row(box, 14);
  Caption without =
      banner_ == GHOST_BANNER
          ? Caption("Tiradas sin legendario en el banner Fantasma: %d / %d", pity, PITY_PULLS)
          : Caption("Tiradas sin legendario en %s: %d / %d", REGION_NAMES[size_t(banner_ - 1)],
                    pity, PITY_PULLS);
  label(promise, without, 18).colour(SECOND_TEXT);
  // The number of pulls is captured by value, so the bar keeps its length until the next refill.
  // Its fill lies 2 units inside the track: in a track of 204 units, half of PITY_PULLS fills 100
  // of the inner 200. Higher counts stop at the full width.
  drawn(promise, [pity](Canvas& canvas, const Rect& r) {
    Rect track = canvas.snap({r.x, r.centre().y - 7, r.w, 14});
    paint_box(canvas, track, theme().track);
    Rect filled = track.grown(-2);
    filled.w *= std::min(1.f, float(pity) / PITY_PULLS);
    // A fill narrower than 4 units is left out.
    if (filled.w >= 4)
      paint_box(canvas, filled, {.fill = GOLD_TEXT, .radius = 0, .gloss = 0.3f, .shade = 0.8f});
  }).grow();
  with_icon(promise.add(), icon(rarity_row(5).icon), 32).anchor(FILL, 0.5f);
}

void GachaPage::add_hat(Control& in) {
  const Save& now = saved();
  Caption text = !now.has_witch_hat    ? Caption("Comprar sombrero (%d caramelos)", HAT_PRICE)
                 : now.wears_witch_hat ? Caption("Sombrero: puesto")
                                       : Caption("Sombrero: quitado");
  button(in, text, [this] { press_hat(); }).size(18).least(0, 48).key("hat");
}

// Ignores the second tap of a double tap, which would take the hat off again.
void GachaPage::press_hat() {
  // Three cases: an owned hat is put on or taken off, a missing one is bought, and a failed
  // purchase ends with a message. Only the first two change the label and need the refill at the
  // end.
  if (saved().has_witch_hat) {
    if (since_hat_ <= Ui::DOUBLE_TAP_SECONDS) return;
    change_save().wears_witch_hat = !saved().wears_witch_hat;
  } else if (menu_.has_just_opened()) {
    // A press that comes just as the menu opens must not spend candies. Putting the hat on or off
    // costs nothing and isn't held back.
    return;
  } else if (buy_hat()) {
    since_hat_ = 0;
    play(Sfx::buy);
    menu_.toast("¡Sombrero de bruja conseguido!");
  } else {
    return menu_.toast(NO_CANDIES);
  }
  page_->refill();
}

// The results are saved before the animation starts, and the machine covers the buttons at once.
void GachaPage::pull(int n, Payment use) {
  // One pull at a time: a second one during the animation would pay again and restart the machine.
  if (slots_->is_playing() || menu_.has_just_opened()) return;
  // Checked again at the press, to answer with a message that fits the currency.
  if (!can_pull(n, use))
    return menu_.toast(
        use == Payment::candy ? NO_CANDIES : "No tienes tickets suficientes: consíguelos jugando");
  // The leading :: picks the free function that does the pull; the plain name would find this
  // method.
  Pull got = ::pull(banner_, n, use, menu_.random());
  if (got.results.empty()) return;
  page_->hide();  // the stage covers it
  // The machine gets its own copy, made before `got` is moved into the callback. Reading
  // got.results within the call below could come after that move, as the order of arguments isn't
  // fixed.
  std::vector<PullResult> results = got.results;
  slots_->play(std::move(results), [this, got = std::move(got)] { show_results(got); });
}

void GachaPage::show_results(const Pull& pull) {
  page_->show();
  // The best rarity of the pull picks one burst sound: with rarities 1, 3 and 2, best is 3 and the
  // sound is the second after burst1. This needs the burst sounds to follow each other in Sfx by
  // rarity.
  int best = 1;
  bool shiny = false;
  for (const PullResult& result : pull.results) {
    best = std::max(best, result.rarity);
    shiny = shiny || result.shiny;
  }
  play(Sfx(int(Sfx::burst1) + best - 1));
  if (shiny) play(Sfx::shinyGet);
  if (pull.crystal != Type::none) play(Sfx::legend);
  // Refills first, so that balance, pity and owned creatures are up to date and the button with
  // the key pressed_ is there to take the focus.
  auto closed = [this] {
    page_->refill();
    menu_.ui().focus_key(*page_, pressed_);
  };
  Control& pop_up = menu_.open_pop_up(closed).ignore_presses();
  show_pull(pop_up, pull, [this] { menu_.close_pop_up(); });
  menu_.ui().focus_key(pop_up, "accept");
}

std::unique_ptr<Page> make_gacha_page(Menu& menu) {
  return std::make_unique<GachaPage>(menu);
}
