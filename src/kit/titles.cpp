/*
 * Draws titles letter by letter and finds text sizes that fit a width. Nothing is stored between
 * frames: the look of a title follows from the `age` passed in, so the caller keeps the time.
 */
#include "kit/titles.h"

#include "engine/glyphs.h"
#include "engine/ui/style.h"
#include "engine/utf8.h"
#include "kit/fonts.h"

namespace {

// The offset of a letter that is dropping into place, in steps of the interface's grid.
float drop_offset(float since) {
  constexpr float FALL_SECONDS = 0.12f, REBOUND_SECONDS = 0.06f, FALL_HEIGHT = 36,
                  REBOUND_DEPTH = 4, GRID = 2;
  // Falls in steps of 2: after 0.06 seconds, half of the fall, the letter is 18 above its place.
  // It then sits 4 below it for 0.06 seconds before it rests.
  if (since < FALL_SECONDS)
    return std::round((1 - since / FALL_SECONDS) * FALL_HEIGHT / GRID) * GRID;
  return since < FALL_SECONDS + REBOUND_SECONDS ? -REBOUND_DEPTH : 0;
}

void draw_letters(Canvas& canvas, TextStyle style, Vec2 at, std::string_view text, float age) {
  constexpr float LETTER_INTERVAL = 0.03f;  // seconds
  // Centred by the width of the whole text, so letters in place don't move when more appear. From
  // here each is placed by its left edge.
  at.x -= text_width(style, text) / 2;
  style.align = Align::left;
  for (float starts = 0; !text.empty() && age > starts; starts += LETTER_INTERVAL) {
    std::string_view letter = text;
    take_letter(text);
    // `text` has lost its first letter, so cutting its remaining length off the copy leaves just
    // that letter, even if it has several bytes.
    letter.remove_suffix(text.size());
    canvas.text(style, at - Vec2{0, drop_offset(age - starts)}, letter);
    at.x += text_width(style, letter);
  }
}

}  // namespace

float stepped_fade(float alpha) {
  // Rounds up, so anything above 0 is visible: 0.1 becomes 0.25, and 0.6 becomes 0.75.
  return std::ceil(std::clamp(alpha, 0.f, 1.f) * 4) / 4;
}

TextStyle fitted_text(std::string_view text, float size, Colour colour, float width) {
  TextStyle style{.size = size, .colour = colour, .outline = 2};
  while (style.size > MIN_LETTER_SIZE && text_width(style, text) > width) --style.size;
  return style;
}

TextStyle centred_text(std::string_view text, float size, Colour colour, float width) {
  TextStyle style = fitted_text(text, text_size(size), colour, width);
  style.align = Align::centre;
  return style;
}

void draw_rays(Canvas& canvas, Vec2 middle, float far, float half_width, float turned,
               Colour colour) {
  constexpr int RAYS = 12;
  for (int i = 0; i < RAYS; ++i) {
    // `half_width` is an angle, like `turned`.
    float way = turned + float(i) * TAU / RAYS;
    canvas.triangle(middle, middle + from_angle(way - half_width) * far,
                    middle + from_angle(way + half_width) * far, colour);
  }
}

void draw_title(Canvas& canvas, TextStyle style, Vec2 at, std::string_view text, float age) {
  draw_letters(canvas, style, at, text, age);
  // The text is drawn three times: whole, then lighter within the top 4 grid rows and darker
  // within rows 8 to 10. The bands stay still while letters fall through them.
  const float wide = 2 * canvas.size().x, left = at.x - wide / 2, pixel = style.size / LETTER_GRID;
  Colour colour = style.colour;
  // Otherwise the later passes would recolour the outline too.
  style.outline = 0;
  canvas.push_clip({left, at.y, wide, 4 * pixel});
  style.colour = lighter(colour, 0.5f);
  draw_letters(canvas, style, at, text, age);
  canvas.pop_clip();
  canvas.push_clip({left, at.y + 8 * pixel, wide, 3 * pixel});
  style.colour = darker(colour, 0.8f);
  draw_letters(canvas, style, at, text, age);
  canvas.pop_clip();
}
