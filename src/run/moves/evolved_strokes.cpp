// Gifts of beams, thrusts and swipes around the player.

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/moves/evolved_gifts.h"
#include "run/moves/evolved_look.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// A line attack drawn as a slash at its end.
void slice(Run& run, const Cast& c, float angle, float length, float width, float factor) {
  // The picture and the hit both start from the player's current position, so they agree even when
  // a delayed call comes after the player has moved. A length of 120 draws the slash at 102.
  run.particles->slash(player_at(run) - Vec2{0, SHOT_HEIGHT / 2}, angle, 0.85f * length, 1,
                       look_of(run, *c.move));
  thrust(run, *c.move, player_at(run), angle, length, width, factor);
}

// A beam, and burning ground where it went.
void rift(Run& run, const Cast& c, const Gift& gift) {
  beam(run, *c.move, c.aim, 330, 40, gift.factor);
  in_turn(run, gift.count, 0.05f, [c](Run& then, int i) {
    // Five fires lie 50 to 274 pixels ahead, and a sixth at 330, the full length of the beam. With
    // a radius of 36 and a step of 56 they overlap into an unbroken strip.
    Vec2 at = c.ahead(50 + 56 * float(i));
    add_zone(then, *c.move, at, {.radius = 36, .life = 2.6f, .interval = 0.4f, .factor = 0.3f});
    puff(then, *c.move, at, 8);
  });
}

void comet(Run& run, const Cast& c, const Gift& gift) {
  // Three warnings in quick succession, all over before the beam at 0.7 seconds. The direction
  // stays that of the cast, while each line starts from where the player is by then.
  in_turn(run, 3, 0.12f,
          [c](Run& then, int) { show_line(then, *c.move, player_at(then), c.aim, 420); });
  later(run, 0.7f, [c, k = gift.factor](Run& then) {
    beam(then, *c.move, c.aim, 430, 46, k);
    shake(then, 5);
  });
}

void jabs(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, gift.count, 0.09f, [c, k = gift.factor](Run& then, int i) {
    float aside = then.rng.range(-0.2f, 0.2f);
    // Each jab reaches 20 pixels further than the last: four of them go 120, 140, 160 and 180.
    slice(then, c, c.aim + aside, 120 + 20 * float(i), 30, k);
  });
}

void crossed_cuts(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, 2, 0.12f, [c, k = gift.factor](Run& then, int i) {
    // The first cut goes 0.75 radians to one side and the second as far to the other, so they
    // cross the line of aim symmetrically.
    slice(then, c, c.aim + (i ? 0.75f : -0.75f), 150, 40, k);
  });
}

void spin(Run& run, const Cast& c, const Gift& gift) {
  // Lasts about as long as the longest spin in the table, six swipes at 0.08 second intervals. A
  // higher count would leave the last swipes unprotected.
  protect_by(run, *c.move, 0.5f);
  in_turn(run, gift.count, 0.08f, [c, gift](Run& then, int i) {
    swipe(then, *c.move, c.aim + TAU * float(i) / float(gift.count), 100, 1.4f, gift.factor);
  });
}

void cross_of_beams(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, 4, 0.1f, [c, k = gift.factor](Run& then, int i) {
    // Reads the player's aim anew for each beam, unlike the other gifts here, so turning during
    // the cast skews the cross; with a steady aim the four beams stand at right angles.
    beam(then, *c.move, then.player->aim + PI / 2 * float(i), 300, 30, k);
  });
}

void turning_beams(Run& run, const Cast& c, const Gift& gift) {
  in_turn(run, gift.count, 0.11f, [c, k = gift.factor](Run& then, int i) {
    // Starts on the line of aim and turns one way by 0.6 radians a step: eight beams sweep 4.2
    // radians, about 240 degrees.
    beam(then, *c.move, c.aim + 0.6f * float(i), 260, 20, k);
  });
}

void prism(Run& run, const Cast& c, const Gift& gift) {
  later(run, 0.15f, [c, k = gift.factor](Run& then) {
    // The beams part by one radian in all, leaving the line of aim between them. Each carries 0.7
    // of the strength, so a factor of 0.9 gives 0.63.
    for (float aside : {-0.5f, 0.5f}) beam(then, *c.move, c.aim + aside, 280, 22, 0.7f * k);
  });
}

// Jumps from enemy to enemy.
void arcs(Run& run, const Cast& c, const Gift& gift) {
  Struck struck;
  Vec2 from = c.from - Vec2{0, SHOT_HEIGHT};
  // The first jump may span 340 pixels from the player, later ones 170 from the enemy just hit.
  // The chain ends early when no new enemy is near enough.
  Enemy* enemy = nearest(run, c.from, 340);
  for (int i = 0; enemy && i < gift.count; ++i) {
    // Recorded before the next search, which skips these enemies; otherwise the nearest one would
    // be the enemy just hit.
    struck.add(run.enemies->alive.handle(*enemy));
    // Both points are copied before the strike, which may kill the enemy. The search goes on from
    // at, while the beams join the to points.
    Vec2 at = enemy->body.at, to = enemy->body.body();
    run.particles->beam(from, angle(to - from), distance(from, to), 8, look_of(run, *c.move));
    strike(run, *enemy, *c.move, gift.factor, to - from);
    from = to;
    enemy = nearest(run, at, 170, &struck);
  }
}

// clang-format off
constexpr GiftRow ROWS[] = {
    {"fire-dash",             rift,           {.count = 5, .factor = 1.2f}},
    {"fire-trail",            rift,           {.count = 6, .factor = 0.9f}},
    {"fighting-thrust",       comet,          {.factor = 2.2f}},
    {"normal-titan-ray",      comet,          {.factor = 3.2f}},
    {"steel-greatsword",      comet,          {.factor = 2.8f}},
    {"water-jet",             comet,          {.factor = 2.4f}},
    {"poison-stab-dash",      jabs,           {.count = 4, .factor = 0.9f}},
    {"ground-bore-dash",      jabs,           {.count = 3, .factor = 1.3f}},
    {"dark-snap",             jabs,           {.count = 3, .factor = 1.4f}},
    {"poison-twin-cut",       crossed_cuts,   {.factor = 1.6f}},
    {"normal-rake",           crossed_cuts,   {.factor = 1.8f}},
    {"steel-talon",           crossed_cuts,   {.factor = 1.6f}},
    {"bug-nip",               crossed_cuts,   {.factor = 1.5f}},
    {"dragon-rampage",        spin,           {.count = 6, .factor = 1.0f}},
    {"fire-whirl",            spin,           {.count = 5, .factor = 1.2f}},
    {"flying-sweep",          spin,           {.count = 4, .factor = 1.1f}},
    {"normal-might-stance",   spin,           {.count = 6, .factor = 1.0f}},
    {"psychic-cross-rays",    cross_of_beams, {.factor = 1.4f}},
    {"electric-field",        turning_beams,  {.count = 6, .factor = 0.7f}},
    {"flying-lane-blades",    turning_beams,  {.count = 5, .factor = 0.6f}},
    {"grass-sweep-ray",       turning_beams,  {.count = 8, .factor = 0.8f}},
    {"electric-charged-ray",  prism,          {.factor = 1.1f}},
    {"ice-pulse-ray",         prism,          {.factor = 1.3f}},
    {"psychic-ray",           prism,          {.factor = 0.9f}},
    {"steel-wide-ray",        prism,          {.factor = 1.0f}},
    {"electric-dart",         arcs,           {.count = 4, .factor = 1.0f}},
};
// clang-format on

}  // namespace

// electric-field and fire-trail have rows here and also, marked true, in the tables of places and
// shots, so finding a move's gifts takes all three tables.
const std::span<const GiftRow> STROKE_GIFTS = ROWS;
