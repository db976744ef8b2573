// Large titles that celebrate or warn.

#include "engine/glyphs.h"
#include "engine/ui/style.h"
#include "engine/utf8.h"
#include "kit/letters.h"
#include "run/hud/notices.h"
#include "stage/portrait.h"

namespace {

// A title is read soon. From then on one sees the fight through what lies behind its letters.
float cover(float age) {
  constexpr float READ = 1.4f, THIN = 0.35f;  // seconds
  return THIN + (1 - THIN) * stepped_fade((READ - age) / 0.3f);
}

// Letters fall into their places one after another, in steps of the interface's grid.
float above_place(float since) {
  constexpr float FALL = 0.12f, REBOUND = 0.06f, HEIGHT = 36, DEPTH = 4, GRID = 2;
  if (since < FALL) return std::round((1 - since / FALL) * HEIGHT / GRID) * GRID;
  return since < FALL + REBOUND ? -DEPTH : 0;
}

void draw_letters(Canvas& canvas, TextStyle style, Vec2 at, std::string_view text, float age) {
  constexpr float APART = 0.03f;  // seconds
  at.x -= text_width(style, text) / 2;
  style.align = Align::left;
  for (float starts = 0; !text.empty() && age > starts; starts += APART) {
    std::string_view letter = text;
    take_letter(text);
    letter.remove_suffix(text.size());
    canvas.text(style, at - Vec2{0, above_place(age - starts)}, letter);
    at.x += text_width(style, letter);
  }
}

// How an alarm is written, and the box that it needs.
struct AlarmBox {
  static constexpr float EDGE = 16, FACE = 48, HIGH = 54, LOW = 34;
  TextStyle title, line;
  float face = 0;  // room for it, at the left
  Rect box;

  AlarmBox(const Headline& alarm, const Rect& r) : face(alarm.who.species ? FACE : 0) {
    const float most = r.w - 2 * EDGE - face;
    title = fitted_text(alarm.title, face > 0 ? 28 : 22, lighter(alarm.colour, 0.4f), most);
    line = fitted_text(alarm.line, 16, lighter(alarm.colour, 0.7f), most);
    title.align = line.align = Align::centre;
    float wide =
        std::max(text_width(title, alarm.title), text_width(line, alarm.line)) + 2 * EDGE + face;
    box = {std::round(r.centre().x - wide / 2), r.y, std::round(wide),
           alarm.line.empty() && !face ? LOW : HIGH};
  }
};

}  // namespace

void draw_rays(Canvas& canvas, Vec2 middle, float far, float half_width, float turned,
               Colour colour) {
  constexpr int RAYS = 12;
  for (int i = 0; i < RAYS; ++i) {
    float way = turned + float(i) * TAU / RAYS;
    canvas.triangle(middle, middle + from_angle(way - half_width) * far,
                    middle + from_angle(way + half_width) * far, colour);
  }
}

void draw_celebration(Canvas& canvas, const Headline& headline, float age, float top) {
  constexpr float OPENS = 0.2f, HALF = 54, EDGE = 4, TURN = TAU / 36, TURNS = 10;  // a second
  const float wide = canvas.size().x;
  Vec2 middle{wide / 2, std::round(top + HALF)};
  const float fade = stepped_fade((headline.seconds - age) / 0.4f);
  float half = std::round(HALF * std::min(1.f, age / OPENS) / 2) * 2;
  const float covers = cover(age);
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

void draw_alarm(Canvas& canvas, const Headline& alarm, float age, const Rect& place) {
  constexpr float COMES = 0.14f, RISES = 12;
  const AlarmBox look(alarm, place);
  const float down = std::round(RISES * std::max(0.f, 1 - age / COMES) / 2) * 2;
  const Rect box = look.box.moved({0, down});
  const float covers = 0.9f * cover(age);
  canvas.push();
  canvas.set_fade(stepped_fade((alarm.seconds - age) / 0.4f));
  paint_box(canvas, box,
            {.fill = darker(alarm.colour, 0.2f).alpha(covers),
             .border = alarm.colour.alpha(covers),
             .width = 2,
             .radius = 8});
  if (look.face > 0) draw_portrait(canvas, alarm.who, {box.x + 8, box.y + 3, 48, 48}, 2);
  // At some sizes letters are drawn a little wider than they were measured.
  constexpr float CLEAR = AlarmBox::EDGE / 2;
  Rect words{box.x + look.face + CLEAR, box.y + 4, box.w - look.face - 2 * CLEAR, 28};
  if (alarm.line.empty()) words.h = box.h - 8;
  canvas.line_in(look.title, words, alarm.title);
  canvas.line_in(look.line, {words.x, box.y + 30, words.w, 20}, alarm.line);
  canvas.pop();
}

Rect place_of_alarm(const Headline& alarm, const Rect& place) {
  return AlarmBox(alarm, place).box;
}

void draw_title(Canvas& canvas, TextStyle style, Vec2 at, std::string_view text, float age) {
  draw_letters(canvas, style, at, text, age);
  const float wide = 2 * canvas.size().x, left = at.x - wide / 2, pixel = style.size / LETTER_GRID;
  Colour colour = style.colour;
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
