#include "engine/draw_list.h"

#include <array>
#include <utility>

namespace {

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

void DrawList::change(const State& state) {
  bool relight = state.fade != now.fade;
  now = state;
  if (relight) last_light = light_of(last_tint);
}

uint64_t DrawList::light_of(Colour tint) const {
  auto level = [](float v) { return uint64_t(int(std::clamp(v, 0.f, 15.f) * 4096 + 0.5f)); };
  return level(tint.r) | level(tint.g) << 16 | level(tint.b) << 32 |
         level(std::min(tint.a * now.fade, 1.f)) << 48;
}

void DrawList::start_batch() {
  Batch batch{sort_value(target, place), uint32_t(quad_count), open_clips.back()};
  if (!batches.empty()) {
    Batch& last = batches.back();
    if (last.place == batch.place && last.clip == batch.clip) return;
    if (last.first == batch.first) batches.pop_back();
  }
  batches.push_back(batch);
}

void DrawList::sort_batches() {
  order.resize(batches.size());
  uint64_t varying = 0;
  bool in_order = true;
  for (size_t i = 0; i < batches.size(); ++i) {
    order[i] = {batches[i].place, uint32_t(i)};
    varying |= batches[i].place ^ batches[0].place;
    in_order = in_order && (i == 0 || batches[i - 1].place <= batches[i].place);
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

// The quads from `first` on are drawn as number `to` and following. Most stay where they are, and
// then the indices of the frame before still hold.
void DrawList::index(uint32_t to, uint32_t first, uint32_t count) {
  uint32_t done = 0;
  if (to != first) {
    in_place = std::min<size_t>(in_place, to);
  } else if (to <= in_place) {
    done = std::min(uint32_t(in_place) - to, count);
    in_place = std::max<size_t>(in_place, to + count);
  }
  uint32_t* out = indices.data() + size_t(to + done) * 6;
  for (uint32_t vertex = (first + done) * 4; vertex < (first + count) * 4; vertex += 4) {
    out[0] = out[3] = vertex;
    out[1] = vertex + 1;
    out[2] = out[4] = vertex + 2;
    out[5] = vertex + 3;
    out += 6;
  }
}

void DrawList::finish() {
  if (finished) return;
  finished = true;
  sort_batches();
  if (indices.size() < quad_count * 6) indices.resize(quads.size() * 6);
  calls.clear();
  uint32_t drawn = 0;  // quads
  for (const Sorted& s : order) {
    const Batch& batch = batches[s.batch];
    uint32_t end = s.batch + 1 < batches.size() ? batches[s.batch + 1].first : uint32_t(quad_count);
    const Clip& clip = clips[batch.clip];
    if (end == batch.first || clip.left >= clip.right || clip.top >= clip.bottom) continue;
    uint64_t first = batch.place >> 56;
    int to = first == MOST_TARGETS ? -1 : int(first);
    if (calls.empty() || calls.back().target != to || calls.back().clip != clip)
      calls.push_back({to, clip, drawn * 6, 0});
    uint32_t count = end - batch.first;
    index(drawn, batch.first, count);
    drawn += count;
    calls.back().count += count * 6;
  }
  index_count = size_t(drawn) * 6;
  counts = {int(calls.size()), int(drawn * 2)};
}

DrawList::Quad& DrawList::shape(Colour colour, float hole) {
  Quad& q = quad();
  uint64_t part = uint64_t(hole * 65535), light = lit(colour);
  uint32_t kind = uint32_t(now.glow) << 16 | 1u << 24;
  for (Vertex& c : q.vertices) c = {0, 0, in_shape({}), kind, part, light};
  return q;
}
