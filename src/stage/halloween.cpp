#include "stage/halloween.h"

#include <array>
#include <string_view>

#include "stage/creature.h"
#include "stage/layers.h"
#include "stage/letter_grid.h"
#include "stage/sprites.h"
#include "stage/tiles.h"
#include "stage/world.h"

namespace {

// --- Pictures, in letters that are not translated

LetterGrid read(std::initializer_list<std::string_view> rows) {
  LetterGrid grid(int(rows.begin()->size()), int(rows.size()));
  grid.rim = 'k';
  grid.draw(rows);
  return grid;
}

LetterGrid pumpkin_rows() {
  return read({
      ".......gg.....",  //
      "......gg......",  //
      "..OOOoOOoOOO..",  //
      ".OOoOOOOOOoOO.",  //
      "OOoOYOOOOYOoOO",  //
      "OOoYYYOOYYYoOO",  //
      "OOoOOOYYOOOoOO",  //
      "OYoOOOOOOOOoYO",  //
      "OYYYOYYYYOYYYO",  //
      "OOYYYYOOYYYYOO",  //
      ".OOoYYYYYYoOO.",  //
      "..OOOoOOoOOO..",
  });
}

LetterGrid stone_rows() {
  return read({
      "...kkkk...",  //
      ".kkSSSSkk.",  //
      ".kSSddSSk.",  //
      "kSSSddSSSk",  //
      "kSddddddSk",  //
      "kSSSddSSSk",  //
      "kSSSddSSSk",  //
      "kSSSSSSSSk",  //
      "kkkkkkkkkk",
  });
}

LetterGrid grave_rows() {
  return read({
      "...kkkkkk...",  //
      ".kkSSSSSSkk.",  //
      ".kSSSddSSSk.",  //
      "kmmSSddSSSSk",  //
      "kmSddddddSSk",  //
      "kSSSSddSSSSk",  //
      "kSSSSddSSSSk",  //
      "kSSSSddSSSmk",  //
      "kSSSSddSSmmk",  //
      "kSSSSSSSSSmk",  //
      "gkSgSSSgSSkg",  //
      "gggggggggggg",
  });
}

LetterGrid chest_rows() {
  return read({
      "........gg........",  //
      "....kkkkggkkkk....",  //
      "..kkOOOoOOoOOOkk..",  //
      ".kooooooooooooook.",  //
      "kOOoOOOOOOOOOOoOOk",  //
      "kOoOOYOOOOOOYOOoOk",  //
      "kOoOYYYOOOOYYYOoOk",  //
      "kOoOOOOOYYOOOOOoOk",  //
      "kOYOOOOOOOOOOOOYOk",  //
      "kOYYYOYYYYYYOYYYOk",  //
      "kOOYYYYYOOYYYYYOOk",  //
      ".kOOOYYYYYYYYOOOk.",  //
      "..kkkkkkkkkkkkkk..",
  });
}

LetterGrid bone_rows() {
  return read({
      ".kk....kk.",  //
      "kwwkkkkwwk",  //
      ".kwwwwwwk.",  //
      "kwwkkkkwwk",  //
      ".kk....kk.",
  });
}

LetterGrid skull_rows() {
  return read({
      ".kkkk.",  //
      "kwwwwk",  //
      "kkwkwk",  //
      "kwwwwk",  //
      ".kwwk.",  //
      "..kk..",
  });
}

LetterGrid hat_rows() {
  return read({
      "..........ccc...",  //
      ".......cccccc...",  //
      ".......cccc.....",  //
      ".......cccc.....",  //
      ".....cccccc.....",  //
      ".....cccccc.....",  //
      ".....cccccc.....",  //
      "....cccccccc....",  //
      "....cccccccc....",  //
      "....bbbGGbbb....",  //
      "....cccccccc....",  //
      "kcccccccccccccck",  //
      "kkkkkkkkkkkkkkkk",
  });
}

// --- Their colours

constexpr Rgba rgb(uint32_t hex) {
  return {uint8_t(hex >> 16), uint8_t(hex >> 8), uint8_t(hex), 255};
}

struct Ink {
  char letter;
  Rgba colour;
};
using Inks = std::initializer_list<Ink>;

constexpr Rgba OFF = rgb(0x5a2206);  // a carved face without a candle
constexpr Colour FLAME{1, 0.86f, 0.3f}, RIND{0xe86a14}, GLOW{1, 0.6f, 0.15f};

Inks PUMPKIN_INKS{{'k', rgb(0x3a1404)},
                  {'O', rgb(0xe86a14)},
                  {'o', rgb(0x8a3206)},
                  {'g', rgb(0x4f8a2a)},
                  {'Y', OFF}};
Inks CHEST_INKS{{'k', rgb(0x3a1404)},
                {'O', rgb(0xe86a14)},
                {'o', rgb(0x9a3a08)},
                {'g', rgb(0x4f8a2a)},
                {'Y', OFF}};
Inks STONE_INKS{{'k', rgb(0x2a2c36)}, {'S', rgb(0x7a7e8c)}, {'d', rgb(0x4a4d5a)}};
Inks BONE_INKS{{'k', rgb(0x4a4438)}, {'w', rgb(0xe8e2d0)}};

// Light comes from the upper left, as on all that the ground holds.
Rgba lit(const LetterGrid& grid, int x, int y, Rgba colour) {
  auto ends = [&](int column, int row) {
    char there = grid.at(column, row);
    return there == LetterGrid::EMPTY || there == grid.rim;
  };
  if (ends(x, y - 1) || ends(x - 1, y)) return lighter(colour, 4);
  if (ends(x, y + 1) || ends(x + 1, y)) return darker(colour, 12);
  return colour;
}

Pixels paint(const LetterGrid& grid, Inks inks) {
  Pixels pixels(grid.w, grid.h);
  for (int y = 0; y < grid.h; ++y)
    for (int x = 0; x < grid.w; ++x)
      for (const Ink& ink : inks)
        if (ink.letter == grid.at(x, y))
          pixels.at(x, y) = ink.letter == grid.rim || ink.letter == 'Y'
                                ? ink.colour
                                : lit(grid, x, y, ink.colour);
  return pixels;
}

// The carved face is a picture of its own, so that a candle can flicker behind it.
struct Carved {
  explicit Carved(const LetterGrid& grid, Inks inks)
      : body(paint(grid, inks)), face(paint(grid, {{'Y', {255, 255, 255, 255}}})) {}
  Picture body, face;
};

struct Pictures {
  static constexpr int TURNS = 7;
  Pictures() {
    for (int i = 0; i < TURNS; ++i)
      bones[size_t(i)].replace(
          paint(reshaped(bone_rows(), 1, BONE_TURN * (2 * float(i) / (TURNS - 1) - 1)), BONE_INKS));
    for (Rgba grey : {rgb(0x7a7e8c), rgb(0x8a8476)})
      graves[grey.b < 0x80].replace(paint(grave_rows(), {{'k', rgb(0x2a2c36)},
                                                         {'S', grey},
                                                         {'d', shade(grey, -0.4)},
                                                         {'m', rgb(0x4f7a3a)},
                                                         {'g', rgb(0x3f6a2c)}}));
  }
  static constexpr float GREAT = 1.49f;     // at 1.5 both halves would round differently
  static constexpr float BONE_TURN = 1.2f;  // radians to either side
  Carved pumpkin{framed(pumpkin_rows()), PUMPKIN_INKS};
  Carved chest{chest_rows(), CHEST_INKS}, great_chest{reshaped(chest_rows(), GREAT, 0), CHEST_INKS};
  Picture stone{paint(stone_rows(), STONE_INKS)}, skull{paint(skull_rows(), BONE_INKS)};
  Picture hat{paint(
      hat_rows(),
      {{'k', rgb(0x1a1028)}, {'c', rgb(0x3a2458)}, {'b', rgb(0xff8a2a)}, {'G', rgb(0xffe14a)}})};
  std::array<Picture, TURNS> bones;
  std::array<Picture, 2> graves;

 private:
  static LetterGrid framed(const LetterGrid& rows) {
    LetterGrid all = reshaped(rows, 1, 0);
    all.outline();
    return all;
  }
};
const Pictures& pictures() {
  static const Pictures all;
  return all;
}

void put(Canvas& canvas, const Picture& picture, Vec2 foot, Colour tint = {}, float hidden = 0) {
  Look look;
  float w = float(picture.w()), h = float(picture.h()) - hidden;
  look.part = {0, hidden, w, h};
  look.tint = tint;
  canvas.picture(picture, foot, {w / 2, h}, GROUND_SCALE, 0, look);
}

// What a candle throws on the ground and into the air around it.
void draw_glow(Canvas& canvas, Vec2 middle, float radius, float strength) {
  canvas.push();
  canvas.set_glow(true);
  for (float part : {1.f, 0.66f, 0.36f})
    draw_pixel_disc(canvas, middle, radius * part, GLOW.faded(strength));
  canvas.pop();
}

// Brighter than all around it, however dark the night is.
void draw_face(Canvas& canvas, const Carved& pumpkin, Vec2 foot, Colour colour) {
  put(canvas, pumpkin.face, foot, colour);
  canvas.push();
  canvas.set_glow(true);
  put(canvas, pumpkin.face, foot, colour.faded(0.4f));
  canvas.pop();
}

// --- What lies about

// Calls for the place of everything that may stand in a grid of such cells, and for its cell.
template <class Act>
void each_cell(const Rect& view, float size, Act act) {
  auto cell = [&](float at) { return int64_t(std::floor(at / size)); };
  for (int64_t y = cell(view.y); y <= cell(view.bottom()); ++y)
    for (int64_t x = cell(view.x); x <= cell(view.right()); ++x) act(x, y);
}

bool has_room(const World& world, Vec2 foot) {
  constexpr Vec2 HALF{17, 14};
  return world.ground.is_floor(tile_of(foot - HALF), tile_of(foot + HALF)) &&
         !world.is_cleared(foot);
}

void draw_pumpkin(Canvas& canvas, Vec2 foot, float flicker) {
  const Carved& pumpkin = pictures().pumpkin;
  draw_shadow(canvas, foot, 19);
  put(canvas, pumpkin.body, foot);
  canvas.place({0, LAYER_MARKS});
  draw_glow(canvas, foot - Vec2{0, 16}, 40, 0.13f * flicker);
  draw_face(canvas, pumpkin, foot, mix(FLAME, RIND, 1 - flicker));
  canvas.place({0, LAYER_GRASS});
}

}  // namespace

double scattered(int64_t x, int64_t y, int64_t k) {
  auto times = [](int64_t a, uint64_t b) { return int64_t(uint64_t(a) * b); };
  int64_t v = times(x, 73856093) ^ times(y, 19349663) ^ times(k, 83492791);
  v = times(v ^ (v >> 13), 1274126177);
  return double((v ^ (v >> 16)) & 65535) / 65535;
}

void draw_scattered(Canvas& canvas, const World& world, const Rect& view) {
  constexpr float LARGE = 240, SMALL = 110;  // world pixels that each has for itself
  constexpr double STONES = 0.08, ALL_LARGE = 0.3, SKULLS = 0.05, ALL_SMALL = 0.22;
  const Pictures& all = pictures();
  Rect near = view.grown(40);
  canvas.place({0, LAYER_GRASS});
  each_cell(near, SMALL, [&](int64_t x, int64_t y) {
    double lot = scattered(x, y, 9);
    if (lot > ALL_SMALL) return;
    Vec2 at{float((double(x) + 0.1 + 0.8 * scattered(x, y, 10)) * SMALL),
            float((double(y) + 0.1 + 0.8 * scattered(x, y, 11)) * SMALL)};
    if (!has_room(world, at)) return;
    size_t turn = size_t(std::round(scattered(x, y, 12) * (Pictures::TURNS - 1)));
    put(canvas, lot < SKULLS ? all.skull : all.bones[turn], on_ground_pixel(at));
  });
  each_cell(near, LARGE, [&](int64_t x, int64_t y) {
    double lot = scattered(x, y, 1);
    if (lot > ALL_LARGE) return;
    Vec2 at{float((double(x) + 0.15 + 0.7 * scattered(x, y, 2)) * LARGE),
            float((double(y) + 0.15 + 0.7 * scattered(x, y, 3)) * LARGE)};
    if (!has_room(world, at)) return;
    at = on_ground_pixel(at);
    if (lot >= STONES)
      return draw_pumpkin(
          canvas, at, 0.7f + 0.3f * std::sin(7 * world.time() + 20 * float(scattered(x, y, 4))));
    draw_shadow(canvas, at, 14);
    put(canvas, all.stone, at);
  });
}

const Picture& grave_for(const Prop& rock) {
  return pictures().graves[rock.look >= 0.5f];
}

void draw_pumpkin_chest(Canvas& canvas, const Prop& chest, float time) {
  constexpr float LID = 3, GREAT_LID = 6;  // rows
  bool great = chest.chest == Chest::big;
  const Carved& pumpkin = great ? pictures().great_chest : pictures().chest;
  if (chest.used) return put(canvas, pumpkin.body, chest.at, {}, great ? GREAT_LID : LID);
  float flicker = 0.75f + 0.25f * std::sin(6 * time);
  draw_glow(canvas, chest.at - Vec2{0, 20}, 34, 0.16f * flicker);
  put(canvas, pumpkin.body, chest.at);
  draw_face(canvas, pumpkin, chest.at, FLAME);
}

// The highest place that is wide enough: ears and horns are not.
Vec2 head_of(const CreatureFrame& shown) {
  constexpr int WIDE = 7;
  const Pixels& all = shown.picture->pixels();
  const int left = int(shown.part.x), top = int(shown.part.y);
  for (int y = 0; y < int(shown.part.h); ++y)
    for (int x = 0, run = 0; x <= int(shown.part.w); ++x) {
      if (x < int(shown.part.w) && all.get(left + x, top + y).a > 0) {
        ++run;
        continue;
      }
      if (run >= WIDE) return {float(x) - float(run) / 2, float(y)};
      run = 0;
    }
  return {shown.foot.x, 0};
}

void draw_witch_hat(Canvas& canvas, Vec2 anchor, float scale, const Look& look) {
  constexpr float DEEP = 3;  // pixels that it is pulled down
  const Picture& hat = pictures().hat;
  Look own = look;
  own.part = {};
  Vec2 foot{std::floor(float(hat.w()) / 2), float(hat.h()) - DEEP};
  canvas.picture(hat, {}, foot + Vec2{std::round(anchor.x), anchor.y}, scale, 0, own);
}
