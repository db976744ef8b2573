/*
 * Runs the card selection of a run, from the moment an offer opens until the fight is back at
 * speed. `ask` puts an offer and its layout into `run.cards`, and a non-empty offer is what counts
 * as choosing. `take_cards` turns events into a moved highlight, a taken card or a pressed button;
 * the last two go through `clear_table`, which moves the offer to the leaving cards before any
 * effect runs. `update_cards` advances the timers that the other functions and the drawing read.
 */
#include "run/cards/cards.h"

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>

#include "kit/actions.h"
#include "kit/sounds.h"
#include "run/owed.h"
#include "run/player/input_state.h"
#include "run/run.h"

namespace {

constexpr float SLOW_SECONDS = 0.8f;  // until the fight is back at full speed
constexpr float STICK_RELEASED_BELOW = 0.3f, STICK_PUSHED_ABOVE = 0.6f;

// Clears the offer before the card takes effect, so that its effect can open a new one.
LeavingCards& clear_table(Run& run, int chosen) {
  Cards& cards = *run.cards;
  // The chosen index is -1 after a button. The returned reference points into `cards.leaving`, so
  // it holds only until that vector next changes, and card effects must not add to it.
  cards.leaving.push_back({std::exchange(cards.offer, {}), cards.layout, chosen});
  return cards.leaving.back();
}

void choose(Run& run, int i) {
  if (i < 0 || i >= int(run.cards->offer.cards.size())) return;
  LeavingCards& leaving = clear_table(run, i);
  const Card& card = leaving.offer.cards[size_t(i)];
  play(card.kind == CardKind::bond ? Sfx::select : Sfx::confirm);
  card.take(run);
  leaving.home = home_of(run, card);
  open_offer(run);
}

void press(Run& run, size_t button) {
  play(Sfx::select);
  clear_table(run, -1).offer.buttons[button].press(run);
  open_offer(run);
}

void press(Run& run, OfferAction action) {
  // This refers to the live offer, which `press` empties, so the loop has to end with the first
  // match. Without a matching button nothing happens.
  const auto& buttons = run.cards->offer.buttons;
  for (size_t i = 0; i < buttons.size(); ++i)
    if (buttons[i].action == action) return press(run, i);
}

void highlight(Cards& cards, int i) {
  int count = int(cards.offer.cards.size());
  // Wraps around at both ends: of three cards, -1 becomes (-1 + 3) % 3 = 2, and 3 becomes 0. Needs
  // at least one card, because `count` is the divisor.
  i = (i + count) % count;
  if (i == cards.selected) return;
  cards.selected = i;
  play(Sfx::hover);
}

void touch(Run& run, Vec2 at) {
  const CardLayout& layout = run.cards->layout;
  if (int button = layout.button_at(at); button >= 0) return press(run, size_t(button));
  choose(run, layout.card_at(at));
}

// One card for each push.
void push_stick(Cards& cards, const Event& event) {
  if (event.button != SDL_CONTROLLER_AXIS_LEFTX) return;
  bool& released = cards.stick_released[size_t(event.pad) % cards.stick_released.size()];
  float far = std::abs(event.value);
  if (far < STICK_RELEASED_BELOW) released = true;
  // The gap between both limits keeps a trembling stick from moving twice: 0.7 steps once, 0.5 and
  // then 0.8 do nothing, and only after a value below 0.3 does the next push count.
  if (far <= STICK_PUSHED_ABOVE || !std::exchange(released, false) || cards.wait > 0) return;
  highlight(cards, cards.selected + (event.value > 0 ? 1 : -1));
}

// A stick that is still pushed when presses begin to count was pushed for the fight.
void watch_sticks(Run& run) {
  Cards& cards = *run.cards;
  for (size_t i = 0; i < cards.stick_released.size(); ++i)
    cards.stick_released[i] = std::abs(run.input->pads[i].left.x) < STICK_RELEASED_BELOW;
}

// Shoulder buttons step through the cards, while the keys of the same actions take a card directly.
void handle_pad(Run& run, const Event& event) {
  Cards& cards = *run.cards;
  if (event.button == SDL_CONTROLLER_BUTTON_DPAD_LEFT || asks_for(event, Action::prev))
    highlight(cards, cards.selected - 1);
  else if (event.button == SDL_CONTROLLER_BUTTON_DPAD_RIGHT || asks_for(event, Action::next))
    highlight(cards, cards.selected + 1);
}

void handle_key(Run& run, const Event& event) {
  Cards& cards = *run.cards;
  for (int i = 0; i < int(cards.offer.cards.size()); ++i)
    if (event.key == SDL_SCANCODE_1 + i || event.key == SDL_SCANCODE_KP_1 + i)
      return choose(run, i);
  if (asks_for(event, Action::left)) highlight(cards, cards.selected - 1);
  if (asks_for(event, Action::right)) highlight(cards, cards.selected + 1);
  // Stays last, because taking the card can empty the offer, and `highlight` can't work without
  // cards.
  if (asks_for(event, Action::next)) choose(run, cards.selected);
}

void answer(Run& run, const Event& event) {
  if (is_press(event)) return touch(run, event.at);
  // Held keys repeat, and one long press must not answer the next offer as well.
  if (event.kind == EventKind::back || event.repeat) return;
  if (asks_for(event, Action::confirm)) return choose(run, run.cards->selected);
  for (OfferAction action : {OfferAction::change, OfferAction::skip})
    if (asks_for(event, key_of(action))) return press(run, action);
  if (event.kind == EventKind::pad_down) handle_pad(run, event);
  if (event.kind == EventKind::key_down) handle_key(run, event);
}

// Includes events without a meaning here, so that nothing else handles them.
bool is_for_cards(EventKind kind) {
  using enum EventKind;
  return kind == touch_down || kind == mouse_down || kind == key_down || kind == pad_down ||
         kind == back || kind == wheel;
}

}  // namespace

Action key_of(OfferAction action) {
  return action == OfferAction::skip ? Action::cancel : Action::reroll;
}

bool is_choosing(const Run& run) {
  return !run.cards->offer.cards.empty();
}

void ask(Run& run, Offer offer, float wait) {
  constexpr float CLEARING_SECONDS = 0.14f;  // until most of those before have dropped out of sight
  Cards& cards = *run.cards;
  const LeavingCards* before = cards.leaving.empty() ? nullptr : &cards.leaving.back();
  // An entry of age 0 was cleared away just now, so the new cards start at -0.14 and stay hidden
  // until their age passes 0. Older entries no longer delay them.
  if (before && before->age > 0) before = nullptr;
  cards.age = before ? -CLEARING_SECONDS : 0;
  // The same headline stays where it is.
  if (!before || before->offer.headline != offer.headline) cards.headline_age = cards.age;
  cards.offer = std::move(offer);
  cards.layout = card_layout(cards.offer);
  cards.selected = 0;
  cards.wait = wait;
}

void take_back_cards(Run& run) {
  run.cards->offer = {};
}

bool take_cards(Run& run, const Event& event) {
  if (phase(run) != Phase::choosing) return false;
  Cards& cards = *run.cards;
  if (event.kind == EventKind::pad_axis) push_stick(cards, event);
  if (event.kind == EventKind::mouse_move)
    if (int card = cards.layout.card_at(event.at); card >= 0) highlight(cards, card);
  // Stick and mouse movements end here with false even if they moved the highlight, so the caller
  // can still pass them on. Presses are swallowed from here on, also while `wait` still runs.
  if (!is_for_cards(event.kind)) return false;
  if (cards.wait <= 0) answer(run, event);
  return true;
}

float pace_after_cards(const Run& run) {
  constexpr float MAX_SLOWDOWN = 0.9f;
  return is_choosing(run) ? 1 : 1 - MAX_SLOWDOWN * smooth(run.cards->slow_t / SLOW_SECONDS);
}

void update_cards(Run& run, float dt) {
  constexpr float DARKENING_SECONDS = 0.15f, BRIGHTENING_SECONDS = 0.25f;
  Cards& cards = *run.cards;
  if (is_choosing(run) && is_stale(cards.layout)) cards.layout = card_layout(cards.offer);
  if (phase(run) == Phase::paused) {
    // The delay starts over during a pause, so a full 0.7 seconds pass after it before a press
    // counts.
    if (is_choosing(run)) cards.wait = CARD_INPUT_DELAY;
    return;
  }
  if (cards.wait > 0) watch_sticks(run);
  cards.age += dt;
  cards.headline_age += dt;
  cards.wait -= dt;
  float darker = is_choosing(run) ? dt / DARKENING_SECONDS : -dt / BRIGHTENING_SECONDS;
  cards.darkness = std::clamp(cards.darkness + darker, 0.f, 1.f);
  cards.slow_t = is_choosing(run) ? SLOW_SECONDS : std::max(0.f, cards.slow_t - dt);
  update_leaving(cards.leaving, dt);
}
