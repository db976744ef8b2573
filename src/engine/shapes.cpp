// The shapes of the canvas. Round ones are quads around a unit circle, whose edge the shader
// computes for each pixel.

#include "engine/canvas.h"
#include "engine/draw_list.h"

namespace {

using Vertex = DrawList::Vertex;
using Quad = DrawList::Quad;
using Transform = DrawList::Transform;

void put(Vertex& vertex, Vec2 at) {
  vertex.x = at.x;
  vertex.y = at.y;
}
void put(Vertex& vertex, Vec2 at, Vec2 place_in_shape) {
  put(vertex, at);
  vertex.at = in_shape(place_in_shape);
}

// Makes its third and fourth vertices transparent.
void fade_out(Quad& q) {
  // Clears the top 16 bits, the alpha, and keeps the three colours below.
  for (int i : {2, 3}) q.vertices[i].light &= 0xffffffffffff;
}

float cross(Vec2 a, Vec2 b) {
  return a.x * b.y - a.y * b.x;
}

// Ear clipping, in device pixels.
void fill(DrawList& list, std::vector<Vec2>& left, Colour colour) {
  // An ear is a corner that bends the right way and whose triangle contains no other corner. This
  // needs corners in the order that `polygon` ensures. Points equal to one of the three are
  // ignored.
  auto is_ear = [&](Vec2 a, Vec2 b, Vec2 c) {
    auto inside = [](Vec2 from, Vec2 to, Vec2 point) {
      return cross(to - from, point - from) >= 0;
    };
    if (!inside(a, b, c)) return false;
    return std::none_of(left.begin(), left.end(), [&](Vec2 other) {
      return other != a && other != b && other != c && inside(a, b, other) && inside(b, c, other) &&
             inside(c, a, other);
    });
  };
  size_t i = 0, tried = 0;
  // `tried` counts the failures since the last cut. After a whole round without an ear the loop
  // ends, so crossing outlines can't keep it running.
  while (left.size() >= 3 && tried < left.size()) {
    size_t n = left.size();
    i %= n;
    Vec2 a = left[(i + n - 1) % n], b = left[i], c = left[(i + 1) % n];
    if (!is_ear(a, b, c)) {
      ++i;
      ++tried;
      continue;
    }
    Quad& q = list.shape(colour);
    put(q.vertices[0], a);
    put(q.vertices[1], b);
    put(q.vertices[2], c);
    // The repeated corner leaves the quad's second triangle without area.
    put(q.vertices[3], c);
    // Now `i` is the corner after the removed one; the remainder above wraps it at the end.
    left.erase(left.begin() + long(i));
    tried = 0;
  }
}

}  // namespace

void Canvas::box(const Rect& r, Colour colour) {
  const Transform& m = list_->now.transform;
  Quad& q = list_->shape(colour);
  // Edges are built from the transformed axes, so turned or skewed boxes work as well.
  Vec2 at = m(r.at()), along = m.x * r.w, down = m.y * r.h;
  put(q.vertices[0], at);
  put(q.vertices[1], at + along);
  put(q.vertices[2], at + along + down);
  put(q.vertices[3], at + down);
}

void Canvas::box(const Rect& r, const Corners& colours) {
  box(r, colours.top_left);
  // The box just added is the last quad. Its first vertex already has the right colour.
  Quad& q = list_->quads[list_->quad_count - 1];
  q.vertices[1].light = list_->lit(colours.top_right);
  q.vertices[2].light = list_->lit(colours.bottom_right);
  q.vertices[3].light = list_->lit(colours.bottom_left);
}

void Canvas::frame(const Rect& r, float width, Colour colour) {
  // At most half the box, so that opposite sides don't overlap. The upright sides leave out the
  // corners, which would otherwise be painted twice and show in transparent colours.
  width = std::min({width, r.w / 2, r.h / 2});
  box({r.x, r.y, r.w, width}, colour);
  box({r.x, r.bottom() - width, r.w, width}, colour);
  box({r.x, r.y + width, width, r.h - 2 * width}, colour);
  box({r.right() - width, r.y + width, width, r.h - 2 * width}, colour);
}

void Canvas::disc(Vec2 centre, float radius, Colour colour) {
  // A ring around half the radius and as wide as the radius has no hole: for 10 it covers 0 to 10.
  ring(centre, radius / 2, radius, colour);
}

void Canvas::ring(Vec2 centre, float radius, float width, Colour colour) {
  float outer = radius + width / 2;
  if (outer <= 0) return;
  const Transform& m = list_->now.transform;
  // The outer radius in device pixels along the more shrunken axis. With 20 the quad reaches 1.05
  // radii, one pixel beyond the edge.
  float thinnest = std::min(length(m.x), length(m.y)) * outer;
  // Margin for the antialiased edge.
  float reach = std::min(1 + 1 / std::max(thinnest, 0.01f), 7.9f);
  Quad& q = list_->shape(colour, std::max(0.f, (radius - width / 2) / outer));
  const Vec2 signs[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
  for (int i = 0; i < 4; ++i)
    put(q.vertices[i], m(centre + signs[i] * (outer * reach)), signs[i] * reach);
}

void Canvas::arc(Vec2 centre, float radius, float from, float to, float width, Colour colour) {
  // More than a full turn would paint parts twice. A negative span runs the other way.
  float outer = radius + width / 2, span = std::clamp(to - from, -TAU, TAU);
  if (outer <= 0 || span == 0) return;
  const Transform& m = list_->now.transform;
  float hole = std::max(0.f, (radius - width / 2) / outer);
  // One device pixel as a share of the outer radius, with a limit for tiny arcs.
  float soft = 1 / std::max(m.scale() * outer, 0.15f);
  // Splits the arc into wedges of at most 45 degrees, which extend beyond the edge that the shader
  // cuts.
  int wedges = std::max(1, int(std::ceil(std::abs(span) / (PI / 4))));
  // A wedge's outer side is straight and closest to the centre in its middle. Dividing by the
  // cosine of half the angle, 0.92 for 45 degrees, keeps even that point outside the edge.
  float reach = std::min((1 + soft) / std::cos(span / float(wedges) / 2), 7.9f);
  // The straight inner side bends towards the centre anyway, so it needs no such correction.
  float inner = std::max(0.f, hole - soft);
  // `shift` moves only the second side, which gives the wedges at the ends a width although both
  // their directions are equal.
  auto wedge = [&](Vec2 side, Vec2 next, Vec2 shift = {}) -> Quad& {
    Quad& q = list_->shape(colour, hole);
    const Vec2 places[] = {side * inner, side * reach, next * reach + shift, next * inner + shift};
    for (int k = 0; k < 4; ++k) put(q.vertices[k], m(centre + places[k] * outer), places[k]);
    return q;
  };
  Vec2 first = from_angle(from), last = first;
  for (int i = 1; i <= wedges; ++i) {
    Vec2 next = from_angle(from + span * float(i) / float(wedges));
    wedge(last, next);
    last = next;
  }
  // A full circle has no ends to soften.
  if (std::abs(span) >= TAU) return;
  // Antialiases both ends.
  float way = span > 0 ? soft : -soft;
  // A strip one pixel wide, backwards from the start; its shifted side is the one that fades out.
  fade_out(wedge(first, first, Vec2{first.y, -first.x} * way));
  fade_out(wedge(last, last, Vec2{-last.y, last.x} * way));
}

void Canvas::line(Vec2 from, Vec2 to, float width, Colour colour) {
  const Vec2 ends[] = {from, to};
  lines(ends, width, colour);
}

// Across a line the shader sees the edge of a circle, so lines are antialiased too.
void Canvas::lines(std::span<const Vec2> points, float width, Colour colour, bool closed) {
  size_t n = points.size();
  if (n < 2 || width <= 0) return;
  const Transform& m = list_->now.transform;
  // The same margin as for rings, measured in half widths: a line of 4 pixels gets 1.5, which is 3
  // pixels to each side instead of 2.
  float reach = std::min(1 + 2 / std::max(width * m.scale(), 0.3f), 7.9f);
  auto direction_at = [&](size_t i) { return direction(points[(i + 1) % n] - points[i % n]); };
  // Half the line's width, along the bisector where two pieces meet.
  auto side_at = [&](size_t i) {
    // The ends of an open line have only one neighbouring piece and are cut square to it.
    bool first = i == 0 && !closed, last = i == n - 1 && !closed;
    Vec2 before = first ? direction_at(0) : direction_at((i + n - 1) % n);
    Vec2 after = last ? before : direction_at(i);
    Vec2 across = direction(Vec2{-before.y - after.y, before.x + after.x});
    // The cosine of half the turn. At a right angle it is 0.71, so the corner reaches 1.41 times
    // as far and both pieces keep their width. The minimum stops sharp corners from growing beyond
    // 2.9 times.
    float straightness = std::max(dot(across, {-after.y, after.x}), 0.35f);
    return across * (width / 2 / straightness);
  };
  size_t pieces = closed ? n : n - 1;
  Vec2 side = side_at(0);
  for (size_t i = 0; i < pieces; ++i) {
    Vec2 a = points[i], b = points[(i + 1) % n], next = side_at((i + 1) % n);
    Quad& q = list_->shape(colour);
    put(q.vertices[0], m(a + side * reach), {0, reach});
    put(q.vertices[1], m(b + next * reach), {0, reach});
    put(q.vertices[2], m(b - next * reach), {0, -reach});
    put(q.vertices[3], m(a - side * reach), {0, -reach});
    // Both pieces use the same side where they meet, so there is neither gap nor overlap.
    side = next;
  }
}

void Canvas::triangle(Vec2 a, Vec2 b, Vec2 c, Colour colour) {
  const Vec2 points[] = {a, b, c};
  polygon(points, colour);
}

// Shrunk by half a device pixel, with a fading border of one pixel: antialiased like round shapes.
void Canvas::polygon(std::span<const Vec2> points, Colour colour) {
  DrawList& list = *list_;
  size_t n = points.size();
  if (n < 3) return;
  // These lists belong to the draw list, so their memory is used again for the next polygon.
  std::vector<Vec2>&corners = list.corners, &inner = list.inner_corners;
  corners.clear();
  inner.clear();
  float area = 0;
  for (size_t i = 0; i < n; ++i) {
    corners.push_back(list.now.transform(points[i]));
    area += cross(points[i], points[(i + 1) % n]);
  }
  // The sign tells which way the corners run on the screen, as a mirroring transform turns it
  // round. Reversing them gives one direction, on which both the outward side and the search for
  // ears depend.
  if (area * cross(list.now.transform.x, list.now.transform.y) < 0)
    std::reverse(corners.begin(), corners.end());

  auto half_a_pixel_out = [&](size_t i) {
    Vec2 here = corners[i % n];
    Vec2 along =
        direction(here - corners[(i + n - 1) % n]) + direction(corners[(i + 1) % n] - here);
    // On a straight edge `along` has length 2, and 2 / 4 is half a pixel. At a right angle it
    // gives 0.71, half a pixel from both edges. The minimum limits the length at sharp corners.
    return Vec2{along.y, -along.x} / std::max(length2(along), 0.7f);
  };
  for (size_t i = 0; i < n; ++i) {
    Vec2 out = half_a_pixel_out(i), next_out = half_a_pixel_out(i + 1);
    Vec2 here = corners[i], next = corners[(i + 1) % n];
    Quad& q = list.shape(colour);
    put(q.vertices[0], here - out);
    put(q.vertices[1], next - next_out);
    put(q.vertices[2], next + next_out);
    put(q.vertices[3], here + out);
    fade_out(q);
    // Collects the shrunken outline, which `fill` then uses up.
    inner.push_back(here - out);
  }
  fill(list, inner, colour);
}
