#include "engine/ui/style.h"

#include <array>
#include <bit>
#include <memory>
#include <span>
#include <unordered_map>

#include "engine/atlas.h"

namespace {

constexpr Colour SHADOW{6 / 255.f, 10 / 255.f, 24 / 255.f, 0.42f};

// The insets of each row of a stepped corner, for every number of steps.
constexpr int MAX_STEPS = 16;
using Corner = std::array<int, MAX_STEPS>;
const std::array<Corner, MAX_STEPS + 1>& corners() {
  static const auto all = [] {
    std::array<Corner, MAX_STEPS + 1> made{};
    for (int n = 1; n <= MAX_STEPS; ++n) {
      for (int i = 0; i < n; ++i) {
        float from_middle = float(n - i) - 0.5f;
        float in = float(n) - std::sqrt(float(n * n) - from_middle * from_middle);
        made[size_t(n)][size_t(i)] = int(std::round(in));
      }
    }
    return made;
  }();
  return all;
}

// One of the nested shapes of a box, in device pixels from its upper left corner.
struct Shape {
  int left, top, right, bottom;
  int cell;                  // size of a corner's steps
  std::array<int, 4> steps;  // top left, top right, bottom right, bottom left

  bool empty() const { return right <= left || bottom <= top; }

  // The span that the shape covers in a row of pixels; empty above and below.
  struct Stretch {
    int left = 0, right = 0;
  };
  Stretch at(int y) const {
    if (y < top || y >= bottom) return {};
    int down = (y - top) / cell, up = (bottom - 1 - y) / cell;
    auto in = [&](int upper, int lower) {
      int n = down < upper ? corners()[size_t(upper)][size_t(down)] : 0;
      return (up < lower ? std::max(n, corners()[size_t(lower)][size_t(up)]) : n) * cell;
    };
    return {left + in(steps[0], steps[3]), right - in(steps[1], steps[2])};
  }
};

// The rows at which the appearance changes.
class Cuts {
 public:
  void add(int y) {
    if (count_ < y_.size()) y_[count_++] = y;
  }
  void add(const Shape& s) {
    if (s.empty()) return;
    for (int i = 0; i <= std::max(s.steps[0], s.steps[1]); ++i) add(s.top + i * s.cell);
    for (int i = 0; i <= std::max(s.steps[2], s.steps[3]); ++i) add(s.bottom - i * s.cell);
  }
  std::span<const int> sorted() {
    std::sort(y_.begin(), y_.begin() + count_);
    return {y_.data(), count_};
  }

 private:
  std::array<int, 128> y_;
  uint32_t count_ = 0;
};

// Merges equal spans of consecutive rows, so that a box needs about thirty rectangles instead of
// hundreds.
class Strips {
 public:
  Strips(Canvas& canvas, Vec2 at, float pixel) : canvas_(canvas), at_(at), pixel_(pixel) {}
  ~Strips() {
    for (Strip& s : open_) flush(s);
  }

  void add(size_t lane, int left, int right, int top, int bottom, Colour colour) {
    if (right <= left || colour.a <= 0) return;
    Strip& s = open_[lane];
    if (s.left == left && s.right == right && s.bottom == top && s.colour == colour) {
      s.bottom = bottom;
      return;
    }
    flush(s);
    s = {left, right, top, bottom, colour};
  }

 private:
  struct Strip {
    int left = 0, right = 0, top = 0, bottom = 0;
    Colour colour;
  };
  void flush(const Strip& s) {
    if (s.right <= s.left) return;
    canvas_.box({at_.x + float(s.left) * pixel_, at_.y + float(s.top) * pixel_,
                 float(s.right - s.left) * pixel_, float(s.bottom - s.top) * pixel_},
                s.colour);
  }

  Canvas& canvas_;
  Vec2 at_;
  float pixel_;
  std::array<Strip, 9> open_{};
};

// The same, but into a picture. `outside` is the margin on the left and above.
class PixelStrips {
 public:
  PixelStrips(Pixels& to, int outside) : to_(to), outside_(outside) {}

  void add(size_t, int left, int right, int top, int bottom, Colour colour) {
    if (right <= left || colour.a <= 0) return;
    for (int y = top; y < bottom; ++y)
      std::fill_n(&to_.at(left + outside_, y + outside_), right - left, packed(colour));
  }

 private:
  Pixels& to_;
  int outside_;
};

// A box in device pixels.
struct BoxSize {
  int w, h;
  int shorter;  // of its sides: corners are never larger than half of it
  float pixel;  // in units
  bool low;     // with a shorter foot

  int pixels(float units) const {
    return units > 0 ? std::max(1, int(std::round(units / pixel))) : 0;
  }
};

template <class Brush>
void paint_strips(Brush& strips, const BoxSize& size, const Style& style,
                  const ControlState& state) {
  const int w = size.w, h = size.h;
  auto pixels = [&](float units) { return size.pixels(units); };
  float grid = std::max(style.width, 2.f);
  int cell = pixels(grid), width = pixels(style.width);
  // `more` widens the corners along with the shape.
  auto shape = [&](int grown, float more) {
    Shape s{-grown, -grown, w + grown, h + grown, cell, {}};
    int most = std::clamp((size.shorter / 2 + grown) / cell, 0, MAX_STEPS);
    auto steps = [&](float radius) {
      return std::clamp(int(std::round((radius + more) / grid)), 0, most);
    };
    s.steps = {steps(style.radius.top_left), steps(style.radius.top_right),
               steps(style.radius.bottom_right), steps(style.radius.bottom_left)};
    return s;
  };
  Shape edge = shape(0, 0), body = shape(-width, -style.width);
  int rim = pixels(style.outline);
  Shape outline = shape(rim, style.outline);
  Shape ring = outline, shadow = outline;
  if (state.focused) ring = shape(rim + pixels(4 + state.far), style.outline + 4 + state.far);
  int fall = state.pressed || state.off ? 0 : pixels(style.shadow);
  shadow.top += fall;
  shadow.bottom += fall;

  Colour fill = state.off ? style.off_fill : style.fill;
  Colour border = state.off ? style.off_border : style.border;
  if (state.off) fill.a = style.fill.a;
  if (state.hovered && !state.off) fill = lighter(fill, 0.1f);
  if (state.pressed) fill = darker(fill, 0.9f);
  if (state.focused) border = Colour(0xffffff);
  Colour glow = mix(theme().focus, Colour(0xffffff), state.pulse);

  // Where the body changes its colour.
  int high = body.bottom - body.top, line = pixels(2);
  int gloss = body.top + int(std::round(float(high) * 0.38f));
  int shade = body.bottom - int(std::round(float(high) * 0.26f));
  int foot = body.bottom;
  if (style.foot > 0 && !state.pressed && !state.off) {
    foot -= pixels(size.low ? std::min(style.foot, 4.f) : style.foot);
  }
  auto body_colour = [&](int y) {
    if (y >= foot) return darker(fill, style.foot_shade);
    Colour c = fill;
    if (y < gloss && style.gloss > 0) c = lighter(c, style.gloss);
    if (y >= shade) c = darker(c, style.shade);
    if (style.width > 0 && y < body.top + line) return lighter(c, 0.13f);
    if (style.width > 0 && style.foot <= 0 && y >= body.bottom - line) return darker(c, 0.74f);
    return c;
  };
  auto edge_colour = [&](const Shape& s, int y, Colour c) {
    if (y < s.top + width) return lighter(c, 0.45f);
    return y >= s.bottom - width ? darker(c, 0.7f) : c;
  };

  Cuts cuts;
  for (const Shape* s : {&edge, &body, &outline, &ring, &shadow}) cuts.add(*s);
  for (int y : {gloss, shade, foot, body.top + line, body.bottom - line}) cuts.add(y);
  std::span<const int> rows = cuts.sorted();

  for (size_t i = 0; i + 1 < rows.size(); ++i) {
    int top = rows[i], bottom = rows[i + 1];
    if (top == bottom) continue;
    // Front to back, painting each shape only where nothing is in front of it.
    Shape::Stretch done = body.at(top);
    strips.add(0, done.left, done.right, top, bottom, body_colour(top));
    size_t lane = 1;
    auto behind = [&](const Shape& s, Colour colour) {
      Shape::Stretch all = s.at(top);
      if (all.right > all.left) {
        if (done.right <= done.left) done = {all.right, all.right};
        strips.add(lane, all.left, std::min(done.left, all.right), top, bottom, colour);
        strips.add(lane + 1, std::max(done.right, all.left), all.right, top, bottom, colour);
        done = {std::min(done.left, all.left), std::max(done.right, all.right)};
      }
      lane += 2;
    };
    if (width > 0) behind(edge, edge_colour(edge, top, border));
    if (rim > 0) behind(outline, OUTLINE);
    if (state.focused) behind(ring, edge_colour(ring, top, glow));
    if (fall > 0) behind(shadow, SHADOW);
  }
}

// All columns between the corners are equal, so boxes that only differ in width share one narrow
// picture with a stretched middle column.
struct BoxKind {
  Style style;
  int h;
  float pixel;
  bool hovered, pressed, off;
  bool operator==(const BoxKind&) const = default;
};
struct HashOfKind {
  size_t operator()(const BoxKind& kind) const {
    uint64_t hash = uint64_t(kind.h) << 3 | uint64_t(kind.hovered) << 2 |
                    uint64_t(kind.pressed) << 1 | uint64_t(kind.off);
    const Colour &a = kind.style.fill, &b = kind.style.border;
    for (float part : {a.r, a.g, a.b, b.r, b.g, b.b, kind.pixel})
      hash = hash * 0x9e3779b97f4a7c15 + std::bit_cast<uint32_t>(part);
    return size_t(hash ^ hash >> 32);
  }
};

using BoxPictures = std::unordered_map<BoxKind, Picture, HashOfKind>;

// The ends of a box, which aren't stretched.
struct BoxEnds {
  int side;     // columns of a corner, with what lies outside of the box
  int outside;  // of them; as many rows above
};

BoxEnds ends_of(const BoxSize& size, const Style& style) {
  const Radii& r = style.radius;
  float radius = std::max({r.top_left, r.top_right, r.bottom_right, r.bottom_left});
  int outside = size.pixels(style.outline);
  int corner = std::min(size.pixels(radius + style.outline), size.shorter / 2 + outside);
  return {corner + 2 * size.pixels(std::max(style.width, 2.f)), outside};
}

void paint(Picture& to, BoxSize size, const Style& style, const ControlState& state) {
  auto [side, outside] = ends_of(size, style);
  int fall = size.pixels(style.shadow);
  size.w = 2 * (side - outside) + 1;
  Pixels pixels(size.w + 2 * outside, size.h + 2 * outside + fall);
  PixelStrips strips(pixels, outside);
  paint_strips(strips, size, style, state);
  to.replace(std::move(pixels));
}

// When the cache is full, it drops pictures that weren't used since the last cleanup, but never
// those of the current frame.
const Picture& picture_of(const BoxSize& size, const Style& style, const ControlState& state) {
  constexpr size_t MAX_CACHED = 256;
  static auto& now = *new BoxPictures;
  static auto& before = *new BoxPictures;
  BoxKind kind{style, size.h, size.pixel, state.hovered, state.pressed, state.off};
  if (auto known = now.find(kind); known != now.end()) return known->second;
  if (now.size() >= MAX_CACHED) {
    std::swap(now, before);
    now.clear();
  }
  if (auto old = before.extract(kind)) return now.insert(std::move(old)).position->second;
  Picture& fresh = now[kind];
  paint(fresh, size, style, state);
  return fresh;
}

void draw_stretched(Canvas& canvas, const Picture& box, const BoxEnds& ends, Vec2 at,
                    const BoxSize& size) {
  const float rows = float(box.h()), side = float(ends.side), pixel = size.pixel;
  at -= Vec2{1, 1} * float(ends.outside) * pixel;
  float middle = float(size.w + 2 * ends.outside) - 2 * side;
  Look look;
  auto draw = [&](float column, float columns, float wide) {
    look.part = {column, 0, columns, rows};
    canvas.picture(box, {at.x, at.y, wide * pixel, rows * pixel}, look);
    at.x += wide * pixel;
  };
  draw(0, side, side);
  draw(side, 1, middle);
  draw(side + 1, side, side);
}

}  // namespace

void paint_box(Canvas& canvas, const Rect& r, const Style& style, const ControlState& state) {
  const float pixel = canvas.pixel();
  Rect box = canvas.snap({r.x, r.y + state.sunk, r.w, r.h - state.sunk});
  BoxSize size{int(std::round(box.w / pixel)), int(std::round(box.h / pixel)), 0, pixel, r.h < 46};
  size.shorter = std::min(size.w, size.h);
  if (size.shorter <= 0) return;
  // Animated boxes aren't cached.
  bool rests = !state.focused && state.sunk == 0;
  BoxEnds ends = ends_of(size, style);
  bool fits = size.w + 2 * ends.outside > 2 * ends.side;
  if (rests && size.w >= size.h && fits) {
    const Picture& painted = picture_of(size, style, state);
    if (Atlas::get().find(painted))  // may fail while the upload limit is reached
      return draw_stretched(canvas, painted, ends, box.at(), size);
  }
  Strips strips(canvas, box.at(), pixel);
  paint_strips(strips, size, style, state);
}

void paint_star(Canvas& canvas, Vec2 at, float arm, Colour colour) {
  canvas.box(canvas.snap({at.x - arm, at.y - 1, 2 * arm, 2}), colour);
  canvas.box(canvas.snap({at.x - 1, at.y - arm, 2, 2 * arm}), colour);
  canvas.box(canvas.snap({at.x - 3, at.y - 3, 6, 6}), colour);
}

void paint_stars(Canvas& canvas, const Rect& r, Colour colour, float flown) {
  struct Star {
    bool right, down;
    float arm;
  };
  constexpr Star STARS[] = {{false, false, 6}, {true, false, 8}, {false, true, 6}, {true, true, 6}};
  float far = 2 + 2 * std::floor(flown * 5);
  for (const Star& s : STARS) {
    float arm = flown > 0.75f ? s.arm / 2 : s.arm;  // they shrink at the end
    Vec2 at{s.right ? r.right() + far : r.x - far, s.down ? r.bottom() + far : r.y + 8 - far};
    paint_star(canvas, at, arm, colour);
  }
}
