// Patterns of bullets: fans that sweep, shots that curve, split, bounce and gather.

#include "run/enemies/enemy.h"
#include "run/moves/patterns.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// Speed and life are taken straight from the move, while pierce and size go through `number` with
// the state of the run. Patterns that fire over time call this for each shot, so later shots use
// the numbers of their own moment. The result is a copy that a pattern may change freely.
ShotSpec shot_of(const Run& run, const Cast& c, float factor = 1) {
  const PlayerMove& move = *c.move;
  return {.speed = move.numbers[Num::speed],
          .life = move.numbers[Num::life],
          .pierce = int(number(run, move, Num::pierce)),
          .size = number(run, move, Num::size),
          .factor = factor};
}

float random_side(Run& run) {
  return run.rng.chance(0.5f) ? 1.f : -1.f;
}

void splitting_orb(Run& run, const Cast& c) {
  ShotSpec spec = shot_of(run, c);
  spec.pierce = 0;
  // `shoot` returns the new shot, and traits that ShotSpec isn't given here are set on it
  // afterwards.
  shoot(run, *c.move, c.from, c.aim, spec).burst = 5;
}

// Each dart homes in on a different enemy.
void volley(Run& run, const Cast& c) {
  constexpr float TARGET_RANGE = 340;
  int count = std::max(2, int(number(run, *c.move, Num::count)));
  in_turn(run, count, 0.07f, [c, count](Run& then, int i) {
    // Darts are still due after the cast, so each one checks that the run goes on.
    if (has_ended(then)) return;
    Targets near = nearest(then, count, player_at(then), TARGET_RANGE);
    // Targets are looked up anew for each dart, and the index wraps around: five darts at two
    // enemies go to 0, 1, 0, 1, 0. Testing for empty first also keeps the remainder from dividing
    // by zero.
    float aim =
        near.empty() ? then.player->aim : angle(near[i % near.count].body.at - player_at(then));
    aim += then.rng.range(-0.04f, 0.04f);
    shoot(then, *c.move, player_at(then), aim, shot_of(then, c)).homing = 3;
  });
}

void sweep(Run& run, const Cast& c) {
  float side = random_side(run);
  in_turn(run, 8, 0.06f, [c, side](Run& then, int i) {
    // Goes evenly from -0.8 to 0.8 of the arc, or the reverse, over the eight shots. The direction
    // is that of the cast, but the shots leave from wherever the player is.
    float aside = side * (float(i) / 7 - 0.5f) * c.arc * 1.6f;
    shoot(then, *c.move, player_at(then), c.aim + aside, shot_of(then, c, 0.8f));
  });
}

void spiral(Run& run, const Cast& c) {
  run.particles->ring(c.from, 6, 50, colour_of(run, *c.move), 0.7f);
  in_turn(run, 14, 0.05f, [c](Run& then, int i) {
    ShotSpec spec = shot_of(then, c, 0.8f);
    spec.size = 6;
    // The angle grows by 0.9 radians a shot, 11.7 in all, or nearly two turns.
    shoot(then, *c.move, player_at(then), c.aim + 0.9f * float(i), spec);
  });
}

// The outer flames bend back across the middle one.
void curving_flames(Run& run, const Cast& c) {
  // The turn has the opposite sign to the starting angle, so the outer shots bend inwards. For the
  // middle one both are zero and it flies straight.
  for (float side : {-1.f, 0.f, 1.f})
    shoot(run, *c.move, c.from, c.aim + 0.9f * side, shot_of(run, c)).turn = -1.7f * side;
}

void two_loops(Run& run, const Cast& c) {
  ShotSpec spec = shot_of(run, c);
  // With a turn of 3, a life of 2.1 gives 6.3, just over TAU, so each shot comes round once. Both
  // start alike and differ only in the side they turn to.
  spec.life = 2.1f;
  spec.pierce = Shot::THROUGH_ALL;
  for (float side : {-1.f, 1.f}) shoot(run, *c.move, c.from, c.aim, spec).turn = 3 * side;
}

void lanes(Run& run, const Cast& c) {
  // Five parallel shots, from 40 on one side to 40 on the other.
  for (int i = -2; i <= 2; ++i)
    shoot(run, *c.move, c.ahead(0, 20 * float(i)), c.aim, shot_of(run, c));
}

void wall_of_mud(Run& run, const Cast& c) {
  ShotSpec spec{.speed = 190, .life = 1.4f, .pierce = 3, .size = 9, .factor = 0.8f};
  // Of the move's own numbers only the speed is used here, and only if it is set; 190 stands in
  // for zero.
  if (float speed = c.move->numbers[Num::speed]; speed > 0) spec.speed = speed;
  for (int i = -3; i <= 3; ++i) shoot(run, *c.move, c.ahead(0, 17 * float(i)), c.aim, spec);
}

void bouncing_orb(Run& run, const Cast& c) {
  ShotSpec spec = shot_of(run, c);
  spec.pierce = 0;
  shoot(run, *c.move, c.from, c.aim, spec).ricochets = 4;
}

void coins(Run& run, const Cast& c) {
  for (int i = 0; i < 8; ++i) {
    // Varied speed with a fixed life spreads the reach: at a speed of 300, coins fly 90 to 165
    // pixels.
    const ShotSpec spec{.speed = c.move->numbers[Num::speed] * run.rng.range(0.6f, 1.1f),
                        .life = 0.5f,
                        .size = 5,
                        .factor = 0.55f};
    shoot(run, *c.move, c.from, c.aim + run.rng.range(-0.65f, 0.65f), spec);
  }
}

// Five shards fly into a place from all around, and cross there.
void converge(Run& run, const Cast& c) {
  const Enemy* enemy = nearest(run, c.from, 300);
  Vec2 middle = enemy ? enemy->body.at : c.ahead(130);
  float first = run.rng.range(0, TAU);
  in_turn(run, 5, 0.06f, [c, middle, first](Run& then, int i) {
    float side = first + TAU * float(i) / 5;
    ShotSpec spec = shot_of(then, c);
    // Fixed speed and life fit the starting distance: 330 * 0.32 is about 106, so a shard that
    // starts 90 away passes the middle by 16. The move's own values would break the crossing.
    spec.speed = 330;
    spec.life = 0.32f;
    shoot(then, *c.move, middle + from_angle(side) * 90, side + PI, spec);
  });
}

void ink(Run& run, const Cast& c) {
  shoot(run, *c.move, c.from, c.aim, shot_of(run, c)).drips = true;
}

void cleave(Run& run, const Cast& c) {
  swipe(run, *c.move, c.aim, c.radius, c.arc);
  later(run, 0.12f, [c](Run& then) {
    for (float aside : {-0.25f, 0.f, 0.25f})
      shoot(then, *c.move, player_at(then) + from_angle(c.aim) * 0.6f * c.radius, c.aim + aside,
            {.speed = 380, .life = 0.5f, .pierce = 2, .size = 5, .factor = 0.45f});
  });
}

constexpr PatternRow ROWS[] = {
    {Pattern::splitting_orb, splitting_orb},
    {Pattern::volley, volley},
    {Pattern::sweep, sweep},
    {Pattern::spiral, spiral},
    {Pattern::curving_flames, curving_flames},
    {Pattern::two_loops, two_loops},
    {Pattern::lanes, lanes},
    {Pattern::wall_of_mud, wall_of_mud},
    {Pattern::bouncing_orb, bouncing_orb},
    {Pattern::coins, coins},
    {Pattern::converge, converge},
    {Pattern::ink, ink},
    {Pattern::cleave, cleave},
};

}  // namespace

const std::span<const PatternRow> SHOT_PATTERNS = ROWS;
