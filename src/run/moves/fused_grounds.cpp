// Fused attacks with lasting areas: vortexes, prisons and sanctuaries.

#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/moves/fused.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/run.h"
#include "stage/ground_patch.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace fused {
namespace {

constexpr float AXES_RADIUS = 60;  // pixels from the middle of a cage

// Fades in at the start and out at the end: 0 to 1.
float open(float age, float duration, float fade_in, float fade_out) {
  // The smaller of the two fades wins. With a duration of 3 and fades of 0.35 and 0.4, it is 0.5
  // at age 0.175 and again at 2.8.
  return std::clamp(std::min(age / fade_in, (duration - age) / fade_out), 0.f, 1.f);
}

void blast(Run& run, const Piece& piece, float radius, float hit) {
  Colour colour = colour_of(run, *piece.move);
  // Reaches a tenth beyond the area itself, so enemies at its rim are hit too.
  strike_all(run, disc(piece.at, 1.1f * radius), *piece.move, hit);
  run.particles->ring(piece.at, 0.3f * radius, 1.5f * radius, colour, 0.5f, 5);
  run.particles->ring(piece.at, 0.2f * radius, 1.2f * radius, Colour(), 0.35f, 5);
  run.particles->burst(piece.at - Vec2{0, 6}, colour, 40, 280);
  shake(run, 9);
}

}  // namespace

// --- Vortex

constexpr float VORTEX_INTERVAL = 0.3f;

void begin(Run& run, PlayerMove& move, const Vortex& spec) {
  Vec2 at = spec.at_crowd ? crowd(run, 140) : ahead(run);
  // The direction is fixed now; a travelling vortex keeps its course when the player turns.
  add(run, move, at, Whirl{.spec = &spec, .way = from_angle(run.fused->front)});
}

bool act(Run& run, Piece& piece, Whirl& whirl, float dt) {
  const Vortex& spec = *whirl.spec;
  // With a speed it travels, at a crowd it stays where it began, and otherwise it glides after the
  // point ahead of the player, closing about 12% of the gap in a frame at 60 frames a second.
  if (spec.speed > 0)
    piece.at += whirl.way * spec.speed * dt;
  else if (!spec.at_crowd)
    piece.at = mix(piece.at, ahead(run), 1 - std::exp(-8 * dt));

  constexpr float MIN_PULL_DISTANCE = 12, BOSS_PULL_SHARE = 0.35f;
  run.enemies->alive.each([&](Enemy& enemy) {
    float far = distance(enemy.body.at, piece.at);
    // The pull reaches a quarter farther than the hits: 100 pixels for a radius of 80. Enemies
    // near the centre are left alone, or they would be dragged back and forth across it.
    if (far > MIN_PULL_DISTANCE && far < 1.25f * spec.radius)
      pull(run, enemy, piece.at, spec.pull * dt, BOSS_PULL_SHARE);
  });
  if (piece.age < spec.duration) {
    if (timer_fires(whirl.hit_t, VORTEX_INTERVAL, dt))
      strike_all(run, disc(piece.at, spec.radius), *piece.move, spec.hit);
    return true;
  }
  if (spec.blast > 0) blast(run, piece, spec.radius, spec.blast);
  // The crater is a zone of its own, because this piece is removed as soon as act returns false.
  if (spec.crater)
    add_zone(run, *piece.move, piece.at,
             {.radius = 60, .life = 3, .interval = 0.5f, .factor = 0.35f});
  return false;
}

void draw(const Brush& brush, const Piece& piece, const Whirl& whirl) {
  constexpr int ARMS = 3, SPRITES_PER_ARM = 7;
  constexpr float SPIN_SPEED = 4.2f, TWIST = 2.6f, RISE_HEIGHT = 36, VERTICAL_FACTOR = 0.8f;
  const Vortex& spec = *whirl.spec;
  // Only the picture opens and closes; pull and hits use the full radius from the start.
  float radius = spec.radius * open(piece.age, spec.duration, 0.35f, 0.4f),
        turned = SPIN_SPEED * piece.age;
  Palette palette = brush.palette(spec.motif);
  brush.on_ground();
  draw_patch(brush.canvas, piece.at, radius, tone_of(palette, Tone::middle), piece.age,
             is_fire(palette));
  if (spec.hole) {
    draw_pixel_disc(brush.canvas, piece.at, 0.45f * radius, {0.03f, 0.01f, 0.06f, 0.85f});
    brush.ring(piece.at, 0.45f * radius, tone_of(palette, Tone::light), 5);
  }
  brush.in_air();
  for (int arm = 0; arm < ARMS; ++arm)
    for (int i = SPRITES_PER_ARM; i > 0; --i) {
      // Each arm is drawn from its outer end inwards. The twist grows with the distance, so the
      // outer end lags 2.6 radians behind the middle and the arm bends into a spiral.
      float out = float(i) / SPRITES_PER_ARM, at = turned + TAU * float(arm) / ARMS - TWIST * out;
      // The lift grows with the square of the distance, 36 pixels at the rim but 9 halfway, which
      // makes a funnel.
      Vec2 spot = piece.at + Vec2{std::cos(at), VERTICAL_FACTOR * std::sin(at)} * (out * radius) -
                  Vec2{0, RISE_HEIGHT * out * out};
      brush.sprite(spec.motif, spot, 1 + 1.4f * out, at + PI / 2, piece.age + out);
    }
  // Blades turn against the arms, 1.4 times as fast. Without a shape for them the loop ends at
  // once.
  for (int i = 0; i < 5 && spec.blades.shape != EffectShape::none; ++i) {
    float at = TAU * float(i) / 5 - 1.4f * turned;
    brush.sprite(spec.blades,
                 piece.at + Vec2{std::cos(at), VERTICAL_FACTOR * std::sin(at)} * (0.75f * radius),
                 2, at, piece.age);
  }
}

// --- Prison

constexpr float PRISON_INTERVAL = 0.4f;
// Each falling axe keeps the address of this spec, so it has to outlive the cage.
constexpr Drops AXE{.motif = {EffectShape::axeslash, Type::steel},
                    .count = 5,
                    .radius = 78,
                    .hit = 2.6f,
                    .scale = 4};

void begin(Run& run, PlayerMove& move, const Prison& spec) {
  add(run, move, crowd(run, 100), Cage{.spec = &spec});
  play(Sfx::signature, 0.8f);
}

namespace {

void drop_axes(Run& run, const Piece& cage) {
  // Position and move are copied because the cage is removed before the later axes fall.
  in_turn(run, AXE.count, 0.12f, [at = cage.at, move = cage.move](Run& then, int i) {
    // The first axe falls in the middle, the other four around it at 72, 144, 216 and 288 degrees.
    Vec2 aside = i ? from_angle(TAU * float(i) / float(AXE.count)) * AXES_RADIUS : Vec2{};
    add(then, *move, at + aside, Drop{&AXE});
  });
}

}  // namespace

bool act(Run& run, Piece& piece, Cage& cage, float dt) {
  const Prison& spec = *cage.spec;
  constexpr float INNER_MARGIN = 6, OUTER_MARGIN = 40, PULL_SPEED = 70, BOSS_PULL_SHARE = 0.4f;
  run.enemies->alive.each([&](Enemy& enemy) {
    // Measured from the wall, negative inside. With a radius of 90, enemies between 84 and 130
    // pixels from the middle are drawn inwards; those deeper inside move freely, and those farther
    // out are not caught.
    float far = distance(enemy.body.at, piece.at) - spec.radius;
    if (far > -INNER_MARGIN && far < OUTER_MARGIN)
      pull(run, enemy, piece.at, PULL_SPEED * dt, BOSS_PULL_SHARE);
  });
  if (piece.age < spec.duration) {
    if (timer_fires(cage.hit_t, PRISON_INTERVAL, dt))
      strike_all(run, disc(piece.at, spec.radius), *piece.move, spec.hit);
    return true;
  }
  // The blast is weaker when axes follow, since they bring hits of their own.
  blast(run, piece, spec.radius, spec.axes ? 0.8f : 2);
  if (spec.axes) drop_axes(run, piece);
  return false;
}

namespace {

void draw_link(const Brush& brush, const Piece& piece, const Prison& spec, Vec2 from, Vec2 to) {
  Vec2 way = to - from;
  Palette palette = brush.palette(spec.motif);
  // The beam's life is three times the prison's, so it never gets past a third of it. Its chance
  // comes from the post's fixed position and so stays the same in every frame.
  if (spec.links == EffectShape::lightning)
    return draw_beam(brush.pen, {.at = from,
                                 .angle = angle(way),
                                 .length = length(way),
                                 .width = 22,
                                 .tones = tones_of(palette),
                                 .shape = spec.links,
                                 .life = 3 * spec.duration,
                                 .age = piece.age,
                                 .chance = int(from.x)});
  constexpr float LINK_SPACING = 14;
  // Leaves the posts themselves free: a gap of 50 pixels gets sprites at 14, 28 and 42.
  for (float at = LINK_SPACING; at < length(way); at += LINK_SPACING)
    brush.sprite({spec.links, spec.motif.type}, from + direction(way) * at, 1);
}

}  // namespace

void draw(const Brush& brush, const Piece& piece, const Cage& cage) {
  constexpr float VERTICAL_FACTOR = 0.9f;
  const Prison& spec = *cage.spec;
  float out = open(piece.age, spec.duration, 0.25f, 0.15f);
  Colour colour = colour_of(brush.run, *piece.move);
  brush.on_ground();
  draw_patch(brush.canvas, piece.at, spec.radius, colour.alpha(out), piece.age);
  auto post = [&](int i) {
    Vec2 way = from_angle(TAU * float(i) / float(spec.count));
    return piece.at + Vec2{way.x, VERTICAL_FACTOR * way.y} * spec.radius;
  };
  for (int i = 0; i < spec.count; ++i) {
    // For the last post, i + 1 is a full turn and gives the first one again, which closes the
    // ring.
    Vec2 here = post(i), next = post(i + 1);
    brush.standing(spec.motif, here, 2.4f, out, piece.age);
    // Links show only while the posts stand at full height. The gaps between crystals are only
    // drawn: act pulls enemies in all around.
    if (out < 1 || (spec.links == EffectShape::crystal && i % 3 == 0)) continue;  // ways out of it
    // One pixel in front of the nearer post, so the link covers both.
    brush.at_foot(std::max(here.y, next.y) + 1);
    draw_link(brush, piece, spec, here - Vec2{0, 26}, next - Vec2{0, 26});
  }
}

// --- Sanctuary

constexpr float HEAL_INTERVAL = 0.5f;

void begin(Run& run, PlayerMove& move, const Sanctuary& spec) {
  // Stays where the player stood at the start, so leaving the circle means no more healing.
  add(run, move, run.player->body.at, Shelter{.spec = &spec});
  protect(run, 0.8f);
  say(run, t("Santuario"), 1.6f);
}

bool act(Run& run, Piece& piece, Shelter& shelter, float dt) {
  const Sanctuary& spec = *shelter.spec;
  if (piece.age >= spec.duration) return false;
  // Everything below happens once per interval, not in every frame.
  if (!timer_fires(shelter.heal_t, HEAL_INTERVAL, dt)) return true;
  if (distance(run.player->body.at, piece.at) < spec.radius) {
    // `heal` is a share for a second, so each tick gives half of it: 0.04 heals 2% of full health.
    heal_real(run, run.player->health.max() * double(spec.heal * HEAL_INTERVAL));
    protect(run, 0.12f);
  }
  // A distance for each tick, about 5.3 pixels, so it must not be multiplied by dt. The minus sign
  // below turns the pull into a push, and bosses get all of it.
  constexpr float SHOVE_DISTANCE = 320 / 60.f;  // pixels
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, piece.at) < 0.9f * spec.radius)
      pull(run, enemy, piece.at, -SHOVE_DISTANCE, 1);
  });
  return true;
}

void draw(const Brush& brush, const Piece& piece, const Shelter& shelter) {
  const Sanctuary& spec = *shelter.spec;
  float radius = spec.radius * open(piece.age, spec.duration, 0.5f, 0.6f);
  Colour colour = colour_of(brush.run, *piece.move);
  brush.on_ground();
  draw_patch(brush.canvas, piece.at, radius, colour, piece.age);
  auto place = [&](float way, float far) {
    return piece.at + Vec2{std::cos(way), 0.9f * std::sin(way)} * (far * radius);
  };
  constexpr int HEARTS = 14, GUARDS = 8;
  float out = open(piece.age, spec.duration, 0.3f, 0.3f);
  // The half step keeps the swords off the axes: the first stands at 22.5 degrees, the next at
  // 67.5.
  for (int i = 0; i < GUARDS; ++i)
    brush.standing({EffectShape::sword, Type::steel}, place(TAU * (float(i) + 0.5f) / GUARDS, 1),
                   2.2f, out);
  brush.in_air();
  for (int i = 0; i < HEARTS; ++i) {
    // Runs from 0 to 1 in about 1.7 seconds and starts over; the 0.37 for each heart keeps them
    // from rising together.
    float rises = std::fmod(0.6f * piece.age + 0.37f * float(i), 1.f);
    // The place depends only on i, so a heart returns to the same spot: number 2 is always 0.25 +
    // 0.6 * 0.22 = 0.38 of the radius from the middle.
    brush.sprite(spec.motif,
                 place(2.4f * float(i), 0.25f + 0.6f * std::fmod(0.61f * float(i), 1.f)) -
                     Vec2{0, 60 * rises},
                 1.5f, 0, 0, stepped_alpha(1.2f - rises));
  }
}

}  // namespace fused
