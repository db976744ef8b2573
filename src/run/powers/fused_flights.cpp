// Fused attacks with moving objects: orbs around the player, wave fronts and homing projectiles.

#include "run/camera.h"
#include "run/combat/reach.h"
#include "run/countdown.h"
#include "run/player/player.h"
#include "run/powers/fused.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace fused {

// --- Orbs

constexpr float ORB = 22, THROWN = 440, FLIES = 0.8f;

// Spreads the orbs evenly over the circle. Each keeps a pointer to its settings, which must
// therefore outlive it.
void begin(Run& run, PlayerMove& move, const Orbs& is) {
  for (int i = 0; i < is.count; ++i)
    add(run, move, run.player->body.at, Orb{.is = &is, .angle = TAU * float(i) / float(is.count)});
}

// An orb circles the player until its time is up, then keeps its last angle and flies straight
// outwards for 0.8 seconds, about 352 pixels. Returning false ends the piece.
bool act(Run& run, Piece& piece, Orb& orb, float dt) {
  const Orbs& is = *orb.is;
  bool free = piece.age >= is.lasts;
  if (free && !orb.free) orb.spared = {};  // enemies in its way can be hit once more
  orb.free = free;
  if (free) {
    piece.at += from_angle(orb.angle) * THROWN * dt;
  } else {
    orb.angle += is.speed * dt;
    // The circle opens from the player's position to its full radius within the first third of a
    // second.
    piece.at =
        run.player->body.at + from_angle(orb.angle) * is.radius * std::min(1.f, 3 * piece.age);
  }
  orb.spared.pass(dt);
  each_reached(run, disc(piece.at, ORB), *piece.move, 0.5f, [&](Enemy& enemy) {
    // A struck enemy is spared for 0.45 seconds while the orb circles, or else it would be hit on
    // every frame of contact. In free flight the pause is as long as the flight, which allows one
    // hit.
    if (!orb.spared.add(run.enemies->alive.handle(enemy), free ? FLIES : 0.45f)) return;
    run.particles->burst(enemy.body.body(), colour_of(run, *piece.move), 5, 90);
    strike(run, enemy, *piece.move, is.hit * (free ? 1.8f : 1),
           enemy.body.at - run.player->body.at);
  });
  return piece.age < is.lasts + FLIES;
}

void draw(const Brush& brush, const Piece& piece, const Orb& orb) {
  const Motif& of = orb.is->of;
  bool ahead = row_of(of.shape).flight == Flight::ahead;
  // While circling, the sprite faces along the circle, a quarter turn from the orb's angle; once
  // free, it faces outwards.
  float way = orb.angle + (orb.free ? 0 : PI / 2);
  Vec2 bob{0, ahead ? 0 : 3 * std::sin(6 * piece.age + 3 * orb.angle)},
      at = piece.at - Vec2{0, LIFT} + bob;
  brush.on_ground();
  draw_shadow(brush.canvas, piece.at, 14);
  brush.in_air();
  brush.tail(of, at, from_angle(way) * -30, 8);
  brush.sprite(of, at, 1.6f, way, piece.age);
}

// --- Waves

void begin(Run& run, PlayerMove& move, const Waves& is) {
  for (int i = 0; i < is.count; ++i) {
    // Spreads the fronts evenly about the player's front: three with a spread of 1 go at -0.5, 0
    // and 0.5 radians. A single one goes straight, which also avoids dividing by zero.
    float aside = is.count < 2 ? 0 : (float(i) / float(is.count - 1) - 0.5f) * is.spread;
    Vec2 way = from_angle(run.fused->front + aside);
    add(run, move, ahead(run) + way * 8, Front{.is = &is, .way = way});
  }
}

// Lives at namespace scope because each thorn column is given its address and uses it after the
// front's step has ended.
constexpr Eruption THORNS{.of = {EffectShape::spire, Type::ground},
                          .count = 1,
                          .radius = 40,
                          .hit = 0.55f,
                          .large = 1.6f};

bool act(Run& run, Piece& piece, Front& front, float dt) {
  constexpr float THORNS_EVERY = 0.16f;
  const Waves& is = *front.is;
  // Tests from its last position, so that fast fronts miss nothing.
  float moved = is.speed * dt;
  // With a width of 40 and a step of 8, the strip runs from 40 pixels behind the old position to
  // 48 ahead of it, which is 40 ahead of the new one.
  Area reached =
      strip(piece.at - front.way * is.width, angle(front.way), 2 * is.width + moved, 2 * is.width);
  // The front's own record of those struck goes along from frame to frame, so that rolling over an
  // enemy doesn't hit it anew each time.
  strike_all(run, reached, *piece.move, is.hit, 1, &front.struck);
  piece.at += front.way * moved;
  if (is.thorns && comes_round(front.thorns_in, THORNS_EVERY, dt))
    add(run, *piece.move, piece.at, Column{&THORNS});
  return piece.age * is.speed < is.range;
}

void draw(const Brush& brush, const Piece& piece, const Front& front) {
  const Waves& is = *front.is;
  float way = angle(front.way), left = is.range - piece.age * is.speed;
  // Fades over the last 80 pixels of the range, but not below a third, so that a front that can
  // still hit stays visible.
  float alpha = std::clamp(left / 80, 0.33f, 1.f);
  Vec2 at = piece.at - Vec2{0, LIFT / 2};
  if (is.large > 0) {
    brush.tail(is.of, at, front.way * -is.width, 0.4f * is.width);
    return brush.sprite(is.of, at, is.large, way, piece.age, alpha);
  }
  // A crest, drawn as several slashes behind each other.
  for (int i = 0; i < 3; ++i) {
    float back = 12 * float(i);
    draw_slash(brush.pen, {.at = at - front.way * (0.8f * is.width + back),
                           .angle = way,
                           .radius = 1.6f * is.width,
                           .full_angle = 2 - 0.3f * float(i),
                           .palette = brush.palette(is.of),
                           .life = 1,
                           .age = 0.3f * float(i)});
  }
  constexpr float APART = 22, HALF = 0.9f;  // pixels; radians
  // Larger waves carry more sprites: a width of 60 gives two riders to each side of the middle
  // one, and two rows.
  const int riders = std::max(1, int(HALF * 1.2f * is.width / APART)),
            rows = 1 + int(is.width / 50);
  // Rows are drawn from the back, so that the foremost lies on top.
  for (int row = rows; row-- > 0;)
    for (int i = -riders; i <= riders; ++i) {
      float aside = HALF * float(i) / float(riders), back = 0.9f * is.width + 24 * float(row);
      brush.sprite(is.of, at + from_angle(way + aside) * 1.2f * is.width - front.way * back,
                   2 - 0.3f * float(row), way + aside, piece.age + float(i + row), alpha);
    }
}

// --- Seekers

constexpr float SEES = 420, LIVES = 2.4f, GROWS = 0.35f;
constexpr float STARTS = 420;  // so fast that they swing out before turning to their targets

void begin(Run& run, PlayerMove& move, const Seekers& is) {
  Targets near = some_near(run, is.count);
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < is.count; ++i) {
    Handle<Enemy> prey;
    // Targets are dealt out in turn: five seekers and two enemies give 0, 1, 0, 1, 0. With nobody
    // near the handle stays empty, and the seeker looks for prey in flight.
    if (!near.empty()) prey = run.enemies->alive.handle(near[i % near.count]);
    Vec2 velocity = from_angle(first + TAU * float(i) / float(is.count)) * STARTS;
    // Launches are 0.08 seconds apart and start from where the player is by then. The move and the
    // settings are captured by reference, so both must outlive the last delay.
    later(run, 0.08f * float(i), [&move, &is, prey, velocity](Run& then) {
      Vec2 at = then.player->body.at +
                direction(velocity) * 64;  // spaced so that they don't hide each other
      Hunter hunter{.is = &is, .velocity = velocity, .prey = prey};
      // Without this the tail would first be drawn from the trail's initial points instead of from
      // the seeker.
      hunter.trail.fill(at);
      add(then, move, at, hunter);
    });
  }
}

namespace {

// The damage factor: by the player's health, or by the number of previous hits.
float strength(Run& run, const Seekers& is) {
  // Goes from 0.6 without health to 1.5 at full health, and takes precedence over the count. The
  // latter gives 1, 1.18, 1.36 and so on, and goes up with each call, so call this just once for a
  // bite.
  if (is.by_health) return 0.6f + 0.9f * float(run.player->health.share());
  return is.in_turn_stronger ? 1 + 0.18f * float(run.fused->shared.stronger++) : 1;
}

// Records bitten enemies in the attack's shared state until its array is full; further ones are
// ignored.
void mark(Run& run, PlayerMove& move, const Enemy& prey) {
  Attacks::Shared& shared = run.fused->shared;
  if (shared.marks == int(shared.marked.size())) return;
  shared.marked[size_t(shared.marks++)] = run.enemies->alive.handle(prey);
  show_place(run, move, prey.body.at, 50, 1.6f);
}

// Samples at most 60 times a second, so that a high frame rate doesn't shorten the tail. The
// newest point is at index 0 and the oldest drops off the end.
void trace(Hunter& hunter, Vec2 at, float dt) {
  constexpr float EVERY = 1 / 60.f;
  if ((hunter.traced += dt) < EVERY) return;
  hunter.traced = 0;
  std::move_backward(hunter.trail.begin(), hunter.trail.end() - 1, hunter.trail.end());
  hunter.trail[0] = at;
}

}  // namespace

// Steers towards its prey and bites once, on contact or when its 2.4 seconds run out, even with
// nobody there. If the prey is gone it takes the nearest enemy within 420 pixels; failing that, it
// keeps its course.
bool act(Run& run, Piece& piece, Hunter& hunter, float dt) {
  const Seekers& is = *hunter.is;
  Enemy* prey = run.enemies->alive.get(hunter.prey);
  if (!prey) prey = nearest(run, piece.at, SEES);
  if (prey) {
    hunter.prey = run.enemies->alive.handle(*prey);
    // The exponential makes the turn independent of the frame rate: about 8 percent of the way to
    // the wanted velocity in a 60th of a second.
    hunter.velocity =
        mix(hunter.velocity, direction(prey->body.at - piece.at) * is.speed, 1 - std::exp(-5 * dt));
  }
  piece.at += hunter.velocity * dt;
  trace(hunter, piece.at, dt);
  constexpr float BITES = 14;
  bool there = prey && distance(prey->body.at, piece.at) < BITES + prey->body.radius / 2;
  if (!there && piece.age < LIVES) return true;
  if (is.marks && prey) mark(run, *piece.move, *prey);
  burst(run, *piece.move, piece.at, is.radius, is.hit * strength(run, is));
  run.particles->sprite(is.signs, palette(run, is.of), piece.at - Vec2{0, LIFT},
                        {.life = 0.4f, .scale = 3, .certain = true});
  shake(run, 2);
  return false;
}

void draw(const Brush& brush, const Piece& piece, const Hunter& hunter) {
  const Motif& of = hunter.is->of;
  const Vec2 lift{0, LIFT};
  // Goes from the oldest point to the newest, so that the larger, brighter discs cover the faint
  // ones.
  for (size_t i = hunter.trail.size(); i-- > 1;) {
    float left = 1 - float(i) / float(hunter.trail.size());
    draw_pixel_disc(brush.canvas, hunter.trail[i] - lift, 4 + 8 * left,
                    tone_of(brush.palette(of), i > 4 ? Tone::dark : Tone::middle).alpha(left));
  }
  // Starts at 0.3 of its size and is full grown after about 0.25 seconds, as the missing 0.7 is
  // gained at a rate of 1 / GROWS.
  float grown = std::min(1.f, 0.3f + piece.age / GROWS);
  brush.sprite(of, piece.at - lift, grown * hunter.is->radius / 22, angle(hunter.velocity),
               piece.age);
}

}  // namespace fused
