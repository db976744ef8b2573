#include "menu/creature_card.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/style.h"
#include "stage/tiles.h"

namespace {

constexpr float FLOOR_SHARE = 0.84f;  // of the card's height
constexpr float MAX_SCALE = 6;        // units for each of its pixels
constexpr float HOP_SECONDS = 0.4f, HOP_HEIGHT = 12;

void draw_ellipse(Canvas& canvas, Vec2 middle, Vec2 radii, Colour colour) {
  constexpr float STEP = 4;
  for (float y = -radii.y; y < radii.y; y += STEP) {
    const float part = (y + STEP / 2) / radii.y;
    const float half =
        std::round(radii.x * std::sqrt(std::max(0.f, 1 - part * part)) / STEP) * STEP;
    canvas.box({middle.x - half, middle.y + y, 2 * half, std::min(STEP, radii.y - y)}, colour);
  }
}

// Seven rays behind the creature, and twinkling stars.
void draw_shine(Canvas& canvas, const Rect& r, float time) {
  const Vec2 from{r.centre().x, r.h * FLOOR_SHARE};
  const Colour beam = lighter(theme().button.fill, 0.35f).faded(0.2f);
  for (int i = 0; i < 7; ++i) {
    const float way = -TAU / 4 + (float(i) - 3) * 0.44f + 0.05f * std::sin(0.4f * time);
    canvas.triangle(from, from + from_angle(way - 0.1f) * r.w, from + from_angle(way + 0.1f) * r.w,
                    beam);
  }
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

void CreatureCard::show(const Species& species, bool alternate) {
  creature_ = make_creature(species, 1, alternate);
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
  // Looks to both sides, then to the front, and then attacks.
  constexpr int FACINGS[] = {1, 0, 7, 0};
  const int turn = int(time_ / 2.5f) % 5;
  next_turn_t_ = 2.5f;
  if (turn == 4) {
    creature_.facing = 1;
    do_once(creature_, creature_.has(Clip::attack) ? Clip::attack : Clip::shoot);
  } else {
    creature_.facing = FACINGS[turn];
  }
}

void CreatureCard::draw(Canvas& canvas, const Rect& r) const {
  canvas.push_view(r);
  const Rect card{0, 0, r.w, r.h};
  const Vec2 foot{std::round(r.w / 2), std::round(r.h * FLOOR_SHARE)};
  const Colour light = lighter(theme().button.fill, 0.4f);
  canvas.box(card, {darker(theme().panel.fill, 0.8f), darker(theme().panel.fill, 0.8f),
                    theme().button.fill, theme().button.fill});
  draw_shine(canvas, card, time_);
  draw_ellipse(canvas, {foot.x, r.h * 0.52f}, {0.38f * r.h, 0.38f * r.h}, light.faded(0.16f));
  draw_ellipse(canvas, foot, {0.34f * r.w, 0.1f * r.h}, light.faded(0.35f));
  draw_ellipse(canvas, foot, {0.24f * r.w, 0.065f * r.h}, lighter(light, 0.3f).faded(0.5f));
  if (shows()) {
    const Rect whole = extent(make_creature(*creature_.species, 1, creature_.alternate));
    const Vec2 room{r.w * 0.9f, foot.y * 1.25f};
    const float scale = std::min(room.x / whole.w, room.y / -whole.y) * GROUND_SCALE;
    draw_creature(canvas, creature_, foot, std::clamp(std::floor(scale), 1.f, MAX_SCALE));
  }
  canvas.pop_view();
}
