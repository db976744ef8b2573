/*
 * Draws the current weather in two steps: a patchy veil on the floor, then a tint and moving
 * particles over the world. draw_weather picks both from tables indexed by the kind and scales
 * them by weather_strength, which makes them fade in and out. No particle is stored: its place
 * follows from its number and the world's time through hash_unit, so drawing leaves the run
 * unchanged.
 */
#include "content/enum_array.h"
#include "kit/effect_quality.h"
#include "run/draw_order.h"
#include "run/run.h"
#include "run/world/veil.h"
#include "run/world/weather.h"
#include "stage/layers.h"
#include "stage/pixel_pen.h"
#include "stage/strokes.h"
#include "stage/world.h"

namespace {

// Patches on or just above the ground. Creatures, projectiles and warnings are drawn on top.
struct Cover {
  Weather weather;
  Colour colour;    // where it is thickest
  float min_share;  // of that, where it is thinnest
  Vec2 drift;       // pixels a second
};
// Weather::none gives the size and so has no row here. draw_weather must return before it looks
// that kind up.
constexpr EnumArray<Weather, Cover, int(Weather::none)> COVERS = {{
    {Weather::sun, {1, 0.78f, 0.35f, 0.2f}, 0.2f, {6, 2}},             // warm light
    {Weather::rain, {0.08f, 0.14f, 0.32f, 0.3f}, 0.7f, {0, 0}},        // wet ground
    {Weather::sand, {0.82f, 0.64f, 0.36f, 0.42f}, 0.25f, {-210, 24}},  // dust that is blown along
    {Weather::snow, {0.9f, 0.95f, 1, 0.42f}, 0.15f, {0, 0}},           // snow that stays
    {Weather::fog, {0.78f, 0.81f, 0.88f, 0.5f}, 0.2f, {-14, 5}},       // mist
}};
// The table is indexed by kind, so a row out of order would give one weather the look of another.
static_assert(in_order(COVERS, &Cover::weather));

// From 0 to 1 in soft patches, some two hundred pixels wide.
float patches(Vec2 at) {
  // Shifts the waves below by the other coordinate, which bends the patches out of a regular grid.
  // `wide` lies between -2 and 2, and 0.25 of it around 0.5 fills the range from 0 to 1.
  float bend = std::sin(0.009f * at.y + 0.004f * at.x);
  float wide = std::sin(0.013f * at.x + 1.9f * bend) + std::sin(0.017f * at.y - 1.3f * bend);
  return smooth(std::clamp(0.5f + 0.25f * wide, 0.f, 1.f));
}

void draw_cover(Canvas& canvas, const Cover& cover, const Rect& seen, float time, float strength) {
  draw_veil(canvas, seen, [&](Vec2 at) {
    // Subtracting the drift makes the pattern move along with it. With fog, the share of the
    // colour runs from 0.2 to 1.
    return cover.colour.faded(strength * mix(cover.min_share, 1, patches(at - cover.drift * time)));
  });
}

// Weather particles live in a tile slightly larger than the screen, which repeats over the whole
// world, so that they don't move with the camera.
class Air {
 public:
  Air(Canvas& canvas, const Rect& seen, double now)
      : pen(canvas, seen), time(now), seen_(seen.grown(MARGIN)) {}

  Vec2 place(double x, double y) const {
    // Wraps a point of the world into the tile around the view. In a tile 100 wide that begins at
    // 30, x = 250 lands at 50; if the tile begins at 60, it lands at 150. Both differ from 250 by
    // whole tiles, so the particle stays put in the world while the camera moves.
    return seen_.at() +
           Vec2{into(x - double(seen_.x), seen_.w), into(y - double(seen_.y), seen_.h)};
  }
  // The position of particle `i`, moving with this velocity.
  Vec2 flying(int i, Vec2 velocity) const {
    return place(hash_unit(i, 0, 1) * double(seen_.w) + double(velocity.x) * time,
                 hash_unit(i, 0, 2) * double(seen_.h) + double(velocity.y) * time);
  }
  // Fixed during a cycle and different in the next. The last argument of hash_unit keeps apart the
  // values drawn for one particle: 1 and 2 for its place, 3 for random_between, 4 for a drop's
  // phase.
  Vec2 spot(int i, int cycle) const {
    return place(hash_unit(i, cycle, 1) * double(seen_.w),
                 hash_unit(i, cycle, 2) * double(seen_.h));
  }

  const PixelPen pen;
  const double time;

 private:
  // Particles wrap this far outside the view, so they don't pop up or vanish at its edge.
  static constexpr float MARGIN = 24;
  static float into(double v, float length) {
    // Rounding down also brings negative values into range: -10 in a length of 100 gives 90.
    return float(v - std::floor(v / double(length)) * double(length));
  }
  const Rect seen_;
};

float random_between(int i, float from, float to) {
  // Two calls for the same particle get the same share of their ranges. A flake with share 0.5 has
  // the velocity 0, 60, and one that drifts further right also falls faster.
  return mix(from, to, float(hash_unit(i, 0, 3)));
}

void draw_splash(const PixelPen& pen, int x, int y, float age, Colour colour) {
  // `age` goes from 0 to 1: first a flat dash, then two droplets one pixel up and two to the side,
  // then the droplets are down again and three to the side.
  if (age < 0.3f) return pen.box(x - 1, y, 3, 1, colour);
  int wide = age < 0.65f ? 2 : 3;
  for (int side : {-wide, wide}) pen.box(x + side, y - (age < 0.65f), 1, 1, colour);
  pen.box(x - 1, y + 1, 3, 1, colour.faded(0.6f));
}

// A raindrop falls, splashes, and starts again elsewhere.
void draw_drop(const Air& air, int i, float strength) {
  constexpr float CYCLE_SECONDS = 0.95f, FALL_SHARE = 0.72f;
  constexpr float SPEED = 640;  // pixels a second
  // The hash shifts each drop's phase, so that they don't all land at once.
  double cycles = air.time / double(CYCLE_SECONDS) + hash_unit(i, 0, 4);
  int cycle = int(cycles);
  float age = float(cycles - cycle);
  // This is where the drop lands. The fall is reckoned backwards from it, so the splash appears
  // exactly there.
  Vec2 at = air.spot(i, cycle);
  Colour colour{0.81f, 0.89f, 1, 0.6f * strength};
  if (age >= FALL_SHARE)
    return draw_splash(air.pen, pixel_at(at.x), pixel_at(at.y),
                       (age - FALL_SHARE) / (1 - FALL_SHARE), colour);
  // Begins at 0.72 * 0.95 * 640, about 438 pixels, and reaches 0 when the splash starts. A sixth
  // of it is added to x, so the drop slants to the left by about 73 pixels on its way.
  float high = (FALL_SHARE - age) * CYCLE_SECONDS * SPEED;
  int x = pixel_at(at.x + high / 6), y = pixel_at(at.y - high);
  air.pen.box(x, y - 4, 1, 4, colour);
  air.pen.box(x + 1, y - 8, 1, 4, colour.faded(0.6f));
}

void draw_flake(const Air& air, int i, float strength) {
  Vec2 at = air.flying(i, {random_between(i, -20, 20), random_between(i, 40, 80)});
  // The remainder is taken in double, so that the number cast to float for the sine stays small.
  // Adding `i` keeps the flakes from swaying in step.
  at.x += 7 * std::sin(float(std::fmod(air.time, 1000)) + float(i));
  int size = i % 3 ? 1 : 2;
  air.pen.box(pixel_at(at.x), pixel_at(at.y), size, size, {1, 1, 1, 0.8f * strength});
}

void draw_grain(const Air& air, int i, float strength) {
  Vec2 at = air.flying(i, {random_between(i, -520, -380), random_between(i, 20, 60)});
  int x = pixel_at(at.x), y = pixel_at(at.y);
  Colour colour{0.97f, 0.87f, 0.62f, 0.55f * strength};
  air.pen.box(x, y, 3 + i % 4, 1, colour);
  air.pen.box(x + 3 + i % 4, y - 1, 2, 1, colour.faded(0.5f));
}

void draw_mote(const Air& air, int i, float strength) {
  Vec2 at = air.flying(i, {random_between(i, -8, 8), random_between(i, -30, -15)});
  float shine = 0.5f + 0.5f * std::sin(float(std::fmod(2 * air.time, 1000)) + 2 * float(i));
  air.pen.box(pixel_at(at.x), pixel_at(at.y), 1 + i % 2, 1 + i % 2,
              {1, 0.95f, 0.69f, 0.7f * shine * strength});
}

using DrawParticle = void (*)(const Air&, int i, float strength);
// Fog has no particles: its veil and tint are all there is, and draw_weather tests for the null.
constexpr auto PARTICLES = by_id<Weather, DrawParticle>({{Weather::sun, draw_mote},
                                                         {Weather::rain, draw_drop},
                                                         {Weather::sand, draw_grain},
                                                         {Weather::snow, draw_flake},
                                                         {Weather::fog, nullptr}});
static_assert(PARTICLES.size() == int(Weather::none));

}  // namespace

void draw_weather(Canvas& canvas, const Run& run, const Rect& seen) {
  Weather kind = run.weather->kind;
  float strength = weather_strength(run);
  // Also covers Weather::none, whose strength is 0 and which lies past the end of both tables.
  if (strength <= 0) return;
  const WeatherRow& row = row_of(kind);
  float time = run.world->time();

  canvas.place({ORDER_WORLD, LAYER_FLOOR, IN_FRONT});
  draw_cover(canvas, COVERS[kind], seen, time, strength);
  canvas.place({ORDER_WORLD, LAYER_WORLD, IN_FRONT});
  canvas.box(seen, row.tint.faded(strength));
  const DrawParticle draw_particle = PARTICLES[kind];
  if (!draw_particle) return;
  // The row's number is meant for a canvas 1280 wide: 200 at half strength, full density and a
  // width of 1920 give 150. As the weather fades, the highest numbers go first and the others keep
  // their paths.
  int count = int(row.particles * strength * particle_density() * canvas.size().x / 1280);
  Air air(canvas, seen, double(time));
  for (int i = 0; i < count; ++i) draw_particle(air, i, strength);
}
