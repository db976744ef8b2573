/*
 * Runs the merchant's shop: a panel with offers to buy, a button that changes them and one to
 * leave. open_shop creates the panel; take_shop, update_shop and draw_shop then pass it events,
 * time and the canvas. The trade in run.map_events holds the offers and what was sold, and the
 * panel rebuilds its controls from it after each deal. A purchase starts a short countdown for the
 * thanks, and once the panel reports that it is left, update_shop destroys it and shows the
 * purchase in the run.
 */
#include "run/events/shop.h"

#include <SDL_scancode.h>

#include "kit/actions.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/panes.h"
#include "kit/sounds.h"
#include "run/cards/draw_cards.h"
#include "run/draw_order.h"
#include "run/events/map_events.h"
#include "run/events/shop_scene.h"
#include "run/events/trade.h"
#include "run/floaters.h"
#include "run/player/input_state.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/wares.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr float INPUT_DELAY = Ui::DOUBLE_TAP_SECONDS;  // or a double tap would buy something unseen
constexpr float THANKS_SECONDS = 0.7f;
constexpr Colour NIGHT{0x101a30}, PAPER{0xf4f8ff}, COINS{0xe8c060}, MISSING_COINS{0xff9a9a},
    GREY{0x3a4560};
const char* const LEAVE = "leave";

const Icon& icon_of(Ware ware) {
  return icon("mrk:" + std::string(row_of(ware).id));
}

// In the pixels of the stall.
const Icon& large_icon_of(Ware ware) {
  return icon("ware:" + std::string(row_of(ware).id));
}

std::string key_of_ware(int i) {
  return "ware" + std::to_string(i);
}
// The key of the texts above or below a ware's picture.
std::string key_of_texts(bool above, int i) {
  // align_pictures finds the texts by these keys, so fill_ware and describe must set them.
  return (above ? "name" : "text") + std::to_string(i);
}

Style sheet(Colour border) {
  return {.fill = NIGHT, .border = border, .width = 3, .radius = 9, .outline = 2, .shadow = 4};
}

Style card_style(Colour colour) {
  return {.fill = Colour(0x101c3a),
          .border = colour,
          .width = 4,
          .radius = 10,
          .outline = 3,
          .shadow = 6,
          .off_fill = Colour(0x141a28),
          .off_border = darker(colour, 0.45f)};
}

Style plain(Colour fill) {
  return {.fill = fill, .radius = 0};
}

// The merchant's speech bubble, with its tail at the mouth.
struct Speech : Control {
  // Draws the tail as five columns, each 4 pixels further left, 6 lower and 4 shorter: from 24
  // pixels high beside the bubble down to 8 at the tip. All outlines come before the fills, so no
  // column's rim covers its neighbour, and the bubble comes last, over the rim that reaches into
  // it.
  void paint(Canvas& canvas, const ControlState& state) const override {
    constexpr float STEP = 4, STEPS = 5;
    Rect r = rect();
    for (float rim : {2.f, 0.f})
      for (float i = 0; i < STEPS; ++i) {
        Rect step{r.x - (i + 1) * STEP, r.bottom() - 38 + 6 * i, STEP, (STEPS + 1 - i) * STEP};
        canvas.box(canvas.snap(step.grown(rim)), rim > 0 ? OUTLINE : PAPER);
      }
    Control::paint(canvas, state);
  }
};

// Never wider than the stall behind it, however much the player owns.
struct StallFront : Control {
  void measure(int axis) override {
    constexpr float WIDTH = 372;
    // The base class still measures both axes, as the height depends on the contents; only the
    // width is then replaced by the fixed one.
    Control::measure(axis);
    if (axis == 0) extent_[0] = {WIDTH, WIDTH};
  }
};

std::string words(const Trade& trade) {
  // sold is tested first, because offers may have been changed before the purchase.
  if (trade.sold) return "¡Gracias por tu compra!";
  if (trade.changes)
    return "¡Ofertas nuevas! Puedes seguir cambiándolas mientras tengas monedas. "
           "Al comprar, me marcho.";
  return "¡Echa un vistazo! Puedes comprar una mejora permanente para esta partida y cambiar las "
         "ofertas mientras tengas monedas. Al comprar, me marcho.";
}

// Shows the purchased ware when the run continues.
void show_purchase(Run& run) {
  const Trade& trade = *run.map_events->trade;
  // Leaving without buying shows nothing.
  if (!trade.sold) return;
  const Creature& body = run.player->body;
  Colour colour = row_of(trade.who).colour;
  run.particles->burst(body.body(), colour, 24, 170);
  float_text(run, body.head(20), t(row_of(trade.bought).name), colour, 22);
}

}  // namespace

ShopPanel::ShopPanel(Run& run) : run_(run) {
  // This runs at each drawing, after the constructor has set stall_. owned_ stays null while the
  // player has no wares, and the scene then gets 0 as the covered height.
  drawn(ui_.root(), [this](Canvas& canvas, const Rect& r) {
    const Trade& trade = *run_.map_events->trade;
    draw_shop_scene(canvas, r,
                    {.run = run_,
                     .stall = stall_->rect(),
                     .covered = owned_ ? owned_->rect().h : 0,
                     .age = age_,
                     .glad = trade.sold});
  });
  Control& all = row(ui_.root(), 18).keep_safe().pad(10, 16, 18, 16);
  stall_ = &all.add<StallFront>().arrange(Arrange::column, 0, 0);
  stall_->filled_by([this](Control& in) { fill_owned(in); });
  page_ = &column(all, 12).grow();
  page_->filled_by([this](Control&) {
    // When the page is filled through this callback, the bubble's old height is dropped and
    // measured anew. fill calls fill_page directly and keeps it.
    speech_height_ = 0;
    fill_page();
  });
  ui_.show_focus(input_device() != InputDevice::touch);
  ui_.root().ignore_presses(INPUT_DELAY);
  ui_.open();
  focus_first();
}

// Focuses an affordable ware, or the exit button.
void ShopPanel::focus_first() {
  Control* first = page_->find(LEAVE);
  // Counts down so that the last assignment wins: if wares 0 and 2 are affordable, 0 gets the
  // focus. If none is, the exit button keeps it.
  for (int i = MAX_OFFERS; i-- > 0;)
    if (Control* ware = page_->find(key_of_ware(i)); ware && !ware->is_off()) first = ware;
  ui_.focus(first);
}

void ShopPanel::fill() {
  stall_->refill();
  fill_page();
}

// Rebuilds the page with smaller and smaller text, from 20 down to 14, until the exit button ends
// within the safe area. If even 14 is too tall, that layout stays.
void ShopPanel::fill_page() {
  constexpr float MAX_TEXT_SIZE = 20, MIN_TEXT_SIZE = 14;
  for (text_size_ = MAX_TEXT_SIZE; text_size_ >= MIN_TEXT_SIZE; --text_size_) {
    page_->remake([this](Control& in) {
      fill_head(row(in, 12));
      Control& wares = row(in, 12).grow();
      for (int i = 0; i < MAX_OFFERS; ++i) fill_ware(stack(wares).fixed_width().grow(), i);
      fill_ways(row(in, 14));
    });
    // The first layout gives the heights of the texts, which align_pictures turns into common
    // minimums; the second applies these, and only then does the button's position count.
    ui_.lay_out();
    align_pictures();
    ui_.lay_out();
    if (page_->find(LEAVE)->rect().bottom() <= ui_.safe_area().bottom()) break;
  }
  // Kept as the bubble's minimum for the next fill, so the short thanks after a purchase doesn't
  // shrink it and shift the wares below.
  speech_height_ = page_->child(0).rect().h;
}

// All pictures get the same size, limited by the longest texts.
void ShopPanel::align_pictures() {
  // Names and descriptions are levelled separately. With descriptions 40, 80 and 60 pixels high,
  // each gets at least 80, and the pictures, which grow into the rest, end up equal.
  for (bool above : {true, false}) {
    float high = 0;
    for (int i = 0; i < MAX_OFFERS; ++i)
      if (const Control* texts = page_->find(key_of_texts(above, i)))
        high = std::max(high, texts->rect().h);
    for (int i = 0; i < MAX_OFFERS; ++i)
      if (Control* texts = page_->find(key_of_texts(above, i))) texts->least(0, high);
  }
}

void ShopPanel::fill_head(Control& head) {
  Control& speech =
      head.add<Speech>().look(sheet(PAPER)).pad(16, 10).least(0, speech_height_).grow();
  label(speech, words(*run_.map_events->trade), text_size_).wrap();
  Control& coins = label(head, grouped(run_.purse->coins), 26).raw().colour(GOLD_TEXT);
  with_icon(coins, icon("coin"), 32).look(sheet(COINS)).pad(14, 8).anchor(1, 0.5f).least(130, 60);
}

void ShopPanel::fill_ware(Control& in, int i) {
  const Trade& trade = *run_.map_events->trade;
  // With fewer offers than MAX_OFFERS the empty stack stays in the row, so the cards keep their
  // columns.
  if (i >= int(trade.offers.size())) return;
  Ware ware = trade.offers[size_t(i)];
  int price = price_of(run_, ware), missing = price - run_.purse->coins;
  // A price of 120 with 90 coins leaves 30 missing, so the card is off and dim; an exact 120
  // leaves 0 and can be bought. After a sale all cards are off, but the bought one isn't dimmed.
  bool off = trade.sold || missing > 0, dim = off && !(trade.sold && ware == trade.bought);
  Control& card = column(in, 0).look(card_style(colour_of(ware))).pad(4).rise(i);
  card.press([this, i] { buy_ware(i); }).off(off).key(key_of_ware(i));

  Control& about = column(card, 0).grow();
  Control& strip = row(about, 6).look(plain(darker(colour_of(ware), 0.75f))).pad(8, 6);
  strip.key(key_of_texts(true, i)).fade(dim ? 0.7f : 1);
  label(strip, std::string(row_of(ware).name), 22).wrap().align(Align::centre).grow();
  // Adding i to slot1 relies on the slot actions following each other in the enum.
  if (input_device() == InputDevice::keys)
    button_prompt(strip, InputDevice::keys, Action(int(Action::slot1) + i), 24);
  describe(about, ware, i, dim);

  Control& foot = row(card, 10).look(plain(dim ? GREY : colour_of(ware))).pad(12, 8);
  with_icon(label(foot, grouped(price), 24).raw(), icon("coin"), 32);
  Control& deal = label(foot, "", 22).align(Align::right).grow();
  if (!off) deal.text("Comprar");
  if (!trade.sold && missing > 0)
    deal.text({"Te faltan %d", grouped(missing)}).colour(MISSING_COINS);
}

void ShopPanel::describe(Control& in, Ware ware, int i, bool dim) {
  // Called at later drawings, so it holds its own copy of ware; age_ is read anew each time to
  // animate the picture.
  auto show = [this, ware](Canvas& canvas, const Rect& r) {
    Card card{.kind = CardKind::item, .icon = &large_icon_of(ware), .colour = colour_of(ware)};
    draw_card_picture(canvas, card, r, age_);
  };
  drawn(in, show).least(0, 84).grow().fade(dim ? 0.7f : 1);
  const WareRow& row = row_of(ware);
  Control& texts = column(in, 0).key(key_of_texts(false, i));
  label(texts, std::string(row.description), text_size_)
      .wrap()
      .align(Align::centre)
      .colour(SECOND_TEXT)
      .pad(10, 8);
  // Wares that can be owned only once don't show a count.
  if (row.most > 1)
    label(texts, {"Copias: %d de %d", copies(run_, ware), row.most}, 18)
        .align(Align::centre)
        .colour(CAPTION_TEXT)
        .pad(8, 0, 8, 6);
}

void ShopPanel::fill_ways(Control& ways) {
  // The same conditions that would make a change fail switch the button off, including too few
  // coins for the current price.
  bool can = !run_.map_events->trade->sold && can_change_offers(run_) &&
             run_.purse->coins >= price_of_change(run_);
  auto add = [&](const Caption& text, Action action, Callback press) -> Control& {
    Control& made = button(ways, "", std::move(press)).arrange(Arrange::row, 10, 0).least(0, 64);
    button_prompt(made, input_device(), action, 36);
    label(made, text).align(Align::centre).grow();
    return made;
  };
  add({"Cambiar ofertas (%d monedas)", grouped(price_of_change(run_))}, Action::reroll,
      [this] { change(); })
      .look(theme().main_button)
      .off(!can)
      .holds_focus()
      .grow(1.3f)
      .key("change");
  add("Salir de la tienda", Action::cancel, [this] { leave(); }).grow().key(LEAVE);
}

void ShopPanel::fill_owned(Control& in) {
  const MerchantRow& who = row_of(run_.map_events->trade->who);
  Style plate = sheet(who.colour);
  label(in, std::string(who.name), 22).colour(who.colour).look(plate).pad(14, 6).anchor(0.5f, 0);
  // The filler takes the free height, so the name stays at the top and the owned wares at the
  // bottom of the stall.
  filler(in);
  const std::vector<Ware>& owned = run_.wares->bought;
  if (owned.empty()) return;
  Control& list = flow(in, 6).look(sheet(COINS)).pad(10, 8);
  // The constructor's drawing callback reads this list's height, so it must be set again whenever
  // the stall is refilled.
  owned_ = &list;
  label(list, "Ya tienes: ", 18);
  for (Ware ware : owned) {
    Control& one = list.add<Explained>().size(18).raw().hint(std::string(row_of(ware).name));
    with_icon(one, icon_of(ware), 32).key(std::string(row_of(ware).id));
    if (copies(run_, ware) > 1) one.text("x" + std::to_string(copies(run_, ware)));
  }
}

void ShopPanel::buy_ware(int i) {
  const std::vector<Ware>& offers = run_.map_events->trade->offers;
  if (i >= int(offers.size())) return;
  // The number keys get here even if the card is off, so buy has the final say on the price. A
  // ware that is too dear only makes a sound, and other results leave the page as it is.
  switch (buy(run_, offers[size_t(i)])) {
    case Deal::done:
      play(Sfx::shinyGet);
      // step counts this down while the page already shows the thanks.
      leaves_in_ = THANKS_SECONDS;
      break;
    case Deal::too_dear:
      play(Sfx::hit);
      break;
    default:
      return;
  }
  fill();
}

void ShopPanel::change() {
  if (age_ - changed_at_ < Ui::DOUBLE_TAP_SECONDS) return;  // or a double tap would pay twice
  // A refused change leaves the time of the last one alone and makes no sound.
  if (change_offers(run_) != Deal::done) return;
  changed_at_ = age_;
  play(Sfx::coin);
  fill();
}

void ShopPanel::take(const Event& event) {
  // Presses are swallowed during the opening delay and once the shop is left, so this must stay
  // ahead of everything else, leaving included.
  if (is_any_press(event) && (ui_.ignores_presses() || is_left())) return;
  // Leaving comes before the test for a sale, so the player can cut the thanks short, while all
  // other input is ignored by then.
  if (is_back(event) || asks_for(event, Action::cancel)) return leave();
  if (run_.map_events->trade->sold) return;
  if (asks_for(event, Action::reroll)) return change();
  if (event.kind == EventKind::key_down && !event.repeat)
    for (int i = 0; i < MAX_OFFERS; ++i)
      if (event.key == SDL_SCANCODE_1 + i || event.key == SDL_SCANCODE_KP_1 + i) return buy_ware(i);
  ui_.take(event);
}

void ShopPanel::step(float dt) {
  age_ += dt;
  leaves_in_ -= dt;
  ui_.step(dt);
}

void ShopPanel::draw(Canvas& canvas) const {
  ui_.draw(canvas);
}

void open_shop(Run& run) {
  // Opens only during normal play, so a panel that is already open isn't replaced while shopping.
  if (phase(run) != Phase::playing) return;
  run.map_events->shop->open = std::make_unique<ShopPanel>(run);
}

bool take_shop(Run& run, const Event& event) {
  if (phase(run) != Phase::shopping) return false;
  // The panel is used without a null check here and in update_shop, so Phase::shopping must only
  // hold while open is set.
  run.map_events->shop->open->take(event);
  return true;
}

void update_shop(Run& run, float dt) {
  std::unique_ptr<ShopPanel>& shop = run.map_events->shop->open;
  if (has_ended(run)) shop = nullptr;  // the run was given up
  if (phase(run) != Phase::shopping) return;
  shop->step(dt);
  if (!shop->is_left()) return;
  // The panel is destroyed here rather than while it handles an event, so none of its own methods
  // is still running. show_purchase reads the trade, which outlives it.
  shop = nullptr;
  show_purchase(run);
}

void draw_shop(Canvas& canvas, const Run& run) {
  canvas.place({ORDER_SHOP});
  // Must only be called while the shop is open, as the panel is dereferenced directly.
  run.map_events->shop->open->draw(canvas);
}
