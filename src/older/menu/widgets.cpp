/*
 * Composes the small controls that the menu pages share from rows, columns, labels and drawn
 * areas. Each function that takes a parent adds its control there and returns it, so that the
 * caller can go on chaining sizes and states. Colours come from the theme at the time of the call.
 */
#include "older/menu/widgets.h"

#include "engine/ui/style.h"
#include "older/menu/palette.h"

namespace older {

Control& sign(Control& in, const Icon& icon, float size) {
  return with_icon(in.add(), icon, size).anchor(0.5f, 0.5f);
}

Control& price_button(Control& in, const Price& price, Callback press) {
  Control& whole = row(in, 10)
                       .look(theme().button)
                       .pad(14, 8)
                       .pack(0.5f)
                       .press(std::move(press))
                       .off(!price.affordable);
  // The picture is optional, while `paid_in` is a reference and must be given.
  if (price.picture) sign(whole, *price.picture, 32);
  Control& words = (price.upright ? column(whole) : row(whole, 8)).anchor(FILL, 0.5f);
  label(words, price.what).align(Align::centre);
  with_icon(label(words, price.cost), price.paid_in, 24)
      .raw()
      .colour(GOLD_TEXT)
      .align(Align::centre);
  return whole;
}

Control& first_frame(Control& in, const Species& species, Vec2 size, float scale,
                     const FirstFrameLook& look) {
  // The species is captured by reference and must outlive the control; scale and look are copies.
  auto show = [&species, scale, look](Canvas& canvas, const Rect& r) {
    constexpr float FOOT_SHARE = 0.88f;  // of the height
    draw_first_frame(canvas, species, {r.x + r.w / 2, r.y + r.h * FOOT_SHARE}, scale, look);
  };
  return drawn(in, show).least(size.x, size.y).anchor(0.5f, 0.5f);
}

// Changes a copy, so the theme's own button stays as it is.
Style chosen_look() {
  Style look = theme().button;
  look.fill = CHOSEN;
  look.border = GOLD_TEXT;
  look.width = 3;
  return look;
}

}  // namespace older
