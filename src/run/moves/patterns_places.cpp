// Patterns that hit an area, mostly with a closing ring as a telegraph.

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/moves/patterns.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr float TARGET_RANGE = 300;

// The position of the nearest enemy, or a point ahead.
Vec2 target_place(Run& run, const Cast& c, float ahead) {
  // The place is a copy taken once, so a delayed attack lands where the enemy was, and the enemy
  // can walk away from it.
  const Enemy* enemy = nearest(run, c.from, TARGET_RANGE);
  return enemy ? enemy->body.at : c.ahead(ahead);
}

// The positions of the nearest enemies, or a point ahead.
struct Spots {
  // Only the first `count` entries are filled, and the list has room for 16, so `most` must stay
  // within that.
  std::array<Vec2, 16> list{};
  int count = 0;
};
Spots spots(Run& run, const Cast& c, int most, float reach, float ahead) {
  Spots found;
  for (const Enemy* enemy : nearest(run, most, c.from, reach))
    found.list[size_t(found.count++)] = enemy->body.at;
  // Only an empty result gets the point ahead, so there is at least one place. Two enemies with
  // `most` at 3 give two places, not three.
  if (found.count == 0) found.list[size_t(found.count++)] = c.ahead(ahead);
  return found;
}

void heel_drop(Run& run, const Cast& c) {
  Vec2 at = c.ahead(58);
  // The telegraph and the burst share the place, the size and the 0.3 seconds. Change them
  // together, or the ring warns of something else than what hits.
  show_place(run, *c.move, at, 52, 0.3f);
  later(run, 0.3f, [c, at](Run& then) {
    burst(then, *c.move, at, 52);
    shake(then, 4);
  });
}

void rampage(Run& run, const Cast& c) {
  // Paid once for the whole move, before the first of the three bursts.
  if (float share = c.move->numbers[Num::recoil]; share > 0) sacrifice(run, share);
  in_turn(run, 3, 0.28f, [c](Run& then, int) {
    // Measured from where the player is at each burst, so the rampage moves along. With radius 80,
    // the centres lie 10 to 52 away and each burst has radius 40.
    Vec2 aside = then.rng.in_ring(10, 0.65f * c.radius);
    burst(then, *c.move, then.player->body.at + aside, c.radius / 2);
    shake(then, 2.5f);
  });
}

void volcano(Run& run, const Cast& c) {
  Vec2 at = target_place(run, c, 110);
  show_place(run, *c.move, at, c.radius, 0.55f);
  // Burst, ring of shots and lasting zone all start from the place marked at the cast. The zone
  // has 0.8 of the burst's radius, so its edge is free sooner.
  later(run, 0.55f, [c, at](Run& then) {
    burst(then, *c.move, at, c.radius);
    launch_ring(then, *c.move, at, 6, 220, 0.5f, 0.4f);
    add_zone(then, *c.move, at,
             {.radius = 0.8f * c.radius, .life = 2, .interval = 0.5f, .factor = 0.25f});
    shake(then, 5);
  });
}

void pools(Run& run, const Cast& c) {
  // A move radius of 110 gives pools of 36.
  constexpr float SIZE = 36 / 110.f;  // of a pool, as a share of the move's radius
  // One random turn for all three, which stay a third of a circle apart while each draws its own
  // distance. Even at the least distance, 0.45 of the radius, two centres are 0.78 of it apart,
  // more than the 0.65 that two pools take up, so pools of one cast don't overlap.
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < 3; ++i) {
    float far = c.radius * run.rng.range(0.45f, 0.95f);
    add_zone(run, *c.move, c.from + from_angle(first + TAU * float(i) / 3) * far,
             {.radius = SIZE * c.radius, .life = 3.4f, .interval = 0.4f});
  }
}

void bones(Run& run, const Cast& c) {
  Targets near = nearest(run, 2, c.from, 320);
  for (int i = 0; i < 2; ++i) {
    // Always two places: a missing enemy is replaced by a point 90 ahead for the first and 160 for
    // the second. With one enemy near, the second lands at 160.
    Vec2 at = i < near.count ? near[i].body.at : c.ahead(90 + 70 * float(i));
    show_place(run, *c.move, at, 36, 0.4f);
    later(run, 0.4f, [c, at](Run& then) {
      burst(then, *c.move, at, 36, 0.6f);
      add_zone(then, *c.move, at, {.radius = 36, .life = 2.6f, .interval = 0.35f, .factor = 0.4f});
    });
  }
}

void lobbed_puddles(Run& run, const Cast& c) {
  int count = std::max(1, int(number(run, *c.move, Num::count)));
  Spots at = spots(run, c, count, TARGET_RANGE, 110);
  for (int i = 0; i < at.count; ++i) {
    // The puddles land one after another, at 0.55, 0.65, 0.75 seconds and so on. Each ring gets
    // the same time as its own landing.
    float after = 0.55f + 0.1f * float(i);
    Vec2 spot = at.list[size_t(i)];
    show_place(run, *c.move, spot, c.radius, after);
    later(run, after, [c, spot](Run& then) {
      burst(then, *c.move, spot, c.radius);
      add_zone(then, *c.move, spot,
               {.radius = 0.9f * c.radius, .life = 3, .interval = 0.5f, .factor = 0.25f});
    });
  }
}

void hot_mounds(Run& run, const Cast& c) {
  Spots at = spots(run, c, 3, TARGET_RANGE, 90);
  for (int i = 0; i < at.count; ++i)
    add_zone(run, *c.move, at.list[size_t(i)],
             {.radius = c.radius, .life = 3.4f, .interval = 0.4f, .factor = 0.6f});
}

void fog(Run& run, const Cast& c) {
  Vec2 at = target_place(run, c, 100);
  show_place(run, *c.move, at, 56, 0.4f);
  // Unlike the volcano there is no burst, so the zone deals all the damage. Its size is fixed at
  // 56, whatever the move's radius.
  later(run, 0.4f, [c, at](Run& then) {
    add_zone(then, *c.move, at, {.radius = 56, .life = 3.2f, .interval = 0.5f, .factor = 0.5f});
  });
}

void eddy(Run& run, const Cast& c) {
  // Starts at once and stays where the target was, while the pull draws on enemies around it.
  add_zone(run, *c.move, target_place(run, c, 90),
           {.radius = c.radius,
            .life = c.move->numbers[Num::dur],
            .interval = 0.3f,
            .factor = 0.35f,
            .pull = 150});
}

// Larger and stronger with every bounce.
void bouncing_bomb(Run& run, const Cast& c) {
  // The three arrays are read with the same index, one entry for each bounce. With radius 100, the
  // bounces come 60, 115 and 175 ahead, with radii 60, 80 and 100, after 0.2, 0.45 and 0.7
  // seconds.
  constexpr float DISTANCES[] = {60, 115, 175}, SIZES[] = {0.6f, 0.8f, 1},
                  FACTORS[] = {0.7f, 0.9f, 1.2f};
  for (int i = 0; i < 3; ++i) {
    Vec2 at = c.ahead(DISTANCES[i]);
    float after = 0.2f + 0.25f * float(i), radius = SIZES[i] * c.radius, factor = FACTORS[i];
    // All three rings appear at the cast, each closing in its own time, so the whole path is shown
    // in advance.
    show_place(run, *c.move, at, radius, after);
    later(run, after, [=](Run& then) {
      burst(then, *c.move, at, radius, factor);
      then.particles->sprite(EffectShape::bomb, look_of(then, *c.move).palette, at,
                             {.velocity = {0, -80}, .life = 0.3f, .gravity = 400});
    });
  }
}

// A snowflake follows an enemy and then bursts.
void shatter(Run& run, const Cast& c) {
  const Enemy* enemy = nearest(run, c.from, 320);
  if (!enemy) return;
  Handle<Enemy> whom = run.enemies->alive.handle(*enemy);
  Vec2 was = enemy->body.at;
  run.particles->sprite(EffectShape::flake, look_of(run, *c.move).palette, enemy->body.body(),
                        {.life = 0.9f, .scale = 1.6f, .spin = 4});
  later(run, 0.9f, [=](Run& then) {
    const Enemy* still = then.enemies->alive.get(whom);
    // If the enemy is gone, it still bursts, at the place where the enemy stood at the cast rather
    // than where it was last.
    Vec2 at = still ? still->body.at : was;
    burst(then, *c.move, at, 44, 0.6f);
    launch_ring(then, *c.move, at, 6, 270, 0.45f, 0.5f);
  });
}

void ring_of_pillars(Run& run, const Cast& c) {
  Vec2 middle = target_place(run, c, 120);
  float first = run.rng.range(0, TAU);
  // The middle and first angle are fixed at the cast, and each step adds one pillar, a sixth of a
  // turn further on.
  in_turn(run, 6, 0.09f, [=](Run& then, int i) {
    Vec2 at = middle + from_angle(first + TAU * float(i) / 6) * 54;
    show_place(then, *c.move, at, 28, 0.25f);
    then.particles->sprite(EffectShape::pillar, look_of(then, *c.move).palette, at - Vec2{0, 8},
                           {.velocity = {0, -30}, .life = 0.5f, .scale = 1.5f});
    // The parameter hides the function `later` inside this lambda.
    later(then, 0.25f, [=](Run& later) { burst(later, *c.move, at, 30, 0.6f); });
  });
  // The sixth pillar starts 0.45 seconds after the first and bursts 0.25 after that, so this burst
  // in the middle comes last. More pillars or a longer gap would need a later finish.
  later(run, 0.9f, [=](Run& then) { burst(then, *c.move, middle, 40); });
}

void closing_in(Run& run, const Cast& c) {
  // `from` is larger than `to`, which makes the wave run inwards and stop 12 short of the centre.
  add_wave(run, *c.move, {.from = c.radius, .to = 12, .duration = 0.5f, .half_width = 20});
}

void three_pulses(Run& run, const Cast& c) {
  // A wave lasts 0.42 seconds and the next starts after 0.22, so two are under way at once, but
  // not three.
  in_turn(run, 3, 0.22f, [c](Run& then, int) {
    add_wave(then, *c.move, {.from = 8, .to = c.radius, .duration = 0.42f, .half_width = 14});
  });
}

constexpr PatternRow ROWS[] = {
    {Pattern::heel_drop, heel_drop},
    {Pattern::rampage, rampage},
    {Pattern::volcano, volcano},
    {Pattern::pools, pools},
    {Pattern::bones, bones},
    {Pattern::lobbed_puddles, lobbed_puddles},
    {Pattern::hot_mounds, hot_mounds},
    {Pattern::fog, fog},
    {Pattern::eddy, eddy},
    {Pattern::bouncing_bomb, bouncing_bomb},
    {Pattern::shatter, shatter},
    {Pattern::ring_of_pillars, ring_of_pillars},
    {Pattern::closing_in, closing_in},
    {Pattern::three_pulses, three_pulses},
};

}  // namespace

const std::span<const PatternRow> PLACE_PATTERNS = ROWS;
