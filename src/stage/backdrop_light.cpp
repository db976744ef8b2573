/*
 * Lights the backdrop in two passes, one below the creatures and one above, so that they are
 * tinted less than the ground. Morning adds sun from the upper left and shade towards the lower
 * right, night splits one violet tint between the passes, and plain draws neither. light_at gives
 * the light of the lower pass for a single point, so its formulas must change along with
 * draw_light_below. draw_air adds the motes at any daytime; their places follow from the time
 * alone.
 */
#include "stage/backdrop_light.h"

namespace {

constexpr Colour SUN{120 / 255.f, 74 / 255.f, 16 / 255.f};  // is added
constexpr Colour SHADE{0.16f, 0.08f, 0.34f}, NIGHT{0.07f, 0.04f, 0.24f, 0.52f};
constexpr float NIGHT_SHARE_BELOW = 0.7f;  // below the creatures, which get only the rest
constexpr float MAX_SHADE = 0.42f;
constexpr float SUN_ON_LAND = 0.62f, SUN_ON_WATER = 0.3f;  // more would turn it grey

// How much of the sunlight falls where these motes float.
constexpr EnumArray<Motes, float, MOTES_COUNT> SUNLIGHT =
    by_id<Motes, float>({{Motes::seeds, 1}, {Motes::dust, 0.35f}, {Motes::embers, 0.6f}});

// Blends from the last biome to the present one as the ground fades. Halfway from dust to seeds,
// it is (0.35 + 1) / 2 = 0.675.
float how_open(const Ground& ground) {
  auto open = [](int number) { return SUNLIGHT[biome(number).motes]; };
  return mix(open(ground.last_biome()), open(ground.biome()), ground.eased_fade());
}

// 1 in the upper left corner, 0 from the middle on. `at` goes from 0 to 1 on both ways.
float sunlight(Vec2 at) {
  return smooth(std::clamp(1.1f - 1.05f * at.x - 0.75f * at.y, 0.f, 1.f));
}
float shadow(Vec2 at) {
  // Stays 0 while the two coordinates add up to less than about 0.94. The lower right corner has
  // 0.85 before smoothing.
  return smooth(std::clamp(0.8f * at.x + 0.8f * at.y - 0.75f, 0.f, 1.f));
}

Vec2 share(const Rect& view, Vec2 at) {
  return {(at.x - view.x) / view.w, (at.y - view.y) / view.h};
}

// A colour for each corner of the view's cells.
template <class Know>
void draw_gradient(Canvas& canvas, const Rect& view, float cell, Know colour_at) {
  // The grid starts at a multiple of the cell, up to one cell before the view, hence one column
  // and row more. For a view from 50 to 150 and cells of 40, four columns run from 40 to 200.
  int columns = int(std::ceil(view.w / cell)) + 1, rows = int(std::ceil(view.h / cell)) + 1;
  float left = std::floor(view.x / cell) * cell, top = std::floor(view.y / cell) * cell;
  // Neighbouring rows of cells share a line of corners. After each row the lines are swapped, so
  // colour_at is asked just once for a corner. A line has one corner more than there are columns.
  std::vector<Colour> above(size_t(columns) + 1), below(above);
  auto know = [&](std::vector<Colour>& line, int row) {
    for (int i = 0; i <= columns; ++i)
      line[size_t(i)] = colour_at(Vec2{left + float(i) * cell, top + float(row) * cell});
  };
  know(above, 0);
  for (int row = 0; row < rows; ++row, std::swap(above, below)) {
    know(below, row + 1);
    for (int i = 0; i < columns; ++i) {
      size_t at = size_t(i);
      // Clockwise from the upper left. A cell whose corners are all transparent isn't drawn.
      Corners corners{above[at], above[at + 1], below[at + 1], below[at]};
      if (above[at].a + above[at + 1].a + below[at].a + below[at + 1].a > 0)
        canvas.box({left + float(i) * cell, top + float(row) * cell, cell, cell}, corners);
    }
  }
}

}  // namespace

void draw_light_below(Canvas& canvas, const Ground& ground, const Rect& view, Daytime daytime) {
  if (daytime == Daytime::night) return canvas.box(view, NIGHT.faded(NIGHT_SHARE_BELOW));
  if (daytime == Daytime::plain) return;
  const float open = how_open(ground);
  canvas.push();
  canvas.set_glow(true);
  draw_gradient(canvas, view, TILE, [&](Vec2 at) {
    float light = sunlight(share(view, at)) * open;
    // Spares the look at the ground's depth. The colour stays that of the sun, so that the blend
    // towards this corner changes in alpha alone.
    if (light <= 0) return SUN.alpha(0);
    // A depth of -3 or less counts as land and 3 or more as water. At 0 the share is midway, 0.46,
    // so the light has no hard edge at the shore.
    float wet = std::clamp((ground.depth(at) + 3) / 6, 0.f, 1.f);
    return SUN.alpha(light * mix(SUN_ON_LAND, SUN_ON_WATER, wet));
  });
  canvas.pop();
  // Drawn after the pop, so that it darkens and isn't added as a glow. It changes slowly across
  // the view, so cells four times as wide are enough.
  draw_gradient(canvas, view, 4 * TILE,
                [&](Vec2 at) { return SHADE.alpha(MAX_SHADE * shadow(share(view, at))); });
}

LocalLight light_at(const Ground& ground, const Rect& view, Vec2 at, Daytime daytime) {
  if (daytime == Daytime::night) return {NIGHT.faded(NIGHT_SHARE_BELOW)};
  if (daytime == Daytime::plain) return {SUN.alpha(0)};
  float sun = sunlight(share(view, at)) * how_open(ground) * SUN_ON_LAND;
  float dark = MAX_SHADE * shadow(share(view, at));
  // One colour can't hold both, so the stronger one stands for this place. Only sunlight is marked
  // as added.
  if (sun > dark) return {SUN.alpha(sun), true};
  return {SHADE.alpha(dark)};
}

void draw_light_above(Canvas& canvas, const Ground& ground, Daytime daytime) {
  const Rect all{0, 0, canvas.size().x, canvas.size().y};
  // The share that draw_light_below left over, laid over creatures and ground alike.
  if (daytime == Daytime::night) return canvas.box(all, NIGHT.faded(1 - NIGHT_SHARE_BELOW));
  if (daytime == Daytime::plain) return;
  // Beams of light, as if through leaves.
  struct Beam {
    float from, to, light;  // angles, of a quarter turn
  };
  constexpr Beam BEAMS[] = {{0.12f, 0.2f, 0.1f},
                            {0.29f, 0.33f, 0.14f},
                            {0.41f, 0.53f, 0.1f},
                            {0.6f, 0.64f, 0.13f},
                            {0.73f, 0.84f, 0.09f}};
  const Vec2 source{-0.05f * all.w, -0.12f * all.h};
  canvas.push();
  canvas.set_glow(true);
  // The triangles of a beam all start at the source and overlap. Up to 0.45 of the width four of
  // them add up, then three, two and one, which makes the light fade in steps.
  constexpr float BEAM_LENGTHS[] = {0.45f, 0.65f, 0.9f, 1.2f};  // it fades on its way
  for (const Beam& beam : BEAMS)
    for (float reach : BEAM_LENGTHS) {
      auto end = [&](float part) { return source + from_angle(part * PI / 2) * (reach * all.w); };
      canvas.triangle(source, end(beam.from), end(beam.to),
                      SUN.alpha(beam.light * how_open(ground) * 0.5f));
    }
  canvas.pop();
}

void draw_air(Canvas& canvas, const Ground& ground, float t) {
  constexpr int MOTE_COUNT = 44;
  const Vec2 size = canvas.size();
  EnumArray<Motes, float, MOTES_COUNT> shares = {};
  // Both lines add, since the two biomes may have the same motes, whose shares then come to 1.
  shares[biome(ground.last_biome()).motes] += 1 - ground.eased_fade();
  shares[ground.look().motes] += ground.eased_fade();
  // A fixed number from 0 to 1 for each pair of arguments, so a mote keeps its traits from frame
  // to frame without being stored.
  auto chance = [](int n, int salt) {
    double s = std::sin(n * 12.9898 + salt * 78.233) * 43758.5453;
    return float(s - std::floor(s));
  };
  auto mote = [](Canvas& on, float x, float y, float side, Colour colour) {
    on.box({std::round(x), std::round(y), side, side}, colour);
  };
  for (int kind = 0; kind < MOTES_COUNT; ++kind) {
    const float share = shares[Motes(kind)];
    if (share <= 0.01f) continue;
    for (int n = 0; n < MOTE_COUNT; ++n) {
      // The salts lie 6 apart, so the three kinds of motes don't share any.
      float r1 = chance(n, 1 + kind), r2 = chance(n, 7 + kind), r3 = chance(n, 13 + kind);
      if (Motes(kind) == Motes::seeds) {
        mote(canvas, r1 * size.x + 40 * std::sin(0.4f * t + 6 * r2),
             0.9f * r3 * size.y + 30 * std::cos(0.3f * t + 6 * r1), 3,
             {1, 0.95f, 0.5f, (0.5f + 0.5f * std::sin(1.5f * t + 10 * r2)) * 0.8f * share});
      } else if (Motes(kind) == Motes::dust) {
        mote(canvas, r1 * size.x + 20 * std::sin(0.5f * t + 9 * r3),
             std::fmod(r3 * size.y + (10 + 20 * r2) * t, size.y), 2 + std::floor(2 * r2),
             {0.7f, 0.88f, 1, 0.55f * share});
      } else {  // embers, which rise
        // Runs from 0 to the height of the screen and starts over. Measured from the bottom it
        // becomes a rise, and the alpha below falls to 0 towards the top, which hides the jump
        // back.
        float fallen = std::fmod(r3 * size.y + (30 + 60 * r2) * t, size.y);
        mote(canvas, r1 * size.x + 25 * std::sin(1.2f * t + 9 * r2), size.y - fallen, 3,
             {1, 0.55f + 0.3f * r2, 0.15f, 0.9f * (1 - fallen / size.y) * share});
      }
    }
  }
}
