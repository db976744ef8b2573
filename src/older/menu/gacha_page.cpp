// The gacha page: nine regions, and three ways to pay.

#include <algorithm>

#include "content/species.h"
#include "engine/ui/style.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/sounds.h"
#include "older/menu/menu.h"
#include "older/menu/pulls.h"
#include "older/menu/widgets.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "stage/preview.h"

namespace older {

namespace {

// As high with a coin as without one, so that the rarities below stand in one line.
void fill_news(Control& in, const PullResult& got) {
  // A new creature shows "¡NUEVO!" even when it is shiny too; the ✨ after its name tells that
  // part. The coin's height is kept free whether or not a coin is shown.
  const Icon& coin = icon("coin");
  Control& news = label(in, got.is_new ? "¡NUEVO!" : "Shiny", 16)
                      .align(Align::centre)
                      .colour(got.is_new ? GREEN : GOLD)
                      .least(0, size_of(coin, 24).y);
  // "Shiny" above stands in for whatever isn't new, so a plain duplicate gets it first and has it
  // replaced here. pull() grants a refund only if the creature is neither new nor shiny, so no
  // shiny loses its label.
  if (got.refund > 0) with_icon(news.text({"+%d", got.refund}), coin, 24);
}

void fill_result(Control& in, const PullResult& got) {
  const Species& species = playable_species(got.species);
  const RarityRow& rarity = rarity_row(got.rarity);
  Control& cell = column(in, 4).least(150, 0);
  preview(cell, species, {.shiny = got.shiny, .scale = 3}).least(150, 110);
  label(cell, species.name + (got.shiny ? " ✨" : ""), 18).raw().align(Align::centre);
  fill_news(cell, got);
  with_icon(label(cell, std::string(rarity.name), 14), icon(rarity.icon), 24)
      .align(Align::centre)
      .colour(Colour(0x9fb4f0));
}

// The page keeps nothing but the chosen region. Banners change it and refresh, the three ways to
// pay pull from it, and the pop-up with the results refreshes the page when it closes.
class GachaPage : public Page {
 public:
  using Page::Page;

  void fill(Control& in) override {
    Control& panel = column(in, 10).look(theme().panel).pad(14, 8);
    label(panel, "Gacha · 9 regiones", 32).colour(GOLD_TEXT);
    Control& banners = grid(panel, 3, 10);
    for (int i = 1; i <= REGION_COUNT; ++i) fill_banner(banners, i);
    // The odds and the shiny rate are written out in this text, while the draw takes them from
    // PULL_ODDS and SHINY_ONE_IN, so a change there has to be repeated here.
    label(panel,
          {"Región elegida: %s. Los Vorlan repetidos te devuelven monedas; un shiny sale 1 de cada "
           "32 tiradas.\nProbabilidades: Común 40%% · Poco común 30%% · Raro 18%% · Muy raro 9%% · "
           "Legendario 3%%.",
           REGION_NAMES[size_t(region_ - 1)]},
          18)
        .wrap()
        .colour(SECOND_TEXT);
    fill_ways(grid(panel, 3, 10));
  }

 private:
  void fill_banner(Control& in, int region) {
    const BannerCount count = banner_count(region);
    // The chosen region's banner has the key FIRST, so Menu::show() puts the focus on it when the
    // player comes back to the page. The others are keyed by their number.
    Control& banner = button(in,
                             {"%d · %s   %d/%d", region, REGION_NAMES[size_t(region - 1)],
                              count.owned, count.total},
                             [this, region] {
                               region_ = region;
                               menu_.refresh();
                             })
                          .least(0, 50)
                          .key(region == region_ ? FIRST : std::to_string(region));
    if (region == region_) banner.look(chosen_look());
  }

  void fill_ways(Control& in) {
    // Price and count are captured by value, because the button is pressed long after this helper
    // has returned.
    auto add = [&](const char* what, const char* picture, int coins, int count) {
      price_button(in,
                   {.what = what,
                    .cost = {"%d", coins},
                    .paid_in = icon("coin"),
                    .picture = &icon(picture),
                    .affordable = saved().coins >= coins,
                    .upright = true},
                   [this, coins, count] {
                     // `affordable` was worked out when the page was filled, so pay_coins() checks
                     // the balance again and takes the price before anything is drawn. If it
                     // returns false, nothing is pulled and no pop-up opens.
                     if (pay_coins(coins)) show(pull(region_, count, menu_.chance()));
                   })
          .least(0, 80)
          .holds_focus()
          .key(what);
    };
    // Ten at once cost 900 coins, against 1000 for ten single pulls.
    add("Tirada ×1", "ball", PULL_COST, 1);
    add("Tirada ×10", "ballGild", PULL10_COST, 10);
    price_button(in,
                 {.what = "Con ticket",
                  .cost = "1",
                  .paid_in = icon("ticket"),
                  .picture = &icon("ticket10"),
                  .affordable = saved().tickets >= 1,
                  .upright = true},
                 [this] {
                   // A ticket buys one pull in the chosen region, with the same odds as a pull for
                   // coins.
                   if (pay_ticket()) show(pull(region_, 1, menu_.chance()));
                 })
        .least(0, 80)
        .holds_focus()
        .key("ticket");
  }

  // The results are already in the save by now, so closing the pop-up in whatever way can't lose
  // them.
  void show(const std::vector<PullResult>& results) {
    int best = 1;
    bool shiny = false;
    for (const PullResult& got : results) {
      best = std::max(best, got.rarity);
      shiny = shiny || got.shiny;
    }
    // Relies on the burst sounds following each other in Sfx in order of rarity. The best result
    // decides: with rarities 1, 3 and 2 it is the sound two places after burst1.
    play(Sfx(int(Sfx::burst1) + best - 1));
    if (shiny) play(Sfx::shinyGet);

    // Serves both the back key and the button. The refresh brings the banners' counts and the
    // affordable prices up to date, which still show the state before the pull.
    auto close = [this] {
      menu_.close_pop_up();
      menu_.refresh();
    };
    Control& over = menu_.open_pop_up(close);
    Control& panel = column(over, 10).look(theme().panel).pad(14, 8).anchor(0.5f, 0.5f);
    label(panel, "¡Resultado!", 32).colour(GOLD_TEXT);
    // Ten results make two rows of five, and a single one gets the only column.
    Control& cells = grid(panel, results.size() > 1 ? 5 : 1, 10);
    for (const PullResult& got : results) fill_result(cells, got);
    button(panel, "Aceptar", close).least(0, 54).key(FIRST);
    // The page below has a control with the key FIRST as well, so the search is limited to the
    // pop-up. It has to come after the button was added.
    menu_.ui().focus_key(over, FIRST);
  }

  int region_ = 1;
};

}  // namespace

std::unique_ptr<Page> make_gacha_page(Menu& menu) {
  return std::make_unique<GachaPage>(menu);
}

}  // namespace older
