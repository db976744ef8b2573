/*
 * Holds the fixed tables of altar powers and trap ids and looks them up by enum value.
 */
#include "stage/prop.h"

#include "content/enum_array.h"

namespace {

constexpr EnumArray<Power, PowerRow, POWER_COUNT> POWERS = {{
    {Power::fury, "fury", "Furia", "+50% de daño", Colour(0xff6b4a)},
    {Power::haste, "haste", "Impulso", "+40% de velocidad", Colour(0xffd33d)},
    {Power::aegis, "aegis", "Égida", "-40% de daño recibido", Colour(0x7fc8ff)},
    {Power::frenzy, "frenzy", "Frenesí", "-35% de recarga", Colour(0xc47bff)},
}};
// row_of indexes by the enum's value, so a row out of order would give another power's text and
// colour. This stops the build instead.
static_assert(in_order(POWERS, &PowerRow::power));
constexpr EnumArray<Trap, std::string_view, TRAP_COUNT> TRAPS =
    by_id<Trap, std::string_view>({{Trap::poison, "poison"},
                                   {Trap::sticky, "ice"},
                                   {Trap::fire, "fire"},
                                   {Trap::freeze, "freeze"},
                                   {Trap::shock, "shock"},
                                   {Trap::sleep, "sleep"},
                                   {Trap::confuse, "confuse"}});

}  // namespace

const PowerRow& row_of(Power power) {
  return POWERS[power];
}
std::string_view id_of(Trap trap) {
  return TRAPS[trap];
}
Colour colour_of(const Prop& altar) {
  // A legendary altar ignores its `power`. Other kinds of props would get the colour of whatever
  // power they hold by default.
  return altar.legend ? Colour(0xffd23f) : row_of(altar.power).colour;
}
