/*
 * Paints a creature reading by candlelight and animates the page it turns. step advances two
 * clocks, time_ for the flicker and page_t_ for the page, and the creature itself; paint only
 * reads them. turn_page sets page_t_ back to 0, which starts the animation.
 */
#include "menu/lexicon_reader.h"

#include "content/roles.h"
#include "engine/random.h"
#include "stage/portrait.h"

namespace {

constexpr float PIXEL = 2;  // units
constexpr float PAGE_TURN_SECONDS = 0.3f;
constexpr Colour CANDLE{0xff8c3c}, GLOOM{0x140f38}, PAPER{0xfff3d0}, PAPER_SHADE{0xd9bd8c};

// Flickering candlelight in rings of large pixels.
void draw_candlelight(Canvas& canvas, Vec2 flame, float radius, float time) {
  constexpr int RINGS = 5;
  constexpr float GRID = 4;
  // A new value nine times a second, the same for all rings but the outermost, which stays still.
  const float flicker = 6 * float(hash_unit(int(time * 9), 1, 7));
  canvas.push();
  for (int i = 0; i < RINGS; ++i) {
    // With radius 76 the rings reach 76, 60.8, 45.6, 30.4 and 15.2, less the flicker from the
    // second on. They overlap, so the light gathers in the middle.
    const float far = radius * (1 - float(i) / RINGS) - (i ? flicker : 0);
    canvas.set_glow(i > 0);
    for (float y = GRID / 2 - std::round(far / GRID) * GRID; y < far; y += GRID) {
      float half = std::round(std::sqrt(std::max(0.f, far * far - y * y)) / GRID) * GRID;
      canvas.box({flame.x - half, flame.y + y - GRID / 2, 2 * half, GRID},
                 i ? CANDLE.alpha(0.15f) : GLOOM.alpha(0.7f));
    }
  }
  canvas.pop();
}

// Draws a picture standing at `foot`.
void draw_thing(Canvas& canvas, PictureId id, Vec2 foot) {
  if (const Picture* thing = picture(id))
    canvas.picture(*thing, foot, {float(thing->w() / 2), float(thing->h())}, PIXEL);
}

}  // namespace

// The fire starter of the first region.
LexiconReader::LexiconReader()
    : creature_(make_creature(*find_species(roles().starters[1]))),
      book_(picture_id("assets/ui/open_book.png")),
      pile_(picture_id("assets/ui/books.png")) {}

void LexiconReader::step(float dt) {
  time_ += dt;
  page_t_ += dt;
  step_creature(creature_, dt);
}

// The animation of a turning page.
void LexiconReader::draw_page(Canvas& canvas, Vec2 book) const {
  constexpr int PAGE_WIDTH = 10, PAGE_HEIGHT = 6, PAGE_LIFT = 5;  // pixels
  // page_t_ begins at 10, so no page turns before the first call of turn_page.
  if (page_t_ > PAGE_TURN_SECONDS) return;
  // Six steps for half a turn: after 0.12 s it is step 2, an angle of 60 degrees, so the page
  // reaches 5 pixels to the right and its edge is lifted by 4.
  float way =
      std::floor(page_t_ / PAGE_TURN_SECONDS * 6) / 6 * PI;  // from the right side to the left one
  int reach = int(std::round(PAGE_WIDTH * std::cos(way)));
  for (int x = 0; x <= std::abs(reach); ++x) {
    // At the upright step reach is 0; the max avoids dividing by it.
    float lift =
        std::round(PAGE_LIFT * std::sin(way) * float(x) / float(std::max(1, std::abs(reach))));
    Vec2 at = book + Vec2{float(reach < 0 ? -x : x), -lift - 1} * PIXEL;
    canvas.box({at.x, at.y, PIXEL, PAGE_HEIGHT * PIXEL}, reach < 0 ? PAPER_SHADE : PAPER);
  }
}

void LexiconReader::paint(Canvas& canvas, const ControlState&) const {
  constexpr float MIN_HEIGHT = 84, TABLE_HEIGHT = 22;
  const Rect r = rect();
  if (r.h < MIN_HEIGHT) return;  // no room with large text
  const Vec2 foot{std::round(r.centre().x), r.bottom() - TABLE_HEIGHT};
  canvas.push_clip(r);
  draw_candlelight(canvas, foot - Vec2{0, 44}, 76, time_);
  paint_box(canvas, {foot.x - 80, foot.y - 8, 160, 28},
            {.fill = OUTLINE.alpha(0.5f), .radius = 14});
  // From back to front: the creature stands before the pile, the book covers its feet, and the
  // turning page lies on top.
  draw_thing(canvas, pile_, foot + Vec2{70, 14});
  draw_standing(canvas, creature_, foot, {90, 90}, PIXEL);
  draw_thing(canvas, book_, foot + Vec2{0, 16});
  draw_page(canvas, foot + Vec2{0, 2});
  canvas.pop_clip();
}
