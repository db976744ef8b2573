/*
 * Finds a shape's row in a table gathered from all sets on first use, and paints its letters. A
 * shape that no set lists keeps the default row, whose null `paint` must not be called.
 */
#include "stage/effect_shapes.h"

#include "content/enum_array.h"

const ShapeRow& row_of(EffectShape shape) {
  static const EnumArray<EffectShape, ShapeRow, EFFECT_SHAPE_COUNT> rows = [] {
    EnumArray<EffectShape, ShapeRow, EFFECT_SHAPE_COUNT> all;
    for (std::span<const ShapeRow> set :
         {ELEMENT_SHAPES, WEAPON_SHAPES, SIGN_SHAPES, GREAT_SHAPES, SUPER_SHAPES, SPARK_SHAPES})
      for (const ShapeRow& row : set) all[row.shape] = row;
    return all;
  }();
  return rows[shape];
}

LetterGrid letters_of(EffectShape shape, int frame) {
  const ShapeRow& row = row_of(shape);
  LetterGrid grid(row.w, row.h);
  row.paint(grid, frame);
  return grid;
}
