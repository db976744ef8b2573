/*
 * Turns slashes, beams, rings, surges and cuts into boxes and stripes on the ground's pixel grid.
 * Sizes come in world pixels and are divided by GROUND_SCALE before any pixel is chosen. For
 * slashes and beams the share of life left sets both shape and opacity, so their `life` must be
 * above zero. Arcs, rays and cuts are walked along one axis, with x and y swapped where rows suit
 * better than columns; `rows` tells the stripes which way round their coordinates are.
 */
#include "stage/strokes.h"

#include "engine/random.h"
#include "stage/effect_sprites.h"

namespace {

Tones faded(Tones tones, float alpha) {
  for (Colour& tone : tones) tone = tone.alpha(alpha);
  return tones;
}

int rounded(float v) {
  return whole(v + 0.5f);
}

// Besides its outline and its white inner edge.
constexpr int MAX_THICKNESS = 3;

// Cosines of the angles from its middle within which a slash has each thickness in pixels.
using Thickness = std::array<float, MAX_THICKNESS + 1>;

// Thickness follows a sine curve that is highest in the middle and sinks as `left` does. Entry i
// is the cosine of the angle at which the curve falls to i - 0.5, where it still rounds to i. The
// entries never decrease, so a search may stop at the first one that fails. At half life the
// heights are 1/3, 1 and 5/3, so no part is thicker than 1.
Thickness thickness_of(float half_angle, float left) {
  Thickness within;
  // No cosine is below -2, so a full circle has no gap.
  within[0] = half_angle < PI ? std::cos(half_angle) : -2;
  for (size_t i = 1; i < within.size(); ++i) {
    float height = (float(i) - 0.5f) / (float(MAX_THICKNESS) * left);  // height on a sine curve
    // No cosine reaches 2, which rules out a thickness the curve is too low for.
    within[i] = height < 1 ? std::cos(half_angle * std::acos(height) / (PI / 2)) : 2;
  }
  return within;
}

// `inward` counts pixels from the rim towards the centre. With a thickness of 3, -1 is outline, 0
// and 1 are middle, 2 is light and 3 is white.
Tone tone_of_swipe(int inward, int thick) {
  if (inward < 0) return Tone::outline;
  if (inward == thick) return Tone::white;
  return inward > thick / 2 ? Tone::light : Tone::middle;
}

void draw_arc(const PixelPen& pen, const Slash& slash, float left, float alpha) {
  const Tones tones = faded(tones_of(slash.palette), alpha);
  // Its radius grows while it fades.
  const float radius = slash.radius * (1 - 0.28f * left) / GROUND_SCALE;
  const Thickness within = thickness_of(std::min(slash.full_angle, TAU) / 2, left);
  // A quarter ends at 45 degrees, about 0.71 of the radius from its middle; one more pixel makes
  // up for the rounding down. A radius of 20 gives 15.
  const int reach = int(radius * 0.71f) + 1;

  // The left and right quarters of a circle are drawn by rows, the others by columns.
  for (bool rows : {true, false}) {
    Vec2 way = from_angle(slash.angle);
    int middle = pixel_at(slash.at.x), start = pixel_at(slash.at.y);
    // After the swap the same loop draws the top and bottom quarters, with `middle` as the
    // coordinate that its stripes lie across.
    if (!rows) std::swap(way.x, way.y), std::swap(middle, start);
    for (int sign : {1, -1}) {
      // One stripe for each depth from -1 to MAX_THICKNESS, hence the + 1 in the index below.
      std::array<Stripe, MAX_THICKNESS + 2> stripes;
      for (int along = -reach; along <= reach; ++along) {
        float out = std::sqrt(std::max(0.f, radius * radius - float(along * along)));
        // The cosine of the angle between this pixel and the direction of the slash, ready to
        // compare with `within`.
        float toward = dot({out * float(sign), float(along)}, way) / radius;
        int thick = -1;
        while (thick < MAX_THICKNESS && toward >= within[size_t(thick + 1)]) ++thick;
        if (thick < 0) continue;
        for (int inward = -1; inward <= thick; ++inward) {
          int at = rounded(out) - inward;
          // Pixels on the diagonal go to the quarters drawn by rows alone: at 5 along, those keep
          // 5 and the others start at 6. Otherwise translucent colours would be laid there twice.
          // Deeper pixels are nearer still to the centre, so the loop can end.
          if (at < std::abs(along) + !rows) break;  // belongs to another quarter
          int pixel = middle + sign * at;
          Colour colour = tones[tone_of_swipe(inward, thick)];
          stripes[size_t(inward + 1)].add(
              pen, rows, {start + along, start + along + 1, pixel, pixel + 1, colour});
        }
      }
      for (const Stripe& stripe : stripes) stripe.finish(pen, rows);
    }
  }
}

void draw_whip(const PixelPen& pen, const Slash& slash) {
  const Tones tones = tones_of(palette_of(Type::grass));
  // It sweeps across its arc, shooting out at the start and pulling back at the end.
  float age = slash.age / slash.life, sweep = 1 - std::min(age / 0.7f, 1.f);
  // Fast at first, then slower: at 0.35 of its life the whip has done 0.75 of its swing, and at
  // 0.7 all of it.
  float swung = 1 - sweep * sweep;
  // Full length is reached at a fifth of its life; in the last quarter it shrinks to 0.4.
  float reach = age > 0.75f ? 1 - (age - 0.75f) / 0.25f * 0.6f : std::min(1.f, 5 * age);
  float head = slash.angle + std::min(slash.full_angle, TAU) * (swung - 0.5f);
  float bend = swung < 1 ? 0.45f : 0.18f;  // its root trails behind
  int steps = std::max(4, int(slash.radius * reach / GROUND_SCALE));
  // Gives the place of a part of the whip, from 0 at the root to 1 at the tip. The wave is
  // multiplied by a sine that is zero at both, so the root stays at `slash.at` and the tip on its
  // arc.
  auto point = [&](float part) {
    Vec2 way = from_angle(head - (1 - part) * bend);
    float wave = std::sin(9 * part + 14 * age + float(slash.chance)) * 4.5f * std::sin(PI * part);
    return slash.at + way * (part * slash.radius * reach) + Vec2{-way.y, way.x} * wave;
  };
  // The whole outline comes first, or the box of each step would cover the body drawn a step
  // before.
  for (bool outline : {true, false})
    for (int i = 0; i <= steps; ++i) {
      float part = float(i) / float(steps);
      Vec2 at = point(part);
      int x = pixel_at(at.x), y = pixel_at(at.y), size = part < 0.55f ? 2 : 1;
      if (outline) {
        pen.box(x - 1, y - 1, size + 2, size + 2, tones[Tone::outline]);
        continue;
      }
      bool knot = i % 5 == 0;
      pen.box(x, y, size, size, tones[knot ? Tone::dark : Tone::middle]);
      if (!knot && size > 1) pen.box(x, y, 1, 1, tones[Tone::light]);
    }
  Vec2 tip = point(1), before = point(1 - 1 / float(steps));
  // Leaves out only the leaf at the tip; the whip itself is already drawn.
  if (!pen.near.has(tip)) return;
  draw_effect(pen.canvas, tip,
              {.shape = EffectShape::leaf,
               .palette = palette_of(Type::grass),
               .angle = angle(tip - before),
               .scale = 1.5f});
}

constexpr float FLICKER_RATE = 30;  // times a second
constexpr float BEND_LENGTH = 5;    // pixels of a lightning

// The cross-section of a beam in pixels: the extent of its core, and the width of each tone around
// it, from dark to white.
struct Section {
  float low = 0, high = 0;
  std::array<float, 4> half{};
};

// The bolt bends every BEND_LENGTH pixels, by up to half the beam's width to either side, and runs
// straight in between. The bends are hashed from `tick`, so they hold still within a tick and jump
// at the next one. Both ends stay on the beam's axis.
Section bolt_at(const Beam& beam, float along, float step) {
  int tick = int(beam.age * FLICKER_RATE);
  auto stray = [&](float at) {
    auto bend = [&](int i) {
      bool end = i <= 0 || float(i + 1) * BEND_LENGTH * GROUND_SCALE >= beam.length;
      return end ? 0 : (float(hash_unit(i, tick, beam.chance)) - 0.5f) * beam.width / GROUND_SCALE;
    };
    float i = std::floor(at / BEND_LENGTH);
    return mix(bend(int(i)), bend(int(i) + 1), at / BEND_LENGTH - i);
  };
  float here = stray(along), next = stray(along + step);
  // The core spans the offsets of this column and the next, so that a steep jump leaves no gap: -2
  // and 3 give a core from -2 to 3. With equal widths for the first three tones, only light and
  // white get drawn.
  return {std::min(here, next), std::max(here, next), {2, 2, 2, 1}};
}

Section ray_at(const Beam& beam, float along, float left) {
  constexpr float MAX_WAVE = 3;  // pixels, however wide it is
  float full = beam.width / GROUND_SCALE / 2 * (0.6f + 0.4f * left);
  float wave =
      std::sin(0.18f * GROUND_SCALE * along + FLICKER_RATE * beam.age + float(beam.chance));
  // The wave only takes away from the width: with `full` at 10, `half` swings between 4 and 10. It
  // never sinks below one pixel, so an old or narrow ray stays visible.
  float half = std::max(1.f, full - std::min(0.3f * full, MAX_WAVE) * (1 - wave));
  return {0, 0, {half + 1, half, std::max(1.f, half * 0.55f), std::max(1.f, half * 0.2f)}};
}

void draw_ray(const PixelPen& pen, const Beam& beam, float left, float alpha) {
  const Tones tones = faded(beam.tones, alpha);
  Vec2 way = from_angle(beam.angle), at = beam.at / GROUND_SCALE;
  // It is drawn column by column, or row by row where it is steep.
  const bool rows = std::abs(way.y) > std::abs(way.x);
  if (rows) std::swap(way.x, way.y), std::swap(at.x, at.y);
  // A level beam would divide by zero where its ends are cut.
  if (std::abs(way.y) < 0.001f) way.y = 0.001f;
  // `steepness` turns a width across the beam into a height within a column, and is also the
  // distance along the beam from one column to the next. It is about 1.41 at 45 degrees and no
  // more, since the swap made x the longer side.
  const float length = beam.length / GROUND_SCALE, steepness = 1 / std::abs(way.x);
  // The corners of the square ends stick out past the ends of the middle line, so `slant` adds
  // columns for them.
  const float far = at.x + way.x * length, slant = beam.width / GROUND_SCALE * std::abs(way.y);
  const PixelPen::Range seen = rows ? pen.rows : pen.columns;
  const int first = std::max(seen.from, rounded(std::min(at.x, far) - slant));
  const int last = std::min(seen.to, rounded(std::max(at.x, far) + slant));

  for (int x = first; x < last; ++x) {
    // Measured at the centre of the pixel. For a beam that runs left both values are negative, so
    // `along` still grows from its start.
    float beyond = float(x) + 0.5f - at.x, along = beyond / way.x;
    Section section = beam.shape == EffectShape::lightning ? bolt_at(beam, along, steepness)
                                                           : ray_at(beam, along, left);
    float middle = at.y + along * way.y;
    // Cuts the ends at a right angle.
    float start = at.y - beyond * way.x / way.y, end = start + length / way.y;
    if (start > end) std::swap(start, end);
    // From the widest tone to the narrowest, each laid over the one before.
    for (size_t i = 0; i < section.half.size(); ++i) {
      float half = section.half[i];
      if (i < 3 && half == section.half[i + 1]) continue;  // hidden by the next tone
      int from = rounded(std::clamp(middle + (section.low - half) * steepness, start, end));
      int to = rounded(std::clamp(middle + (section.high + half) * steepness, start, end));
      Stripe{x, x + 1, from, to, tones[Tone(i + 1)]}.finish(pen, rows);
    }
  }
}

void draw_riders(const PixelPen& pen, const Beam& beam, float alpha) {
  constexpr float SPRITE_DISTANCE = 26, SPRITE_SPEED = 420, LANE_WIDTH = 44;
  Vec2 way = from_angle(beam.angle), across{-way.y, way.x};
  const int lanes = std::max(1, int(beam.width / LANE_WIDTH));
  int lane = 0;
  // The sprites move by shifting the first one: at an age of 0.1 it stands at 42 mod 26 = 16. More
  // lanes put them closer together along the beam, and the last 6 world pixels stay free.
  for (float at = std::fmod(SPRITE_SPEED * beam.age, SPRITE_DISTANCE); at < beam.length - 6;
       at += SPRITE_DISTANCE / float(lanes)) {
    float stray = std::sin(0.3f * at + float(beam.chance)) * 0.18f * beam.width / float(lanes);
    stray += (float(lane = (lane + 2) % lanes) - 0.5f * float(lanes - 1)) * LANE_WIDTH;
    Vec2 middle = beam.at + way * at + across * stray;
    if (!pen.near.has(middle)) continue;
    draw_effect(pen.canvas, middle,
                {.shape = beam.shape,
                 .palette = beam.palette,
                 .frame = int(at / SPRITE_DISTANCE + 12 * beam.age),
                 .angle = beam.angle,
                 .scale = 1.5f,
                 .alpha = alpha});
  }
}

}  // namespace

Tones tones_of(Palette palette) {
  Tones tones;
  for (int i = 0; i < tones.size(); ++i) tones[Tone(i)] = tone_of(palette, Tone(i));
  return tones;
}

// The order has to be that of Tone, from outline to white, with the given colour untouched in the
// middle.
Tones tones_of(Colour middle) {
  const Colour black(0x000000), white;
  return {mix(middle, black, 0.7f), mix(middle, black, 0.4f), middle, mix(middle, white, 0.5f),
          mix(middle, white, 0.85f)};
}

// At 0.5 it gives 0.66. Even at 0 it still gives 0.33, so a stroke vanishes only when it is no
// longer drawn.
float stepped_alpha(float left) {
  return left > 0.66f ? 1 : left > 0.33f ? 0.66f : 0.33f;
}

void draw_ring(const PixelPen& pen, const Ring& ring) {
  float age = ring.age / ring.life, width = (ring.width < 4 ? 1 : 2) * GROUND_SCALE;
  // Never less than the width, so the inner radius cannot become negative when a ring starts or
  // ends at 0.
  float outer = std::max(width, mix(ring.from, ring.to, age));
  draw_band(pen, ring.at, outer - width, outer, ring.colour.faded(stepped_alpha(1 - age)));
}

void draw_band(const PixelPen& pen, Vec2 at, float inner, float outer, Colour colour) {
  constexpr float FLATNESS = 0.9f;
  inner /= GROUND_SCALE, outer /= GROUND_SCALE;
  int x = pixel_at(at.x), y = pixel_at(at.y), height = int(std::ceil(outer * FLATNESS));
  // Rows outside the pen's range are skipped before any width is worked out.
  for (int row = std::max(-height, pen.rows.from - y); row < std::min(height, pen.rows.to - y);
       ++row) {
    // Stretches the row back onto a circle, so that circle arithmetic gives the width of the
    // flattened band. With radii 8 and 10, row 0 runs from 8 to 10 on each side, and row 8 lies
    // beyond the hole and is 3 wide each way.
    float beyond = (float(row) + 0.5f) / FLATNESS;
    auto reach = [&](float radius) {
      return rounded(std::sqrt(std::max(0.f, radius * radius - beyond * beyond)));
    };
    int from = reach(inner), to = reach(outer);
    // No hole in this row: one box covers both sides.
    if (from == 0) {
      pen.box(x - to, y + row, 2 * to, 1, colour);
      continue;
    }
    pen.box(x + from, y + row, to - from, 1, colour);
    pen.box(x - to, y + row, to - from, 1, colour);
  }
}

void draw_surge(const PixelPen& pen, Vec2 at, float radius, const Tones& tones, float alpha) {
  struct Layer {
    float behind, wide;  // the ground's pixels
    Tone tone;
    float alpha;
  };
  // Each layer begins where the one before it ends, at 0, 1, 3, 4 and 6 pixels behind the front,
  // so the translucent ones don't mix with the others.
  constexpr Layer LAYERS[] = {{0, 1, Tone::dark, 1},
                              {1, 2, Tone::middle, 1},
                              {3, 1, Tone::white, 1},
                              {4, 2, Tone::light, 0.5f},
                              {6, 5, Tone::light, 0.2f}};
  for (const Layer& layer : LAYERS) {
    float outer = radius - layer.behind * GROUND_SCALE, inner = outer - layer.wide * GROUND_SCALE;
    // While the surge is small, the layers at the back have no radius yet and are left out; one
    // that has just begun is a disc.
    if (outer > 0)
      draw_band(pen, at, std::max(0.f, inner), outer, tones[layer.tone].alpha(layer.alpha * alpha));
  }
}

void draw_slash(const PixelPen& pen, const Slash& slash) {
  float left = 1 - slash.age / slash.life;
  draw_arc(pen, slash, left, stepped_alpha(left) * (slash.whip ? 0.55f : 1));
  if (slash.whip) draw_whip(pen, slash);
}

void draw_beam(const PixelPen& pen, const Beam& beam) {
  float left = 1 - beam.age / beam.life, alpha = stepped_alpha(left);
  draw_ray(pen, beam, left, alpha);
  draw_riders(pen, beam, alpha);
}

void draw_cut(const PixelPen& pen, Vec2 from, Vec2 to, float width, const Tones& tones) {
  Vec2 start = from / GROUND_SCALE, way = (to - from) / GROUND_SCALE;
  const bool rows = std::abs(way.y) > std::abs(way.x);
  if (rows) std::swap(start.x, start.y), std::swap(way.x, way.y);
  const int steps = std::max(1, int(std::abs(way.x))),
            first = whole(std::min(start.x, start.x + way.x));
  std::array<Stripe, 3> stripes;
  for (int i = 0; i < steps; ++i) {
    // `part` runs with the columns from left to right, `along` from `from` to `to`. They differ
    // when the cut runs left, and without the flip it would slope the wrong way.
    float part = (float(i) + 0.5f) / float(steps), along = way.x < 0 ? 1 - part : part;
    float middle = start.y + way.y * along, half = width / GROUND_SCALE / 2 * std::sin(PI * part);
    const float halves[] = {half + 1, half, 0.4f * half};
    constexpr Tone TONES[] = {Tone::dark, Tone::light, Tone::white};
    for (size_t layer = 0; layer < stripes.size(); ++layer)
      stripes[layer].add(pen, rows,
                         {first + i, first + i + 1, rounded(middle - halves[layer]),
                          rounded(middle + halves[layer]), tones[TONES[layer]]});
  }
  for (const Stripe& stripe : stripes) stripe.finish(pen, rows);
}
