// Brambles and their leaves.

#include "things/ops.h"

namespace {

// A smooth way through the points.
Vec2 way(const std::vector<Vec2>& points, double t) {
  // A Catmull-Rom curve, which passes through the points themselves: the whole part of t picks the
  // stretch from points[i] to points[i + 1], and u runs along it, so t = 1.25 lies on the stretch
  // from points[1] to points[2] with u = 0.25. It needs two points, or the clamp's upper bound
  // would be below its lower one.
  int last = int(points.size()) - 1, i = std::clamp(int(t), 0, last - 1);
  auto at = [&](int k) { return points[size_t(std::clamp(k, 0, last))]; };
  float u = float(t - i), u2 = u * u, u3 = u2 * u;
  Vec2 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
  return (b * 2 + (c - a) * u + (a * 2 - b * 5 + c * 4 - d) * u2 + (b * 3 - a - c * 3 + d) * u3) *
         0.5f;
}

void draw_leaf(Paper& part, const Material* of, Vec2 foot, Vec2 tip, float width) {
  Vec2 along = direction(tip - foot), side = {-along.y, along.x};
  float span = length(tip - foot);
  // The half that looks up to the left is the lit one.
  float lit = light_on(side.x, side.y, 0) > 0 ? 1 : -1;
  for (int y = 0; y < part.h; ++y) {
    for (int x = 0; x < part.w; ++x) {
      Vec2 from = Vec2{float(x), float(y)} - foot;
      float t = dot(from, along) / span, off = dot(from, side) * lit;
      if (t < 0 || t > 1) continue;
      // The power moves the widest place towards the foot, to t = 0.42, where t to the power of
      // 0.8 is a half. The 0.35 keeps a thin line of pixels at both ends, where the sine is 0.
      float half = width * 0.5f * std::sin(PI * std::pow(t, 0.8f)) + 0.35f;
      if (std::abs(off) > half) continue;
      Tone tone = std::abs(off) < 0.5f && t < 0.85f ? Tone::deep
                  : off > 0                         ? Tone::light
                                                    : Tone::base;
      if (off < -half * 0.55f) tone = Tone::shade;
      part.set(x, y, {of, tone});
    }
  }
}

// One cross section of a branch. `height` keeps what is nearer to the viewer.
void draw_knot(Paper& part, const Material* of, Vec2 at, float radius, std::vector<float>& height) {
  for (int y = int(at.y - radius); y <= int(at.y + radius + 1); ++y) {
    for (int x = int(at.x - radius); x <= int(at.x + radius + 1); ++x) {
      Vec2 off = (Vec2{float(x), float(y)} - at) / radius;
      float outward = length(off);
      if (outward > 1 || !part.inside(x, y)) continue;
      float& highest = height[size_t(y * part.w + x)];
      // Height is 1 at a knot's centre and 0 at its rim, so where knots overlap each pixel keeps
      // the shading of the one it lies deepest in, and the row of balls reads as one round branch.
      // An empty pixel is painted whatever its height.
      if (part.get(x, y) && 1 - outward <= highest) continue;
      highest = 1 - outward;
      double light = light_on(off.x, off.y, std::sqrt(1 - outward * outward));
      part.set(x, y,
               {of, light > 0.86f   ? Tone::light
                    : light > 0.42f ? Tone::base
                    : light > 0     ? Tone::shade
                                    : Tone::deep});
    }
  }
}

void draw_thorn(Paper& part, const Material* of, Vec2 root, Vec2 tip, float thick) {
  Vec2 along = tip - root;
  for (int y = 0; y < part.h; ++y) {
    for (int x = 0; x < part.w; ++x) {
      Vec2 from = Vec2{float(x), float(y)} - root;
      float t = dot(from, along) / length2(along);
      float off = std::abs(from.x * along.y - from.y * along.x) / length(along);
      // Starting at -0.3 sinks the thorn into the branch, so no gap shows at the root. It tapers
      // from there to 0.4 on either side at the tip.
      if (t >= -0.3f && t <= 1 && off <= thick * (1 - t) + 0.4f)
        part.set(x, y, {of, t < 0.5f ? Tone::base : Tone::light});
    }
  }
}

}  // namespace

// leaf moss 3,9 8,2 width=4: from its foot to its tip.
void paint_leaf(const Painting& p) {
  const Material* of = p.material();
  Vec2 foot = p.point(), tip = p.point();
  // Equal points would make the length 0, by which draw_leaf divides.
  if (foot == tip) p.line.fail("a leaf needs a tip");
  draw_leaf(p.part, of, foot, tip,
            float(p.line.number("width", length(tip - foot) * 0.6, 0.5, 100)));
}

// bramble bark 2,9 14,5 30,8 width=4 thorns=9 thin=0.4: a branch through the points. A thorn grows
// every 9 pixels (0: none) on alternating sides; the ends have 0.4 of the width.
void paint_bramble(const Painting& p) {
  const Material* of = p.material();
  std::vector<Vec2> points;
  while (p.line.more()) points.push_back(p.point());
  if (points.size() < 2) p.line.fail("a bramble needs two points");
  float width = float(p.line.number("width", 4, 0.5, 100)),
        thin = float(p.line.number("thin", 0.4, 0, 1));
  float between_thorns = float(p.line.number("thorns", 9, 0, 100));

  struct Thorn {
    Vec2 root, tip;
  };
  std::vector<Thorn> thorns;
  std::vector<float> height(p.part.cells.size());
  float walked = 0, side = 1, thorn_length = 1.5f + width * 0.25f;
  double end = double(points.size() - 1);
  Vec2 last = points[0];
  for (double t = 0; t <= end; t += 0.01) {
    // Slightly before the first point and past the last one, way() extends the outer stretches, so
    // the ends have a direction too.
    Vec2 here = way(points, t), ahead = direction(way(points, t + 0.02) - way(points, t - 0.02));
    // The sine is cut off at 1, so the full width holds from about 19% to 81% of the way. With
    // width=4 thin=0.4 the radius grows from 0.8 at the ends to 2.
    float swell = std::min(1.0f, std::sin(PI * float(t / end)) * 1.8f);
    float radius = width * 0.5f * mix(thin, 1, swell);
    // thin=0 brings the radius to 0 at the ends, and draw_knot divides by it.
    draw_knot(p.part, of, here, std::max(radius, 0.5f), height);
    walked += length(here - last);
    last = here;
    // Thorns stand half a distance in from the start: at 9 pixels they come after 4.5, 13.5 and
    // 22.5. The last tenth of a stretch stays bare.
    if (between_thorns > 0 && walked > between_thorns * (float(thorns.size()) + 0.5f) &&
        t < end - 0.1) {
      Vec2 out = Vec2{-ahead.y, ahead.x} * side;
      thorns.push_back({here + out * radius,
                        here + out * (radius + thorn_length) + ahead * thorn_length * 0.6f});
      side = -side;
    }
  }
  // Drawn after the whole branch, since `height` knows nothing of thorns and later knots would
  // paint over them.
  for (const Thorn& thorn : thorns) draw_thorn(p.part, of, thorn.root, thorn.tip, width * 0.16f);
}
