/*
 * Turns keys, gamepad buttons, touches and stick pushes into actions on the cards of the scene.
 * `take_cards` is the entry: it drops presses that come too early, translates the rest into a
 * `Wish`, and `fulfil` carries it out, while digits and touched cards go straight to `pick_card`.
 * `deal` resets the selection for each new set, including the age on which both grace periods
 * rest.
 */
#include "older/run/cards.h"

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>

#include <utility>

#include "engine/window.h"
#include "kit/language.h"
#include "older/run/offers.h"
#include "older/run/scene.h"
#include "run/player/input_state.h"

namespace older {

namespace {

constexpr float GRACE_SECONDS = 0.4f;  // in which a press was meant for something else

enum class Wish : uint8_t { none, left, right, accept, reroll, ban };
struct Binding {
  int pressed;  // key or button
  Wish wish;
};
constexpr Binding KEYS[] = {
    {SDL_SCANCODE_LEFT, Wish::left},     {SDL_SCANCODE_A, Wish::left},
    {SDL_SCANCODE_RIGHT, Wish::right},   {SDL_SCANCODE_D, Wish::right},
    {SDL_SCANCODE_RETURN, Wish::accept}, {SDL_SCANCODE_KP_ENTER, Wish::accept},
    {SDL_SCANCODE_SPACE, Wish::accept},  {SDL_SCANCODE_E, Wish::accept},
    {SDL_SCANCODE_R, Wish::reroll},      {SDL_SCANCODE_B, Wish::ban}};
constexpr Binding BUTTONS[] = {{SDL_CONTROLLER_BUTTON_DPAD_LEFT, Wish::left},
                               {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, Wish::left},
                               {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, Wish::right},
                               {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, Wish::right},
                               {SDL_CONTROLLER_BUTTON_A, Wish::accept},
                               {SDL_CONTROLLER_BUTTON_Y, Wish::reroll},
                               {SDL_CONTROLLER_BUTTON_X, Wish::ban}};

template <size_t Count>
Wish wish_of(const Binding (&bindings)[Count], int pressed) {
  for (const Binding& one : bindings)
    if (one.pressed == pressed) return one.wish;
  return Wish::none;
}

// Adding `count` keeps the sum from going negative: from card 0 of 3, a step of -1 gives (0 - 1 +
// 3) % 3 = 2. There must be at least one card.
void move_choice(Cards& cards, int by) {
  const int count = int(cards.all.size());
  cards.chosen = (cards.chosen + by + count) % count;
}

void pick_card(Scene& scene, int card) {
  Cards& cards = scene.cards;
  // A digit may name a card that isn't there, such as 3 when only two were dealt.
  if (card < 0 || card >= int(cards.all.size())) return;
  cards.chosen = card;
  if (!cards.banning) return take_card(scene, card);
  // While banning, only new moves react; another card is merely marked as chosen and the mode
  // stays on.
  if (cards.all[size_t(card)].kind == CardKind::new_move) ban_card(scene, card);
}

void fulfil(Scene& scene, Wish wish) {
  Cards& cards = scene.cards;
  switch (wish) {
    case Wish::left:
      return move_choice(cards, -1);
    case Wish::right:
      return move_choice(cards, 1);
    case Wish::accept:
      return pick_card(scene, cards.chosen);
    case Wish::reroll:
      // Rerolling is blocked while banning, so the mode must be left first.
      if (cards.of_level && cards.rerolls > 0 && !cards.banning) draw_anew(scene);
      return;
    case Wish::ban:
      // A second press leaves the mode again; switching it costs no ban.
      if (cards.of_level && cards.bans_left > 0) cards.banning = !cards.banning;
      return;
    case Wish::none:
      return;
  }
}

void touch(Scene& scene, Vec2 at) {
  const Vec2 screen = view().size();
  if (reroll_button(screen).has(at)) return fulfil(scene, Wish::reroll);
  if (ban_button(screen).has(at)) return fulfil(scene, Wish::ban);
  const int count = int(scene.cards.all.size());
  for (int i = 0; i < count; ++i)
    if (card_place(i, count, screen).has(at)) return pick_card(scene, i);
}

// Each push of the stick moves by one card.
void push_stick(Cards& cards, const Event& event) {
  // The gap between the two tilts keeps a trembling stick from moving twice: after a push to 0.7,
  // going back to 0.5 and out again does nothing until it has been below 0.3.
  constexpr float CENTRED_TILT = 0.3f, PUSHED_TILT = 0.6f, STICK_GRACE_SECONDS = 0.3f;
  if (event.button != SDL_CONTROLLER_AXIS_LEFTX) return;
  bool& is_centred = cards.stick_is_centred[size_t(event.pad) % cards.stick_is_centred.size()];
  if (std::abs(event.value) < CENTRED_TILT) is_centred = true;
  // The order matters: a push during the grace period still uses up `is_centred`, so a stick held
  // since then must be centred before it counts.
  if (std::abs(event.value) <= PUSHED_TILT || !std::exchange(is_centred, false) ||
      cards.age <= STICK_GRACE_SECONDS)
    return;
  move_choice(cards, event.value > 0 ? 1 : -1);
}

}  // namespace

// Cards shrink only when 300 pixels each don't fit. On a screen 1280 wide, three cards keep 300
// and start at (1280 - 900 - 40) / 2 = 170; on one 800 wide they get (800 - 80 - 40) / 3, about
// 227.
Rect card_place(int card, int count, Vec2 screen) {
  constexpr float GAP = 20, HEIGHT = 294;
  const float all = float(count), gaps = GAP * (all - 1);
  const float wide = std::min(300.f, (screen.x - 80 - gaps) / std::max(all, 1.f));
  const float left = (screen.x - all * wide - gaps) / 2;
  return {left + float(card) * (wide + GAP), screen.y / 2 - 106, wide, HEIGHT};
}
Rect reroll_button(Vec2 screen) {
  return {screen.x / 2 - 250, screen.y - 100, 230, 50};
}
Rect ban_button(Vec2 screen) {
  return {screen.x / 2 + 20, screen.y - 100, 230, 50};
}

void show_cards(Cards& cards, std::vector<Card> all, std::string_view title,
                std::string_view headline, bool of_level) {
  cards.title = title;
  cards.headline = headline;
  cards.of_level = of_level;
  deal(cards, std::move(all));
}

// Rerolls and bans left are not reset here. All sticks start as not centred, so one that is
// already tilted doesn't move the choice.
void deal(Cards& cards, std::vector<Card> all) {
  cards.all = std::move(all);
  cards.chosen = 0;
  cards.age = 0;
  cards.banning = false;
  cards.stick_is_centred = {};
  cards.open = true;
}

bool take_cards(Scene& scene, const Event& event) {
  Cards& cards = scene.cards;
  if (!cards.open) return false;
  if (event.kind == EventKind::pad_axis) push_stick(cards, event);
  if (!is_any_press(event)) return false;
  // An early press is reported as handled, so that it doesn't act elsewhere either.
  if (cards.age < GRACE_SECONDS) return true;
  if (event.kind == EventKind::pad_down) {
    fulfil(scene, wish_of(BUTTONS, event.button));
  } else if (event.kind == EventKind::key_down) {
    // Scancodes of the digits are consecutive, so keys 1 to 3 give 0 to 2; other keys are looked
    // up in `KEYS`.
    const int digit = event.key - SDL_SCANCODE_1;
    digit >= 0 && digit < 3 ? pick_card(scene, digit) : fulfil(scene, wish_of(KEYS, event.key));
  } else if (is_press(event)) {
    touch(scene, event.at);
  }
  return true;
}

std::string_view on_card(const Revision& revision, std::string_view text) {
  return revision.translate_cards ? t(text) : text;
}

}  // namespace older
