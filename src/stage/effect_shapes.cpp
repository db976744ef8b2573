#include "stage/effect_shapes.h"

#include <array>

const ShapeRow& row_of(EffectShape shape) {
  static const std::array<ShapeRow, EFFECT_SHAPE_COUNT> rows = [] {
    std::array<ShapeRow, EFFECT_SHAPE_COUNT> all;
    for (std::span<const ShapeRow> set :
         {element_shapes, weapon_shapes, sign_shapes, great_shapes, super_shapes, spark_shapes})
      for (const ShapeRow& row : set) all[size_t(row.shape)] = row;
    return all;
  }();
  return rows[size_t(shape)];
}

LetterGrid letters_of(EffectShape shape, int frame) {
  const ShapeRow& row = row_of(shape);
  LetterGrid grid(row.w, row.h);
  row.paint(grid, frame);
  return grid;
}
