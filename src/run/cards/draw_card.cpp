// Draws one card: a coloured strip for its kind, an illustration, and its text.

#include "engine/ui/style.h"
#include "kit/icons.h"
#include "kit/language.h"
#include "run/cards/draw_cards.h"

namespace {

constexpr Colour BROWN{0x3a2413};

struct Paper {
  Colour body, title, text;
};

Paper paper_of(const Card& card, bool chosen) {
  if (card.paper == CardPaper::contract) return {Colour(0xe9d6ac), BROWN, Colour(0x5c3b20)};
  if (card.paper == CardPaper::gold) return {Colour(0xf6c433), BROWN, Colour(0x5a3a00)};
  return {Colour(0x101c3a), chosen ? GOLD_TEXT : Colour(), SECOND_TEXT};
}

// Whether dark text is easier to read on it.
bool is_bright(Colour c) {
  // The weights add up to 1 and favour green, which looks brightest to the eye. For channels from
  // 0 to 1, pure yellow gives 0.9 and counts as bright, while pure red gives 0.3 and doesn't.
  return 0.3f * c.r + 0.6f * c.g + 0.1f * c.b > 0.45f;
}

void draw_strip(Canvas& canvas, Colour colour, const Rect& r) {
  // Leaves out the upper corners, which are rounded.
  canvas.box(canvas.snap({r.x + CARD_BORDER, r.y, r.w - 2 * CARD_BORDER, CARD_BORDER}),
             lighter(colour, 0.2f));
  // The light part ends at a whole unit: in a strip 40 high it reaches down to round(15.2) = 15.
  float light = std::round(r.h * 0.38f);
  canvas.box(canvas.snap({r.x, r.y + CARD_BORDER, r.w, light - CARD_BORDER}),
             lighter(colour, 0.2f));
  canvas.box(canvas.snap({r.x, r.y + light, r.w, r.h - light}), colour);
  canvas.box(canvas.snap({r.x, r.bottom() - 4, r.w, 4}), darker(colour, 0.7f));
}

void write_strip(Canvas& canvas, const CardLayout& layout, const CardWords& words, Colour colour,
                 const Rect& r, int key) {
  bool bright = is_bright(colour);
  TextStyle style = layout.style(TAG_LETTERS, bright ? darker(colour, 0.2f) : Colour());
  // The layout broke the text for this size, so a larger one could make the lines too wide.
  style.size = words.tag.size;
  style.align = Align::left;
  style.shadow = {2, 2};
  style.shadow_colour = bright ? lighter(colour, 0.45f) : darker(colour, 0.3f);
  // The lines are broken already, so there is room for each.
  canvas.text_in(style, {r.x + CARD_PADDING - CARD_BORDER, r.y, 2 * r.w, r.h - 4}, words.tag.text);
  if (!key) return;
  Rect place{r.right() - CARD_KEY_WIDTH - 2, r.y + 4, 26, 24};
  canvas.box(canvas.snap(place), darker(colour, 0.35f).alpha(0.8f));
  canvas.text({.size = 18, .align = Align::centre}, {place.centre().x, place.y + 2},
              fill("%d", key));
}

// Level marks: gold for reached levels, white for the new one, dark for the rest.
void draw_marks(Canvas& canvas, const CardLayout& layout, const Card& card, Vec2 top, float age) {
  constexpr float HEIGHT = 8, GAP = 4;
  if (card.max_level > MAX_MARKS) {
    if (card.level > 0)
      canvas.text(layout.style(CARD_LETTERS, GOLD_TEXT), top,
                  fill(t("Nv.%d > %d"), card.level, card.level + 1));
    return;
  }
  float wide = card.max_level > 6 ? 14 : 18;
  // The gap after the last mark doesn't count: five marks take 5 * 22 - 4 = 106, so the row starts
  // 53 left of the middle.
  float x = top.x - (float(card.max_level) * (wide + GAP) - GAP) / 2;
  for (int i = 0; i < card.max_level; ++i, x += wide + GAP) {
    Colour colour = i < card.level ? GOLD_TEXT : Colour(0x3a4668);
    // At level 2 of 5, marks 0 and 1 are gold, mark 2 is white for 0.5 of every 0.8 seconds, and 3
    // and 4 are dark. At the highest level no mark blinks.
    if (i == card.level) colour = std::fmod(age, 0.8f) < 0.5f ? Colour() : lighter(GOLD_TEXT, 0.3f);
    canvas.box(canvas.snap({x, top.y + 8, wide, HEIGHT}), colour);
  }
}

// Leaves that grow when the card can be taken.
void draw_leaves(Canvas& canvas, const Rect& r, float lit) {
  constexpr float STEP_SECONDS = 0.06f;
  const Icon& leaves = icon("sprig");
  // Two steps: 16 for the first 0.06 seconds, then 32. `lit` must not be negative, which
  // `draw_card` checks.
  float side = 16 * std::min(1 + std::floor(lit / STEP_SECONDS), 2.f);
  for (bool right : {false, true}) {
    Look look;
    look.mirror = right;
    canvas.picture(leaves.picture,
                   canvas.snap({(right ? r.right() : r.x) - side / 2, r.y - side / 2, side, side}),
                   look);
  }
}

// A contract is signed and sealed.
void draw_seal(Canvas& canvas, const Rect& r) {
  const Colour wax(0xb3202e);
  // Ends 86 before the right edge, which leaves 22 free before the seal at 64.
  canvas.box(canvas.snap({r.x + 24, r.bottom() - 26, r.w - 110, 2}), BROWN.alpha(0.6f));
  Rect seal{r.right() - 64, r.bottom() - 60, 40, 40};
  paint_box(canvas, seal,
            {.fill = wax, .border = lighter(wax, 0.2f), .width = 4, .radius = 16, .outline = 2});
  paint_star(canvas, seal.centre(), 8, darker(wax, 0.6f));
}

// Light runs over gold, and stars twinkle on it.
void draw_glitter(Canvas& canvas, const Rect& r, float age) {
  constexpr int STAR_COUNT = 7;
  // The four stripes are 48 wide together and start 60 to the left, so they enter from out of
  // sight. For a width of 200 a round takes 440 / 220 = 2 seconds, and the last 180 of its way are
  // out of sight again.
  float x = r.x - 60 + std::fmod(age * 220, r.w + 240);
  canvas.push_clip(r);
  for (float i = 0; i < 4; ++i)
    canvas.box(canvas.snap({x + 12 * i, r.y, 12, r.h}),
               Colour(0xffffff, i == 0 || i == 3 ? 0.1f : 0.25f));
  canvas.pop_clip();
  for (int i = 0; i < STAR_COUNT; ++i) {
    // The fractions scatter the stars but are the same in each frame: star 0 sits at 13% and 20%,
    // star 1 at 74.8% and 95.5%.
    Vec2 at{r.x + r.w * std::fmod(0.13f + 0.618f * float(i), 1.f),
            r.y + r.h * std::fmod(0.2f + 0.755f * float(i), 1.f)};
    float twinkle = std::sin(age * 3 + float(i) * 1.7f);
    paint_star(canvas, at, 2 * std::round(2 + 2 * twinkle), theme().focus);
  }
}

}  // namespace

void draw_card(Canvas& canvas, const CardLayout& layout, const Card& card, int number,
               const Rect& r, const CardState& state) {
  // `number` must be the place of this same card in the offer that was laid out, since its words
  // are taken from there.
  const CardWords& words = layout.words[size_t(number)];
  Paper paper = paper_of(card, state.chosen);
  if (state.chosen) paint_box(canvas, r.grown(8), {.fill = GOLD_TEXT.alpha(0.28f), .radius = 16});
  // Growing by 2 and widening the border by 2 cancel out inside, so `inner` fits both states.
  paint_box(canvas, state.chosen ? r.grown(2) : r,
            {.fill = paper.body,
             .border = state.chosen ? GOLD_TEXT : card.colour,
             .width = state.chosen ? CARD_BORDER + 2 : CARD_BORDER,
             .radius = 10,
             .outline = 3,
             .shadow = 8});
  Rect inner = r.grown(-CARD_BORDER);
  // Comes before the strip and the picture, so that it runs beneath them.
  if (card.paper == CardPaper::gold) draw_glitter(canvas, inner, state.age);
  const Rect strip{inner.x, inner.y, inner.w, layout.strip};
  draw_strip(canvas, card.colour, strip);
  Rect picture = layout.picture_on(r);
  draw_card_picture(canvas, card, picture, state.age);
  canvas.box(canvas.snap({picture.x, picture.bottom(), picture.w, 2}), darker(card.colour, 0.7f));

  constexpr float BELOW_TITLE = 8;  // Japanese and Chinese letters fill the whole line
  canvas.push();
  // Applies to the strip's text, the title, the description and the marks; seal and leaves come
  // after the `pop` and don't follow it.
  canvas.set_fade(state.letters);
  write_strip(canvas, layout, words, card.colour, strip, state.key);
  Vec2 text{r.centre().x, picture.bottom() + CARD_PADDING};
  auto write = [&](float letters, Colour colour, const CardText& what) {
    TextStyle style = layout.style(letters, colour);
    style.size = what.size;
    canvas.text_in(style, {r.x - r.w, text.y, 3 * r.w, r.bottom() - text.y}, what.text, false);
  };
  write(NAME_LETTERS, paper.title, words.title);
  // `write` reads `text` by reference, so moving it here places the description below the title.
  text.y += words.title.height + BELOW_TITLE;
  write(CARD_LETTERS, paper.text, words.text);
  if (card.max_level)
    draw_marks(canvas, layout, card, {text.x, r.bottom() - CARD_PADDING - foot_of(card)},
               state.age);
  canvas.pop();
  if (card.paper == CardPaper::contract) draw_seal(canvas, r);
  if (state.chosen && state.lit >= 0) draw_leaves(canvas, r, state.lit);
}
