// The illustration on a card: its icon in front of the move's projectiles, stars or arrows.

#include "engine/ui/style.h"
#include "kit/icons.h"
#include "kit/titles.h"
#include "run/cards/draw_cards.h"
#include "stage/effect_sprites.h"
#include "stage/move_look.h"
#include "stage/tiles.h"

namespace {

constexpr float GRID = 4;        // units, of the painted ground
constexpr float FRAME_RATE = 8;  // frames a second
constexpr float ICON_PIXELS = 16, MEDAL_PIXELS = 22;  // the latter for evolved moves
constexpr float FRAME_WIDTH = 4;                      // around them
constexpr int SHADE_COUNT = 5;  // from light to dark
constexpr Colour DARK{0x101c3a};

// The ways in which the small sprites behind the icon move: `step_of` gives their positions and
// `direction_of_dance` where they point.
enum class Dance : uint8_t { fly, circle, spread, fall, rise };
// What moves behind the icon. The default shape makes `draw_scene` return at once, so an empty
// scene leaves the ground bare.
struct Scene {
  EffectShape shape = EffectShape::none;
  Palette palette = {};
  Dance dance = Dance::rise;
};

Dance dance_of(MoveKind kind) {
  using enum MoveKind;
  switch (kind) {
    case aura:
    case nova:
    case turret:
      return Dance::spread;
    case meteor:
      return Dance::fall;
    case buff:
    case mine:
    case trail:
      return Dance::rise;
    case orbit:
      return Dance::circle;
    default:
      return Dance::fly;
  }
}

EffectShape shape_of(const MoveLook& look) {
  // A look can have several shapes; the first usable one in this order wins. Values from
  // `EFFECT_SHAPE_COUNT` on are passed over, and a streak stands in if nothing is left.
  for (EffectShape shape : {look.shape, look.melee, look.aura, look.buff, look.beam})
    if (shape != EffectShape::none && int(shape) < EFFECT_SHAPE_COUNT) return shape;
  return EffectShape::streak;
}

Scene scene_of(const Card& card) {
  using enum CardKind;
  // These kinds have a fixed scene. The others take theirs from the card's move, and stay empty if
  // it has none.
  switch (card.kind) {
    case boost:
      return {EffectShape::chevron, palette_of(Type::steel), Dance::rise};
    case item:
      return {EffectShape::star, palette_of(Type::fairy), Dance::spread};
    case rest:
      return {EffectShape::leaf, palette_of(Type::grass), Dance::rise};
    case pact:
      return {EffectShape::rune, palette_of(Type::ghost), Dance::rise};
    case keep:
      return {};
    default:
      break;
  }
  if (!card.move) return {};
  MoveLook look = look_of(card.move);
  return {shape_of(look), look.palette, dance_of(row_of(card.move).kind)};
}

float wrapped(float value) {
  // The fraction from 0 up to 1, also for negative values: -0.25 gives 0.75.
  return value - std::floor(value);
}

// The position of each dancing sprite, relative to the centre; 1 is half the size of the field.
Vec2 step_of(Dance dance, int i, int count, float age) {
  // Spaces the sprites evenly: with six of them, each is a sixth of the cycle ahead of the one
  // before.
  float own = float(i) / float(count), turn = own * TAU;
  switch (dance) {
    case Dance::fly:
      // Runs from -1.2 to 1.2 while the edges are at -1 and 1, so the centre of a sprite is
      // outside when it jumps back. Even ones fly in the upper row, odd ones in the lower.
      return {wrapped(own + age * 0.3f) * 2.4f - 1.2f, i % 2 ? 0.45f : -0.45f};
    case Dance::circle:
      return {0.62f * std::cos(turn + age), 0.7f * std::sin(turn + age)};
    case Dance::spread: {
      // Odd sprites are half a cycle ahead, so two groups leave the middle in turn, from a
      // distance of 0.3 up to 1.3.
      float far = wrapped(age * 0.4f + (i % 2 ? 0.5f : 0.f));
      return Vec2{std::cos(turn + 0.4f), std::sin(turn + 0.4f)} * (0.3f + far);
    }
    case Dance::fall:
      // Six sprites get columns from -0.86 to 0.81. The factor 3.7 staggers their heights, since
      // only its fraction counts: the second starts at 0.62 of the way and the third at 0.23. The
      // way ends beyond both edges.
      return {own * 2 - 0.86f, wrapped(own * 3.7f + age * 0.45f) * 3 - 1.5f};
    case Dance::rise:
      return {own * 2 - 0.86f, 1.5f - wrapped(own * 3.7f + age * 0.3f) * 3};
  }
  return {};
}

float direction_of_dance(Dance dance, Vec2 step) {
  if (dance == Dance::spread) return angle(step);
  // Angles turn towards positive y, which is down, so a quarter turn points down. Flying and
  // circling sprites point to the right.
  return dance == Dance::fall ? PI / 2 : dance == Dance::rise ? -PI / 2 : 0;
}

void draw_scene(Canvas& canvas, const Scene& scene, const Rect& r, float age) {
  constexpr int SPRITE_COUNT = 6;
  constexpr float PIXEL = 3, OPACITY = 0.75f;
  if (scene.shape == EffectShape::none) return;
  canvas.push_clip(r);
  for (int i = 0; i < SPRITE_COUNT; ++i) {
    Vec2 step = step_of(scene.dance, i, SPRITE_COUNT, age);
    float way = direction_of_dance(scene.dance, step);
    canvas.push();
    canvas.move(r.centre() + Vec2{step.x * r.w / 2, step.y * r.h / 2});
    canvas.scale(PIXEL / GROUND_SCALE);
    draw_effect(canvas, {},
                {.shape = scene.shape,
                 .palette = scene.palette,
                 .frame = int(age * FRAME_RATE) + i,
                 .angle = flying_angle(scene.shape, way, age + float(i)),
                 .alpha = OPACITY});
    canvas.pop();
  }
  canvas.pop_clip();
}

// Gets darker downwards in steps, with a dithered row between two of them.
void draw_ground(Canvas& canvas, const Rect& r, Colour colour) {
  // Rounds a shade to whole grid cells, and the last one takes what remains. A height of 110 gives
  // four shades of 24 and one of 14.
  float high = std::round(r.h / SHADE_COUNT / GRID) * GRID;
  for (int i = 0; i < SHADE_COUNT; ++i) {
    // The share of `DARK` grows from 0.15 in the first shade to 0.83 in the last.
    Colour tone = mix(darker(colour, 0.62f), DARK, 0.15f + 0.17f * float(i));
    float top = r.y + float(i) * high, bottom = i + 1 == SHADE_COUNT ? r.bottom() : top + high;
    canvas.box(canvas.snap({r.x, top, r.w, bottom - top}), tone);
    // Paints every second cell of the row above in the new shade. The first shade has none above
    // it and skips this.
    for (float x = r.x; i > 0 && x < r.right(); x += 2 * GRID)
      canvas.box(canvas.snap({x, top - GRID, std::min(GRID, r.right() - x), GRID}), tone);
  }
}

void draw_stars(Canvas& canvas, const Rect& r, float age) {
  constexpr Vec2 PLACES[] = {{-0.52f, -0.5f}, {0.5f, -0.62f}, {-0.6f, 0.45f}, {0.56f, 0.4f}};
  for (int i = 0; i < 4; ++i) {
    float twinkle = 0.5f + 0.5f * std::sin(age * 3 + float(i) * 2);
    Vec2 at = r.centre() + Vec2{PLACES[i].x * r.w / 2, PLACES[i].y * r.h / 2};
    // The size changes in steps of 2, from 4 to 10; the offset by `i` keeps the stars from
    // twinkling together.
    paint_star(canvas, at, 2 * std::round(2 + 3 * twinkle), theme().focus);
  }
}

// Larger where a card has more room.
Rect emblem_in(const Rect& r) {
  // Gives each pixel of the medal a whole number of units, from 3 to 6. A height of 120 allows 4,
  // so the side is 22 * 4 + 2 * 4 = 96.
  float side = MEDAL_PIXELS * std::clamp(std::floor(r.h / 26), 3.f, 6.f) + 2 * FRAME_WIDTH;
  return {r.centre().x - side / 2, r.centre().y - side / 2, side, side};
}

// The replaced item, with an arrow to the new one.
void draw_exchange(Canvas& canvas, const Icon& gone, const Rect& emblem) {
  constexpr float SIDE = 48, DISTANCE = 40, CELL = 4;
  constexpr Colour SHADED{0.6f, 0.6f, 0.7f};
  Vec2 arrow{emblem.x - 28, emblem.centre().y};
  draw_icon(canvas, gone, arrow - Vec2{DISTANCE, 0}, SIDE, SHADED);
  // Five boxes form an arrowhead to the right: the middle one reaches furthest, and the others are
  // set back by a cell for each row.
  for (float i = -2; i <= 2; ++i)
    canvas.box(
        canvas.snap({arrow.x - std::abs(i) * CELL, arrow.y + (i - 0.5f) * CELL, 2 * CELL, CELL}),
        Colour());
}

}  // namespace

void draw_rays(Canvas& canvas, const Rect& r, Colour colour, float age) {
  constexpr float STEP = TAU / 144, STEP_RATE = 5;  // steps a second
  canvas.push_clip(r);
  // Turns in visible steps of 2.5 degrees, five times a second, to match the pixel style of the
  // picture.
  draw_rays(canvas, r.centre(), r.w, 0.11f, std::floor(age * STEP_RATE) * STEP,
            lighter(colour, 0.3f).alpha(0.28f));
  canvas.pop_clip();
}

Rect emblem_of(const CardLayout& layout, const Rect& card) {
  // Shares `emblem_in` with `draw_card_picture`, so both agree on the place as long as the picture
  // is drawn into this same rectangle.
  return emblem_in(layout.picture_on(card));
}

void draw_emblem(Canvas& canvas, const Card& card, const Rect& r) {
  constexpr float KIND_PIXELS = 7;
  // Reverses the sum in `emblem_in`: a width of 96 gives (96 - 8) / 22 = 4 units a pixel, and so
  // an icon of 64. Other widths scale the icon with them.
  const float pixel = (r.w - 2 * FRAME_WIDTH) / MEDAL_PIXELS;
  paint_box(canvas, r,
            {.fill = mix(darker(card.colour, 0.35f), DARK, 0.4f),
             .border = card.colour,
             .width = FRAME_WIDTH,
             .radius = 8,
             .outline = 3});
  if (card.icon) draw_icon(canvas, *card.icon, r.centre(), ICON_PIXELS * pixel);
  if (!card.move) return;
  constexpr float OVERLAP = 9;  // with the frame, so that it hides little
  draw_icon(canvas, icon_of(row_of(card.move).kind), {r.right() - OVERLAP, r.bottom() - OVERLAP},
            KIND_PIXELS * pixel);
}

void draw_card_picture(Canvas& canvas, const Card& card, const Rect& r, float age) {
  const Colour light = light_of(card);
  // The layers go from back to front: ground, rays, sprites, stars, glow and emblem. Another order
  // would hide some of them.
  draw_ground(canvas, r, light);
  bool rare = card.kind == CardKind::evolution;
  if (rare) draw_rays(canvas, r, card.colour, age);
  draw_scene(canvas, scene_of(card), r, age);
  if (rare) draw_stars(canvas, r, age);
  Rect emblem = emblem_in(r);
  // The glow reaches up to 32 units beyond the emblem and could otherwise spill over the edge of
  // the picture.
  canvas.push_clip(r);
  // Both layers are translucent and overlap near the emblem, so the glow is stronger there.
  for (float aura : {32.f, 16.f})
    paint_box(canvas, emblem.grown(aura),
              {.fill = lighter(light, 0.3f).alpha(0.12f), .width = GRID, .radius = emblem.w});
  canvas.pop_clip();
  draw_emblem(canvas, card, emblem);
  if (card.replaced) draw_exchange(canvas, *card.replaced, emblem);
}
