// Patterns that move the player or an enemy, place mines, heal, or have random damage.

#include <array>
#include <string>

#include "run/camera.h"
#include "run/combat/fields.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/moves/patterns.h"
#include "run/player/damage.h"
#include "run/player/pacts.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// Delayed steps keep a handle instead of a pointer, as the enemy can be gone by the time they run.
// The result is then null, and the callers skip their step.
Enemy* still_there(Run& run, Handle<Enemy> enemy) {
  return run.enemies->alive.get(enemy);
}

// Locks on to up to three enemies and always hits.
void lock_on(Run& run, const Cast& c) {
  // Targets are chosen at the cast. The blow finds each of them again by handle, so one that has
  // walked out of reach meanwhile is still hit.
  for (Enemy* enemy : nearest(run, 3, c.from, reach_of(run, *c.move))) {
    Handle<Enemy> whom = run.enemies->alive.handle(*enemy);
    run.particles->sprite(EffectShape::twinring, look_of(run, *c.move).palette, enemy->body.body(),
                          {.life = 0.4f, .scale = 1.8f, .spin = 6});
    // The delay equals the sprite's life, so the blow lands as the marker vanishes.
    later(run, 0.4f, [=](Run& then) {
      Enemy* found = still_there(then, whom);
      if (!found) return;
      then.particles->ring(found->body.at, 4, 34, colour_of(then, *c.move), 0.25f);
      // The last argument points away from where the player stands now, not from the place of the
      // cast.
      strike(then, *found, *c.move, 1, found->body.at - then.player->body.at);
    });
  }
}

// Moves the enemy 40% of the way to a point 30 pixels from the player, on the enemy's own side.
// One that is nearer than 30 is pushed outwards instead. Five calls leave 0.6^5, about 8%, of the
// gap if nothing else moves or blocks either: from 200 pixels away, 170 to go becomes 102, 61, 37,
// 22 and 13.
void haul_in(Run& run, Enemy& enemy) {
  constexpr float STOP_DISTANCE = 30;  // pixels from the player
  if (enemy.boss) return;
  Vec2 player = run.player->body.at;
  Vec2 to = player + direction(enemy.body.at - player) * STOP_DISTANCE;
  shift(run, enemy, (to - enemy.body.at) * 0.4f);
}

// The anchor is drawn at once, five pulls follow from 0.05 to 0.25 seconds, and the blow comes at
// 0.3, after the last pull. Bosses are not pulled but still take the blow.
void hook(Run& run, const Cast& c) {
  Enemy* enemy = nearest(run, c.from, reach_of(run, *c.move));
  if (!enemy) return;
  Handle<Enemy> whom = run.enemies->alive.handle(*enemy);
  MoveLook look = look_of(run, *c.move);
  look.beam = EffectShape::anchor;
  Vec2 to = enemy->body.at - c.from;
  run.particles->beam(c.from - Vec2{0, SHOT_HEIGHT}, angle(to), length(to), 6, look);
  for (int i = 1; i <= 5; ++i)
    later(run, 0.05f * float(i), [whom](Run& then) {
      if (Enemy* found = still_there(then, whom)) haul_in(then, *found);
    });
  later(run, 0.3f, [=](Run& then) {
    Enemy* found = still_there(then, whom);
    if (!found) return;
    // Copied before the strike, so the burst has its place whatever the blow does to the enemy.
    Vec2 at = found->body.at;
    strike(then, *found, *c.move, 1.2f, at - then.player->body.at);
    burst(then, *c.move, at, 44, 0.5f);
    shake(then, 4);
  });
}

// To the far side of the nearest enemy.
void blink(Run& run, const Cast& c) {
  const Enemy* enemy = nearest(run, c.from, reach_of(run, *c.move));
  if (!enemy) {
    // With nobody in reach this is a plain dash, and the protection and burst below are skipped.
    Vec2 to[] = {c.ahead(80)};
    return dash(run, *c.move, to, 40);
  }
  // 36 beyond the enemy on the line from the caster: from (0, 0), an enemy at (100, 0) gives (136,
  // 0).
  Vec2 behind = enemy->body.at + direction(enemy->body.at - c.from) * 36;
  for (int i = 0; i < 5; ++i)
    run.particles->sprite(EffectShape::fist, look_of(run, *c.move).palette,
                          mix(c.from, behind, float(i) / 4) - Vec2{0, SHOT_HEIGHT}, {.life = 0.3f});
  leap(run, behind);
  protect_by(run, *c.move, 0.5f);
  // Centred on the player's position after the leap, so it has to follow that call.
  burst(run, *c.move, run.player->body.at, 56);
  shake(run, 3);
}

void leaping_kick(Run& run, const Cast& c) {
  // A radius of 115 gives a burst of 62, and twice the radius gives twice the burst.
  constexpr float SIZE = 62 / 115.f;  // of the burst, as a share of the way
  leap(run, c.ahead(c.radius));
  // Read back after the leap, so trail and burst use the place reached rather than the one asked
  // for.
  Vec2 landed = run.player->body.at;
  float far = distance(c.from, landed);
  // A way of 0 draws nothing, so q / far never divides by zero. A way of 104 gets four sprites, at
  // 0, 26, 52 and 78, raised along an arc by an extra 0, 9.9, 14 and 9.9.
  for (float q = 0; q < far; q += 26)
    run.particles->sprite(
        EffectShape::kick, look_of(run, *c.move).palette,
        mix(c.from, landed, q / far) - Vec2{0, SHOT_HEIGHT + 14 * std::sin(PI * q / far)},
        {.life = 0.3f, .angle = c.aim});
  protect_by(run, *c.move, 0.6f);
  later(run, 0.25f, [c, landed](Run& then) {
    burst(then, *c.move, landed, SIZE * c.radius);
    shake(then, 5);
  });
}

// Random damage.
void dice_tremor(Run& run, const Cast& c) {
  // Repeated entries set the odds: with an even pick, 5, 6 and 7 come up twice in ten, the others
  // once.
  constexpr std::array ROLLS = {4, 5, 5, 6, 6, 7, 7, 8, 9, 10};
  int roll = run.rng.pick(ROLLS);
  // Runs from 0 to 6, as the lowest roll is 4. A 4 reaches 0.6 of the radius with factor 0.5, a 7
  // reaches 0.9 with 1.55, and a 10 reaches 1.2 with 2.6. A new roll below 4 would make it
  // negative.
  float more = float(roll - 4);
  add_wave(run, *c.move,
           {.from = 10,
            .to = c.radius * (0.6f + 0.1f * more),
            .duration = 0.38f,
            .half_width = 18,
            .factor = 0.5f + 2.1f * more / 6});
  shake(run, 1 + 0.5f * float(roll));
  float_text(run, run.player->body.head(22), std::to_string(roll), colour_of(run, *c.move), 16);
}

// Two legs of half the radius, 0.7 radians to either side of the aim. With radius 100 and aim 0,
// the turn is at (38, 32) and the end at (76, 0), so it gets less far than a straight dash.
void zigzag(Run& run, const Cast& c) {
  Vec2 first = c.from + from_angle(c.aim + 0.7f) * c.radius / 2;
  Vec2 to[] = {first, first + from_angle(c.aim - 0.7f) * c.radius / 2};
  dash(run, *c.move, to, number(run, *c.move, Num::width));
}

void burning_path(Run& run, const Cast& c) {
  Vec2 to[] = {c.ahead(c.radius)};
  dash(run, *c.move, to, number(run, *c.move, Num::width));
  // Measured after the dash, so no fire is laid beyond the way covered. A way of 100 gets zones at
  // 40 and 78, and one below 40 gets none. At radius 28 and 38 apart, neighbours overlap.
  float came = distance(c.from, run.player->body.at);
  for (float q = 40; q <= came; q += 38)
    add_zone(run, *c.move, c.ahead(q),
             {.radius = 28, .life = 2.2f, .interval = 0.5f, .factor = 0.3f});
}

void drill_dash(Run& run, const Cast& c) {
  float width = number(run, *c.move, Num::width);
  Vec2 to[] = {c.ahead(c.radius)};
  dash(run, *c.move, to, width, 0.6f, 55);
  // Both thrusts repeat the line from the place of the cast, not from where the dash ended, so
  // enemies along it can be hit again.
  for (float after : {0.1f, 0.2f})
    later(run, after,
          [=](Run& then) { thrust(then, *c.move, c.from, c.aim, c.radius, width, 0.6f); });
}

void ring_of_mines(Run& run, const Cast& c) {
  for (int i = 0; i < 6; ++i) {
    Vec2 way = from_angle(c.aim + TAU * float(i) / 6);
    lay_mine(run, *c.move, c.from + Vec2{72 * way.x, 58 * way.y});
  }
  // Comes after the laying, so that the six new mines are counted too.
  keep_fields(run, FieldKind::mine, 14);
  run.particles->ring(c.from, 10, 80, colour_of(run, *c.move), 0.35f);
}

void hidden_mines(Run& run, const Cast& c) {
  int count = std::max(1, int(number(run, *c.move, Num::count)));
  // Negative distances put the mines behind the player: 10, 44, 78 and so on.
  for (int i = 0; i < count; ++i) lay_mine(run, *c.move, c.ahead(-10 - 34 * float(i))).shards = 5;
  keep_fields(run, FieldKind::mine, 10);
}

void slow_mend(Run& run, const Cast& c) {
  in_turn(run, 5, 0.9f, [c](Run& then, int) {
    // Each of the five portions is worked out when it is due, from the health and healing at that
    // moment. An amount of 0.2 passes 0.04 to healing_share each time.
    double share = double(c.move->numbers[Num::amount]) / 5;
    heal_shown(then, then.player->health.max() * healing_share(then, share));
    const Creature& body = then.player->body;
    then.particles->sprite(EffectShape::plus, look_of(then, *c.move).palette, body.body(),
                           {.velocity = {0, -50}, .life = 0.6f});
  });
}

// Attaches to one more enemy with each cast, up to the move's maximum.
void leech(Run& run, const Cast& c) {
  if (run.zones->leeches.alive() >= std::max(1, int(number(run, *c.move, Num::count)))) return;
  // Looks no further than the four nearest within 280. If all of them have a leech already, the
  // cast adds none, even below the maximum.
  for (Enemy* enemy : nearest(run, 4, c.from, 280)) {
    if (is_leeched(run, run.enemies->alive.handle(*enemy))) continue;
    run.particles->sprite(EffectShape::seed, look_of(run, *c.move).palette, enemy->body.body(), {});
    add_leech(run, *c.move, *enemy, c.move->numbers[Num::dur]);
    return;
  }
}

// A pattern of this file is found only if it has a row here.
constexpr PatternRow ROWS[] = {
    {Pattern::lock_on, lock_on},
    {Pattern::hook, hook},
    {Pattern::blink, blink},
    {Pattern::leaping_kick, leaping_kick},
    {Pattern::dice_tremor, dice_tremor},
    {Pattern::zigzag, zigzag},
    {Pattern::burning_path, burning_path},
    {Pattern::drill_dash, drill_dash},
    {Pattern::ring_of_mines, ring_of_mines},
    {Pattern::hidden_mines, hidden_mines},
    {Pattern::slow_mend, slow_mend},
    {Pattern::leech, leech},
};

}  // namespace

// A const at namespace scope is private to its file by default; the extern declaration in
// patterns.h is what lets the lookup see it.
const std::span<const PatternRow> OTHER_PATTERNS = ROWS;
