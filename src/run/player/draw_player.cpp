/*
 * Draws the player and its partner, each through draw_steered, which gives both the same dark
 * outer rim. Around the player it adds a mark at the foot, a shield bubble and an arrow over the
 * head, choosing a draw order before each layer. Once the run has ended, only the creature itself
 * is left of all this, and while the player is down not even that. The run is only read: colours
 * and flashes are set on copies of the creatures.
 */
#include "run/player/draw_player.h"

#include "kit/colours.h"
#include "run/camera.h"
#include "run/combat/ally.h"
#include "run/draw_order.h"
#include "run/ending.h"
#include "run/enemies/draw_enemies.h"
#include "run/enemies/enemy.h"
#include "run/hud/hud.h"
#include "run/player/damage.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/player/shield.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr Colour LIGHT{1, 0.98f, 0.92f}, OUTER_RIM{0x1b1528};

void draw_steered(Canvas& canvas, const Run& run, Creature body, DrawOrder order) {
  body.outer_rim = OUTER_RIM;
  canvas.place({order});
  draw_standing(canvas, run, body, true);
}

void draw_shield(Canvas& canvas, const Run& run) {
  constexpr double WHOLE_SHIELD = 0.35;  // of the player's full health
  Creature body = seen_player(run);
  // The bubble's strength is the shield relative to 35% of full health: with 200 health, a shield
  // of 35 gives 35 / 70 = 0.5, and from 70 on it stays at 1.
  double left = run.defence->shield / (run.player->health.max() * WHOLE_SHIELD);
  if (left > 0 && !has_ended(run))
    draw_bubble(canvas, body.body(), std::max(body.radius, body.body_height / 2) + 12, body.bob / 6,
                std::min(float(left), 1.f));
}

// A pale disc beneath the foot, which nobody else has. It lies above the crowd, as the player does,
// and reddens after a hit, so that the creature itself keeps its colours.
void draw_foot_mark(Canvas& canvas, const Run& run, const Creature& body) {
  constexpr Vec2 AROUND[] = {{-1, 0}, {0, -1}, {1, 0}, {0, 1}};
  Vec2 foot = on_pixels(run, canvas, body.at);
  float radius = body.shadow + 5 * GROUND_SCALE;
  // Four dark rings, each shifted by one ground pixel, form the outline. They come first so that
  // the pale ring at the end covers their middle.
  for (Vec2 aside : AROUND)
    draw_ripple(canvas, foot + aside * GROUND_SCALE, radius, OUTER_RIM.alpha(0.5f), Ripple::whole);
  constexpr Colour HURT{0xff3048, 0.9f};
  // At hit_t 0.1 this is 0.25, still mostly red; from 0.4 on the mark is pale. Before the first
  // hit it counts as healed, whatever hit_t says.
  const float healed = run.hud->hit_count > 0 ? std::min(1.f, run.hud->hit_t / 0.4f) : 1;
  draw_pool(canvas, foot, radius, mix(HURT, LIGHT.alpha(0.35f), healed));
  draw_ripple(canvas, foot, radius, LIGHT, Ripple::whole);
}

// An arrow above the head, as large as the crowd.
void draw_arrow_above(Canvas& canvas, const Run& run, const Creature& body) {
  constexpr float CROWD_RADIUS = 220, PIXEL = GROUND_SCALE;
  constexpr int MIN_CROWD = 3, MAX_ROWS = 6;  // enemies; rows of pixels
  int crowd = 0;
  run.enemies->alive.each(
      [&](const Enemy& enemy) { crowd += distance(enemy.body.at, body.at) < CROWD_RADIUS; });
  if (crowd < MIN_CROWD) return;
  const Vec2 tip = on_pixels(run, canvas, body.head(7 + 2 * std::sin(5 * body.bob)));
  auto draw = [&](float wider, Colour colour) {
    // One row per enemy, up to six. Rows widen upwards from the tip, so three enemies give widths
    // of 1, 3 and 5 pixels and the arrow points down.
    for (int row = 0; row < std::min(crowd, MAX_ROWS); ++row) {
      const float half = (0.5f + float(row)) * PIXEL, top = tip.y - float(row + 1) * PIXEL;
      canvas.box(Rect{tip.x - half, top, 2 * half, PIXEL}.grown(wider), colour);
    }
  };
  // The dark shape is a pixel larger on every side and must come first, or it would cover the gold
  // one.
  draw(PIXEL, OUTER_RIM);
  draw(0, GOLD);
}

}  // namespace

void draw_player(Canvas& canvas, const Run& run) {
  if (is_down(run)) return;
  Creature body = seen_player(run);
  body.flash *= HIT_FLASH;
  body.rim = LIGHT;
  canvas.place({ORDER_PLAYER});
  if (!has_ended(run)) draw_foot_mark(canvas, run, body);
  draw_steered(canvas, run, body, ORDER_PLAYER);
  canvas.place({ORDER_SHIELD});
  draw_shield(canvas, run);
  canvas.place({ORDER_AIM});
  if (!has_ended(run)) draw_arrow_above(canvas, run, body);
}

void draw_partner(Canvas& canvas, const Run& run) {
  if (!run.partner || has_ended(run) || is_inside(run)) return;
  Creature body = run.partner->body;
  body.rim = FRIEND_RIM;
  draw_steered(canvas, run, body, ORDER_PARTNER);
}

float opacity_near_player(const Run& run, Vec2 at, float least) {
  const Creature& body = run.player->body;
  // Measured in body heights: half a height away gives 0.5, a whole one or more gives 1.
  return std::clamp(distance(at, body.body()) / body.body_height, least, 1.f);
}
