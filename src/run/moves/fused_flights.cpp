// Fused attacks with moving objects: orbs around the player, wave fronts and homing projectiles.

#include "run/camera.h"
#include "run/combat/reach.h"
#include "run/countdown.h"
#include "run/moves/fused.h"
#include "run/player/player.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace fused {

// --- Orbs

constexpr float ORB_RADIUS = 22, THROW_SPEED = 440, FLIGHT_SECONDS = 0.8f;

void begin(Run& run, PlayerMove& move, const Orbs& spec) {
  // All start on the player and differ only in angle: four orbs get 0, 90, 180 and 270 degrees.
  // act then moves them outwards.
  for (int i = 0; i < spec.count; ++i)
    add(run, move, run.player->body.at,
        Orb{.spec = &spec, .angle = TAU * float(i) / float(spec.count)});
}

bool act(Run& run, Piece& piece, Orb& orb, float dt) {
  const Orbs& spec = *orb.spec;
  bool thrown = piece.age >= spec.duration;
  // orb.thrown still holds the phase of the last frame here, so this happens once, on the frame of
  // the throw.
  if (thrown && !orb.thrown) orb.cooldowns = {};  // enemies in its way can be hit once more
  orb.thrown = thrown;
  if (thrown) {
    // The angle no longer changes after the throw, so the orb flies straight outwards from where
    // its circling ended.
    piece.at += from_angle(orb.angle) * THROW_SPEED * dt;
  } else {
    // The circle follows the player and opens to its full radius within a third of a second.
    orb.angle += spec.speed * dt;
    piece.at =
        run.player->body.at + from_angle(orb.angle) * spec.radius * std::min(1.f, 3 * piece.age);
  }
  orb.cooldowns.step(dt);
  each_reached(run, disc(piece.at, ORB_RADIUS), *piece.move, 0.5f, [&](Enemy& enemy) {
    // A circling orb that stays on an enemy hits it again after 0.45 seconds. For a thrown one the
    // cooldown lasts as long as the flight, so it hits each enemy once.
    if (!orb.cooldowns.add(run.enemies->alive.handle(enemy), thrown ? FLIGHT_SECONDS : 0.45f))
      return;
    run.particles->burst(enemy.body.body(), colour_of(run, *piece.move), 5, 90);
    // The direction is measured from the player, not from the orb.
    strike(run, enemy, *piece.move, spec.hit * (thrown ? 1.8f : 1),
           enemy.body.at - run.player->body.at);
  });
  return piece.age < spec.duration + FLIGHT_SECONDS;
}

void draw(const Brush& brush, const Piece& piece, const Orb& orb) {
  const Motif& motif = orb.spec->motif;
  bool ahead = row_of(motif.shape).flight == Flight::ahead;
  // A circling orb moves at right angles to its radius, so its sprite is turned by a quarter; a
  // thrown one points along the radius.
  float way = orb.angle + (orb.thrown ? 0 : PI / 2);
  Vec2 bob{0, ahead ? 0 : 3 * std::sin(6 * piece.age + 3 * orb.angle)},
      at = piece.at - Vec2{0, SHOT_HEIGHT} + bob;
  brush.on_ground();
  draw_shadow(brush.canvas, piece.at, 14);
  brush.in_air();
  brush.tail(motif, at, from_angle(way) * -30, 8);
  brush.sprite(motif, at, 1.6f, way, piece.age);
}

// --- Waves

void begin(Run& run, PlayerMove& move, const Waves& spec) {
  for (int i = 0; i < spec.count; ++i) {
    // Three fronts with a spread of 1 go off at -0.5, 0 and 0.5 radians. A single one goes
    // straight, which also avoids dividing by zero.
    float aside = spec.count < 2 ? 0 : (float(i) / float(spec.count - 1) - 0.5f) * spec.spread;
    Vec2 way = from_angle(run.fused->front + aside);
    add(run, move, ahead(run) + way * 8, Front{.spec = &spec, .way = way});
  }
}

// Lives at namespace scope because the columns that grow behind a front keep its address.
constexpr Eruption THORNS{.motif = {EffectShape::spire, Type::ground},
                          .count = 1,
                          .radius = 40,
                          .hit = 0.55f,
                          .scale = 1.6f};

bool act(Run& run, Piece& piece, Front& front, float dt) {
  constexpr float THORNS_INTERVAL = 0.16f;
  const Waves& spec = *front.spec;
  // Tests from its last position, so that fast fronts miss nothing.
  float moved = spec.speed * dt;
  // With a width of 30 and 8 pixels moved, the strip is 68 long: from 30 behind the old position
  // to 30 ahead of the new one.
  Area reached = strip(piece.at - front.way * spec.width, angle(front.way), 2 * spec.width + moved,
                       2 * spec.width);
  strike_all(run, reached, *piece.move, spec.hit, 0.5f, &front.struck);
  piece.at += front.way * moved;
  if (spec.thorns && timer_fires(front.thorns_t, THORNS_INTERVAL, dt))
    add(run, *piece.move, piece.at, Column{&THORNS});
  // Age times speed is the distance covered, so a range of 300 at speed 400 lasts 0.75 seconds.
  return piece.age * spec.speed < spec.range;
}

void draw(const Brush& brush, const Piece& piece, const Front& front) {
  const Waves& spec = *front.spec;
  float way = angle(front.way), left = spec.range - piece.age * spec.speed;
  // Fades over the last 80 pixels, but never below 0.33, so the front stays visible while it can
  // still hit.
  float alpha = std::clamp(left / 80, 0.33f, 1.f);
  Vec2 at = piece.at - Vec2{0, SHOT_HEIGHT / 2};
  if (spec.scale > 0) {
    brush.tail(spec.motif, at, front.way * -spec.width, 0.4f * spec.width);
    return brush.sprite(spec.motif, at, spec.scale, way, piece.age, alpha);
  }
  // A crest, drawn as several slashes behind each other.
  for (int i = 0; i < 3; ++i) {
    float back = 12 * float(i);
    // The ages are fixed steps, not the age of the piece, so the crest keeps its shape as it
    // travels.
    draw_slash(brush.pen, {.at = at - front.way * (0.8f * spec.width + back),
                           .angle = way,
                           .radius = 1.6f * spec.width,
                           .full_angle = 2 - 0.3f * float(i),
                           .palette = brush.palette(spec.motif),
                           .life = 1,
                           .age = 0.3f * float(i)});
  }
  constexpr float SPACING = 22, HALF_ARC = 0.9f;  // pixels; radians
  // A width of 50 gives 2 riders to each side, so 5 in a row, and 2 rows. At least 1 is needed,
  // since riders is a divisor below.
  const int riders = std::max(1, int(HALF_ARC * 1.2f * spec.width / SPACING)),
            rows = 1 + int(spec.width / 50);
  for (int row = rows; row-- > 0;)
    for (int i = -riders; i <= riders; ++i) {
      float aside = HALF_ARC * float(i) / float(riders), back = 0.9f * spec.width + 24 * float(row);
      brush.sprite(spec.motif, at + from_angle(way + aside) * 1.2f * spec.width - front.way * back,
                   2 - 0.3f * float(row), way + aside, piece.age + float(i + row), alpha);
    }
}

// --- Seekers

constexpr float FIRST_TARGET_RANGE = 520;  // pixels from the player …
constexpr float SEEKER_RANGE = 420;        // … and from the seeker, when it looks for another
constexpr float SEEKER_SECONDS = 2.4f, GROWTH_SECONDS = 0.35f;
constexpr float START_SPEED = 420;  // so fast that they swing out before turning to their targets

void begin(Run& run, PlayerMove& move, const Seekers& spec) {
  Targets near = some_near(run, spec.count, FIRST_TARGET_RANGE);
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < spec.count; ++i) {
    Handle<Enemy> prey;
    // With fewer enemies than seekers, several share one. Without enemies the handle stays empty
    // and act looks for prey. A handle is kept because the enemy may be gone before a late seeker
    // starts.
    if (!near.empty()) prey = run.enemies->alive.handle(near[i % near.count]);
    Vec2 velocity = from_angle(first + TAU * float(i) / float(spec.count)) * START_SPEED;
    // One seeker every 0.08 seconds. The move and spec are captured by reference and must still
    // exist then; the start point is taken from where the player is by that time.
    later(run, 0.08f * float(i), [&move, &spec, prey, velocity](Run& then) {
      Vec2 at = then.player->body.at +
                direction(velocity) * 64;  // spaced so that they don't hide each other
      Hunter hunter{.spec = &spec, .velocity = velocity, .prey = prey};
      // Otherwise the first frames would draw a trail from points the seeker never visited.
      hunter.trail.fill(at);
      add(then, move, at, hunter);
    });
  }
}

namespace {

// The damage factor: by the player's health, or by the number of previous hits.
float strength(Run& run, const Seekers& spec) {
  // From 0.6 with no health left to 1.5 at full health; it takes precedence over growing stronger.
  if (spec.by_health) return 0.6f + 0.9f * float(run.player->health.share());
  // Counts on each call, so call it once for each burst: the factors are 1, 1.18, 1.36 and so on,
  // across all seekers of the attack.
  return spec.grows_stronger ? 1 + 0.18f * float(run.fused->shared.landed++) : 1;
}

void mark(Run& run, PlayerMove& move, const Enemy& prey) {
  Attacks::Shared& shared = run.fused->shared;
  // When the list is full, further marks are dropped.
  if (shared.marks == int(shared.marked.size())) return;
  shared.marked[size_t(shared.marks++)] = run.enemies->alive.handle(prey);
  show_place(run, move, prey.body.at, 50, 1.6f);
}

void trace(Hunter& hunter, Vec2 at, float dt) {
  constexpr float TRACE_INTERVAL = 1 / 60.f;
  // At most one point each sixtieth of a second, so the trail doesn't get shorter at higher frame
  // rates.
  if ((hunter.trail_t += dt) < TRACE_INTERVAL) return;
  hunter.trail_t = 0;
  // Source and target overlap; moving from the front would copy the newest point over the whole
  // trail.
  std::move_backward(hunter.trail.begin(), hunter.trail.end() - 1, hunter.trail.end());
  hunter.trail[0] = at;
}

}  // namespace

bool act(Run& run, Piece& piece, Hunter& hunter, float dt) {
  const Seekers& spec = *hunter.spec;
  Enemy* prey = run.enemies->alive.get(hunter.prey);
  // When its prey is gone it takes the nearest enemy around itself, or flies straight on if there
  // is none.
  if (!prey) prey = nearest(run, piece.at, SEEKER_RANGE);
  if (prey) {
    hunter.prey = run.enemies->alive.handle(*prey);
    hunter.velocity = mix(hunter.velocity, direction(prey->body.at - piece.at) * spec.speed,
                          1 - std::exp(-5 * dt));
  }
  piece.at += hunter.velocity * dt;
  trace(hunter, piece.at, dt);
  constexpr float HIT_DISTANCE = 14;
  bool there = prey && distance(prey->body.at, piece.at) < HIT_DISTANCE + prey->body.radius / 2;
  // When its time is up it bursts wherever it is. Prey it was still chasing is marked even then.
  if (!there && piece.age < SEEKER_SECONDS) return true;
  if (spec.marks && prey) mark(run, *piece.move, *prey);
  burst(run, *piece.move, piece.at, spec.radius, spec.hit * strength(run, spec));
  run.particles->sprite(spec.hit_effect, palette(run, spec.motif), piece.at - Vec2{0, SHOT_HEIGHT},
                        {.life = 0.4f, .scale = 3, .certain = true});
  shake(run, 2);
  return false;
}

void draw(const Brush& brush, const Piece& piece, const Hunter& hunter) {
  const Motif& motif = hunter.spec->motif;
  const Vec2 lift{0, SHOT_HEIGHT};
  // Oldest point first, so newer and larger discs lie on top. Point 0 is left out, as the sprite
  // covers it.
  for (size_t i = hunter.trail.size(); i-- > 1;) {
    float left = 1 - float(i) / float(hunter.trail.size());
    draw_pixel_disc(brush.canvas, hunter.trail[i] - lift, 4 + 8 * left,
                    tone_of(brush.palette(motif), i > 4 ? Tone::dark : Tone::middle).alpha(left));
  }
  // Starts at 30% of its size and is full grown after about 0.25 seconds.
  float grown = std::min(1.f, 0.3f + piece.age / GROWTH_SECONDS);
  brush.sprite(motif, piece.at - lift, grown * hunter.spec->radius / 22, angle(hunter.velocity),
               piece.age);
}

}  // namespace fused
