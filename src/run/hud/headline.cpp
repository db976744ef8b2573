// Draws large titles and alarms.

#include "engine/ui/style.h"
#include "kit/titles.h"
#include "run/hud/draw_notices.h"
#include "run/hud/round.h"
#include "stage/portrait.h"

namespace {

// The background of a title fades after a moment, so that the fight is visible again.
float title_cover(float age) {
  constexpr float READ = 1.4f, THIN = 0.35f;  // seconds
  return THIN + (1 - THIN) * stepped_fade((READ - age) / 0.3f);
}

// Text styles and size of an alarm.
struct AlarmBox {
  static constexpr float EDGE = 16, FACE = 48, HIGH = 54, LOW = 34;
  TextStyle title, line;
  float face = 0;  // room for it, at the left
  Rect box;

  AlarmBox(const Headline& alarm, const Rect& r) : face(alarm.who.species ? FACE : 0) {
    const float most = r.w - 2 * EDGE - face;
    title = fitted_text(alarm.title, face > 0 ? 28 : 22, lighter(alarm.colour, 0.4f), most);
    line = fitted_text(alarm.line, 18, lighter(alarm.colour, 0.7f), most);
    title.align = line.align = Align::centre;
    float wide =
        std::max(text_width(title, alarm.title), text_width(line, alarm.line)) + 2 * EDGE + face;
    box = {std::round(r.centre().x - wide / 2), r.y, std::round(wide),
           alarm.line.empty() && !face ? LOW : HIGH};
  }
};

}  // namespace

void draw_celebration(Canvas& canvas, const Headline& headline, float age, float top) {
  constexpr float OPENS = 0.2f, HALF = 54, EDGE = 4, TURN = TAU / 36, TURNS = 10;  // a second
  const float wide = canvas.size().x;
  Vec2 middle{wide / 2, std::round(top + HALF)};
  const float fade = stepped_fade((headline.seconds - age) / 0.4f);
  float half = std::round(HALF * std::min(1.f, age / OPENS) / 2) * 2;
  const float covers = title_cover(age);
  canvas.push();
  canvas.set_fade(fade);
  draw_rays(canvas, middle, wide, 0.07f, std::floor(age * TURNS) * TURN,
            headline.colour.faded(0.12f * covers));
  canvas.box({0, middle.y - half, wide, 2 * half},
             darker(headline.colour, 0.22f).alpha(0.8f * covers));
  for (float y : {middle.y - half, middle.y + half - EDGE})
    canvas.box({0, y, wide, EDGE}, lighter(headline.colour, 0.3f));
  if (age >= OPENS) {
    canvas.text(centred_text(headline.line, 22, {}, wide - 80), middle - Vec2{0, 42},
                headline.line);
    draw_title(canvas, centred_text(headline.title, 44, lighter(headline.colour, 0.45f), wide - 80),
               middle - Vec2{0, 16}, headline.title, age - OPENS);
  }
  canvas.pop();
}

Rect place_of_banner(const Headline& banner, float wide, float top) {
  const Picture* scene = picture(banner.banner);
  if (!scene) return {};
  const Vec2 size = Vec2{float(scene->w()), float(scene->h())} * GRID;
  return {std::round((wide - size.x) / 2), top, size.x, size.y};
}

void draw_banner(Canvas& canvas, const Headline& banner, float age, float top) {
  constexpr float COMES = 0.35f, GOES = 0.6f, SLIDES = 24;  // seconds; units
  constexpr float EDGE = 16, TITLE = 34, LINE = 24;
  const Picture* scene = picture(banner.banner);
  if (!scene) return;
  const float shown = std::min({1.f, age / COMES, (banner.seconds - age) / GOES});
  const float above = std::round(SLIDES * (1 - shown) / GRID) * GRID;
  const Rect r = place_of_banner(banner, canvas.size().x, top - above);
  canvas.push();
  canvas.set_fade(stepped_fade(shown) * title_cover(age));
  canvas.picture(*scene, r);
  auto write = [&](std::string_view text, float letters, Colour colour, float y, float high) {
    TextStyle style = fitted_text(text, letters, colour, r.w - 2 * EDGE);
    style.align = Align::centre;
    style.outline = 2;
    canvas.line_in(style, {r.x + EDGE, y, r.w - 2 * EDGE, high}, text);
  };
  const float line = banner.line.empty() ? 0 : LINE;
  write(banner.title, 30, lighter(banner.colour, 0.5f), r.bottom() - EDGE - line - TITLE, TITLE);
  write(banner.line, 18, {}, r.bottom() - EDGE - line, LINE);
  canvas.pop();
}

void draw_alarm(Canvas& canvas, const Headline& alarm, float age, const Rect& place) {
  constexpr float COMES = 0.14f, RISES = 12;
  const AlarmBox look(alarm, place);
  const float down = std::round(RISES * std::max(0.f, 1 - age / COMES) / 2) * 2;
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
    Creature who = alarm.who;
    who.flash = 0;  // it may have been struck just then
    draw_portrait(canvas, who, {box.x + 8, box.y + 3, 48, 48}, 2);
  }
  // At some sizes letters are drawn slightly wider than measured.
  constexpr float CLEAR = AlarmBox::EDGE / 2;
  Rect words{box.x + look.face + CLEAR, box.y + 4, box.w - look.face - 2 * CLEAR, 28};
  if (alarm.line.empty()) words.h = box.h - 8;
  canvas.line_in(look.title, words, alarm.title);
  canvas.line_in(look.line, {words.x, box.y + 29, words.w, 22}, alarm.line);
  canvas.pop();
}

Rect place_of_alarm(const Headline& alarm, const Rect& place) {
  return AlarmBox(alarm, place).box;
}
