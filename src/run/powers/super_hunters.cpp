// Super moves that summon homing objects.

#include "engine/random.h"
#include "run/camera.h"
#include "run/combat/targets.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/powers/super_plays.h"
#include "run/run.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"

// --- Fire: flames circle the player, then dive at enemies one after another.

namespace {

constexpr float FLIGHT_SECONDS = 0.5f;

// Around the player, until it leaves at `next`.
Vec2 dancing_at(const Run& run, const SuperUse& use, const SuperObject& flame) {
  // `danced` is the whole time between appearing and leaving. Over it the turning speed rises
  // evenly from 2.6 to 3.4 radians a second, because the last term adds 0.8 * age / danced to the
  // speed.
  float age = use.t - flame.starts, danced = flame.next - flame.starts;
  float way = flame.angle + 2.6f * age + 0.4f * age * age / danced;
  float radius = float(120 + 38 * (flame.look % 3)) * (0.4f + 0.6f * std::min(1.f, age / 0.35f));
  return player_at(run) + Vec2{std::cos(way), 0.55f * std::sin(way)} * radius -
         Vec2{0, 46 - 8 * std::sin(3 * age + float(flame.look))};
}

// After `next` the flame follows a quadratic Bézier curve with `over` as its control point. `from`
// must be set by then, which dance_of_flames does in the step that passes `next`. Once the flight
// is over, the result stays at `to`.
Vec2 flame_at(const Run& run, const SuperUse& use, const SuperObject& flame) {
  if (use.t < flame.next) return dancing_at(run, use, flame);
  float part = std::min(1.f, (use.t - flame.next) / FLIGHT_SECONDS), k = part * part;
  Vec2 by = flame.to - flame.from;
  float aside = (float(hash_unit(flame.look, 2, 1)) - 0.5f) * 240;
  Vec2 over = (flame.from + flame.to) / 2 + direction({-by.y, by.x}) * aside - Vec2{0, 90};
  return mix(mix(flame.from, over, k), mix(over, flame.to, k), k);
}

}  // namespace

void dance_of_flames(Run& run, SuperUse& use) {
  constexpr int FLAMES = 24;
  // The last flame appears at 0.08 + 0.05 * 23 = 1.23 seconds, before the first one leaves at 1.5.
  // The last leaves at 3.57 and lands at 4.07. `to` is a place chosen when the flame appears, and
  // it doesn't follow an enemy that walks away. Steps of 2.4 radians, about 137.5 degrees, spread
  // the flames around the circle.
  for (int i = 0; i < FLAMES; ++i)
    if (use.passes(0.08f + 0.05f * float(i)))
      use.add({.to = some_target(run, use, use.spec->reach),
               .angle = 2.4f * float(i),
               .starts = use.t,
               .ends = use.spec->duration,
               .next = 1.5f + 0.09f * float(i),
               .look = i});
  for (SuperObject& flame : use.objects) {
    // The circle moves with the player, so the start of the dive is fixed here, before flame_at
    // needs it.
    if (use.passes(flame.next)) flame.from = dancing_at(run, use, flame);
    Vec2 at = flame_at(run, use, flame);
    if (run.particles->ticks() > 0 && use.t < flame.next + FLIGHT_SECONDS)
      run.particles->trail(Trail::flame, use.might.palette(), at, {});
    if (!use.passes(flame.next + FLIGHT_SECONDS)) continue;
    show_blast(run, use.might, flame.to, 95, 2);
    hit_all(run, use.might, disc(flame.to, 100), use.spec->blow);
  }
}

void draw_flames(const PixelPen& pen, const Run& run, const SuperUse& use) {
  for (const SuperObject& flame : use.objects) {
    if (use.t < flame.next + FLIGHT_SECONDS) {
      Vec2 at = flame_at(run, use, flame);
      // Adding 46 takes away the height that dancing_at gives, which leaves the ground point apart
      // from a small bob. Flames behind the player are sorted there, so that the player can cover
      // them.
      if (use.t < flame.next && at.y + 46 < player_at(run).y)
        stand_at(pen, at.y + 46);
      else
        fly_over(pen);
      draw_effect(pen.canvas, at,
                  {.shape = EffectShape::flamelet,
                   .palette = use.might.palette(),
                   .frame = int(12 * use.t) + flame.look,
                   .scale = 1.2f});
      continue;
    }
    float burns = (use.t - flame.next - FLIGHT_SECONDS) / 0.45f;
    if (burns > 1) continue;
    fly_over(pen);
    draw_effect(pen.canvas, flame.to - Vec2{0, 40},
                {.shape = EffectShape::pyre,
                 .palette = use.might.palette(),
                 .frame = int(12 * use.t),
                 .scale = 4 - 2 * burns,
                 .alpha = stepped_alpha(1.2f - burns)});
  }
}

// --- Electric: three chains of lightning, each stronger than the last, and a final flash.

// From enemy to enemy. The first chain starts at the nearest one, the others farther out.
void add_chain(Run& run, SuperUse& use, int chain) {
  constexpr int LINKS = 14;
  constexpr float LINK_RANGE = 300;      // pixels from one enemy to the next
  constexpr float LINK_INTERVAL = 0.1f;  // seconds
  // A working copy: the enemies passed over in this search mustn't count as struck, or the chains
  // couldn't reach them later.
  Struck passed = use.struck;
  Enemy* enemy = nullptr;
  // Takes the nearest enemy that is left 1, 4 or 7 times for chains 0, 1 and 2, so they begin at
  // the first, fourth and seventh nearest. With fewer enemies the last one found is used, and with
  // none there is no chain.
  for (int i = 0; i <= 3 * chain; ++i) {
    Enemy* next = nearest(run, use.centre, use.spec->reach, &passed);
    if (!next) break;
    passed.add(run.enemies->alive.handle(*next));
    enemy = next;
  }
  for (int link = 0; enemy && link < LINKS; ++link) {
    Handle<Enemy> handle = run.enemies->alive.handle(*enemy);
    // Marked before the search for the next link, so that neither this chain nor a later one comes
    // back to it.
    use.struck.add(handle);
    float starts = use.t + LINK_INTERVAL * float(link);
    use.add({.from = enemy->body.at - Vec2{0, 520},
             .enemy = handle,
             .starts = starts,
             .ends = starts + 0.45f,
             .chain = chain,
             .link = link});
    enemy = nearest(run, enemy->body.at, LINK_RANGE, &use.struck);
  }
}

// Each bolt starts where the last one of its chain has struck, and hits harder.
void strike_bolts(Run& run, SuperUse& use) {
  for (size_t i = 0; i < use.objects.size(); ++i) {
    SuperObject& bolt = use.objects[i];
    if (use.before >= bolt.starts || use.t < bolt.starts || bolt.struck) continue;
    bolt.struck = true;
    Enemy* enemy = run.enemies->alive.get(bolt.enemy);
    // The enemy is gone since the chain was laid out. Ending the bolt now lets update_super_move
    // remove it in this same step, and the next bolt still starts from the last real strike.
    if (!enemy) {
      bolt.ends = use.t;
      continue;
    }
    bolt.at = enemy->body.body();
    for (size_t j = i + 1; j < use.objects.size(); ++j)
      if (use.objects[j].chain == bolt.chain) use.objects[j].from = bolt.at;
    show_blast(run, use.might, enemy->body.at, 70, 3);
    Smash smash = use.spec->blow;
    smash.factor += 0.1f * float(bolt.link);
    hit(run, use.might, *enemy, smash, bolt.from);
  }
}

void lightning(Run& run, SuperUse& use) {
  constexpr int CHAINS = 3;
  constexpr float FLASH_TIME = 2.6f;  // seconds after the start
  if (use.passes(FLASH_TIME)) {
    int bolts = 0;
    // These bolts are only for show: `struck` keeps strike_bolts from using them, and chain number
    // 3 keeps them apart from the real chains 0 to 2. The braces are evaluated from left to right,
    // so `from` still sees the old count, and its x offsets run from -80 to 80.
    for (const Enemy* enemy : some(run, 14, use.centre, use.spec->reach))
      use.add({.at = enemy->body.body(),
               .from = enemy->body.at + Vec2{float(40 * (bolts % 5 - 2)), -620},
               .starts = use.t,
               .ends = use.t + 0.7f,
               .chain = CHAINS,
               .link = ++bolts,
               .struck = true});
    run.particles->ring(use.centre, 30, use.spec->reach, {}, 0.5f, 10);
    show_blast(run, use.might, use.centre, 380, 14);
  }
  for (int chain = 0; chain < CHAINS; ++chain)
    if (use.passes(0.2f + 0.25f * float(chain))) add_chain(run, use, chain);
  // Must come after add_chain. The first link starts at use.t itself, and in the next step
  // use.before has already reached that time, so strike_bolts would pass it over for good.
  strike_bolts(run, use);
}

void draw_lightning(const PixelPen& pen, const Run&, const SuperUse& use) {
  fly_over(pen);
  for (const SuperObject& bolt : use.objects) {
    if (use.t < bolt.starts || use.t > bolt.ends || !bolt.struck) continue;
    float age = use.t - bolt.starts;
    draw_beam(pen, {.at = bolt.from,
                    .angle = angle(bolt.at - bolt.from),
                    .length = distance(bolt.at, bolt.from),
                    .width = 30,
                    .tones = tones_of(use.might.palette()),
                    .shape = EffectShape::lightning,
                    .palette = use.might.palette(),
                    .life = bolt.ends - bolt.starts,
                    .age = age,
                    .chance = bolt.link + 20 * bolt.chain});
    draw_effect(pen.canvas, bolt.at,
                {.shape = EffectShape::orbelec,
                 .palette = use.might.palette(),
                 .frame = int(16 * use.t),
                 .scale = 2.2f,
                 .alpha = stepped_alpha(1 - age / (bolt.ends - bolt.starts))});
  }
}

// --- Poison: acid pools appear under enemies.

void acid_pools(Run& run, SuperUse& use) {
  for (int i = 0; i < 9; ++i)
    if (use.passes(0.2f + 0.28f * float(i)))
      use.add({.at = some_target(run, use, use.spec->reach),
               .starts = use.t,
               .ends = use.t + 2.5f,
               .next = use.t,
               .look = i});
  for (SuperObject& pool : use.objects) {
    if (use.t > pool.ends || use.t < pool.next) continue;
    // Moves on from the planned time and not from use.t, so late steps don't add up. A pool hits
    // at 0, 0.35 and so on up to 2.45 of its 2.5 seconds, eight times at most.
    pool.next += 0.35f;
    hit_all(run, use.might, disc(pool.at, 110), use.spec->blow);
  }
}

void draw_pools(const PixelPen& pen, const Run&, const SuperUse& use) {
  lie_on_ground(pen);
  for (const SuperObject& pool : use.objects) {
    float grown = std::min({1.f, (use.t - pool.starts) / 0.25f, (pool.ends + 0.3f - use.t) / 0.3f});
    if (grown <= 0) continue;
    int x = pixel_at(pool.at.x), y = pixel_at(pool.at.y);
    struct Layer {
      float radius;
      Tone tone;
      float alpha;
    };
    for (const Layer& layer : {Layer{46, Tone::dark, 0.7f},
                               {44, Tone::light, 0.6f},
                               {42, Tone::middle, 0.6f},
                               {22, Tone::light, 0.2f}}) {
      float radius = layer.radius * grown;
      int high = int(0.6f * radius);
      for (int row = -high; row <= high; ++row) {
        // Each row is a slice of an ellipse 0.6 times as high as it is wide, and dividing by 0.6
        // brings it back to a circle. With radius 46, row 27 gives down = 45 and half = 9.5. The
        // max keeps a rounding error from putting a negative number under the root.
        float down = float(row) / 0.6f,
              wave = 2.5f * std::sin(0.35f * float(row + 17 * pool.look) + 2 * use.t);
        float half = std::sqrt(std::max(0.f, radius * radius - down * down));
        int from = whole(wave - half), to = whole(0.6f * wave + half);
        pen.box(x + from, y + row, to - from, 1, use.might.tone(layer.tone).alpha(layer.alpha));
      }
    }
    for (int i = 0; i < 5; ++i) {
      float rises = std::fmod(1.1f * use.t + float(hash_unit(i, pool.look, 3)), 1.f);
      float way = TAU * float(hash_unit(i, pool.look, int(1.1f * use.t + 7)));
      Vec2 at = pool.at + Vec2{std::cos(way), 0.5f * std::sin(way)} * 70 - Vec2{0, 34 * rises};
      draw_effect(pen.canvas, at,
                  {.shape = EffectShape::bubble,
                   .palette = use.might.palette(),
                   .frame = int(6 * use.t) + i,
                   .scale = 1.2f + rises,
                   .alpha = stepped_alpha(1.2f - rises)});
    }
  }
}

// --- Bug: sixteen insects, each with its own target.

void swarm(Run& run, SuperUse& use) {
  constexpr int INSECTS = 16;
  const float SPEED = 600, HIT_DISTANCE = 34;  // pixels a second; pixels
  if (use.passes(0.2f))
    for (int i = 0; i < INSECTS; ++i) {
      float way = TAU * float(i) / INSECTS;
      use.add({.at = use.centre + from_angle(way) * 40,
               .angle = way,
               .starts = use.t,
               .ends = use.spec->duration,
               .look = run.rng.below(1000)});
    }
  if (use.t > use.spec->duration - 0.4f) return;
  for (SuperObject& insect : use.objects) {
    Enemy* enemy = run.enemies->alive.get(insect.enemy);
    // It has no target yet, has just hit one, or its target is gone. Picking at random among up to
    // three of the nearest spreads the swarm out. With no enemy in reach the insect flies a circle
    // with a radius of 200 / 3, about 67 pixels.
    if (!enemy) {
      Targets near = nearest(run, 3, insect.at, use.spec->reach);
      if (near.empty()) {
        insect.angle += 3 * use.dt();
        insect.at += from_angle(insect.angle) * (200 * use.dt());
        continue;
      }
      enemy = &near[run.rng.below(near.count)];
      insect.enemy = run.enemies->alive.handle(*enemy);
    }
    Vec2 before = insect.at, by = enemy->body.at - before, way = direction(by);
    float wavers = 120 * std::sin(18 * use.t + float(insect.look));
    insect.at += (way * SPEED + Vec2{-way.y, way.x} * wavers) * use.dt();
    insect.angle = angle(insect.at - before);
    if (length(by) >= HIT_DISTANCE) continue;
    run.particles->burst(enemy->body.body(), use.might.tone(Tone::light), 6, 150);
    insect.enemy = {};
    // The push starts from where the insect was before this step. Its move may already have
    // carried it past the enemy, which would turn the push around.
    hit(run, use.might, *enemy, use.spec->blow, before);
  }
}

void draw_swarm(const PixelPen& pen, const Run&, const SuperUse& use) {
  fly_over(pen);
  for (const SuperObject& insect : use.objects) {
    Vec2 at = insect.at - Vec2{0, SHOT_HEIGHT}, way = from_angle(insect.angle);
    for (int i = 1; i < 5; ++i) {
      Vec2 dot = at - way * (9 + 11 * float(i));
      pen.box(pixel_at(dot.x), pixel_at(dot.y), 2, 1,
              use.might.tone(Tone::white).alpha(0.7f - 0.13f * float(i)));
    }
    draw_effect(pen.canvas, at,
                {.shape = EffectShape::bee,
                 .palette = use.might.palette(),
                 .frame = int(30 * use.t),
                 .angle = insect.angle,
                 .scale = 1.2f});
  }
}

// --- Rock: boulders roll across the screen and back.

namespace {

constexpr float CROSSING_SECONDS = 1.7f;
constexpr float HIT_INTERVAL = 0.45f;  // seconds until it can hit the same enemy again
constexpr int BOULDERS = 11;
constexpr float BOULDER_SPACING = 78;  // pixels

bool is_rolling(const SuperUse& use, const SuperObject& roll) {
  return use.t <= roll.starts + CROSSING_SECONDS;
}

// It starts 520 pixels before the centre of the move and is 520 beyond it after the crossing, at
// about 612 pixels a second.
Vec2 front_of(const SuperUse& use, const SuperObject& roll) {
  return roll.from + from_angle(roll.angle) * (1040 * (use.t - roll.starts) / CROSSING_SECONDS);
}

// The frame of a boulder that rolls this way: to the right, or towards the viewer.
int rolled(float angle, float t) {
  constexpr int FRAMES = 8;
  Vec2 way = from_angle(angle);
  bool sideways = std::abs(way.x) > std::abs(way.y);
  // Frames 0 to 7 roll sideways, 8 to 15 vertically, and a roll to the left or up plays them
  // backwards. At t = 0.5 the step is 11 % 8 = 3, or 7 - 3 = 4 when reversed.
  int step = int(22 * t) % FRAMES;
  if ((sideways ? way.x : way.y) < 0) step = FRAMES - 1 - step;
  return step + (sideways ? 0 : FRAMES);
}

}  // namespace

void rockslide(Run& run, SuperUse& use) {
  for (float starts : {0.2f, 2.1f}) {
    if (!use.passes(starts)) continue;
    Vec2 crowd = densest(run, use.centre, use.spec->reach, 160, use.centre);
    // The second roll turns the first one's direction around. objects[0] is still there because
    // its `ends` is that of the whole move. What stops it at 1.9 seconds is is_rolling.
    float way = use.objects.empty() ? angle(crowd - use.centre) : use.objects[0].angle + PI;
    use.add({.from = use.centre - from_angle(way) * 520,
             .angle = way,
             .starts = use.t,
             .ends = use.spec->duration});
    // The way back may at once hit those whom the first roll has only just hit.
    use.cooldowns = {};
  }
  use.cooldowns.step(use.dt());
  for (const SuperObject& roll : use.objects) {
    if (!is_rolling(use, roll)) continue;
    Vec2 front = front_of(use, roll), way = from_angle(roll.angle), across{-way.y, way.x};
    float half = BOULDER_SPACING * BOULDERS / 2;
    Area row = strip(front - across * half, roll.angle + PI / 2, 2 * half, 160);
    run.enemies->alive.each([&](Enemy& enemy) {
      // The area is tested first, so that only enemies in the row get a cooldown. A starting point
      // one pixel behind the enemy makes the push follow the roll exactly, the same for the whole
      // row.
      if (row.has(enemy.body.at, 0) &&
          use.cooldowns.add(run.enemies->alive.handle(enemy), HIT_INTERVAL))
        hit(run, use.might, enemy, use.spec->blow, enemy.body.at - way);
    });
    shake(run, 5);
  }
}

void draw_rockslide(const PixelPen& pen, const Run&, const SuperUse& use) {
  for (const SuperObject& roll : use.objects) {
    if (!is_rolling(use, roll)) continue;
    Vec2 front = front_of(use, roll), way = from_angle(roll.angle), across{-way.y, way.x};
    for (int i = -BOULDERS / 2; i <= BOULDERS / 2; ++i) {
      Vec2 at =
          front + across * (BOULDER_SPACING * float(i)) + way * (18 * std::sin(1.7f * float(i)));
      if (!pen.near.has(at)) continue;
      float hop = 12 * std::abs(std::sin(6 * use.t + 2 * float(i)));
      stand_at(pen, at.y + 20);
      draw_shadow(pen.canvas, at + Vec2{0, 14}, 30);
      // Adding BOULDERS keeps the time for `rolled` positive. With i = -5 alone it could fall
      // below zero early in the move, and % would then give a negative step.
      draw_effect(pen.canvas, at - Vec2{0, 16 + hop},
                  {.shape = EffectShape::boulder,
                   .palette = use.might.palette(),
                   .frame = rolled(roll.angle, use.t + 0.13f * float(i + BOULDERS)),
                   .scale = 1.2f});
    }
  }
}
