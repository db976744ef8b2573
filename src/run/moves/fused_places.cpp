// Fused attacks on areas: falling objects, eruptions, lightning and slashes.

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/moves/fused.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace fused {
namespace {

// Times and resolves attacks that strike chosen spots on the ground. A begin function picks the
// spots at once and queues one delayed call per impact. That call adds a piece, whose act waits
// out a fall or a warning, deals its damage once and may leave a pool or a wider second hit. Bolts
// do without pieces: they pick a target and strike inside the timed call. The calls capture the
// move and the spec by reference, so both must outlive the last of them. The act functions compare
// piece.age with fixed times but do not advance it, and draw derives its picture from the same
// age.
constexpr float POOL_INTERVAL = 0.5f;

// Hits again with a larger radius and less damage.
void shatter(Run& run, const Piece& piece, float radius, float hit) {
  // The pixels fly off in eight directions, 45 degrees apart, and only decorate; the damage comes
  // from strike_all below.
  Colour colour = colour_of(run, *piece.move);
  for (int i = 0; i < 8; ++i)
    run.particles->pixel(piece.at - Vec2{0, 6}, colour,
                         {.velocity = from_angle(TAU * float(i) / 8) * 200, .size = 2});
  // The visible ring ends slightly outside the area that is hit: for a radius of 50 it grows from
  // 20 to 90, while the disc reaches 85. No list of struck enemies is passed on, so those in the
  // middle can be hit by the first burst and by this one.
  run.particles->ring(piece.at, 0.4f * radius, 1.8f * radius, colour, 0.5f);
  strike_all(run, disc(piece.at, 1.7f * radius), *piece.move, hit);
}

// A spec without a pool has zero seconds and adds no zone. The hit given here is the factor of the
// zone, which works at intervals of POOL_INTERVAL, so callers pass only a fraction of the main
// hit.
void leave_pool(Run& run, const Piece& piece, float radius, float seconds, float hit) {
  if (seconds > 0)
    add_zone(run, *piece.move, piece.at,
             {.radius = radius, .life = seconds, .interval = POOL_INTERVAL, .factor = hit});
}

}  // namespace

// --- Drops

constexpr float FALL_SECONDS = 0.5f;

// Places and delays are settled here, so an object falls where its target stood at the start and
// does not follow it.
void begin(Run& run, PlayerMove& move, const Drops& spec) {
  Targets near = some_near(run, spec.count);
  Vec2 middle = crowd(run, 0);
  // Three fifths of the objects, rounded up, go for enemies: 3 of 5, or 4 of 6. The rest scatter
  // ahead of the player.
  int aimed = spec.where == Where::partly_enemies ? (3 * spec.count + 4) / 5 : spec.count;
  // Without enemies everything scatters, which also keeps place_of from being asked about an empty
  // list.
  if (near.empty()) aimed = 0;
  for (int i = 0; i < spec.count; ++i) {
    Vec2 at = i >= aimed ? ahead(run, spec.scatter / 2) + around(run, 20, spec.scatter)
              : spec.where == Where::crowd ? middle + around(run, 0, 70)
                                           : place_of(run, near, i);
    // Five objects over one second start at 0, 0.2, 0.4, 0.6 and 0.8 seconds, each up to 0.1 later
    // so that the rhythm is uneven.
    later(run, spec.duration * float(i) / float(spec.count) + run.rng.range(0, 0.1f),
          [&move, &spec, at](Run& then) { add(then, move, at, Drop{&spec}); });
  }
}

// Needs no flag for having landed: the update that deals the damage also returns false and so ends
// the piece.
bool act(Run& run, Piece& piece, Drop& drop, float) {
  if (piece.age < FALL_SECONDS) return true;
  const Drops& spec = *drop.spec;
  int struck = burst(run, *piece.move, piece.at, spec.radius, spec.hit);
  run.particles->sprite(EffectShape::boom, palette(run, spec.motif), piece.at - Vec2{0, 10},
                        {.life = 0.3f,
                         .scale = std::clamp(spec.radius / 60, 1.f, 2.f),
                         .fades = false,
                         .certain = true});
  shake(run, 3);
  // The count is shared by the objects of the attack, so spec.coins limits them together, and one
  // landing gives at most one coin however many enemies it strikes. The leading :: is needed
  // because the parameter named drop hides the function.
  if (struck > 0 && run.fused->shared.coins < spec.coins) {
    ++run.fused->shared.coins;
    ::drop(run, PickupKind::coin, piece.at);
  }
  leave_pool(run, piece, 0.8f * spec.radius, spec.pool_seconds, 0.25f * spec.hit);
  if (spec.shatters) shatter(run, piece, spec.radius, 0.4f * spec.hit);
  return false;
}

void draw(const Brush& brush, const Piece& piece, const Drop& drop) {
  const Drops& spec = *drop.spec;
  // Runs from 0 to 1, as act ends the piece at FALL_SECONDS.
  float fallen = piece.age / FALL_SECONDS;
  Colour colour =
      tone_of(brush.palette(spec.motif), Tone::light);  // never red, which warns of danger
  brush.on_ground();
  draw_pixel_disc(brush.canvas, piece.at, 0.8f * spec.radius * fallen, SHADOW.faded(fallen));
  // The ring opens from 55% of the radius to the full radius of the burst, so at impact it shows
  // the true area.
  brush.ring(piece.at, spec.radius * (0.55f + 0.45f * fallen), colour.alpha(0.4f + 0.5f * fallen));
  brush.in_air();
  Vec2 from{-0.6f * spec.radius, -460};
  // Squaring makes the fall speed up: after half the time the object has covered only a quarter of
  // the way and is still 345 pixels up.
  Vec2 at = piece.at + from * (1 - fallen * fallen);
  brush.tail(spec.motif, at, direction(from) * (12 * spec.scale + 60 * fallen), 5 * spec.scale);
  brush.sprite(spec.motif, at, spec.scale, angle(-from), piece.age);
}

// --- Eruption

constexpr float WARNING_SECONDS = 0.4f, STANDING_SECONDS = 0.6f, RISING_SECONDS = 0.12f,
                SINKING_SECONDS = 0.15f;

// Chooses among three layouts: spacing gives lines from the player, otherwise circle_radius gives
// a circle around the player, and with neither the columns rise under enemies or, if there are
// none, at random places nearby.
void begin(Run& run, PlayerMove& move, const Eruption& spec) {
  Targets near = some_near(run, spec.count);
  Vec2 me = run.player->body.at;
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < spec.count; ++i) {
    Vec2 at = me;
    if (spec.spacing > 0) {
      // With a fork, even columns take one branch and odd ones the other. With a fork of 0 both
      // angles are the same and there is a single line.
      Vec2 line = from_angle(run.fused->front + (i % 2 ? spec.fork : -spec.fork));
      // The halved index puts columns in pairs on a fork. With a spacing of 40, columns 0 and 1
      // stand 50 pixels out and 2 and 3 stand at 90; on a single line column 3 would be at 170.
      // The second term shifts each one sideways by up to 14.
      at += line * (50 + spec.spacing * float(spec.fork > 0 ? i / 2 : i)) +
            Vec2{-line.y, line.x} * run.rng.range(-14, 14);
    } else if (spec.circle_radius > 0)
      at += from_angle(first + TAU * float(i) / float(spec.count)) * spec.circle_radius;
    else
      at = near.empty() ? me + around(run, 60, 220) : place_of(run, near, i);
    later(run, spec.duration * float(i) / float(spec.count),
          [&move, &spec, at](Run& then) { add(then, move, at, Column{&spec}); });
  }
}

bool act(Run& run, Piece& piece, Column& column, float) {
  const Eruption& spec = *column.spec;
  // The piece lives on after its eruption so that the column can be seen, and the flag keeps later
  // updates from dealing the damage again.
  if (!column.erupted && piece.age >= WARNING_SECONDS) {
    column.erupted = true;
    int struck = burst(run, *piece.move, piece.at, spec.radius, spec.hit);
    shake(run, 3);
    if (spec.heals) heal_for_each(run, struck);
    leave_pool(run, piece, 0.85f * spec.radius, spec.pool_seconds, 0.22f * spec.hit);
    if (spec.shatters) shatter(run, piece, spec.radius, 0.45f * spec.hit);
  }
  return piece.age < WARNING_SECONDS + STANDING_SECONDS;
}

void draw(const Brush& brush, const Piece& piece, const Column& column) {
  const Eruption& spec = *column.spec;
  Colour colour = tone_of(brush.palette(spec.motif), Tone::light);
  if (!column.erupted) {
    float warned = piece.age / WARNING_SECONDS;
    brush.on_ground();
    draw_pixel_disc(brush.canvas, piece.at, spec.radius * warned, colour.alpha(0.25f));
    // The ring tightens from 110% to exactly the radius of the burst.
    return brush.ring(piece.at, spec.radius * (1.1f - 0.1f * warned), colour.alpha(0.8f));
  }
  // The smaller of two ramps: 0.06 seconds after the eruption the column is half out, and 0.075
  // seconds before its end it is half sunk. In between both exceed 1, hence the cap below.
  float out = std::min((piece.age - WARNING_SECONDS) / RISING_SECONDS,
                       (WARNING_SECONDS + STANDING_SECONDS - piece.age) / SINKING_SECONDS);
  brush.standing(spec.motif, piece.at + Vec2{0, 0.25f * spec.radius}, spec.scale,
                 std::min(1.f, out), piece.age);
}

// --- Bolts

namespace {

void strike_bolt(Run& run, PlayerMove& move, const Bolts& spec, Vec2 at) {
  constexpr float BOLT_HEIGHT = 480;
  const float seconds = spec.pillar ? 0.6f : 0.38f;
  // A copy, so the changes below affect this bolt and not the look of the move.
  MoveLook look = look_of(run, move);
  look.palette = palette(run, spec.motif);
  look.beam = spec.pillar ? spec.motif.shape : EffectShape::lightning;
  run.particles->beam(at - Vec2{0, BOLT_HEIGHT}, PI / 2, BOLT_HEIGHT,
                      spec.pillar ? 0.9f * spec.radius : 30, look, seconds);
  run.particles->sprite(spec.motif.shape, look.palette, at - Vec2{0, 8},
                        {.life = seconds, .scale = 3, .certain = true});
  burst(run, move, at, spec.radius, spec.hit);
  shake(run, 2.5f);

  // Enemies that close were hit by the bolt itself.
  constexpr float DIRECT_HIT_RADIUS = 8, JUMP_RANGE = 150;
  // Seeds the list so that the first jump leaves the spot instead of picking the enemy under the
  // bolt. Enemies farther out in the burst are not listed and can still be jumped to.
  Struck struck;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (distance(enemy.body.at, at) <= DIRECT_HIT_RADIUS)
      struck.add(run.enemies->alive.handle(enemy));
  });
  // Each jump searches from the enemy struck last and deals half the bolt's hit, without further
  // loss. The chain ends early when nobody new is in range.
  for (int i = 0; i < spec.jumps; ++i) {
    Enemy* next = nearest(run, at, JUMP_RANGE, &struck);
    if (!next) return;
    struck.add(run.enemies->alive.handle(*next));
    Vec2 to = next->body.at, way = to - at;
    run.particles->beam(at - Vec2{0, SHOT_HEIGHT}, angle(way), length(way), 16, look, 0.3f);
    strike(run, *next, move, spec.hit / 2, way);
    at = to;
  }
}

}  // namespace

void begin(Run& run, PlayerMove& move, const Bolts& spec) {
  constexpr float BOLT_RANGE = 500;
  darken(run, move, spec.sky, spec.duration + 0.4f);
  // The target is chosen when the bolt falls, not when the attack begins, so the bolts follow the
  // enemies' movements.
  in_turn(run, spec.count, spec.duration / float(spec.count), [&move, &spec](Run& then, int i) {
    const Attacks::Shared& shared = then.fused->shared;
    const Enemy* whom = nullptr;
    // Bolts take the marked enemies in rotation: with 3 marks, bolts 0 to 4 go to marks 0, 1, 2,
    // 0, 1. A handle that yields no enemy leaves whom null, and the line below looks for one
    // nearby.
    if (spec.on_marked && shared.marks > 0)
      whom = then.enemies->alive.get(shared.marked[size_t(i % shared.marks)]);
    if (Targets near = some_near(then, 1, BOLT_RANGE); !whom && !near.empty()) whom = &near[0];
    if (whom) strike_bolt(then, move, spec, whom->body.at);
  });
}

// --- Slashes

constexpr float SLASH_INTERVAL = 0.12f, SLASH_SECONDS = 0.45f;

namespace {

// The line of a slash through the enemy's position.
struct Line {
  // Offsets from the position of the piece, not places in the world.
  Vec2 from, to;
};
// Gives two lines in every case. A cut with just one leaves the other with equal ends, which act
// and draw must skip. The result depends only on the cut and the tilt, so damage and picture
// agree.
std::array<Line, 2> lines_of(Cut cut, float tilt) {
  auto through = [](float angle, float length) {
    Vec2 half = from_angle(angle) * (length / 2);
    return Line{-half, half};
  };
  switch (cut) {
    case Cut::sword:
      return {{{{0, -300}, {0, 20}}, {}}};
    case Cut::gust:
      return {{through(tilt - 0.5f, 180), {}}};
    case Cut::rift:
      return {{through(1.8f * tilt, 680), through(1.8f * tilt + 1.5f, 280)}};
    case Cut::claws:
      return {{{{-110, -30}, {10, 0}}, {{110, -30}, {-10, 0}}}};
    default:
      return {{through(0.8f + 0.3f * tilt, 200), through(-0.8f + 0.3f * tilt, 200)}};
  }
}

}  // namespace

void begin(Run& run, PlayerMove& move, const Slashes& spec) {
  Targets near = some_near(run, spec.count);
  if (near.empty()) return;
  for (int i = 0; i < spec.count; ++i) {
    Vec2 at = place_of(run, near, i);
    float tilt = run.rng.range(-0.6f, 0.6f);
    // The tilt is rolled once and kept in the piece, because act and draw must both get the same
    // lines from it.
    later(run, SLASH_INTERVAL * float(i), [&move, &spec, at, tilt](Run& then) {
      add(then, move, at, Wound{.spec = &spec, .tilt = tilt});
    });
  }
}

// Goes through two phases, a mark and then the cut.
bool act(Run& run, Piece& piece, Wound& wound, float) {
  const Slashes& spec = *wound.spec;
  if (wound.cut) return piece.age < SLASH_SECONDS;
  if (piece.age < spec.mark_seconds) return true;
  wound.cut = true;
  // The age starts again at the cut, so from here on SLASH_SECONDS and the fading in draw count
  // from that moment.
  piece.age = 0;
  // One roll for the whole slash: a critical hit raises the lines and the burst alike.
  float hit = spec.hit * (run.rng.chance(spec.critical_chance) ? 1.8f : 1);
  // One list serves both strips, so that an enemy where the lines cross is known to the second.
  Struck struck;
  for (auto [from, to] : lines_of(spec.cut, wound.tilt)) {
    constexpr float CUT_WIDTH = 60;
    Vec2 way = to - from;
    if (from == to) continue;
    strike_all(run, strip(piece.at + from, angle(way), length(way), CUT_WIDTH), *piece.move,
               0.7f * hit, 0.5f, &struck);
  }
  // The burst comes without that list and adds to the lines: an enemy in the middle can take 0.7
  // and 0.5 of the hit.
  if (spec.stomps || spec.cut == Cut::cross || spec.cut == Cut::sword || spec.cut == Cut::claws)
    burst(run, *piece.move, piece.at, 62, hit / 2);
  run.particles->burst(piece.at - Vec2{0, 8}, colour_of(run, *piece.move), 14, 200);
  shake(run, 3.5f);
  return true;
}

void draw(const Brush& brush, const Piece& piece, const Wound& wound) {
  const Slashes& spec = *wound.spec;
  Colour colour = colour_of(brush.run, *piece.move);
  if (!wound.cut) {
    float marked = piece.age / spec.mark_seconds, radius = 46 * (1.5f - 0.5f * marked);
    brush.on_ground();
    brush.ring(piece.at, radius, colour.alpha(0.9f), 5);
    brush.in_air();
    // The sword comes down from 300 to 20 pixels above the target, ever faster; other motifs hover
    // at 46.
    Vec2 above{0, spec.cut == Cut::sword ? -300 + 280 * marked * marked : -46.f};
    return brush.sprite(spec.motif, piece.at + above, spec.cut == Cut::sword ? 3 : 1.5f);
  }
  // The line is drawn out to its full length in the first quarter of the time, then only gets
  // thinner.
  float left = 1 - piece.age / SLASH_SECONDS, drawn = std::min(1.f, 4 * (1 - left));
  const Tones tones = tones_of(colour);
  for (auto [from, to] : lines_of(spec.cut, wound.tilt))
    if (from != to)
      draw_cut(brush.pen, piece.at + from, piece.at + mix(from, to, drawn), 20 * left, tones);
  if (spec.cut == Cut::sword) brush.sprite(spec.motif, piece.at - Vec2{0, 40}, 3, 0, 0, left);
}

}  // namespace fused
