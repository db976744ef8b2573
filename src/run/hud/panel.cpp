/*
 * Draws the pieces that HUD parts are made of: boxes in a few fixed styles, bars, key hints and
 * names. draw_bar paints a frame and leaves the inside to fill_bar, which insets by the same rim,
 * so both must go on sharing BAR_RIM.
 */
#include "run/hud/panel.h"

#include "engine/ui/style.h"
#include "kit/input_device.h"

Colour colour_of_health(double share) {
  // Both limits belong to the worse colour: exactly a quarter is already danger, and exactly half
  // is hurt.
  return share <= DANGER_SHARE ? IN_DANGER : share <= 0.5 ? HURT : HEALTHY;
}

void draw_panel(Canvas& canvas, const Rect& r, Colour border, float width, float radius) {
  paint_box(canvas, r,
            {.fill = Colour(0x0d1c2e, 0.93f),
             .border = border,
             .width = width,
             .radius = radius,
             .outline = 2,
             .shadow = 4});
}

void draw_row(Canvas& canvas, const Rect& r, Colour border) {
  paint_box(canvas, r, {.fill = Colour(0x14263d), .border = border, .width = 2, .radius = 8});
}

void draw_pill(Canvas& canvas, const Rect& r, Colour fill, Colour border) {
  paint_box(canvas, r,
            {.fill = fill, .border = border, .width = 2, .radius = r.h / 2, .outline = 2});
}

namespace {
constexpr float BAR_RIM = 2;
}

void draw_bar(Canvas& canvas, const Rect& r, double share, Colour colour, double lost) {
  canvas.box(canvas.snap(r), OUTLINE);
  canvas.box(canvas.snap(r.grown(-BAR_RIM)), Colour(0x22344a));
  // The lost part goes first and the current share covers it, so only the difference stays
  // visible.
  if (lost > share) fill_bar(canvas, r, lost, {});
  fill_bar(canvas, r, share, colour);
}

void fill_bar(Canvas& canvas, const Rect& r, double share, Colour colour) {
  const Rect in = canvas.snap(r.grown(-BAR_RIM));
  // Shares outside 0 to 1 are cut off, so the fill stays within the frame. With 100 units inside,
  // a share of 0.25 fills 25.
  const Rect part = canvas.snap({in.x, in.y, in.w * float(std::clamp(share, 0.0, 1.0)), in.h});
  if (part.w <= 0) return;
  // In a low bar the light and dark lines take at most a third of the height each, so the colour
  // between them remains.
  const float line = std::min(BAR_RIM, in.h / 3);
  canvas.box(part, colour);
  canvas.box(canvas.snap({part.x, part.y, part.w, line}), lighter(colour, 0.45f));
  canvas.box(canvas.snap({part.x, part.bottom() - line, part.w, line}), darker(colour, 0.75f));
}

void draw_key_hint(Canvas& canvas, Vec2 middle, Action action) {
  const Rect key{middle.x - 13, middle.y - 13, 26, 26};
  if (input_device() == InputDevice::pad) canvas.picture(picture_of(action), key);
  if (input_device() != InputDevice::keys) return;
  draw_panel(canvas, key, PANEL_GREY, 2, 6);
  canvas.line_in({.size = 18, .align = Align::centre}, key, key_name(action));
}

void write_name(Canvas& canvas, const Rect& r, std::string_view name, float size, Align align) {
  constexpr float SMALL_LETTERS = 11;
  TextStyle style{.size = size, .align = align};
  // A name without a space can't be broken, so it stays on one line at its full size even if it is
  // too wide.
  bool fits = text_width(style, name) <= r.w, breaks = name.find(' ') != name.npos;
  if (fits || !breaks) return canvas.line_in(style, r, name);
  style.size = SMALL_LETTERS;
  canvas.text_in(style, r, name);
}
