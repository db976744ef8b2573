#include "menu/top_bar.h"

#include "content/release.h"
#include "engine/utf8.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "kit/numbers.h"
#include "kit/sounds.h"
#include "menu/menu.h"
#include "progress/profile.h"
#include "progress/save.h"
#include "stage/backdrop.h"

namespace {

constexpr float HIGH = 44;
constexpr Colour TEN_TICKETS{0xc47bff};

std::string shown_nick() {
  constexpr size_t SHOWN = 12;
  return std::string(first_letters(saved().nick.empty() ? t("Entrenador") : saved().nick, SHOWN));
}

Control& pill(Control& in) {
  return row(in, 10).look(theme().pill).pad(16, 6).least(0, HIGH);
}

Control& amount(Control& in, const char* sign, int Save::*owned, Colour colour) {
  return with_icon(label(in, [owned] { return Caption(grouped(saved().*owned)); }), icon(sign), 32)
      .raw()
      .colour(colour);
}

Control& icon_button(Control& in, const char* sign, Caption hint, Callback press) {
  return with_icon(button(in, "", std::move(press)), icon(sign), 32).hint(hint).least(52, HIGH);
}

}  // namespace

TopBar::TopBar(Menu& menu, Control& in) : menu_(menu) {
  bar_ = &row(stack(in).keep_safe().pad(16, 10), 10).at(0, 0);
  back_ = &button(*bar_, "◀ Volver", [&menu] { menu.leave(); }).least(150, HIGH).key("back");
  rest_ = &row(*bar_, 10);
  coins_ = &pill(*rest_);
  amount(*coins_, "coin", &Save::coins, {});
  Control& tickets = pill(*rest_);
  amount(tickets, "ticket", &Save::tickets, GOLD_TEXT);
  amount(tickets, "ticket10", &Save::tickets10, TEN_TICKETS);

  auto to = [&menu](PageId page) { return [&menu, page] { menu.show(page); }; };
  if (has_page(PageId::profile))
    with_icon(button(
                  *rest_, [] { return Caption(shown_nick()); }, to(PageId::profile)),
              icon("crown"), 32)
        .raw()
        .least(0, HIGH);
  if (has_page(PageId::news)) icon_button(*rest_, "news", "Novedades", to(PageId::news));
  if (has_page(PageId::support) && !release().donations_page.empty())
    icon_button(*rest_, "heart", "Apoyar", to(PageId::support)).look(theme().main_button);
  rest_->add<Control>().filled_by([](Control& place) {
    icon_button(place, saved().settings.mute ? "mute" : "sound", "Sonido", [&place] {
      change_save().settings.mute = !saved().settings.mute;
      apply_volumes();
      place.refill();
    }).key("mute");
  });
  if (has_page(PageId::settings)) icon_button(*rest_, "gear", "Ajustes", to(PageId::settings));
  halloween_ = &rest_->add<Control>().filled_by([&menu](Control& place) {
    bool on = saved().settings.hw_mode;
    icon_button(place, on ? "hw_pumpkin" : "ball", "Modo Halloween", [&menu, &place, on] {
      change_save().settings.hw_mode = !on;
      play(Sfx::confirm);
      play(on ? Music::village : Music::halloween);
      menu.toast(on ? "Juego base" : "Modo Halloween");
      if (menu.land()) menu.land()->set_halloween(!on);
      ++ui_help().edition;  // the whole menu dresses up
      place.refill();
    }).key("halloween");
  });
}

void TopBar::show_for(PageId page) {
  back_->show(page != PageId::main && page != PageId::test);
  rest_->show(page != PageId::test && !menu_.over_run());
  halloween_->show(page == PageId::main);
}
