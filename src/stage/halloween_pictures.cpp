/*
 * Paints the Halloween pictures from grids of letters, in which a table of inks gives each letter
 * its colour. The constructor reshapes some grids, then paint() colours them and shades their
 * borders as if lit from the upper left. Pumpkins and chests are painted twice from one grid, as a
 * body with a dark face and as the face alone, so that the two fit exactly. halloween_pictures()
 * does all of this once, on its first call.
 */
#include "stage/halloween_pictures.h"

#include <span>
#include <string_view>

#include "stage/letter_grid.h"
#include "stage/palette.h"

namespace {

// untranslated from here on: letter grids

LetterGrid read(std::initializer_list<std::string_view> rows) {
  // The first row sets the width, so there must be at least one row and all should be equally
  // long. The rim letter is what lit() treats as the border of a shape and what paint() leaves
  // unshaded.
  LetterGrid grid(int(rows.begin()->size()), int(rows.size()));
  grid.rim = 'k';
  grid.draw(rows);
  return grid;
}

// Has no 'k' of its own: the constructor adds the rim with outline(). The 'Y' letters are the
// openings of the face, which FACE picks out.
LetterGrid pumpkin_rows() {
  return read({
      ".......gg.....",  //
      "......gg......",  //
      "..OOOoOOoOOO..",  //
      ".OOoOOOOOOoOO.",  //
      "OOoOYOOOOYOoOO",  //
      "OOoYYYOOYYYoOO",  //
      "OOoOOOYYOOOoOO",  //
      "OYoOOOOOOOOoYO",  //
      "OYYYOYYYYOYYYO",  //
      "OOYYYYOOYYYYOO",  //
      ".OOoYYYYYYoOO.",  //
      "..OOOoOOoOOO..",
  });
}

LetterGrid stone_rows() {
  return read({
      "...kkkk...",  //
      ".kkSSSSkk.",  //
      ".kSSddSSk.",  //
      "kSSSddSSSk",  //
      "kSddddddSk",  //
      "kSSSddSSSk",  //
      "kSSSddSSSk",  //
      "kSSSSSSSSk",  //
      "kkkkkkkkkk",
  });
}

// 'm' and 'g' need the inks in paint_grave(), as STONE has none for them.
LetterGrid grave_rows() {
  return read({
      "...kkkkkk...",  //
      ".kkSSSSSSkk.",  //
      ".kSSSddSSSk.",  //
      "kmmSSddSSSSk",  //
      "kmSddddddSSk",  //
      "kSSSSddSSSSk",  //
      "kSSSSddSSSSk",  //
      "kSSSSddSSSmk",  //
      "kSSSSddSSmmk",  //
      "kSSSSSSSSSmk",  //
      "gkSgSSSgSSkg",  //
      "gggggggggggg",
  });
}

// draw_pumpkin_chest() hides the top three rows once the chest is used, so changes to the lid's
// height must be matched there.
LetterGrid chest_rows() {
  return read({
      "........gg........",  //
      "....kkkkggkkkk....",  //
      "..kkOOOoOOoOOOkk..",  //
      ".kooooooooooooook.",  //
      "kOOoOOOOOOOOOOoOOk",  //
      "kOoOOYOOOOOOYOOoOk",  //
      "kOoOYYYOOOOYYYOoOk",  //
      "kOoOOOOOYYOOOOOoOk",  //
      "kOYOOOOOOOOOOOOYOk",  //
      "kOYYYOYYYYYYOYYYOk",  //
      "kOOYYYYYOOYYYYYOOk",  //
      ".kOOOYYYYYYYYOOOk.",  //
      "..kkkkkkkkkkkkkk..",
  });
}

LetterGrid bone_rows() {
  return read({
      ".kk....kk.",  //
      "kwwkkkkwwk",  //
      ".kwwwwwwk.",  //
      "kwwkkkkwwk",  //
      ".kk....kk.",
  });
}

LetterGrid skull_rows() {
  return read({
      ".kkkk.",  //
      "kwwwwk",  //
      "kkwkwk",  //
      "kwwwwk",  //
      ".kwwk.",  //
      "..kk..",
  });
}

// The lowest three rows, from the one above the brim, overlap the head. Its width and height also
// set the point on which draw_witch_hat() places it.
LetterGrid hat_rows() {
  return read({
      "..........ccc...",  //
      ".......cccccc...",  //
      ".......cccc.....",  //
      ".......cccc.....",  //
      ".....cccccc.....",  //
      ".....cccccc.....",  //
      ".....cccccc.....",  //
      "....cccccccc....",  //
      "....cccccccc....",  //
      "....bbbGGbbb....",  //
      "....cccccccc....",  //
      "kcccccccccccccck",  //
      "kkkkkkkkkkkkkkkk",
  });
}

// --- Their colours

constexpr Rgba rgb(uint32_t hex) {
  // The casts keep the low eight bits of each shift: 0xe86a14 becomes 232, 106 and 20, fully
  // opaque.
  return {uint8_t(hex >> 16), uint8_t(hex >> 8), uint8_t(hex), 255};
}

struct Ink {
  char letter;
  Rgba colour;
};
// In the body the openings are painted in UNLIT, which is what shows when no face is drawn over
// them.
constexpr Rgba RIND = rgb(0xe86a14), RIM = rgb(0x3a1404), STEM = rgb(0x4f8a2a),
               UNLIT = rgb(0x5a2206);  // a face without a candle
// FACE has a single ink, so all else stays unpainted. It is white so that the tint given when
// drawing sets the colour of the flame.
constexpr Ink
    PUMPKIN[] = {{'k', RIM}, {'O', RIND}, {'o', rgb(0x8a3206)}, {'g', STEM}, {'Y', UNLIT}},
    CHEST[] = {{'k', RIM}, {'O', RIND}, {'o', rgb(0x9a3a08)}, {'g', STEM}, {'Y', UNLIT}},
    FACE[] = {{'Y', {255, 255, 255, 255}}},
    STONE[] = {{'k', rgb(0x2a2c36)}, {'S', rgb(0x7a7e8c)}, {'d', rgb(0x4a4d5a)}},
    BONE[] = {{'k', rgb(0x4a4438)}, {'w', rgb(0xe8e2d0)}},
    HAT[] = {
        {'k', rgb(0x1a1028)}, {'c', rgb(0x3a2458)}, {'b', rgb(0xff8a2a)}, {'G', rgb(0xffe14a)}};

// Light comes from the upper left, as on all that the ground holds.
Rgba lit(const LetterGrid& grid, int x, int y, Rgba colour) {
  // A change from one inner letter to another is no border, so stems, ribs and engravings don't
  // get an edge of their own.
  auto ends = [&](int column, int row) {
    char there = grid.at(column, row);
    return there == LetterGrid::EMPTY || there == grid.rim;
  };
  // Tested first, so a pixel at the upper right or lower left corner, which borders on both sides,
  // is lit and not darkened.
  if (ends(x, y - 1) || ends(x - 1, y)) return lighter(colour, 4);
  if (ends(x, y + 1) || ends(x + 1, y)) return darker(colour, 12);
  return colour;
}

Pixels paint(const LetterGrid& grid, std::span<const Ink> inks) {
  Pixels pixels(grid.w, grid.h);
  for (int y = 0; y < grid.h; ++y)
    for (int x = 0; x < grid.w; ++x)
      for (const Ink& ink : inks) {
        // A letter without an ink leaves its pixel as the new Pixels had it, which is how FACE
        // drops the rest of the pumpkin.
        if (ink.letter != grid.at(x, y)) continue;
        // The rim and the face keep their exact colours. Shading would make the openings look
        // raised.
        bool flat = ink.letter == grid.rim || ink.letter == 'Y';
        pixels.at(x, y) = flat ? ink.colour : lit(grid, x, y, ink.colour);
      }
  return pixels;
}

// The engraving is derived from the stone's tone, so one grid serves graves of different colours,
// while moss and grass stay the same.
Pixels paint_grave(Rgba stone) {
  const Ink inks[] = {{'k', rgb(0x2a2c36)},
                      {'S', stone},
                      {'d', shade(stone, -0.4)},
                      {'m', rgb(0x4f7a3a)},
                      {'g', rgb(0x3f6a2c)}};
  return paint(grave_rows(), inks);
}

// Both pictures have the size of the grid, so they can be drawn at the same foot without any
// offset.
void carve(Carved& to, const LetterGrid& grid, std::span<const Ink> inks) {
  to.body.replace(paint(grid, inks));
  to.face.replace(paint(grid, FACE));
}

}  // namespace

HalloweenPictures::HalloweenPictures() {
  constexpr float GREAT_CHEST_SCALE = 1.49f;  // at 1.5 its halves would round differently
  constexpr float MAX_BONE_ANGLE = 1.2f;      // radians
  // The outline is added after reshaping and before carving, so that the rim is there when paint()
  // looks for borders. The other grids bring their 'k' letters with them.
  LetterGrid framed = reshaped(pumpkin_rows(), 1, 0);
  framed.outline();
  carve(pumpkin, framed, PUMPKIN);
  carve(chest, chest_rows(), CHEST);
  // Enlarges the letters instead of the finished picture, so light and rim are worked out anew for
  // the larger shape.
  carve(great_chest, reshaped(chest_rows(), GREAT_CHEST_SCALE, 0), CHEST);
  stone.replace(paint(stone_rows(), STONE));
  skull.replace(paint(skull_rows(), BONE));
  hat.replace(paint(hat_rows(), HAT));
  for (size_t i = 0; i < bones.size(); ++i) {
    // Runs evenly from -1 to 1, so there must be at least two bones. With five, the second gets
    // -0.5 and is turned by -0.6 radians.
    float turned = 2 * float(i) / float(bones.size() - 1) - 1;
    bones[i].replace(paint(reshaped(bone_rows(), 1, MAX_BONE_ANGLE * turned), BONE));
  }
  // The order counts: grave_for() takes the first for a `look` below 0.5 and the second from there
  // on.
  graves[0].replace(paint_grave(rgb(0x7a7e8c)));
  graves[1].replace(paint_grave(rgb(0x8a8476)));
}

// The static is built on the first call, and other threads wait for it. It is never changed
// afterwards, so references to its pictures can be kept.
const HalloweenPictures& halloween_pictures() {
  static const HalloweenPictures all;
  return all;
}
