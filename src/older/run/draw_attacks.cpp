// Draws projectiles, fields on the ground, and warnings.

#include "older/run/draw.h"
#include "older/run/flat_shapes.h"
#include "older/run/scene.h"
#include "run/combat/fields.h"
#include "run/combat/orbit.h"
#include "run/combat/shots.h"
#include "run/combat/warning.h"
#include "run/draw_order.h"
#include "run/enemies/enemy_shots.h"
#include "run/player/moves.h"
#include "stage/layers.h"
#include "stage/particles.h"

namespace older {

namespace {

// ---- What flies: a ball over its shadow.

void draw_ball(Canvas& canvas, Vec2 at, float radius, Colour colour) {
  // The shadow stays at the true place on the ground, while the ball is lifted above it by
  // SHOT_HEIGHT.
  draw_smooth_shadow(canvas, at, 0.9f * radius);
  const Vec2 middle = at - Vec2{0, SHOT_HEIGHT};
  canvas.disc(middle, 1.4f * radius, colour.alpha(0.35f));
  canvas.disc(middle, radius, colour);
  canvas.disc(middle, 0.5f * radius, Colour().alpha(0.9f));
}

// Uses fixed sizes, whereas draw_ball scales all its parts by the radius it is given.
void draw_enemy_shot(Canvas& canvas, const EnemyShot& shot) {
  const Colour colour = colour_of(shot.type);
  draw_smooth_shadow(canvas, shot.at, 6);
  const Vec2 middle = shot.at - Vec2{0, SHOT_HEIGHT};
  canvas.disc(middle, 8, colour.alpha(0.35f));
  canvas.disc(middle, 5, colour);
  canvas.disc(middle - Vec2{1, 1}, 2, Colour().alpha(0.85f));
}

// ---- What moves leave behind. `time` moves it, also while the run stands still.

constexpr float MARK_SLANT = 0.62f;  // height of its width

// It fades in at `speed` a second, and out in its last half second.
float opacity_of(const MoveField& field, float speed) {
  // The smaller of the two ramps wins. With speed 6 and a life of 3 seconds, age 0.1 gives 0.6 and
  // age 2.75 gives 0.5; past its life the clamp holds it at 0.
  return std::clamp(std::min(2 * (field.life - field.age), speed * field.age), 0.f, 1.f);
}

void draw_patch(Canvas& canvas, const MoveField& patch, Colour colour) {
  const float opacity = opacity_of(patch, 6);
  draw_lying(canvas, patch.at, MARK_SLANT, [&] {
    canvas.disc({}, patch.radius, colour.alpha(0.32f * opacity));
    canvas.ring({}, 0.8f * patch.radius, 1.5f, colour.alpha(0.5f * opacity));
  });
}

void draw_mine(Canvas& canvas, const MoveField& mine, Colour colour, float time) {
  // It blinks only once armed, about every 0.8 seconds. Its x shifts the wave, so mines at
  // different places don't blink in step.
  const bool blinks = mine.age >= mine.armed_after && std::sin(8 * time + mine.at.x) > 0.3f;
  const float opacity = blinks ? 1 : 0.7f;
  draw_lying(canvas, mine.at, MARK_SLANT,
             [&] { canvas.disc({}, 0.45f * mine.radius, colour.alpha(0.18f)); });
  const Vec2 middle = mine.at - Vec2{0, 4};
  canvas.disc(middle, 6, colour.alpha(opacity));
  canvas.disc(middle, 2.5f, Colour().alpha(opacity));
}

void draw_meteor(Canvas& canvas, const MoveField& rock, Colour colour) {
  // Goes from 0 to 1 during the fall and stays at 1 after it; shadow and rock both follow it.
  const float fallen = std::clamp(rock.age / rock.fall_seconds, 0.f, 1.f);
  draw_lying(canvas, rock.at, 0.6f, [&] {
    // The shadow grows from 30% of the radius to all of it and darkens from 0.2 to 0.5, while the
    // ring shows the full radius from the start.
    canvas.disc({}, rock.radius * (0.3f + 0.7f * fallen), {0, 0, 0, 0.2f + 0.3f * fallen});
    canvas.ring({}, rock.radius, 1.5f, colour.alpha(0.6f));
  });
  // Until its age rises above 0 there is just the mark on the ground, no rock.
  if (rock.age <= 0) return;
  // It comes down slantwise from the upper right: halfway it is 20 pixels to the right and 91
  // above, at the end 6 above the spot.
  const Vec2 middle = rock.at + Vec2{40 * (1 - fallen), -170 * (1 - fallen) - 6};
  canvas.disc(middle, 14, colour.alpha(0.4f));
  canvas.disc(middle, 9, colour);
  canvas.disc(middle, 4, Colour().alpha(0.9f));
}

void draw_turret(Canvas& canvas, const MoveField& turret, Colour colour, float time) {
  const float opacity = opacity_of(turret, 5);
  // Sways by 2 pixels up and down. While recoil_t runs it sits 2 pixels higher, since y grows
  // downwards.
  const float bobs = 2 * std::sin(4 * time + turret.at.x) - (turret.recoil_t > 0 ? 2 : 0);
  draw_smooth_shadow(canvas, turret.at, 11);
  const Vec2 middle = turret.at + Vec2{0, bobs - 16};
  canvas.disc(middle, 12, colour.alpha(0.35f * opacity));
  canvas.disc(middle, 8, colour.alpha(opacity));
  canvas.disc(middle, 3.5f, Colour().alpha(opacity));
}

void draw_field(Canvas& canvas, const MoveField& field, float time) {
  const Colour colour = colour_of(row_of(field.move->id).type);
  // Set anew for every field, because a turret drawn before this one has left the canvas in
  // another layer.
  canvas.place({ORDER_WORLD, LAYER_MARKS});
  switch (field.kind) {
    case FieldKind::mine:
      return draw_mine(canvas, field, colour, time);
    case FieldKind::meteor:
      return draw_meteor(canvas, field, colour);
    case FieldKind::turret:
      // A turret stands upright, so it is sorted by its y among the creatures and props instead of
      // lying with the marks.
      canvas.place({ORDER_WORLD, LAYER_WORLD, field.at.y});
      return draw_turret(canvas, field, colour, time);
    default:
      return draw_patch(canvas, field, colour);
  }
}

// ---- Warnings fill up until they strike.

void draw_disc(Canvas& canvas, const Warning& warning, float filled) {
  const Colour colour = warning.colour;
  const float reach = warning.area.reach;
  // Flattens the circle as seen from a slant. It needs no undoing here, because draw_warning pops
  // the canvas afterwards.
  canvas.scale({1, 0.8f});
  canvas.disc({}, reach, colour.alpha(0.16f + 0.22f * filled));
  canvas.ring({}, reach, 2, colour.alpha(0.75f));
  // The inner disc grows to the edge: at half the delay it reaches half as far, and it meets the
  // ring when the delay is over.
  canvas.disc({}, reach * filled, colour.alpha(0.3f));
}

void draw_strip(Canvas& canvas, const Warning& warning, float filled) {
  const Colour colour = warning.colour;
  const float half = warning.area.width / 2, length = warning.area.reach;
  // After the turn the strip runs along the x axis, from the warning's place at 0 to its full
  // length, with half its width on either side.
  canvas.turn(warning.area.angle);
  canvas.box({0, -half, length, 2 * half}, colour.alpha(0.16f + 0.22f * filled));
  for (float side : {-half, half}) canvas.line({0, side}, {length, side}, 2, colour.alpha(0.75f));
  canvas.box({0, -half, length * filled, 2 * half}, colour.alpha(0.3f));
}

void draw_warning(Canvas& canvas, const Warning& warning) {
  // With a delay of 0.8 seconds, age 0.2 gives 0.25. The lower bound of 0.01 keeps a delay of zero
  // from dividing by zero.
  const float filled = std::clamp(warning.age / std::max(0.01f, warning.delay), 0.f, 1.f);
  canvas.push();
  // Both shapes draw around the origin, so the move has to come before them, and the push and pop
  // keep it from shifting the next warning.
  canvas.move(warning.area.at);
  (warning.area.shape == Area::strip ? draw_strip : draw_disc)(canvas, warning, filled);
  canvas.pop();
}

}  // namespace

void draw_marks(Canvas& canvas, const Scene& scene) {
  canvas.place({ORDER_WORLD, LAYER_MARKS});
  // Warnings don't place the canvas themselves and rely on the layer set above, so they come
  // before the fields, which may change it.
  scene.run.warnings->all.each([&](const Warning& warning) { draw_warning(canvas, warning); });
  scene.run.fields->all.each(
      [&](const MoveField& field) { draw_field(canvas, field, scene.looks_t); });
}

void draw_shots(Canvas& canvas, const Scene& scene) {
  // Neither kind of ball places the canvas, so shots and satellites land in whatever layer the
  // caller has set; draw_world sets the effects layer.
  scene.run.shots->flying.each(
      [&](const Shot& shot) { draw_ball(canvas, shot.at, shot.radius, shot.blow.colour); });
  scene.run.orbit->satellites.each([&](const Satellite& orb) {
    draw_ball(canvas, orb.at, orb.size, colour_of(row_of(orb.move->id).type));
  });
  scene.run.enemy_shots->flying.each([&](const EnemyShot& shot) { draw_enemy_shot(canvas, shot); });
}

}  // namespace older
