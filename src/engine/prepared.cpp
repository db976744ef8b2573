#include "engine/prepared.h"

#include <array>
#include <bit>

namespace {

constexpr int MOST_TARGETS = 255;

// Bits that sort as the numbers do.
uint64_t bits_in_order(float v) {
  uint32_t bits = std::bit_cast<uint32_t>(v + 0.f);  // minus zero becomes zero
  return bits & 0x80000000 ? ~bits : bits | 0x80000000;
}
uint64_t field(int v, int bits) {
  int half = 1 << (bits - 1);
  return uint64_t(std::clamp(v, -half, half - 1) + half);
}

// Pictures come before the screen that shows them.
uint64_t sort_value(int target, const Place& place) {
  uint64_t first = target < 0 ? MOST_TARGETS : uint64_t(target);
  return first << 56 | field(place.order, 13) << 43 | field(place.layer, 11) << 32 |
         bits_in_order(place.foot);
}

uint16_t tint_level(float v) {
  return uint16_t(std::min(std::max(v, 0.f), 7.99f) * 8192 + 0.5f);
}

}  // namespace

void set_tint(Corner& corner, Colour colour, float fade) {
  corner.tint[0] = tint_level(colour.r);
  corner.tint[1] = tint_level(colour.g);
  corner.tint[2] = tint_level(colour.b);
  corner.tint[3] = tint_level(std::min(colour.a * fade, 1.f));
}

void Prepared::start_run() {
  Run run{sort_value(target, place), uint32_t(quad_count), open_clips.back()};
  if (!runs.empty()) {
    Run& last = runs.back();
    if (last.place == run.place && last.clip == run.clip) return;
    if (last.first == run.first) runs.pop_back();
  }
  runs.push_back(run);
}

void Prepared::sort_runs() {
  order.resize(runs.size());
  uint64_t varying = 0;
  bool in_order = true;
  for (size_t i = 0; i < runs.size(); ++i) {
    order[i] = {runs[i].place, uint32_t(i)};
    varying |= runs[i].place ^ runs[0].place;
    in_order = in_order && (i == 0 || runs[i - 1].place <= runs[i].place);
  }
  if (in_order) return;

  // One pass for each byte that is not the same everywhere, the least important first.
  spare.resize(order.size());
  for (int shift = 0; shift < 64; shift += 8) {
    if (!(varying >> shift & 255)) continue;
    std::array<uint32_t, 257> start{};
    for (const Sorted& s : order) ++start[(s.place >> shift & 255) + 1];
    for (size_t i = 1; i < 256; ++i) start[i] += start[i - 1];
    for (const Sorted& s : order) spare[start[s.place >> shift & 255]++] = s;
    order.swap(spare);
  }
}

void Prepared::finish() {
  if (finished) return;
  finished = true;
  sort_runs();
  indices.resize(quad_count * 6);
  calls.clear();
  uint32_t* out = indices.data();
  for (const Sorted& s : order) {
    const Run& run = runs[s.run];
    uint32_t end = s.run + 1 < runs.size() ? runs[s.run + 1].first : uint32_t(quad_count);
    const Clip& clip = clips[run.clip];
    if (end == run.first || clip.left >= clip.right || clip.top >= clip.bottom) continue;
    uint64_t first = run.place >> 56;
    int to = first == MOST_TARGETS ? -1 : int(first);
    if (calls.empty() || calls.back().target != to || calls.back().clip != clip)
      calls.push_back({to, clip, uint32_t(out - indices.data()), 0});
    calls.back().count += (end - run.first) * 6;
    for (uint32_t corner = run.first * 4; corner < end * 4; corner += 4) {
      const uint32_t quad[] = {corner, corner + 1, corner + 2, corner, corner + 2, corner + 3};
      out = std::copy(std::begin(quad), std::end(quad), out);
    }
  }
  indices.resize(size_t(out - indices.data()));
  counts = {int(calls.size()), int(indices.size() / 3)};
}

Quad& Prepared::shape(Colour colour, float hole) {
  Quad& q = quad();
  Corner corner{};
  corner.u = corner.v = shape_at(0);
  corner.part[0] = uint16_t(hole * 65535);
  corner.glow = glow;
  corner.shape = 1;
  set_tint(corner, colour, fade);
  for (Corner& c : q.corners) c = corner;
  return q;
}

void Prepared::picture(const Picture& picture, Vec2 at, Vec2 along, Vec2 down, const Rect& part,
                       const Look& look) {
  Atlas& atlas = Atlas::get();
  if (!atlas.find(picture)) return;
  const Atlas::Place& home = atlas.place(picture);
  Corner corner{};
  auto texel = [](int from, float v, int end) {
    return uint16_t(from + std::clamp(int(v), 0, end));
  };
  corner.part[0] = texel(home.x, part.x, picture.w() - 1);
  corner.part[1] = texel(home.y, part.y, picture.h() - 1);
  corner.part[2] = texel(home.x, part.right() + 0.99f, picture.w());
  corner.part[3] = texel(home.y, part.bottom() + 0.99f, picture.h());
  corner.page = uint8_t(home.page);
  corner.flash = uint8_t(std::clamp(look.flash, 0.f, 1.f) * 255);
  corner.glow = glow;
  set_tint(corner, look.tint, fade);

  auto sixteenths = [](int from, float v) { return uint16_t((float(from) + v) * 16 + 0.5f); };
  uint16_t left = sixteenths(home.x, part.x), right = sixteenths(home.x, part.right());
  uint16_t top = sixteenths(home.y, part.y), bottom = sixteenths(home.y, part.bottom());
  if (look.mirror) std::swap(left, right);
  Vec2 places[] = {at, at + along, at + along + down, at + down};
  uint16_t us[] = {left, right, right, left}, vs[] = {top, top, bottom, bottom};
  Quad& q = quad();
  for (int i = 0; i < 4; ++i) {
    corner.x = places[i].x;
    corner.y = places[i].y;
    corner.u = us[i];
    corner.v = vs[i];
    q.corners[i] = corner;
  }
}
