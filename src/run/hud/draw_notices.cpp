/*
 * Draws the messages that are current in a run and tells the rest of the HUD how much room they
 * take. The front entry of each queue is the one on show, and a positive timer says that a toast
 * or headline is active. The layout is in HUD units, while toasts, banners and celebrations work
 * in canvas pixels, so rectangles are converted back and forth by the layout's scale.
 */
#include "run/hud/draw_notices.h"

#include "kit/titles.h"
#include "run/hud/layout.h"
#include "run/run.h"

namespace {

// A dark strip behind a line that fades out to both sides.
void draw_strip(Canvas& canvas, Vec2 middle, Vec2 half) {
  // The middle has opacity 0.5; the six steps on each side go from 0.43 down to 0.07 and add 96
  // units to each end.
  constexpr float STEP_COUNT = 6, STEP_WIDTH = 16, OPACITY = 0.5f;
  const Colour dark(0x0b1424);
  canvas.box({middle.x - half.x, middle.y - half.y, 2 * half.x, 2 * half.y}, dark.alpha(OPACITY));
  for (float i = 0; i < STEP_COUNT; ++i) {
    Colour fading = dark.alpha(OPACITY * (1 - (i + 1) / (STEP_COUNT + 1)));
    float out = half.x + i * STEP_WIDTH;
    canvas.box({middle.x + out, middle.y - half.y, STEP_WIDTH, 2 * half.y}, fading);
    canvas.box({middle.x - out - STEP_WIDTH, middle.y - half.y, STEP_WIDTH, 2 * half.y}, fading);
  }
}

void draw_line(Canvas& canvas, const Notices& notices, const Rect& r) {
  if (notices.lines.empty()) return;
  const Line& line = notices.lines.front();
  TextStyle style = fitted_text(line.text, 22, {}, r.w);
  const Vec2 half{text_width(style, line.text) / 2, r.h / 2};
  canvas.push();
  // The fade begins in the last quarter of a second and covers strip and text alike; pop() ends
  // it.
  canvas.set_fade(stepped_fade(line.left / 0.25f));
  draw_strip(canvas, r.centre(), half);
  style.align = Align::centre;
  canvas.line_in(style, r, line.text);
  canvas.pop();
}

Rect scaled(const Rect& r, float by) {
  return {r.x * by, r.y * by, r.w * by, r.h * by};
}

bool is_alarmed(const Notices& notices) {
  // The timer is tested first because front() must not be called on an empty queue.
  return notices.headline_t > 0 && notices.headlines.front().alarm;
}

}  // namespace

void draw_notices(Canvas& canvas, const Run& run) {
  const Notices& notices = *run.notices;
  const HudLayout layout = lay_out(run);
  const bool plays = shows_notices(run);
  // Once the run has ended, toasts still appear, but lines, alarms and titles do not.
  if (!plays && !has_ended(run)) return;
  if (notices.toast_t > 0)
    draw_toast(canvas, notices.toasts.front(), notices.toast_t, scaled(layout.title, layout.scale),
               {.factor = layout.scale});
  canvas.push();
  canvas.scale(layout.scale);
  if (plays && !is_titled(run)) draw_line(canvas, notices, layout.line);
  if (plays && is_alarmed(notices))
    draw_alarm(canvas, notices.headlines.front(), notices.headline_t, layout.title);
  canvas.pop();
  // The HUD scale has been popped by now, so the top edge is multiplied by it by hand. Alarms were
  // already drawn above, in HUD units.
  if (!plays || notices.headline_t <= 0 || is_alarmed(notices)) return;
  const Headline& headline = notices.headlines.front();
  (headline.banner == NO_PICTURE ? draw_celebration : draw_banner)(
      canvas, headline, notices.headline_t, layout.title.y * layout.scale);
}

Rect place_of_notice(const Run& run, const HudLayout& layout) {
  const Notices& notices = *run.notices;
  // A toast takes precedence over a headline, even if both are active.
  if (notices.toast_t > 0)
    return scaled(box_of_toast(notices.toasts.front(), scaled(layout.title, layout.scale),
                               {.factor = layout.scale}),
                  1 / layout.scale);
  if (notices.headline_t <= 0) return {};
  const Headline& headline = notices.headlines.front();
  if (headline.alarm) return place_of_alarm(headline, layout.title);
  // A celebration reports no room, although it is drawn.
  if (headline.banner == NO_PICTURE) return {};
  return scaled(
      place_of_banner(headline, layout.size.x * layout.scale, layout.title.y * layout.scale),
      1 / layout.scale);
}
