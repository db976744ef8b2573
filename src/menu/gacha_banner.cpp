/*
 * Paints a banner in layers, from the back: a gradient of bands, the light, the woods, the meadow
 * and three creatures. All sizes and places are multiples of one enlarged pixel, so that the
 * layers share a grid. step() moves the creatures and lets them attack in turn, and paint() only
 * reads that state.
 */
#include "menu/gacha_banner.h"

#include <cmath>

#include "progress/gacha.h"

namespace {

constexpr float PIXEL = 4;               // units
constexpr float ATTACK_INTERVAL = 2.6f;  // seconds

}  // namespace

GachaBanner::GachaBanner(int banner) {
  const BannerRow row = banner_row(banner);
  left_ = row.left;
  right_ = row.right;
  constexpr float VIEW_ANGLES[] = {TAU / 8, TAU / 4, TAU * 3 / 8};  // towards us and the middle
  for (size_t i = 0; i < creatures_.size(); ++i) {
    creatures_[i] = make_creature(*find_species(row.creatures[i]));
    face(creatures_[i], VIEW_ANGLES[i]);
    // Different starting values, so that the three don't bob in step.
    creatures_[i].bob = float(i);
  }
  look(theme().panel);
}

void GachaBanner::step(float dt) {
  time_ += dt;
  if (time_ > ATTACK_INTERVAL) {
    time_ = 0;
    Creature& creature = creatures_[next_];
    next_ = (next_ + 1) % creatures_.size();
    // Creatures without an attack clip shoot instead.
    do_once(creature, creature.has(Clip::attack) ? Clip::attack : Clip::shoot);
  }
  for (Creature& creature : creatures_) step_creature(creature, dt);
}

void GachaBanner::paint(Canvas& canvas, const ControlState& state) const {
  Control::paint(canvas, state);
  static const PictureId LIGHT = picture_id("assets/ui/banner_light.png"),
                         WOODS = picture_id("assets/ui/banner_woods.png"),
                         MEADOW = picture_id("assets/ui/banner_meadow.png");
  // The nearest whole number of device pixels, at least one: with device pixels of 1.5 units, 4 /
  // 1.5 rounds to 3, which gives 4.5.
  const float pixel = std::max(1.f, std::round(PIXEL / canvas.pixel())) * canvas.pixel();
  const Rect in = canvas.snap(rect().grown(-look().width));
  canvas.push_clip(in);
  constexpr int BANDS = 24;
  // Rounded up so that 24 bands surely reach the right edge; the clip cuts off what is too much.
  const float band = std::ceil(in.w / BANDS / pixel) * pixel;
  for (int i = 0; i < BANDS; ++i)
    canvas.box({in.x + band * float(i), in.y, band, in.h},
               mix(left_, right_, float(i) / (BANDS - 1)));
  // Centred at `x`, standing on `bottom`.
  auto stand = [&](PictureId id, float x, float bottom) {
    const Picture* p = ::picture(id);
    if (!p) return;
    float w = float(p->w()) * pixel, h = float(p->h()) * pixel;
    canvas.picture(*p, {x - std::round(w / 2 / pixel) * pixel, bottom - h, w, h});
  };
  const float middle = in.x + std::round(in.w / 2 / pixel) * pixel;
  stand(LIGHT, middle, in.bottom());
  stand(WOODS, middle, in.bottom());
  constexpr float MEADOW_WIDTH = 160;
  // x is the middle of a tile. Tiles are added while their left edge is inside: at a pixel of 4
  // they are 640 wide, and a width of 1000 takes two.
  for (float x = in.x + MEADOW_WIDTH * pixel / 2; x < in.right() + MEADOW_WIDTH * pixel / 2;
       x += MEADOW_WIDTH * pixel)
    stand(MEADOW, x, in.bottom());

  constexpr float PLACES[] = {0.18f, 0.5f, 0.82f}, ABOVE_EDGE = 6;
  for (size_t i = 0; i < creatures_.size(); ++i)
    draw_creature(
        canvas, creatures_[i],
        {in.x + std::round(in.w * PLACES[i] / pixel) * pixel, in.bottom() - ABOVE_EDGE * pixel},
        pixel);
  canvas.pop_clip();
}
