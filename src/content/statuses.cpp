/*
 * Holds one constant row for each status and returns it by reference. A status is its own index
 * into the table, and `none` has a row too, so looking it up needs no special case.
 */
#include "content/statuses.h"

#include "content/enum_array.h"

namespace {

constexpr EnumArray<Status, StatusRow, int(Status::none) + 1> ROWS = {{
    {Status::freeze, "freeze", 1.8f, "¡Congelado!", "Puede congelar (%d%%).", Colour(0x8fe3ff),
     "type:ice"},
    {Status::para, "para", 3, "¡Paralizado!", "Puede paralizar (%d%%).", Colour(0xffe14d),
     "type:electric"},
    {Status::sleep, "sleep", 4, "¡Dormido!", "Puede dormir (%d%%).", Colour(0xb9b6ff),
     "type:psychic"},
    {Status::conf, "conf", 3, "¡Confundido!", "Puede confundir (%d%%).", Colour(0xff7ad9),
     "type:ghost"},
    {Status::charm, "charm", 20, "¡Enamorado!", "Puede enamorar (%d%%).", Colour(0xff6fa8),
     "st:charm"},
    {Status::burn, "burn", 0, "", "", {}, ""},
    {Status::poison, "poison", 0, "", "", {}, ""},
    {Status::none, "", 0, "", "", {}, ""},
}};
// Stops the build if a row is out of place, which would give a status another's texts and
// duration.
static_assert(in_order(ROWS, &StatusRow::status));

}  // namespace

const StatusRow& row_of(Status status) {
  return ROWS[status];
}
