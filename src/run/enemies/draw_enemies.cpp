#include "run/enemies/draw_enemies.h"

#include "kit/icons.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/run.h"
#include "run/shield.h"
#include "run/world/terrain.h"
#include "stage/layers.h"
#include "stage/tiles.h"
#include "stage/world.h"

namespace {

constexpr Colour GOLD{0xffd23f}, BAR{0xff6b7a}, BOSS_RING{1, 0.3f, 0.3f, 0.55f},
    GOLDEN_RING{1, 0.82f, 0.25f, 0.7f}, CALLER{0xc47bff};

float widest(const Creature& body) {
  return std::max(body.radius, body.body_height / 2);
}

// In the pixels of the ground, with a dark frame, so that it is read over any creature.
void draw_bar(Canvas& canvas, const Enemy& enemy) {
  float share = float(enemy.health.share());
  if (!enemy.boss && share >= 1) return;
  constexpr float PIXEL = GROUND_SCALE;
  float wide = PIXEL * (enemy.boss ? 36 : 11), high = PIXEL * (enemy.boss ? 2 : 1);
  Vec2 at = on_ground_pixel(enemy.head(enemy.boss ? 14 : 12) - Vec2{wide / 2, 0});
  canvas.box(Rect{at.x, at.y, wide, high}.grown(PIXEL), {0.04f, 0.05f, 0.1f, 0.85f});
  canvas.box({at.x, at.y, std::max(PIXEL, wide * share), high}, enemy.boss ? GOLD : BAR);
}

// A thief shines from afar, so that it is worth a chase.
void draw_treasure(Canvas& canvas, const Enemy& thief, float time) {
  const Creature& body = thief.body;
  float beat = 0.5f + 0.5f * std::sin(6 * time + body.bob), radius = widest(body) + 6;
  for (int i = 0; i < 4; ++i) {
    float k = float(i) / 3;
    canvas.disc(body.body(), radius * (1.9f - 0.9f * k) + 4 * beat,
                GOLD.alpha(0.05f + 0.05f * k + 0.04f * beat));
  }
  canvas.ring(body.body(), radius, 2, GOLD.alpha(0.6f));
  for (int i = 0; i < 5; ++i) {
    float a = 1.6f * time + TAU * float(i) / 5,
          far = radius + 6 + 5 * std::sin(4 * time + float(i));
    Vec2 at = body.body() + Vec2{std::cos(a), 0.8f * std::sin(a)} * far;
    canvas.box({at.x - 3, at.y - 1, 6, 2}, GOLD);
    canvas.box({at.x - 1, at.y - 3, 2, 6}, GOLD);
  }
}

void draw_role(Canvas& canvas, const Enemy& enemy) {
  Behaviour behaviour = enemy.def.behaviour;
  float above = enemy.boss ? 2 : 0;
  if (behaviour == Behaviour::summoner) return canvas.disc(enemy.head(20 + above), 4, CALLER);
  if (behaviour != Behaviour::healer && behaviour != Behaviour::shielder) return;
  Vec2 at = enemy.head(28 + above);
  canvas.disc(at, 10, {0.05f, 0.08f, 0.16f, 0.65f});
  draw_icon(canvas, icon(behaviour == Behaviour::healer ? "heart" : "shield"), at, 17);
}

void draw_overlay(Canvas& canvas, const Run& run, const Enemy& enemy) {
  const Creature& body = enemy.body;
  if (enemy.def.behaviour == Behaviour::thief)
    draw_treasure(canvas, enemy, run.world->time());
  else if (enemy.golden)
    canvas.ring(body.body(), body.radius + 4, 2, GOLDEN_RING);
  if (enemy.shield.left > 0) {
    float left = enemy.shield.t > 0 ? std::min(1.f, enemy.shield.t / 3) : 1;
    draw_bubble(canvas, body.body(), widest(body) + 6, body.bob / 3, left);
  }
  if (enemy.boss) canvas.ring(body.body(), widest(body) + 4, 2, BOSS_RING);
  draw_bar(canvas, enemy);
  draw_role(canvas, enemy);
}

void draw_body(Canvas& canvas, const Run& run, Creature body, float seen) {
  canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y});
  body.tint.a *= seen;
  draw_standing(canvas, run, body);
}

}  // namespace

void draw_enemies(Canvas& canvas, const Run& run) {
  Rect seen = in_sight(run).grown(120);
  run.enemies->fallen.each([&](const Creature& body) { draw_body(canvas, run, body, 1); });
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (!seen.has(enemy.body.at)) return;
    draw_body(canvas, run, enemy.body, 1 - enemy.appears / 0.3f);
    canvas.place({0, LAYER_EFFECTS, enemy.body.at.y});
    draw_overlay(canvas, run, enemy);
  });
}
