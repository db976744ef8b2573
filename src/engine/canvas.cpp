#include "engine/canvas.h"

#include "engine/glyphs.h"
#include "engine/prepared.h"

namespace {

using Quad = Prepared::Quad;
using Motion = Prepared::Motion;
using Clip = Prepared::Clip;

// Of an angle in turns, from -0.5 to 0.5. Off by 0.00002 at most.
float sine_of(float turns) {
  float b = turns * turns;
  return turns * (0.25f - b) *
         (25.132361f - 64.787018f * b + b * b * (66.090138f - 32.014447f * b));
}

// Without branches, which random angles would mislead, and in a third of the library's time.
void sine_and_cosine(float angle, float& sine, float& cosine) {
  constexpr float rounder = 0x1.8p23f;  // leaves no room for a fraction
  float turns = angle * (1 / TAU);
  turns -= turns + rounder - rounder;
  sine = sine_of(turns);
  cosine = sine_of(0.25f - std::abs(turns));
}

int device(float v) {
  return int(std::floor(std::clamp(v, -1e6f, 1e6f) + 0.5f));
}

Rect whole(const Picture& picture, const Rect& part) {
  return part.w > 0 && part.h > 0 ? part : Rect{0, 0, float(picture.w()), float(picture.h())};
}

}  // namespace

void Prepared::picture(const Picture& picture, Vec2 at, Vec2 along, Vec2 down, const Rect& part,
                       const Look& look) {
  float w = float(picture.w()), h = float(picture.h());
  if (part.x < 0 || part.y < 0 || part.right() > w + 0.01f || part.bottom() > h + 0.01f) {
    Rect inside{std::clamp(part.x, 0.f, w), std::clamp(part.y, 0.f, h), 0, 0};
    inside.w = std::clamp(part.right(), 0.f, w) - inside.x;
    inside.h = std::clamp(part.bottom(), 0.f, h) - inside.y;
    return this->picture(picture, at, along, down, inside, look);
  }
  if (!atlas.find(picture)) {
    if (outside.into) atlas.spoil(*outside.into);
    return;
  }
  const Atlas::Place& home = atlas.place(picture);
  auto sixteenths = [](int from, float v) { return uint32_t(from * 16 + int(v * 16 + 0.5f)); };
  uint32_t left = sixteenths(home.x, part.x), right = sixteenths(home.x, part.right());
  uint32_t top = sixteenths(home.y, part.y) << 16;
  uint32_t bottom = sixteenths(home.y, part.bottom()) << 16;
  uint64_t seen = (left | top) | uint64_t(right | bottom) << 32;
  if (look.mirror) std::swap(left, right);

  uint64_t light = lit(look.tint);
  uint32_t kind = uint32_t(home.page) | uint32_t(now.glow) << 16;
  if (look.flash > 0) kind |= uint32_t(std::min(look.flash, 1.f) * 255) << 8;
  Vec2 b = at + along, c = b + down, d = at + down;
  Quad& q = quad();
  q.corners[0] = {at.x, at.y, left | top, kind, seen, light};
  q.corners[1] = {b.x, b.y, right | top, kind, seen, light};
  q.corners[2] = {c.x, c.y, right | bottom, kind, seen, light};
  q.corners[3] = {d.x, d.y, left | bottom, kind, seen, light};
}

Canvas::Canvas() : prepared_(std::make_unique<Prepared>()) {
  begin(0, 0, 1, {});
}
Canvas::~Canvas() = default;

void Canvas::begin(int pixel_w, int pixel_h, float unit, Colour background) {
  Prepared& p = *prepared_;
  drop_old_letters();
  p.atlas.begin_frame();
  p.width = pixel_w;
  p.height = pixel_h;
  p.unit = unit;
  p.background = background;
  p.finished = false;
  p.quad_count = 0;
  p.targets.clear();
  p.runs.clear();
  p.pushed.clear();
  p.clips.assign(1, {0, 0, pixel_w, pixel_h});
  p.open_clips.assign(1, 0);
  p.target = -1;
  p.outside = {};
  p.change({.motion = {{unit, 0}, {0, unit}, {}}});
  place({});
}

float Canvas::unit() const {
  return prepared_->unit;
}
Vec2 Canvas::size() const {
  return Vec2{float(prepared_->width), float(prepared_->height)} / prepared_->unit;
}

void Canvas::place(const Place& place) {
  prepared_->place = place;
  prepared_->start_run();
}

void Canvas::push() {
  Prepared& p = *prepared_;
  p.pushed.push_back(p.now);
  p.now.outer_fade = p.now.fade;
}
void Canvas::pop() {
  if (prepared_->pushed.empty()) return;
  prepared_->change(prepared_->pushed.back());
  prepared_->pushed.pop_back();
}
void Canvas::move(Vec2 by) {
  prepared_->now.motion.at = prepared_->now.motion(by);
}
void Canvas::turn(float angle) {
  Motion& m = prepared_->now.motion;
  float sine, cosine;
  sine_and_cosine(angle, sine, cosine);
  Vec2 x = m.turned({cosine, sine});
  m.y = m.turned({-sine, cosine});
  m.x = x;
}
void Canvas::scale(Vec2 by) {
  prepared_->now.motion.x *= by.x;
  prepared_->now.motion.y *= by.y;
}

Rect Canvas::snap(const Rect& r) const {
  const Motion& m = prepared_->now.motion;
  if (!m.straight() || m.x.x == 0 || m.y.y == 0) return r;
  auto rounded = [](float v, float scale, float from) {
    return (std::floor(v * scale + from + 0.5f) - from) / scale;
  };
  float left = rounded(r.x, m.x.x, m.at.x), right = rounded(r.right(), m.x.x, m.at.x);
  float top = rounded(r.y, m.y.y, m.at.y), bottom = rounded(r.bottom(), m.y.y, m.at.y);
  return {left, top, right - left, bottom - top};
}

void Canvas::push_clip(const Rect& r) {
  Prepared& p = *prepared_;
  Vec2 corners[] = {p.now.motion(r.at()), p.now.motion({r.right(), r.y}),
                    p.now.motion({r.right(), r.bottom()}), p.now.motion({r.x, r.bottom()})};
  Vec2 least = corners[0], most = corners[0];
  for (Vec2 c : corners) {
    least = {std::min(least.x, c.x), std::min(least.y, c.y)};
    most = {std::max(most.x, c.x), std::max(most.y, c.y)};
  }
  const Clip& outer = p.clips[p.open_clips.back()];
  Clip clip{std::max(outer.left, device(least.x)), std::max(outer.top, device(least.y)),
            std::min(outer.right, device(most.x)), std::min(outer.bottom, device(most.y))};
  p.open_clips.push_back(uint32_t(p.clips.size()));
  p.clips.push_back(clip);
  p.start_run();
}

void Canvas::pop_clip() {
  if (prepared_->open_clips.size() < 2) return;
  prepared_->open_clips.pop_back();
  prepared_->start_run();
}

void Canvas::set_glow(bool on) {
  prepared_->now.glow = on ? 255 : 0;
}
void Canvas::set_fade(float alpha) {
  Prepared::Manner manner = prepared_->now;
  manner.fade = manner.outer_fade * alpha;
  prepared_->change(manner);
}

void Canvas::picture(const Picture& picture, const Rect& to, const Look& look) {
  const Motion& m = prepared_->now.motion;
  prepared_->picture(picture, m(to.at()), m.x * to.w, m.y * to.h, whole(picture, look.part), look);
}

void Canvas::picture(const Picture& picture, Vec2 at, Vec2 anchor, float scale, float angle,
                     const Look& look) {
  const Motion& m = prepared_->now.motion;
  Rect part = whole(picture, look.part);
  Vec2 x = m.x * scale, y = m.y * scale;
  if (angle != 0) {
    float sine, cosine;
    sine_and_cosine(angle, sine, cosine);
    Vec2 turned = x * cosine + y * sine;
    y = y * cosine - x * sine;
    x = turned;
  }
  if (look.mirror) anchor.x = part.w - anchor.x;
  Vec2 corner = m(at) - x * anchor.x - y * anchor.y;
  prepared_->picture(picture, corner, x * part.w, y * part.h, part, look);
}

void Canvas::begin_picture(Picture& target) {
  Prepared& p = *prepared_;
  p.outside = {p.place, p.now, &target};
  bool room = p.targets.size() < MOST_TARGETS && p.atlas.find_target(target);
  Clip clip{};
  if (room) {
    p.target = int(p.targets.size());
    p.targets.push_back({p.atlas.place(target), target.w(), target.h()});
    clip = {0, 0, target.w(), target.h()};
  }
  p.open_clips.push_back(uint32_t(p.clips.size()));
  p.clips.push_back(clip);
  p.change({});
  place({});
}

void Canvas::end_picture() {
  Prepared& p = *prepared_;
  p.target = -1;
  p.open_clips.pop_back();
  p.change(p.outside.manner);
  p.outside.into = nullptr;
  place(p.outside.place);
}

Canvas::Counts Canvas::counts() {
  prepared_->finish();
  return prepared_->counts;
}
