#pragma once

// The draw list of a frame, which the canvas fills: vertices in drawing order, batches with the
// same place, and finally the few draw calls.

#include <cstdint>
#include <span>
#include <vector>

#include "engine/atlas.h"
#include "engine/canvas.h"

// Packs a position in a shape whose radius is 1.
constexpr uint32_t in_shape(Vec2 at) {
  return uint32_t((at.x + 8) * 4096) | uint32_t((at.y + 8) * 4096) << 16;
}

struct RecordedQuads;

struct DrawList {
  // The vertex format of the shader. Small numbers are packed into words, lowest first, which is
  // twice as fast as storing them one by one.
  struct Vertex {
    float x, y;      // device pixels
    uint32_t at;     // 2 x 16 bits: sixteenths of a texel; for shapes see `in_shape`
    uint32_t kind;   // 4 x 8 bits: page, flash, glow, whether it is a shape
    uint64_t part;   // 4 x 16 bits: the picture's rectangle; for shapes the hole's radius
    uint64_t light;  // 4 x 16 bits: the tint; 4096 is 1
  };

  struct Quad {
    Vertex vertices[4];  // in order around it; triangles repeat the last one
  };

  // From units, or a picture's pixels, into device pixels.
  struct Transform {
    Vec2 x{1, 0}, y{0, 1}, at;

    Vec2 operator()(Vec2 p) const { return x * p.x + y * p.y + at; }
    Vec2 turned(Vec2 v) const { return x * v.x + y * v.y; }
    bool straight() const { return x.y == 0 && y.x == 0; }
    float scale() const { return std::sqrt(std::abs(x.x * y.y - x.y * y.x)); }
    bool operator==(const Transform&) const = default;
  };

  struct Clip {
    int left, top, right, bottom;  // device pixels
    bool operator==(const Clip&) const = default;
  };

  // Consecutive quads with the same place and clip.
  struct Batch {
    uint64_t place;
    uint32_t raised;  // how often the canvas had been raised: sorts before the place
    uint32_t first, clip;
    std::span<const Quad> recorded = {};  // replayed ones; if empty, the frame's own from `first`
  };
  struct DrawCall {
    Clip clip;
    uint32_t first, count;  // quads of `sent`
  };

  Atlas& atlas = Atlas::get();
  int width = 0, height = 0;
  float unit = 1;
  Vec2 size;  // of the present view, in units
  Colour background;
  std::vector<Clip> clips;
  std::vector<Batch> batches;
  std::vector<Quad> quads;  // the first `quad_count` are in use
  size_t quad_count = 0;

  // What applies to the next shape.
  struct State {
    Transform transform;
    float fade = 1, outer_fade = 1;  // `outer_fade` held at the last `push`
    uint8_t glow = 0;
    bool operator==(const State&) const = default;
  } now;
  void change(const State& state);
  std::vector<State> pushed;
  Place place;
  uint32_t raised = 0;  // times
  std::vector<uint32_t> open_clips;
  struct View {
    Vec2 size;
    Place place;
    float unit = 1;
  };
  std::vector<View> views;  // those around the current one

  RecordedQuads* recording = nullptr;  // between `record` and `end_recording`

  // Buffers that are reused, so that drawing doesn't allocate.
  std::vector<Vec2> corners, inner_corners;  // of a polygon
  std::vector<std::string_view> lines;       // of a text that is being wrapped

  // The results of `finish`.
  bool finished = true;
  std::span<const Quad> sent;  // to the card, in the order of drawing
  std::vector<DrawCall> calls;
  Canvas::Counts counts;

  void start_batch();
  void finish();

  Quad& quad() {
    if (quad_count == quads.size()) quads.resize(std::max<size_t>(1024, quad_count * 2));
    return quads[quad_count++];
  }
  // Only converts a new colour, because most shapes have the same one as the shape before.
  uint64_t lit(Colour tint) {
    if (!(tint == last_tint)) {
      last_tint = tint;
      last_light = light_of(tint);
    }
    return last_light;
  }
  // A quad of one colour, whose vertices still need their positions.
  Quad& shape(Colour colour, float hole = 0);
  void picture(const Picture& picture, Vec2 at, Vec2 along, Vec2 down, const Rect& part,
               const Look& look);

  void record(RecordedQuads& to);
  void end_recording();
  bool replay(const RecordedQuads& recorded);

 private:
  uint64_t light_of(Colour tint) const;
  Colour last_tint;
  uint64_t last_light = light_of(last_tint);

  struct Sorted {
    uint64_t place;
    uint32_t raised, batch;
  };
  std::vector<Sorted> order, spare;
  bool sort_batches();       // false: they were in order
  bool replayed = false;     // the frame contains a recording
  std::vector<Quad> sorted;  // needed only when `quads` can't be sent as they are
};

struct RecordedQuads {
  std::vector<DrawList::Quad> quads;
  std::vector<DrawList::Batch> batches;  // their quads count from where it began, as their clips do
  std::vector<DrawList::Clip> clips;     // the first is the one around all
  DrawList::State state;                 // at its start
  Place place;                           // at its end
  uint32_t changes = 0;                  // of the atlas until then
  uint32_t pages = 0;                    // of the atlas, a bit for each
  size_t first_quad = 0, first_batch = 0, first_clip = 0;  // while it is recorded
};
