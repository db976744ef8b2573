#include "engine/prepared.h"

#include <array>
#include <utility>

namespace {

constexpr int MOST_TARGETS = 255;

uint64_t field(int v, int bits) {
  int64_t half = int64_t(1) << (bits - 1);
  return uint64_t(std::clamp<int64_t>(v, -half, half - 1) + half);
}

// Pictures come before the screen that shows them.
uint64_t sort_value(int target, const Place& place) {
  uint64_t first = target < 0 ? MOST_TARGETS : uint64_t(target);
  return first << 56 | field(place.order, 13) << 43 | field(place.layer, 11) << 32 |
         field(int(std::clamp(place.foot, -1e8f, 1e8f) * 16), 32);
}

}  // namespace

uint64_t light_of(Colour tint, float fade) {
  auto level = [](float v) { return uint64_t(int(std::clamp(v, 0.f, 15.f) * 4096 + 0.5f)); };
  return level(tint.r) | level(tint.g) << 16 | level(tint.b) << 32 |
         level(std::min(tint.a * fade, 1.f)) << 48;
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

  // One pass for each digit that is not the same everywhere, the least important first.
  constexpr int DIGIT = 11, VALUES = 1 << DIGIT;
  spare.resize(order.size());
  for (int shift = 0; shift < 64; shift += DIGIT) {
    auto digit = [&](const Sorted& s) { return s.place >> shift & (VALUES - 1); };
    if (!(varying >> shift & (VALUES - 1))) continue;
    std::array<uint32_t, VALUES> start{};
    for (const Sorted& s : order) ++start[digit(s)];
    uint32_t before = 0;
    for (uint32_t& count : start) before += std::exchange(count, before);
    for (const Sorted& s : order) spare[start[digit(s)]++] = s;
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
      out[0] = out[3] = corner;
      out[1] = corner + 1;
      out[2] = out[4] = corner + 2;
      out[5] = corner + 3;
      out += 6;
    }
  }
  indices.resize(size_t(out - indices.data()));
  counts = {int(calls.size()), int(indices.size() / 3)};
}

Quad& Prepared::shape(Colour colour, float hole) {
  Quad& q = quad();
  uint64_t part = uint64_t(hole * 65535), light = light_of(colour, fade);
  uint32_t kind = uint32_t(glow) << 16 | 1u << 24;
  for (Corner& c : q.corners) c = {0, 0, in_shape({}), kind, part, light};
  return q;
}

void Prepared::picture(const Picture& picture, Vec2 at, Vec2 along, Vec2 down, const Rect& part,
                       const Look& look) {
  Atlas& atlas = Atlas::get();
  if (!atlas.find(picture)) return;
  const Atlas::Place& home = atlas.place(picture);

  auto texel = [](int from, float v, int end) {
    return uint64_t(from + std::clamp(int(v), 0, end));
  };
  uint64_t seen = texel(home.x, part.x, picture.w() - 1) |
                  texel(home.y, part.y, picture.h() - 1) << 16 |
                  texel(home.x, part.right() + 0.99f, picture.w()) << 32 |
                  texel(home.y, part.bottom() + 0.99f, picture.h()) << 48;
  uint64_t light = light_of(look.tint, fade);
  uint32_t kind = uint32_t(home.page) | uint32_t(glow) << 16;
  if (look.flash > 0) kind |= uint32_t(std::min(look.flash, 1.f) * 255) << 8;

  auto sixteenths = [](int from, float v) { return uint32_t(int((float(from) + v) * 16 + 0.5f)); };
  uint32_t left = sixteenths(home.x, part.x), right = sixteenths(home.x, part.right());
  uint32_t top = sixteenths(home.y, part.y) << 16, bottom = sixteenths(home.y, part.bottom()) << 16;
  if (look.mirror) std::swap(left, right);
  Vec2 b = at + along, c = b + down, d = at + down;
  Quad& q = quad();
  q.corners[0] = {at.x, at.y, left | top, kind, seen, light};
  q.corners[1] = {b.x, b.y, right | top, kind, seen, light};
  q.corners[2] = {c.x, c.y, right | bottom, kind, seen, light};
  q.corners[3] = {d.x, d.y, left | bottom, kind, seen, light};
}
