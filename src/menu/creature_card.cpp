#include "menu/creature_card.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/style.h"
#include "stage/tiles.h"

namespace {

constexpr float FLOOR_SHARE = 0.84f;  // of the card's height
constexpr float MAX_SCALE = 6;        // units for each of its pixels
constexpr int RIGHT = 2, LEFT = 6;    // as `Creature::facing`
constexpr float HOP_SECONDS = 0.4f, HOP_HEIGHT = 12;

// What lies behind the creature has pixels as large as its own: `pixel` is their size in units.

void draw_ellipse(Canvas& canvas, Vec2 middle, Vec2 radii, Colour colour, float pixel) {
  const float rows = std::round(radii.y / pixel);
  for (float row = -rows; row < rows; ++row) {
    const float part = (row + 0.5f) / rows;
    const float half = std::round(radii.x * std::sqrt(1 - part * part) / pixel) * pixel;
    canvas.box({middle.x - half, middle.y + row * pixel, 2 * half, pixel}, colour);
  }
}

// A ray that leads up from `foot`; `lean` is its angle to the upright.
void draw_ray(Canvas& canvas, Vec2 foot, float lean, Colour colour, float pixel) {
  constexpr float HALF_WIDTH = 0.1f;  // radians
  const float left = std::tan(lean - HALF_WIDTH), right = std::tan(lean + HALF_WIDTH);
  for (float up = pixel; up < foot.y + pixel; up += pixel) {
    const float from = std::round(left * up / pixel) * pixel;
    canvas.box({foot.x + from, foot.y - up, std::round(right * up / pixel) * pixel - from, pixel},
               colour);
  }
}

// Seven rays behind the creature, and twinkling stars.
void draw_shine(Canvas& canvas, const Rect& r, Vec2 foot, float time, float pixel) {
  const Colour beam = lighter(theme().button.fill, 0.35f).faded(0.2f);
  for (int i = -3; i <= 3; ++i)
    draw_ray(canvas, foot, float(i) * 0.44f + 0.05f * std::sin(0.4f * time), beam, pixel);
  constexpr Vec2 STARS[] = {{0.2f, 0.25f},  {0.74f, 0.2f},  {0.3f, 0.6f},
                            {0.82f, 0.52f}, {0.12f, 0.72f}, {0.66f, 0.66f}};
  for (int i = 0; i < int(std::size(STARS)); ++i) {
    const float light = std::sin(1.3f * time + 2.1f * float(i));
    if (light > -0.3f)
      paint_star(canvas, {STARS[i].x * r.w, STARS[i].y * r.h}, light > 0.4f ? 8 : 4,
                 Colour(0xfff6c8));
  }
}

}  // namespace

void CreatureCard::show(const Species& species, bool shiny) {
  creature_ = make_creature(species, 1, shiny);
  creature_.facing = RIGHT;
  turn_ = 0;
  shown_t_ = 0;
  next_turn_t_ = 5;
}

void CreatureCard::step(float dt) {
  if (!shows()) return;
  time_ += dt;
  shown_t_ += dt;
  constexpr float HOP_DELAY = 0.25f;
  const float hop = (shown_t_ - HOP_DELAY) / HOP_SECONDS;
  creature_.lift = hop > 0 && hop < 1 ? HOP_HEIGHT * 4 * hop * (1 - hop) : 0;
  step_creature(creature_, dt);
  if ((next_turn_t_ -= dt) > 0) return;
  // Looks to the right and to the left, and then attacks.
  next_turn_t_ = 5;
  turn_ = (turn_ + 1) % 3;
  creature_.facing = turn_ == 1 ? LEFT : RIGHT;
  if (turn_ == 2) do_once(creature_, creature_.has(Clip::attack) ? Clip::attack : Clip::shoot);
}

// Units for each of its pixels: as large as it fits, at most `MAX_SCALE`.
float CreatureCard::pixel(Vec2 room) const {
  if (!shows()) return MAX_SCALE;
  const Rect whole = extent(make_creature(*creature_.species, 1, creature_.shiny));
  const float fits = std::min(room.x / whole.w, room.y / -whole.y) * GROUND_SCALE;
  return std::clamp(std::floor(fits), 1.f, MAX_SCALE);
}

void CreatureCard::draw(Canvas& canvas, const Rect& r) const {
  canvas.push_view(r);
  const Rect card{0, 0, r.w, r.h};
  const Vec2 foot{std::round(r.w / 2), std::round(r.h * FLOOR_SHARE)};
  const Colour light = lighter(theme().button.fill, 0.4f);
  canvas.box(card, {darker(theme().panel.fill, 0.8f), darker(theme().panel.fill, 0.8f),
                    theme().button.fill, theme().button.fill});
  const float pixel = this->pixel({r.w * 0.9f, foot.y});
  draw_shine(canvas, card, foot, time_, pixel);
  const float above = std::round(0.32f * r.h / pixel) * pixel;
  draw_ellipse(canvas, foot - Vec2{0, above}, {0.38f * r.h, 0.38f * r.h}, light.faded(0.16f),
               pixel);
  draw_ellipse(canvas, foot, {0.34f * r.w, 0.1f * r.h}, light.faded(0.35f), pixel);
  draw_ellipse(canvas, foot, {0.24f * r.w, 0.065f * r.h}, lighter(light, 0.3f).faded(0.5f), pixel);
  if (shows()) draw_creature(canvas, creature_, foot, pixel);
  canvas.pop_view();
}
