/*
 * Records held keys and gamepad input, from which it derives the player's walking direction and
 * which gamepad belongs to whom. Events enter through track_input; begin_input and a regained
 * focus also replay what is already held, so that a key pressed elsewhere counts. Besides that, it
 * remembers the last press made during a choice, in the shop or in the pause. update_input ages
 * that press, and repeats_answer compares a new one with it to recognise a double press.
 */
#include "run/player/input_state.h"

#include <SDL_gamecontroller.h>

#include <optional>
#include <utility>

#include "engine/held_input.h"
#include "engine/ui/ui.h"
#include "engine/window.h"
#include "kit/actions.h"
#include "kit/input_device.h"
#include "run/player/aim.h"
#include "run/run.h"
#include "run/stick.h"

namespace {

constexpr float PAD_DEAD_ZONE = 0.2f, TOUCH_DEAD_ZONE = 0.15f;
constexpr float MIN_INPUT = 0.05f;  // less is ignored

struct Direction {
  Action action;
  Vec2 way;
};
constexpr Direction DIRECTIONS[] = {{Action::left, {-1, 0}},
                                    {Action::right, {1, 0}},
                                    {Action::up, {0, -1}},
                                    {Action::down, {0, 1}}};

void hold(std::vector<HeldDirection>& held, const Event& event, int key, bool down) {
  // An event for a key that is held already replaces its entries, so replaying held input does no
  // harm.
  std::erase_if(held, [&](const HeldDirection& old) { return old.key == key; });
  for (const Direction& row : DIRECTIONS)
    if (down && means(event, row.action)) held.push_back({key, row.way});
}

// Combines several inputs; equal directions don't add up.
class Pull {
 public:
  void add(Vec2 way) {
    // Per axis only the strongest input each way counts: a stick at 0.4 and a key to the right
    // give 1, not 1.4.
    least_ = {std::min(least_.x, way.x), std::min(least_.y, way.y)};
    most_ = {std::max(most_.x, way.x), std::max(most_.y, way.y)};
  }
  void add(const std::vector<HeldDirection>& held) {
    for (const HeldDirection& one : held) add(one.way);
  }
  Vec2 sum() const { return least_ + most_; }

 private:
  Vec2 least_, most_;
};

void move_stick(InputState::Pad& pad, const Event& event) {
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

// The first connected one, apart from this.
int next_pad(const InputState& input, int apart_from) {
  for (int i = 0; i < int(input.pads.size()); ++i)
    if (i != apart_from && input.pads[size_t(i)].connected) return i;
  return NO_PAD;
}

// A gamepad that connects alone is the player's, so no second one is remembered. If another is
// there and no second one is known, this becomes the second. With 0 and then 1 connected,
// second_pad is 1; if 0 drops out and returns, it is still 1 and the roles don't swap.
void connect_pad(InputState& input, int pad) {
  const int other = next_pad(input, pad);
  if (other == NO_PAD)
    input.second_pad = NO_PAD;
  else if (input.second_pad == NO_PAD)
    input.second_pad = pad;
  input.pads[size_t(pad)].connected = true;
}

void watch_pad(InputState& input, const Event& event) {
  if (event.pad < 0 || event.pad >= int(input.pads.size())) return;
  InputState::Pad& pad = input.pads[size_t(event.pad)];
  if (event.kind == EventKind::pad_removed) {
    // second_pad is left as it is, which keeps the partner's place for a gamepad that returns.
    pad = {};
    return;
  }
  // Only on a real connection: otherwise, while the first gamepad is lost, the next event of the
  // second would find it alone and clear second_pad.
  if (!pad.connected) connect_pad(input, event.pad);
  if (event.kind == EventKind::pad_axis)
    move_stick(pad, event);
  else if (event.kind != EventKind::pad_added)
    hold(pad.arrows, event, event.button, event.kind == EventKind::pad_down);
}

void watch_controls(InputState& input, const Event& event) {
  switch (event.kind) {
    case EventKind::key_down:
    case EventKind::key_up:
      return hold(input.keys, event, event.key, event.kind == EventKind::key_down);
    case EventKind::pad_added:
    case EventKind::pad_removed:
    case EventKind::pad_down:
    case EventKind::pad_up:
    case EventKind::pad_axis:
      return watch_pad(input, event);
    default:
      return;
  }
}

// Events went elsewhere before the run began and while another screen was on top.
void catch_up(InputState& input) {
  // This goes around track_input, so held input is never taken for an answer.
  for (const Event& event : held_input()) watch_controls(input, event);
}

Vec2 at_most_one(Vec2 way) {
  return length2(way) > 1 ? direction(way) : way;
}

}  // namespace

void begin_input(Run& run) {
  // Connected in the order of their index, so with 1 and 4 present, 4 becomes the second. This
  // comes before the held input, whose events would otherwise decide the order.
  for (int i = 0; i < int(run.input->pads.size()); ++i)
    if (has_pad(i)) connect_pad(*run.input, i);
  catch_up(*run.input);
}

void track_input(Run& run, const Event& event) {
  note_input_device(event);
  const Phase now = phase(run);
  // The phase is read when the event arrives, so this has to run before the same press closes the
  // screen.
  if (is_any_press(event) &&
      (now == Phase::choosing || now == Phase::shopping || now == Phase::paused)) {
    run.input->answer = event;
    run.input->answer_t = 0;
  }
  switch (event.kind) {
    case EventKind::focus_lost:
    case EventKind::covered:
    case EventKind::background:
      return release_input(run);
    case EventKind::focus_gained:
      // Whatever was released while the focus was away must go first; then only what is really
      // held comes back.
      release_input(run);
      return catch_up(*run.input);
    default:
      watch_controls(*run.input, event);
  }
}

void release_input(Run& run) {
  run.input->keys.clear();
  for (InputState::Pad& pad : run.input->pads) {
    bool connected = pad.connected;
    pad = {};
    // The connection survives, so the next event doesn't run connect_pad and reassign the
    // gamepads.
    pad.connected = connected;
  }
  release_stick(run);
  release_aim(run);
}

void update_input(Run& run, float dt) {
  run.input->answer_t += dt;
}

bool repeats_answer(const Run& run, const Event& event) {
  constexpr float SAME_PLACE = 48;  // units
  const Event& answer = run.input->answer;
  // Every part must match. A second click 30 units away is a repeat, one 60 units away isn't.
  // Before the first answer, answer_t is infinite, so nothing repeats it.
  return run.input->answer_t < Ui::DOUBLE_TAP_SECONDS && is_any_press(event) &&
         !asks_for(event, Action::pause) &&  // harmless, and may be urgent
         event.kind == answer.kind && event.key == answer.key && event.button == answer.button &&
         event.pad == answer.pad && distance(event.at, answer.at) < SAME_PLACE;
}

Vec2 walking_input(const Run& run) {
  const InputState& input = *run.input;
  int partners = partners_pad(run);
  Pull pull;
  pull.add(input.keys);
  for (int i = 0; i < int(input.pads.size()); ++i) {
    // Without a partner this skips none, and every gamepad steers the player.
    if (i == partners) continue;
    const InputState::Pad& pad = input.pads[size_t(i)];
    pull.add(pad.arrows);
    pull.add(without_dead_zone(pad.left, PAD_DEAD_ZONE));
  }
  Vec2 way = pull.sum();
  if (way == Vec2{} && length(run.stick->axis) > TOUCH_DEAD_ZONE) way = run.stick->axis;
  return length(way) > MIN_INPUT ? at_most_one(way) : Vec2{};
}

int players_pad(const Run& run) {
  // If the partner has no gamepad, NO_PAD matches no index and the first connected one is
  // returned.
  return next_pad(*run.input, partners_pad(run));
}

int partners_pad(const Run& run) {
  const int second = run.input->second_pad;
  // While the second gamepad is disconnected the partner has none, though second_pad still
  // remembers it.
  const bool steers = run.partner && second != NO_PAD && run.input->pads[size_t(second)].connected;
  return steers ? second : NO_PAD;
}

Vec2 without_dead_zone(Vec2 stick, float dead_zone) {
  float far = length(stick);
  if (far <= dead_zone) return {};
  // The min matters for sticks that reach beyond a length of 1 in their corners.
  return direction(stick) * std::min(1.f, (far - dead_zone) / (1 - dead_zone));
}
