#include "content/statuses.h"
#include "content/enum_array.h"

namespace {

constexpr EnumArray<Status, StatusRow, int(Status::none) + 1> ROWS = {{
    {"freeze", 1.8f, "¡Congelado!", "Puede congelar (%d%%).", Colour(0x8fe3ff)},
    {"para", 3, "¡Paralizado!", "Puede paralizar (%d%%).", Colour(0xffe14d)},
    {"sleep", 4, "¡Dormido!", "Puede dormir (%d%%).", Colour(0xb9b6ff)},
    {"conf", 3, "¡Confundido!", "Puede confundir (%d%%).", Colour(0xff7ad9)},
    {"charm", 20, "¡Enamorado!", "Puede enamorar (%d%%).", Colour(0xff6fa8)},
    {"burn", 0, "", "", {}},
    {"poison", 0, "", "", {}},
    {"", 0, "", "", {}},
}};

}  // namespace

const StatusRow& row_of(Status status) {
  return ROWS[status];
}
