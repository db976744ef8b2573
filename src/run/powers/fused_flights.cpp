// Attacks that fly, spread or shine: rings, rays, what circles the player, fronts and hunters.

#include "kit/sounds.h"
#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/player.h"
#include "run/powers/fused.h"
#include "run/run.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace fused {

// --- Nova

constexpr float SPREADS = 0.7f;

float seconds_of(const Nova& is) {
  return is.every * float(is.rings) + SPREADS;
}

void begin(Run& run, PlayerMove& move, const Nova& is) {
  if (is.sky != Sky::clear) add(run, move, run.player->body.at, Moon{&is});
  in_turn(run, is.rings, is.every, [&move, &is](Run& then, int i) {
    bool other = i % 2 && is.other.shape != EffectShape::none;
    add(then, move, ahead(then), Ripple{.is = &is, .other = other});
    play(Sfx::signature, 1 + 0.1f * float(i));
  });
}

// Who was hit by rings of both kinds bursts, once.
void clash(Run& run, const Piece& piece, const Ripple& ripple, const Enemy& enemy) {
  Attacks::Shared& shared = run.fused->shared;
  Handle<Enemy> who = run.enemies->alive.handle(enemy);
  (ripple.other ? shared.by_other : shared.by_one).add(who);
  if (!(ripple.other ? shared.by_one : shared.by_other).has(who) || !shared.burst.add(who)) return;
  run.particles->ring(enemy.body.at, 16, 80, Colour(), 0.35f, 4);
  burst(run, *piece.move, enemy.body.at, 70, ripple.is->clash);
}

float reach_of(const Nova& is, float age) {
  float left = 1 - std::min(1.f, age / SPREADS);
  return is.radius * (1 - left * left);
}

bool act(Run& run, Piece& piece, Ripple& ripple, float) {
  constexpr float TORMENT = 1.5f, WIDE = 30;
  const Nova& is = *ripple.is;
  float radius = reach_of(is, piece.age), before = ripple.reached - WIDE;
  ripple.reached = radius;
  int struck = 0;
  Area band = ring(piece.at, (radius + before) / 2, radius - before);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (!band.has(enemy.body.at, enemy.body.radius / 2)) return;
    if (!ripple.struck.add(run.enemies->alive.handle(enemy))) return;
    bool worse = is.torments && enemy.ailments.suffers();
    strike(run, enemy, *piece.move, is.hit * (worse ? TORMENT : 1), enemy.body.at - piece.at);
    if (is.clash > 0) clash(run, piece, ripple, enemy);
    ++struck;
  });
  if (is.drinks) drink(run, struck);
  return piece.age < SPREADS;
}

void draw(const Brush& brush, const Piece& piece, const Ripple& ripple) {
  const Nova& is = *ripple.is;
  const Motif& of = ripple.other ? is.other : is.of;
  float radius = reach_of(is, piece.age), alpha = stepped_alpha(1 - piece.age / SPREADS);
  Palette palette = brush.palette(of);
  brush.ring(piece.at, radius, tone_of(palette, Tone::dark).alpha(alpha), 5);
  brush.ring(piece.at, radius - 4, tone_of(palette, Tone::middle).alpha(alpha), 5);
  brush.ring(piece.at, radius - 8, tone_of(palette, Tone::white).alpha(alpha), 5);
  constexpr int RIDERS = 12;
  for (int i = 0; i < RIDERS; ++i) {
    float at = TAU * float(i) / RIDERS + 0.6f * piece.age;
    brush.sprite(of, piece.at + Vec2{std::cos(at), 0.9f * std::sin(at)} * (radius - 4) - Vec2{0, 9},
                 2, at, piece.age, alpha);
  }
}

bool act(Run&, Piece& piece, Moon& moon, float) {
  return piece.age < seconds_of(*moon.is);
}

// It lies over the land like a reflection, so that it hides nobody.
void draw(const Brush& brush, const Piece& piece, const Moon& moon) {
  constexpr float HIGH = 120, SIZE = 62;
  const Nova& is = *moon.is;
  bool red = is.sky == Sky::red_moon;
  float risen = std::min(1.f, 2.4f * std::sin(PI * piece.age / seconds_of(is)));
  Vec2 at = piece.at - Vec2{0, HIGH * risen};
  brush.on_ground();
  for (float radius : {1.15f, 1.05f, 0.95f})
    draw_pixel_disc(brush.canvas, piece.at, radius * is.radius,
                    Colour(red ? 0x40000c : 0x08001a).alpha(0.2f * risen));
  draw_pixel_disc(brush.canvas, at, SIZE + 7,
                  Colour(red ? 0xff5a66 : 0xffcf66).alpha(0.7f * risen));
  draw_pixel_disc(brush.canvas, at, SIZE, Colour(red ? 0xc81e38 : 0x05020a).alpha(risen));
  if (!red) return;
  for (Vec2 crater : {Vec2{-22, -14}, {16, 10}, {-8, 28}, {24, -26}})
    draw_pixel_disc(brush.canvas, at + crater, 9, Colour(0x98122a).alpha(risen));
}

// --- Rays

constexpr float RAYS_EVERY = 0.14f;
constexpr float SHARED_HIT = 0.55f;  // of each, when there are several

void begin(Run& run, PlayerMove& move, const Rays& is) {
  for (int i = 0; i < is.count; ++i)
    add(run, move, ahead(run), Ray{.is = &is, .number = i, .aim = run.fused->front});
}

// A fan that breathes, or a wheel.
float way_of(const Ray& ray, float shines) {
  const Rays& is = *ray.is;
  float way = ray.aim + is.turn * shines;
  if (is.count < 2) return way;
  if (is.fan > 0)
    return way + (float(ray.number) / float(is.count - 1) - 0.5f) * is.fan *
                     (0.6f + 0.4f * std::sin(5 * shines));
  return way + TAU * float(ray.number) / float(is.count);
}

bool act(Run& run, Piece& piece, Ray& ray, float dt) {
  const Rays& is = *ray.is;
  piece.at = ahead(run);
  float shines = piece.age - is.charge;
  if (shines < 0) {
    ray.aim = run.fused->front;
    return true;
  }
  shake(run, 2);
  if ((ray.strikes_in -= dt) <= 0) {
    ray.strikes_in = RAYS_EVERY;
    float hit = is.hit * (is.count > 1 ? SHARED_HIT : 1);
    thrust(run, *piece.move, piece.at, way_of(ray, shines), is.length, is.width, hit);
  }
  return shines < is.lasts;
}

void draw(const Brush& brush, const Piece& piece, const Ray& ray) {
  const Rays& is = *ray.is;
  Vec2 from = piece.at - Vec2{0, LIFT};
  Palette palette = brush.palette(is.of);
  float shines = piece.age - is.charge, way = way_of(ray, std::max(0.f, shines));
  Beam beam{.at = from,
            .angle = way,
            .length = is.length,
            .width = 5,
            .tones = tones_of(palette),
            .palette = palette,
            .life = 4 * (is.charge + is.lasts),
            .age = piece.age,
            .chance = ray.number};
  if (shines < 0) {
    float charged = piece.age / is.charge;
    draw_beam(brush.pen, beam);
    draw_pixel_disc(brush.canvas, from, 0.3f * is.width * charged, tone_of(palette, Tone::light));
    draw_pixel_disc(brush.canvas, from, 0.2f * is.width * charged, tone_of(palette, Tone::white));
    return brush.sprite(is.of, from, 1 + 3 * charged, 0, piece.age);
  }
  float open = std::min({1.f, shines / 0.1f, (is.lasts - shines) / 0.2f});
  beam.width = is.width * std::max(0.1f, open);
  beam.shape = is.of.shape;
  draw_beam(brush.pen, beam);
}

// --- Orbs

constexpr float ORB = 22, THROWN = 440, FLIES = 0.8f;

void begin(Run& run, PlayerMove& move, const Orbs& is) {
  for (int i = 0; i < is.count; ++i)
    add(run, move, run.player->body.at, Orb{.is = &is, .angle = TAU * float(i) / float(is.count)});
}

bool act(Run& run, Piece& piece, Orb& orb, float dt) {
  const Orbs& is = *orb.is;
  bool free = piece.age >= is.lasts;
  if (free && !orb.free) orb.spared = {};  // each of those in its way is hit once more
  orb.free = free;
  if (free) {
    piece.at += from_angle(orb.angle) * THROWN * dt;
  } else {
    orb.angle += is.speed * dt;
    piece.at =
        run.player->body.at + from_angle(orb.angle) * is.radius * std::min(1.f, 3 * piece.age);
  }
  orb.spared.pass(dt);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (!disc(piece.at, ORB).has(enemy.body.at, enemy.body.radius / 2)) return;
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
    float aside = is.count < 2 ? 0 : (float(i) / float(is.count - 1) - 0.5f) * is.spread;
    Vec2 way = from_angle(run.fused->front + aside);
    add(run, move, ahead(run) + way * 8, Front{.is = &is, .way = way});
  }
}

constexpr Eruption THORNS{.of = {EffectShape::spire, Type::ground},
                          .count = 1,
                          .radius = 40,
                          .hit = 0.55f,
                          .large = 1.6f};

bool act(Run& run, Piece& piece, Front& front, float dt) {
  constexpr float THORNS_EVERY = 0.16f;
  const Waves& is = *front.is;
  piece.at += front.way * is.speed * dt;
  Area reached =
      strip(piece.at - front.way * is.width, angle(front.way), 2 * is.width, 2 * is.width);
  strike_all(run, reached, *piece.move, is.hit, 1, &front.struck);
  if (is.thorns && (front.thorns_in -= dt) <= 0) {
    front.thorns_in = THORNS_EVERY;
    add(run, *piece.move, piece.at, Column{&THORNS});
  }
  return piece.age * is.speed < is.range;
}

void draw(const Brush& brush, const Piece& piece, const Front& front) {
  const Waves& is = *front.is;
  float way = angle(front.way), left = is.range - piece.age * is.speed;
  float alpha = std::clamp(left / 80, 0.33f, 1.f);
  Vec2 at = piece.at - Vec2{0, LIFT / 2};
  if (is.large > 0) {
    brush.tail(is.of, at, front.way * -is.width, 0.4f * is.width);
    return brush.sprite(is.of, at, is.large, way, piece.age, alpha);
  }
  // A crest, as a swipe leaves it in the air, with more of the same behind it.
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
  const int riders = std::max(1, int(HALF * 1.2f * is.width / APART)),
            rows = 1 + int(is.width / 50);
  for (int row = rows; row-- > 0;)
    for (int i = -riders; i <= riders; ++i) {
      float aside = HALF * float(i) / float(riders), back = 0.9f * is.width + 24 * float(row);
      brush.sprite(is.of, at + from_angle(way + aside) * 1.2f * is.width - front.way * back,
                   2 - 0.3f * float(row), way + aside, piece.age + float(i + row), alpha);
    }
}

// --- Seekers

constexpr float SEES = 420, LIVES = 2.4f, STARTS = 160;

void begin(Run& run, PlayerMove& move, const Seekers& is) {
  Targets near = some_near(run, is.count);
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < is.count; ++i) {
    Handle<Enemy> prey;
    if (!near.empty()) prey = run.enemies->alive.handle(near[i % near.count]);
    Vec2 velocity = from_angle(first + TAU * float(i) / float(is.count)) * STARTS;
    later(run, 0.08f * float(i), [&move, &is, prey, velocity](Run& then) {
      Vec2 at = ahead(then);
      Hunter hunter{.is = &is, .velocity = velocity, .prey = prey};
      hunter.trail.fill(at);
      add(then, move, at, hunter);
    });
  }
}

// Strikes harder the healthier the player is, or the more have struck before it.
float strength(Run& run, const Seekers& is) {
  if (is.by_health) return 0.6f + 0.9f * float(run.player->health.share());
  return is.in_turn_stronger ? 1 + 0.18f * float(run.fused->shared.stronger++) : 1;
}

void mark(Run& run, Handle<Enemy> prey) {
  Attacks::Shared& shared = run.fused->shared;
  if (shared.marks < int(shared.marked.size())) shared.marked[size_t(shared.marks++)] = prey;
}

void trace(Hunter& hunter, Vec2 at, float dt) {
  constexpr float EVERY = 1 / 60.f;
  if ((hunter.traced += dt) < EVERY) return;
  hunter.traced = 0;
  std::move_backward(hunter.trail.begin(), hunter.trail.end() - 1, hunter.trail.end());
  hunter.trail[0] = at;
}

bool act(Run& run, Piece& piece, Hunter& hunter, float dt) {
  const Seekers& is = *hunter.is;
  Enemy* prey = run.enemies->alive.get(hunter.prey);
  if (!prey) prey = nearest(run, piece.at, SEES);
  if (prey) {
    hunter.prey = run.enemies->alive.handle(*prey);
    hunter.velocity =
        mix(hunter.velocity, direction(prey->body.at - piece.at) * is.speed, 1 - std::exp(-5 * dt));
  }
  piece.at += hunter.velocity * dt;
  trace(hunter, piece.at, dt);
  constexpr float BITES = 14;
  bool there = prey && distance(prey->body.at, piece.at) < BITES + prey->body.radius / 2;
  if (!there && piece.age < LIVES) return true;
  if (is.marks && prey) mark(run, hunter.prey);
  burst(run, *piece.move, piece.at, is.radius, is.hit * strength(run, is));
  run.particles->sprite(EffectShape::impact, look_of(run, *piece.move).pal,
                        piece.at - Vec2{0, LIFT}, {.life = 0.25f, .scale = 2, .certain = true});
  shake(run, 2);
  return false;
}

void draw(const Brush& brush, const Piece& piece, const Hunter& hunter) {
  const Motif& of = hunter.is->of;
  const Vec2 lift{0, LIFT};
  for (size_t i = hunter.trail.size(); i-- > 1;) {
    float left = 1 - float(i) / float(hunter.trail.size());
    draw_pixel_disc(brush.canvas, hunter.trail[i] - lift, 3 + 6 * left,
                    tone_of(brush.palette(of), i > 4 ? Tone::dark : Tone::middle).alpha(left));
  }
  brush.sprite(of, piece.at - lift, 2, angle(hunter.velocity), piece.age);
}

}  // namespace fused
