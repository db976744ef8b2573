/*
 * Draws the letter-grid sprites of attacks as pictures. An angle is split into quarter turns, left
 * to the canvas, and a remainder of 0 to 3 steps, which is painted into the picture, so that few
 * versions are needed. `picture_of` paints each version on first use and keeps it for good; the
 * drawing functions choose the version and place it.
 */
#include "stage/effect_sprites.h"

#include <memory>
#include <string_view>
#include <unordered_map>

#include "stage/tiles.h"

namespace {

constexpr int DIRECTION_COUNT = 16, QUARTER = DIRECTION_COUNT / 4;
constexpr int PAINTED_SIZE = 4;  // sizes are in quarters of the painted one

// At scale 1 a painted pixel is 2 world pixels wide. Sprites are never reduced.
int size_for(float scale) {
  // In steps of a quarter: 1.3 becomes 5, which is 1.25 times the painted size. The results run
  // from 4 to 32, which bounds the number of cached sizes.
  float size = std::min(scale * 2 / GROUND_SCALE, 8.f);
  return std::max(PAINTED_SIZE, int(std::lround(size * PAINTED_SIZE)));
}

Rgba colour_of(char letter, Palette palette) {
  // In the order of `Tone`, so that the place of a letter is its tone. Painters may use no letters
  // but these, 'L' and EMPTY.
  constexpr std::string_view LETTERS = "odmlw";
  if (letter == LetterGrid::EMPTY) return {};
  if (letter == 'L') return packed(tone_of(palette, Tone::light).alpha(0.5f));
  return packed(tone_of(palette, Tone(LETTERS.find(letter))));
}

Pixels paint(EffectShape shape, Palette palette, int frame, int turn, int size) {
  LetterGrid grid = letters_of(shape, frame);
  // Unturned and at the painted size, the grid stays exactly as it is.
  if (turn || size > PAINTED_SIZE)
    grid = reshaped(grid, float(size) / PAINTED_SIZE, float(turn) * TAU / DIRECTION_COUNT);
  Pixels pixels(grid.w, grid.h);
  for (int y = 0; y < grid.h; ++y)
    for (int x = 0; x < grid.w; ++x) pixels.at(x, y) = colour_of(grid.at(x, y), palette);
  return pixels;
}

// Cached pictures. Quarter turns are drawn by rotation.
const Picture& picture_of(EffectShape shape, Palette palette, int frame, int turn, int size) {
  static std::unordered_map<uint64_t, std::unique_ptr<Picture>> all;
  uint64_t key = uint64_t(size);
  // Eight bits a part, so each must stay below 256 to keep the keys distinct.
  for (int part : {int(shape), int(palette), frame, turn}) key = key * 256 + uint64_t(part);
  std::unique_ptr<Picture>& found = all[key];
  if (!found) found = std::make_unique<Picture>(paint(shape, palette, frame, turn, size));
  return *found;
}

}  // namespace

void draw_effect(Canvas& canvas, Vec2 at, const EffectSprite& sprite) {
  if (sprite.shape == EffectShape::none || int(sprite.shape) >= EFFECT_SHAPE_COUNT) return;
  const ShapeRow& row = row_of(sprite.shape);
  // The mask wraps negative angles: -1 becomes 15.
  int direction = int(std::lround(sprite.angle * DIRECTION_COUNT / TAU)) & (DIRECTION_COUNT - 1);
  // Sprites that fly to the left are mirrored, so that their light still comes from above.
  bool mirror = row.flight == Flight::ahead && std::abs(direction - DIRECTION_COUNT / 2) < QUARTER;
  // Direction 7 becomes 1, and 10 becomes 14. The quarter turns change sign, as a mirrored picture
  // turns the other way.
  if (mirror) direction = (DIRECTION_COUNT / 2 - direction) & (DIRECTION_COUNT - 1);
  float quarters = float(direction / QUARTER) * (mirror ? -1 : 1);

  const Picture& picture = picture_of(sprite.shape, sprite.palette, sprite.frame % row.frames,
                                      direction % QUARTER, size_for(sprite.scale));
  Look look;
  look.tint = Colour().alpha(sprite.alpha);
  look.mirror = mirror;
  look.flash = sprite.flash;
  canvas.picture(picture, at, Vec2{float(picture.w()), float(picture.h())} / 2, GROUND_SCALE,
                 quarters * PI / 2, look);
}

void draw_effect_rim(Canvas& canvas, Vec2 at, EffectSprite sprite) {
  // These are only white copies, each one picture pixel aside; the sprite itself has to be drawn
  // over them.
  sprite.flash = 1;
  for (Vec2 aside : {Vec2{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
    draw_effect(canvas, at + aside * GROUND_SCALE, sprite);
}

void draw_grown(Canvas& canvas, Vec2 foot, const EffectSprite& sprite, float out) {
  const ShapeRow& row = row_of(sprite.shape);
  const Picture& picture = picture_of(sprite.shape, sprite.palette, sprite.frame % row.frames, 0,
                                      size_for(sprite.scale));
  // The top rows are shown with their lower edge on `foot`, so the tip comes out first: of 13
  // rows, 0.5 shows 7.
  float w = float(picture.w()), h = std::round(float(picture.h()) * std::clamp(out, 0.f, 1.f));
  if (h < 1) return;
  Look look;
  look.part = {0, 0, w, h};
  look.tint = Colour().alpha(sprite.alpha);
  canvas.picture(picture, foot, {w / 2, h}, GROUND_SCALE, 0, look);
}

float flying_angle(EffectShape shape, float direction, float age) {
  constexpr float SPIN_SPEED = 9;  // radians a second
  Flight flight = row_of(shape).flight;
  return flight == Flight::ahead ? direction : flight == Flight::spinning ? SPIN_SPEED * age : 0;
}
