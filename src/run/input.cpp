#include "run/input.h"

#include <SDL_gamecontroller.h>
#include <SDL_keycode.h>
#include <SDL_scancode.h>

#include "kit/pads.h"
#include "run/aim.h"
#include "run/camera.h"
#include "run/ending.h"
#include "run/hands.h"
#include "run/hud/stick.h"
#include "run/hud/team_button.h"
#include "run/record.h"
#include "run/run.h"
#include "run/slots.h"
#include "run/team.h"

namespace {

enum class Wish : uint8_t { nothing, any, touch, slot, turn, swap, pause, cancel };
struct Asked {
  Wish wish = Wish::nothing;
  int number = 0;  // of the slot, or how many slots further
};

struct Key {
  int key;
  Asked asks;
};
// The left hand presses these while it walks. They go by their place, as walking does: in France
// the letter Q walks to the left, and there are no digits in the row of digits.
constexpr Key BY_PLACE[] = {
    {SDL_SCANCODE_1, {Wish::slot, 0}},  {SDL_SCANCODE_2, {Wish::slot, 1}},
    {SDL_SCANCODE_3, {Wish::slot, 2}},  {SDL_SCANCODE_4, {Wish::slot, 3}},
    {SDL_SCANCODE_5, {Wish::slot, 4}},  {SDL_SCANCODE_6, {Wish::slot, 5}},
    {SDL_SCANCODE_Q, {Wish::turn, -1}}, {SDL_SCANCODE_E, {Wish::turn, 1}},
    {SDL_SCANCODE_TAB, {Wish::swap}},
};
constexpr Key BY_LETTER[] = {{SDLK_ESCAPE, {Wish::pause}},
                             {SDLK_p, {Wish::pause}},
                             {SDLK_BACKSPACE, {Wish::cancel}},
                             {SDLK_x, {Wish::cancel}}};

Asked asked_by_key(const Event& event) {
  for (const Key& row : BY_PLACE)
    if (row.key == event.key) return row.asks;
  for (const Key& row : BY_LETTER)
    if (row.key == event.letter) return row.asks;
  return {Wish::any};
}

Asked asked_by_button(int button) {
  std::optional<PadAction> action = action_of(button);
  if (!action) return {button == SDL_CONTROLLER_BUTTON_BACK ? Wish::pause : Wish::any};
  if (*action >= PadAction::slot1) return {Wish::slot, int(*action) - int(PadAction::slot1)};
  switch (*action) {
    case PadAction::prev:
      return {Wish::turn, -1};
    case PadAction::next:
      return {Wish::turn, 1};
    case PadAction::swap:
      return {Wish::swap};
    case PadAction::pause:
      return {Wish::pause};
    case PadAction::cancel:
      return {Wish::cancel};
    default:
      return {Wish::any};
  }
}

Asked asked_by(const Event& event) {
  if (is_press(event)) return {Wish::touch};
  if (event.kind == EventKind::back) return {Wish::pause};
  if (event.kind == EventKind::key_down && !event.repeat) return asked_by_key(event);
  if (event.kind == EventKind::pad_down) return asked_by_button(event.button);
  return {};
}

void obey(Run& run, Asked asked) {
  int slots = int(run.slots->all.size());
  switch (asked.wish) {
    case Wish::pause:
      run.paused = true;
      break;
    case Wish::slot:
      set_active(run, asked.number);
      break;
    case Wish::turn:
      set_active(run, (run.slots->active + asked.number + slots) % slots);
      break;
    case Wish::swap:
      if (run.team) swap_team(run, team_next(run));
      break;
    default:
      break;
  }
}

bool answer(Run& run, Asked asked) {
  if (asked.wish == Wish::nothing) return false;
  switch (phase(run)) {
    case Phase::playing:
      obey(run, asked);
      break;
    case Phase::paused:
      if (asked.wish == Wish::pause || asked.wish == Wish::cancel || asked.wish == Wish::touch)
        run.paused = false;
      break;
    case Phase::choosing:
    case Phase::cinematic:
      break;
    case Phase::dead:
      if (may_leave(run) && asked.wish != Wish::turn && asked.wish != Wish::swap) leave(run);
      break;
  }
  return true;
}

void heed_system(Run& run, const Event& event) {
  switch (event.kind) {
    case EventKind::background:
      store_result(run);
      [[fallthrough]];
    case EventKind::focus_lost:
      run.paused = true;
      break;
    case EventKind::foreground:
      forget_stored_run();
      break;
    case EventKind::quit:
      finish_run(run);
      break;
    default:
      break;
  }
}

}  // namespace

bool take_event(Run& run, const Event& event) {
  heed_system(run, event);
  watch_hands(run, event);
  if (take_team_button(run, event)) return true;
  watch_stick(run, event);
  watch_aim(run, event);
  return take_zoom(run, event) || answer(run, asked_by(event));
}
