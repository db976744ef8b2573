/*
 * Derives a repeatable look from a move's id and turns it into sparks, seals on the ground and the
 * flash of a big hit. The functions that need a look compute it afresh from the hash, while each
 * Seal carries its own copy until it expires. A cast picks one entry of FIGURES, which places its
 * sparks through spark(), and then may add a seal to run.seals. update_seals ages and removes the
 * seals, and draw_seals reads age and life to animate them. Random variation comes from
 * run.fx_rng, so two casts of a move share a pattern but not each detail.
 */
#include "run/moves/evolved_look.h"

#include "content/enum_array.h"
#include "kit/colours.h"
#include "run/camera.h"
#include "run/moves/casts.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"
#include "stage/strokes.h"

namespace {

using S = EffectShape;
constexpr float FRONT_DISTANCE = 56;  // pixels ahead of the player

// Each move uses two neighbouring shapes of its row.
struct Sparks {
  Type type;
  std::array<S, 3> shapes;
};
constexpr EnumArray<Type, Sparks, TYPE_COUNT> SPARKS = {{
    {Type::normal, {S::glint, S::pearl, S::flare}},
    {Type::fire, {S::ember, S::glint, S::ember}},
    {Type::water, {S::dew, S::froth, S::dew}},
    {Type::electric, {S::zag, S::zag, S::glint}},
    {Type::grass, {S::leaflet, S::leaflet, S::petal}},
    {Type::ice, {S::snow, S::chip, S::snow}},
    {Type::fighting, {S::flare, S::glint, S::flare}},
    {Type::poison, {S::froth, S::dew, S::froth}},
    {Type::ground, {S::crumb, S::crumb, S::chip}},
    {Type::flying, {S::plume, S::sickle, S::plume}},
    {Type::psychic, {S::pearl, S::froth, S::glint}},
    {Type::bug, {S::crumb, S::leaflet, S::pearl}},
    {Type::rock, {S::chip, S::crumb, S::chip}},
    {Type::ghost, {S::wisp, S::wisp, S::pearl}},
    {Type::dragon, {S::sickle, S::ember, S::sickle}},
    {Type::dark, {S::gash, S::wisp, S::gash}},
    {Type::steel, {S::glint, S::chip, S::glint}},
    {Type::fairy, {S::glint, S::kiss, S::petal}},
}};
// evolved_look picks a row by type, so a row out of order would give a type the sparks of another.
static_assert(in_order(SPARKS, &Sparks::type));

// Some rise, some fall.
float gravity_of(S shape) {
  switch (shape) {
    case S::ember:
    case S::froth:
    case S::wisp:
      // Screen y grows downwards, so a negative value lifts the spark.
      return -55;
    case S::dew:
    case S::crumb:
      return 150;
    default:
      return 0;
  }
}

void spark(Run& run, const EvolvedLook& look, int i, Vec2 at, Vec2 velocity) {
  Random& chance = run.fx_rng;
  // The comparison is 1 for i = 0, 3, 6 and so on, which picks the second shape; other indices
  // pick the first.
  S shape = look.sparks[i % 3 == 0];
  run.particles->sprite(
      shape, look.palette, at,
      {.velocity = velocity,
       .life = chance.range(0.35f, 0.7f),
       .scale = look.size * chance.range(0.8f, 1.2f),
       .angle = angle(velocity),
       .spin = row_of(shape).flight == Flight::spinning ? look.spin * chance.range(2, 7) : 0,
       .gravity = gravity_of(shape)});
}

// --- The spark patterns

struct Spray {
  // A reference, so the look must outlive the spray; show_evolved_cast holds it in a local during
  // the call.
  const EvolvedLook& look;
  Vec2 front;
  float aim, reach;

  Vec2 along(float far) const { return front + from_angle(aim) * far; }
};

void fan(Run& run, const Spray& s) {
  for (int i = 0; i < 2 * s.look.count; ++i) {
    Vec2 way = from_angle(s.aim + run.fx_rng.range(-0.6f, 0.6f));
    // The caller clamps reach to at least 90, so the upper bound is 54 or more and stays above 16.
    spark(run, s.look, i, s.along(run.fx_rng.range(16, 0.6f * s.reach)),
          way * run.fx_rng.range(60, 200));
  }
}

void burst_open(Run& run, const Spray& s) {
  for (int i = 0; i < 2 * s.look.count; ++i) {
    // 2 * count steps of PI / count close one full circle: a count of 22 gives 44 sparks about 8
    // degrees apart. Odd ones fly twice as fast, so two rings open.
    Vec2 way = from_angle(PI * float(i) / float(s.look.count));
    spark(run, s.look, i, s.front + way * 18, way * (i % 2 ? 190.f : 95.f));
  }
}

void columns(Run& run, const Spray& s) {
  constexpr int COLUMNS = 7, SPARKS_PER_COLUMN = 7;
  for (int i = 0; i < COLUMNS * SPARKS_PER_COLUMN; ++i) {
    // Integer division gives the column, 0 to 6. With a reach of 100 they stand 12 pixels apart,
    // from -16 to 56. Adding SHOT_HEIGHT undoes the caller's lift, so the sparks start near the
    // ground.
    Vec2 at = s.along(0.12f * s.reach * float(i / SPARKS_PER_COLUMN) - 16) +
              Vec2{run.fx_rng.range(-5, 5), SHOT_HEIGHT + run.fx_rng.range(-14, 14)};
    spark(run, s.look, i, at, {0, -run.fx_rng.range(110, 260)});
  }
}

void rays(Run& run, const Spray& s) {
  constexpr int RAYS = 8, SPARKS_PER_RAY = 5;
  for (int i = 0; i < RAYS * SPARKS_PER_RAY; ++i) {
    Vec2 way = from_angle(s.aim + TAU * float(i % RAYS) / RAYS);
    float out = float(i / RAYS);
    // Passing the step outwards instead of i gives sparks at equal distance the same shape. Outer
    // ones are also faster, 70 up to 206, so the rays stretch as they fly.
    spark(run, s.look, i / RAYS, s.front + way * (14 + 16 * out), way * (70 + 34 * out));
  }
}

void helix(Run& run, const Spray& s) {
  constexpr int STEPS = 18;
  Vec2 way = from_angle(s.aim), across{-way.y, way.x};
  for (int i = 0; i < 2 * STEPS; ++i) {
    // i / 2 puts two sparks at the same distance, one for each strand; the opposite signs of side
    // make the strands cross wherever the sine is zero.
    float part = float(i / 2) / STEPS, side = i % 2 ? 26.f : -26.f;
    spark(run, s.look, i, s.along(14 + 0.7f * s.reach * part) + across * side * std::sin(12 * part),
          way * 50);
  }
}

void swirl(Run& run, const Spray& s) {
  int count = s.look.count + 10;
  for (int i = 0; i < count; ++i) {
    float at = TAU * float(i) / float(count);
    // A quarter turn from the outward direction gives the tangent, and spin chooses its side; the
    // outward 70 widens the circle into a spiral.
    spark(run, s.look, i, s.front + from_angle(at) * 30,
          from_angle(at + PI / 2 * s.look.spin) * 130 + from_angle(at) * 70);
  }
}

// The figure is the hash modulo the size of this table, so adding or reordering entries changes
// the pattern of existing moves.
constexpr void (*FIGURES[])(Run&, const Spray&) = {fan, burst_open, columns, rays, helix, swirl};

Vec2 front(const Run& run) {
  return run.player->body.at + from_angle(run.player->aim) * FRONT_DISTANCE;
}

}  // namespace

EvolvedLook evolved_look(const Run& run, const PlayerMove& move) {
  uint32_t hash = hash_text(id_of(move.id));
  const std::array<S, 3>& sparks = SPARKS[row_of(move.id).type].shapes;
  const MoveLook look = look_of(run, move);
  S sign = look.shape != S::none ? look.shape : look.melee != S::none ? look.melee : sparks[0];
  // A hash of 1000 gives sparks 1 and 2 of the row, size 1.18, count 29, spin 1, figure 1 and
  // pattern 1. The second spark wraps around, so a remainder of 2 pairs the last shape with the
  // first.
  return {.sparks = {sparks[hash % 3], sparks[(hash + 1) % 3]},
          .sign = sign,
          .palette = look.palette,
          .size = 1 + 0.18f * float(hash >> 3 & 3),
          .count = 22 + int((hash >> 5) % 12),
          .spin = hash >> 7 & 1 ? 1.f : -1.f,
          .figure = int((hash >> 9) % std::size(FIGURES)),
          .pattern = int(hash % 3)};
}

void show_evolved_cast(Run& run, const Cast& cast) {
  EvolvedLook look = evolved_look(run, *cast.move);
  Vec2 at = front(run);
  float reach = std::clamp(reach_of(run, *cast.move), 90.f, 340.f);
  FIGURES[look.figure](run, {look, at - Vec2{0, SHOT_HEIGHT}, cast.aim, reach});
  if (run.seals->all.alive() > 0)
    return;  // at most one at a time, so that fast moves don't hide the ground
  run.seals->all.add({.at = at, .look = look, .radius = 60 + 12 * look.size, .life = 0.8f});
  shake(run, 1.5f);
}

void show_evolution(Run& run, const PlayerMove& move) {
  EvolvedLook look = evolved_look(run, move);
  Vec2 at = front(run);
  for (int i = 0; i < 46; ++i) {
    // Just x is used below, so the ring flattens to a line along the ground.
    Vec2 aside = run.fx_rng.in_ring(8, 60);
    spark(run, look, i, at + Vec2{aside.x, -4}, {0, -run.fx_rng.range(90, 230)});
  }
  run.particles->burst(at - Vec2{0, SHOT_HEIGHT}, GOLD, 40, 190);
  run.particles->ring(run.player->body.at, 8, 120, GOLD, 0.8f);
  run.seals->all.add({.at = at, .look = look, .radius = 96, .life = 1.1f});
}

void puff(Run& run, const PlayerMove& move, Vec2 at, int count) {
  constexpr float MIN_DISTANCE = 40;  // pixels; sparks closer to the player would hide it
  if (distance(at, run.player->body.at) < MIN_DISTANCE) at = front(run);
  EvolvedLook look = evolved_look(run, move);
  for (int i = 0; i < count; ++i) {
    Vec2 way = from_angle(run.fx_rng.range(0, TAU));
    // Halving y squashes the circle to look flat on the ground.
    spark(run, look, i, at + Vec2{way.x, way.y / 2} * run.fx_rng.range(2, 22),
          {60 * way.x, -run.fx_rng.range(60, 200)});
  }
}

void show_great_blow(Run& run, const PlayerMove& move, Vec2 at, float radius) {
  Palette palette = look_of(run, move).palette;
  run.particles->ring(at, 0.4f * radius, 1.2f * radius, tone_of(palette, Tone::light), 0.35f, 5);
  run.particles->sprite(EffectShape::boom, palette, at - Vec2{0, 10},
                        {.life = 0.35f, .scale = radius / 55, .certain = true});
}

void trail_evolved(Run& run, const PlayerMove& move, Vec2 at, Vec2 velocity) {
  if (!move.uses_gift()) return;
  EvolvedLook look = evolved_look(run, move);
  float back = angle(-velocity) + run.fx_rng.range(-0.5f, 0.5f);
  look.size = 1;
  // There is no loop index here, so a random 0 to 2 keeps the second shape at one spark in three.
  spark(run, look, run.fx_rng.below(3), at - Vec2{0, SHOT_HEIGHT},
        from_angle(back) * run.fx_rng.range(20, 80));
}

void update_seals(Run& run, float dt) {
  run.seals->all.each([&](Seal& seal) {
    seal.age += dt;
    // Removes the element being visited, so Pool::each has to allow that.
    if (seal.age >= seal.life) run.seals->all.remove(seal);
  });
}

void draw_seals(Canvas& canvas, const Run& run) {
  constexpr int SIGNS = 6;
  constexpr float VERTICAL_FACTOR = 0.9f;  // as rings are
  run.seals->all.each([&](const Seal& seal) {
    const EvolvedLook& look = seal.look;
    float part = seal.age / seal.life, alpha = stepped_alpha(1 - part);
    // The square root makes growth quick at first: a quarter of the way through its life, a seal
    // already has 75% of its radius.
    float radius = seal.radius * (0.5f + 0.5f * std::sqrt(part)), turned = 2.2f * look.spin * part;
    auto on_it = [&](float at, float far) {
      return seal.at + Vec2{std::cos(at), VERTICAL_FACTOR * std::sin(at)} * (far * radius);
    };
    for (int i = 0; i < SIGNS; ++i) {
      float at = TAU * float(i) / SIGNS + turned;
      // Pattern 0 is a wide ring, 1 a spiral from a sixth of the radius to the full one, and 2 a
      // tight ring.
      float far = look.pattern == 0 ? 0.75f : look.pattern == 1 ? float(i + 1) / SIGNS : 0.45f;
      draw_effect(canvas, on_it(at, far),
                  {.shape = look.sign, .palette = look.palette, .angle = at, .alpha = alpha});
    }
  });
}
