// Draws props. Those that can still be used are animated.

#include <array>
#include <string>

#include "older/run/draw.h"
#include "older/run/flat_shapes.h"
#include "older/run/prop.h"

namespace older {

namespace {

// Callers keep the results in statics, so the paths are built and looked up once and not in every
// frame.
PictureId world_picture(const std::string& name) {
  return picture_id("assets/world/" + name + ".png");
}
PictureId older_picture(const std::string& name) {
  return picture_id("assets/older/" + name + ".png");
}

PictureId altar_picture(const Prop& altar) {
  static const PictureId spent = world_picture("altar_used");
  // Indexed by the altar's power, so the order here has to match the values of that type.
  static const std::array lit = {world_picture("altar_fury"), world_picture("altar_haste"),
                                 world_picture("altar_aegis"), world_picture("altar_frenzy")};
  return altar.used ? spent : lit[size_t(altar.power)];
}

PictureId trap_picture(const Prop& trap) {
  // Both tables are indexed by trap_kind and must list the kinds in the same order; TRAP_KINDS
  // fixes their length.
  static const std::array<PictureId, TRAP_KINDS> armed = {
      older_picture("trap_bomb"), world_picture("trap_poison"), world_picture("trap_fire"),
      world_picture("trap_ice"), older_picture("trap_bolt")};
  static const std::array<PictureId, TRAP_KINDS> sprung = {
      older_picture("trap_bomb_off"), older_picture("trap_poison_off"),
      older_picture("trap_fire_off"), older_picture("trap_ice_off"),
      older_picture("trap_bolt_off")};
  return (trap.used ? sprung : armed)[size_t(trap.trap_kind)];
}

PictureId picture_of(const Prop& prop) {
  static const PictureId tree_a = older_picture("tree_a"), tree_b = older_picture("tree_b"),
                         tree_dark = older_picture("tree_dark"),
                         tree_autumn = older_picture("tree_autumn"),
                         rock_a = older_picture("rock_a"), rock_b = older_picture("rock_b"),
                         tuft_a = older_picture("tuft_a"), tuft_b = older_picture("tuft_b"),
                         bush = older_picture("bush"), pebble = older_picture("pebble"),
                         chest = world_picture("chest_closed"),
                         open_chest = world_picture("chest_open"),
                         spring = world_picture("spring_on"), dry = world_picture("spring_off");
  // The look picks the variant and stays with the prop: for a tree, 0.3 gives tree_a, 0.5 tree_b,
  // 0.8 tree_dark and 0.9 tree_autumn. If looks are spread evenly, that makes 38, 38, 12 and 12
  // percent.
  const float look = prop.look;
  switch (prop.kind) {
    case PropKind::tree:
      return look < 0.38f ? tree_a : look < 0.76f ? tree_b : look < 0.88f ? tree_dark : tree_autumn;
    case PropKind::rock:
      return look < 0.5f ? rock_a : rock_b;
    case PropKind::tuft:
      return look < 0.5f ? tuft_a : tuft_b;
    case PropKind::bush:
      return bush;
    case PropKind::pebble:
      return pebble;
    case PropKind::chest:
      return prop.used ? open_chest : chest;
    case PropKind::spring:
      return prop.used ? dry : spring;
    case PropKind::altar:
      return altar_picture(prop);
    case PropKind::trap:
      return trap_picture(prop);
  }
  // Reached only by a kind that has no case above.
  return NO_PICTURE;
}

// A placeholder for a missing picture. Plants have none.
void draw_plain(Canvas& canvas, const Prop& prop) {
  const Vec2 at = prop.at;
  // Stands on the prop's place: centred across, with its lower edge at the foot.
  auto block = [&](float w, float h, Colour colour) {
    canvas.box({at.x - w / 2, at.y - h, w, h}, colour);
  };
  switch (prop.kind) {
    case PropKind::tree:
      block(8, 22, Colour(0x6b4a2e));
      // The crown reaches from 21 to 59 pixels above the foot and so overlaps the trunk, which is
      // 22 high. The look sets its shade of green.
      return canvas.disc(at - Vec2{0, 40}, 19, mix(Colour(0x2f7a3e), Colour(0x3f9a4c), prop.look));
    case PropKind::rock:
      return canvas.disc(at - Vec2{0, 10}, prop.radius, Colour(0x7d8591));
    case PropKind::chest:
      return block(28, 22, Colour(0x8a5a2b));
    case PropKind::spring:
      return canvas.disc(at, 25, Colour(0x5fe0a8));
    case PropKind::altar:
      return block(24, 30, Colour(0x8a8c94));
    case PropKind::trap:
      return canvas.disc(at, 16, Colour(0x6a6a6a));
    default:
      return;
  }
}

// Marks props that can still be used: a spark over chests, a glow around altars, bubbles in
// springs.
void draw_lure(Canvas& canvas, const Prop& prop, float time) {
  constexpr float LURE_HEIGHT = 58, BUBBLE_HEIGHT = 40;  // pixels
  // The wave runs from -1 to 1 and the pulse from 0 to 1, both about every 2 seconds.
  const float wave = std::sin(3 * time), pulse = 0.5f + 0.5f * wave;
  // The spark hovers between 55 and 61 pixels above the chest's foot.
  if (prop.kind == PropKind::chest)
    canvas.disc(prop.at - Vec2{0, LURE_HEIGHT + 3 * wave}, 3, {1, 0.9f, 0.4f, 0.8f});
  // The glow breathes between radius 14 and 17 and takes its colour from the altar's power.
  if (prop.kind == PropKind::altar)
    canvas.disc(prop.at - Vec2{0, LURE_HEIGHT}, 14 + 3 * pulse,
                row_of(prop.power).colour.alpha(0.16f + 0.12f * pulse));
  // Three bubbles 12 pixels apart rise 22 pixels a second and start over at 40. At time 0 they are
  // at heights 0, 14 and 28, so they don't rise in a line.
  for (int i = 0; i < 3 && prop.kind == PropKind::spring; ++i)
    canvas.disc(
        prop.at + Vec2{float(i - 1) * 12, -std::fmod(22 * time + 14 * float(i), BUBBLE_HEIGHT)},
        2.4f, {0.8f, 1, 0.9f, 0.75f});
}

}  // namespace

void draw_prop(Canvas& canvas, const Prop& prop, float time) {
  // A look of 0.5 puts a prop 5 seconds ahead of one with look 0. The shift applies to the bobbing
  // as well as to the lure.
  time += 10 * prop.look;  // no two move alike
  // Flat props are drawn around their middle by draw_flat; the others stand on their foot.
  const bool flat = prop.kind == PropKind::trap || prop.kind == PropKind::spring;
  const bool throws_shadow = !flat && prop.kind != PropKind::pebble && prop.kind != PropKind::tuft;
  // The shadow comes before the picture, so the prop covers it, and it fades with the prop's
  // opacity.
  if (throws_shadow)
    draw_smooth_shadow(canvas, prop.at, 1.35f * prop.radius, 0.28f * prop.opacity());
  const PictureId id = picture_of(prop);
  // The placeholder replaces the picture and also ends the drawing, so there is no lure over it.
  if (picture_missing(id)) return draw_plain(canvas, prop);
  // An armed trap moves up and down by 3 pixels; a sprung one lies still, which tells them apart
  // beside the picture.
  const bool bobs = prop.kind == PropKind::trap && !prop.used;
  const Vec2 at = prop.at - Vec2{0, bobs ? 3 * std::sin(4 * time) : 0};
  (flat ? draw_flat : draw_standing)(canvas, id, at, prop.opacity());
  // The lure is placed from the prop itself, not from the bobbing place above.
  if (!prop.used) draw_lure(canvas, prop, time);
}

}  // namespace older
