/*
 * Turns the quads of a frame into index lists and draw calls in the right order. While drawing,
 * runs of quads with equal sort value and clip are noted; at the end the runs are sorted, and
 * neighbours with the same target and clip share a call. The quads themselves never move, only the
 * indices follow the order.
 */
#include "engine/prepared.h"

#include <array>
#include <utility>

namespace {

// Shifts a signed number so that its order survives as unsigned bits. With 13 bits, -4096 becomes
// 0, 0 becomes 4096, and 5000 is cut to 8191.
uint64_t field(int v, int bits) {
  int64_t half = int64_t(1) << (bits - 1);
  return uint64_t(std::clamp<int64_t>(v, -half, half - 1) + half);
}

// Pictures come before the screen that shows them.
uint64_t sort_value(int target, const Place& place) {
  // From the top: 8 bits of target, 13 of order, 11 of layer and 32 of foot in sixteenths. The
  // limit of 1e8 keeps the product within an int.
  uint64_t first = target < 0 ? MOST_TARGETS : uint64_t(target);
  return first << 56 | field(place.order, 13) << 43 | field(place.layer, 11) << 32 |
         field(int(std::clamp(place.foot, -1e8f, 1e8f) * 16), 32);
}

}  // namespace

void Prepared::change(const Manner& manner) {
  bool relight = manner.fade != now.fade;
  now = manner;
  // The stored light contains the fade, so it would be outdated for further quads of the same
  // tint.
  if (relight) last_light = light_of(last_tint);
}

uint64_t Prepared::light_of(Colour tint) const {
  // 16 bits for each component, with 1.0 as 4096; the maximum of 15 gives 61440, which still fits.
  auto level = [](float v) { return uint64_t(int(std::clamp(v, 0.f, 15.f) * 4096 + 0.5f)); };
  return level(tint.r) | level(tint.g) << 16 | level(tint.b) << 32 |
         level(std::min(tint.a * now.fade, 1.f)) << 48;
}

void Prepared::start_run() {
  Run run{sort_value(target, place), uint32_t(quad_count), open_clips.back()};
  if (!runs.empty()) {
    Run& last = runs.back();
    if (last.place == run.place && last.clip == run.clip) return;
    // A run that got no quads is replaced.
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
    // Collects the bits in which any run differs from the first; digits without such bits need no
    // pass.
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
    // Turns counts into starting positions: 2, 0, 3 becomes 0, 2, 2. Equal digits keep their
    // order, on which the later passes rely.
    for (uint32_t& count : start) before += std::exchange(count, before);
    for (const Sorted& s : order) spare[start[digit(s)]++] = s;
    order.swap(spare);
  }
}

// The quads from `first` on are drawn as number `to` and following. Most stay where they are, and
// then the indices of the frame before still hold.
void Prepared::index(uint32_t to, uint32_t first, uint32_t count) {
  uint32_t done = 0;
  if (to != first) {
    in_place = std::min<size_t>(in_place, to);
  } else if (to <= in_place) {
    // The first `in_place` quads already have their own number as index. If that is 10, then 5
    // quads from 8 on need only the last 3 written, and it grows to 13.
    done = std::min(uint32_t(in_place) - to, count);
    in_place = std::max<size_t>(in_place, to + count);
  }
  uint32_t* out = indices.data() + size_t(to + done) * 6;
  for (uint32_t corner = (first + done) * 4; corner < (first + count) * 4; corner += 4) {
    out[0] = out[3] = corner;
    out[1] = corner + 1;
    out[2] = out[4] = corner + 2;
    out[5] = corner + 3;
    out += 6;
  }
}

void Prepared::finish() {
  if (finished) return;
  finished = true;
  sort_runs();
  if (indices.size() < quad_count * 6) indices.resize(quads.size() * 6);
  calls.clear();
  uint32_t drawn = 0;  // quads
  for (const Sorted& s : order) {
    const Run& run = runs[s.run];
    // A run ends where the next one in drawing order begins, not the next one after sorting.
    uint32_t end = s.run + 1 < runs.size() ? runs[s.run + 1].first : uint32_t(quad_count);
    const Clip& clip = clips[run.clip];
    if (end == run.first || clip.left >= clip.right || clip.top >= clip.bottom) continue;
    uint64_t first = run.place >> 56;
    int to = first == MOST_TARGETS ? -1 : int(first);
    if (calls.empty() || calls.back().target != to || calls.back().clip != clip)
      calls.push_back({to, clip, drawn * 6, 0});
    uint32_t count = end - run.first;
    index(drawn, run.first, count);
    drawn += count;
    calls.back().count += count * 6;
  }
  index_count = size_t(drawn) * 6;
  counts = {int(calls.size()), int(drawn * 2)};
}

Prepared::Quad& Prepared::shape(Colour colour, float hole) {
  Quad& q = quad();
  uint64_t part = uint64_t(hole * 65535), light = lit(colour);
  uint32_t kind = uint32_t(now.glow) << 16 | 1u << 24;
  for (Corner& c : q.corners) c = {0, 0, in_shape({}), kind, part, light};
  return q;
}
