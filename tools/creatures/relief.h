#pragma once

// A buffer with depth, surface normal and material of each pixel. Five kinds of shapes can be drawn
// into it; finish.h turns it into a picture.

#include <cstdint>
#include <span>
#include <vector>

#include "creatures/space.h"

struct Look;

// Colours by their role. The first four after NONE are the four colours of the creature's row.
enum Role : uint8_t { NONE, MAIN, SECOND, ACCENT, HORN, EYE, INK, WHITE, RED, PINK, GRASS, EARTH };
// A new one goes before FLAME and gets its limits of light in finish.cpp. FUR, WET and METAL are
// also what `gloss=0` to `2` means.
enum Matter : uint8_t { FUR, WET, METAL, ROCK, FLAME };
enum Tone : uint8_t { GLOW, LIGHT, BASE, SHADE, DEEP, LINE, LIT_LINE, GLINT };

// Returns the colour of the skin at a point `u` of a ball, whose coordinates go from -1 to 1.
using Coat = uint8_t (*)(const Look& look, Vec3 u, uint8_t colour);

struct Stuff {
  uint8_t colour = MAIN;
  Matter matter = FUR;
  // Pixels of the same group form one mass without lines in it: see figure.h.
  uint8_t group = 1;
  uint8_t darker = 0;  // by how many tones, for limbs on the far side
  uint8_t cap = NONE;  // colour above the height `cap_from`, such as snow on a peak
  float cap_from = 0;
  Coat coat = nullptr;
  const Look* look = nullptr;

  Stuff in(uint8_t other_colour) const {
    Stuff s = *this;
    s.colour = other_colour;
    s.coat = nullptr;
    return s;
  }
  Stuff of(uint8_t other_group) const {
    Stuff s = *this;
    s.group = other_group;
    return s;
  }
};

struct Dot {
  float depth = -1e9f;
  Vec3 normal;
  uint8_t group = 0, colour = 0, darker = 0;
  Matter matter = FUR;
};

struct Box {  // in pixels; right and bottom are the first ones outside
  int left = 1000, top = 1000, right = -1000, bottom = -1000;
  void add(int x, int y) {
    left = std::min(left, x), right = std::max(right, x + 1);
    top = std::min(top, y), bottom = std::max(bottom, y + 1);
  }
  void add(const Box& o) {
    left = std::min(left, o.left), right = std::max(right, o.right);
    top = std::min(top, o.top), bottom = std::max(bottom, o.bottom);
  }
  bool empty() const { return right <= left; }
  int w() const { return right - left; }
  int h() const { return bottom - top; }
};

class Relief {
 public:
  static constexpr int SIDE = 112, FOOT_X = 56, FOOT_Y = 78;  // in units

  // All measures are in units. One is a pixel, or two by two of them where a creature is painted
  // large: its lines stay a pixel wide, and its proportions stay the same.
  explicit Relief(int pixels = 1) : detail(pixels) {}
  const int detail;

  // `ray` is the camera's tilt: one unit towards the viewer is that much lower on the screen.
  void begin(float ray);
  void look_down(float ray) { ray_ = ray; }
  Vec2 project(Vec3 p) const { return {p.x, ray_ * p.y - p.z}; }

  // In pixels from the upper left corner.
  Dot& at(int x, int y) { return dots_[size_t(y * side() + x)]; }
  const Dot& at(int x, int y) const { return dots_[size_t(y * side() + x)]; }
  const Box& touched() const { return box_; }

  // In pixels from the creature's foot. `dye` changes the colour of a pixel that is already there,
  // if it belongs to the group.
  uint8_t colour_at(int x, int y) const;
  void dye(int x, int y, uint8_t colour, uint8_t group);
  void put(int x, int y, float depth, Vec3 normal, uint8_t colour, const Stuff& stuff);

 private:
  int side() const { return SIDE * detail; }
  bool has(int x, int y, int rim = 0) const {
    return x >= rim && y >= rim && x < side() - rim && y < side() - rim;
  }

  float ray_ = 0.42f;
  std::vector<Dot> dots_;
  Box box_;
};

// Where a ball was drawn, in units. Balls are rounded to whole pixels, so faces are placed by this.
struct Spot {
  int left = 0, top = 0, w = 0, h = 0;
};

// The same for shapes that aren't rounded, such as stones.
Spot spot_around(const Relief& relief, const Frame& frame, float half_width, float half_height);

struct BallForm {
  float square = 2;  // from 2, round, to 3.4, almost a box
  float egg = 0;     // how much broader it is at the bottom, as a share of the width
};

// A stone is a ball cut by up to 18 planes, each with its direction and its distance from the
// centre.
struct Plane {
  Vec3 way;
  float out;
};
extern const std::span<const Plane> BOULDER, CUBE, GEM, PEAK, SHARD;

struct Knot {  // a point of a stroke, and half the thickness there
  Vec3 at;
  float r;
};

// A flat shape: x from -1 to 1 across, y from 0 at its root to 1 at its tip.
using Outline = std::span<const Vec2>;
struct CardForm {
  uint8_t inner_colour = NONE;
  float inner = 0;  // size of the part with the inner colour, as a share
  float keep_width = 0.7f,
        keep_length = 0.7f;  // the least share that stays visible when it is seen edge-on
};

Spot ball(Relief& relief, const Frame& frame, Vec3 centre, Vec3 half, const Stuff& stuff,
          BallForm form = {});
void stone(Relief& relief, const Frame& frame, Vec3 centre, Vec3 half,
           std::span<const Plane> planes, const Stuff& stuff);
void stroke(Relief& relief, const Frame& frame, std::span<const Knot> knots, const Stuff& stuff);
void card(Relief& relief, const Frame& frame, Vec3 root, Vec3 along, Vec3 across, Outline outline,
          const Stuff& stuff, CardForm form = {});
void feeler(Relief& relief, const Frame& frame, Vec3 from, Vec3 to, const Stuff& stuff);
