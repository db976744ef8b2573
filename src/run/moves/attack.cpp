/*
 * Carries out single attacks for the move functions: each one takes a place and an angle, works
 * out the area hit on the ground, draws the effect somewhat above it and leaves the damage to the
 * strike functions. Shots are launched and handed back, so that the caller can still change their
 * look. Dashes and leaps first search for a place that the player can reach, and only then move
 * the player there.
 */
#include "run/moves/attack.h"

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/events/secrets.h"
#include "run/moves/casts.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/particles.h"

namespace {

constexpr float SPRITE_SPACING = 22;  // pixels along a dash
// A dash asks for at least this much, but protect_by can still cut it: a cooldown of 0.4 s allows
// 0.24 s.
constexpr float MIN_PROTECTION_SECONDS = 0.3f;
// Of the cooldown, so that no move makes the player invulnerable all the time.
constexpr float MAX_PROTECTED_SHARE = 0.6f;

Vec2 chest(const Run& run) {
  return run.player->body.at - Vec2{0, SHOT_HEIGHT / 2};
}

// A dash of 50 pixels gets sprites at 0, 22 and 44.
void show_rush(Run& run, PlayerMove& move, Vec2 from, Vec2 to) {
  const MoveLook& look = look_of(run, move);
  float way = angle(to - from), far = distance(from, to);
  for (float q = 0; q <= far; q += SPRITE_SPACING)
    run.particles->sprite(look.shape == EffectShape::none ? EffectShape::streak : look.shape,
                          look.palette, from + from_angle(way) * q - Vec2{0, 0.6f * SHOT_HEIGHT},
                          {.life = 0.24f, .angle = way});
}

// Bosses can't be dragged.
void drag_along(Run& run, Enemy& enemy, Vec2 by) {
  if (!enemy.boss) shift(run, enemy, by);
}

}  // namespace

void swipe(Run& run, PlayerMove& move, float angle, float radius, float full_angle, float factor) {
  run.particles->slash(chest(run), angle, radius, full_angle, look_of(run, move));
  strike_all(run, sector(run.player->body.at, angle, radius, full_angle), move, factor);
}

void beam(Run& run, PlayerMove& move, float angle, float length, float width, float factor) {
  Vec2 from = run.player->body.at;
  run.particles->beam(from - Vec2{0, SHOT_HEIGHT}, angle, length, width, look_of(run, move));
  shake(run, 1.5f);
  strike_all(run, strip(from, angle, length, width), move, factor, 1);
}

// Unlike a beam it starts from any given place, and it doesn't shake the camera.
void thrust(Run& run, PlayerMove& move, Vec2 from, float angle, float length, float width,
            float factor) {
  strike_all(run, strip(from, angle, length, width), move, factor, 1);
}

int burst(Run& run, PlayerMove& move, Vec2 at, float radius, float factor) {
  Colour colour = colour_of(run, move);
  run.particles->ring(at, 0.3f * radius, radius, colour, 0.28f);
  run.particles->burst(at - Vec2{0, 6}, colour, 8, 130);
  return strike_all(run, disc(at, radius), move, factor);
}

// Changes a copy of the look, so the move keeps its own beam shape.
void show_line(Run& run, PlayerMove& move, Vec2 from, float angle, float length) {
  MoveLook look = look_of(run, move);
  look.beam = EffectShape::streak;
  run.particles->beam(from - Vec2{0, SHOT_HEIGHT}, angle, length, 4, look);
}

void show_place(Run& run, PlayerMove& move, Vec2 at, float radius, float seconds) {
  run.particles->ring(at, radius, 0.35f * radius, colour_of(run, move), seconds, 2);
}

// The factor multiplies the damage that launch has already set. With the default spec a shot flies
// 300 pixels.
Shot& shoot(Run& run, PlayerMove& move, Vec2 from, float angle, const ShotSpec& spec) {
  Vec2 way = from_angle(angle);
  Shot& shot = launch(run, move, from + way * 3, way * spec.speed, spec.life, spec.pierce);
  shot.blow.damage *= spec.factor;
  shot.radius = spec.size;
  return shot;
}

// The cap uses the reduced cooldown: at 1 s the player gets at most 0.6 s, however much the caller
// asks for.
void protect_by(Run& run, const PlayerMove& move, float seconds) {
  protect(run, std::min(seconds, MAX_PROTECTED_SHARE * cooldown_of(run, move)));
}

void dash(Run& run, PlayerMove& move, std::span<const Vec2> points, float width, float factor,
          float drag) {
  // Shared by all legs, so an enemy near a corner of the path isn't hit again by the next leg.
  Struck struck;
  Vec2 at = run.player->body.at;
  float way = run.player->aim;
  for (Vec2 point : points) {
    Vec2 came = walk(run, at, point - at, run.player->body.radius * BODY_SHARE);
    // No progress at all ends the dash. A leg that is merely cut short goes on to the next point
    // from where it stopped.
    if (came == at) break;
    way = angle(came - at);
    show_rush(run, move, at, came);
    light_lanterns(run, strip(at, way, distance(at, came), width), move);
    run.enemies->alive.each([&](Enemy& enemy) {
      float far = distance_to_segment(enemy.body.at, at, came);
      // With a width of 40, an enemy of radius 10 is hit up to 30 pixels from the path.
      if (far > width / 2 + enemy.body.radius) return;
      if (!struck.add(run.enemies->alive.handle(enemy))) return;
      strike(run, enemy, move, factor, from_angle(way));
      if (drag > 0) drag_along(run, enemy, from_angle(way) * drag);
    });
    at = came;
  }
  rush_player(run, at);
  protect_by(run, move, std::max(MIN_PROTECTION_SECONDS, move.numbers[Num::iframes]));
  run.particles->slash(chest(run), way, 34, 2.2f, look_of(run, move));
  shake(run, 3);
}

void leap(Run& run, Vec2 to) {
  Vec2 from = run.player->body.at, by = to - from;
  float radius = run.player->body.radius * BODY_SHARE;
  // Tries the full jump first, then shortens it by a sixteenth at a time. If 160 pixels and 150
  // are blocked, the player lands at 140; at step 0 the player stays in place.
  constexpr int STEPS = 16;
  int step = STEPS;
  // Cliffs can be jumped over, but not the gate of a cave.
  auto can_land = [&](Vec2 at) {
    return !blocked(run, at, radius) && !(is_inside(run) && wall_between(run, from, at));
  };
  while (step > 0 && !can_land(from + by * (float(step) / STEPS))) --step;
  rush_player(run, from + by * (float(step) / STEPS));
}
