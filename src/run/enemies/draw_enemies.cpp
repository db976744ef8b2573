#include "run/enemies/draw_enemies.h"

#include "kit/colours.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/layers.h"
#include "stage/tiles.h"
#include "stage/world.h"

namespace {

constexpr Colour BAR{0xff6b7a}, DARK{0.04f, 0.05f, 0.1f, 0.85f}, BOSS_RIM{0xff4d4d},
    GOLDEN_RIM{0xffd140}, SHIELDED{0x7fd4ff};
// The dark line sets the ring off for eyes to which red is as bright as grass.
constexpr Colour FOE_RING{1, 0.2f, 0.27f, 0.85f}, FOE_RING_EDGE{0x2a0a18, 0.6f};

// Numbers of hurt enemies in sight: from the first on their health bars fade, from the second on
// only those of strong ones are left.
constexpr float BARS_FADE_FROM = 8, BARS_GONE_FROM = 16;

float widest(const Creature& body) {
  return std::max(body.radius, body.body_height / 2);
}

// On the pixel grid of the ground, with a dark frame, to be readable over any creature. Those of
// bosses don't run behind the clock; the bar above the moves tells the same.
void draw_health_bar(Canvas& canvas, const Run& run, const Enemy& enemy, float opacity) {
  constexpr float CLOCK_BOTTOM = 110;  // units from the upper edge, with the notes below it
  float share = float(enemy.health.share());
  if (opacity <= 0 || (!enemy.boss && share >= 1)) return;
  constexpr float PIXEL = GROUND_SCALE;
  float wide = PIXEL * (enemy.boss ? 40 : 11), high = PIXEL * (enemy.boss ? 3 : 1);
  Vec2 at = on_ground_pixel(enemy.head(enemy.boss ? 14 : 12) - Vec2{wide / 2, 0});
  if (enemy.boss && on_screen(run, at).y < CLOCK_BOTTOM) return;
  canvas.box(Rect{at.x, at.y, wide, high}.grown(PIXEL), DARK.faded(opacity));
  canvas.box({at.x, at.y, std::max(PIXEL, wide * share), high},
             (enemy.boss ? colour_of_boss_bar(run) : BAR).faded(opacity));
}

// Makes thieves visible from afar.
void draw_treasure(Canvas& canvas, const Enemy& thief, float time) {
  const Creature& body = thief.body;
  float beat = 0.5f + 0.5f * std::sin(6 * time + body.bob), radius = widest(body) + 6;
  for (int i = 0; i < 4; ++i) {
    float k = float(i) / 3;
    draw_pixel_disc(canvas, body.body(), radius * (1.9f - 0.9f * k) + 4 * beat,
                    GOLD.alpha(0.05f + 0.05f * k + 0.04f * beat));
  }
  draw_pixel_ring(canvas, body.body(), radius, GOLD.alpha(0.6f));
  for (int i = 0; i < 5; ++i) {
    float a = 1.6f * time + TAU * float(i) / 5,
          far = radius + 6 + 5 * std::sin(4 * time + float(i));
    constexpr float PIXEL = GROUND_SCALE;
    Vec2 at = on_ground_pixel(body.body() + Vec2{std::cos(a), 0.8f * std::sin(a)} * far);
    canvas.box({at.x - PIXEL, at.y, 3 * PIXEL, PIXEL}, GOLD);
    canvas.box({at.x, at.y - PIXEL, PIXEL, 3 * PIXEL}, GOLD);
  }
}

// A symbol for what a supporting enemy does, as ground pixels.
struct Sign {
  Behaviour behaviour;
  Colour colour;
  std::array<std::string_view, 5> rows;
};
constexpr Sign SIGNS[] = {
    {Behaviour::healer, GREEN, {"..#..", "..#..", "#####", "..#..", "..#.."}},
    {Behaviour::shielder, Colour(0x7fc8ff), {"#####", "#...#", "#...#", ".#.#.", "..#.."}},
    {Behaviour::summoner, VIOLET, {"..#..", ".###.", "#####", ".###.", "..#.."}},
};

void draw_sign(Canvas& canvas, Vec2 middle, const Sign& sign) {
  constexpr float PIXEL = GROUND_SCALE;
  Vec2 corner = on_ground_pixel(middle - Vec2{2.5f, 2.5f} * PIXEL);
  auto each_pixel = [&](float wider, Colour colour) {
    for (size_t y = 0; y < 5; ++y)
      for (size_t x = 0; x < 5; ++x)
        if (sign.rows[y][x] == '#')
          canvas.box(
              Rect{corner.x + float(x) * PIXEL, corner.y + float(y) * PIXEL, PIXEL, PIXEL}.grown(
                  wider),
              colour);
  };
  each_pixel(PIXEL, Colour(0x0b1424));
  each_pixel(0, sign.colour);
}

void draw_role(Canvas& canvas, const Enemy& enemy) {
  for (const Sign& sign : SIGNS)
    if (sign.behaviour == enemy.def.behaviour)
      draw_sign(canvas, enemy.head(enemy.boss ? 30 : 24), sign);
}

bool is_strong_enemy(const Enemy& enemy) {
  return enemy.boss || enemy.golden || enemy.role == EnemyRole::elite ||
         enemy.role == EnemyRole::event;
}

Colour shield_rim(const Enemy& enemy) {
  constexpr float BLINK_SECONDS = 0.9f;  // before it ends
  bool ending = enemy.shield.seconds > 0 && enemy.shield.seconds < BLINK_SECONDS;
  return SHIELDED.faded(ending ? 0.4f + 0.6f * std::abs(std::sin(9 * enemy.shield.seconds)) : 1);
}

// The coloured outline that marks special enemies without hiding others.
void outline(Creature& body, const Enemy& enemy) {
  if (enemy.boss || enemy.role == EnemyRole::event)
    body.rim = BOSS_RIM, body.rim_part = RimPart::outside;
  else if (enemy.shield.left > 0)
    body.rim = shield_rim(enemy), body.rim_part = RimPart::lit;
  else if (enemy.golden)
    body.rim = GOLDEN_RIM;
}

// Draws it in front of creatures whose feet are up to `depth_offset` pixels lower.
void draw_body(Canvas& canvas, const Run& run, Creature body, float opacity,
               float depth_offset = 0) {
  canvas.place({ORDER_WORLD, LAYER_WORLD, body.at.y + depth_offset});
  body.tint.a *= opacity;
  draw_standing(canvas, run, body);
}

// The red ring at the feet that tells foes from friends and from what only lives here.
void draw_foe_mark(Canvas& canvas, const Run& run, const Enemy& enemy) {
  const Creature& body = enemy.body;
  canvas.place({ORDER_WORLD, LAYER_MARKS});
  // A little to the front, where broad feet don't hide it.
  const Vec2 foot = on_pixels(run, canvas, body.at) + Vec2{0, 1.5f * GROUND_SCALE};
  const float radius = body.shadow + 2 * GROUND_SCALE,
              opacity = 1 - enemy.appear_t / Enemy::APPEARANCE_SECONDS;
  draw_ripple(canvas, foot, radius + GROUND_SCALE, FOE_RING_EDGE.faded(opacity), Ripple::whole);
  // In front, too, where the wider ring of a small creature is no higher than the red one.
  draw_ripple(canvas, foot + Vec2{0, GROUND_SCALE}, radius, FOE_RING_EDGE.faded(opacity),
              Ripple::whole);
  draw_ripple(canvas, foot, radius, FOE_RING.faded(opacity), Ripple::whole);
}

// Lets the player stand out: those who crowd around it are darker and a little transparent, and so
// is any wild one of its own species.
Colour in_shade(const Run& run, const Enemy& enemy, Colour tint) {
  constexpr Colour SHADE{0.6f, 0.58f, 0.7f, 0.75f};
  constexpr float NEAR = 30, FAR = 75;  // world pixels
  const Creature& player = run.player->body;
  float far = distance(enemy.body.at, player.at);
  float shade = std::clamp((FAR - far) / (FAR - NEAR), 0.f, 1.f);
  if (enemy.def.species == player.species) shade = 1;
  return mix(tint, {tint.r * SHADE.r, tint.g * SHADE.g, tint.b * SHADE.b, tint.a * SHADE.a}, shade);
}

void draw_with_bars(Canvas& canvas, const Run& run, const Enemy& enemy, float bars) {
  draw_foe_mark(canvas, run, enemy);
  Creature body = enemy.body;
  outline(body, enemy);
  body.tint = in_shade(run, enemy, tint_of(enemy).alpha(body.tint.a));
  if (enemy.mind.act != Mind::burns_fuse) body.flash *= HIT_FLASH;
  constexpr float BOSS_DEPTH_OFFSET = 90;
  draw_body(canvas, run, body, 1 - enemy.appear_t / Enemy::APPEARANCE_SECONDS,
            enemy.boss ? BOSS_DEPTH_OFFSET : 0);
  canvas.place(enemy.boss ? Place{ORDER_DANGER}
                          : Place{ORDER_WORLD, LAYER_EFFECTS, enemy.body.at.y});
  if (enemy.def.behaviour == Behaviour::thief) draw_treasure(canvas, enemy, run.world->time());
  draw_health_bar(canvas, run, enemy, is_strong_enemy(enemy) ? 1 : bars);
  draw_role(canvas, enemy);
}

}  // namespace

Colour colour_of_boss_bar(const Run& run) {
  constexpr Colour INSIDE{0xb06bff}, OUTSIDE{0xff5a4a};
  return is_inside(run) ? INSIDE : OUTSIDE;
}

void draw_enemies(Canvas& canvas, const Run& run) {
  Rect seen = in_sight(run).grown(120);
  int hurt = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.health.share() < 1 && seen.has(enemy.body.at)) ++hurt;
  });
  float bars =
      std::clamp((BARS_GONE_FROM - float(hurt)) / (BARS_GONE_FROM - BARS_FADE_FROM), 0.f, 1.f);

  constexpr float FALLEN_OPACITY = 0.55f;  // to tell them from the living at once
  run.enemies->fallen.each([&](Creature body) {
    body.flash *= HIT_FLASH;
    draw_body(canvas, run, body, FALLEN_OPACITY);
  });
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (seen.has(enemy.body.at)) draw_with_bars(canvas, run, enemy, bars);
  });
}
