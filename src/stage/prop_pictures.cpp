/*
 * Draws the interactive props with their lights, progress bars and motion. draw_find sorts them by
 * kind and passes each to its own function. The picture ids are collected once and looked up at
 * each draw; where a picture is not available, that part is left out or replaced. Props are only
 * read: `used` and `charge` choose the state, and `time` drives the motion.
 */
#include "stage/prop_pictures.h"

#include <array>
#include <string>

#include "content/enum_array.h"
#include "kit/language.h"
#include "stage/halloween.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"
#include "stage/trap_pictures.h"

namespace {

constexpr Colour GOLD{1, 0.9f, 0.4f, 0.8f};

struct Files {
  static PictureId file(const std::string& name) {
    return picture_id("assets/world/" + name + ".png");
  }
  PictureId closed = file("chest_closed"), open = file("chest_open");
  PictureId great = file("chest_great"), great_open = file("chest_great_open");
  PictureId trap = file("poi_trapd"), obvious_trap = file("poi_trapv");
  PictureId spring = file("spring_on"), dry_spring = file("spring_off");
  std::array<PictureId, 6> tiers;
  EnumArray<Power, PictureId, POWER_COUNT> altars;
  PictureId ruin = file("altar_used");
  std::array<PictureId, 4> legend;  // spent, whole, and two lights over it

  Files() {
    for (size_t i = 0; i < tiers.size(); ++i) tiers[i] = file("poi_ch" + std::to_string(i));
    // The file name contains the id from the power's row, so changing an id means renaming its
    // picture too.
    for (int i = 0; i < POWER_COUNT; ++i)
      altars[Power(i)] = file("altar_" + std::string(row_of(Power(i)).id));
    for (size_t i = 0; i < legend.size(); ++i) legend[i] = file("altar_leg_" + std::to_string(i));
  }
};
const Files& files() {
  static const Files all;
  return all;
}

// Swings between 0 and 1, starting at 0.5. One beat takes TAU / `speed` seconds.
float pulse(float time, float speed) {
  return 0.5f + 0.5f * std::sin(speed * time);
}

void draw_on_foot(Canvas& canvas, const Picture& picture, Vec2 foot, float scale,
                  Colour tint = {}) {
  Look look;
  look.tint = tint;
  canvas.picture(picture, foot, {float(picture.w()) / 2, float(picture.h())}, scale, 0, look);
}

// --- Chests

const Picture* picture_of_chest(const Prop& chest, int tier) {
  const Files& f = files();
  // Any tier is brought into 0 to 5, the valid indices of `tiers`; the two must change together.
  if (chest.chest == Chest::paid) return picture(f.tiers[size_t(std::clamp(tier, 0, 5))]);
  // Expects a fake chest: any kind but the paid and the obvious one gets the picture of the
  // ordinary trap.
  return picture(chest.chest == Chest::obvious_trap ? f.obvious_trap : f.trap);
}

// The progress of opening it.
void draw_lock(Canvas& canvas, const Prop& chest) {
  constexpr Colour GLOW{0xf2c443};
  Vec2 at = chest.at;
  draw_pixel_ring(canvas, at + Vec2{0, -28}, 48, GLOW.alpha(0.3f));
  if (chest.charge <= 0) return;
  float part = std::min(chest.charge / CHEST_HOLD_SECONDS, 1.f);
  // Starts at the top and closes the ring when the chest opens. After 1.75 of the 3.5 seconds,
  // half the ring and 23 of the bar's 46 units are filled.
  canvas.arc(at + Vec2{0, -28}, 48, -PI / 2, -PI / 2 + part * TAU, 4, GLOW);
  canvas.box({at.x - 24, at.y - 96, 48, 8}, Colour(0, 0, 0, 0.7f));
  canvas.box({at.x - 23, at.y - 95, 46 * part, 6}, mix(GLOW, Colour(0xfff6c8), part));
}

void draw_chest(Canvas& canvas, const Prop& chest, float time, int tier, bool halloween) {
  Vec2 at = chest.at;
  // `plain` here means any chest without a picture of its own, so big ones are included.
  bool big = chest.chest == Chest::big, plain = big || chest.chest == Chest::plain;
  // Once used, paid and fake chests go on to the common open chest below. They also do so while
  // their own picture is not available.
  if (!plain && !chest.used)
    if (const Picture* own = picture_of_chest(chest, tier))
      return draw_on_foot(canvas, *own, at, GROUND_SCALE / 4);  // painted finer

  const Files& f = files();
  if (halloween)
    draw_pumpkin_chest(canvas, chest, time);
  else if (const Picture* box = picture(big ? (chest.used ? f.great_open : f.great)
                                            : (chest.used ? f.open : f.closed)))
    draw_on_foot(canvas, *box, at + Vec2{0, GROUND_SCALE}, GROUND_SCALE);
  else
    return;
  if (chest.used) return;
  // The light hovers 3 units up and down, higher over the taller big chest.
  float height = (big ? -88.f : -58.f) - 3 * std::sin(3 * time);
  draw_pixel_disc(canvas, at + Vec2{0, height}, 3, GOLD);
  if (big) draw_lock(canvas, chest);
}

// --- Altars and springs

void draw_ruin(Canvas& canvas, const Prop& altar) {
  // Comes on top of the common shadow that draw_find has already drawn.
  draw_shadow(canvas, altar.at + Vec2{0, 2}, altar.radius * 1.9f, 1.6f);
  if (const Picture* ruin = picture(files().ruin))
    draw_on_foot(canvas, *ruin, altar.at + Vec2{0, GROUND_SCALE}, GROUND_SCALE,
                 {0.5f, 0.47f, 0.5f});
}

void draw_altar(Canvas& canvas, const Prop& altar, float time) {
  if (altar.used) return draw_ruin(canvas, altar);
  const Picture* whole = picture(files().altars[altar.power]);
  if (!whole) return;
  draw_on_foot(canvas, *whole, altar.at + Vec2{0, GROUND_SCALE}, GROUND_SCALE);
  float light = pulse(time, 3);
  draw_pixel_disc(canvas, altar.at + Vec2{0, -58}, 14 + 3 * light,
                  colour_of(altar).alpha(0.16f + 0.12f * light));
}

void draw_legend_altar(Canvas& canvas, const Prop& altar, float time) {
  const Picture* pictures[4];
  for (size_t i = 0; i < 4; ++i) pictures[i] = picture(files().legend[i]);
  // The spent and the whole altar are required, but the two lights are optional: `draw` skips a
  // layer that is null.
  if (!pictures[0] || !pictures[1]) return;
  draw_shadow(canvas, altar.at + Vec2{0, 40}, 120, 0.8f);

  auto draw = [&](const Picture* layer, float alpha) {
    if (layer && alpha > 0)
      draw_on_foot(canvas, *layer, altar.at + Vec2{0, 36 * GROUND_SCALE}, GROUND_SCALE,
                   Colour().alpha(alpha));
  };
  if (altar.used) return draw(pictures[0], 1);
  float part = std::clamp(altar.charge / LEGEND_HOLD_SECONDS, 0.f, 1.f);
  // Breathes between 0.88 and 1 while nobody calls, and is steady once charging begins.
  draw(pictures[1], part > 0 ? 1 : 0.88f + 0.12f * pulse(time, 2.5f));
  // The lights come one after the other: the first is full at 0.4 of the time, or 1.6 seconds. The
  // second starts at 0.55 and is full at 0.9, or 3.6 seconds.
  draw(pictures[2], std::min(1.f, 2.5f * part));
  draw(pictures[3], std::clamp((part - 0.55f) / 0.35f, 0.f, 1.f));
  if (part <= 0) return;
  canvas.box({altar.at.x - 50, altar.at.y - 198, 100, 16}, {0, 0, 0, 0.8f});
  canvas.box({altar.at.x - 48, altar.at.y - 196, 96 * part, 12}, {1, 0.82f, 0.25f});
  canvas.text({.size = 14, .align = Align::centre}, altar.at - Vec2{0, 214}, t("Invocando"));
}

void draw_spring(Canvas& canvas, const Prop& spring, float time) {
  const Picture* basin = picture(spring.used ? files().dry_spring : files().spring);
  if (!basin) return;
  // Unlike the others it is centred on its position. The integer halves keep the pivot on a whole
  // pixel of the picture.
  canvas.picture(*basin, spring.at, {float(basin->w() / 2), float(basin->h() / 2)}, GROUND_SCALE);
  for (int i = 0; !spring.used && i < 3; ++i) {
    // Three columns of beads, 12 units apart, climb 40 units and start again. The offset of 14
    // spreads them: after one second they are 22, 36 and 10 units up.
    Vec2 bead{float(i - 1) * 12, -std::fmod(22 * time + 14 * float(i), 40.f)};
    draw_pixel_disc(canvas, spring.at + bead, 2.4f, {0.8f, 1, 0.9f, 0.75f});
  }
}

}  // namespace

void draw_prop_shadow(Canvas& canvas, const Prop& prop) {
  draw_shadow(canvas, prop.at, prop.radius * 1.35f, 0.8f);
}

void draw_find(Canvas& canvas, const Prop& prop, float time, int tier, bool halloween) {
  if (prop.kind == PropKind::trap) return draw_trap(canvas, prop, time);
  if (prop.kind == PropKind::spring) return draw_spring(canvas, prop, time);
  // Has to come before the common shadow, because the legendary altar draws a larger one of its
  // own.
  if (prop.legend) return draw_legend_altar(canvas, prop, time);
  draw_prop_shadow(canvas, prop);
  if (prop.kind == PropKind::altar) return draw_altar(canvas, prop, time);
  // Whatever is left is taken for a chest, so trees and rocks must not be passed in.
  draw_chest(canvas, prop, time, tier, halloween);
}
