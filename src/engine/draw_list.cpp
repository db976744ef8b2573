/*
 * Collects a frame's quads in batches and turns them into few draw calls. `start_batch` begins a
 * batch when the place, the raise count or the clip changes, and `shape` and `picture` add the
 * quads. `finish` sorts the batches, skips those that are empty or clipped away, and joins
 * neighbours with equal clips. The quads are only copied in sorted order if batches moved or a
 * recording was replayed; otherwise they are sent as they were drawn.
 */
#include "engine/draw_list.h"

#include <algorithm>
#include <array>
#include <tuple>
#include <utility>

namespace {

// Shifts a signed number so that it sorts correctly as an unsigned one, limited to its bits: with
// 13 bits, -4096 becomes 0, 0 becomes 4096 and 5000 becomes 8191.
uint64_t to_bits(int v, int bits) {
  int64_t half = int64_t(1) << (bits - 1);
  return uint64_t(std::clamp<int64_t>(v, -half, half - 1) + half);
}

// Packs a place into one number, the most important part in the highest bits. The foot counts in
// sixteenths; its limit keeps the product, at most 1.6e9, within an int.
uint64_t sort_value(const Place& place) {
  return to_bits(place.order, 13) << 43 | to_bits(place.layer, 11) << 32 |
         to_bits(int(std::clamp(place.foot, -1e8f, 1e8f) * 16), 32);
}

}  // namespace

void DrawList::change(const State& state) {
  bool relight = state.fade != now.fade;
  now = state;
  // The stored light includes the fade, so it is out of date once that changes.
  if (relight) last_light = light_of(last_tint);
}

uint64_t DrawList::light_of(Colour tint) const {
  // Each channel takes 16 bits, with 4096 for 1. The limit of 15 gives 61440, which still fits and
  // leaves room for tints that brighten.
  auto level = [](float v) { return uint64_t(int(std::clamp(v, 0.f, 15.f) * 4096 + 0.5f)); };
  return level(tint.r) | level(tint.g) << 16 | level(tint.b) << 32 |
         level(std::min(tint.a * now.fade, 1.f)) << 48;
}

void DrawList::start_batch() {
  Batch batch{sort_value(place), raised, uint32_t(quad_count), open_clips.back()};
  // A batch with a recording is neither continued nor dropped here, even though no quads of its
  // own follow it.
  if (!batches.empty() && batches.back().recorded.empty()) {
    const Batch& last = batches.back();
    if (last.raised == raised && last.place == batch.place && last.clip == batch.clip) return;
    // The last batch got no quads, so the new one takes its place. Several changes in a row thus
    // leave one batch.
    if (last.first == batch.first) batches.pop_back();
  }
  batches.push_back(batch);
}

bool DrawList::sort_batches() {
  order.resize(batches.size());
  uint64_t places = 0;  // all bits in which the keys differ
  uint32_t raises = 0;
  bool in_order = true;
  for (size_t i = 0; i < batches.size(); ++i) {
    const Batch &batch = batches[i], &before = batches[i ? i - 1 : 0];
    order[i] = {batch.place, batch.raised, uint32_t(i)};
    // Comparing neighbours is enough: a bit that differs between two keys must change somewhere on
    // the way from one to the other.
    places |= batch.place ^ before.place;
    raises |= batch.raised ^ before.raised;
    in_order = in_order && (before.raised < batch.raised ||
                            (before.raised == batch.raised && before.place <= batch.place));
  }
  if (in_order) return false;
  // With fewer batches, a comparison sort is faster.
  constexpr size_t MIN_FOR_RADIX_SORT = 250;
  if (order.size() < MIN_FOR_RADIX_SORT) {
    std::sort(order.begin(), order.end(), [](const Sorted& a, const Sorted& b) {
      // The batch number decides among equals, because `std::sort` may swap them and later shapes
      // must stay in front.
      return std::tie(a.raised, a.place, a.batch) < std::tie(b.raised, b.place, b.batch);
    });
    return true;
  }

  // Radix sort: one pass for each digit in which the keys differ, least significant first.
  constexpr int DIGIT_BITS = 11, DIGIT_VALUES = 1 << DIGIT_BITS;
  spare.resize(order.size());
  auto sort_by = [&](auto Sorted::*key, uint64_t varying) {
    for (int shift = 0; shift < 64 && varying >> shift; shift += DIGIT_BITS) {
      auto digit = [&](const Sorted& s) { return s.*key >> shift & (DIGIT_VALUES - 1); };
      if (!(varying >> shift & (DIGIT_VALUES - 1))) continue;
      std::array<uint32_t, DIGIT_VALUES> start{};
      for (const Sorted& s : order) ++start[digit(s)];
      uint32_t before = 0;
      // Turns the counts into the position where each digit's first entry goes: 2, 0, 3 become 0,
      // 2, 2.
      for (uint32_t& count : start) before += std::exchange(count, before);
      for (const Sorted& s : order) spare[start[digit(s)]++] = s;
      order.swap(spare);
    }
  };
  // The raise count is sorted last because it outranks the place. Each pass keeps the order of
  // equal digits, so the order by place, and by batch within it, survives.
  sort_by(&Sorted::place, places);
  sort_by(&Sorted::raised, raises);
  return true;
}

void DrawList::finish() {
  if (finished) return;
  finished = true;
  const bool moved = sort_batches();
  const bool gathers = std::exchange(replayed, false) || moved;
  sorted.clear();
  calls.clear();
  uint32_t drawn = 0;  // quads
  for (const Sorted& s : order) {
    const Batch& batch = batches[s.batch];
    // Quads lie in drawing order, so a batch ends where the next one drawn begins, not the next
    // one sorted.
    uint32_t end = s.batch + 1 < batches.size() ? batches[s.batch + 1].first : uint32_t(quad_count);
    const Clip& clip = clips[batch.clip];
    std::span<const Quad> all = batch.recorded;
    if (all.empty()) all = std::span(quads).subspan(batch.first, end - batch.first);
    if (all.empty() || clip.left >= clip.right || clip.top >= clip.bottom) continue;
    const uint32_t first = gathers ? drawn : batch.first, count = uint32_t(all.size());
    if (gathers) sorted.insert(sorted.end(), all.begin(), all.end());
    drawn += count;
    // A call can only grow if its quads adjoin. Without copying, a skipped batch that has quads
    // leaves a gap, and the next one needs a new call.
    bool goes_on = !calls.empty() && calls.back().clip == clip &&
                   calls.back().first + calls.back().count == first;
    if (!goes_on) calls.push_back({clip, first, 0});
    calls.back().count += count;
  }
  sent = gathers ? std::span<const Quad>(sorted) : std::span<const Quad>(quads.data(), quad_count);
  counts = {int(calls.size()), int(drawn * 2)};
}

DrawList::Quad& DrawList::shape(Colour colour, float hole) {
  Quad& q = quad();
  uint64_t part = uint64_t(hole * 65535), light = lit(colour);
  uint32_t kind = uint32_t(now.glow) << 16 | 1u << 24;
  for (Vertex& c : q.vertices) c = {0, 0, in_shape({}), kind, part, light};
  return q;
}

void DrawList::picture(const Picture& picture, Vec2 at, Vec2 along, Vec2 down, const Rect& part,
                       const Look& look) {
  float w = float(picture.w()), h = float(picture.h());
  // A part that reaches beyond the picture is cut to it, as the atlas has other content there. The
  // quad keeps its size. The tolerance lets small rounding errors pass.
  if (part.x < 0 || part.y < 0 || part.right() > w + 0.01f || part.bottom() > h + 0.01f) {
    Rect inside{std::clamp(part.x, 0.f, w), std::clamp(part.y, 0.f, h), 0, 0};
    inside.w = std::clamp(part.right(), 0.f, w) - inside.x;
    inside.h = std::clamp(part.bottom(), 0.f, h) - inside.y;
    return this->picture(picture, at, along, down, inside, look);
  }
  // Until the atlas has the picture, nothing is drawn.
  if (!atlas.find(picture)) return;
  const Atlas::Place& home = atlas.place(picture);
  // Positions in the atlas count in sixteenths of a pixel: 2.5 pixels into a picture at 10 give
  // 160 + 40 = 200. The horizontal one uses the low 16 bits, the vertical one the high bits.
  auto sixteenths = [](int from, float v) { return uint32_t(from * 16 + int(v * 16 + 0.5f)); };
  uint32_t left = sixteenths(home.x, part.x), right = sixteenths(home.x, part.right());
  uint32_t top = sixteenths(home.y, part.y) << 16;
  uint32_t bottom = sixteenths(home.y, part.bottom()) << 16;
  uint64_t seen = (left | top) | uint64_t(right | bottom) << 32;
  // Swapped only after `seen` is made, so that its bounds keep the lesser edge first in mirrored
  // pictures too.
  if (look.mirror) std::swap(left, right);

  uint64_t light = lit(look.tint);
  uint32_t kind = uint32_t(home.page) | uint32_t(now.glow) << 16;
  if (look.flash > 0) kind |= uint32_t(std::min(look.flash, 1.f) * 255) << 8;
  Vec2 b = at + along, c = b + down, d = at + down;
  Quad& q = quad();
  q.vertices[0] = {at.x, at.y, left | top, kind, seen, light};
  q.vertices[1] = {b.x, b.y, right | top, kind, seen, light};
  q.vertices[2] = {c.x, c.y, right | bottom, kind, seen, light};
  q.vertices[3] = {d.x, d.y, left | bottom, kind, seen, light};
}
