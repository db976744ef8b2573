/*
 * Lays out the bar at the top of the menu, with the way back, purses, links and switches, and lets
 * earned coins fly into their purse. The constructor builds the controls, and show_for() picks
 * those that suit a page. bring_coins() starts a flight, step() ages it, draw_flights() paints the
 * coins under way, and shown_coins() holds back those that haven't landed. Flights change the
 * number on show, not the coins in the save.
 */
#include "menu/top_bar.h"

#include <algorithm>

#include "content/release.h"
#include "engine/utf8.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/options.h"
#include "kit/sounds.h"
#include "menu/menu.h"
#include "progress/profile.h"
#include "progress/save.h"

namespace {

constexpr float HEIGHT = 44;
constexpr Colour TEN_TICKETS_TEXT{0xc47bff};

// Earned coins fly one after another.
constexpr int MAX_FLYING = 14;
constexpr float COIN_INTERVAL = 0.07f, FLIGHT_SECONDS = 0.6f;  // seconds

int pictures_of(int coins) {
  return std::min(coins, MAX_FLYING);
}

std::string shown_nick() {
  constexpr size_t MAX_LETTERS = 12;
  const std::string& nick = saved().nickname;
  return std::string(nick.empty() ? t("Entrenador") : first_letters(nick, MAX_LETTERS));
}

Control& purse_pill(Control& in) {
  return row(in, 10).look(theme().pill).pad(16, 6).least(0, HEIGHT);
}

Control& amount(Control& in, const char* sign, std::function<int()> owned, Colour colour) {
  return with_icon(label(in, [owned] { return Caption(grouped(owned())); }), icon(sign), 32)
      .raw()
      .colour(colour);
}

Control& icon_button(Control& in, const char* sign, Caption hint, Callback press) {
  return with_icon(button(in, "", std::move(press)), icon(sign), 32).hint(hint).least(52, HEIGHT);
}

}  // namespace

TopBar::TopBar(Menu& menu, Control& in) : menu_(menu) {
  bar_ = &row(stack(in).keep_safe().pad(16, 10), 10).anchor(0, 0);
  // On the main page its right end leads on to the buttons there.
  bar_->on_move([this](Press press) {
    return menu_.current() != PageId::main && menu_.ui().move_in_row(press, *bar_);
  });
  back_ = &button(*bar_, "◀ Volver", [&menu] { menu.go_home(); }).least(150, HEIGHT).key("back");
  rest_ = &row(*bar_, 10);
  coins_ = &purse_pill(*rest_);
  amount(*coins_, "coin", [this] { return shown_coins(); }, {});
  Control& tickets = purse_pill(*rest_);
  amount(
      tickets, "ticket", [] { return saved().tickets; }, GOLD_TEXT);
  amount(
      tickets, "ticket10", [] { return saved().tickets10; }, TEN_TICKETS_TEXT);

  // The inner function outlives this call, so it copies the page; the menu is held by reference
  // and has to outlive the buttons.
  auto to = [&menu](PageId page) { return [&menu, page] { menu.go_to(page); }; };
  with_icon(button(
                *rest_, [] { return Caption(shown_nick()); }, to(PageId::profile)),
            icon("crown"), 32)
      .raw()
      .least(0, HEIGHT);
  icon_button(*rest_, "news", "Novedades", to(PageId::news));
  if (!release().donations_page.empty())
    icon_button(*rest_, "heart", "Apoyar", to(PageId::support)).look(theme().main_button);
  rest_->add<Control>().filled_by([](Control& place) {
    icon_button(place, saved().settings.mute ? "mute" : "sound", "Sonido", toggle_mute).key("mute");
  });
  icon_button(*rest_, "gear", "Ajustes", to(PageId::settings));
  // The button remembers the mode it was made in. The refill after a change makes a new one;
  // without it, the next press would set the same mode again.
  halloween_ = &rest_->add<Control>().filled_by([&menu](Control& place) {
    bool on = saved().settings.halloween;
    const char* hint =
        on ? "Modo Halloween: noche eterna, calabazas, más Vorlan Fantasma, caramelos "
             "y un Vespin gigante en el minuto 25."
           : "Juego base";
    icon_button(place, on ? "hw_pumpkin" : "ball", hint, [&menu, &place, on] {
      menu.set_halloween(!on);
      place.refill();
    }).key("halloween");
  });
  drawn(in, [this](Canvas& canvas, const Rect&) { draw_flights(canvas); });
}

void TopBar::show_for(PageId page, bool covered) {
  bar_->show(!covered);
  back_->show(page != PageId::main && page != PageId::personality_test);
  rest_->show(page != PageId::personality_test && !menu_.over_run());
  halloween_->show(page == PageId::main);
}

// Coin i lands at 0.6 + 0.07 * i seconds. The comparison adds the first coin, since the quotient
// is 0 when it lands. At an age of 0.7, int(1.43) + 1 gives two; before 0.6 the clamp leaves none.
int TopBar::Flight::arrived() const {
  return std::clamp(int((age - FLIGHT_SECONDS) / COIN_INTERVAL) + (age >= FLIGHT_SECONDS), 0,
                    pictures_of(coins));
}

// Each picture stands for a share of the coins: of 100 with 14 pictures, 93 are left after the
// first lands. Multiplying before dividing makes the last one leave exactly 0, on which step()
// removes the flight; int64_t keeps the product from overflowing.
int TopBar::Flight::on_the_way() const {
  return coins - int(int64_t(coins) * arrived() / pictures_of(coins));
}

// The coins must already be in the save, because shown_coins() subtracts them from there. Turning
// away counts below 1 also keeps on_the_way() from dividing by zero.
void TopBar::bring_coins(int count, Vec2 from) {
  if (count > 0) flights_.push_back({count, from});
}

int TopBar::shown_coins() const {
  int shown = saved().coins;
  for (const Flight& flight : flights_) shown -= flight.on_the_way();
  return std::max(0, shown);  // some may already have been spent
}

void TopBar::step(float dt) {
  for (Flight& flight : flights_) {
    const int before = flight.arrived();
    flight.age += dt;
    // One sound a step, even if several coins land in it; its second value grows with the coins
    // that landed before.
    if (flight.arrived() > before) play(Sfx::coin, 1 + 0.03f * float(before));
  }
  std::erase_if(flights_, [](const Flight& flight) { return flight.on_the_way() == 0; });
}

void TopBar::draw_flights(Canvas& canvas) const {
  constexpr float ARC_HEIGHT = 90, SCATTER_RADIUS = 46, COIN_SIZE = 32;
  const Rect pill = coins_->rect();
  // The middle of the purse's icon: 16 of padding plus half of its 32.
  const Vec2 to{pill.x + 32, pill.centre().y};
  for (const Flight& flight : flights_)
    for (int i = flight.arrived(); i < pictures_of(flight.coins); ++i) {
      const float way = std::min((flight.age - float(i) * COIN_INTERVAL) / FLIGHT_SECONDS, 1.f);
      // The coins after this one start later still.
      if (way < 0) break;
      const Vec2 from = flight.from + from_angle(2.4f * float(i)) * SCATTER_RADIUS;
      // Squaring way lets the coin gather speed. The arc is highest at way 0.5, where 4 * 0.5 *
      // 0.5 gives the full 90.
      const Vec2 at = mix(from, to, way * way) - Vec2{0, ARC_HEIGHT * 4 * way * (1 - way)};
      draw_icon(canvas, icon("coin"), at, COIN_SIZE);
    }
}
