/*
 * Shows at most one wordless lesson at a time, chosen anew at each call from the state of the run.
 * draw_lessons asks in order of priority: walking, for newcomers; then switching moves; then,
 * again for newcomers, the table of LESSONS, where the first entry that isn't learned and finds a
 * target wins. Nothing here records progress: it reads counters such as walked, switch_count and
 * lesson_t from the HUD, which have to be updated before they can end a lesson.
 */
#include "run/hud/lessons.h"

#include "kit/actions.h"
#include "kit/colours.h"
#include "kit/icons.h"
#include "kit/input_device.h"
#include "progress/save.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/hud/arrow.h"
#include "run/hud/hud.h"
#include "run/hud/panel.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/stick.h"
#include "run/world/pickups.h"

namespace {

constexpr int NEWCOMER_RUNS = 2;
// World pixels.
constexpr float LEARNED_DISTANCE = 150;  // to walk until the lesson counts as learned
constexpr float DANGER_DISTANCE = 110, SIGHT_DISTANCE = 360;

// Keeps the closest point seen so far. `far` starts as the search radius and shrinks with each
// hit, so something exactly at the radius isn't found, and of two equally close the first stays.
struct Nearest {
  Vec2 from;
  float far;
  std::optional<Vec2> at = {};

  void look(Vec2 foot, float height) {
    if (distance(foot, from) >= far) return;
    far = distance(foot, from);
    // Distances count from the foot, but the arrow points above the head, so the result is raised.
    at = foot - Vec2{0, height};
  }
};

std::optional<Vec2> nearest_enemy(const Run& run, float within) {
  Nearest nearest{run.player->body.at, within};
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (enemy.appear_t <= 0) nearest.look(enemy.body.at, enemy.body.body_height + 12);
  });
  return nearest.at;
}

std::optional<Vec2> nearest_pickup(const Run& run, PickupKind from, PickupKind to) {
  Nearest nearest{run.player->body.at, SIGHT_DISTANCE};
  run.pickups->all.each([&](const Pickup& one) {
    // A range of kinds, both ends included, so it depends on the order in which PickupKind lists
    // them.
    if (one.kind >= from && one.kind <= to) nearest.look(one.at, 24);
  });
  return nearest.at;
}

// One lesson of the tutorial. The first that isn't learned yet and applies at the moment is shown.
struct Lesson {
  const char* sign;
  Colour colour;
  bool (*is_learned)(const Run& run);
  std::optional<Vec2> (*about)(const Run& run);
};
// The heart's condition is a state, not a deed: it hides above 60 percent of health and can come
// back below that.
constexpr Lesson LESSONS[] = {
    {"trap", Colour(0xff5a66), [](const Run& run) { return run.hud->hit_count > 0; },
     [](const Run& run) { return nearest_enemy(run, DANGER_DISTANCE); }},
    {"up", SKY, [](const Run& run) { return run.player->level > 1; },
     [](const Run& run) { return nearest_pickup(run, PickupKind::xp, PickupKind::big_xp); }},
    {"fist", GOLD, [](const Run& run) { return times(run, Deed::creature_felled) > 0; },
     [](const Run& run) { return nearest_enemy(run, SIGHT_DISTANCE); }},
    {"heart", GREEN, [](const Run& run) { return run.player->health.share() > 0.6; },
     [](const Run& run) { return nearest_pickup(run, PickupKind::heal, PickupKind::heal); }},
};

void draw_key(Canvas& canvas, Vec2 middle, bool down) {
  constexpr float KEY_SIZE = 34;
  draw_panel(canvas, {middle.x - KEY_SIZE / 2, middle.y - KEY_SIZE / 2, KEY_SIZE, KEY_SIZE},
             down ? PANEL_GOLD : PANEL_GREY, 2, 8);
}

void draw_arrow_keys(Canvas& canvas, Vec2 middle, int lit) {
  constexpr float KEY_DISTANCE = 38;
  for (int i = 0; i < 4; ++i) {
    float way = PI / 2 * float(i);
    Vec2 at = middle + from_angle(way) * KEY_DISTANCE;
    // The first three keys, right, down and left, share a row; the fourth keeps its offset and
    // sits above them, as on a keyboard.
    if (i != 3) at.y = middle.y;
    bool down = i == lit;
    if (down) at.y += 3;
    draw_key(canvas, at, down);
    draw_arrow(canvas, at, way, down ? GOLD : Colour());
  }
}

// Shows the four directions, one after the other.
void show_walking(Canvas& canvas, const Run& run, const HudLayout& layout) {
  // A direction lasts 0.8 seconds. The stick gets there in the first half and rests for the other:
  // at 1 second, way is 1 and part is 0.5.
  int way = int(run.hud->time * 1.25f) % 4;
  Vec2 below = layout.size / 2 + Vec2{0, 120};
  if (input_device() == InputDevice::keys) return draw_arrow_keys(canvas, below, way);
  float part = std::min(1.f, std::fmod(run.hud->time * 1.25f, 1.f) * 2);
  bool finger = input_device() == InputDevice::touch;
  Vec2 at = finger ? place_of_stick() / layout.scale : below;
  draw_stick_at(canvas, run, at, from_angle(PI / 2 * float(way)) * smooth(part));
}

bool has_walked(const Run& run) {
  return run.hud->walked >= LEARNED_DISTANCE ||
         (input_device() == InputDevice::touch && run.stick->used);
}

// The next slot that attacks; the active one if there is no other.
int next_attack(const Run& run) {
  const int count = int(run.slots->all.size());
  int slot = run.slots->active;
  // Tries the active slot last, so the loop ends after one round. With 4 slots, 2 active and
  // otherwise slot 1 alone attacking, it tries 3, 0 and 1. There must be at least one slot,
  // because of the modulo.
  do slot = (slot + 1) % count;
  while (slot != run.slots->active && !attacks(run, slot));
  return slot;
}

// Shows how to switch moves: a finger taps another slot or its key is pressed, and the golden frame
// jumps there.
void show_switching(Canvas& canvas, const Run& run, const HudLayout& layout) {
  constexpr float LOOP_SECONDS = 1.5f, PRESS_START = 0.5f, PRESS_END = 1.1f;
  constexpr float HAND_DISTANCE = 18;  // units
  const int next = next_attack(run);
  const Rect slot = layout.place_of_slot(next);
  const float t = std::fmod(run.hud->moves.since, LOOP_SECONDS);
  const bool down = t > PRESS_START && t < PRESS_END;
  canvas.place({ORDER_BUTTONS});
  if (down) {
    const Rect active = layout.place_of_slot(run.slots->active);
    canvas.box(canvas.snap(active.moved({0, -8}).grown(6)), OUTLINE.alpha(0.6f));
    canvas.frame(slot.grown(4), 4, GOLD);
    const float part = (t - PRESS_START) / (PRESS_END - PRESS_START);
    canvas.ring({slot.centre().x, slot.y + 6}, slot.h * (0.1f + 0.2f * part), 4,
                Colour().alpha(1 - part));
  }
  const Vec2 key{slot.centre().x, slot.y - (down ? 1.f : 4.f)};
  if (input_device() == InputDevice::touch) {
    // The hand comes from above, where it hides no names.
    const Vec2 hand{14, -32};  // from the tip of its finger to its middle
    const float press = t < PRESS_START ? PRESS_START : PRESS_END;
    // The distance falls from 18 units at t = 0 to none at 0.5, stays there during the press, and
    // rises again after 1.1 to 14.4 at the end of the loop.
    float away = down ? 0 : HAND_DISTANCE * std::min(1.f, std::abs(t - press) / PRESS_START);
    canvas.push();
    canvas.move(Vec2{slot.centre().x, slot.y + 6} + hand + Vec2{away / 2, -away});
    canvas.scale({1, -1});
    draw_icon(canvas, icon("hand"), {}, 64);
    canvas.pop();
  } else if (input_device() == InputDevice::pad) {
    canvas.picture(picture_of(Action(int(Action::slot1) + next)), {key.x - 16, key.y - 16, 32, 32});
  } else {
    draw_key(canvas, key, down);
    canvas.line_in({.size = 22, .align = Align::centre}, {key.x - 17, key.y - 17, 34, 34},
                   fill("%d", next + 1));
  }
  canvas.place({ORDER_HUD});
}

bool is_lesson_time(float since) {
  constexpr float LESSON_INTERVAL = 25, LESSON_SECONDS = 6;
  // True for the first 6 of every 25 seconds. A caller can subtract a delay: with a stall of 12, a
  // creature felled 14 seconds ago gives 2 and shows the hint, 18 gives 6 and hides it, 37 starts
  // it again.
  return since >= 0 && std::fmod(since, LESSON_INTERVAL) < LESSON_SECONDS;
}

bool is_newcomer() {
  return saved().stats[Stat::runs] < NEWCOMER_RUNS;
}

}  // namespace

// Shown twice when there is a choice, and twice when it would help.
bool teaches_to_switch(const Run& run) {
  constexpr int LEARNED_SWITCHES = 2;
  // Without a kill, which means that one move is too weak, except against a boss.
  constexpr float STALL_SECONDS = 12, DEFENCELESS_SECONDS = 3;
  constexpr float CHOICE_LESSON_SECONDS = 12, MAX_LESSON_SECONDS = 24;
  const Hud& hud = *run.hud;
  // The count is tested first, because next_attack divides by it. If that returns the active slot,
  // no other one attacks.
  if (run.slots->all.size() < 2 || hud.switch_count >= LEARNED_SWITCHES || is_slot_locked(run) ||
      boss_alive(run) || next_attack(run) == run.slots->active)
    return false;
  if (hud.lesson_t >= MAX_LESSON_SECONDS || (is_newcomer() && !has_walked(run))) return false;
  const float stall = attacks(run, run.slots->active) ? STALL_SECONDS : DEFENCELESS_SECONDS;
  bool due =
      is_lesson_time(hud.felled.since - stall) ||
      (is_newcomer() && hud.lesson_t < CHOICE_LESSON_SECONDS && is_lesson_time(hud.moves.since));
  // Without an enemy in sight there is nothing to try the other move on. Looked up last, since it
  // visits the living enemies.
  return due && nearest_enemy(run, SIGHT_DISTANCE);
}

void draw_lessons(Canvas& canvas, const Run& run, const HudLayout& layout) {
  if (phase(run) != Phase::playing || !can_act(run)) return;
  if (is_newcomer() && !has_walked(run)) return show_walking(canvas, run, layout);
  if (teaches_to_switch(run)) return show_switching(canvas, run, layout);
  if (!is_newcomer()) return;
  for (const Lesson& lesson : LESSONS) {
    if (lesson.is_learned(run)) continue;
    std::optional<Vec2> about = lesson.about(run);
    // Doesn't apply now, so a later lesson gets its turn although this one stays unlearned.
    if (!about) continue;
    Vec2 tip = on_hud(layout, run, *about);
    draw_hopping_arrow(canvas, tip, run.hud->time, lesson.colour);
    return draw_icon(canvas, icon(lesson.sign), tip - Vec2{0, 52}, 32);
  }
}
