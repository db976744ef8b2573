/*
 * Paints the shop's background from back to front: sky, trees, ground, stall, keeper and
 * lamplight. Nothing is kept between frames. The stars, trees, streaks and grass are scattered by
 * generators that start from the same fixed seeds in each frame, so they stay in place, and all
 * movement is worked out from the scene's age. Scattered things are rounded to a grid of PIXEL
 * units, the scale at which the pictures are drawn as well.
 */
#include "run/events/shop_scene.h"

#include <cmath>

#include "content/wares.h"
#include "engine/random.h"
#include "engine/ui/style.h"
#include "run/events/map_events.h"
#include "run/events/trade.h"
#include "run/run.h"
#include "stage/dye.h"
#include "stage/scenery.h"

namespace {

constexpr float PIXEL = 4;            // units
constexpr float GROUND_HEIGHT = 190;  // units from the foot of the screen to where the trees stand
constexpr Colour SKY[] = {Colour(0x2f2f6b), Colour(0x463a82), Colour(0x664792),
                          Colour(0x8a5599), Colour(0xb5669a), Colour(0xdd8a8e)};
constexpr Colour FAR_WOOD{0x54458c}, WOOD{0x3d3672}, NEAR_WOOD{0.42f, 0.4f, 0.74f};
constexpr Colour EVENING{0.36f, 0.4f, 0.66f};  // on the ground
constexpr Colour MOON{0xfff4cf}, LAMPLIGHT{0xffb04a};

const PictureId STALL = picture_id("assets/shop/stall.png"),
                EMBLEM = picture_id("assets/ui/emblem.png"),
                BODY = picture_id("assets/shop/body.png"),
                OPEN = picture_id("assets/shop/head_open.png"),
                SHUT = picture_id("assets/shop/head_shut.png"),
                GLAD = picture_id("assets/shop/head_glad.png");

void square(Canvas& canvas, Vec2 at, float side, Colour colour) {
  at = {std::round(at.x / PIXEL) * PIXEL, std::round(at.y / PIXEL) * PIXEL};
  canvas.box(canvas.snap({at.x, at.y, side, side}), colour);
}

// Builds the disc from rows one PIXEL high, each as wide as the circle at the row's middle. Radius
// 6 has rows with their middles at -4, 0 and 4 and half widths of 4, 8 and 4. Even radii keep each
// middle inside the circle, so that the root is never taken of a negative number.
void fill_disc(Canvas& canvas, Vec2 at, float radius, Colour colour) {
  for (float y = -radius; y < radius; y += PIXEL) {
    float middle = y + PIXEL / 2,
          half = std::round(std::sqrt(radius * radius - middle * middle) / PIXEL) * PIXEL;
    canvas.box(canvas.snap({at.x - half, at.y + y, 2 * half, PIXEL}), colour);
  }
}

void draw_sky(Canvas& canvas, const Rect& r, float age) {
  const float high = (r.h - GROUND_HEIGHT) / float(std::size(SKY));
  // Each band is one unit higher than its share, so that rounding leaves no gap; the next band
  // covers the excess.
  for (size_t i = 0; i < std::size(SKY); ++i)
    canvas.box(canvas.snap({r.x, r.y + float(i) * high, r.w, high + 1}), SKY[i]);
  Random chance(5);  // the same stars every time
  for (int i = 0; i < 40; ++i) {
    Vec2 at{r.x + chance.unit() * r.w, r.y + chance.unit() * r.h * 0.4f};
    // The rate is drawn again in each frame but comes out the same, as long as each star takes its
    // numbers in the same order. One more draw here would move all later stars.
    float twinkle = 0.5f + 0.5f * std::sin(age * chance.range(1, 3) + float(i));
    // Brightness has four steps: a twinkle of 0.5 becomes 2/3, which gives an alpha of about 0.33.
    square(canvas, at, PIXEL, Colour(1, 1, 1, 0.2f + 0.2f * std::round(3 * twinkle) / 3));
  }
  Vec2 moon{r.right() - 92, r.y + 236};
  fill_disc(canvas, moon, 40, MOON.alpha(0.25f));
  fill_disc(canvas, moon, 32, MOON);
  fill_disc(canvas, moon + Vec2{12, -8}, 6, darker(MOON, 0.9f));
  fill_disc(canvas, moon + Vec2{-10, 10}, 8, darker(MOON, 0.9f));
}

// Trees of the biome in three rows, hazier with distance.
void draw_wood(Canvas& canvas, const Rect& r, const Sprites& sprites) {
  struct Row {
    float foot, spacing, flash;
    Colour tint;
  };
  // From the farthest row to the nearest. The ground is painted later and covers the lowest 18
  // units of the last row.
  const Row ROWS[] = {{-26, 96, 1, FAR_WOOD}, {-8, 132, 1, WOOD}, {18, 230, 0, NEAR_WOOD}};
  Random chance(9);
  for (const Row& row : ROWS)
    for (float x = r.x - 60; x < r.right() + 60; x += row.spacing * chance.range(0.7f, 1.2f)) {
      const Picture& tree = sprites.trees[size_t(chance.below(TREE_LOOKS))];
      Look look;
      look.tint = row.tint;
      look.flash = row.flash;
      look.mirror = chance.chance(0.5f);
      Vec2 foot{std::round(x / PIXEL) * PIXEL, r.bottom() - GROUND_HEIGHT + row.foot};
      // Half the width is rounded down, as half a picture pixel would put a tree of odd width off
      // the grid.
      canvas.picture(tree, foot, {std::floor(float(tree.w()) / 2), float(tree.h())}, PIXEL, 0,
                     look);
    }
}

void draw_ground(Canvas& canvas, const Rect& r, const Biome& biome, const Sprites& sprites) {
  float top = r.bottom() - GROUND_HEIGHT;
  auto evening = [](Rgba c) {
    return Colour{float(c.r) / 255 * EVENING.r, float(c.g) / 255 * EVENING.g,
                  float(c.b) / 255 * EVENING.b};
  };
  canvas.box(canvas.snap({r.x, top, r.w, GROUND_HEIGHT}), evening(biome.palette.floor[0]));
  Random chance(3);
  for (int i = 0; i < 120; ++i) {
    Vec2 at{r.x + chance.unit() * r.w, top + chance.unit() * GROUND_HEIGHT};
    canvas.box(canvas.snap({std::round(at.x / PIXEL) * PIXEL, std::round(at.y / PIXEL) * PIXEL,
                            PIXEL * float(chance.between(3, 9)), PIXEL}),
               evening(biome.palette.floor[size_t(chance.between(1, 2))]));
  }
  for (int i = 0; i < 26; ++i) {
    const Picture& tuft = sprites.grass[size_t(chance.below(GRASS_LOOKS))];
    Look look;
    look.tint = EVENING;
    // Feet may lie up to 20 units below the area, so that grass also reaches its lower edge.
    Vec2 at{r.x + chance.unit() * r.w, top + 20 + chance.unit() * GROUND_HEIGHT};
    canvas.picture(tuft, {std::round(at.x / PIXEL) * PIXEL, std::round(at.y / PIXEL) * PIXEL},
                   {float(tuft.w()) / 2, float(tuft.h())}, PIXEL, 0, look);
  }
}

// Draws nothing if the picture is null. A coat with an alpha of 0 means undyed.
void draw_layer(Canvas& canvas, PictureId id, Vec2 at, const MerchantRow* who = nullptr) {
  const Picture* all = who && who->coat.a > 0 ? dyed(id, who->coat) : picture(id);
  if (all) canvas.picture(*all, {at.x, at.y, float(all->w()) * PIXEL, float(all->h()) * PIXEL});
}

// The merchant breathes, blinks, and hops after a sale.
void draw_keeper(Canvas& canvas, Vec2 at, const ShopScene& scene) {
  const MerchantRow& who = row_of(scene.run.map_events->trade->who);
  // Only the head moves: it sinks by one PIXEL for the second half of every 1.6 seconds and hops
  // by up to two. The eyes are shut for the last 0.15 of every 3.4 seconds, unless the keeper is
  // glad.
  float breath = std::fmod(scene.age, 1.6f) < 0.8f ? 0 : PIXEL;
  float hop = scene.glad ? PIXEL * std::round(2 * std::abs(std::sin(scene.age * 9))) : 0;
  PictureId face = scene.glad ? GLAD : std::fmod(scene.age, 3.4f) > 3.25f ? SHUT : OPEN;
  draw_layer(canvas, BODY, at, &who);
  draw_layer(canvas, face, at + Vec2{0, breath - hop}, &who);
}

void draw_lamplight(Canvas& canvas, Vec2 at, float age) {
  constexpr Vec2 LAMPS[] = {{28, 172}, {340, 172}};  // units from the stall's corner
  canvas.push();
  canvas.set_glow(true);
  for (Vec2 lamp : LAMPS) {
    // The two sines add up to between -2 and 2, so the radius changes by at most 8 units. The
    // lamp's x shifts the phase, so that the lamps don't flicker in step.
    float flicker = PIXEL * std::round(std::sin(age * 5 + lamp.x) + std::sin(age * 7.7f));
    for (float radius : {120.f, 84.f, 52.f})
      fill_disc(canvas, at + lamp, radius + flicker, LAMPLIGHT.alpha(0.07f));
  }
  canvas.pop();
}

}  // namespace

void draw_shop_scene(Canvas& canvas, const Rect& r, const ShopScene& scene) {
  const World& world = *scene.run.world;
  const Sprites& sprites = sprites_of(world, world.ground.biome());
  draw_sky(canvas, r, scene.age);
  draw_wood(canvas, r, sprites);
  draw_ground(canvas, r, world.ground.look(), sprites);
  constexpr Vec2 SIZE{92 * PIXEL, 160 * PIXEL};
  constexpr float BELOW_STALL_FRONT = 8;
  // Stall, body and heads are all drawn from this one corner, so their pictures have to be aligned
  // with one another.
  Vec2 at{std::round(scene.stall.centre().x - SIZE.x / 2),
          scene.stall.bottom() - BELOW_STALL_FRONT - SIZE.y};
  draw_layer(canvas, STALL, at);
  constexpr Vec2 EMBLEM_PLACE{31 * PIXEL, 117 * PIXEL};
  constexpr float BELOW_EMBLEM = 56;  // units, of which a list of one line leaves it whole
  // A higher list would cut through the emblem, so it is then left out entirely.
  if (scene.covered < BELOW_EMBLEM) draw_layer(canvas, EMBLEM, at + EMBLEM_PLACE);
  draw_keeper(canvas, at, scene);
  draw_lamplight(canvas, at, scene.age);
}
