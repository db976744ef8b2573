/*
 * Draws balls, faceted stones, tapering strokes, flat cards and thin lines into a grid of dots
 * that hold depth, normal, colour and group. Each shape projects itself to the screen, works out a
 * depth for each dot it covers and hands it to `Relief::put`, where the nearest one wins. So the
 * order of drawing matters only at equal depth. A greater depth is nearer to the viewer. Positions
 * are counted from the creature's foot, and `detail` splits a pixel into finer dots. `begin`
 * creates or clears the grid, so it comes before any drawing.
 */
#include "creatures/relief.h"

#include <climits>

namespace {

// So much of a shape's bulge counts as nearness: a head stays whole in front of a body.
constexpr float BULGE_NEARNESS = 0.3f;
constexpr float HEIGHT_NEARNESS = 0.42f;  // what is higher is nearer, as seen from above

float depth_of(Vec3 p) {
  return p.y + HEIGHT_NEARNESS * p.z;
}

// Half a pixel goes away from the middle on both sides, so that left parts mirror right ones.
int left_edge(float centre, int width) {
  // With width 3, a centre of 3 covers columns 2 to 4, and a centre of -3 covers -5 to -3, its
  // exact mirror image.
  if (centre >= -0.001f) return int(std::floor(centre - float(width) / 2 + 0.5f));
  return -(int(std::floor(-centre - float(width) / 2 + 0.5f)) + width);
}

// The ellipsoid's axes on the screen. For a pixel it finds the points of the ball on the line of
// sight: `near` + t * `sight`, with `near` the one nearest to the ball's middle.
struct Sight {
  Vec3 x, y, deep, sight;
  float xx, xy, yy, det;

  Sight(const Relief& relief, const Frame& frame, Vec3 half) {
    Vec3 a = frame.side * half.x, b = frame.ahead * half.y, c = frame.up * half.z;
    // For a point u of the unit ball, dot(x, u) and dot(y, u) are its offset on the screen and
    // dot(deep, u) is its depth.
    x = {a.x, b.x, c.x};
    y = {relief.project(a).y, relief.project(b).y, relief.project(c).y};
    deep = {depth_of(a), depth_of(b), depth_of(c)};
    // Moving u along this direction leaves its place on the screen unchanged. The sign is chosen
    // so that a positive step comes nearer to the viewer.
    sight = direction(cross(x, y));
    if (dot(sight, deep) < 0) sight = -sight;
    xx = dot(x, x), xy = dot(x, y), yy = dot(y, y);
    // The lower limit keeps `near` from dividing by zero when the two screen axes fall together.
    det = std::max(xx * yy - xy * xy, 1e-4f);
  }
  Vec3 near(float dx, float dy) const {
    return x * ((dx * yy - dy * xy) / det) + y * ((dy * xx - dx * xy) / det);
  }
};

// Dividing by the half sizes turns a direction of the unit ball into the true normal of the
// stretched one. No half size may be 0.
Vec3 normal_at(const Frame& frame, Vec3 half, Vec3 u) {
  return direction(frame.side * (u.x / half.x) + frame.ahead * (u.y / half.y) +
                   frame.up * (u.z / half.z));
}

// D is 1/√3 and E is 1/√2, so ways such as {D, D, D} and {E, 0, E} have length 1. Each plane is a
// way out from the middle and a distance along it, measured where the half size is 1.
constexpr float D = 0.57735f, E = 0.70711f;
constexpr Plane BOULDER_PLANES[] = {
    {{0, 0, 1}, .86f},          {{0, 0, -1}, .86f},          {{.93f, .1f, .35f}, .86f},
    {{-.93f, .1f, .35f}, .86f}, {{.45f, .85f, .3f}, .86f},   {{-.45f, .8f, .4f}, .9f},
    {{.4f, -.85f, .35f}, .86f}, {{-.4f, -.85f, .35f}, .86f}, {{.8f, .2f, -.57f}, .9f},
    {{-.8f, .2f, -.57f}, .9f},  {{0, .8f, -.6f}, .9f},       {{0, -.8f, -.6f}, .9f},
    {{.5f, .4f, .77f}, .88f},   {{-.5f, .4f, .77f}, .9f},    {{0, -.6f, .8f}, .9f},
    {{0, 1, .05f}, .92f}};
constexpr Plane CUBE_PLANES[] = {{{0, 0, 1}, .82f},  {{0, 0, -1}, .82f}, {{1, 0, 0}, .82f},
                                 {{-1, 0, 0}, .82f}, {{0, 1, 0}, .82f},  {{0, -1, 0}, .82f}};
constexpr Plane GEM_PLANES[] = {{{D, D, D}, .62f},   {{-D, D, D}, .62f},   {{D, -D, D}, .62f},
                                {{-D, -D, D}, .62f}, {{D, D, -D}, .62f},   {{-D, D, -D}, .62f},
                                {{D, -D, -D}, .62f}, {{-D, -D, -D}, .62f}, {{0, 0, 1}, .98f}};
constexpr Plane PEAK_PLANES[] = {{{.88f, .15f, .45f}, .42f}, {{-.88f, .15f, .45f}, .42f},
                                 {{.2f, .88f, .45f}, .42f},  {{-.35f, .82f, .45f}, .46f},
                                 {{.2f, -.88f, .45f}, .42f}, {{-.3f, -.84f, .45f}, .42f},
                                 {{0, 0, -1}, .8f}};
constexpr Plane SHARD_PLANES[] = {{{1, 0, .12f}, .5f},  {{-1, 0, .12f}, .5f}, {{0, 1, .12f}, .5f},
                                  {{0, -1, .12f}, .5f}, {{E, 0, E}, .74f},    {{-E, 0, E}, .66f},
                                  {{0, E, E}, .72f},    {{0, -E, E}, .72f},   {{0, 0, -1}, .9f}};

// Counts the edges to the right of the point: an odd number means inside. The first test skips
// level edges, so the division never meets a zero.
bool inside(Outline outline, Vec2 p) {
  bool in = false;
  for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
    Vec2 a = outline[i], b = outline[j];
    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) in = !in;
  }
  return in;
}

// A flat thing seen edge-on would be a line: it keeps a share of its size.
Vec2 kept(Vec2 shown, float true_length, float share, Vec2 instead) {
  // With a true length of 10 and a share of .8, a shown length of 5 is stretched to 8 in its own
  // direction. A shown length of 1 says too little about the direction, so `instead`, a unit
  // vector, gives it.
  float l = length(shown);
  if (l >= share * true_length) return shown;
  return (l > 0.15f * true_length ? shown / l : instead) * (share * true_length);
}

}  // namespace

// Constant initialisation sets these before any dynamic initialiser runs, so tables built at
// startup elsewhere may use them.
constinit const std::span<const Plane> BOULDER = BOULDER_PLANES, CUBE = CUBE_PLANES,
                                       GEM = GEM_PLANES, PEAK = PEAK_PLANES, SHARD = SHARD_PLANES;

void Relief::begin(float ray) {
  ray_ = ray;
  if (dots_.empty()) dots_.resize(size_t(side() * side()));
  // `put` adds every dot it writes to `box_`, so clearing that box removes the last drawing
  // without touching the whole grid.
  for (int y = std::max(0, box_.top); y < box_.bottom; ++y)
    std::fill(&at(box_.left, y), &at(box_.left, y) + box_.w(), Dot{});
  box_ = {};
}

void Relief::put(int x, int y, float depth, Vec3 normal, uint8_t colour, const Stuff& stuff) {
  x += FOOT_X * detail, y += FOOT_Y * detail;
  // The rim stays free, so that finishing may look at all neighbours.
  if (!has(x, y, 2 * detail)) return;
  Dot& dot = at(x, y);
  // At equal depth the dot drawn first stays.
  if (depth <= dot.depth) return;
  dot = {depth, normal, stuff.group, colour, stuff.darker, stuff.matter};
  box_.add(x, y);
}

uint8_t Relief::colour_at(int x, int y) const {
  x += FOOT_X * detail, y += FOOT_Y * detail;
  return has(x, y) ? at(x, y).colour : uint8_t(NONE);
}

void Relief::dye(int x, int y, uint8_t colour, uint8_t group) {
  x += FOOT_X * detail, y += FOOT_Y * detail;
  // Repaints only dots that the given group has won, and leaves depth and normal alone, so a mark
  // never spills onto a shape in front.
  if (has(x, y) && at(x, y).group == group) at(x, y).colour = colour;
}

Spot spot_around(const Relief& relief, const Frame& frame, float half_width, float half_height) {
  Vec2 at = relief.project(frame.at) + frame.snap;
  // Half sizes are cut to whole pixels, so the spot is always even: a half width of 3.7 around x =
  // 5.2 gives 6 columns from 2 on.
  int w = int(half_width), h = int(half_height);
  return {int(std::floor(at.x + .5f)) - w, int(std::floor(at.y + .5f)) - h, 2 * w, 2 * h};
}

// Fits the ball to a box of whole pixels, then finds for each dot the point of its surface that
// faces the viewer. The returned box, in pixels, lets callers place a face on it.
Spot ball(Relief& relief, const Frame& frame, Vec3 centre, Vec3 half, const Stuff& stuff,
          BallForm form) {
  Sight sight(relief, frame, half);
  Vec3 at = frame.place(centre);
  Vec2 c = relief.project(at) + frame.snap;
  float hw = std::sqrt(sight.xx), hh = std::sqrt(sight.yy);
  int w = std::max(1, int(std::lround(2 * hw))), h = std::max(1, int(std::lround(2 * hh)));
  // A ball in the middle gets an even width so that both halves match: a half width of 2.6 gives 6
  // columns, -3 to 2, instead of 5.
  if (std::abs(c.x) < 0.01f) w = std::max(2, 2 * int(std::lround(hw)));
  Spot spot{left_edge(c.x, w), int(std::floor(c.y - float(h) / 2 + 0.5f)), w, h};

  const int columns = w * relief.detail, rows = h * relief.detail;
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      float x = (float(column) + 0.5f) / float(columns) * 2 - 1,
            y = (float(row) + 0.5f) / float(rows) * 2 - 1;
      // A positive `egg` makes the lower rows broader. The divisor must stay above 0, so `egg`
      // belongs between -1 and 1.
      x *= (1 + form.egg * form.egg / 2) / (1 + form.egg * y);  // its broadest row stays inside
      if (form.square > 2 && (x != 0 || y != 0)) {
        // Exponents above 2 fill the corners. With 3.2, the point (.8, .8) lies 1.13 from the
        // middle but measures .99 here, so it is drawn. The middle itself is left out, as it would
        // be 0 divided by 0.
        float boxy =
            std::pow(std::pow(std::abs(x), form.square) + std::pow(std::abs(y), form.square),
                     1 / form.square);
        float k = boxy / std::hypot(x, y);
        x *= k, y *= k;
      }
      Vec3 u = sight.near(x * hw, y * hh);
      // What is left of the unit radius gives the step along the line of sight up to the surface;
      // below 0 the line misses the ball.
      float left = 1 - dot(u, u);
      if (left < 0) continue;
      u = u + sight.sight * std::sqrt(left);
      uint8_t colour = stuff.coat ? stuff.coat(*stuff.look, u, stuff.colour) : stuff.colour;
      relief.put(spot.left * relief.detail + column, spot.top * relief.detail + row,
                 depth_of(at) + BULGE_NEARNESS * dot(sight.deep, u), normal_at(frame, half, u),
                 colour, stuff);
    }
  }
  return spot;
}

// Cuts a convex body out of planes: each dot's line of sight is clipped against all of them, and
// the plane through which it leaves towards the viewer is the facet that shows.
void stone(Relief& relief, const Frame& frame, Vec3 centre, Vec3 half,
           std::span<const Plane> planes, const Stuff& stuff) {
  Sight sight(relief, frame, half);
  Vec3 at = frame.place(centre);
  Vec2 c = relief.project(at) + frame.snap;
  // Rounding the centre to half pixels, 3.3 to 3.5 for example, leaves the facets unchanged under
  // smaller moves.
  c = {std::round(c.x * 2) / 2, std::round(c.y * 2) / 2};
  const float k = float(relief.detail);
  // Corners stick out beyond the ball: those of CUBE lie at .82 * √3 = 1.42. Planes that meet
  // farther out than 1.8 may be cut off here.
  int reach_x = int(std::sqrt(sight.xx) * 1.8f * k) + 1;
  int reach_y = int(std::sqrt(sight.yy) * 1.8f * k) + 1;
  int x0 = int(std::floor(c.x * k)), y0 = int(std::floor(c.y * k));

  for (int y = y0 - reach_y; y <= y0 + reach_y; ++y) {
    for (int x = x0 - reach_x; x <= x0 + reach_x; ++x) {
      Vec3 u = sight.near((float(x) + 0.5f) / k - c.x, (float(y) + 0.5f) / k - c.y);
      float from = -9, to = 9;
      const Plane* face = nullptr;
      for (const Plane& plane : planes) {
        // `speed` tells whether the line runs out through the plane or in, and room / speed is
        // where it crosses. A parallel line never crosses, so it is either wholly inside or
        // dropped.
        float speed = dot(plane.way, sight.sight), room = plane.out - dot(plane.way, u);
        if (std::abs(speed) < 1e-5f) {
          if (room < 0) to = -99;
        } else if (speed < 0) {
          from = std::max(from, room / speed);
        } else if (room / speed < to) {
          to = room / speed;
          face = &plane;
        }
      }
      // Nothing is drawn where the line enters after it leaves, or where no plane closes the body
      // towards the viewer.
      if (to <= from || !face) continue;
      u = u + sight.sight * to;
      uint8_t colour = stuff.coat ? stuff.coat(*stuff.look, u, stuff.colour) : stuff.colour;
      // The snow's edge is ragged.
      if (stuff.cap && u.z + .1f * std::sin(9 * u.x + 7 * u.y) > stuff.cap_from) colour = stuff.cap;
      relief.put(x, y, depth_of(at) + BULGE_NEARNESS * dot(sight.deep, u),
                 normal_at(frame, half, face->way), colour, stuff);
    }
  }
}

// Sweeps a round brush along a smooth curve through all the knots. Fewer than two knots draw
// nothing.
void stroke(Relief& relief, const Frame& frame, std::span<const Knot> knots, const Stuff& stuff) {
  constexpr float MIN_RADIUS = 0.55f;
  // The end knots are repeated beyond the ends, so the first and last pieces have the four points
  // that the curve needs.
  auto knot = [&](int i) { return knots[size_t(std::clamp(i, 0, int(knots.size()) - 1))]; };
  const float k = float(relief.detail);
  int last = int(knots.size()) - 1, before = INT_MAX;  // the column of the step before
  for (int i = 0; i < last; ++i) {
    Knot a = knot(i - 1), b = knot(i), c = knot(i + 1), d = knot(i + 2);
    // Two steps for each dot of length, so that neighbouring brush marks overlap.
    int steps = std::max(2, int(length(c.at - b.at) * 2 * k));
    for (int s = 0; s <= steps; ++s) {
      float t = float(s) / float(steps);
      auto curve = [t](float p, float q, float r, float v) {
        // A Catmull-Rom curve: it gives q at t = 0 and r at t = 1, so the pieces join at the
        // knots.
        return q + 0.5f * t * (r - p + t * (2 * p - 5 * q + 4 * r - v + t * (3 * (q - r) + v - p)));
      };
      Vec3 local{curve(a.at.x, b.at.x, c.at.x, d.at.x), curve(a.at.y, b.at.y, c.at.y, d.at.y),
                 curve(a.at.z, b.at.z, c.at.z, d.at.z)};
      // The radius runs straight from knot to knot and is turned from pixels into dots. `along`
      // goes by the number of knots, not by length, so unevenly spaced knots stretch a coat's
      // pattern.
      float r = std::max(MIN_RADIUS, mix(b.r, c.r, t)) * k, along = (float(i) + t) / float(last);
      Vec3 at = frame.place(local);
      Vec2 p = (relief.project(at) + frame.snap) * k;
      int px = int(std::floor(p.x)), py = int(std::floor(p.y));
      if (before == INT_MAX) before = px;
      for (int y = int(std::floor(p.y - r)); y <= int(p.y + r) + 1; ++y) {
        for (int x = int(std::floor(p.x - r)); x <= int(p.x + r) + 1; ++x) {
          float dx = (float(x) + 0.5f - p.x) / r, dy = (float(y) + 0.5f - p.y) / r;
          float left = 1 - dx * dx - dy * dy;
          // Thin ones have no gaps, not even where they step aside.
          if (y == py && (x == px || x == before)) left = std::max(left, 0.0f);
          if (left < 0) continue;
          float front = std::sqrt(left);
          // The brush is shaded as the front of a sphere seen from slightly above, whichever way
          // the stroke runs.
          Vec3 normal = direction(Vec3{dx, front * 0.9f + dy * 0.42f, front * 0.42f - dy * 0.9f});
          // Coats get 1 at the first knot and -1 at the last, in y.
          Vec3 u{dx, 1 - 2 * along, -dy};
          uint8_t colour = stuff.coat ? stuff.coat(*stuff.look, u, stuff.colour) : stuff.colour;
          relief.put(x, y, depth_of(at) + BULGE_NEARNESS * r / k * front, normal, colour, stuff);
        }
      }
      before = px;
    }
  }
}

// Draws a flat outline spanned by two vectors: its y runs from the root along the length, its x to
// both sides. A card seen edge-on is widened so that it never vanishes.
void card(Relief& relief, const Frame& frame, Vec3 root, Vec3 along, Vec3 across, Outline outline,
          const Stuff& stuff, CardForm form) {
  Vec3 at = frame.place(root), l = frame.way(along), w = frame.way(across);
  Vec2 p = relief.project(at) + frame.snap;
  Vec2 sl = kept(relief.project(l), length(l), form.keep_length, {0, -1});
  Vec2 beside = direction(Vec2{-sl.y, sl.x});
  Vec2 sw = kept(relief.project(w), length(w), form.keep_width, beside);
  float det = sw.x * sl.y - sw.y * sl.x;
  // Width and length that fall together would be a line too.
  if (std::abs(det) < 0.5f * length(sw) * length(sl)) {
    // Below 30 degrees between them, the width is set square to the length, on the side it already
    // leaned to.
    sw = beside * (length(sw) * (dot(sw, beside) < 0 ? -1.0f : 1.0f));
    det = sw.x * sl.y - sw.y * sl.x;
  }
  if (std::abs(det) < 1e-4f) return;

  Vec3 flat = direction(cross(w, l));
  // The normal always faces the viewer, so both sides of a card can be seen.
  if (depth_of(flat) < 0) flat = -flat;
  // Thin things let light through: they never turn as dark as a body's far side.
  flat = direction(flat + Vec3{-.2f, .7f, .5f});
  Vec3 edge = direction(w);
  const float k = float(relief.detail);
  Box box;
  for (Vec2 corner : outline) {
    Vec2 at_corner = (p + sw * corner.x + sl * corner.y) * k;
    box.add(int(std::floor(at_corner.x)), int(std::floor(at_corner.y)));
  }
  for (int y = box.top; y < box.bottom; ++y) {
    for (int x = box.left; x < box.right; ++x) {
      float dx = (float(x) + 0.5f) / k - p.x, dy = (float(y) + 0.5f) / k - p.y;
      // Solves sw * q.x + sl * q.y = (dx, dy), which takes the dot back into the outline's own
      // coordinates. The return above keeps `det` away from 0.
      Vec2 q{(dx * sl.y - dy * sl.x) / det, (dy * sw.x - dx * sw.y) / det};
      if (!inside(outline, q)) continue;
      uint8_t colour =
          stuff.coat ? stuff.coat(*stuff.look, {q.x, 1 - 2 * q.y, 0}, stuff.colour) : stuff.colour;
      // The inner patch is the same outline shrunk around the point (0, .42): with `inner` at .5,
      // q = (0, .9) is tested as (0, 1.38).
      if (form.inner > 0 && inside(outline, {q.x / form.inner, (q.y - 0.42f) / form.inner + 0.42f}))
        colour = form.inner_colour;
      // Only half of the card's slope counts as depth, and the extra .2 puts it in front of a
      // surface that it lies on.
      float depth = depth_of(at) + 0.5f * (depth_of(l) * q.y + depth_of(w) * q.x) + 0.2f;
      relief.put(x, y, depth, direction(flat + edge * (0.7f * q.x)), colour, stuff);
    }
  }
}

// Draws a line one pixel wide in INK, whatever colour the stuff has. Its depth runs evenly from
// one end to the other.
void feeler(Relief& relief, const Frame& frame, Vec3 from, Vec3 to, const Stuff& stuff) {
  Vec3 a = frame.place(from), b = frame.place(to);
  Vec2 p = relief.project(a) + frame.snap, q = relief.project(b) + frame.snap;
  // One step for each pixel along the longer side leaves no gaps; the minimum of 1 avoids dividing
  // by zero when both ends meet.
  int steps = std::max(1, int(std::max(std::abs(q.x - p.x), std::abs(q.y - p.y)) + 0.5f));
  steps *= relief.detail;
  for (int i = 0; i <= steps; ++i) {
    float t = float(i) / float(steps);
    Vec2 at = mix(p, q, t) * float(relief.detail);
    // A block of detail by detail dots keeps the line a full pixel wide at any detail.
    for (int dy = 0; dy < relief.detail; ++dy)
      for (int dx = 0; dx < relief.detail; ++dx)
        relief.put(int(std::floor(at.x)) + dx, int(std::floor(at.y)) + dy,
                   mix(depth_of(a), depth_of(b), t), {}, INK, stuff);
  }
}
