// Draws supplies, packs and crates, and adds their map marks.

#include <string>

#include "kit/colours.h"
#include "kit/language.h"
#include "run/camera.h"
#include "run/draw_order.h"
#include "run/events/map_events.h"
#include "run/events/supplies.h"
#include "run/run.h"
#include "stage/layers.h"
#include "stage/pixel_shapes.h"
#include "stage/world_picture.h"

namespace {

constexpr float HOP_SECONDS = 0.35f;   // of a small thing that appears
constexpr float BLINKING_SECONDS = 5;  // before it is gone

// The badge may be empty, and then none is drawn. `taken` is a template without a position, which
// glimpse_of fills in.
struct Pictures {
  PictureId closed, badge;
  Glimpse taken;
};

// Both ends count: frames("fx_x", 0, 3) finds fx_x0 to fx_x3 and stores them from index 0, so a
// range must fit into the glimpse's frames.
Glimpse frames(const std::string& name, int from, int to) {
  Glimpse all{.count = to - from + 1, .duration = 0.4f, .rise = 16};
  for (int i = from; i <= to; ++i)
    all.frames[size_t(i - from)] = find_picture(name + std::to_string(i));
  return all;
}

// The opened picture has the same name with "_o" added, such as "pack_o".
Pictures box(const std::string& name, const char* badge) {
  return {find_picture(name), find_picture(badge), {.frames = {find_picture(name + "_o")}}};
}

const Pictures& pictures_of(const Supply& one) {
  static const Pictures POUCH{find_picture("pouch"), {}, frames("fx_c", 1, 5)},
      PRISM{find_picture("xp"), {}, frames("fx_x", 0, 3)},
      ELIXIR{find_picture("potion"), {}, frames("fx_p", 0, 3)};
  // Indexed by grade without a check, so a pack must have grade 0 or 1 and a crate 0 to 3.
  static const Pictures PACKS[] = {box("pack", "i_q"), box("packr", "i_qr")},
                        CRATES[] = {box("sup_med", "i_ex"), box("sup_res", "i_ex"),
                                    box("sup_rare", "i_exr"), box("sup_gold", "i_exr")};
  switch (one.kind) {
    case SupplyKind::pouch:
      return POUCH;
    case SupplyKind::prism:
      return PRISM;
    case SupplyKind::elixir:
      return ELIXIR;
    case SupplyKind::pack:
      return PACKS[one.grade];
    default:
      return CRATES[one.grade];
  }
}

float height(const Supply& one) {
  constexpr float SKY_HEIGHT = 520, HOP_HEIGHT = 26;
  if (one.kind == SupplyKind::crate) {
    // Falls evenly from 1 to 0, so half-way through the fall the crate is 260 up. The limit keeps
    // it on the ground afterwards.
    float left = std::max(0.f, 1 - one.age / CRATE_FALL_SECONDS);
    return SKY_HEIGHT * left;
  }
  // Half a sine wave: it leaves the ground, peaks at 26 after 0.175 seconds and lands again.
  // Afterwards the thing floats between 2 and 6.
  if (one.age < HOP_SECONDS) return HOP_HEIGHT * std::sin(PI * one.age / HOP_SECONDS);
  return 4 + 2 * std::sin(3 * one.age);
}

// A ring in its colour, with the remaining time in white.
void draw_time(Canvas& canvas, const Supply& crate) {
  Vec2 middle = crate.at - Vec2{0, 20};
  Colour colour = CRATE_ROWS[crate.grade].colour;
  canvas.ring(middle, 40 + 3 * std::sin(5 * crate.age), 3, colour.alpha(0.5f));
  // Starts at the top and covers the share of time left: with half of it the arc ends at the
  // bottom. The limit stops it at a full circle.
  canvas.arc(middle, 48, -PI / 2, -PI / 2 + TAU * std::min(1.f, crate.left / CRATE_STAY_SECONDS), 4,
             {});
}

void draw_supply(Canvas& canvas, const Supply& one) {
  const Pictures& pictures = pictures_of(one);
  const bool crate = one.kind == SupplyKind::crate;
  const float up = height(one), seen = std::min(1.f, one.age / 0.15f);
  // The shadow shrinks with height, down to 0.4 of its size at 400 or more; a crate 200 up has one
  // of 18.2 instead of 26.
  draw_shadow(canvas, one.at, (crate ? 26 : 15) * (1 - 0.6f * std::min(1.f, up / 400)), seen);
  if (crate && one.age > CRATE_FALL_SECONDS) draw_time(canvas, one);
  // In the last five seconds it is dim for 0.1 of every 0.3 seconds.
  bool blinks = one.left < BLINKING_SECONDS && std::fmod(one.left, 0.3f) < 0.1f;
  // The result serves as the height of the picture, above which the badge is placed.
  float high = draw_world_picture(canvas, pictures.closed, one.at - Vec2{0, up},
                                  Colour().alpha(blinks ? 0.35f : seen), STANDS, FIND_SCALE);
  // Floating never goes above 6, so the badge stays; it is hidden high in a hop or a fall.
  // Doubling `up` makes it sway more than the box.
  if (pictures.badge && up < 10)
    draw_world_picture(canvas, pictures.badge, one.at - Vec2{0, high + 8 + 2 * up}, {}, STANDS,
                       FIND_SCALE);
}

const Icon& sign_of(const Supply& one) {
  constexpr EnumArray<SupplyKind, const char*, 5> SIGNS =
      by_id<SupplyKind, const char*>({{SupplyKind::pouch, "ball"},
                                      {SupplyKind::prism, "reachprism"},
                                      {SupplyKind::elixir, "berry"},
                                      {SupplyKind::pack, "bag"},
                                      {SupplyKind::crate, "chest"}});
  return icon(SIGNS[one.kind]);
}

}  // namespace

void draw_supplies(Canvas& canvas, const Run& run) {
  // Tested against the place on the ground, even for a crate that is still in the sky.
  Rect seen = in_sight(run).grown(60);
  for (const Supply& one : run.map_events->supplies->all) {
    if (!seen.has(one.at)) continue;
    canvas.place({ORDER_WORLD, LAYER_WORLD, one.at.y});
    draw_supply(canvas, one);
  }
}

void mark_supplies(const Run& run, std::vector<Mark>& marks) {
  for (const Supply& one : run.map_events->supplies->all) {
    // Enough for small things; a crate replaces the colour and adds its reach, its countdown and
    // an arrow.
    Mark mark{.at = one.at, .colour = GOLD, .sign = &sign_of(one), .pulses = true};
    if (one.kind == SupplyKind::crate) {
      const CrateRow& row = CRATE_ROWS[one.grade];
      mark.reach = Mark::edge;
      mark.colour = row.colour;
      mark.text =
          fill(t("%s  %ds"), t(row.name), std::ceil(std::min(one.left, CRATE_STAY_SECONDS)));
      mark.arrow = 84;
    }
    marks.push_back(mark);
  }
}

// An unopened crate is lifted back into the sky.
Glimpse glimpse_of(const Supply& one, bool taken) {
  // A copy, because the tables in pictures_of are shared by all supplies.
  Glimpse glimpse = pictures_of(one).taken;
  // Something not taken shows its closed picture for half a second in place of the opening frames.
  if (!taken) glimpse = {.frames = {pictures_of(one).closed}, .duration = 0.5f, .rise = 0};
  if (!taken && one.kind == SupplyKind::crate) glimpse.rise = 400;
  glimpse.at = one.at;
  return glimpse;
}
