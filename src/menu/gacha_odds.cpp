/*
 * Builds the panel with the odds of one banner: a row for each rarity from the highest down, then
 * the shiny rate and the crystals, and the notes at the end. GHOST_BANNER goes without the shiny
 * and crystal rows and has notes of its own. The numbers are read once, while building, so the
 * panel has to be built again when the player's progress changes them.
 */
#include "menu/gacha_odds.h"

#include <cmath>
#include <utility>

#include "engine/ui/scroll.h"
#include "kit/icons.h"
#include "progress/gacha.h"
#include "progress/super_moves.h"

namespace {

constexpr Colour CRYSTAL_TEXT{0x7fe0ff}, CANDY_TEXT{0xffd9a0}, PURPLE_TICKET_TEXT{0xd9a8ff};

int percent(float share) {
  // Takes a share from 0 to 1 and rounds it, halves upwards: 0.125 becomes 13, and less than 0.005
  // shows as 0.
  return int(std::lround(share * 100));
}

Control& small_print(Control& in, Caption text, Colour colour = SECOND_TEXT) {
  return label(in, std::move(text), 18).colour(colour).wrap();
}

// Name at the left, number at the right.
Control& odds_row(Control& in, const Icon& sign, const Caption& name, const Caption& odds,
                  Colour colour, float icon_size = 24) {
  Control& line = row(in, 8).pad(8, 3);
  with_icon(label(line, name, 20), sign, icon_size).colour(colour).grow();
  label(line, odds, 20).raw().anchor(FILL, 0.5f);
  return line;
}

void add_crystals(Control& in) {
  odds_row(in, crystal_of(Type::normal), "Cristal Crest", {"%d%% · ×10", percent(CRYSTAL_CHANCE)},
           CRYSTAL_TEXT, 48);
  Control& crystals = grid(in, 6, 2);
  for (int i = 0; i < TYPE_COUNT; ++i) {
    const Icon& crystal = crystal_of(Type(i));
    // Read now and copied into the drawing, so a crystal unlocked later stays dim until the panel
    // is rebuilt.
    const bool found = super_move_unlocked(Type(i));
    // The icon is held by reference and drawn later, so it must outlive this function.
    drawn(crystals, [&crystal, found](Canvas& canvas, const Rect& r) {
      draw_icon(canvas, crystal, r.centre(), 48,
                found ? Colour{} : Colour(0.35f, 0.35f, 0.4f, 0.45f));
    }).least(40, 34);
  }
}

void add_notes(Control& in, int banner) {
  if (banner == GHOST_BANNER) {
    small_print(
        in,
        {"· Cada tirada cuesta %d caramelos. Los caramelos se consiguen derrotando Vorlan en el "
         "modo Halloween.",
         price_of(1, Payment::candy).amount},
        CANDY_TEXT);
  } else {
    small_print(in, "· La tirada ×10 garantiza al menos un Vorlan muy raro.");
    small_print(
        in,
        {"· Ticket ×10 morado: la última tirada tiene un %d%% de ser legendaria (si no, Muy raro "
         "o mejor) y el cristal Crest sube al %d%%.",
         percent(PURPLE_LEGEND_CHANCE), percent(PURPLE_CRYSTAL_CHANCE)},
        PURPLE_TICKET_TEXT);
  }
  small_print(in,
              {"· A las %d tiradas sin legendario en un banner, la siguiente lo es.", PITY_PULLS});
  small_print(in, "· Los repetidos dan Vorlanedas. Los shiny no se repiten.");
  // The notes below are about completing a banner and about tickets, while this one is paid for
  // with candy.
  if (banner == GHOST_BANNER) return;
  // Once the banner is complete, there is no missing creature to give a chance for, so the raised
  // shiny rate takes the place of that note.
  if (banner_done(banner))
    small_print(in,
                {"· ¡Banner completado! Shiny al %d%% en lugar del %d%%.",
                 percent(COMPLETE_SHINY_CHANCE), percent(SHINY_CHANCE)},
                GOLD_TEXT);
  else
    small_print(in,
                {"· Cuanto más completes el banner, más salen los Vorlan que te faltan: ahora %d%% "
                 "por tirada.",
                 percent(missing_chance(banner))});
  small_print(
      in,
      "· Los tickets se consiguen jugando: algunos Vorlan los sueltan al caer, y los jefes y los "
      "cofres a veces dan tickets ×10.");
}

}  // namespace

void gacha_odds(Control& in, int banner) {
  Control& panel = column(in, 6).look(theme().panel).pad(12, 12).least(345, 0);
  label(panel, "Probabilidades", 26);
  Scroll& list = scroll(panel, 5).fade_into(theme().panel);
  list.grow();
  const BannerCount count = banner_count(banner);
  for (int rarity = RARITY_COUNT; rarity >= 1; --rarity) {
    const RarityRow& row = rarity_row(rarity);
    // Rarities count from 1 but the tables from 0, so rarity 1 is at index 0.
    const size_t i = size_t(rarity - 1);
    // PULL_RATES is printed as it is, so it holds percentages, unlike the shares that go through
    // percent(). The second number is the banner's count for that rarity.
    odds_row(list, icon(row.icon), std::string(row.name),
             {"%.1f%% · %d", PULL_RATES[i], count.of_rarity[i]}, row.colour)
        .look({.fill = mix(theme().panel.fill, row.colour, 0.25f), .radius = 2});
  }
  if (banner != GHOST_BANNER) {
    odds_row(list, icon("shiny"), "Shiny", {"%d%%", percent(shiny_rate(banner))}, {});
    add_crystals(list);
  }
  add_notes(list, banner);
}
