// Draws the whole card selection, from the darkened world to the hints at the bottom.

#include "run/cards/draw_cards.h"
#include "engine/ui/style.h"
#include "engine/window.h"
#include "kit/actions.h"
#include "kit/fonts.h"
#include "kit/icons.h"
#include "kit/input_device.h"
#include "kit/language.h"
#include "kit/titles.h"
#include "run/cards/cards.h"
#include "run/run.h"

namespace {

constexpr Colour NIGHT{0x060a18};
constexpr float HINTS_HEIGHT = 42;

// Extra darkness behind texts and buttons, from the headline to the hints.
void draw_night(Canvas& canvas, float night, const CardLayout& l) {
  constexpr float STEP = 8, HEADLINE_HEIGHT = 100, MARGIN = 14;
  canvas.push();
  canvas.set_fade(stepped_fade(night));
  const Vec2 all = canvas.size();
  // `draw_night` runs before `draw_cards` moves and scales the canvas, so heights of the layout
  // have to be converted to the window here.
  auto darken = [&](float top, float alpha) {
    top = l.free.y + top * l.scale;
    canvas.box({0, top, all.x, all.y - top}, NIGHT.alpha(alpha));
  };
  // The layers add up. At full night, 0.6 here lets 40% of the world through, the three steps of
  // 0.16 leave 0.4 * 0.84 * 0.84 * 0.84 = 24%, and the 0.7 at the bottom leaves about 7%. The
  // steps start 8 units apart, which softens the edge.
  canvas.box({0, 0, all.x, all.y}, NIGHT.alpha(0.6f));
  for (float i = 0; i < 3; ++i) darken(l.first.y - text_size(HEADLINE_HEIGHT) + i * STEP, 0.16f);
  darken(l.button_count ? l.buttons[0].y - MARGIN : l.size.y - HINTS_HEIGHT, 0.7f);
  canvas.pop();
}

// The offset of a card that is flying in, in steps of the interface's grid.
float below_place(float since) {
  constexpr float FLIGHT_SECONDS = 0.26f, DEPTH = 60, OVERSHOOT = 6, GRID = 2;
  float share = std::clamp(since / FLIGHT_SECONDS, 0.f, 1.f);
  float eased = 1 - (1 - share) * (1 - share);
  float beyond = OVERSHOOT * std::sin(share * PI) * share;
  // Counted downwards, so it goes from 60 through 12 at half time to -2 at share 0.9, slightly
  // above the place, and ends at 0.
  return std::round((DEPTH * (1 - eased) - beyond) / GRID) * GRID;
}

void draw_card_row(Canvas& canvas, const Run& run, const CardLayout& l) {
  constexpr float CARD_INTERVAL = 0.08f;  // seconds
  const Cards& cards = *run.cards;
  const InputDevice device = input_device();
  auto draw = [&](int i) {
    // Each card starts 0.08 seconds after the one before. After a cleared offer `cards.age` begins
    // at -0.14, so the third card appears 0.14 + 0.16 = 0.3 seconds after the deal.
    float since = cards.age - CARD_INTERVAL * float(i);
    if (since <= 0) return;
    // `lit` mirrors the wait: it turns positive once presses count, and -0.5 means half a second
    // to go. Touch shows no highlight, since a finger takes a card directly.
    CardState state{.age = since,
                    .lit = -cards.wait,
                    .key = device == InputDevice::keys ? i + 1 : 0,
                    .chosen = i == cards.selected && device != InputDevice::touch};
    canvas.push();
    canvas.set_fade(stepped_fade(since / 0.12f));
    draw_card(canvas, l, cards.offer.cards[size_t(i)], i, l.card(i).moved({0, below_place(since)}),
              state);
    canvas.pop();
  };
  for (int i = 0; i < l.count; ++i)
    if (i != cards.selected) draw(i);
  draw(cards.selected);  // its glow lies over its neighbours
}

// A text or an icon of a centred line.
struct Piece {
  // Only a view: the string behind it has to live until the line is drawn. A picture takes
  // precedence over the text.
  std::string_view text = {};
  const Picture* picture = nullptr;
};
void draw_line_pieces(Canvas& canvas, const CardLayout& l, TextStyle style, Vec2 middle,
                      float width, std::initializer_list<Piece> pieces) {
  constexpr float SIDE = 36, GAP = 6;
  style.align = Align::left;
  auto width_of = [&](const Piece& piece) {
    TextStyle seen = style;
    // Measured at the size in which it is seen and converted back to layout units, to compare with
    // `width`.
    seen.size *= l.scale;
    return piece.picture ? SIDE + GAP : text_width(seen, piece.text) / l.scale;
  };
  // Both functions see `style` by reference, so each smaller size is measured afresh. Shrinking
  // ends at 10 even if the line is still too wide, and icons keep their 42 units.
  auto all = [&] {
    float sum = 0;
    for (const Piece& piece : pieces) sum += width_of(piece);
    return sum;
  };
  while (style.size > 10 && all() > width) --style.size;
  Vec2 at = middle - Vec2{all() / 2, 0};
  for (const Piece& piece : pieces) {
    if (piece.picture)
      canvas.picture(*piece.picture, {at.x + GAP / 2, at.y - SIDE / 2, SIDE, SIDE});
    else
      canvas.text(style, at - Vec2{0, l.line(style) / 2}, piece.text);
    at.x += width_of(piece);
  }
}

void draw_buttons(Canvas& canvas, const Run& run, const CardLayout& l) {
  constexpr float PADDING = 12;
  TextStyle style = l.style(CARD_LETTERS);
  style.shadow = {2, 2};
  for (int i = 0; i < l.button_count; ++i) {
    const OfferButton& button = run.cards->offer.buttons[size_t(i)];
    const Rect& r = l.buttons[size_t(i)];
    Action action = key_of(button.action);
    // Kept in a variable, because `hint.text` only views its letters until the line is drawn.
    Filled key = fill("  [%s]", key_name(action));
    Piece hint;
    if (input_device() == InputDevice::pad) hint.picture = &picture_of(action);
    if (input_device() == InputDevice::keys) hint.text = key;
    paint_box(canvas, r, theme().button, {.off = run.cards->wait > 0});
    draw_line_pieces(canvas, l, style, r.centre() - Vec2{0, theme().button.foot / 2},
                     r.w - 2 * PADDING, {{button.text}, hint});
  }
}

// While nothing can be taken yet, a bar fills up.
void draw_foot(Canvas& canvas, const Run& run, const CardLayout& l) {
  const Cards& cards = *run.cards;
  Vec2 middle{l.size.x / 2, l.size.y - HINTS_HEIGHT / 2};
  TextStyle style = l.style(18, SECOND_TEXT);
  float width = l.size.x - 80;
  if (cards.wait > 0) {
    // Fills in steps of 4: with 0.175 of 0.7 seconds to go, 225 of 300 becomes 224. A shorter wait
    // given to `ask` starts with a partly filled bar.
    float full = 300, done = std::round(full * (1 - cards.wait / CARD_INPUT_DELAY) / 4) * 4;
    Rect bar{middle.x - full / 2, l.size.y - 10, full, 6};
    canvas.box(canvas.snap(bar), Colour(0x2b3a60));
    canvas.box(canvas.snap({bar.x, bar.y, done, bar.h}), Colour(0xffd33d));
    draw_line_pieces(canvas, l, style, middle - Vec2{0, 5}, width, {{t("Un momento…")}});
  } else if (input_device() == InputDevice::pad) {
    const Picture &ways = pad_picture(PAD_SIDEWAYS, pad_layout()),
                  &takes = picture_of(Action::confirm);
    draw_line_pieces(canvas, l, style, middle, width,
                     {{t("Mando:")}, {{}, &ways}, {"+"}, {{}, &takes}});
  } else if (input_device() == InputDevice::keys) {
    // Two characters for each card, so three cards show 1 2 3, the keys that `handle_key` accepts.
    // Goes up to nine cards.
    constexpr std::string_view DIGITS = " 1 2 3 4 5 6 7 8 9";
    draw_line_pieces(canvas, l, style, middle, width,
                     {{t("Toca una carta")},
                      {"  |  "},
                      {t("Teclado:")},
                      {DIGITS.substr(0, 2 * size_t(l.count))}});
  } else {
    draw_line_pieces(canvas, l, style, middle, width, {{t("Toca una carta")}});
  }
}

// Leaves that grow beside the headline after its letters have landed.
void draw_leaves(Canvas& canvas, Vec2 middle, float beside, float age) {
  constexpr float LANDING_SECONDS = 0.35f, STEP_SECONDS = 0.06f;
  // Looked up once, on the first call, and used by reference from then on.
  static const Icon& sprig = icon("sprig");
  float side = 16 * std::clamp(std::floor((age - LANDING_SECONDS) / STEP_SECONDS), 0.f, 2.f);
  for (float way : {-1.f, 1.f}) {
    Look look;
    look.mirror = way > 0;
    Vec2 at = middle + Vec2{way * beside, 0};
    canvas.picture(sprig.picture, canvas.snap({at.x - side / 2, at.y - side / 2, side, side}),
                   look);
  }
}

}  // namespace

void draw_question(Canvas& canvas, const CardLayout& l, const Offer& offer, float age) {
  constexpr float MARGIN = 14, RAY_OPACITY = 0.22f;
  const float middle = l.size.x / 2, wide = l.size.x - 80;
  TextStyle title = l.style(CARD_LETTERS);
  title.outline = 2;
  float y = l.first.y - MARGIN - l.line(title);
  TextStyle head = centred_text(offer.headline, 55, GOLD_TEXT, wide);
  // High cards leave less room above them.
  head.size = std::min(head.size, std::floor(y * head.size / l.line(head)));
  head.outline = 3;
  head.outline_colour = Colour(0x7a3a10);
  Vec2 top{middle, y - l.line(head)};

  canvas.push();
  canvas.set_fade(RAY_OPACITY * stepped_fade(age / 0.4f));
  draw_rays(canvas, {-middle, top.y + head.size / 2 - l.size.y, 4 * middle, 2 * l.size.y},
            GOLD_TEXT, age);
  canvas.pop();
  canvas.text(title, {middle, y}, offer.title);
  draw_title(canvas, head, top, offer.headline, age);
  draw_leaves(canvas, {middle, top.y + head.size / 2}, text_width(head, offer.headline) / 2 + 34,
              age);
}

void draw_cards(Canvas& canvas, const Run& run) {
  const Cards& cards = *run.cards;
  const CardLayout& l = cards.layout;
  if (cards.darkness > 0) draw_night(canvas, cards.darkness, l);
  if (is_choosing(run)) {
    canvas.push();
    // From here on layout units count: a point lands at `free` plus `scale` times itself, as in
    // `darken`.
    canvas.move(l.free.at());
    canvas.scale(l.scale);
    draw_question(canvas, l, cards.offer, cards.headline_age);
    draw_card_row(canvas, run, l);
    draw_buttons(canvas, run, l);
    draw_foot(canvas, run, l);
    canvas.pop();
  }
  // Drawn after the new offer, so cards that leave pass in front of it, and without the shift and
  // scale used above.
  for (const LeavingCards& leaving : cards.leaving)
    draw_leaving(canvas, leaving, !is_choosing(run));
}
