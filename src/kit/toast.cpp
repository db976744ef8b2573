#include "kit/toast.h"

#include "engine/ui/style.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/titles.h"

namespace {

// Text styles and size of a toast.
struct ToastBox {
  static constexpr float MEDAL_AND_MARGINS = 100;
  TextStyle text, sub;
  Rect box;

  ToastBox(const Toast& toast, const Rect& r)
      : text(fitted_text(toast.text, 22, GOLD_TEXT, r.w - MEDAL_AND_MARGINS)),
        sub(fitted_text(toast.sub, 16, SECOND_TEXT, r.w - MEDAL_AND_MARGINS)) {
    float wide =
        MEDAL_AND_MARGINS + std::max(text_width(text, toast.text), text_width(sub, toast.sub));
    box = {std::round(r.centre().x - wide / 2), r.y, wide, toast.sub.empty() ? 64.f : 82.f};
  }
};

}  // namespace

Rect box_of_toast(const Toast& toast, const Rect& place) {
  return ToastBox(toast, place).box;
}

void draw_toast(Canvas& canvas, const Toast& toast, float age, const Rect& place) {
  const auto [text, sub, box] = ToastBox(toast, place);
  canvas.push();
  canvas.set_fade(stepped_fade(4 * std::min(age, TOAST_SECONDS - age)));
  paint_box(canvas, box,
            {.fill = theme().frame.fill,
             .border = GOLD,
             .width = 3,
             .radius = 12,
             .outline = 3,
             .shadow = 4});
  constexpr const char* MEDALS[] = {"medal1", "medal2", "medal3"};
  draw_icon(canvas, icon(MEDALS[std::clamp(toast.tier, 1, 3) - 1]), {box.x + 36, box.centre().y},
            32);
  const float line = line_height(text), top = box.y + (toast.sub.empty() ? (box.h - line) / 2 : 14);
  canvas.text(text, {box.x + 66, top}, toast.text);
  canvas.text(sub, {box.x + 66, top + line + 4}, toast.sub);
  canvas.pop();
}
