// Patterns of beams, thrusts and swipes around the player.

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/moves/casts.h"
#include "run/moves/patterns.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

float width_of(const Run& run, const Cast& c) {
  return number(run, *c.move, Num::width);
}

// The aim is fixed at the cast, but the line starts where the player is when it is shown.
void announce_line(Run& run, const Cast& c, float after, float aim, float length) {
  later(run, after, [=](Run& then) { show_line(then, *c.move, player_at(then), aim, length); });
}

// A line attack drawn as a single cut.
void cut(Run& run, const Cast& c, Vec2 from, float aim, float length, float width, float factor,
         EffectShape shape, float shown_width) {
  // The shape is changed on a copy of the look. `shown_width` only affects the drawing, and
  // `width` is what the thrust hits with, so a thin cut can hit more broadly than it looks.
  MoveLook look = look_of(run, *c.move);
  look.beam = shape;
  run.particles->beam(from - Vec2{0, SHOT_HEIGHT}, aim, length, shown_width, look);
  thrust(run, *c.move, from, aim, length, width, factor);
}

void charged_ray(Run& run, const Cast& c) {
  // Three warnings, then the ray 0.26 seconds after the last. They share aim and length with the
  // ray, which keeps the direction of the cast even if the player turns.
  for (float after : {0.05f, 0.27f, 0.49f}) announce_line(run, c, after, c.aim, c.radius);
  later(run, 0.75f, [c](Run& then) { beam(then, *c.move, c.aim, c.radius, width_of(then, c)); });
}

void three_rays(Run& run, const Cast& c) {
  for (float aside : {0.f, -0.5f, 0.5f}) {
    // Each of the three directions is shown twice before its ray fires at 0.6 seconds.
    for (float after : {0.05f, 0.3f}) announce_line(run, c, after, c.aim + aside, c.radius);
    later(run, 0.6f, [=](Run& then) {
      beam(then, *c.move, c.aim + aside, c.radius, 0.7f * width_of(then, c), 0.55f);
    });
  }
}

void sweeping_ray(Run& run, const Cast& c) {
  // The ring shrinks for 0.5 seconds, just until the first ray fires.
  run.particles->ring(c.from, 40, 8, colour_of(run, *c.move), 0.5f);
  float side = run.rng.chance(0.5f) ? 1.f : -1.f;
  for (int i = 0; i < 7; ++i)
    later(run, 0.5f + 0.07f * float(i), [=](Run& then) {
      // Seven rays in steps of 0.25 radians, from -0.75 to 0.75 or the other way round, depending
      // on `side`. The last one fires at 0.92 seconds.
      float aside = side * (1.5f * float(i) / 6 - 0.75f);
      beam(then, *c.move, c.aim + aside, c.radius, 0.55f * width_of(then, c), 0.45f);
    });
}

void following_ray(Run& run, const Cast& c) {
  in_turn(run, 5, 0.13f, [c](Run& then, int) {
    // Aims anew for each of the five rays, from where the player is by then. With no enemy within
    // the radius it follows the player's own aim.
    const Enemy* enemy = nearest(then, player_at(then), c.radius);
    float aim = enemy ? angle(enemy->body.at - player_at(then)) : then.player->aim;
    beam(then, *c.move, aim, c.radius, 0.6f * width_of(then, c), 0.35f);
  });
}

void cross_of_rays(Run& run, const Cast& c) {
  for (int i = 0; i < 4; ++i) {
    // Quarter turns from the aim, so one of the four rays goes the way the player was facing.
    float aim = c.aim + PI / 2 * float(i);
    announce_line(run, c, 0.05f, aim, 0.85f * c.radius);
    later(run, 0.45f, [=](Run& then) {
      beam(then, *c.move, aim, 0.85f * c.radius, 0.8f * width_of(then, c), 0.6f);
    });
  }
}

void rooted_ray(Run& run, const Cast& c) {
  constexpr float ROOT_SECONDS = 0.7f;
  constexpr float MAX_ROOTED_SHARE = 0.35f;  // of the cooldown, or the player could never walk
  beam(run, *c.move, c.aim, c.radius, width_of(run, c));
  // A cooldown of 1 second roots for 0.35. From 2 seconds upwards, the full 0.7 applies.
  hold_player(run, Hold::root,
              std::min(ROOT_SECONDS, MAX_ROOTED_SHARE * cooldown_of(run, *c.move)));
  shake(run, 6);
}

void long_thrust(Run& run, const Cast& c) {
  cut(run, c, c.from, c.aim, c.radius, 22, 1, EffectShape::blade, 22);
  shake(run, 2);
}

void crossed_cuts(Run& run, const Cast& c) {
  Vec2 middle = c.ahead(70);
  // Each cut starts 75 before the middle and is 150 long, so both are halved where they cross, 70
  // ahead of the player. The two directions are 1.56 radians apart, nearly a right angle.
  for (float aside : {0.78f, -0.78f})
    cut(run, c, middle - from_angle(c.aim + aside) * 75, c.aim + aside, 150, 18, 1,
        EffectShape::blade, 10);
  run.particles->sprite(EffectShape::xmark, look_of(run, *c.move).palette,
                        middle - Vec2{0, SHOT_HEIGHT}, {.life = 0.3f, .scale = 2.4f});
}

void three_jabs(Run& run, const Cast& c) {
  in_turn(run, 3, 0.1f, [c](Run& then, int) {
    // Uses the player's present aim and position, so the jabs can be steered during the attack.
    cut(then, c, player_at(then), then.player->aim, c.radius, 16, 0.5f, EffectShape::dart, 8);
  });
}

void three_claws(Run& run, const Cast& c) {
  in_turn(run, 3, 0.06f, [c](Run& then, int i) {
    // Gives -0.35, 0 and 0.35, from one side to the other.
    float aside = 0.35f * float(i - 1);
    cut(then, c, player_at(then), then.player->aim + aside, c.radius, 12, 0.7f, EffectShape::blade,
        8);
  });
}

void flurry(Run& run, const Cast& c) {
  in_turn(run, 3, 0.11f, [c](Run& then, int i) {
    // One entry for each step, so the number of steps must not exceed three. A swipe covers 0.7 to
    // either side of its angle, so an enemy straight ahead is within all three, for 3 * 0.55 =
    // 1.65 in total.
    constexpr float ANGLES[] = {-0.55f, 0.55f, 0};
    swipe(then, *c.move, c.aim + ANGLES[i], c.radius, 1.4f, 0.55f);
  });
}

void double_smash(Run& run, const Cast& c) {
  swipe(run, *c.move, c.aim, c.radius, c.arc, 0.5f);
  later(run, 0.3f, [c](Run& then) {
    // The second blow has full strength, reaches 10 further and follows the player's aim by then,
    // whereas the first kept to the cast's.
    swipe(then, *c.move, then.player->aim, c.radius + 10, c.arc);
    shake(then, 5);
  });
}

// Four lashes make a full turn.
void whirl(Run& run, const Cast& c) {
  in_turn(run, 4, 0.09f, [c](Run& then, int i) {
    // Step and arc are both 1.6, so the lashes join without a gap: 4 * 1.6 = 6.4, slightly more
    // than TAU. Changing one means changing the other.
    swipe(then, *c.move, c.aim + 1.6f * float(i), c.radius, 1.6f, 0.5f);
  });
}

void maul(Run& run, const Cast& c) {
  swipe(run, *c.move, c.aim, c.radius, c.arc, 0.9f);
  later(run, 0.1f, [c](Run& then) {
    // The wave goes on past the swipe, to 1.7 times its radius, so it also reaches enemies that
    // the swipe could not: up to 102 for a radius of 60.
    add_wave(
        then, *c.move,
        {.from = 14, .to = 1.7f * c.radius, .duration = 0.3f, .half_width = 16, .factor = 0.5f});
  });
}

void pincer(Run& run, const Cast& c) {
  // The side swipes cover 0.9 to 2.1 radians off the aim and leave the front to the third, which
  // follows the player's present aim.
  for (float aside : {1.5f, -1.5f}) swipe(run, *c.move, c.aim + aside, c.radius, 1.2f, 0.7f);
  later(run, 0.14f,
        [c](Run& then) { swipe(then, *c.move, then.player->aim, c.radius, 1.3f, 0.6f); });
}

void greatsword(Run& run, const Cast& c) {
  // Shrinks from the farthest reach of the later wave, 1.3 times the radius, and lasts exactly
  // until the blow.
  run.particles->ring(c.from, 1.3f * c.radius, 0.4f * c.radius, colour_of(run, *c.move), 0.4f);
  later(run, 0.4f, [c](Run& then) {
    swipe(then, *c.move, then.player->aim, c.radius, c.arc);
    add_wave(
        then, *c.move,
        {.from = 20, .to = 1.3f * c.radius, .duration = 0.25f, .half_width = 14, .factor = 0.4f});
    shake(then, 6);
  });
}

// The names on the right are functions of this file, and a stroke without a row here is never
// looked up.
constexpr PatternRow ROWS[] = {
    {Pattern::charged_ray, charged_ray},
    {Pattern::three_rays, three_rays},
    {Pattern::sweeping_ray, sweeping_ray},
    {Pattern::following_ray, following_ray},
    {Pattern::cross_of_rays, cross_of_rays},
    {Pattern::rooted_ray, rooted_ray},
    {Pattern::long_thrust, long_thrust},
    {Pattern::crossed_cuts, crossed_cuts},
    {Pattern::three_jabs, three_jabs},
    {Pattern::three_claws, three_claws},
    {Pattern::flurry, flurry},
    {Pattern::double_smash, double_smash},
    {Pattern::whirl, whirl},
    {Pattern::maul, maul},
    {Pattern::pincer, pincer},
    {Pattern::greatsword, greatsword},
};

}  // namespace

const std::span<const PatternRow> STROKE_PATTERNS = ROWS;
