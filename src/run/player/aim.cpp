/*
 * Turns pad, finger and mouse input into one aiming direction. watch_aim gathers touch and mouse
 * events in run.aim; manual_aim combines them with the pad's right stick, in the order pad,
 * finger, mouse, and returns zero if none of them aims. With the setting off, watch_aim lets go of
 * the finger and manual_aim returns zero.
 */
#include "run/player/aim.h"

#include "engine/window.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/player/input_state.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/run.h"

namespace {

constexpr float STICK_RADIUS = 70, DEAD_ZONE = 14;  // units, of the finger's stick
constexpr float PAD_DEAD_ZONE = 0.35f;
constexpr float MOUSE_DEAD_ZONE = 18, MOUSE_SECONDS = 3;  // a resting mouse stops aiming

void drag(Aim& aim, Vec2 to) {
  Vec2 offset = to - aim.origin;
  // The stick's centre trails a finger that goes too far: at 100 units it moves 30 closer, so that
  // turning back takes effect sooner. Inside the dead zone the last direction stays.
  if (length(offset) > STICK_RADIUS) aim.origin = to - direction(offset) * STICK_RADIUS;
  if (length(offset) > DEAD_ZONE) aim.way = direction(offset);
}

}  // namespace

void watch_aim(Run& run, const Event& event) {
  Aim& aim = *run.aim;
  if (!saved().settings.manual_aim) return release_aim(run);
  switch (event.kind) {
    case EventKind::mouse_move:
      if (phase(run) != Phase::playing) break;  // it points at wares or cards
      aim.mouse = event.at;
      aim.mouse_t = run.run_time;
      break;
    case EventKind::touch_down:
      if (aim.finger >= 0 || event.at.x <= view().size().x / 2) break;
      aim.finger = event.finger;
      aim.origin = event.at;
      break;
    case EventKind::touch_move:
      if (event.finger == aim.finger) drag(aim, event.at);
      break;
    case EventKind::touch_up:
    case EventKind::touch_cancel:
      if (event.finger == aim.finger) release_aim(run);
      break;
    default:
      break;
  }
}

void release_aim(Run& run) {
  run.aim->finger = -1;
  run.aim->way = {};
}

Vec2 manual_aim(const Run& run) {
  const Aim& aim = *run.aim;
  if (!saved().settings.manual_aim) return {};
  if (int pad = players_pad(run); pad != NO_PAD)
    if (Vec2 right = run.input->pads[size_t(pad)].right; length(right) > PAD_DEAD_ZONE)
      return direction(right);
  // A held finger rules out the mouse, even while it is still in the dead zone and `way` is zero.
  if (aim.finger >= 0) return aim.way;
  // mouse_t starts at -99, so a mouse that hasn't moved doesn't aim at the start of a run either.
  if (run.run_time - aim.mouse_t >= MOUSE_SECONDS || has_touch()) return {};
  Vec2 offset = aim.mouse - on_screen(run, run.player->body.body());
  return length(offset) > MOUSE_DEAD_ZONE ? direction(offset) : Vec2{};
}

void draw_aim_mark(Canvas& canvas, const Run& run) {
  const Player& p = *run.player;
  if (!p.aims_by_hand || !can_act(run)) return;
  Vec2 way = from_angle(p.aim), across{-way.y, way.x};
  Vec2 from = p.body.at - Vec2{0, 14};
  canvas.line(from + way * 40, from + way * 64, 2, {1, 1, 1, 0.35f});
  canvas.triangle(from + way * 84, from + way * 64 + across * 8, from + way * 64 - across * 8,
                  {1, 0.95f, 0.5f, 0.85f});
}
