/*
 * Asks a web address for the newest release and shows a pop-up for it. step() has to be called
 * again and again: it waits for the request to end, then keeps a release it found until the menu
 * is on its main page without a pop-up, and only then opens the offer. The pop-up leads to the
 * download or just closes, and the release isn't offered a second time by this object.
 */
#include "menu/update_offer.h"

#include <utility>

#include "content/release.h"
#include "engine/device.h"
#include "menu/menu.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "stage/dawn.h"

// untranslated: the request headers
UpdateOffer::UpdateOffer(Menu& menu, const std::string& address)
    : menu_(menu),
      question_(address, {"User-Agent: BrambleroamMobile", "Accept: application/vnd.github+json"}) {
}

void UpdateOffer::step() {
  // The reply is read once. A request that ends without an answer still counts as answered, but
  // leaves found_ empty, so no offer follows.
  if (!is_answered_ && question_.is_over()) {
    is_answered_ = true;
    if (question_.answer()) found_ = read_latest_release(*question_.answer());
  }
  if (found_ && menu_.current() == PageId::main && !menu_.has_pop_up()) open();
}

void UpdateOffer::open() {
  // Emptying found_ here keeps step() from opening the pop-up again on its next call.
  const NewRelease release = *std::exchange(found_, {});
  // Written before the player chooses, so both buttons leave the same tag in the save.
  change_save().update_seen = release.tag;
  const bool phone = on_phone();

  Control& pop_up = menu_.open_pop_up().ignore_presses();
  Control& panel =
      column(pop_up, 14).look(theme().frame).pad(24, 20).least(620, 0).anchor(0.5f, 0.5f);
  const std::vector<Creature> onlookers{make_creature(selected_species())};
  dawn(panel, onlookers).least(0, std::max(150.f, height_of_dawn(onlookers)));
  auto line = [&panel](Caption text, float size) -> Control& {
    return label(panel, std::move(text), size).wrap().align(Align::centre);
  };
  line("¡Nueva actualización disponible!", 33).colour(GOLD_TEXT);
  line({"Versión %s (tienes la %s).", release.tag, ::release().version}, 24);
  line(phone ? "Descarga el APK nuevo e instálalo encima del actual: tu progreso se conserva."
             : "Descarga la versión nueva cuando quieras: tu progreso se conserva.",
       20)
      .colour(SECOND_TEXT);

  Control& ways = row(panel, 20).anchor(0.5f, FILL);
  // The address is captured as a copy because release ends with this call, before the button can
  // be pressed.
  Control& now = button(ways, "Descargar actualización",
                        [this, to = phone ? release.package : release.page] {
                          open_address(to);
                          menu_.close_pop_up();
                        })
                     .look(theme().main_button)
                     .least(300, 56);
  Control& later = button(ways, "Más tarde", [this] { menu_.close_pop_up(); }).least(300, 56);
  // Any direction moves the focus to the other button.
  ways.on_move([this, &now, &later](Press press) {
    if (is_direction(press)) menu_.ui().focus(menu_.ui().focus() == &now ? &later : &now);
    return is_direction(press);
  });
  menu_.ui().focus(&now);
}
