/*
 * Draws a trap as a stone on the ground and, until it is used, a red disc, a pulsing ring and a
 * small animation for its kind. draw_trap takes the colour and the animation from SIGNS and moves
 * the canvas to the trap, so the animations draw around the origin. They keep no state: each works
 * out its frame from the time alone.
 */
#include "stage/trap_pictures.h"

#include <string>

#include "content/enum_array.h"
#include "engine/picture.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr float BLAST_RADIUS = 112;
constexpr Colour DANGER{0xff4452};  // as everything that hurts

// The ids are made from the traps' names on the first call and kept. The picture is asked for
// again at each draw, and the caller allows for null.
const Picture* picture_of(Trap trap) {
  static const EnumArray<Trap, PictureId, TRAP_COUNT> ids = [] {
    EnumArray<Trap, PictureId, TRAP_COUNT> all;
    for (int i = 0; i < TRAP_COUNT; ++i)
      all[Trap(i)] = picture_id("assets/world/trap_" + std::string(id_of(Trap(i))) + ".png");
    return all;
  }();
  return picture(ids[trap]);
}

// Three to five of them rise one after another, over and over.
template <class Draw>
void each_rising(int count, float time, Draw draw) {
  for (int i = 0; i < count; ++i) {
    // Each one is 1/count of a cycle ahead of the one before. With four at time 0, the parts are
    // 0, 0.25, 0.5 and 0.75, and the places run from -1.5 to 1.5.
    float part = std::fmod(time * 0.6f + float(i) / float(count), 1.f);
    draw(part, float(i) - float(count - 1) / 2);
  }
}

void draw_poison(Canvas& canvas, float time, Colour light) {
  each_rising(4, time, [&](float part, float place) {
    draw_pixel_disc(canvas, {place * 14, -40 * part}, 3 + 3 * part, light.alpha(0.7f * (1 - part)));
  });
}

void draw_fire(Canvas& canvas, float time, Colour) {
  each_rising(5, time * 1.4f, [&](float part, float place) {
    draw_pixel_disc(canvas, {place * 10, -36 * part}, 4 * (1 - part), Colour(0xffb23a, 0.8f));
  });
}

void draw_sleep(Canvas& canvas, float time, Colour light) {
  float part = std::fmod(time * 0.5f, 1.f);
  canvas.text({.size = 16, .colour = light.alpha(1 - part), .align = Align::centre},
              {10 * part, -20 - 30 * part}, "z");
}

void draw_sticky(Canvas& canvas, float time, Colour light) {
  float p = 0.5f + 0.5f * std::sin(3 * time);
  draw_pixel_disc(canvas, {}, 40 + 6 * p, light.alpha(0.1f + 0.08f * p));
}

void draw_freeze(Canvas& canvas, float time, Colour) {
  for (int i = 0; i < 6; ++i) {
    Vec2 at = from_angle(time + TAU * float(i) / 6) * 50;
    draw_pixel_disc(canvas, at, GROUND_SCALE, Colour(0xffffff, 0.8f));
  }
}

void draw_shock(Canvas& canvas, float time, Colour) {
  if (std::fmod(time, 1.2f) > 0.15f) return;
  // `floor` gives one number for a whole flash, so the spark holds its direction while it shows
  // and turns by 2.4 radians for the next.
  Vec2 way = from_angle(std::floor(time / 1.2f) * 2.4f) * 26;
  Vec2 side{-way.y * 0.3f, way.x * 0.3f};
  const Vec2 spark[] = {-way, way * -0.3f + side, way * 0.3f - side, way};
  canvas.lines(spark, 2, Colour(0xfff6a0));
}

void draw_confuse(Canvas& canvas, float time, Colour light) {
  for (int i = 0; i < 10; ++i)
    draw_pixel_disc(canvas, from_angle(time * 2 + 0.7f * float(i)) * (8 + 4 * float(i)), 2.5f,
                    light.alpha(0.7f));
}

struct Sign {
  Trap trap;
  Colour light;
  void (*draw)(Canvas& canvas, float time, Colour light);
};
constexpr EnumArray<Trap, Sign, TRAP_COUNT> SIGNS = {{
    {Trap::poison, Colour(0xb06bff), draw_poison},
    {Trap::sticky, Colour(0xf2fcff), draw_sticky},
    {Trap::fire, Colour(0xff9a2e), draw_fire},
    {Trap::freeze, Colour(0xd8f6ff), draw_freeze},
    {Trap::shock, Colour(0xffe14d), draw_shock},
    {Trap::sleep, Colour(0xcfd8ff), draw_sleep},
    {Trap::confuse, Colour(0xff7ad9), draw_confuse},
}};
// draw_trap indexes SIGNS by trap, so a row out of place would show the sign of another kind.
static_assert(in_order(SIGNS, &Sign::trap));

}  // namespace

void draw_trap(Canvas& canvas, const Prop& trap, float time) {
  const Sign& sign = SIGNS[trap.trap];
  canvas.push();
  canvas.move(trap.at);
  if (!trap.used) {
    float pulse = 0.5f + 0.5f * std::sin(3 * time);
    draw_pixel_disc(canvas, {}, BLAST_RADIUS, DANGER.alpha(0.09f));
    draw_pixel_ring(canvas, {}, BLAST_RADIUS, DANGER.alpha(0.5f + 0.25f * pulse));
    sign.draw(canvas, time, sign.light);
  }
  Look look;
  if (trap.used) look.tint = {0.5f, 0.5f, 0.52f};
  // Without a picture the stone is left out, but the sign above has been drawn all the same.
  if (const Picture* stone = picture_of(trap.trap))
    canvas.picture(*stone, {}, {float(stone->w()) / 2, float(stone->h()) / 2}, GROUND_SCALE, 0,
                   look);
  canvas.pop();
}
