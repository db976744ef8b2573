/*
 * Queues the messages of a run and shows them in turn: short lines, toasts with a medal, and
 * headlines. The front of each queue is the one on display. Toasts and headlines share one place
 * and have a timer that is 0 while none of them shows, which is how one kind sees that it has to
 * wait for the other. Lines carry the time they have left, and it stands still while a title
 * shows. The update functions move the queues on, and drawing only reads them.
 */
#include "run/hud/notices.h"

#include "engine/ui/style.h"
#include "kit/icons.h"
#include "kit/letters.h"
#include "run/hud/layout.h"
#include "run/powers/giant.h"
#include "run/run.h"

namespace {

constexpr float TOAST = 2.8f;  // seconds

// Darkness behind a line, less and less to both sides.
void draw_strip(Canvas& canvas, Vec2 middle, Vec2 half) {
  constexpr float STEPS = 6, WIDTH = 16, DARKEST = 0.5f;
  const Colour dark(0x0b1424);
  canvas.box({middle.x - half.x, middle.y - half.y, 2 * half.x, 2 * half.y}, dark.alpha(DARKEST));
  for (float i = 0; i < STEPS; ++i) {
    // The opacity falls by a seventh of the darkest value with each step, from about 0.43 beside
    // the text to 0.07 at the outer end, 96 units away.
    Colour fading = dark.alpha(DARKEST * (1 - (i + 1) / (STEPS + 1)));
    float out = half.x + i * WIDTH;
    canvas.box({middle.x + out, middle.y - half.y, WIDTH, 2 * half.y}, fading);
    canvas.box({middle.x - out - WIDTH, middle.y - half.y, WIDTH, 2 * half.y}, fading);
  }
}

void draw_line(Canvas& canvas, const Notices& notices, const Rect& r) {
  if (notices.lines.empty()) return;
  const Line& line = notices.lines.front();
  TextStyle style = fitted_text(line.text, 22, {}, r.w);
  const Vec2 half{text_width(style, line.text) / 2, r.h / 2};
  canvas.push();
  // Full until the last quarter of a second, then it fades out in steps.
  canvas.set_fade(stepped_fade(line.left / 0.25f));
  draw_strip(canvas, r.centre(), half);
  style.align = Align::centre;
  canvas.line_in(style, r, line.text);
  canvas.pop();
}

// How a toast is written, and the box that it needs.
struct ToastBox {
  // Room beside the text: it starts 66 units from the left, after the medal, which leaves 34 units
  // on the right.
  static constexpr float BESIDE = 100;
  TextStyle text, sub;
  Rect box;

  ToastBox(const Toast& toast, const Rect& r)
      : text(fitted_text(toast.text, 22, GOLD_TEXT, r.w - BESIDE)),
        sub(fitted_text(toast.sub, 16, SECOND_TEXT, r.w - BESIDE)) {
    float wide = BESIDE + std::max(text_width(text, toast.text), text_width(sub, toast.sub));
    box = {std::round(r.centre().x - wide / 2), r.y, wide, toast.sub.empty() ? 64.f : 82.f};
  }
};

void draw_toast(Canvas& canvas, const Notices& notices, const Rect& place) {
  if (notices.toast_t <= 0) return;
  const Toast& toast = notices.toasts.front();
  // Bound by position, so the names must follow the order of the fields in ToastBox.
  const auto [text, sub, box] = ToastBox(toast, place);
  canvas.push();
  // Fades in during the first quarter of a second and out during the last. After 0.1 seconds the
  // value is 0.4, which is stepped up to 0.5.
  canvas.set_fade(stepped_fade(4 * std::min(notices.toast_t, TOAST - notices.toast_t)));
  paint_box(canvas, box,
            {.fill = Colour(0x17307f),
             .border = Colour(0xffd23f),
             .width = 3,
             .radius = 12,
             .outline = 3,
             .shadow = 4});
  constexpr const char* MEDALS[] = {"medal1", "medal2", "medal3"};
  // The clamp keeps the index within the three medals, whatever the tier.
  draw_icon(canvas, icon(MEDALS[std::clamp(toast.tier, 1, 3) - 1]), {box.x + 36, box.centre().y},
            32);
  const float line = line_height(text), top = box.y + (toast.sub.empty() ? (box.h - line) / 2 : 14);
  canvas.text(text, {box.x + 66, top}, toast.text);
  canvas.text(sub, {box.x + 66, top + line + 4}, toast.sub);
  canvas.pop();
}

// A time above 0 implies that the queue has a front, so the time has to be tested first.
bool is_alarmed(const Notices& notices) {
  return notices.headline_t > 0 && notices.headlines.front().alarm;
}

// The next one of a queue shows when nothing else is in its place. True when it begins.
template <class Queue>
bool advance(Queue& queue, float& shown, float seconds, bool free, float dt) {
  // A time of 0 means that nothing of this queue is on display. Only the beginning waits for a
  // free place; what already shows runs to its end.
  if (queue.empty() || (shown == 0 && !free)) return false;
  bool begins = shown == 0;
  shown += dt;
  if (shown < seconds) return begins;
  // The next one can't begin before another call, so in between the timer is 0 and another queue
  // may take the place.
  queue.erase(queue.begin());
  shown = 0;
  return begins;
}

// Nobody reads faster. A line that others wait for makes room by then.
constexpr float READ = 1.5f;

// Has to be called whenever another line comes to the front. Its time ran on while it waited, so
// it is raised to what reading takes.
void begin_line(Notices& notices) {
  notices.line_t = 0;
  if (!notices.lines.empty())
    notices.lines.front().left = std::max(notices.lines.front().left, READ);
}

// A text that is already queued isn't added again: it keeps its place and gets the longer of the
// two times.
void add_line(Notices& notices, Line line) {
  for (Line& other : notices.lines)
    if (other.text == line.text) return void(other.left = std::max(other.left, line.left));
  notices.lines.push_back(std::move(line));
  // Only a line that finds the queue empty begins at once; others begin when they reach the front.
  if (notices.lines.size() == 1) begin_line(notices);
}

// They stand where lines do, which wait for them.
bool is_titled(const Run& run) {
  return run.notices->headline_t > 0 || run.notices->toast_t > 0 || is_giant_titled(run);
}

void update_lines(Run& run, float dt) {
  Notices& notices = *run.notices;
  std::vector<Line>& lines = notices.lines;
  // Leaving here when there are no lines also makes begin() + 1 below valid.
  if (lines.empty() || is_titled(run)) return;
  // Waiting lines lose time too, so one that has become stale is dropped without having been
  // shown.
  for (Line& line : lines) line.left -= dt;
  lines.erase(std::remove_if(lines.begin() + 1, lines.end(),
                             [](const Line& line) { return line.left <= 0; }),
              lines.end());
  notices.line_t += dt;
  // A line of 4 seconds stays that long when it is alone, but goes after 1.5 seconds if another
  // one waits.
  if (lines.front().left > 0 && (lines.size() == 1 || notices.line_t < READ)) return;
  lines.erase(lines.begin());
  begin_line(notices);
}

}  // namespace

// Rounds up to quarters: 0.3 becomes 0.5, and anything above 0 is at least 0.25.
float stepped_fade(float alpha) {
  return std::ceil(std::clamp(alpha, 0.f, 1.f) * 4) / 4;
}

// Makes the letters smaller one unit at a time until the text fits. It stops at the smallest size,
// so a very long text can still be wider than asked.
TextStyle fitted_text(std::string_view text, float size, Colour colour, float width) {
  TextStyle style{.size = size, .colour = colour, .outline = 2};
  while (style.size > SMALLEST_LETTERS && text_width(style, text) > width) --style.size;
  return style;
}

TextStyle centred_text(std::string_view text, float size, Colour colour, float width) {
  TextStyle style = fitted_text(text, text_size(size), colour, width);
  style.align = Align::centre;
  return style;
}

void say(Run& run, std::string_view text, float seconds) {
  std::vector<Line>& lines = run.notices->lines;
  // Lines from mention give way to this one, even if one of them is on display. mention itself
  // removes nothing.
  std::erase_if(lines, [](const Line& line) { return line.gives_way; });
  add_line(*run.notices, {std::string(text), seconds});
}

void mention(Run& run, std::string_view text) {
  add_line(*run.notices, {std::string(text), 2.6f, true});
}

void unsay(Run& run, std::string_view text) {
  Notices& notices = *run.notices;
  // Has to be asked before erasing, because afterwards another line is at the front.
  const bool shows = said(run) == text;
  std::erase_if(notices.lines, [&](const Line& line) { return line.text == text; });
  if (shows) begin_line(notices);
}

// The result points into the line itself, so it is valid only until the lines change.
std::string_view said(const Run& run) {
  const std::vector<Line>& lines = run.notices->lines;
  return lines.empty() ? std::string_view() : lines.front().text;
}

void headline(Run& run, Headline next) {
  run.notices->headlines.push_back(std::move(next));
}

void end_local_notices(Run& run) {
  Notices& notices = *run.notices;
  notices.floaters.clear();
  // The timer belongs to the front headline. Without the reset, the next one would take over the
  // time of the removed alarm and start in the middle.
  if (!notices.headlines.empty() && notices.headlines.front().alarm) notices.headline_t = 0;
  std::erase_if(notices.headlines, [](const Headline& one) { return one.alarm; });
}

void toast(Run& run, Toast next) {
  run.notices->toasts.push_back(std::move(next));
}

void update_titles(Run& run, float dt) {
  Notices& notices = *run.notices;
  update_lines(run, dt);
  float seconds = notices.headlines.empty() ? 0 : notices.headlines.front().seconds;
  bool free = notices.toast_t == 0 && !is_giant_titled(run);
  advance(notices.headlines, notices.headline_t, seconds, free, dt);
}

void update_toasts(Run& run, float dt) {
  Notices& notices = *run.notices;
  if (notices.toasts.empty()) return;
  // Taken before advance, which may erase the front.
  Sfx sound = notices.toasts.front().sound;
  // At the end of a run its titles have gone, and medals may still come.
  bool free = notices.headline_t == 0 || phase(run) == Phase::dead;
  if (advance(notices.toasts, notices.toast_t, TOAST, free, dt)) play(sound);
}

void draw_notices(Canvas& canvas, const Run& run) {
  const Notices& notices = *run.notices;
  const HudLayout layout = lay_out(run);
  // While the player is choosing or dead, only toasts are drawn.
  const bool plays = phase(run) != Phase::dead && phase(run) != Phase::choosing;
  canvas.push();
  canvas.scale(layout.scale);
  draw_toast(canvas, notices, layout.title);
  if (plays && !is_titled(run)) draw_line(canvas, notices, layout.line);
  if (plays && is_alarmed(notices))
    draw_alarm(canvas, notices.headlines.front(), notices.headline_t, layout.title);
  canvas.pop();
  // Drawn after the pop and so without the HUD's scale, which is why the height is scaled here.
  if (plays && notices.headline_t > 0 && !is_alarmed(notices))
    draw_celebration(canvas, notices.headlines.front(), notices.headline_t,
                     layout.title.y * layout.scale);
}

// Follows the same order as the drawing: the toast's box if one shows, else the alarm's, else an
// empty one.
Rect place_of_notice(const Run& run, const HudLayout& layout) {
  const Notices& notices = *run.notices;
  if (notices.toast_t > 0) return ToastBox(notices.toasts.front(), layout.title).box;
  return is_alarmed(notices) ? place_of_alarm(notices.headlines.front(), layout.title) : Rect{};
}
