/*
 * Sends each event of a run down a fixed chain until one part takes it: shop, cards, descent, HUD,
 * zoom and last the actions of play. System events and the tracking of input come before the chain
 * and see every event. The order decides who wins when several could use the same event, and the
 * result tells the caller whether it was taken.
 */
#include "run/input.h"

#include "kit/actions.h"
#include "kit/input_device.h"
#include "run/camera.h"
#include "run/cards/cards.h"
#include "run/events/shop.h"
#include "run/hud/hud.h"
#include "run/judgment/judgment.h"
#include "run/player/aim.h"
#include "run/player/input_state.h"
#include "run/player/slots.h"
#include "run/player/team.h"
#include "run/powers/giant.h"
#include "run/results/record.h"
#include "run/run.h"
#include "run/stick.h"

namespace {

// No early exits, because one press can mean several actions.
void take_in_play(Run& run, const Event& event) {
  // Comes before all the returns, so pausing also works from the partner's pad, during a descent
  // and during a super move.
  if (asks_for(event, Action::pause)) run.paused = true;
  if (event.kind == EventKind::pad_down && event.pad == partners_pad(run)) return;
  if (is_descending(run)) return;
  // Has to stay above the test for a super move, because the giant form may join one.
  if (asks_for(event, Action::giant_form)) become_giant(run);
  if (is_super_running(run)) return;  // no input during super moves
  if (asks_for(event, Action::super_move)) use_super_move(run);
  if (asks_for(event, Action::confirm) || asks_for(event, Action::next)) act_on_prompt(run);
  if (asks_for(event, Action::swap) && run.team) swap_team(run, team_next(run));
  // Also gets presses that have already triggered something above.
  choose_slot(run, event);
}

bool take_press(Run& run, const Event& event) {
  if (!is_any_press(event)) return false;
  if (accepts_input(run)) take_in_play(run, event);
  // A press counts as taken even while the run accepts no input.
  return true;
}

// A gamepad that nobody uses may switch itself off.
bool interrupts(const Run& run, const Event& event) {
  return event.kind == EventKind::background || event.kind == EventKind::focus_lost ||
         (event.kind == EventKind::pad_removed &&
          (run.partner || input_device() == InputDevice::pad));
}

void handle_system_event(Run& run, const Event& event) {
  // A pause asked for by the player sets only paused; interrupted marks the ones that came from
  // outside.
  if (interrupts(run, event)) run.paused = run.interrupted = true;
  // The system may end an app in the background without another event, so the result is stored
  // now. Losing the focus only pauses.
  if (event.kind == EventKind::background || event.kind == EventKind::quit) store_result(run);
}

void watch_fingers(Run& run, const Event& event) {
  watch_stick(run, event);
  watch_aim(run, event);
}

}  // namespace

bool take_event(Run& run, const Event& event) {
  handle_system_event(run, event);
  track_input(run, event);
  // A finger that is down keeps its stick in the shop. What touches the shop gets none.
  if (event.kind != EventKind::touch_down) watch_fingers(run, event);
  if (take_shop(run, event) || take_cards(run, event) || take_in_descent(run, event)) return true;
  // A repeated answer skips the HUD, zoom and play, yet is reported as taken at the end.
  const bool repeats = repeats_answer(run, event);
  if (!repeats && take_hud(run, event)) return true;
  // A new touch gets here only if nothing above took it, so a finger on a button of the HUD moves
  // no stick.
  if (event.kind == EventKind::touch_down) watch_fingers(run, event);
  return repeats || take_zoom(run, event) || take_press(run, event);
}
