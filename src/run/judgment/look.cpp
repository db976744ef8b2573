// Draws the judgment: the dark sky with Quorath's golden silhouette, the pillar of light of the
// descent, and embers during the fight.

#include "content/roles.h"
#include "engine/format.h"
#include "engine/ui/style.h"
#include "engine/window.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/titles.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/events/map_events.h"
#include "run/hud/layout.h"
#include "run/hud/panel.h"
#include "run/judgment/fight.h"
#include "run/judgment/judgment.h"
#include "run/run.h"
#include "stage/layers.h"
#include "stage/strokes.h"

namespace {

using namespace descent;

constexpr Colour HALO{0xffd25e}, PALE{0xfff3c8}, NIGHT{0x0a0602}, LINES{0xf2e3b0};
constexpr Colour GEMS[] = {Colour(0xff6b4d), Colour(0x4fa8ff), GREEN,
                           Colour(0xffe14d), Colour(0xb37bff), Colour(0xc9d2de)};

// 0 before `from` and after `to`, and 1 between.
float shown(float t, float from, float fade_in, float to, float fade_out) {
  // Both fades lie inside the range: with `from` 1, `fade_in` 0.5, `to` 4.9 and `fade_out` 0.35 it
  // is 0.5 at 1.25, 1 from 1.5 to 4.55 and 0 again at 4.9.
  return std::clamp((t - from) / fade_in, 0.f, 1.f) * std::clamp((to - t) / fade_out, 0.f, 1.f);
}

// Two golden rings with twelve gems between them, which turn.
void draw_wheel(const PixelPen& pen, Vec2 at, float radius, float turned, float strength) {
  auto ring = [&](float share, float width) {
    draw_band(pen, at, share * radius - width / 2, share * radius + width / 2,
              HALO.alpha(strength));
  };
  ring(1, std::max(2 * GROUND_SCALE, 0.07f * radius));
  ring(0.82f, GROUND_SCALE);
  // Half the height of a gem, in ground pixels; at least 2, so that a small wheel still gets
  // diamonds instead of dots.
  const int half = std::max(2, int(0.09f * radius / GROUND_SCALE));
  for (int i = 0; i < 12; ++i) {
    Vec2 way = from_angle(turned + float(i) * TAU / 12) * 0.91f * radius;
    Vec2 gem = at + Vec2{way.x, 0.9f * way.y};  // the rings are a little flat, too
    for (int row = -half; row <= half; ++row) {
      // Narrows towards the tips: with `half` 6 the middle row is 9 pixels wide and the outermost
      // 1. Rows -6 to -3 are then drawn lighter, as the upper facet.
      int wide = (half - std::abs(row)) * 2 / 3;
      pen.box(pixel_at(gem.x) - wide, pixel_at(gem.y) + row, 2 * wide + 1, 1,
              (row < -half / 3 ? lighter(GEMS[i % 6], 0.4f) : GEMS[i % 6]).alpha(strength));
    }
  }
}

void draw_sun_rays(Canvas& canvas, Vec2 at, float radius, float t, float strength) {
  // The centre is at half the width and about a third of the height, so no corner is farther away
  // than the longer side, and the rays reach past the screen.
  const float far = std::max(canvas.size().x, canvas.size().y);
  for (int i = 0; i < 16; ++i) {
    float angle = 0.18f * t + float(i) * TAU / 16;
    Vec2 end = at + from_angle(angle) * far, aside = from_angle(angle + PI / 2) * 0.16f * radius;
    canvas.triangle(at, end - aside, end + aside, HALO.alpha(0.1f * strength));
  }
}

// A golden silhouette, with a trace of its own light and shadow to show its face.
void draw_shape(Canvas& canvas, const Species& judge, Vec2 foot, float radius, float strength) {
  constexpr Colour TOP{1.15f, 0.82f, 0.32f}, BOTTOM{1.15f, 0.94f, 0.55f};
  constexpr float SIZE = 2;  // as it will land, in finer pixels
  constexpr int SHADES = 12;
  const CreatureFrame frame = frame_of(make_creature(judge, SIZE), JUDGE_FACING);
  if (!frame.picture) return;
  const float height = std::max(1.f, frame.foot.y * frame.scale);
  // Rounds to a whole multiple of the picture's own scale, which keeps its pixels equally big:
  // with radius 240 and height 100, 4.08 becomes 4. It doesn't go below 1, even if the figure is
  // then large for the wheel.
  const float scale = std::max(1.f, std::round(1.7f * radius / height)) * frame.scale;
  Look look;
  look.part = frame.part;
  look.flash = 1;
  look.tint = HALO.alpha(0.22f * strength);
  // Four faint copies, shifted to the sides, up and down, make a glow around the figure. They come
  // first so that the body covers their middle.
  for (Vec2 aside : {Vec2{-1, 0}, {1, 0}, {0, -1}, {0, 1}})
    canvas.picture(*frame.picture, foot + aside * 2 * scale, frame.foot, scale, 0, look);
  look.flash = 0.58f;
  for (int i = 0; i < SHADES; ++i) {
    // Cuts the picture into 12 strips, each with its own tint, for a gradient from TOP to BOTTOM.
    // Both ends are rounded alike, so one strip ends where the next begins: with a height of 50,
    // at 4, then at 8. Below, the foot is moved by `from` to put the strip in its place.
    const float from = std::round(frame.part.h * float(i) / SHADES),
                to = std::round(frame.part.h * float(i + 1) / SHADES);
    look.part = {frame.part.x, frame.part.y + from, frame.part.w, to - from};
    look.tint = mix(TOP, BOTTOM, float(i) / (SHADES - 1)).alpha(strength);
    canvas.picture(*frame.picture, foot, frame.foot - Vec2{0, from}, scale, 0, look);
  }
}

constexpr float HINT_SIZE = 22;

// The lower right corner of the hint to skip, clear of notches and the home bar.
Vec2 corner_of_hint(const Canvas& canvas) {
  constexpr float MARGIN = 16;
  const Insets& safe = view().safe;
  // Takes the larger of margin and inset, not their sum: an inset of 34 gives 34, none gives 16.
  return canvas.size() - Vec2{std::max(MARGIN, safe.right), std::max(MARGIN, safe.bottom)};
}

// Moves titles of this height up if they would reach into the hint.
float top_of_titles(const Canvas& canvas, float wish, float high) {
  // y grows downwards, so the smaller value is the higher place. The room is kept even when
  // draw_hint shows nothing, so the titles stand in the same place with and without the hint.
  return std::min(wish, corner_of_hint(canvas).y - line_height({.size = HINT_SIZE}) - high);
}

void draw_titles(Canvas& canvas, float t) {
  const Species* judge = find_species(roles().judge);
  const float strength = shown(t, TITLE - 0.3f, 0.5f, FLASH + 0.2f, 0.35f);
  if (strength <= 0 || !judge) return;
  Vec2 size = canvas.size(), at{size.x / 2, 0.34f * size.y};
  float radius = 0.24f * std::min(size.x, size.y);
  draw_sun_rays(canvas, at, radius, t, strength);
  draw_wheel({canvas, {0, 0, size.x, size.y}}, at - Vec2{0, 0.05f * radius}, radius, 0.35f * t,
             strength);
  canvas.disc(at, 0.55f * radius, PALE.alpha(0.2f * strength));
  // Lets the figure rise for 0.8 s from the start of the fade: its foot goes from 1 to 0.7 radii
  // below the centre and is at 0.85 when `t` is 1.4.
  float rises = 1 - std::clamp((t - TITLE + 0.3f) / 0.8f, 0.f, 1.f);
  draw_shape(canvas, *judge, at + Vec2{0, (0.7f + 0.3f * rises) * radius}, radius, strength);

  constexpr float TITLE_SIZE = 66, SUBTITLE_SIZE = 44, LINE_SIZE = 22, LINE_GAP = 10;
  constexpr float LINE_DISTANCE = 1.1f;  // of titles, in their size
  // Needs the `::` because the parameter `t`, the time, hides the function that translates.
  std::string_view line = ::t("El tiempo se ha agotado…");
  const TextStyle small = centred_text(line, LINE_SIZE, LINES, size.x - 80);
  canvas.push();
  canvas.set_fade(stepped_fade(strength));
  // The y of the next title. Each title that shows moves it down by 1.1 times its letter size, so
  // the calls must stay in reading order. The height passed here, 131 plus the small line, counts
  // both titles from the start, so nothing shifts when the second one appears.
  float under =
      top_of_titles(canvas, at.y + 1.15f * radius,
                    LINE_DISTANCE * (TITLE_SIZE + SUBTITLE_SIZE) + LINE_GAP + line_height(small));
  auto title = [&](std::string_view text, float letters, float from) {
    if (t < from) return;
    TextStyle style = centred_text(text, letters, HALO, size.x - 80);
    draw_title(canvas, style, {size.x / 2, under}, text, t - from);
    under += LINE_DISTANCE * letters;
  };
  title(::t("LA SENTENCIA"), TITLE_SIZE, TITLE);
  title(::t("DE QUORATH"), SUBTITLE_SIZE, TITLE + 0.75f);
  // Until TITLE + 1.6 the line is fully transparent. By then both titles have appeared and moved
  // `under` down, so the line isn't seen to jump.
  canvas.set_fade(stepped_fade(strength * std::clamp((t - TITLE - 1.6f) / 0.6f, 0.f, 1.f)));
  canvas.text(small, {size.x / 2, under + LINE_GAP}, line);
  canvas.pop();
}

// Of light, on the ground.
void draw_pool_of_light(const PixelPen& pen, Vec2 at, float radius, Colour colour) {
  constexpr float FLATNESS = 0.36f;
  const int high = int(FLATNESS * radius / GROUND_SCALE);
  for (int row = -high; row <= high; ++row) {
    // Dividing by high + 1 keeps `part` below 1, so the outermost rows keep some width: with
    // `high` 4 the last one has `part` 0.8 and spans 0.6 of the radius.
    float part = float(row) / float(high + 1);
    int half = int(radius * std::sqrt(1 - part * part) / GROUND_SCALE);
    pen.box(pixel_at(at.x) - half, pixel_at(at.y) + row, 2 * half, 1, colour);
  }
}

// From the sky onto the place where it will land.
void draw_pillar(Canvas& canvas, const Run& run, const Enemy& quorath, float t) {
  float strength = shown(t, ENTRY, 0.6f, LANDING + 0.6f, 0.6f);
  if (strength <= 0) return;
  Vec2 foot = on_screen(run, quorath.body.at);
  // Goes from 0 to 1 as Quorath falls, which widens the beam from 80 to 160 pixels on each side,
  // give or take 12 for the flicker. The 900 equals START_HEIGHT in judgment.cpp; if that changes,
  // this has to follow.
  float near = std::clamp(1 - quorath.body.lift / 900, 0.f, 1.f);
  float half = 2 * (40 + 40 * near + 6 * std::sin(9 * t));
  Colour edge = HALO.alpha(0), middle = PALE.alpha(0.7f * strength);
  // Two mirrored halves, because each box blends from transparent at its outer edge to bright in
  // the middle. They begin above the screen and end 6 pixels below the foot.
  Rect left{foot.x - half, -20, half, foot.y + 26}, right{foot.x, -20, half, foot.y + 26};
  canvas.box(left, {edge, middle, middle, edge});
  canvas.box(right, {middle, edge, edge, middle});
  const PixelPen pen{canvas, {0, 0, canvas.size().x, canvas.size().y}};
  // The pools lie on top of each other, so the light grows stronger towards the centre.
  for (float wide : {0.75f, 0.5f, 0.25f})
    draw_pool_of_light(pen, foot, wide * half, PALE.alpha(strength * (0.1f + 0.16f * near)));
}

void draw_bars(Canvas& canvas, float t) {
  Vec2 size = canvas.size();
  // The height itself is faded, so the bars slide in from ENTRY and are gone at END, when the
  // fight can begin. On a screen 1000 high each one reaches 110.
  float high = std::round(0.11f * size.y * shown(t, ENTRY, 0.5f, END, 0.6f));
  canvas.box({0, 0, size.x, high}, INK);
  canvas.box({0, size.y - high, size.x, high}, INK);
}

void draw_judges_arrival(Canvas& canvas, float t) {
  float strength = shown(t, LANDING + 0.15f, 0.3f, END, 0.5f);
  if (strength <= 0) return;
  constexpr float TITLE_SIZE = 44, LINE_SIZE = 22;
  constexpr float TITLE_Y = 0.73f;  // of the screen's height: below its feet
  Vec2 size = canvas.size();
  canvas.push();
  canvas.set_fade(stepped_fade(strength));
  std::string_view title = ::t("¡QUORATH HA DESCENDIDO!");
  std::string_view line = ::t("Huye, aguanta y busca tu momento");
  TextStyle style = centred_text(line, LINE_SIZE, PALE, size.x - 80);
  style.outline = 2;
  const float under = 1.3f * TITLE_SIZE;
  const float top = top_of_titles(canvas, TITLE_Y * size.y, under + line_height(style));
  draw_title(canvas, centred_text(title, TITLE_SIZE, HALO, size.x - 80), {size.x / 2, top}, title,
             t - LANDING);
  canvas.text(style, {size.x / 2, top + under}, line);
  canvas.pop();
}

void draw_hint(Canvas& canvas, float t) {
  // Mirrors `may_skip` in take_in_descent. Change both together, or the hint offers a skip that
  // isn't taken.
  if (saved().stats[Stat::judgments] == 0 || t >= PAN_BACK) return;
  std::string_view line = ::t("Toca la pantalla o pulsa un botón para saltar");
  TextStyle style{.size = HINT_SIZE, .colour = LINES.alpha(0.75f), .align = Align::right};
  canvas.text(style, corner_of_hint(canvas) - Vec2{0, line_height(style)}, line);
}

void draw_descent(Canvas& canvas, const Run& run, const Judgment& j) {
  if (const Enemy* quorath = run.enemies->alive.get(j.quorath))
    draw_pillar(canvas, run, *quorath, j.t);
  Vec2 size = canvas.size();
  // Lasts a moment longer than ENTRY, so the dark still covers the frame in which the worlds
  // change. It is drawn before the titles, which it would otherwise darken.
  if (j.t < ENTRY + 0.1f)
    canvas.box({0, 0, size.x, size.y}, NIGHT.alpha(0.92f * std::min(1.f, j.t / 1.1f)));
  draw_titles(canvas, j.t);
  draw_bars(canvas, j.t);
  draw_judges_arrival(canvas, j.t);
  draw_hint(canvas, j.t);
}

void draw_judged_fight(Canvas& canvas, const Run& run, const Judgment& j) {
  // An ember fades during its last second: with 0.4 s of life left it has 40% of its opacity.
  for (const Ember& ember : j.embers) {
    float size = ember.glows ? 2 : 3;
    Colour colour = ember.glows ? Colour(0xffb347, 0.9f) : Colour(0x8a8078, 0.45f);
    canvas.box({std::round(ember.at.x), std::round(ember.at.y), 2 * size, 2 * size},
               colour.alpha(colour.a * std::min(1.f, ember.life)));
  }
  int seconds = int(j.t);
  Filled line = fill("%s · %02d:%02d · %s %d", ::t("SENTENCIA"), seconds / 60, seconds % 60,
                     ::t("JEFES"), j.beaten);
  const HudLayout layout = lay_out(run);
  canvas.push();
  canvas.scale(layout.scale);
  draw_panel(canvas, layout.judgment, PANEL_GOLD, 2, 8);
  canvas.line_in({.size = 22, .colour = HALO, .align = Align::centre}, layout.judgment.grown(-4),
                 line);
  canvas.pop();
}

}  // namespace

void draw_judge_wheel(Canvas& canvas, const Run& run) {
  const Judgment& j = *run.map_events->judgment;
  const Enemy* quorath = run.enemies->alive.get(j.quorath);
  if (!quorath) return;
  const Creature& body = quorath->body;
  // Sorted one pixel behind its feet, so the body covers the wheel. Subtracting `lift` below keeps
  // the wheel with the body while that is in the air.
  canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y - 1});
  draw_wheel({canvas, in_sight(run)}, body.at - Vec2{0, 0.55f * body.body_height + body.lift},
             0.62f * body.body_height, 0.6f * float(run.run_time) + 0.6f * j.t, 0.6f);
}

void draw_judgment(Canvas& canvas, const Run& run) {
  const Judgment& j = *run.map_events->judgment;
  if (j.stage == Judgment::descending) draw_descent(canvas, run, j);
  if (j.stage == Judgment::fighting) draw_judged_fight(canvas, run, j);
  // Tested apart from the stages and drawn last, so that the flash lies over the titles and
  // doesn't break off when the stage changes.
  if (j.flash <= 0) return;
  float bright = saved().settings.shake_level() > 0 ? 0.35f : 1;
  canvas.box({0, 0, canvas.size().x, canvas.size().y},
             Colour(1, 0.97f, 0.85f, bright * std::min(1.f, j.flash)));
}
