// Draws pickups.

#include "content/enum_array.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "run/camera.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

using enum PickupKind;

// What draw_thing needs for one kind. The two kinds of experience leave both fields empty;
// draw_pickups sends them to draw_gem, so their null icon isn't reached from there.
struct PickupLook {
  const char* icon = nullptr;
  Colour glow = {};
};
constexpr EnumArray<PickupKind, PickupLook, PICKUP_KINDS> PICKUP_LOOKS =
    by_id<PickupKind, PickupLook>({
        {xp, {}},  // experience has pictures of its own
        {big_xp, {}},
        {coin, {"coin", GOLD}},
        {ticket, {"ticket", GOLD}},
        {ticket10, {"ticket10", VIOLET}},
        {capsule_coin, {"capsule_coin", PINK}},
        {gold_capsule_coin, {"gold_capsule_coin", GOLD}},
        {heal, {"berry", GREEN}},
        {magnet, {"magnet", SKY}},
        {bomb, {"bomb", Colour(0xff7b3d)}},
        {item, {"star", PINK}},
        {sphere, {"ball", CORAL}},
        {candy, {"hw_candy", Colour(0xff8a2a)}},
    });

void draw_pickup_shadow(Canvas& canvas, Vec2 at) {
  canvas.box({at.x - 5, at.y - 1.2f, 10, 2.4f}, {0, 0, 0, 0.3f});
}

// The anchor is the middle of the picture's width, 2 pixels below its lower edge, so the gem
// floats just above the point where it lies. Without a picture just the shadow is seen.
void draw_gem(Canvas& canvas, Vec2 at, bool large) {
  static const PictureId SMALL = picture_id("assets/world/xp.png"),
                         LARGE = picture_id("assets/world/xp_big.png");
  const Picture* gem = picture(large ? LARGE : SMALL);
  if (gem) canvas.picture(*gem, at, {float(gem->w()) / 2, float(gem->h()) + 2}, GROUND_SCALE);
}

// The hop comes from the pickup's own age: the middle moves between 13 and 15 pixels above the
// ground, and touches its lowest point about once a second (pi / 3).
void draw_thing(Canvas& canvas, const Pickup& one) {
  const PickupLook& look = PICKUP_LOOKS[one.kind];
  // It hops gently, to stand out.
  Vec2 middle = one.at - Vec2{0, 13 + 2 * std::abs(std::sin(3 * one.age))};
  draw_pixel_disc(canvas, middle, 15, look.glow.alpha(0.22f));
  draw_icon(canvas, icon(look.icon), middle, 20);
}

}  // namespace

const Icon& icon_of(PickupKind kind) {
  return icon(PICKUP_LOOKS[kind].icon);
}

void draw_pickups(Canvas& canvas, const Run& run) {
  // The margin covers the glow: its middle is up to 15 pixels above the pickup's place and its
  // radius is 15, so it can reach 30 pixels into view from below.
  Rect seen = in_sight(run).grown(30);
  run.pickups->all.each([&](const Pickup& one) {
    if (!seen.has(one.at)) return;
    canvas.place({0, LAYER_WORLD, one.at.y - 1});
    draw_pickup_shadow(canvas, one.at);
    if (one.kind == xp || one.kind == big_xp)
      draw_gem(canvas, one.at, one.kind == big_xp);
    else
      draw_thing(canvas, one);
  });
}
