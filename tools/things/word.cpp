// The letters of the logo: blocks with cut corners, three bands of light and a thick foot.

#include "things/ops.h"

namespace {

struct Shape {
  int w = 0, h = 0;
  std::vector<bool> filled;
  bool at(int x, int y) const {
    return x >= 0 && y >= 0 && x < w && y < h && filled[size_t(y * w + x)];
  }
};

// One block becomes `size` pixels a side. Corners that stick out are cut, corners that point in are
// filled a little.
Shape carve(const std::vector<std::string>& rows, int size) {
  auto block = [&](int x, int y) {
    return y >= 0 && y < int(rows.size()) && x >= 0 && x < int(rows[size_t(y)].size()) &&
           rows[size_t(y)][size_t(x)] != '.';
  };
  Shape shape{int(rows[0].size()) * size, int(rows.size()) * size, {}};
  for (int y = 0; y < shape.h; ++y) {
    for (int x = 0; x < shape.w; ++x) {
      int bx = x / size, by = y / size;
      bool left = x % size < size / 2, up = y % size < size / 2;
      int sx = left ? -1 : 1, sy = up ? -1 : 1;
      int from_corner =
          (left ? x % size : size - 1 - x % size) + (up ? y % size : size - 1 - y % size);
      bool here = block(bx, by), beside = block(bx + sx, by), above = block(bx, by + sy);
      if (here && !beside && !above && !block(bx + sx, by + sy)) here = from_corner >= size / 2;
      if (!here && !block(bx, by) && beside && above) here = from_corner < 1;
      shape.filled.push_back(here);
    }
  }
  return shape;
}

Tone face_tone(const Shape& shape, int x, int y) {
  if (!shape.at(x, y - 1)) return Tone::glint;
  if (!shape.at(x - 1, y)) return Tone::light;
  if (!shape.at(x, y + 1) || !shape.at(x + 1, y)) return Tone::shade;
  // A chequered row lies between two bands.
  int upper = shape.h * 36 / 100, lower = shape.h * 74 / 100;
  bool odd = (x + y) % 2;
  if (y < upper || (y == upper && odd)) return Tone::light;
  return y < lower || (y == lower && odd) ? Tone::base : Tone::shade;
}

}  // namespace

// word amber 3,4 BRAMBLE block=5 gap=2 foot=4: every letter is a drawing, as letter_B.
void write_word(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point();
  std::string text = p.line.word("a word");
  int block = p.line.whole("block", 5, 2, 16), gap = p.line.whole("gap", 2, 0, 16),
      foot = p.line.whole("foot", 4, 0, 16);
  int left = int(at.x), top = int(at.y);
  for (char letter : text) {
    Shape shape = carve(p.recipes.drawing(p.line, std::string("letter_") + letter).rows, block);
    for (int y = 0; y < shape.h + foot; ++y) {
      for (int x = 0; x < shape.w; ++x) {
        if (shape.at(x, y)) {
          p.part.set(left + x, top + y, {of, face_tone(shape, x, y)});
          continue;
        }
        for (int up = 1; up <= foot; ++up)
          if (shape.at(x, y - up))
            p.part.set(left + x, top + y, {of, up == 1 ? Tone::line : Tone::deep});
      }
    }
    left += shape.w + gap;
  }
}
