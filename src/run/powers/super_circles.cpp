// Super moves that hit everything around the player, up to the edge of the screen.

#include "engine/random.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/powers/super_plays.h"
#include "run/run.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"

// --- Water: a whirlpool pulls enemies in, until a wave throws them out again.

constexpr float BREAK_TIME = 2.9f;  // seconds after the start

// Until the break, enemies in reach are dragged inwards and those near the middle are hurt at
// intervals. In the frame of the break the last hit lands and the pull ends.
void whirlpool(Run& run, SuperUse& use) {
  constexpr float PULL_TIME = 0.1f;
  const float INWARD_SPEED = 210, SIDEWAYS_SPEED = 90;  // pixels a second
  if (use.passes(BREAK_TIME)) {
    fling(run, use.might, EffectShape::drop, use.centre,
          {.count = 30, .speed = 620, .life = 0.7f, .scale = 1.8f});
    show_blast(run, use.might, use.centre, 360, 10);
    // Uses a fixed radius of 400, whatever the reach of the pull.
    hit_all(run, use.might, disc(use.centre, 400), use.spec->last);
  }
  if (use.t < PULL_TIME || use.t > BREAK_TIME) return;
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, use.centre) > use.spec->reach) return;
    Vec2 way = direction(use.centre - enemy.body.at);
    // Adds a push at right angles to the pull, so enemies spiral in. Multiplying by the frame's
    // time keeps the speed independent of the frame rate.
    shift(run, enemy, (way * INWARD_SPEED + Vec2{-way.y, way.x} * SIDEWAYS_SPEED) * use.dt());
  });
  if (!use.every(0.22f)) return;
  // Only the inner 140 pixels hurt, so an enemy must first be dragged there.
  hit_all(run, use.might, disc(use.centre, 140), use.spec->blow);
  shake(run, 3);
}

void draw_whirlpool(const PixelPen& pen, const Run&, const SuperUse& use) {
  lie_on_ground(pen);
  const float broken = use.t - BREAK_TIME, reach = use.spec->reach;
  auto tone = [&](Tone which, float alpha) { return use.might.tone(which).alpha(alpha); };
  if (broken > 0) {
    // The wave's front runs from 30 pixels to 60 beyond the reach in 0.55 seconds, with the paler
    // bands at the front.
    float part = std::min(1.f, broken / 0.55f), far = mix(30, reach + 60, part);
    float alpha = stepped_alpha(1.2f - part);
    draw_band(pen, use.centre, std::max(0.f, far - 70), far - 34, tone(Tone::dark, 0.5f * alpha));
    draw_band(pen, use.centre, std::max(0.f, far - 34), far - 12, tone(Tone::middle, 0.8f * alpha));
    draw_band(pen, use.centre, far - 12, far - 5, tone(Tone::light, alpha));
    draw_band(pen, use.centre, far - 5, far, tone(Tone::white, alpha));
    return;
  }
  float grown = std::min(1.f, use.t / 0.5f), far = reach * grown;
  draw_band(pen, use.centre, 0, far, tone(Tone::dark, 0.35f));
  draw_band(pen, use.centre, 0, 0.55f * far, tone(Tone::dark, 0.35f));
  draw_band(pen, use.centre, 0, 60 * grown, tone(Tone::outline, 0.7f));
  constexpr int ARMS = 7;
  constexpr float TWIST = 3.2f;  // pixels around the centre for each one inward
  for (int arm = 0; arm < ARMS; ++arm)
    for (float r = 40; r < far;) {
      // The logarithm gives each arm the same slant at every radius. At 40 pixels the twist is 0,
      // and at 80 it is 3.2 * 0.69, about 2.2 radians.
      float way = 5 * use.t + TAU * float(arm) / ARMS - TWIST * std::log(r / 40);
      Vec2 at = use.centre + Vec2{std::cos(way), 0.9f * std::sin(way)} * r;
      int high = 2 + int(r / 110), x = pixel_at(at.x), y = pixel_at(at.y);
      bool crest = std::sin(0.05f * r + 2 * float(arm)) > -0.3f;  // foam comes and goes
      pen.box(x, y, high + 1, high, tone(Tone::middle, 0.9f));
      if (crest) pen.box(x, y - 1, high + 1, high - 1, tone(Tone::light, 1));
      if (crest && arm % 2) pen.box(x, y - 2, high + 1, 1, tone(Tone::white, 1));
      // Each pixel outwards goes with about TWIST pixels sideways, so the step is divided by it to
      // keep the boxes touching. `high` is at least 2, so the loop always advances.
      r += float(high) * GROUND_SCALE / TWIST;
    }
}

// --- Ground: cracks open in five directions, three times.

void earthquake(Run& run, SuperUse& use) {
  constexpr int CRACKS = 5;
  const float LENGTH = use.spec->reach, HALF_WIDTH = 60;
  for (float tears : {0.2f, 1.05f, 1.9f}) {
    if (!use.passes(tears)) continue;
    // Cleared once for each tear and shared by its five cracks. Near the centre, where cracks
    // overlap, an enemy is hit once, but the next tear can hit it again.
    use.struck.clear();
    // The direction decides who is hit and comes from `run.rng`. The looks and flying rocks use
    // `fx_rng`, so changing them leaves that sequence alone.
    float first = run.rng.range(0, TAU);
    for (int i = 0; i < CRACKS; ++i) {
      float way = first + TAU * float(i) / CRACKS;
      use.add({.at = use.centre,
               .angle = way,
               .starts = use.t,
               .ends = use.t + 1.4f,
               .look = run.fx_rng.below(1000)});
      for (float far = 50; far < LENGTH; far += 62)
        run.particles->sprite(
            EffectShape::rock, use.might.palette(), use.centre + from_angle(way) * far,
            {.velocity = {run.fx_rng.range(-30, 30), run.fx_rng.range(-230, -120)},
             .life = 0.8f,
             .scale = run.fx_rng.range(1.4f, 2.4f),
             .spin = run.fx_rng.range(-6, 6),
             .gravity = 520});
      hit_all(run, use.might, strip(use.centre, way, LENGTH, 2 * HALF_WIDTH), use.spec->blow, 0.5f,
              &use.struck);
    }
    run.particles->ring(use.centre, 20, 300, use.might.tone(Tone::light), 0.4f, 6);
    shake(run, 9);
  }
  if (use.t < 3) shake(run, 4);
}

void draw_cracks(const PixelPen& pen, const Run&, const SuperUse& use) {
  lie_on_ground(pen);
  for (const SuperObject& crack : use.objects) {
    // The crack closes during its last half second.
    float age = use.t - crack.starts, gapes = std::min(1.f, (crack.ends - use.t) / 0.5f);
    Vec2 way = from_angle(crack.angle), across{-way.y, way.x};
    // Only the picture takes 0.16 seconds to run outwards; the hit covers the full length at once.
    const float length = use.spec->reach * std::min(1.f, age / 0.16f);
    constexpr float BEND_SPACING = 34;  // pixels from one to the next
    // Joins random offsets of up to 22 pixels with straight pieces. At a distance of 51, i is 1
    // and the result lies halfway between bends 1 and 2. The first offset is 0, so the cracks
    // start together at the centre.
    auto stray = [&](float far) {
      float i = std::floor(far / BEND_SPACING);
      auto bend = [&](float at) { return (float(hash_unit(int(at), crack.look, 5)) - 0.5f) * 44; };
      return mix(i == 0 ? 0 : bend(i), bend(i + 1), far / BEND_SPACING - i);
    };
    // Draws both lips along the whole crack before its dark inside, since the lip of a later step
    // would otherwise cover the inside of an earlier one.
    for (bool lip : {true, false})
      for (float far = 0; far < length; far += 4.8f) {
        Vec2 at = crack.at + way * far + across * stray(far);
        // Tapers from 10 pixels at the centre to 1 at the far end.
        int wide = int((1 - far / use.spec->reach) * 9 * gapes + 1.5f);
        int x = pixel_at(at.x) - wide / 2, y = pixel_at(at.y) - wide / 2;
        if (lip) {
          pen.box(x - 1, y - 2, wide + 3, wide + 3, use.might.tone(Tone::light));
          pen.box(x - 2, y, wide + 3, wide + 2, use.might.tone(Tone::dark));
        } else {
          pen.box(x, y, wide, wide, Colour(0x140a06));
        }
      }
  }
}

// --- Dragon: four blades of fire turn around the player.

void dragon_blades(Run& run, SuperUse& use) {
  // The timer is not asked during the last 0.2 seconds, when the blades are already shrinking.
  if (use.t > use.spec->duration - 0.2f || !use.every(0.1f)) return;
  // An enemy touched by two blades is hit once in each tick, and can be hit again 0.1 seconds
  // later.
  use.struck.clear();
  for (int i = 0; i < 4; ++i)
    hit_all(run, use.might,
            strip(player_at(run), 3.4f * use.t + PI / 2 * float(i), use.spec->reach, 92),
            use.spec->blow, 0.5f, &use.struck);
  shake(run, 3);
}

void draw_blades(const PixelPen& pen, const Run& run, const SuperUse& use) {
  fly_over(pen);
  const float reach = use.spec->reach;
  // Grows in the first quarter of a second and shrinks in the last one.
  float grown = std::min({1.f, use.t / 0.25f, (use.spec->duration - use.t) / 0.25f}) * reach;
  Vec2 from = player_at(run) - Vec2{0, SHOT_HEIGHT};
  struct Layer {
    float thick;  // pixels where the blade is thickest
    float lag;    // radians behind its edge
    Tone tone;
    float alpha;
  };
  // Drawn from back to front: two faint trails behind the blade, its outline, then narrower and
  // brighter cores that lie slightly ahead.
  constexpr Layer LAYERS[] = {{13, 0.16f, Tone::dark, 0.3f}, {13, 0.08f, Tone::dark, 0.45f},
                              {14, 0, Tone::outline, 1},     {12, 0, Tone::middle, 1},
                              {7, -0.012f, Tone::light, 1},  {3, -0.02f, Tone::white, 1}};
  for (const Layer& layer : LAYERS)
    for (int blade = 0; blade < 4; ++blade)
      for (float r = 16; r < grown;) {
        float part = r / reach,
              flicker = std::sin(0.11f * r - 30 * use.t) * (layer.thick > 10 ? 2 : 1);
        // The turning speed of 3.4 and the quarter turns must match dragon_blades, or the hits
        // would miss the picture. The last term bends the tip back by up to 0.12 radians.
        float way = 3.4f * use.t + PI / 2 * float(blade) - layer.lag - 0.12f * part * part;
        Vec2 at = from + from_angle(way) * r;
        // Thickest a third of the way out and pointed at the full reach.
        int wide = int(layer.thick * std::sin(PI * std::min(1.f, 0.25f + 0.75f * part)) + flicker);
        if (wide > 0)
          pen.box(pixel_at(at.x) - wide / 2, pixel_at(at.y) - wide / 2, wide, wide,
                  use.might.tone(layer.tone).alpha(layer.alpha));
        // The least step keeps the loop moving where the blade has no width.
        r += std::max(2.4f, float(wide) * 0.8f);
      }
}

// --- Dark: a circle of darkness closes in around the player and implodes.

namespace {

constexpr float START_TIME = 0.2f, IMPLOSION_TIME = 2.8f;  // seconds after the start

// Fast at first, so that it soon appears on the screen.
float edge_of_night(const SuperUse& use) {
  // Halfway through, the power gives 0.66, so a reach of 500 has already shrunk to about 230 on
  // its way to 90.
  float part = std::clamp((use.t - START_TIME) / (IMPLOSION_TIME - START_TIME), 0.f, 1.f);
  return mix(use.spec->reach, 90, std::pow(part, 0.6f));
}

}  // namespace

void nightfall(Run& run, SuperUse& use) {
  // The implosion is centred on the player's present place, while the closing circle stays around
  // the move's centre.
  if (use.passes(IMPLOSION_TIME)) {
    run.particles->ring(player_at(run), 400, 10, use.might.tone(Tone::white), 0.5f, 12);
    show_blast(run, use.might, player_at(run), 300, 12);
    hit_all(run, use.might, disc(player_at(run), 330), use.spec->last);
  }
  if (use.t < START_TIME || use.t > IMPLOSION_TIME) return;
  const float edge = edge_of_night(use);
  // Asked once before the loop, so that all enemies share the same tick.
  bool strikes = use.every(0.3f);
  run.enemies->alive.each([&](Enemy& enemy) {
    // Distance from the edge: negative inside the circle, positive outside.
    float far = distance(enemy.body.at, use.centre) - edge;
    if (far > 80) return;
    // Strikes a belt of 70 pixels on both sides of the edge. Only the factor of the blow is passed
    // on; its slowing is applied separately below.
    if (strikes && std::abs(far) < 70)
      hit(run, use.might, enemy, {.factor = use.spec->blow.factor}, use.centre);
    // Enemies well inside are left to move freely. The test for fallen ones comes after the hit,
    // which may just have felled them.
    if (far < -60 || enemy.health.fallen()) return;
    shift(run, enemy, direction(use.centre - enemy.body.at) * (230 * use.dt()));
    add_slow(enemy, use.spec->blow.effects.slow, 0.3f);
  });
}

void draw_night(const PixelPen& pen, const Run&, const SuperUse& use) {
  fly_over(pen);
  float dark = std::min({1.f, (use.t - START_TIME) / 0.4f, (use.spec->duration - use.t) / 0.5f});
  if (dark <= 0) return;
  // After the implosion the edge opens again from 90 outwards, so the night clears from the
  // middle.
  float edge = use.t < IMPLOSION_TIME
                   ? edge_of_night(use)
                   : mix(90, use.spec->reach + 200, (use.t - IMPLOSION_TIME) / 0.5f);
  struct Shade {
    float inward, alpha;  // share of the circle
  };
  // The shades overlap, so it gets darker step by step outwards. Negative shares begin outside the
  // edge, where the night is deepest.
  constexpr Shade SHADES[] = {{0.7f, 0.14f}, {0.5f, 0.16f},   {0.3f, 0.18f},
                              {0, 0.34f},    {-0.03f, 0.34f}, {-0.07f, 0.34f}};
  for (const Shade& shade : SHADES) {
    float radius = edge * (1 - shade.inward) / GROUND_SCALE;
    int x = pixel_at(use.centre.x), y = pixel_at(use.centre.y);
    Colour night(0x07030f, shade.alpha * dark);
    // Fills what lies outside the circle, row by row, to the left and right of the opening.
    for (int row = pen.rows.from; row < pen.rows.to; ++row) {
      float down = (float(row - y) + 0.5f) / 0.9f;
      float jag =
          1.5f * std::sin(0.21f * float(row) + 5 * use.t) + 1.5f * std::sin(0.47f * float(row));
      // The test keeps the root from being taken of a negative number. A half width of 0 makes the
      // whole row dark.
      int half =
          std::abs(down) < radius ? whole(std::sqrt(radius * radius - down * down) + jag) : 0;
      if (half <= 0) {
        pen.box(pen.columns.from, row, pen.columns.to - pen.columns.from, 1, night);
        continue;
      }
      pen.box(pen.columns.from, row, x - half - pen.columns.from, 1, night);
      pen.box(x + half, row, pen.columns.to - x - half, 1, night);
    }
  }
  if (use.t > IMPLOSION_TIME) return;
  constexpr int MOONS = 12;
  for (int i = 0; i < MOONS; ++i) {
    // The moons sit 30 degrees apart on the edge and close in with it, flattened by the same 0.9
    // as the circle.
    float way = TAU * float(i) / MOONS + 1.3f * use.t;
    draw_effect(pen.canvas, use.centre + Vec2{std::cos(way), 0.9f * std::sin(way)} * edge,
                {.shape = EffectShape::crescent,
                 .palette = use.might.palette(),
                 .angle = way + PI,
                 .scale = 2});
  }
}
