/*
 * Nests a price tag inside a button, so that product and price are pressed and switched off as
 * one.
 */
#include "menu/price_button.h"

#include "kit/theme.h"

Control& price_button(Control& in, const Caption& what, const Icon& paid_in, const Caption& price,
                      bool affordable, Callback press) {
  constexpr Colour GOLD{0xf6c433}, DULL{0x2a3a6c}, DULL_TEXT{0x7d86a6};
  Control& whole = row(in, 8)
                       .look(theme().button)
                       .pad(14, 3, 3, 7)
                       .least(0, 64)
                       .press(std::move(press))
                       .off(!affordable);
  // Growing takes the spare width of the row, which pushes the tag to the right edge.
  label(whole, what, 22).grow();
  // A price out of reach loses the gold, the gloss and the dark ink, matching the button that is
  // off.
  Control& tag = row(whole)
                     .look({.fill = affordable ? GOLD : in_theme(DULL),
                            .radius = 0,
                            .gloss = affordable ? 0.25f : 0,
                            .shade = affordable ? 0.85f : 1,
                            .text = affordable ? INK : DULL_TEXT,
                            .text_shadow = Colour(0, 0, 0, 0)})
                     .pad(10, 0);
  with_icon(label(tag, price, 22), paid_in, 32).raw().anchor(FILL, 0.5f);
  return whole;
}
