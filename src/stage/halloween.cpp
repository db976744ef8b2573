/*
 * Decorates the world with pumpkins, stones, bones and skulls, and draws graves, pumpkin chests
 * and hats. Nothing is stored about what lies on the ground: each grid cell hashes its coordinates
 * to decide whether it holds something, what and where, so a thing is found again when the view
 * returns. Lit pumpkins are drawn as a body, a glow and a separate face that shines over it.
 * Changing a salt, a share or a cell size rearranges the whole world.
 */
#include "stage/halloween.h"

#include "stage/creature.h"
#include "stage/halloween_pictures.h"
#include "stage/layers.h"
#include "stage/tiles.h"
#include "stage/world.h"

namespace {

constexpr Colour FLAME{1, 0.86f, 0.3f}, RIND{0xe86a14}, GLOW{1, 0.6f, 0.15f};

// Stands the picture with the middle of its lower edge on `foot`. `hidden` cuts rows off the top:
// of 13 rows with 3 hidden, 10 remain and the anchor moves to 10, so the rest stays in place.
void put(Canvas& canvas, const Picture& picture, Vec2 foot, Colour tint = {}, float hidden = 0) {
  Look look;
  float w = float(picture.w()), h = float(picture.h()) - hidden;
  look.part = {0, hidden, w, h};
  look.tint = tint;
  canvas.picture(picture, foot, {w / 2, h}, GROUND_SCALE, 0, look);
}

// The glow of a candle on the ground and in the air.
void draw_glow(Canvas& canvas, Vec2 middle, float radius, float strength) {
  canvas.push();
  canvas.set_glow(true);
  // The discs overlap, so the middle is covered three times and the outer ring once, which makes
  // the light fall off in steps.
  for (float part : {1.f, 0.66f, 0.36f})
    draw_pixel_disc(canvas, middle, radius * part, GLOW.faded(strength));
  canvas.pop();
}

// Drawn at full brightness, even at night.
void draw_face(Canvas& canvas, const Carved& pumpkin, Vec2 foot, Colour colour) {
  put(canvas, pumpkin.face, foot, colour);
  canvas.push();
  canvas.set_glow(true);
  put(canvas, pumpkin.face, foot, colour.faded(0.4f));
  canvas.pop();
}

// --- What lies about

bool has_room(const World& world, Vec2 foot) {
  constexpr Vec2 HALF_SIZE{17, 14};
  return world.ground.is_floor(tile_of(foot - HALF_SIZE), tile_of(foot + HALF_SIZE)) &&
         !world.is_cleared(foot);
}

// Scatters at most one thing per grid cell.
struct Scatter {
  float cell;    // world pixels
  double share;  // of the cells that hold something
  double edge;   // of a cell, which stays free
  int chance;    // of `scattered`; the next two decide where it lies
};
// Each grid uses three salts from `chance` on: 1 to 3 and 9 to 11. Further salts must differ from
// these, or their values would follow the position. An edge of 0.15 keeps large things between 36
// and 204 of the cell's 240 pixels.
constexpr Scatter LARGE{240, 0.3, 0.15, 1}, SMALL{110, 0.22, 0.1, 9};

// Calls with its position, a random number from 0 to `share`, and its cell.
template <class Act>
void each_in(const World& world, const Rect& view, const Scatter& grid, Act act) {
  // Rounding down, not towards zero, keeps the cells equally large left of and above the origin.
  auto cell = [&](float at) { return int64_t(std::floor(at / grid.cell)); };
  for (int64_t y = cell(view.y); y <= cell(view.bottom()); ++y)
    for (int64_t x = cell(view.x); x <= cell(view.right()); ++x) {
      // The same number decides whether there is anything and, through `act`, what it is, so it
      // runs from 0 to the share.
      double lot = scattered(x, y, grid.chance);
      if (lot > grid.share) continue;
      auto place = [&](int64_t corner, int chance) {
        double part = grid.edge + (1 - 2 * grid.edge) * scattered(x, y, chance);
        return float((double(corner) + part) * double(grid.cell));
      };
      Vec2 at{place(x, grid.chance + 1), place(y, grid.chance + 2)};
      // A cell without room stays empty. Trying another place could make things jump when the
      // ground there changes.
      if (has_room(world, at)) act(on_ground_pixel(at), lot, x, y);
    }
}

void draw_pumpkin(Canvas& canvas, Vec2 foot, float flicker) {
  const Carved& pumpkin = halloween_pictures().pumpkin;
  draw_shadow(canvas, foot, 19);
  put(canvas, pumpkin.body, foot);
  // Glow and face go to another layer than the body. The last line switches back, because the next
  // thing expects the grass layer.
  canvas.place({0, LAYER_MARKS});
  draw_glow(canvas, foot - Vec2{0, 16}, 40, 0.13f * flicker);
  // The face turns from flame to rind colour as the light sinks: at a flicker of 0.4 it is six
  // tenths of the way.
  draw_face(canvas, pumpkin, foot, mix(FLAME, RIND, 1 - flicker));
  canvas.place({0, LAYER_GRASS});
}

}  // namespace

double scattered(int64_t x, int64_t y, int64_t k) {
  // Multiplies as unsigned numbers, which wrap round on overflow, where signed ones would be
  // undefined.
  auto times = [](int64_t a, uint64_t b) { return int64_t(uint64_t(a) * b); };
  int64_t v = times(x, 73856093) ^ times(y, 19349663) ^ times(k, 83492791);
  v = times(v ^ (v >> 13), 1274126177);
  // The low 16 bits give 0 to 65535, so both 0 and 1 can occur.
  return double((v ^ (v >> 16)) & 65535) / 65535;
}

void draw_scattered(Canvas& canvas, const World& world, const Rect& view) {
  constexpr double SKULL_SHARE = 0.05, STONE_SHARE = 0.08;
  constexpr int TURN_SALT = 12, FLICKER_SALT = 4;
  const HalloweenPictures& all = halloween_pictures();
  // Things are found by their feet, so the margin also catches those that stand just outside but
  // reach into the view.
  const Rect near = view.grown(40);
  canvas.place({0, LAYER_GRASS});
  each_in(world, near, SMALL, [&](Vec2 at, double lot, int64_t x, int64_t y) {
    // Rounding over size - 1 keeps the index valid even for a hash of 1. With five pictures, 0.4
    // gives 1.6 and so picture 2.
    size_t turn = size_t(std::round(scattered(x, y, TURN_SALT) * double(all.bones.size() - 1)));
    put(canvas, lot < SKULL_SHARE ? all.skull : all.bones[turn], at);
  });
  each_in(world, near, LARGE, [&](Vec2 at, double lot, int64_t x, int64_t y) {
    float phase = 20 * float(scattered(x, y, FLICKER_SALT));
    // Of all large cells, lots below 0.08 become stones and those up to 0.3 pumpkins. The phase
    // keeps neighbouring candles from flickering in step.
    if (lot >= STONE_SHARE)
      return draw_pumpkin(canvas, at, 0.7f + 0.3f * std::sin(7 * world.time() + phase));
    draw_shadow(canvas, at, 14);
    put(canvas, all.stone, at);
  });
}

const Picture& grave_for(const Prop& rock) {
  return halloween_pictures().graves[rock.look >= 0.5f];
}

void draw_pumpkin_chest(Canvas& canvas, const Prop& chest, float time) {
  constexpr float LID_ROWS = 3, GREAT_LID_ROWS = 6;
  bool great = chest.chest == Chest::big;
  const Carved& pumpkin = great ? halloween_pictures().great_chest : halloween_pictures().chest;
  // An opened chest loses its top rows, its face and its glow.
  if (chest.used) return put(canvas, pumpkin.body, chest.at, {}, great ? GREAT_LID_ROWS : LID_ROWS);
  float flicker = 0.75f + 0.25f * std::sin(6 * time);
  draw_glow(canvas, chest.at - Vec2{0, 20}, 34, 0.16f * flicker);
  put(canvas, pumpkin.body, chest.at);
  draw_face(canvas, pumpkin, chest.at, FLAME);
}

// The highest row that is wide enough for a hat, ignoring ears and horns.
Vec2 head_of(const CreatureFrame& shown) {
  constexpr int MIN_HEAD_WIDTH = 7;
  const Pixels& all = shown.picture->pixels();
  const int left = int(shown.part.x), top = int(shown.part.y);
  for (int y = 0; y < int(shown.part.h); ++y)
    for (int x = 0, run = 0; x <= int(shown.part.w); ++x) {
      if (x < int(shown.part.w) && all.get(left + x, top + y).a > 0) {
        ++run;
        continue;
      }
      if (run >= MIN_HEAD_WIDTH) return {float(x) - float(run) / 2, float(y)};
      run = 0;
    }
  // With no row wide enough, the hat goes to the top, above the foot.
  return {shown.foot.x, 0};
}

// Draws at the canvas origin, so that must already be the creature's foot. The hat is 16 by 13
// pixels, so its pixel (8, 10) comes to lie on the head.
void draw_witch_hat(Canvas& canvas, Vec2 anchor, float scale, const Look& look) {
  constexpr float HAT_OVERLAP = 3;  // pixels
  const Picture& hat = halloween_pictures().hat;
  Look own = look;
  // The part in `look` belongs to the creature's picture and would cut the hat wrongly.
  own.part = {};
  Vec2 foot{std::floor(float(hat.w()) / 2), float(hat.h()) - HAT_OVERLAP};
  canvas.picture(hat, {}, foot + Vec2{std::round(anchor.x), anchor.y}, scale, 0, own);
}
