#include "older/run/cards.h"

#include <SDL_gamecontroller.h>
#include <SDL_scancode.h>

#include "engine/ui/style.h"
#include "engine/window.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "older/run/offers.h"
#include "older/run/scene.h"
#include "older/run/write.h"
#include "run/player/hands.h"

namespace older {

namespace {

constexpr float GRACE = 0.4f;  // seconds in which a press was meant for something else
constexpr float GAP = 20, HEIGHT = 294;
constexpr Colour DARK{0x1b2a44}, PALE{0x8fa8cc}, BAN{0xff6b7a};

enum class Order : uint8_t { none, left, right, accept, reroll, ban };
struct Sign {
  int sign;  // key or button
  Order order;
};
constexpr Sign KEYS[] = {
    {SDL_SCANCODE_LEFT, Order::left},     {SDL_SCANCODE_A, Order::left},
    {SDL_SCANCODE_RIGHT, Order::right},   {SDL_SCANCODE_D, Order::right},
    {SDL_SCANCODE_RETURN, Order::accept}, {SDL_SCANCODE_KP_ENTER, Order::accept},
    {SDL_SCANCODE_SPACE, Order::accept},  {SDL_SCANCODE_E, Order::accept},
    {SDL_SCANCODE_R, Order::reroll},      {SDL_SCANCODE_B, Order::ban}};
constexpr Sign BUTTONS[] = {{SDL_CONTROLLER_BUTTON_DPAD_LEFT, Order::left},
                            {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, Order::left},
                            {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, Order::right},
                            {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, Order::right},
                            {SDL_CONTROLLER_BUTTON_A, Order::accept},
                            {SDL_CONTROLLER_BUTTON_Y, Order::reroll},
                            {SDL_CONTROLLER_BUTTON_X, Order::ban}};

template <size_t Count>
Order order_of(const Sign (&signs)[Count], int pressed) {
  for (const Sign& one : signs)
    if (one.sign == pressed) return one.order;
  return Order::none;
}

Rect card_place(int card, int count, Vec2 screen) {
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

void move_choice(Cards& cards, int by) {
  const int count = int(cards.all.size());
  cards.chosen = (cards.chosen + by + count) % count;
}

void pick_card(Scene& scene, int card) {
  Cards& cards = scene.cards;
  if (card < 0 || card >= int(cards.all.size())) return;
  cards.chosen = card;
  if (!cards.bans) return take_card(scene, card);
  if (cards.all[size_t(card)].kind == CardKind::new_move) ban_card(scene, card);
}

void obey(Scene& scene, Order order) {
  Cards& cards = scene.cards;
  switch (order) {
    case Order::left:
      return move_choice(cards, -1);
    case Order::right:
      return move_choice(cards, 1);
    case Order::accept:
      return pick_card(scene, cards.chosen);
    case Order::reroll:
      if (cards.of_level && cards.rerolls > 0 && !cards.bans) draw_anew(scene);
      return;
    case Order::ban:
      if (cards.of_level && cards.bans_left > 0) cards.bans = !cards.bans;
      return;
    case Order::none:
      return;
  }
}

void touch(Scene& scene, Vec2 at) {
  const Vec2 screen = view().size();
  if (reroll_button(screen).has(at)) return obey(scene, Order::reroll);
  if (ban_button(screen).has(at)) return obey(scene, Order::ban);
  const int count = int(scene.cards.all.size());
  for (int i = 0; i < count; ++i)
    if (card_place(i, count, screen).has(at)) return pick_card(scene, i);
}

// Each push of the stick moves by one card.
void push_stick(Cards& cards, const Event& event) {
  constexpr float RESTS = 0.3f, PUSHED = 0.6f, WAITS = 0.3f;
  if (event.button != SDL_CONTROLLER_AXIS_LEFTX) return;
  if (std::abs(event.value) < RESTS) cards.stick_rests = true;
  if (std::abs(event.value) <= PUSHED || !cards.stick_rests || cards.age <= WAITS) return;
  cards.stick_rests = false;
  move_choice(cards, event.value > 0 ? 1 : -1);
}

// ---- How they look

void draw_one_card(Canvas& canvas, const Revision& revision, const Card& card, int number,
                   const Rect& r, bool chosen) {
  const float middle = r.centre().x;
  canvas.box(r.grown(chosen ? 4 : 1.5f), chosen ? GOLD_TEXT : card.colour);
  canvas.box(r, DARK);
  canvas.box({r.x, r.y, r.w, 32}, card.colour.alpha(0.35f));
  const Rect sign{middle - 34, r.y + 38, 68, 68};
  canvas.box(sign, card.colour.alpha(0.22f));
  canvas.frame(sign, 2, card.colour.alpha(0.7f));
  draw_icon(canvas, *card.icon, sign.centre(), 52);
  write(canvas, r.at() + Vec2{r.w - 24, 22}, std::to_string(number), 18, PALE);
  TextStyle tag{.size = 16};
  std::string_view tag_text = t(card.tag);
  fit_line(tag, tag_text, r.w - 40);
  write(canvas, r.at() + Vec2{10, 22}, tag_text, tag.size);
  write_lines(canvas, r.at() + Vec2{12, 134}, r.w - 24, on_card(revision, card.title), 24, 2);
  write_lines(canvas, r.at() + Vec2{16, 196}, r.w - 32, on_card(revision, card.description), 18, 5,
              SECOND_TEXT);
}

void draw_button(Canvas& canvas, const Rect& r, std::string_view text, Colour border, Colour body) {
  canvas.box(r, body);
  canvas.frame(r, 2, border);
  write_middle(canvas, r.at() + Vec2{0, 32}, r.w, text, 20);
}

void draw_buttons(Canvas& canvas, const Cards& cards, Vec2 screen) {
  constexpr Colour BANS{0x5a1f2a};
  if (cards.rerolls > 0)
    draw_button(canvas, reroll_button(screen), fill(t("Cambiar (%d)  [R]"), cards.rerolls),
                Colour(0x7fe0ff), DARK);
  if (cards.bans_left > 0)
    draw_button(canvas, ban_button(screen), fill(t("Vetar (%d)  [B]"), cards.bans_left), BAN,
                cards.bans ? BANS : DARK);
  if (cards.bans)
    write_middle(canvas, {0, screen.y / 2 + 214}, screen.x,
                 t("Elige un movimiento nuevo para vetarlo"), 22, Colour(0xff9aa5));
}

}  // namespace

void show_cards(Scene& scene, std::vector<Card> all, std::string_view title,
                std::string_view headline, bool of_level) {
  Cards& cards = scene.cards;
  cards.all = std::move(all);
  cards.title = title;
  cards.headline = headline;
  cards.chosen = 0;
  cards.age = 0;
  cards.of_level = of_level;
  cards.bans = cards.stick_rests = false;
  cards.open = true;
}

bool take_cards(Scene& scene, const Event& event) {
  Cards& cards = scene.cards;
  if (!cards.open) return false;
  if (event.kind == EventKind::pad_axis) push_stick(cards, event);
  if (!is_any_press(event)) return false;
  if (cards.age < GRACE) return true;
  if (event.kind == EventKind::pad_down) {
    obey(scene, order_of(BUTTONS, event.button));
  } else if (event.kind == EventKind::key_down) {
    const int digit = event.key - SDL_SCANCODE_1;
    digit >= 0 && digit < 3 ? pick_card(scene, digit) : obey(scene, order_of(KEYS, event.key));
  } else if (is_press(event)) {
    touch(scene, event.at);
  }
  return true;
}

std::string_view on_card(const Revision& revision, std::string_view text) {
  return revision.translate_cards ? t(text) : text;
}

void draw_cards(Canvas& canvas, const Scene& scene) {
  const Cards& cards = scene.cards;
  if (!cards.open) return;
  const Vec2 screen = canvas.size();
  canvas.box({0, 0, screen.x, screen.y}, {0, 0, 0, 0.6f});
  write_middle(canvas, {0, screen.y / 2 - 150}, screen.x, t(cards.headline), 40, GOLD_TEXT);
  write_middle(canvas, {0, screen.y / 2 - 118}, screen.x, t(cards.title), 20);
  const int count = int(cards.all.size());
  for (int i = 0; i < count; ++i)
    draw_one_card(canvas, scene.revision, cards.all[size_t(i)], i + 1, card_place(i, count, screen),
                  i == cards.chosen);
  if (cards.of_level) draw_buttons(canvas, cards, screen);
  write_middle(canvas, {0, screen.y - 24}, screen.x,
               t("Toca una carta  |  Mando: izq/der + A  |  Teclado: 1 2 3"), 18, PALE);
}

}  // namespace older
