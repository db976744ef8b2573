#include "run/combat/warning.h"

#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/draw_order.h"
#include "run/enemies/brain.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/layers.h"
#include "stage/particles.h"
#include "stage/tiles.h"

namespace {

constexpr float RADIUS_SHARE = 0.6f;     // of a body's radius that counts as a hit
constexpr float SHAKING_RADIUS = 60;     // pixels; larger blasts shake the ground
constexpr float VERTICAL_FACTOR = 0.8f;  // discs, seen at a slant
// Everything that hits the player has the same red edge, visible in every biome and crowd.
constexpr Colour DANGER{0xff4058};

// With the red edge, because the player's own beams can have the same colour.
Tones tones_of_strike(const Warning& w) {
  Tones tones = tones_of(w.colour);
  if (w.ally_damage <= 0) tones[Tone::dark] = tones[Tone::middle] = DANGER;
  return tones;
}

void show_strike(Run& run, const Warning& w) {
  const Area& area = w.area;
  if (area.shape == Area::strip) {
    run.particles->beam(area.at, area.angle, area.reach, area.width, tones_of_strike(w));
  } else if (w.pillar) {
    run.particles->beam(area.at, -PI / 2, 420, 1.1f * area.reach, w.colour);
    run.particles->ring(area.at, 4, 1.3f * area.reach, Colour(0xfff3c8), 0.4f);
    play(Sfx::judge);
    shake(run, 3);
  } else {
    run.particles->ring(area.at, 4, area.reach, w.colour, 0.35f);
    if (area.reach > SHAKING_RADIUS) shake(run, 4);
  }
}

void strike_enemies(Run& run, const Warning& w) {
  run.enemies->alive.each([&](Enemy& enemy) {
    if (enemy.is_judge() || !w.area.has(enemy.body.at, RADIUS_SHARE * enemy.body.radius)) return;
    hurt_enemy(run, enemy,
               {.amount = w.ally_damage,
                .colour = w.colour,
                .way = enemy.body.at - w.area.at,
                .push = 140,
                .by_ally = true});
  });
}

bool is_on_player(const Run& run, const Warning& w) {
  const Creature& body = run.player->body;
  return w.area.has(body.at, RADIUS_SHARE * body.radius);
}

void strike_player(Run& run, const Warning& w) {
  if (has_ended(run) || !is_on_player(run, w)) return;
  Harm harm = w.harm;
  harm.ignores_invulnerability =
      true;  // not even a revive protects: there was time to leave the area
  hurt_player(run, harm);
  if (w.slow_seconds > 0) hold_player(run, Hold::slow, w.slow_seconds);
}

// Half the width of a squashed disc at height `y`, in whole ground pixels.
float half_width(float radius, float y) {
  float part = 1 - (y * y) / (radius * radius * VERTICAL_FACTOR * VERTICAL_FACTOR);
  return part > 0 ? GROUND_SCALE * std::round(radius * std::sqrt(part) / GROUND_SCALE) : 0;
}

void fill_disc(Canvas& canvas, float radius, Colour colour) {
  for (float y = GROUND_SCALE / 2; y < radius * VERTICAL_FACTOR; y += GROUND_SCALE) {
    float half = half_width(radius, y);
    for (float top : {y, -y})
      canvas.box({-half, top - GROUND_SCALE / 2, 2 * half, GROUND_SCALE}, colour);
  }
}

// Draws the edge pixels of each row of the disc.
void edge_disc(Canvas& canvas, float radius, Colour colour) {
  for (float y = GROUND_SCALE / 2; y < radius * VERTICAL_FACTOR; y += GROUND_SCALE) {
    float half = half_width(radius, y), next = half_width(radius, y + GROUND_SCALE);
    float wide = std::max(GROUND_SCALE, half - next);
    for (float top : {y, -y})
      for (float left : {-half, half - wide})
        canvas.box({left, top - GROUND_SCALE / 2, wide, GROUND_SCALE}, colour);
  }
}

void strike_place(Run& run, const Warning& w) {
  show_strike(run, w);
  if (w.ally_damage > 0)
    strike_enemies(run, w);
  else
    strike_player(run, w);
}

// An exclamation mark for attacks without a visible attacker.
void draw_sign(Canvas& canvas, const Warning& w) {
  constexpr Colour YELLOW{0xffe14d}, DARK{0x2a2118};
  float size = 12 + 3 * std::sin(12 * w.age);
  auto triangle = [&](float r, Colour colour) {
    canvas.triangle(w.area.at + Vec2{0, -r}, w.area.at + Vec2{r, 0.8f * r},
                    w.area.at + Vec2{-r, 0.8f * r}, colour);
  };
  triangle(size + 5, DARK);
  triangle(size, YELLOW);
  canvas.box({w.area.at.x - 1.5f, w.area.at.y - 0.4f * size, 3, 0.6f * size}, DARK);
  canvas.box({w.area.at.x - 1.5f, w.area.at.y + 0.4f * size, 3, 3}, DARK);
}

void fill(Canvas& canvas, const Warning& w) {
  float part = std::clamp(w.age / std::max(0.01f, w.delay), 0.f, 1.f);
  Colour colour = w.ally_damage > 0 ? w.colour : mix(w.colour, DANGER, 0.75f);
  // What fills up is pale, because to many eyes red is as bright as grass.
  const Colour inside = colour.alpha(0.16f + 0.14f * part),
               filled = mix(colour, Colour(), 0.85f).alpha(0.3f);
  float reach = w.area.reach, half = w.area.width / 2;
  if (w.area.shape == Area::disc) {
    fill_disc(canvas, reach, inside);
    return fill_disc(canvas, reach * part, filled);
  }
  canvas.box({0, -half, reach, 2 * half}, inside);
  canvas.box({0, -half, reach * part, 2 * half}, filled);
}

void edge(Canvas& canvas, const Area& area, float wider, Colour colour) {
  if (area.shape == Area::disc) return edge_disc(canvas, area.reach + wider, colour);
  float half = area.width / 2 + wider;
  for (float side : {-half, half - GROUND_SCALE})
    canvas.box({0, side, area.reach, GROUND_SCALE}, colour);
}

// Clear where the player stands inside; the others are paler, because many of them would hide the
// fight behind a tangle of lines.
void draw_edge(Canvas& canvas, const Run& run, const Warning& w) {
  constexpr Colour DARK{0x2a0a18, 0.6f};
  if (w.ally_damage > 0) return edge(canvas, w.area, 0, w.colour.alpha(0.75f));
  float opacity = is_on_player(run, w) ? 1 : 0.55f;
  edge(canvas, w.area, GROUND_SCALE, DARK.faded(opacity));
  edge(canvas, w.area, 0, DANGER.faded(opacity));
}

}  // namespace

Warning& warn(Run& run, const Warning& warning) {
  return run.warnings->all.add(warning);
}

void drop_all_warnings(Run& run) {
  run.warnings->all.clear();
}

void update_warnings(Run& run, float dt) {
  run.warnings->all.each([&](Warning& w) {
    const Enemy* attacker = run.enemies->alive.get(w.attacker);
    if (!attacker || !is_held_up(*attacker)) w.age += dt;
    if (w.age < w.delay) return;
    if (!w.mark_only) strike_place(run, w);
    run.warnings->all.remove(w);
  });
}

void draw_warnings(Canvas& canvas, const Run& run) {
  run.warnings->all.each([&](const Warning& w) {
    canvas.push();
    canvas.move(on_ground_pixel(w.area.at));
    if (w.area.shape == Area::strip) canvas.turn(w.area.angle);
    canvas.place({ORDER_WORLD, LAYER_MARKS});
    fill(canvas, w);
    if (w.ally_damage <= 0) canvas.place({ORDER_DANGER});
    draw_edge(canvas, run, w);
    canvas.pop();
    if (w.mark_only) draw_sign(canvas, w);
  });
}
