/*
 * Paints the den's crater, rocks and crystals once into a picture that is kept, and draws the
 * moving glow, embers and light around it and around giants. Each moving part is worked out afresh
 * from the clock passed in, so no animation state is stored between frames. For the player, the
 * clock is the time since the last change of form. Random-looking shapes come from hashes of fixed
 * numbers, so they stay the same from frame to frame.
 */
#include "run/powers/giant_look.h"

#include <array>
#include <numeric>

#include "engine/random.h"
#include "run/draw_order.h"
#include "run/player/player.h"
#include "run/powers/giant.h"
#include "run/run.h"
#include "stage/boulder.h"
#include "stage/strokes.h"

namespace {

// --- The den, painted once, centred at its foot.

constexpr int WIDTH = 84, HEIGHT = 62, FOOT_Y = 42;  // the ground's pixels

// One ellipse of the crater, its radii in pixels of the painting.
struct Layer {
  float radius_x, radius_y;
  Rgba colour;
};
constexpr Layer CRATER[] = {
    {36, 14, {0, 0, 0, 72}},           {32, 12.5f, {0x2f, 0x20, 0x24, 255}},
    {29, 11, {0x4a, 0x34, 0x38, 255}}, {25, 9, {0x17, 0x08, 0x1c, 255}},
    {20, 7, {0x84, 0x10, 0x3c, 255}},  {15, 5, {0xe2, 0x2a, 0x60, 255}},
};

// Later layers overwrite earlier ones, so CRATER has to run from the widest ellipse to the
// narrowest.
void paint_crater(Pixels& to) {
  for (const Layer& layer : CRATER)
    for (int y = 0; y < to.h; ++y)
      for (int x = 0; x < to.w; ++x) {
        // Adding 0.5 measures from the pixel's middle. Dividing by the radii puts the smooth edge
        // at a distance of 1.
        float right = (float(x - WIDTH / 2) + 0.5f) / layer.radius_x,
              down = (float(y - FOOT_Y) + 0.5f) / layer.radius_y;
        // Pixels within the same eighth of a radian share one notch, which makes the rim ragged
        // instead of noisy. The radius in the hash gives each layer its own notches.
        float jag =
            0.12f * float(hash_unit(int(8 * std::atan2(down, right)), int(layer.radius_x), 3));
        if (right * right + down * down <= 1 - jag) to.at(x, y) = layer.colour;
      }
}

// The rock stands on (x, y), which is its bottom middle. Nothing here clips it to the painting.
void paint_floating_rock(Pixels& to, int x, int y, int side, int seed) {
  constexpr Rgba TONES[] = {{0x2a, 0x1c, 0x22, 255},
                            {0x46, 0x33, 0x39, 255},
                            {0x5d, 0x44, 0x48, 255},
                            {0x7a, 0x5c, 0x60, 255},
                            {0x9a, 0x7c, 0x7e, 255}};
  Boulder rock = carve_boulder(side, side * 3 / 4, seed);
  // A negative tone marks a pixel outside the rock and leaves the painting as it is. The other
  // tones index TONES, so they must stay below 5.
  for (int j = 0; j < rock.h; ++j)
    for (int i = 0; i < rock.w; ++i)
      if (int tone = rock.at(i, j); tone >= 0)
        to.at(x + i - rock.w / 2, y + j - rock.h) = TONES[tone];
}

// A prism, lit from the left, with a ridge and a pointed end.
void paint_ice_crystal(Pixels& to, int x, int y, int half, int high, int leans) {
  constexpr Rgba EDGE{0x4c, 0x08, 0x1e, 255}, LIGHT{0xff, 0x8a, 0xa6, 255},
      MIDDLE{0xff, 0x3d, 0x6a, 255}, DARK{0xb3, 0x10, 0x3a, 255}, GLINT{0xff, 0xd0, 0xdc, 255};
  for (int up = 0; up < high; ++up) {
    float part = float(up) / float(high);
    // Full width up to 65% of the height, then a taper to the point. With half 3 and high 20, row
    // 16 has part 0.8 and gets int(3 * 0.2 / 0.35) = 1.
    int wide = part < 0.65f ? half : int(float(half) * (1 - part) / 0.35f);
    int middle = x + int(float(leans) * part);
    for (int i = -wide - 1; i <= wide + 1; ++i) {
      // The outline is tested first because it lies one pixel outside the width on both sides.
      Rgba tone = std::abs(i) > wide ? EDGE
                  : i < 0            ? LIGHT
                  : i < 1            ? GLINT
                  : i < wide         ? MIDDLE
                                     : DARK;
      to.at(middle + i, y - up) = tone;
    }
  }
}

// The static is filled on the first call, and later calls return the same picture.
const Picture& den() {
  static const Picture painted([] {
    Pixels pixels(WIDTH, HEIGHT);
    paint_crater(pixels);
    // Around the rim, from the back to the front.
    constexpr int THINGS = 15;
    auto way_of = [](int i) { return TAU * float(i) / THINGS + 0.2f; };
    std::array<int, THINGS> order;
    std::iota(order.begin(), order.end(), 0);
    // A smaller sine lies higher in the painting and so farther back. Painting those first lets
    // the nearer things overlap them.
    std::sort(order.begin(), order.end(),
              [&](int a, int b) { return std::sin(way_of(a)) < std::sin(way_of(b)); });
    for (int i : order) {
      float way = way_of(i);
      int x = WIDTH / 2 + int(30 * std::cos(way)), y = FOOT_Y + int(11 * std::sin(way)) + 3;
      auto chance = [&](int salt) { return float(hash_unit(i, salt, 7)); };
      // Odd places get rocks, even ones crystals. The sine makes crystals at the back up to 1.3
      // times as tall, and those in front as low as 0.7 times.
      if (i % 2)
        paint_floating_rock(pixels, x, y + 1, 8 + int(5 * chance(1)), i);
      else
        paint_ice_crystal(pixels, x, y, 2 + int(2 * chance(2)),
                          int((10 + 8 * chance(3)) * (1 - 0.3f * std::sin(way))),
                          int(7 * (chance(4) - 0.5f)));
    }
    return pixels;
  }());
  return painted;
}

}  // namespace

// Widths follow the creature's shadow and heights its body, so the aura fits creatures of
// different sizes.
void draw_giant_aura(const PixelPen& pen, const Creature& body, float t, Colour colour) {
  const float beat = 0.5f + 0.5f * std::sin(4 * t), wide = 0.7f * body.shadow,
              high = body.body_height;
  auto lay = [&](float radius, Colour tone) { draw_pool(pen.canvas, body.at, radius, tone); };
  lay(wide * (2.5f + 0.15f * beat), colour.alpha(0.14f + 0.06f * beat));
  lay(wide * (2 + 0.12f * beat), colour.alpha(0.2f));
  // The discs overlap, so the glow is strongest in the middle, where the three add up.
  for (float share : {1.f, 0.8f, 0.6f})
    draw_pixel_disc(pen.canvas, body.body(), share * (0.8f * high + 4 * beat), colour.alpha(0.06f));
  constexpr int EMBERS = 20;
  for (int i = 0; i < EMBERS; ++i) {
    // Embers start a twentieth of a cycle apart, and each begins again at the feet after 1 / 0.55,
    // about 1.8 seconds.
    float rises = std::fmod(0.55f * t + float(i) / EMBERS, 1.f), way = 1.6f * t + 0.9f * float(i);
    float far = wide * (1.5f + 0.5f * std::sin(2 * t + float(i)));
    Vec2 at = body.at + Vec2{std::cos(way) * far, 0.3f * far * std::sin(way) - 1.3f * high * rises};
    int size = 4 - int(3 * rises);
    Colour tone = i % 3 ? colour : mix(colour, Colour(0xffd8e0), 0.7f);
    pen.box(pixel_at(at.x), pixel_at(at.y), size, size, tone.alpha(stepped_alpha(1.2f - rises)));
  }
}

void draw_giant(Canvas& canvas, const Run& run, const Rect& seen) {
  if (!is_giant(run)) return;
  canvas.place({ORDER_PLAYER, -1});
  draw_giant_aura({canvas, seen}, seen_player(run), run.giant->since);
}

void draw_den(const PixelPen& pen, Vec2 at, float t) {
  float beat = 0.5f + 0.5f * std::sin(3 * t);
  // Rounded once for both the picture and its glow, so that they cannot drift apart by a pixel.
  at = on_ground_pixel(at);
  pen.canvas.picture(den(), at, {WIDTH / 2, FOOT_Y}, GROUND_SCALE);
  draw_pool(pen.canvas, at, 22 + 3 * beat, {1, 0.7f, 0.8f, 0.8f + 0.2f * beat});
}

void draw_den_light(const PixelPen& pen, Vec2 at, float t) {
  struct Ray {
    float wide, alpha;
    Colour colour;
  };
  constexpr Ray RAYS[] = {{70, 0.14f, {1, 0.15f, 0.3f}},
                          {46, 0.22f, {1, 0.25f, 0.4f}},
                          {28, 0.34f, {1, 0.45f, 0.58f}},
                          {14, 0.55f, {1, 0.85f, 0.9f}}};
  constexpr int STEPS = 22;
  constexpr float BEAM_HEIGHT = 1100, STEP_HEIGHT = BEAM_HEIGHT / STEPS;
  const float beat = 0.5f + 0.5f * std::sin(3 * t);
  const int x = pixel_at(at.x), y = pixel_at(at.y);
  pen.canvas.push();
  // The glow is set between push and pop, so it does not carry over to later drawing.
  pen.canvas.set_glow(true);
  for (const Ray& ray : RAYS)
    for (int i = 0; i < STEPS; ++i) {
      float up = float(i) / STEPS;
      int half = int((ray.wide + 5 * beat) * (1 - 0.4f * up) / GROUND_SCALE / 2);
      // Both ends are rounded from shared step borders, so neighbouring boxes meet without a gap
      // or a brighter overlap.
      int top = pixel_at(STEP_HEIGHT * float(i + 1)), bottom = pixel_at(STEP_HEIGHT * float(i));
      pen.box(x - half, y - top, 2 * half, top - bottom, ray.colour.alpha(ray.alpha * (1 - up)));
    }
  constexpr int MOTES = 26;
  for (int i = 0; i < MOTES; ++i) {
    float rises = std::fmod(0.45f * t + float(i) / MOTES, 1.f);
    float aside = (16 + 12 * rises) * std::sin(5.1f * float(i) + 1.3f * t);
    pen.box(pixel_at(at.x + aside), pixel_at(at.y - 760 * rises), i % 3 ? 1 : 2, i % 3 ? 1 : 2,
            Colour{1, 0.9f, 0.93f}.alpha(0.9f * (1 - rises)));
  }
  pen.canvas.pop();
}
