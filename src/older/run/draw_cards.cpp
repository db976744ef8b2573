/*
 * Draws the choice of cards over the darkened run: headline and title above, the cards in a row, a
 * line of help at the bottom. It draws nothing unless the cards are open, and adds the buttons
 * only for cards of a level. Places come from card_place, reroll_button and ban_button, which work
 * from the screen's size. Titles and descriptions go through on_card with the scene's revision,
 * other texts through t.
 */
#include "engine/text.h"
#include "engine/ui/style.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "older/run/draw.h"
#include "older/run/scene.h"
#include "older/run/write.h"

namespace older {

namespace {

constexpr Colour DARK{0x1b2a44}, PALE{0x8fa8cc}, BAN{0xff6b7a};

void draw_one_card(Canvas& canvas, const Revision& revision, const Card& card, int number,
                   const Rect& r, bool chosen) {
  const float border = chosen ? 4 : 1.5f;
  // The box is grown by its border while the contents are placed from r, so choosing a card
  // thickens the frame without moving the text. The radius grows along, to 12 with a border of 4,
  // to keep the corners parallel.
  paint_box(canvas, r.grown(border),
            {.fill = DARK,
             .border = chosen ? GOLD_TEXT : card.colour,
             .width = border,
             .radius = 8 + border});
  paint_box(canvas, {r.x, r.y, r.w, 32},
            {.fill = card.colour.alpha(0.35f), .radius = {8, 8, 0, 0}});
  const Rect sign{r.centre().x - 34, r.y + 38, 68, 68};
  paint_box(canvas, sign,
            {.fill = card.colour.alpha(0.22f),
             .border = card.colour.alpha(0.7f),
             .width = 2,
             .radius = 6});
  draw_icon(canvas, *card.icon, sign.centre(), 52);
  write(canvas, r.at() + Vec2{r.w - 24, 22}, std::to_string(number), 18, PALE);
  TextStyle tag{.size = 16};
  std::string_view tag_text = t(card.tag);
  // Leaves 40 pixels for the margin and the number on the right. It has to run before the write,
  // which takes its size from the fitted style.
  fit_line(tag, tag_text, r.w - 40);
  write(canvas, r.at() + Vec2{10, 22}, tag_text, tag.size);
  // The text starts 12 pixels in and is 24 narrower than the card, so both margins are equal; the
  // description does the same with 16 and 32.
  write_lines(canvas, r.at() + Vec2{12, 134}, r.w - 24, on_card(revision, card.title), 24, 2);
  write_lines(canvas, r.at() + Vec2{16, 196}, r.w - 32, on_card(revision, card.description), 18, 5,
              SECOND_TEXT);
}

void draw_button(Canvas& canvas, const Rect& r, std::string_view text, Colour border, Colour body) {
  paint_box(canvas, r, {.fill = body, .border = border, .width = 2, .radius = 8});
  write_middle(canvas, r.at() + Vec2{0, 32}, r.w, text, 20);
}

void draw_buttons(Canvas& canvas, const Cards& cards, Vec2 screen) {
  constexpr Colour BANS{0x5a1f2a};
  // A button is shown only while there is something left to spend on it.
  if (cards.rerolls > 0)
    draw_button(canvas, reroll_button(screen), fill(t("Cambiar (%d)  [R]"), cards.rerolls),
                Colour(0x7fe0ff), DARK);
  // While a ban is being chosen, the button turns dark red and the hint below appears.
  if (cards.bans_left > 0)
    draw_button(canvas, ban_button(screen), fill(t("Vetar (%d)  [B]"), cards.bans_left), BAN,
                cards.banning ? BANS : DARK);
  if (cards.banning)
    write_middle(canvas, {0, screen.y / 2 + 214}, screen.x,
                 t("Elige un movimiento nuevo para vetarlo"), 22, Colour(0xff9aa5));
}

}  // namespace

void draw_cards(Canvas& canvas, const Scene& scene) {
  const Cards& cards = scene.cards;
  if (!cards.open) return;
  const Vec2 screen = canvas.size();
  canvas.box({0, 0, screen.x, screen.y}, {0, 0, 0, 0.6f});
  write_middle(canvas, {0, screen.y / 2 - 150}, screen.x, t(cards.headline), 40, GOLD_TEXT);
  write_middle(canvas, {0, screen.y / 2 - 118}, screen.x, t(cards.title), 20);
  const int count = int(cards.all.size());
  // Cards count from 0 inside, as in cards.chosen, but carry numbers from 1.
  for (int i = 0; i < count; ++i)
    draw_one_card(canvas, scene.revision, cards.all[size_t(i)], i + 1, card_place(i, count, screen),
                  i == cards.chosen);
  if (cards.of_level) draw_buttons(canvas, cards, screen);
  write_middle(canvas, {0, screen.y - 24}, screen.x,
               t("Toca una carta  |  Mando: izq/der + A  |  Teclado: 1 2 3"), 18, PALE);
}

}  // namespace older
