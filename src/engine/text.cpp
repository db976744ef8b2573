/*
 * Measures, breaks and draws text. Widths are added up in whole device pixels of a font that
 * `font_for` picks for a size and scale, and are divided by that scale where callers want units.
 * `break_text` cuts a text into views of lines, and `write_text` draws them glyph by glyph. Text
 * in a rectangle must be measured and drawn at the same scale, or it would no longer fit, while
 * free text may use the coarser `letter_scale`.
 */
#include "engine/text.h"

#include "engine/draw_list.h"
#include "engine/glyphs.h"
#include "engine/line_breaks.h"
#include "engine/tight_text.h"
#include "engine/utf8.h"

namespace {

using Transform = DrawList::Transform;

// Large letters are bold, because their strokes would look thin. So are those among Japanese or
// Chinese signs, which are denser.
constexpr float BOLD_MIN_SIZE = 19.51f;  // units; rounding errors don't decide about 15 x 1.3

// `scale` is device pixels per unit for the letters, `unit` the same for the screen.
Font& font_for(const TextStyle& style, std::string_view text, float scale, float unit,
               float outline = 0) {
  // Compares the size as seen on the screen: size 15 enlarged 1.3 times counts as 19.5 and stays
  // regular, while 22 at normal scale is bold unless it is a paragraph.
  bool bold = (!style.paragraph && style.size * scale > BOLD_MIN_SIZE * unit) || has_cjk(text);
  return font_of_size(style.size * scale, outline * scale, bold);
}
Font& font_for(const TextStyle& style, std::string_view text, float unit) {
  return font_for(style, text, unit, unit);
}

// In device pixels, like everything below.
int line_width(Font& font, std::string_view line) {
  int width = 0;
  while (!line.empty()) width += font[take_letter(line)].advance;
  return width;
}

// Removes the line and its end from `text`. A final line end adds no empty line: "a\n" gives one
// line, but "a\n\nb" gives three.
std::string_view take_line(std::string_view& text) {
  size_t end = text.find('\n');
  std::string_view line = text.substr(0, end);
  text.remove_prefix(end == text.npos ? text.size() : end + 1);
  return line;
}

// Fills each line as far as it goes and breaks at the last gap. With letters and spaces 10 wide
// and room for 50, the third b of "aaa bbb" would reach 60. So "aaa" is stored, the next line
// starts at the first b, and `used` falls from 50 to 10 because 40 lay before it.
void break_line(Font& font, std::string_view line, int room, std::vector<std::string_view>& lines) {
  const char* end = line.data() + line.size();
  const char* start = line.data();
  struct {
    const char *stop = nullptr, *resume = nullptr;  // what lies between is left out
    int used = 0;                                   // up to `resume`
  } gap;                                            // the last possible line break
  int used = 0;
  char32_t before = 0;
  while (!line.empty()) {
    const char* here = line.data();
    char32_t letter = take_letter(line);
    int advance = font[letter].advance;
    if (letter == ' ') {
      // In a run of spaces the stop stays before the first one and the resumption moves behind the
      // last, so the whole run vanishes at a break. Spaces aren't checked against the room and may
      // hang over.
      if (!is_unit(before, line))
        gap = {before == ' ' ? gap.stop : here, line.data(), used + advance};
    } else {
      if (may_break_between(before, letter)) gap = {here, here, used};
      // A line keeps at least one letter even if the room is too small for it, so no empty lines
      // arise here.
      if (used + advance > room && here > start) {
        // Breaks within a word that is longer than the line.
        if (!gap.stop) gap = {here, here, used};
        lines.push_back({start, size_t(gap.stop - start)});
        start = gap.resume;
        // The letters after the gap have already been counted and now belong to the new line.
        used -= gap.used;
        gap = {};
      }
    }
    used += advance;
    before = letter;
  }
  // Stores the rest even if it is empty, so that blank lines keep their height.
  lines.push_back({start, size_t(end - start)});
}

// The lines point into `text`, which must outlive them. An empty text gives no lines.
void break_text(Font& font, std::string_view text, int room, std::vector<std::string_view>& lines) {
  lines.clear();
  while (!text.empty()) break_line(font, take_line(text), room, lines);
}

void write(DrawList& list, const Transform& m, Font& font, std::string_view line, Vec2 at,
           Colour colour) {
  Look look;
  look.tint = colour;
  while (!line.empty()) {
    const Glyph& glyph = font[take_letter(line)];
    // Glyphs without a picture only move the position on.
    if (glyph.picture.w() > 0) {
      float w = float(glyph.picture.w()), h = float(glyph.picture.h());
      Vec2 corner = at + Vec2{float(glyph.left), float(glyph.top)};
      list.picture(glyph.picture, m(corner), m.x * w, m.y * h, {0, 0, w, h}, look);
    }
    at.x += float(glyph.advance);
  }
}

// The scale at which letters are rendered. Animated scaling would need new letters in every frame,
// so large letters are stretched from their normal size, or from the nearest multiple of their
// grid.
float letter_scale(const DrawList& list, float size) {
  constexpr float LARGE_PIXELS = 3 * LETTER_GRID;
  float scale = list.now.transform.scale(), pixels = size * scale;
  if (pixels <= LARGE_PIXELS) return scale;
  if (size * list.unit > LARGE_PIXELS) return list.unit;
  // A text grown to 4.4 grids is rendered at 4 and stretched by 1.1. Growing letters thus need a
  // new font size only once per grid step.
  return std::round(pixels / LETTER_GRID) * LETTER_GRID / size;
}

// Letters are rendered at `scale` device pixels per unit. Those that must keep to a rectangle need
// the present scale, at which they were measured.
void write_text(DrawList& list, const TextStyle& style, Vec2 at, std::string_view text,
                float scale) {
  if (scale <= 0) return;
  Font& font = font_for(style, text, scale, list.unit);
  // Maps pixels of the rendered letters to the screen. The factors are 1 where the letters were
  // rendered at the present scale.
  Transform m{list.now.transform.x / scale, list.now.transform.y / scale, list.now.transform(at)};
  if (m.straight()) m.at = {std::round(m.at.x), std::round(m.at.y)};

  // Whole pixels keep the shadow as sharp as the letters. One that rounds to zero both ways isn't
  // drawn.
  Vec2 shadow{std::round(style.shadow.x * scale), std::round(style.shadow.y * scale)};
  Font* outline =
      style.outline > 0 ? &font_for(style, text, scale, list.unit, style.outline) : nullptr;
  float y = float(font.ascent());
  while (!text.empty()) {
    std::string_view line = take_line(text);
    float x = 0;
    // Divides as integers, so that letters stay on whole pixels: a width of 15 moves the line by
    // 7.
    if (style.align == Align::centre) x = float(-line_width(font, line) / 2);
    if (style.align == Align::right) x = float(-line_width(font, line));
    // Later layers cover earlier ones, so the letters come last. Outline and shadow fade along
    // with the letters' alpha.
    if (outline) write(list, m, *outline, line, {x, y}, style.outline_colour.faded(style.colour.a));
    if (shadow != Vec2{})
      write(list, m, font, line, Vec2{x, y} + shadow, style.shadow_colour.faded(style.colour.a));
    write(list, m, font, line, {x, y}, style.colour);
    y += float(font.line_height());
  }
}

// The x position for this alignment in the rectangle.
float start_of_line(Align align, const Rect& r) {
  return align == Align::left ? r.x : align == Align::centre ? r.x + r.w / 2 : r.right();
}

}  // namespace

float text_width(const TextStyle& style, std::string_view text, float unit) {
  Font& font = font_for(style, text, unit);
  int width = 0;
  while (!text.empty()) width = std::max(width, line_width(font, take_line(text)));
  return float(width) / unit;
}

float line_height(const TextStyle& style, float unit) {
  return float(font_for(style, {}, unit).line_height()) / unit;
}

// Changes both arguments in place. Widths don't shrink exactly with the size, so each step
// estimates and measures again, going down by at least 1 so that the loop ends. If 110 must fit
// into 100, size 22 becomes 20; if 101 must, the estimate rounds up to 22 and 21 is taken.
void fit_line(TextStyle& style, std::string_view& line, float width, float unit) {
  float wide = text_width(style, line, unit);
  while (wide > width && style.size > MIN_LETTER_SIZE) {
    style.size =
        std::max(MIN_LETTER_SIZE, std::min(style.size - 1, std::ceil(style.size * width / wide)));
    wide = text_width(style, line, unit);
  }
  while (wide > width && !line.empty()) {
    line = without_last_letter(line);
    wide = text_width(style, line, unit);
  }
}

std::vector<std::string_view> wrap_text(const TextStyle& style, std::string_view text, float width,
                                        float unit) {
  std::vector<std::string_view> lines;
  break_text(font_for(style, text, unit), text, whole_pixels(width * unit), lines);
  return lines;
}

// Empty until somebody sets it, so callers test it before the call.
TightText& on_tight_text() {
  static TightText hears;
  return hears;
}

void Canvas::text(const TextStyle& style, Vec2 at, std::string_view text) {
  write_text(*list_, style, at, text, letter_scale(*list_, style.size));
}

void Canvas::text_in(const TextStyle& style, const Rect& r, std::string_view text, bool middle) {
  float scale = list_->now.transform.scale();
  if (scale <= 0) return;
  Font& font = font_for(style, text, scale, list_->unit);
  float height = float(font.line_height()) / scale;
  // Borrowed from the list to reuse its memory; `break_text` clears it first.
  std::vector<std::string_view>& lines = list_->lines;
  break_text(font, text, whole_pixels(r.w * scale), lines);
  // At least one line is shown, however low the rectangle. The 0.01 forgives rounding: 65.9 units
  // hold three lines of 22.
  size_t fitting = std::min(lines.size(), size_t(std::max(1.f, r.h / height + 0.01f)));
  if (fitting < lines.size() && on_tight_text()) on_tight_text()(text, 1, true);
  float x = start_of_line(style.align, r),
        y = middle ? r.y + (r.h - height * float(fitting)) / 2 : r.y;
  for (size_t i = 0; i < fitting; ++i)
    write_text(*list_, style, {x, y + height * float(i)}, lines[i], scale);
}

void Canvas::line_in(TextStyle style, const Rect& r, std::string_view line) {
  const float unit = list_->unit, scale = list_->now.transform.scale(), scaled = scale / unit;
  if (scaled <= 0) return;
  // Converts to the size seen on the screen, so that the smallest letter size holds there. At half
  // scale 22 becomes 11 and can shrink only to 10, which is 20 once it is converted back below.
  const float wished = style.size *= scaled;
  const std::string_view all = line;
  fit_line(style, line, r.w * scaled, unit);
  const bool cut = line.size() < all.size();
  if ((cut || style.size < wished) && on_tight_text())
    on_tight_text()(all, style.size / wished, cut);
  float height = line_height(style, unit) / scaled;
  style.size /= scaled;
  write_text(*list_, style, {start_of_line(style.align, r), r.y + (r.h - height) / 2}, line, scale);
}
