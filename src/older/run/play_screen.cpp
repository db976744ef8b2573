/*
 * Passes events to a run, steps it and draws it. An event first reaches the system handling and
 * the input tracking, then the cards, the slot bar and the stick, and last, if it is a press, the
 * part for the current state: ended, paused or in play. Pausing is a flag in scene_.run that these
 * parts set and clear, and leave_ is the way out to the menu.
 */
#include "older/run/play_screen.h"

#include <SDL_gamecontroller.h>

#include <algorithm>

#include "engine/window.h"
#include "kit/actions.h"
#include "older/run/draw.h"
#include "older/run/hud.h"
#include "run/player/input_state.h"
#include "run/player/player.h"
#include "run/player/slots.h"
#include "run/stick.h"

namespace older {

namespace {

constexpr HeldDirection DPAD[] = {{SDL_CONTROLLER_BUTTON_DPAD_LEFT, {-1, 0}},
                                  {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, {1, 0}},
                                  {SDL_CONTROLLER_BUTTON_DPAD_UP, {0, -1}},
                                  {SDL_CONTROLLER_BUTTON_DPAD_DOWN, {0, 1}}};

// Null if the event isn't a press of the D-pad.
const HeldDirection* pressed_on_dpad(const Event& event) {
  auto found = std::find_if(std::begin(DPAD), std::end(DPAD),
                            [&](const HeldDirection& one) { return one.key == event.button; });
  // The button is compared for other events too, so the kind has to be checked before a match
  // counts.
  return event.kind == EventKind::pad_down && found != std::end(DPAD) ? found : nullptr;
}

// The D-pad walks here; in the current game it chooses moves.
void watch_dpad(Run& run, const Event& event) {
  auto& pads = run.input->pads;
  const HeldDirection* pressed = pressed_on_dpad(event);
  // The number of the pad comes with the event and may lie outside the list, which would make the
  // access below invalid.
  if (pressed && event.pad >= 0 && event.pad < int(pads.size()))
    pads[size_t(event.pad)].arrows.push_back(*pressed);
}

}  // namespace

PlayScreen::PlayScreen(const Revision& revision, int species, uint64_t seed,
                       std::function<void()> leave)
    : scene_(revision, species, seed), leave_(std::move(leave)) {
  dress(revision);
  begin_input(scene_.run);
}

void PlayScreen::heed_system(const Event& event) {
  const bool over = has_ended(scene_.run);
  if (event.kind == EventKind::background || event.kind == EventKind::quit) store(scene_);
  // Open cards and an ended run don't get the pause on top, as they have their own way of waiting
  // for the player.
  if (event.kind == EventKind::background || event.kind == EventKind::focus_lost)
    scene_.run.paused = !over && !scene_.cards.open;
}

void PlayScreen::abandon() {
  // The result is settled while the scene is still in use; leave_ comes last because it brings
  // back the menu.
  settle(scene_);
  leave_();
}

// Cards take every press while they are open. The stick only looks on.
bool PlayScreen::take(const Event& event) {
  // These three see the event before anything can claim it, so the state of the input stays right
  // even while cards are open.
  heed_system(event);
  track_input(scene_.run, event);
  watch_dpad(scene_.run, event);
  if (!has_ended(scene_.run) && take_cards(scene_, event)) return true;
  if (take_slot_bar(scene_, event)) return true;
  watch_stick(scene_.run, event);
  return is_any_press(event) && take_press(event);
}

bool PlayScreen::take_press(const Event& event) {
  if (has_ended(scene_.run)) {
    const bool turns = asks_for(event, Action::prev) || asks_for(event, Action::next);
    // Presses before END_DELAY has passed are swallowed, so that a button still being hit in the
    // fight doesn't close the end screen. Action::prev and Action::next don't close it at any
    // time.
    if (scene_.death_t > END_DELAY && !turns) leave_();
    return true;
  }
  return scene_.run.paused ? take_in_pause(event) : take_in_play(event);
}

bool PlayScreen::take_in_pause(const Event& event) {
  const Vec2 screen = view().size();
  auto touches = [&](const Rect& r) { return is_press(event) && r.has(event.at); };
  // Resuming is tested first and wins if a press means both. Other presses are swallowed, so
  // nothing reaches the run while it is paused.
  if (asks_for(event, Action::pause) || asks_for(event, Action::confirm) ||
      touches(resume_button(screen)))
    scene_.run.paused = false;
  else if (asks_for(event, Action::cancel) || touches(abandon_button(screen)))
    abandon();
  return true;
}

bool PlayScreen::take_in_play(const Event& event) {
  if (asks_for(event, Action::pause) ||
      (is_press(event) && pause_button(view().size()).has(event.at)))
    scene_.run.paused = true;
  else if (!pressed_on_dpad(event))
    choose_slot(scene_.run, event);
  return true;
}

void PlayScreen::step(float dt) {
  // The namespace is needed, since a plain step would find the member function.
  older::step(scene_, dt);
}

void PlayScreen::draw(Canvas& canvas) const {
  draw_run(canvas, scene_);
}

}  // namespace older
