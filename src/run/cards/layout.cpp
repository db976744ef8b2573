/*
 * Computes where the cards, their words and the buttons go, in layout units that are scaled down
 * together when the safe area is small. The order in card_layout matters: place_cards settles the
 * letter size and card width by trial, write_words then breaks the texts for exactly that result,
 * and place_buttons adds the row below. Text is measured at its final scale and converted back to
 * layout units, so that the line breaks suit the size at which it is drawn.
 */
#include "run/cards/layout.h"

#include <algorithm>

#include "engine/line_breaks.h"
#include "engine/ui/ui.h"
#include "engine/window.h"
#include "kit/fonts.h"

namespace {

constexpr Vec2 MIN_AREA{1280, 720};  // of the free area, in the cards' own units
constexpr float USUAL_WIDTH = 300, MAX_WIDTH = 400, USUAL_HEIGHT = 294;
constexpr float GAP = 20, SIDE_MARGIN = 40;
constexpr float ABOVE_MIDDLE = 106;  // there the cards begin, unless they are too high for that
constexpr float HEADLINE_HEIGHT = 104;
constexpr float BUTTONS_HEIGHT = 100;  // down to the foot of the screen

TextStyle scaled(TextStyle style, float scale) {
  style.size *= scale;
  return style;
}

// Shrinks a text until its longest word fits on the card.
TextStyle whole_words(const CardLayout& l, float letters, std::string_view text, float width) {
  // Goes down one unit at a time and gives up at about half the usual size, so a very long word
  // can still be broken. From 22 it stops at 11 at the latest.
  constexpr float MIN_SHARE = 0.5f;
  TextStyle style = l.style(letters);
  const float least = MIN_SHARE * style.size;
  while (style.size > least && breaks_a_word(l.lines(style, text, width))) --style.size;
  return style;
}

// Makes the cards high enough for all their text; short texts leave room for a larger illustration.
// False if a word needs a wider card.
bool fit_heights(CardLayout& l, const Offer& offer) {
  // Works from the width and letter size already in the layout, and sets the strip, picture and
  // height. The tallest texts of any card decide, since the cards share one size.
  constexpr float MIN_STRIP = 36, TAG_PADDING = 12, MIN_PICTURE = 104, MAX_PICTURE = 150;
  float width = l.first.w - 2 * CARD_PADDING, texts = 0;
  bool whole = true;
  auto height_of = [&](float letters, std::string_view text, float wide) {
    TextStyle style = whole_words(l, letters, text, wide);
    // A text that had to shrink is the sign that a word did not fit at the usual size.
    whole = whole && style.size == l.style(letters).size;
    return float(l.lines(style, text, wide).size()) * l.line(style);
  };
  l.strip = MIN_STRIP;
  for (const Card& card : offer.cards) {
    float tag = height_of(TAG_LETTERS, card.tag, width - CARD_KEY_WIDTH);
    l.strip = std::max(l.strip, tag + TAG_PADDING);
    texts = std::max(texts, height_of(NAME_LETTERS, card.title, width) +
                                height_of(CARD_LETTERS, card.text, width) + foot_of(card));
  }
  texts += l.strip + 3 * CARD_PADDING;
  // If strip, padding and texts take 198, the 96 left over is raised to a picture of 104 and the
  // card grows to 302. If they take 138, the picture is held at 150 and the card stays at 294.
  l.picture = std::clamp(USUAL_HEIGHT - texts, MIN_PICTURE, MAX_PICTURE);
  l.first.h = std::max(USUAL_HEIGHT, texts + l.picture);
  return whole;
}

void place_cards(CardLayout& l, const Offer& offer) {
  constexpr float WIDTH_STEP = 20, LETTERS_STEP = 0.1f, MIN_LETTERS = 0.5f;
  const float count = float(l.count), foot = l.size.y - BUTTONS_HEIGHT - CARD_PADDING;
  // The last card has no gap after it, hence the extra GAP before dividing. On a width of 1280,
  // four cards get (1280 - 80 + 20) / 4 - 20 = 285 each, less than the usual width.
  const float widest = std::min(MAX_WIDTH, (l.size.x - 2 * SIDE_MARGIN + GAP) / count - GAP);
  // Widening is tried before smaller letters: each letter size starts again from the usual width
  // and is accepted as soon as the cards fit between headline and buttons.
  for (l.letters = 1; l.letters > MIN_LETTERS; l.letters -= LETTERS_STEP) {
    l.first.w = std::min(USUAL_WIDTH, widest);
    bool whole = fit_heights(l, offer);
    while ((!whole || l.first.h > USUAL_HEIGHT) && l.first.w < widest) {
      l.first.w = std::min(l.first.w + WIDTH_STEP, widest);
      whole = fit_heights(l, offer);
    }
    if (l.first.h <= foot - HEADLINE_HEIGHT) break;
  }
  // Caps the height in case even the smallest letters tried were too high.
  l.first.h = std::min(l.first.h, foot - HEADLINE_HEIGHT);
  l.next = l.first.w + GAP;
  l.first.x = std::round((l.size.x - l.next * count + GAP) / 2);
  // On a height of 720 the foot is at 606. A card of 294 begins at 254, but one of 400 would reach
  // too far down and begins at 206 instead.
  l.first.y = std::round(std::min(l.size.y / 2 - ABOVE_MIDDLE, foot - l.first.h));
}

std::string broken(const std::vector<std::string_view>& lines) {
  std::string text;
  for (std::string_view line : lines) {
    if (!text.empty()) text += '\n';
    text += line;
  }
  return text;
}

// Must use the same widths as fit_heights, or the texts could take more lines than the height
// allows for.
void write_words(CardLayout& l, const Offer& offer) {
  float width = l.first.w - 2 * CARD_PADDING;
  auto write = [&](float letters, std::string_view text, float wide) {
    TextStyle style = whole_words(l, letters, text, wide);
    auto lines = l.lines(style, text, wide);
    return CardText{broken(lines), style.size, float(lines.size()) * l.line(style)};
  };
  for (const Card& card : offer.cards)
    l.words.push_back({write(TAG_LETTERS, card.tag, width - CARD_KEY_WIDTH),
                       write(NAME_LETTERS, card.title, width),
                       write(CARD_LETTERS, card.text, width)});
}

// Equally wide, side by side around the middle.
void place_buttons(CardLayout& l, const Offer& offer) {
  constexpr float MIN_BUTTON = 230, MAX_BUTTON = 440, HEIGHT = 50, BUTTON_GAP = 40,
                  TEXT_PADDING = 90;
  // Buttons beyond the room in the array get no place and can't be hit.
  l.button_count = int(std::min(offer.buttons.size(), l.buttons.size()));
  TextStyle style = scaled(l.style(CARD_LETTERS), l.scale);
  float w = MIN_BUTTON;
  for (const OfferButton& button : offer.buttons)
    w = std::max(w, text_width(style, button.text) / l.scale + TEXT_PADDING);
  w = std::round(std::min(w, MAX_BUTTON));
  // Two buttons of 230 on a width of 1280 begin at (1280 - 540 + 40) / 2 = 390 and end at 890,
  // which leaves 390 on the right too.
  float next = w + BUTTON_GAP, x = (l.size.x - float(l.button_count) * next + BUTTON_GAP) / 2;
  for (int i = 0; i < l.button_count; ++i)
    l.buttons[size_t(i)] = {std::round(x + float(i) * next), l.size.y - BUTTONS_HEIGHT, w, HEIGHT};
}

}  // namespace

float foot_of(const Card& card) {
  constexpr float MARKS_HEIGHT = 26, SEAL_HEIGHT = 48;
  if (card.paper == CardPaper::contract) return SEAL_HEIGHT;
  // With a maximum of 20, level 0 needs no room and level 3 needs a row for its number. With a
  // maximum of 5 the row is there from level 0.
  return card.max_level > MAX_MARKS && card.level == 0 ? 0 : card.max_level ? MARKS_HEIGHT : 0;
}

int CardLayout::card_at(Vec2 screen) const {
  for (int i = 0; i < count; ++i)
    if (on_screen(card(i)).has(screen)) return i;
  return -1;
}

int CardLayout::button_at(Vec2 screen) const {
  for (int i = 0; i < button_count; ++i)
    if (on_screen(buttons[size_t(i)]).has(screen)) return i;
  return -1;
}

TextStyle CardLayout::style(float usual, Colour colour) const {
  return {.size = std::floor(text_size(usual) * letters),
          .colour = colour,
          .align = Align::centre,
          .paragraph = usual < NAME_LETTERS};
}

std::vector<std::string_view> CardLayout::lines(const TextStyle& style, std::string_view text,
                                                float width) const {
  return wrap_text(scaled(style, scale), text, width * scale);
}

float CardLayout::line(const TextStyle& style) const {
  return line_height(scaled(style, scale)) / scale;
}

CardLayout card_layout(const Offer& offer) {
  CardLayout l;
  l.free = view().safe_area();
  // A free area of 960 by 540 gives a scale of 0.75 and so a size of 1280 by 720 units. Larger
  // areas keep scale 1 and get more units instead.
  l.scale = std::min({1.f, l.free.w / MIN_AREA.x, l.free.h / MIN_AREA.y});
  l.size = l.free.size() / l.scale;
  l.count = int(offer.cards.size());
  l.unit = view().unit();
  l.edition = ui_context().edition;
  place_cards(l, offer);
  write_words(l, offer);
  place_buttons(l, offer);
  return l;
}

// Compares the window and text settings only; a changed offer is not noticed here.
bool is_stale(const CardLayout& layout) {
  return layout.unit != view().unit() || layout.edition != ui_context().edition ||
         layout.free != view().safe_area();
}
