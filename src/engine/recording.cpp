// Recording and replaying parts of a frame.

#include <algorithm>
#include <utility>

#include "engine/draw_list.h"

Recording::Recording() : quads_(std::make_unique<RecordedQuads>()) {}
Recording::~Recording() = default;

void Canvas::record(Recording& to) {
  list_->record(*to.quads_);
}
void Canvas::end_recording() {
  list_->end_recording();
}
bool Canvas::replay(const Recording& recording) {
  return list_->replay(*recording.quads_);
}

void DrawList::record(RecordedQuads& to) {
  start_batch();
  to.first_quad = quad_count;
  // The batch that is current now counts as the first of the recording, even if it began earlier.
  to.first_batch = batches.size() - 1;
  to.first_clip = clips.size();
  to.state = now;
  // Clip 0 of a recording is the one open at its start.
  to.clips.assign(1, clips[open_clips.back()]);
  recording = &to;
}

void DrawList::end_recording() {
  // Needs a preceding `record`, whose target it takes and clears.
  RecordedQuads& to = *std::exchange(recording, nullptr);
  auto from = [](auto& all, size_t first) { return all.begin() + std::ptrdiff_t(first); };
  to.quads.assign(from(quads, to.first_quad), from(quads, quad_count));
  to.batches.assign(from(batches, to.first_batch), batches.end());
  to.clips.insert(to.clips.end(), from(clips, to.first_clip), clips.end());
  // Makes the numbers relative to the recording. With `first_clip` 5, clip 3 becomes 0, 5 becomes
  // 1 and 7 becomes 3; a batch that began before the recording starts at its first quad.
  for (Batch& batch : to.batches) {
    batch.first = uint32_t(std::max<size_t>(batch.first, to.first_quad) - to.first_quad);
    batch.clip = batch.clip < to.first_clip ? 0 : batch.clip - uint32_t(to.first_clip) + 1;
  }
  to.place = place;
  to.changes = atlas.changes();
  to.pages = 0;
  for (const Quad& quad : to.quads) {
    uint32_t kind = quad.vertices[0].kind;
    // One bit for each atlas page used; the page is in the low byte if the top byte is 0.
    if (!(kind >> 24)) to.pages |= 1u << (kind & 255);
  }
}

bool DrawList::replay(const RecordedQuads& recorded) {
  const Clip outer = clips[open_clips.back()];
  // Refuses before anything is added if the atlas, the state or the outer clip differs from when
  // it was recorded.
  if (recorded.quads.empty() || recorded.changes != atlas.changes() || recorded.state != now ||
      recorded.clips.front() != outer)
    return false;
  atlas.use(recorded.pages);
  const uint32_t first_clip = uint32_t(clips.size());
  clips.insert(clips.end(), recorded.clips.begin(), recorded.clips.end());
  for (size_t i = 0; i < recorded.batches.size(); ++i) {
    const Batch& batch = recorded.batches[i];
    size_t end =
        i + 1 < recorded.batches.size() ? recorded.batches[i + 1].first : recorded.quads.size();
    // The batch refers to the recorded quads without copying them, so the recording must stay
    // unchanged until they are drawn. Empty batches are left out.
    if (end > batch.first)
      batches.push_back({batch.place, raised, uint32_t(quad_count), first_clip + batch.clip,
                         std::span(recorded.quads).subspan(batch.first, end - batch.first)});
  }
  replayed = true;
  // Continues as if the recorded calls had just been made.
  place = recorded.place;
  start_batch();
  return true;
}
