/*
 * Lays out and draws a toast. Measuring and drawing both build a ToastBox from the same input, so
 * the box a caller asks for is the one that gets drawn. Time comes in as `age`, and nothing is
 * kept between calls.
 */
#include "kit/toast.h"

#include "engine/ui/style.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/titles.h"

namespace {

// Text styles and size of a toast.
struct ToastBox {
  static constexpr float MEDAL_AND_MARGINS = 100, MARGIN = 14, LINE_GAP = 4, MIN_HEIGHT = 64;
  static constexpr size_t MAX_LINES = 2;  // of the text; smaller letters save more
  TextStyle text, sub;
  // These views and `below` point into the toast's strings, so the toast must outlive this object.
  std::vector<std::string_view> lines;
  std::string_view below;
  float line, texts;  // heights: of each line, and of all with what stands below
  Rect box;

  ToastBox(const Toast& toast, const Rect& r, const ToastLetters& letters)
      : text{.size = std::round(22 * letters.factor), .colour = GOLD_TEXT, .outline = 2},
        sub{.size = std::round(18 * letters.factor), .colour = SECOND_TEXT, .outline = 2},
        below(toast.sub) {
    const Ruler& ruler = letters.ruler;
    const float room = r.w - MEDAL_AND_MARGINS;
    lines = ruler.wrap(text, toast.text, room);
    // Wraps again after each step, as smaller letters may need fewer lines. At the smallest size,
    // more than two lines can remain, and the box grows with them.
    while (lines.size() > MAX_LINES && text.size > MIN_LETTER_SIZE) {
      --text.size;
      lines = ruler.wrap(text, toast.text, room);
    }
    ruler.fit(sub, below, room);
    line = ruler.line_height(text);
    texts = float(lines.size()) * line;
    if (!below.empty()) texts += LINE_GAP + ruler.line_height(sub);
    float wide = ruler.width(sub, below);
    for (std::string_view one : lines) wide = std::max(wide, ruler.width(text, one));
    wide += MEDAL_AND_MARGINS;
    box = {std::round(r.centre().x - wide / 2), r.y, wide,
           std::max(MIN_HEIGHT, texts + 2 * MARGIN)};
  }
};

}  // namespace

Rect box_of_toast(const Toast& toast, const Rect& place, const ToastLetters& letters) {
  return ToastBox(toast, place, letters).box;
}

void draw_toast(Canvas& canvas, const Toast& toast, float age, const Rect& place,
                const ToastLetters& letters) {
  const ToastBox look(toast, place, letters);
  const Rect& box = look.box;
  canvas.push();
  // Fades in during the first quarter of a second and out during the last: age 0.1 gives 0.4,
  // shown as 0.5. Past the end the value is negative and becomes 0.
  canvas.set_fade(stepped_fade(4 * std::min(age, TOAST_SECONDS - age)));
  paint_box(canvas, box,
            {.fill = theme().frame.fill,
             .border = GOLD,
             .width = 3,
             .radius = 12,
             .outline = 3,
             .shadow = 4});
  // The tier is clamped before it picks a name, so 0 gives the first medal and 7 the third.
  constexpr const char* MEDALS[] = {"medal1", "medal2", "medal3"};
  draw_icon(canvas, icon(MEDALS[std::clamp(toast.tier, 1, 3) - 1]), {box.x + 36, box.centre().y},
            32);
  // Text starts 66 from the left; the remaining 34 of MEDAL_AND_MARGINS are free on the right.
  Vec2 at{box.x + 66, box.y + (box.h - look.texts) / 2};
  for (std::string_view line : look.lines) {
    canvas.text_in(look.text, {at.x, at.y, box.w, look.line}, line);
    at.y += look.line;
  }
  canvas.text_in(look.sub, {at.x, at.y + ToastBox::LINE_GAP, box.w, look.line}, look.below, false);
  canvas.pop();
}
