#include "run/hud/lessons.h"

#include "kit/icons.h"
#include "progress/save.h"
#include "run/deeds.h"
#include "run/enemies/enemy.h"
#include "run/hands.h"
#include "run/hud/arrow.h"
#include "run/hud/hud.h"
#include "run/hud/panel.h"
#include "run/hud/stick.h"
#include "run/player.h"
#include "run/run.h"
#include "run/world/pickups.h"

namespace {

constexpr int NEWCOMER = 2;    // runs
constexpr float WALKED = 150;  // world pixels after which nobody needs to be told how
constexpr float CLOSE = 110;   // at which a creature is about to hurt
constexpr float IN_SIGHT = 360;

struct Nearest {
  Vec2 from;
  float far;
  std::optional<Vec2> at = {};

  void look(Vec2 foot, float height) {
    if (distance(foot, from) >= far) return;
    far = distance(foot, from);
    at = foot - Vec2{0, height};
  }
};

std::optional<Vec2> nearest_enemy(const Run& run, float within) {
  Nearest nearest{run.player->body.at, within};
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.appears <= 0) nearest.look(enemy.body.at, enemy.body.body_height + 12);
  });
  return nearest.at;
}

std::optional<Vec2> nearest_pickup(const Run& run, PickupKind from, PickupKind to) {
  Nearest nearest{run.player->body.at, IN_SIGHT};
  run.pickups->all.each([&](const Pickup& one) {
    if (one.kind >= from && one.kind <= to) nearest.look(one.at, 24);
  });
  return nearest.at;
}

// The first one that is not yet learned and has something to show just now.
struct Lesson {
  const char* sign;
  Colour colour;
  bool (*is_learned)(const Run& run);
  std::optional<Vec2> (*about)(const Run& run);
};
constexpr Lesson LESSONS[] = {
    {"trap", Colour(0xff5a66), [](const Run& run) { return run.hud->hits > 0; },
     [](const Run& run) { return nearest_enemy(run, CLOSE); }},
    {"up", Colour(0x7fe0ff), [](const Run& run) { return run.player->level > 1; },
     [](const Run& run) { return nearest_pickup(run, PickupKind::xp, PickupKind::big_xp); }},
    {"fist", Colour(0xffd23f), [](const Run& run) { return times(run, Deed::creature_felled) > 0; },
     [](const Run& run) { return nearest_enemy(run, IN_SIGHT); }},
    {"heart", Colour(0x5fe08a), [](const Run& run) { return run.player->health.share() > 0.6; },
     [](const Run& run) { return nearest_pickup(run, PickupKind::heal, PickupKind::heal); }},
};

void draw_keys(Canvas& canvas, Vec2 middle, int lit) {
  constexpr float KEY = 34, APART = 38;
  for (int i = 0; i < 4; ++i) {
    float way = PI / 2 * float(i);
    Vec2 at = middle + from_angle(way) * APART;
    if (i != 3) at.y = middle.y;
    bool down = i == lit;
    Rect key{at.x - KEY / 2, at.y - KEY / 2 + (down ? 3.f : 0.f), KEY, KEY};
    draw_panel(canvas, key, down ? PANEL_GOLD : PANEL_GREY, 2, 8);
    draw_arrow(canvas, key.centre(), way, down ? Colour(0xffd23f) : Colour());
  }
}

// The four ways, one after another.
void show_walking(Canvas& canvas, const Run& run, const HudLayout& layout) {
  int way = int(run.hud->time * 1.25f) % 4;
  Vec2 below = layout.size / 2 + Vec2{0, 120};
  if (run.hands->last == Tool::keys) return draw_keys(canvas, below, way);
  float part = std::min(1.f, std::fmod(run.hud->time * 1.25f, 1.f) * 2);
  bool finger = run.hands->last == Tool::finger;
  Vec2 at = finger ? Vec2{layout.size.x * 0.2f, layout.size.y * 0.72f} : below;
  draw_stick_at(canvas, run, at, from_angle(PI / 2 * float(way)) * smooth(part));
}

}  // namespace

void draw_lessons(Canvas& canvas, const Run& run, const HudLayout& layout) {
  if (saved().stats[Stat::runs] >= NEWCOMER || phase(run) != Phase::playing) return;
  if (run.hud->walked < WALKED) return show_walking(canvas, run, layout);
  for (const Lesson& lesson : LESSONS) {
    if (lesson.is_learned(run)) continue;
    std::optional<Vec2> about = lesson.about(run);
    if (!about) continue;
    Vec2 tip = on_hud(layout, run, *about);
    draw_hopping_arrow(canvas, tip, run.hud->time, lesson.colour);
    return draw_icon(canvas, icon(lesson.sign), tip - Vec2{0, 52}, 32);
  }
}
