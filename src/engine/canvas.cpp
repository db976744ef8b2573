/*
 * Keeps the drawing state of a frame and converts positions from units to device pixels for the
 * draw list. `begin` resets everything; after it, `push` and `pop` save and restore the transform,
 * fade and glow, while clips and views have stacks of their own. A new place or clip starts
 * another batch, because a batch has one of each. Transform, fade and glow need none, as they go
 * into the vertices.
 */
#include "engine/canvas.h"

#include "engine/draw_list.h"
#include "engine/glyphs.h"

namespace {

using Quad = DrawList::Quad;
using Transform = DrawList::Transform;
using Clip = DrawList::Clip;

// The sine of an angle in turns, from -0.5 to 0.5, with an error of at most 0.00002.
float sine_of(float turns) {
  float b = turns * turns;
  // The factor `0.25f - b` makes the result exactly 0 at half a turn either way.
  return turns * (0.25f - b) *
         (25.132361f - 64.787018f * b + b * b * (66.090138f - 32.014447f * b));
}

// Branch-free, and three times as fast as the standard library for random angles.
void sine_and_cosine(float angle, float& sine, float& cosine) {
  constexpr float ROUNDER = 0x1.8p23f;  // adding it rounds a float to a whole number
  float turns = angle * (1 / TAU);
  // Leaves the distance to the nearest whole turn: 1.75 turns become 1.75 - 2 = -0.25, whose sine
  // is -1.
  turns -= turns + ROUNDER - ROUNDER;
  sine = sine_of(turns);
  // The cosine of t is the sine of 0.25 - t and is the same for -t, so the absolute value keeps
  // the argument between -0.25 and 0.25.
  cosine = sine_of(0.25f - std::abs(turns));
}

int device(float v) {
  // Clamped first, because converting a float beyond the range of an int is undefined.
  return int(std::floor(std::clamp(v, -1e6f, 1e6f) + 0.5f));
}

Rect part_or_whole(const Picture& picture, const Rect& part) {
  return part.w > 0 && part.h > 0 ? part : Rect{0, 0, float(picture.w()), float(picture.h())};
}

}  // namespace

Canvas::Canvas() : list_(std::make_unique<DrawList>()) {
  begin(0, 0, 1, {});
}
Canvas::~Canvas() = default;

void Canvas::begin(int pixel_w, int pixel_h, float unit, Colour background) {
  DrawList& list = *list_;
  drop_unused_fonts();
  list.atlas.begin_frame();
  list.width = pixel_w;
  list.height = pixel_h;
  list.unit = unit;
  list.size = Vec2{float(pixel_w), float(pixel_h)} / unit;
  list.background = background;
  list.finished = false;
  list.quad_count = 0;
  list.batches.clear();
  list.pushed.clear();
  // Clip 0 is the whole frame. `pop_clip` never removes it, so `open_clips.back()` stays valid.
  list.clips.assign(1, {0, 0, pixel_w, pixel_h});
  list.open_clips.assign(1, 0);
  list.views.clear();
  list.raised = 0;
  list.change({.transform = {{unit, 0}, {0, unit}, {}}});
  place({});
}

float Canvas::unit() const {
  return list_->unit;
}
Vec2 Canvas::size() const {
  return list_->size;
}

void Canvas::place(const Place& place) {
  list_->place = place;
  list_->start_batch();
}

void Canvas::raise() {
  ++list_->raised;
  place({});
}

void Canvas::push_view(const Rect& r, float scale) {
  list_->views.push_back({list_->size, list_->place, list_->unit});
  push();
  // Clipped before the origin moves, as the rectangle is in outer units.
  push_clip(r);
  move(r.at());
  this->scale(scale);
  raise();
  list_->size = r.size() / scale;
  list_->unit *= scale;
}

void Canvas::pop_view() {
  if (list_->views.empty()) return;
  DrawList::View around = list_->views.back();
  list_->views.pop_back();
  list_->size = around.size;
  list_->unit = around.unit;
  pop_clip();
  pop();
  raise();
  // Must follow `raise`, which resets the place.
  place(around.place);
}

void Canvas::push() {
  DrawList& list = *list_;
  list.pushed.push_back(list.now);
  // `set_fade` multiplies with this value instead of the current one: with a fade of 0.5 at
  // `push`, `set_fade(0.5)` gives 0.25, and a second such call still 0.25.
  list.now.outer_fade = list.now.fade;
}
void Canvas::pop() {
  if (list_->pushed.empty()) return;
  list_->change(list_->pushed.back());
  list_->pushed.pop_back();
}
void Canvas::move(Vec2 by) {
  list_->now.transform.at = list_->now.transform(by);
}
void Canvas::turn(float angle) {
  Transform& m = list_->now.transform;
  float sine, cosine;
  sine_and_cosine(angle, sine, cosine);
  Vec2 x = m.turned({cosine, sine});
  m.y = m.turned({-sine, cosine});
  // Set last, so that both new axes are computed from the old ones.
  m.x = x;
}
void Canvas::scale(Vec2 by) {
  list_->now.transform.x *= by.x;
  list_->now.transform.y *= by.y;
}

float Canvas::pixel() const {
  return 1 / list_->now.transform.scale();
}

Rect Canvas::snap(const Rect& r) const {
  const Transform& m = list_->now.transform;
  // A rotated rectangle has no sides along the pixels, and a scale of 0 would be divided by below.
  if (!m.straight() || m.x.x == 0 || m.y.y == 0) return r;
  auto rounded = [](float v, float scale, float from) {
    // With v = 0.3, scale 2 and an origin at 0.25, the side is at 0.85 and rounds to pixel 1; the
    // result is (1 - 0.25) / 2 = 0.375.
    return (std::floor(v * scale + from + 0.5f) - from) / scale;
  };
  float left = rounded(r.x, m.x.x, m.at.x), right = rounded(r.right(), m.x.x, m.at.x);
  float top = rounded(r.y, m.y.y, m.at.y), bottom = rounded(r.bottom(), m.y.y, m.at.y);
  return {left, top, right - left, bottom - top};
}

void Canvas::push_clip(const Rect& r) {
  DrawList& list = *list_;
  Vec2 corners[] = {list.now.transform(r.at()), list.now.transform({r.right(), r.y}),
                    list.now.transform({r.right(), r.bottom()}),
                    list.now.transform({r.x, r.bottom()})};
  // The clip is the upright box around the four corners, so under a rotation it is larger than the
  // rectangle itself.
  Vec2 least = corners[0], most = corners[0];
  for (Vec2 c : corners) {
    least = {std::min(least.x, c.x), std::min(least.y, c.y)};
    most = {std::max(most.x, c.x), std::max(most.y, c.y)};
  }
  const Clip& outer = list.clips[list.open_clips.back()];
  // Cut to the outer clip, so nesting can only shrink it. If the two don't overlap, left reaches
  // or passes right (or top bottom), and `DrawList::finish` skips the batch.
  Clip clip{std::max(outer.left, device(least.x)), std::max(outer.top, device(least.y)),
            std::min(outer.right, device(most.x)), std::min(outer.bottom, device(most.y))};
  list.open_clips.push_back(uint32_t(list.clips.size()));
  list.clips.push_back(clip);
  list.start_batch();
}

void Canvas::pop_clip() {
  if (list_->open_clips.size() < 2) return;
  list_->open_clips.pop_back();
  list_->start_batch();
}

void Canvas::set_glow(bool on) {
  list_->now.glow = on ? 255 : 0;
}
void Canvas::set_fade(float alpha) {
  DrawList::State state = list_->now;
  state.fade = state.outer_fade * alpha;
  // Goes through `change`, which also renews the stored light of the last tint.
  list_->change(state);
}

void Canvas::picture(const Picture& picture, const Rect& to, const Look& look) {
  const Transform& m = list_->now.transform;
  list_->picture(picture, m(to.at()), m.x * to.w, m.y * to.h, part_or_whole(picture, look.part),
                 look);
}

void Canvas::picture(const Picture& picture, Vec2 at, Vec2 anchor, float scale, float angle,
                     const Look& look) {
  const Transform& m = list_->now.transform;
  Rect part = part_or_whole(picture, look.part);
  Vec2 x = m.x * scale, y = m.y * scale;
  if (angle != 0) {
    float sine, cosine;
    sine_and_cosine(angle, sine, cosine);
    Vec2 turned = x * cosine + y * sine;
    y = y * cosine - x * sine;
    x = turned;
  }
  // Mirroring flips the picture within its rectangle, so the anchor changes sides: 3 of 10 pixels
  // becomes 7.
  if (look.mirror) anchor.x = part.w - anchor.x;
  Vec2 corner = m(at) - x * anchor.x - y * anchor.y;
  list_->picture(picture, corner, x * part.w, y * part.h, part, look);
}

Canvas::Counts Canvas::counts() {
  list_->finish();
  return list_->counts;
}
