// Draws the player and enemies, with health bars and shields.

#include "kit/colours.h"
#include "older/run/body.h"
#include "older/run/draw.h"
#include "older/run/scene.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "stage/layers.h"
#include "stage/tiles.h"

namespace older {

namespace {

constexpr Colour SHIELDED{0x7fc8ff};

void draw_health_bar(Canvas& canvas, const Enemy& enemy) {
  const float share = float(enemy.health.share());
  // Ordinary enemies get a bar only once they are hurt; a boss shows one even at full health.
  if (!enemy.boss && share >= 1) return;
  const Vec2 size = enemy.boss ? Vec2{90, 6} : Vec2{30, 4};
  // Half the width is taken off so that the bar is centred over the head.
  const Vec2 at = enemy.head(enemy.boss ? 14 : 12) - Vec2{size.x / 2, 0};
  canvas.box({at.x, at.y, size.x, size.y}, {0, 0, 0, enemy.boss ? 0.65f : 0.6f});
  canvas.box({at.x, at.y, size.x * share, size.y}, enemy.boss ? GOLD : Colour(0xff6b7a));
}

// Marks supporters with a dot.
void draw_support(Canvas& canvas, const Enemy& enemy) {
  const Behaviour behaviour = enemy.def.behaviour;
  if (!is_support(behaviour)) return;
  // Violet stands for any supporter that is neither healer nor shielder.
  const Colour colour = behaviour == Behaviour::healer     ? GREEN
                        : behaviour == Behaviour::shielder ? SHIELDED
                                                           : VIOLET;
  canvas.disc(enemy.head(20), 4, colour);
}

void draw_signs(Canvas& canvas, const Enemy& enemy) {
  const Vec2 middle = enemy.body.body();
  if (enemy.golden) canvas.ring(middle, enemy.body.radius + 4, 2, {1, 0.82f, 0.25f, 0.7f});
  // The larger of radius and half the height lets the ring enclose tall bodies too: radius 10 and
  // height 30 give 15 + 3 = 18.
  if (enemy.shield.left > 0)
    canvas.ring(middle, std::max(enemy.body.radius, enemy.body.body_height / 2) + 3, 2.5f,
                {0.5f, 0.8f, 1, 0.85f});
  draw_health_bar(canvas, enemy);
  draw_support(canvas, enemy);
}

// The pictures of the current game, painted at their usual scale and then stretched as a whole.
void draw_body(Canvas& canvas, Creature body) {
  // The body is a copy, so the changes below don't reach the run. Its height is measured first,
  // because they alter what it depends on.
  const float scale = body.size * BODY_SCALE / GROUND_SCALE, above = height_above_ground(body);
  canvas.push();
  canvas.move(body.at);
  canvas.scale(scale);
  body.at = {};
  // Keeps the height above the ground through the stretching: with scale 2 and a height of 20, the
  // lift drops by 10, and the 10 that remain are stretched back to 20.
  body.lift += above / scale - above;
  // The scale already contains the size, so the shadow is divided by it to keep from growing with
  // it.
  body.shadow /= body.size;
  body.size = 1;
  body.base = Clip::idle;  // the legs don't walk on under an attack
  draw_creature(canvas, body);
  canvas.pop();
}

}  // namespace

void draw_creatures(Canvas& canvas, const Scene& scene) {
  // Sorts by the y of the feet, so that whoever stands lower on the screen covers those behind.
  auto stand_at = [&](const Creature& body) {
    canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y});
  };
  // The fallen get neither bar nor rings.
  scene.run.enemies->fallen.each([&](const Creature& body) {
    stand_at(body);
    draw_body(canvas, body);
  });
  scene.run.enemies->alive.each([&](const Enemy& enemy) {
    stand_at(enemy.body);
    draw_signs(canvas, enemy);  // behind it
    draw_body(canvas, enemy.body);
  });
  stand_at(scene.run.player->body);
  draw_body(canvas, scene.run.player->body);
}

}  // namespace older
