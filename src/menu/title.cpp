/*
 * Paints the title from pictures whose ids the constructor looks up, in layers: turning rays, the
 * logo, a passing gleam, and on Halloween the decorations on top. draw() sets a position and scale
 * on whole screen pixels, and the other methods then work in the logo's own coordinates. All
 * motion is worked out from time_, which step() advances, so drawing changes no state.
 */
#include "menu/title.h"

#include <algorithm>
#include <cmath>

#include "menu/logo_dress.h"

using namespace logo_dress;

namespace {

// Must be even, as wide and narrow rays alternate: an odd number would put two wide ones side by
// side.
constexpr int RAYS = 14;
constexpr float RAYS_TURNING_SPEED = 0.03f;  // radians a second
constexpr Colour SUN{1, 0.82f, 0.5f, 0.03f}, MOON{0.62f, 0.4f, 1, 0.035f};

PictureId part(const char* name) {
  return picture_id("assets/ui/" + std::string(name) + ".png");
}

void put(Canvas& canvas, PictureId file, Vec2 at, const Look& look = {}) {
  if (const Picture* shown = picture(file)) canvas.picture(*shown, at, {}, 1, 0, look);
}

// Each ray is drawn in four lengths, so that it fades towards its end.
void draw_sunbeams(Canvas& canvas, float time, Colour colour) {
  const Vec2 middle = TITLE / 2;
  canvas.push();
  canvas.set_glow(true);
  for (float far : {110.f, 150.f, 195.f, 245.f})
    for (int i = 0; i < RAYS; ++i) {
      const float way = time * RAYS_TURNING_SPEED + float(i) * TAU / RAYS,
                  half = i % 2 ? 0.07f : 0.12f;
      canvas.triangle(middle, middle + from_angle(way - half) * far,
                      middle + from_angle(way + half) * far, colour);
    }
  canvas.pop();
}

}  // namespace

Title::Title()
    : logo_(part("logo")),
      web_(part("logo_web")),
      hat_(part("logo_hat")),
      pumpkin_(part("logo_pumpkin")),
      face_(part("logo_face")),
      small_pumpkin_(part("logo_pumpkin_small")),
      spider_(part("logo_spider")),
      bats_{part("logo_bat_up"), part("logo_bat_down")} {}

void Title::draw(Canvas& canvas, const Rect& r, bool halloween) const {
  const float pixel = canvas.pixel();
  const float fits = std::min(r.w / TITLE.x, r.h / TITLE.y);
  canvas.push();
  // Takes whole screen pixels for each logo pixel: with a pixel of 0.5 and fits at 1.7, 3.4
  // becomes 3 and the scale 1.5. The 0.01 makes up for a quotient just below a whole number. The
  // minimum of 1 keeps the title visible in a small rectangle, though it may stick out.
  const Vec2 size = TITLE * std::max(1.f, std::floor(fits / pixel + 0.01f)) * pixel;
  const Vec2 corner = r.centre() - size / 2;
  canvas.move(canvas.snap({corner.x, corner.y, size.x, size.y}).at());
  canvas.scale(size.x / TITLE.x);
  draw_sunbeams(canvas, time_, halloween ? MOON : SUN);
  put(canvas, logo_, {});
  draw_gleam(canvas);
  if (halloween) draw_dress(canvas);
  canvas.pop();
}

// A gleam that runs over the letters now and then.
void Title::draw_gleam(Canvas& canvas) const {
  constexpr float INTERVAL = 7, GLEAM_SECONDS = 0.9f, WIDTH = 9, ROW_HEIGHT = 5, SLANT = 0.5f;
  // The first gleam starts after 1.2 seconds. Without the added INTERVAL, the value would be
  // negative until then and pass the check below.
  const float now = std::fmod(time_ + INTERVAL - 1.2f, INTERVAL) / GLEAM_SECONDS;
  if (now > 1) return;
  // At the start even the top row, which the slant moves furthest right, ends at the left edge; at
  // the end the lowest row has passed the right one.
  const float from = std::round(mix(-WIDTH - TITLE.y * SLANT, TITLE.x, now));
  for (float y = 0; y < TITLE.y; y += ROW_HEIGHT) {
    const float x = from + std::round((TITLE.y - y) * SLANT);
    const float left = std::max(0.f, x), right = std::min(TITLE.x, x + WIDTH);
    if (right <= left) continue;
    Look look;
    // Draws a strip of the logo itself, so the gleam keeps to its shapes.
    look.part = {left, y, right - left, std::min(ROW_HEIGHT, TITLE.y - y)};
    look.flash = 1;
    look.tint = Colour(1, 0.98f, 0.85f, 0.4f);
    put(canvas, logo_, {left, y}, look);
  }
}

void Title::draw_dress(Canvas& canvas) const {
  put(canvas, web_, WEB);
  const Vec2 spider = SPIDER + Vec2{0, std::round(3 * std::sin(1.4f * time_))};
  canvas.box({THREAD_X, THREAD_TOP, 1, spider.y - THREAD_TOP + 1}, Colour(1, 1, 1, 0.82f));
  put(canvas, spider_, spider);
  put(canvas, pumpkin_, PUMPKIN);
  Look flicker;
  flicker.tint.a = 0.7f + 0.3f * std::sin(5 * time_);
  put(canvas, face_, PUMPKIN, flicker);
  for (Vec2 at : SMALL_PUMPKINS) put(canvas, small_pumpkin_, at);
  for (int i = 0; i < 2; ++i) {
    // Different speeds and starting points keep the two bats out of step.
    const float t = time_ * (i ? 0.9f : 0.7f) + float(i) * 2;
    const Vec2 drift{std::round(12 * std::sin(t)), std::round(4 * std::sin(2.3f * t))};
    Look look;
    look.mirror = i == 1;
    put(canvas, bats_[int(time_ * 10 + float(i)) % 2], BATS[i] + drift, look);
  }
  put(canvas, hat_, HAT);
}
