/*
 * Draws the things of the world from picture files, with small movements computed from the time
 * alone, so nothing is stored between frames. draw_thing works out transparency and a time offset,
 * lays a shadow under what stands upright, and passes on to a function for the kind. These end in
 * draw_on_foot or draw_flat, which report whether the picture was there, and extras such as glints
 * and bubbles are left out without it. Picture ids are looked up once, at the first drawing of a
 * kind, and kept in static variables.
 */
#include "older/run/thing.h"

#include <string>

namespace older {

namespace {

PictureId named(const char* name) {
  return picture_id(std::string("assets/world/") + name + ".png");
}

// One picture for each kind of trap or altar, in the order of their kinds.
template <size_t Count>
std::array<PictureId, Count> all_named(const char* before, const char* const (&names)[Count],
                                       const char* after = "") {
  // The position in the names becomes the index, and callers index with the enum's value. A new
  // kind must therefore be added at the same place in the enum and in the list of names.
  std::array<PictureId, Count> ids;
  for (size_t i = 0; i < Count; ++i)
    ids[i] = named((std::string(before) + names[i] + after).c_str());
  return ids;
}

float wave(float time, float speed) {
  return std::sin(speed * time);
}

void draw_shadow(Canvas& canvas, Vec2 at, float radius, float alpha) {
  canvas.push();
  canvas.move(at);
  // Flattens the disc into an ellipse: a radius of 15 gives a shadow reaching 20 pixels sideways
  // but 8.5 up and down. The pop undoes both the move and the scale for what is drawn next.
  canvas.scale({1, 0.42f});
  canvas.disc({}, 1.35f * radius, {0, 0, 0, 0.28f * alpha});
  canvas.pop();
}

PictureId tree_picture(float look) {
  static const PictureId a = named("tree_a"), b = named("tree_b"), dark = named("tree_dark"),
                         autumn = named("tree_autumn");
  // The limits split [0, 1) into shares of 38%, 38%, 12% and 12%, so dark and autumn trees are the
  // rarer ones if looks are evenly spread.
  return look < 0.38f ? a : look < 0.76f ? b : look < 0.88f ? dark : autumn;
}

PictureId rock_picture(float look) {
  static const PictureId a = named("rock_a"), b = named("rock_b");
  return look < 0.5f ? a : b;
}

PictureId plant_picture(const Thing& thing) {
  static const PictureId a = named("tuft_a"), b = named("tuft_b"), bush = named("bush"),
                         pebble = named("pebble");
  if (thing.kind == ThingKind::tuft) return thing.look < 0.5f ? a : b;
  return thing.kind == ThingKind::bush ? bush : pebble;
}

// ---- What can be used has a sign of life on it.

void draw_chest(Canvas& canvas, const Thing& chest, float time, float alpha) {
  static const PictureId closed = named("chest_closed"), open = named("chest_open");
  // The chest is drawn in either state, but the bobbing glint belongs to a closed one.
  if (draw_on_foot(canvas, chest.used ? open : closed, chest.at, alpha) && !chest.used)
    canvas.disc(chest.at - Vec2{0, 58 + 3 * wave(time, 3)}, 3, {1, 0.9f, 0.4f, 0.8f});
}

void draw_altar(Canvas& canvas, const Thing& altar, float time) {
  static const auto lit = all_named("altar_", {"fury", "haste", "aegis", "frenzy"});
  static const PictureId spent = named("altar_used");
  const PictureId id = altar.used ? spent : lit[size_t(altar.power)];
  if (!draw_on_foot(canvas, id, altar.at) || altar.used) return;
  // Moves the sine from [-1, 1] to [0, 1], so the glow's radius swings between 14 and 17 and its
  // opacity between 0.16 and 0.28.
  const float pulse = 0.5f + 0.5f * wave(time, 3);
  canvas.disc(altar.at - Vec2{0, 58}, 14 + 3 * pulse,
              row_of(altar.power).colour.alpha(0.16f + 0.12f * pulse));
}

void draw_spring(Canvas& canvas, const Thing& spring, float time) {
  static const PictureId on = named("spring_on"), off = named("spring_off");
  constexpr float HIGHEST = 40;  // pixels that a bubble rises
  if (!draw_flat(canvas, spring.used ? off : on, spring.at) || spring.used) return;
  for (int i = 0; i < 3; ++i) {
    // Bubbles start 14 pixels apart and begin again at the bottom after 40. At time 0 they are at
    // 0, 14 and 28; a second later at 22, 36 and 10, the last having wrapped from 50.
    const float high = std::fmod(22 * time + 14 * float(i), HIGHEST);
    canvas.disc(spring.at + Vec2{float(i - 1) * 12, -high}, 2.4f, {0.8f, 1, 0.9f, 0.75f});
  }
}

void draw_snare(Canvas& canvas, const Thing& trap, float time, float alpha) {
  static constexpr const char* const NAMES[] = {"bomb", "poison", "fire", "ice", "bolt"};
  static const auto armed = all_named("trap_", NAMES), gone_off = all_named("trap_", NAMES, "_off");
  // A trap that has gone off lies still.
  const Vec2 bobs{0, trap.used ? 0 : 3 * wave(time, 4)};
  draw_flat(canvas, (trap.used ? gone_off : armed)[size_t(trap.snare)], trap.at - bobs, alpha);
}

}  // namespace

bool draw_on_foot(Canvas& canvas, PictureId id, Vec2 foot, float alpha) {
  const Picture* shown = picture(id);
  // The anchor is the middle of the picture's lower edge. Moving it down by PICTURE_SCALE puts the
  // lowest row of picture pixels just below the foot.
  if (shown)
    canvas.picture(*shown, foot + Vec2{0, PICTURE_SCALE},
                   {float(shown->w()) / 2, float(shown->h())}, PICTURE_SCALE, 0,
                   {.part = {}, .tint = {1, 1, 1, alpha}});
  return shown != nullptr;
}

bool draw_flat(Canvas& canvas, PictureId id, Vec2 middle, float alpha) {
  const Picture* shown = picture(id);
  if (shown)
    canvas.picture(*shown, middle, Vec2{float(shown->w()), float(shown->h())} / 2, PICTURE_SCALE, 0,
                   {.part = {}, .tint = {1, 1, 1, alpha}});
  return shown != nullptr;
}

void draw_thing(Canvas& canvas, const Thing& thing, float time) {
  // Full opacity until the last 0.35 seconds: with 0.7 left the quotient 2 is cut to 1, with 0.175
  // left it is 0.5. A negative fade means that the thing stays, so it must not reach the division.
  const float alpha = thing.fade < 0 ? 1 : std::min(1.f, thing.fade / FADES);
  const float own_time = time + 10 * thing.look;  // no two move alike
  // These lie flat or hug the ground, so a shadow is left out.
  const bool lies = thing.kind == ThingKind::trap || thing.kind == ThingKind::spring ||
                    thing.kind == ThingKind::pebble || thing.kind == ThingKind::tuft;
  if (!lies) draw_shadow(canvas, thing.at, thing.radius, alpha);
  switch (thing.kind) {
    case ThingKind::tree:
      draw_on_foot(canvas, tree_picture(thing.look), thing.at);
      break;
    case ThingKind::rock:
      draw_on_foot(canvas, rock_picture(thing.look), thing.at);
      break;
    case ThingKind::chest:
      draw_chest(canvas, thing, own_time, alpha);
      break;
    case ThingKind::altar:
      draw_altar(canvas, thing, own_time);
      break;
    case ThingKind::spring:
      draw_spring(canvas, thing, own_time);
      break;
    case ThingKind::trap:
      draw_snare(canvas, thing, own_time, alpha);
      break;
    default:
      // Tufts, bushes and pebbles come here. A new kind would too, and be drawn as a pebble unless
      // it gets its own case.
      draw_on_foot(canvas, plant_picture(thing), thing.at);
  }
}

}  // namespace older
