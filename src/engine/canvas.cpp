#include "engine/canvas.h"

#include <bit>

#include "engine/prepared.h"

namespace {

// Exact to a millionth, and without a branch, which random angles would mislead.
void sine_and_cosine(float angle, float& sine, float& cosine) {
  constexpr float rounder = 0x1.8p23f;  // pushes the fraction out of a float
  float shifted = angle * (4 / TAU) + rounder;
  uint32_t quarters = std::bit_cast<uint32_t>(shifted);
  float a = angle - (shifted - rounder) * (TAU / 4), b = a * a;
  uint32_t s = std::bit_cast<uint32_t>(
      a * (1 + b * (-0.16666654f + b * (0.0083321609f - b * 0.00019515296f))));
  uint32_t c = std::bit_cast<uint32_t>(
      1 + b * (-0.5f + b * (0.041666646f + b * (-0.0013887316f + b * 0.0000244332f))));
  uint32_t swap = (s ^ c) & -(quarters & 1);
  sine = std::bit_cast<float>(s ^ swap ^ (quarters & 2) << 30);
  cosine = std::bit_cast<float>(c ^ swap ^ ((quarters + 1) & 2) << 30);
}

int device(float v) {
  return int(std::floor(std::clamp(v, -1e6f, 1e6f) + 0.5f));
}

Rect whole(const Picture& picture, const Rect& part) {
  return part.w > 0 && part.h > 0 ? part : Rect{0, 0, float(picture.w()), float(picture.h())};
}

}  // namespace

Canvas::Canvas() : prepared_(std::make_unique<Prepared>()) {
  begin(0, 0, 1, {});
}
Canvas::~Canvas() = default;

void Canvas::begin(int pixel_w, int pixel_h, float unit, Colour background) {
  Prepared& p = *prepared_;
  p.finish();  // for the counts of a frame that nobody showed
  Atlas::get().begin_frame();
  p.w = pixel_w;
  p.h = pixel_h;
  p.unit = unit;
  p.background = background;
  p.finished = false;
  p.quad_count = 0;
  p.targets.clear();
  p.runs.clear();
  p.motions.clear();
  p.clips.assign(1, {0, 0, pixel_w, pixel_h});
  p.open_clips.assign(1, 0);
  p.target = -1;
  p.glow = 0;
  p.fade = 1;
  p.motion = {{unit, 0}, {0, unit}, {}};
  place({});
}

float Canvas::unit() const {
  return prepared_->unit;
}
Vec2 Canvas::size() const {
  return Vec2{float(prepared_->w), float(prepared_->h)} / prepared_->unit;
}

void Canvas::place(const Place& place) {
  prepared_->place = place;
  prepared_->start_run();
}

void Canvas::push() {
  prepared_->motions.push_back(prepared_->motion);
}
void Canvas::pop() {
  if (prepared_->motions.empty()) return;
  prepared_->motion = prepared_->motions.back();
  prepared_->motions.pop_back();
}
void Canvas::move(Vec2 by) {
  prepared_->motion.at = prepared_->motion(by);
}
void Canvas::turn(float angle) {
  Motion& m = prepared_->motion;
  float sine, cosine;
  sine_and_cosine(angle, sine, cosine);
  Vec2 x = m.turned({cosine, sine});
  m.y = m.turned({-sine, cosine});
  m.x = x;
}
void Canvas::scale(Vec2 by) {
  prepared_->motion.x *= by.x;
  prepared_->motion.y *= by.y;
}

Rect Canvas::snap(const Rect& r) const {
  const Motion& m = prepared_->motion;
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
  Vec2 corners[] = {p.motion(r.at()), p.motion({r.right(), r.y}), p.motion({r.right(), r.bottom()}),
                    p.motion({r.x, r.bottom()})};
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
  prepared_->glow = on ? 255 : 0;
}
void Canvas::set_fade(float alpha) {
  prepared_->fade = alpha;
}

void Canvas::picture(const Picture& picture, const Rect& to, const Look& look) {
  const Motion& m = prepared_->motion;
  prepared_->picture(picture, m(to.at()), m.x * to.w, m.y * to.h, whole(picture, look.part), look);
}

void Canvas::picture(const Picture& picture, Vec2 at, Vec2 anchor, float scale, float angle,
                     const Look& look) {
  const Motion& m = prepared_->motion;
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
  p.outside = {p.place, p.motion, p.open_clips.back()};
  bool room = p.targets.size() < 255 && Atlas::get().find_target(target);
  Clip clip{};
  if (room) {
    p.target = int(p.targets.size());
    p.targets.push_back({Atlas::get().place(target), target.w(), target.h()});
    clip = {0, 0, target.w(), target.h()};
  }
  p.open_clips.push_back(uint32_t(p.clips.size()));
  p.clips.push_back(clip);
  p.motion = {};
  place({});
}

void Canvas::end_picture() {
  Prepared& p = *prepared_;
  p.target = -1;
  p.open_clips.pop_back();
  p.motion = p.outside.motion;
  place(p.outside.place);
}

Canvas::Counts Canvas::counts() const {
  return prepared_->counts;
}
