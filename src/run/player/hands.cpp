/*
 * Turns key, gamepad and touch input into one walking direction. watch_hands only records what is
 * held, and walking_wish combines that state whenever it is asked, so a direction lasts until its
 * release is seen. Changes of focus or visibility let go of everything, because a release may go
 * unseen meanwhile. In co-op the second connected gamepad is left out of the player's direction.
 */
#include "run/player/hands.h"

#include <SDL_gamecontroller.h>

#include <optional>
#include <utility>

#include "engine/ui/ui.h"
#include "engine/window.h"
#include "kit/actions.h"
#include "kit/input_device.h"
#include "run/player/aim.h"
#include "run/run.h"
#include "run/stick.h"

namespace {

constexpr float PAD_DEAD_ZONE = 0.2f, TOUCH_DEAD_ZONE = 0.15f;
constexpr float STANDS = 0.05f;  // smaller inputs are ignored

struct Way {
  Action action;
  Vec2 way;
};
constexpr Way WAYS[] = {{Action::left, {-1, 0}},
                        {Action::right, {1, 0}},
                        {Action::up, {0, -1}},
                        {Action::down, {0, 1}}};

void hold(std::vector<HeldWay>& held, const Event& event, int key, bool down) {
  // Removing the key's old entries first keeps a repeated key_down from piling up, and makes a
  // release simply the case where nothing is added again.
  std::erase_if(held, [&](const HeldWay& old) { return old.key == key; });
  for (const Way& row : WAYS)
    if (down && means(event, row.action)) held.push_back({key, row.way});
}

// Combines several inputs; equal directions don't add up.
class Pull {
 public:
  void add(Vec2 way) {
    // Both bounds start at zero. Left twice gives -1 + 0 = -1, no faster than once, while left and
    // right together give -1 + 1 = 0.
    least_ = {std::min(least_.x, way.x), std::min(least_.y, way.y)};
    most_ = {std::max(most_.x, way.x), std::max(most_.y, way.y)};
  }
  void add(const std::vector<HeldWay>& held) {
    for (const HeldWay& one : held) add(one.way);
  }
  Vec2 sum() const { return least_ + most_; }

 private:
  Vec2 least_, most_;
};

void move_stick(Hands::Pad& pad, const Event& event) {
  // For an axis event, button holds the number of the axis.
  switch (event.button) {
    case SDL_CONTROLLER_AXIS_LEFTX:
      pad.left.x = event.value;
      break;
    case SDL_CONTROLLER_AXIS_LEFTY:
      pad.left.y = event.value;
      break;
    case SDL_CONTROLLER_AXIS_RIGHTX:
      pad.right.x = event.value;
      break;
    case SDL_CONTROLLER_AXIS_RIGHTY:
      pad.right.y = event.value;
      break;
    default:
      break;
  }
}

void watch_pad(Hands& hands, const Event& event) {
  if (event.pad < 0 || event.pad >= int(hands.pads.size())) return;
  Hands::Pad& pad = hands.pads[size_t(event.pad)];
  if (event.kind == EventKind::pad_removed) {
    pad = {};
    return;
  }
  // Any event but a removal proves that the gamepad is there, even if pad_added was never seen.
  pad.here = true;
  if (event.kind == EventKind::pad_axis)
    move_stick(pad, event);
  else if (event.kind != EventKind::pad_added)
    hold(pad.arrows, event, event.button, event.kind == EventKind::pad_down);
}

int next_pad(const Hands& hands, int from) {
  for (int i = from; i < int(hands.pads.size()); ++i)
    if (hands.pads[size_t(i)].here) return i;
  return NO_PAD;
}

Vec2 at_most_one(Vec2 way) {
  // Two keys at once give (1, 1), which is about 1.41 long and would make diagonals faster.
  // Shorter inputs keep their length, so a stick can still walk slowly.
  return length2(way) > 1 ? direction(way) : way;
}

}  // namespace

void begin_hands(Run& run) {
  for (size_t i = 0; i < run.hands->pads.size(); ++i) run.hands->pads[i].here = has_pad(int(i));
}

void watch_hands(Run& run, const Event& event) {
  Hands& hands = *run.hands;
  note_input_device(event);
  switch (event.kind) {
    case EventKind::key_down:
    case EventKind::key_up:
      hold(hands.keys, event, event.key, event.kind == EventKind::key_down);
      break;
    case EventKind::pad_added:
    case EventKind::pad_removed:
    case EventKind::pad_down:
    case EventKind::pad_up:
    case EventKind::pad_axis:
      watch_pad(hands, event);
      break;
    case EventKind::focus_lost:
    case EventKind::focus_gained:
    case EventKind::covered:
    case EventKind::background:
      let_go(run);
      break;
    default:
      break;
  }
}

void let_go(Run& run) {
  run.hands->keys.clear();
  for (Hands::Pad& pad : run.hands->pads) {
    // Letting go doesn't disconnect: without this flag the gamepad would not count for
    // partners_pad until its next event.
    bool here = pad.here;
    pad = {};
    pad.here = here;
  }
  release_stick(run);
  release_aim(run);
}

Vec2 walking_wish(const Run& run) {
  const Hands& hands = *run.hands;
  int partners = partners_pad(run);
  Pull pull;
  pull.add(hands.keys);
  for (int i = 0; i < int(hands.pads.size()); ++i) {
    if (i == partners) continue;
    const Hands::Pad& pad = hands.pads[size_t(i)];
    pull.add(pad.arrows);
    pull.add(pushed(pad.left, PAD_DEAD_ZONE));
  }
  Vec2 way = pull.sum();
  // The touch stick counts only when keys and gamepads give nothing, including directions that
  // cancel out.
  if (way == Vec2{} && length(run.stick->axis) > TOUCH_DEAD_ZONE) way = run.stick->axis;
  return length(way) > STANDS ? at_most_one(way) : Vec2{};
}

int first_pad(const Hands& hands) {
  return next_pad(hands, 0);
}

int partners_pad(const Run& run) {
  int first = first_pad(*run.hands);
  return !run.partner || first == NO_PAD ? NO_PAD : next_pad(*run.hands, first + 1);
}

Vec2 pushed(Vec2 stick, float dead_zone) {
  float far = length(stick);
  if (far <= dead_zone) return {};
  // Rescaled so that the input begins at 0 at the edge of the dead zone instead of jumping: with a
  // zone of 0.2, a push of 0.6 gives 0.4 / 0.8 = 0.5.
  return direction(stick) * std::min(1.f, (far - dead_zone) / (1 - dead_zone));
}
