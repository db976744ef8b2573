/*
 * Draws each trap as a tile of coarse cells painted from the patterns in LOOKS, with a pulsing
 * ring and an animation while it is armed. The armed and spent versions of the tiles are painted
 * at the first draw_trap and reused afterwards. The trap's kind is the index into LOOKS, DRAW and
 * the painted tiles, so the tables must keep the order of the Trap values. The animations depend
 * only on time and colour, and draw around the origin, which draw_trap has moved to the trap.
 */
#include "stage/trap_tiles.h"

#include <array>
#include <string_view>

#include "engine/picture.h"
#include "stage/palette.h"

namespace {

constexpr int INSIDE = 6;     // cells, and an edge of one around them
// A tile is 6 + 2 cells wide, which makes 8 * 7.4 = 59.2 world pixels.
constexpr float CELL = 7.4f;  // world pixels
constexpr float REACH = 112;  // of its blast

// '#' is lit, 'o' is the core of a fire.
struct TrapLook {
  // Each pattern row needs INSIDE characters, because paint reads that many by index. A character
  // other than '#' and 'o' shows the base colour.
  uint32_t base, edge, light;
  std::string_view rows[INSIDE];
};
// clang-format off
constexpr TrapLook LOOKS[trap_count] = {
    {0x3b2152, 0x241033, 0xb06bff,
     {"......",
      ".#....",
      "....#.",
      ".#....",
      "..#...",
      "....#."}},  // poison
    {0x86cfe8, 0x4f9cc0, 0xf2fcff,
     {"......",
      ".#..#.",
      "..##..",
      "..##..",
      ".#..#.",
      "......"}},  // ice
    {0x5c1f0d, 0x2a0c05, 0xff9a2e,
     {"......",
      "...##.",
      ".#oo..",
      "..oo..",
      "...##.",
      "......"}},  // fire
    {0x16466e, 0x0a2038, 0xd8f6ff,
     {"..##..",
      "..##..",
      "######",
      "######",
      "..##..",
      "..##.."}},  // freeze
    {0x5a4a0a, 0x2b2203, 0xffe14d,
     {"...##.",
      "..##..",
      ".####.",
      "..##..",
      "..#...",
      ".#...."}},  // shock
    {0x3a4a6e, 0x1b2438, 0xcfd8ff,
     {"......",
      ".####.",
      "...#..",
      "..#...",
      ".####.",
      "......"}},  // sleep
    {0x5a1f4a, 0x2a0c24, 0xff7ad9,
     {"......",
      ".####.",
      "..###.",
      "..#.#.",
      "..###.",
      "......"}},  // confuse
};
// clang-format on

Colour toward_grey(Colour colour, float grey, float part) {
  return mix(colour, {grey, grey, grey}, part);
}

Pixels paint(const TrapLook& look, bool spent) {
  Colour base(look.base), edge(look.edge), light(look.light), core(0xffe27a);
  if (spent) {
    base = toward_grey(base, 0.25f, 0.7f);
    edge = toward_grey(edge, 0.2f, 0.7f);
    // Light and core become the same grey, so the core of a spent fire no longer stands out from
    // the lit cells.
    light = core = toward_grey(light, 0.45f, 0.8f);
  }
  Pixels tile(INSIDE + 2, INSIDE + 2);
  // Fills the whole tile with the edge colour first. The loop below then covers the inside,
  // shifted by one cell, and leaves a border one cell wide.
  for (Rgba& pixel : tile.data) pixel = packed(edge);
  for (int y = 0; y < INSIDE; ++y)
    for (int x = 0; x < INSIDE; ++x) {
      char cell = look.rows[y][size_t(x)];
      tile.set(x + 1, y + 1, packed(cell == '#' ? light : cell == 'o' ? core : base));
    }
  return tile;
}

struct Tiles {
  std::array<Picture, trap_count> armed, spent;
  Tiles() {
    for (size_t i = 0; i < trap_count; ++i) {
      armed[i].replace(paint(LOOKS[i], false));
      spent[i].replace(paint(LOOKS[i], true));
    }
  }
};

// Three to five of them rise one after another, over and over.
template <class Draw>
void each_rising(int count, float time, Draw draw) {
  for (int i = 0; i < count; ++i) {
    float part = std::fmod(time * 0.6f + float(i) / float(count), 1.f);
    draw(part, float(i) - float(count - 1) / 2);
  }
}

void draw_poison(Canvas& canvas, float time, Colour light) {
  // A bubble grows from radius 3 to 6 and fades to nothing while it rises by 40, so its jump back
  // to the ground can't be seen.
  each_rising(4, time, [&](float part, float place) {
    canvas.disc({place * 14, -40 * part}, 3 + 3 * part, light.alpha(0.7f * (1 - part)));
  });
}

void draw_fire(Canvas& canvas, float time, Colour) {
  // Here the discs shrink to radius 0 instead of fading, which hides the jump in the same way.
  each_rising(5, time * 1.4f, [&](float part, float place) {
    canvas.disc({place * 10, -36 * part}, 4 * (1 - part), Colour(0xffb23a, 0.8f));
  });
}

void draw_sleep(Canvas& canvas, float time, Colour light) {
  float part = std::fmod(time * 0.5f, 1.f);
  canvas.text({.size = 16, .colour = light.alpha(1 - part), .align = Align::centre},
              {10 * part, -20 - 30 * part}, "z");
}

void draw_ice(Canvas& canvas, float time, Colour light) {
  // Swings between 0 and 1 and drives both values below: the radius goes from 40 to 46 while the
  // alpha goes from 0.1 to 0.18.
  float p = 0.5f + 0.5f * std::sin(3 * time);
  canvas.disc({}, 40 + 6 * p, light.alpha(0.1f + 0.08f * p));
}

void draw_freeze(Canvas& canvas, float time, Colour) {
  for (int i = 0; i < 6; ++i) {
    Vec2 at = from_angle(time + TAU * float(i) / 6) * 50;
    canvas.box({at.x - 2, at.y - 2, 4, 4}, Colour(0xffffff, 0.8f));
  }
}

void draw_shock(Canvas& canvas, float time, Colour) {
  // The spark shows for the first 0.15 of every 1.2, an eighth of the time.
  if (std::fmod(time, 1.2f) > 0.15f) return;
  Vec2 way = from_angle(std::floor(time / 1.2f) * 2.4f) * 26;
  // At a right angle to `way` and 0.3 times as long. Added at one inner point and taken away at
  // the other, it makes the line a zigzag.
  Vec2 side{-way.y * 0.3f, way.x * 0.3f};
  const Vec2 spark[] = {-way, way * -0.3f + side, way * 0.3f - side, way};
  canvas.lines(spark, 2, Colour(0xfff6a0));
}

void draw_confuse(Canvas& canvas, float time, Colour light) {
  // The dots form a spiral: the radius grows from 8 to 44 while the angle advances by 9 * 0.7 =
  // 6.3 radians, about one full turn.
  for (int i = 0; i < 10; ++i)
    canvas.disc(from_angle(time * 2 + 0.7f * float(i)) * (8 + 4 * float(i)), 2.5f,
                light.alpha(0.7f));
}

using Draw = void (*)(Canvas&, float, Colour);
// Nothing here names the kinds, so a new trap needs its function at the same place as its row in
// LOOKS.
constexpr Draw DRAW[trap_count] = {draw_poison, draw_ice,   draw_fire,   draw_freeze,
                                   draw_shock,  draw_sleep, draw_confuse};

}  // namespace

void draw_trap(Canvas& canvas, const Prop& trap, float time) {
  static const Tiles& tiles = *new Tiles;  // pictures outlive all canvases
  size_t kind = size_t(trap.trap);
  canvas.push();
  canvas.move(trap.at);
  if (!trap.used) {
    Colour light(LOOKS[kind].light);
    // The alpha swings between 0.22 and 0.37.
    canvas.ring({}, REACH, 2, light.alpha(0.22f + 0.15f * (0.5f + 0.5f * std::sin(3 * time))));
    DRAW[kind](canvas, time, light);
  }
  const Picture& tile = (trap.used ? tiles.spent : tiles.armed)[kind];
  // The centre is given in the picture's own pixels, one for each cell, so it is (4, 4); CELL then
  // scales the tile to its size in the world.
  canvas.picture(tile, {}, {float(tile.w()) / 2, float(tile.h()) / 2}, CELL);
  canvas.pop();
}
