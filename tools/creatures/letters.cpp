/*
 * Doubles a text drawing both ways and rounds its corners by comparing the neighbours of each
 * letter.
 */
#include "creatures/letters.h"

// Each letter becomes four. A corner between two sides of another letter takes that one.
Rows enlarged(const Rows& rows, int detail) {
  if (detail == 1) return rows;
  const int h = int(rows.size());
  auto at = [&](int x, int y) {
    if (y < 0 || y >= h || x < 0 || x >= int(rows[size_t(y)].size())) return '.';
    return rows[size_t(y)][size_t(x)];
  };
  Rows large(rows.size() * 2);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < int(rows[size_t(y)].size()); ++x)
      for (int down : {0, 1})
        for (int right : {0, 1}) {
          char beside = at(x + 2 * right - 1, y), over = at(x, y + 2 * down - 1);
          // The opposite sides must differ: a lone pixel has dots all round and would otherwise
          // lose its four quarters and vanish.
          bool corner = beside == over && at(x - 2 * right + 1, y) != beside &&
                        at(x, y - 2 * down + 1) != over;
          large[size_t(2 * y + down)] += corner ? beside : at(x, y);
        }
  return large;
}
