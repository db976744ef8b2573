// Draws large titles and alarms.

#include "engine/ui/style.h"
#include "kit/titles.h"
#include "run/hud/draw_notices.h"
#include "run/hud/round.h"
#include "stage/portrait.h"

namespace {

// The background of a title fades after a moment, so that the fight is visible again.
float title_cover(float age) {
  constexpr float READING_SECONDS = 1.4f, MIN_OPACITY = 0.35f;
  // The argument drops from 1 at 1.1 seconds to 0 at 1.4 seconds. Only the backgrounds of
  // celebrations and alarms use this; a banner applies it to its words as well.
  return MIN_OPACITY + (1 - MIN_OPACITY) * stepped_fade((READING_SECONDS - age) / 0.3f);
}

// Text styles and size of an alarm.
struct AlarmBox {
  static constexpr float PADDING = 16, FACE_WIDTH = 48, HEIGHT = 54, LOW_HEIGHT = 34;
  TextStyle title, line;
  float face = 0;  // room for it, at the left
  Rect box;

  AlarmBox(const Headline& alarm, const Rect& r) : face(alarm.who.species ? FACE_WIDTH : 0) {
    const float most = r.w - 2 * PADDING - face;
    title = fitted_text(alarm.title, face > 0 ? 28 : 22, lighter(alarm.colour, 0.4f), most);
    line = fitted_text(alarm.line, 18, lighter(alarm.colour, 0.7f), most);
    title.align = line.align = Align::centre;
    float wide =
        std::max(text_width(title, alarm.title), text_width(line, alarm.line)) + 2 * PADDING + face;
    // The low box is only for a title without line or face, as a portrait of 48 needs the full
    // height.
    box = {std::round(r.centre().x - wide / 2), r.y, std::round(wide),
           alarm.line.empty() && !face ? LOW_HEIGHT : HEIGHT};
  }
};

}  // namespace

void draw_celebration(Canvas& canvas, const Headline& headline, float age, float top) {
  constexpr float OPENING_SECONDS = 0.2f, HALF_HEIGHT = 54, LINE = 4;
  constexpr float STEP = TAU / 36, STEP_RATE = 10;  // steps a second
  const float wide = canvas.size().x;
  Vec2 middle{wide / 2, std::round(top + HALF_HEIGHT)};
  const float fade = stepped_fade((headline.seconds - age) / 0.4f);
  // The strip opens from its middle in steps of 2: after 0.1 seconds, 27 is rounded to 28.
  float half = std::round(HALF_HEIGHT * std::min(1.f, age / OPENING_SECONDS) / 2) * 2;
  const float covers = title_cover(age);
  canvas.push();
  canvas.set_fade(fade);
  // The rays turn in jumps of 10 degrees, ten times a second; at 0.25 seconds they stand at 20
  // degrees.
  draw_rays(canvas, middle, wide, 0.07f, std::floor(age * STEP_RATE) * STEP,
            headline.colour.faded(0.12f * covers));
  canvas.box({0, middle.y - half, wide, 2 * half},
             darker(headline.colour, 0.22f).alpha(0.8f * covers));
  for (float y : {middle.y - half, middle.y + half - LINE})
    canvas.box({0, y, wide, LINE}, lighter(headline.colour, 0.3f));
  // The words wait until the strip is fully open, and the title's own animation starts from zero
  // at that moment.
  if (age >= OPENING_SECONDS) {
    canvas.text(centred_text(headline.line, 22, {}, wide - 80), middle - Vec2{0, 42},
                headline.line);
    draw_title(canvas, centred_text(headline.title, 44, lighter(headline.colour, 0.45f), wide - 80),
               middle - Vec2{0, 16}, headline.title, age - OPENING_SECONDS);
  }
  canvas.pop();
}

Rect place_of_banner(const Headline& banner, float wide, float top) {
  const Picture* scene = picture(banner.banner);
  // An empty rectangle stands for a missing picture, in which case draw_banner() draws nothing
  // either.
  if (!scene) return {};
  const Vec2 size = Vec2{float(scene->w()), float(scene->h())} * GRID;
  return {std::round((wide - size.x) / 2), top, size.x, size.y};
}

void draw_banner(Canvas& canvas, const Headline& banner, float age, float top) {
  constexpr float FADE_IN_SECONDS = 0.35f, FADE_OUT_SECONDS = 0.6f, SLIDE_DISTANCE = 24;
  constexpr float PADDING = 16, TITLE_HEIGHT = 34, LINE_HEIGHT = 24;
  const Picture* scene = picture(banner.banner);
  if (!scene) return;
  // The smallest of the three wins: it rises to 1 at the start and falls again before the end. It
  // drives both opacity and slide, so the banner leaves upwards, the way it came.
  const float shown =
      std::min({1.f, age / FADE_IN_SECONDS, (banner.seconds - age) / FADE_OUT_SECONDS});
  // Rounded to whole GRID steps to keep the picture's pixels aligned. Halfway through fading in,
  // the banner is about 12 too high.
  const float above = std::round(SLIDE_DISTANCE * (1 - shown) / GRID) * GRID;
  const Rect r = place_of_banner(banner, canvas.size().x, top - above);
  canvas.push();
  canvas.set_fade(stepped_fade(shown) * title_cover(age));
  canvas.picture(*scene, r);
  auto write = [&](std::string_view text, float letters, Colour colour, float y, float high) {
    TextStyle style = fitted_text(text, letters, colour, r.w - 2 * PADDING);
    style.align = Align::centre;
    style.outline = 2;
    canvas.line_in(style, {r.x + PADDING, y, r.w - 2 * PADDING, high}, text);
  };
  // Without a line the title moves into its place: its top is then 50 above the lower edge instead
  // of 74.
  const float line = banner.line.empty() ? 0 : LINE_HEIGHT;
  write(banner.title, 30, lighter(banner.colour, 0.5f), r.bottom() - PADDING - line - TITLE_HEIGHT,
        TITLE_HEIGHT);
  write(banner.line, 18, {}, r.bottom() - PADDING - line, LINE_HEIGHT);
  canvas.pop();
}

void draw_alarm(Canvas& canvas, const Headline& alarm, float age, const Rect& place) {
  constexpr float RISE_SECONDS = 0.14f, RISE_DISTANCE = 12;
  const AlarmBox look(alarm, place);
  // The box starts 12 too low and rises in steps of 2; at 0.07 seconds it is still 6 too low.
  const float down = std::round(RISE_DISTANCE * std::max(0.f, 1 - age / RISE_SECONDS) / 2) * 2;
  const Rect box = look.box.moved({0, down});
  const float covers = 0.9f * title_cover(age);
  canvas.push();
  canvas.set_fade(stepped_fade((alarm.seconds - age) / 0.4f));
  paint_box(canvas, box,
            {.fill = darker(alarm.colour, 0.2f).alpha(covers),
             .border = alarm.colour.alpha(covers),
             .width = 2,
             .radius = 8});
  if (look.face > 0) {
    // A copy, because the headline is const and its creature must keep its own flash.
    Creature who = alarm.who;
    who.flash = 0;  // it may have been struck just then
    draw_portrait(canvas, who, {box.x + 8, box.y + 3, 48, 48}, 2);
  }
  // At some sizes letters are drawn slightly wider than measured.
  constexpr float WORDS_PADDING = AlarmBox::PADDING / 2;
  // Half the padding on each side leaves the words 16 more than their measured width.
  Rect words{box.x + look.face + WORDS_PADDING, box.y + 4, box.w - look.face - 2 * WORDS_PADDING,
             28};
  // A title alone is centred in the whole box instead of its upper part.
  if (alarm.line.empty()) words.h = box.h - 8;
  canvas.line_in(look.title, words, alarm.title);
  canvas.line_in(look.line, {words.x, box.y + 29, words.w, 22}, alarm.line);
  canvas.pop();
}

// This is the place after the rise, so things arranged around the alarm do not move with it.
Rect place_of_alarm(const Headline& alarm, const Rect& place) {
  return AlarmBox(alarm, place).box;
}
