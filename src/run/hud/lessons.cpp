#include "run/hud/lessons.h"

#include "kit/actions.h"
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
#include "run/slots.h"
#include "run/world/pickups.h"

namespace {

constexpr int NEWCOMER = 2;    // runs
constexpr float WALKED = 150;  // world pixels after which nobody needs to be told how
constexpr float CLOSE = 110;   // at which a creature is about to hurt
constexpr float IN_SIGHT = 360;
constexpr Colour GOLD{0xffd23f};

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
    {"fist", GOLD, [](const Run& run) { return times(run, Deed::creature_felled) > 0; },
     [](const Run& run) { return nearest_enemy(run, IN_SIGHT); }},
    {"heart", Colour(0x5fe08a), [](const Run& run) { return run.player->health.share() > 0.6; },
     [](const Run& run) { return nearest_pickup(run, PickupKind::heal, PickupKind::heal); }},
};

void draw_key(Canvas& canvas, Vec2 middle, bool down) {
  constexpr float KEY = 34;
  draw_panel(canvas, {middle.x - KEY / 2, middle.y - KEY / 2, KEY, KEY},
             down ? PANEL_GOLD : PANEL_GREY, 2, 8);
}

void draw_arrow_keys(Canvas& canvas, Vec2 middle, int lit) {
  constexpr float APART = 38;
  for (int i = 0; i < 4; ++i) {
    float way = PI / 2 * float(i);
    Vec2 at = middle + from_angle(way) * APART;
    if (i != 3) at.y = middle.y;
    bool down = i == lit;
    if (down) at.y += 3;
    draw_key(canvas, at, down);
    draw_arrow(canvas, at, way, down ? GOLD : Colour());
  }
}

// The four ways, one after another.
void show_walking(Canvas& canvas, const Run& run, const HudLayout& layout) {
  int way = int(run.hud->time * 1.25f) % 4;
  Vec2 below = layout.size / 2 + Vec2{0, 120};
  if (run.hands->last == Tool::keys) return draw_arrow_keys(canvas, below, way);
  float part = std::min(1.f, std::fmod(run.hud->time * 1.25f, 1.f) * 2);
  bool finger = run.hands->last == Tool::finger;
  Vec2 at = finger ? place_of_stick(run) / layout.scale : below;
  draw_stick_at(canvas, run, at, from_angle(PI / 2 * float(way)) * smooth(part));
}

bool has_walked(const Run& run) {
  return run.hud->walked >= WALKED || (run.hands->last == Tool::finger && run.stick->found);
}

// While one move rests another could strike: an arrow leads to it, with what has to be pressed.
void show_switching(Canvas& canvas, const Run& run, const HudLayout& layout) {
  int next = (run.slots->active + 1) % int(run.slots->all.size());
  Rect slot = layout.place_of_slot(next);
  Vec2 tip{slot.x + slot.w / 2, slot.y - 8}, over = tip - Vec2{0, 56};
  draw_hopping_arrow(canvas, tip, run.hud->time, GOLD);
  if (run.hands->last == Tool::finger) {
    float part = std::fmod(run.hud->time, 1.f);
    canvas.ring(slot.centre(), slot.w * (0.3f + 0.5f * part), 4, Colour().alpha(1 - part));
  } else if (run.hands->last == Tool::pad) {
    canvas.picture(picture_of(Action::next), {over.x - 16, over.y - 16, 32, 32});
  } else {
    draw_key(canvas, over, true);
    canvas.line_in({.size = 22, .align = Align::centre}, {over.x - 17, over.y - 17, 34, 34},
                   fill("%d", next + 1));
  }
}

bool can_switch(const Run& run) {
  constexpr int KNOWS = 2;  // times that it was done
  return run.slots->all.size() > 1 && run.hud->switched < KNOWS && !is_slot_locked(run);
}

}  // namespace

void draw_lessons(Canvas& canvas, const Run& run, const HudLayout& layout) {
  if (saved().stats[Stat::runs] >= NEWCOMER || phase(run) != Phase::playing) return;
  if (!has_walked(run)) return show_walking(canvas, run, layout);
  if (can_switch(run) && nearest_enemy(run, IN_SIGHT)) return show_switching(canvas, run, layout);
  for (const Lesson& lesson : LESSONS) {
    if (lesson.is_learned(run)) continue;
    std::optional<Vec2> about = lesson.about(run);
    if (!about) continue;
    Vec2 tip = on_hud(layout, run, *about);
    draw_hopping_arrow(canvas, tip, run.hud->time, lesson.colour);
    return draw_icon(canvas, icon(lesson.sign), tip - Vec2{0, 52}, 32);
  }
}
