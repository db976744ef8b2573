#include "stage/prop.h"

namespace {

constexpr PowerRow POWERS[POWER_COUNT] = {
    {"fury", "Furia", "+50% de daño", Colour(0xff6b4a)},
    {"haste", "Impulso", "+40% de velocidad", Colour(0xffd33d)},
    {"aegis", "Égida", "-40% de daño recibido", Colour(0x7fc8ff)},
    {"frenzy", "Frenesí", "-35% de recarga", Colour(0xc47bff)},
};
constexpr std::string_view TRAPS[TRAP_COUNT] = {"poison", "ice",   "fire",   "freeze",
                                                "shock",  "sleep", "confuse"};

}  // namespace

const PowerRow& row_of(Power power) {
  return POWERS[size_t(power)];
}
std::string_view id_of(Trap trap) {
  return TRAPS[size_t(trap)];
}
Colour colour_of(const Prop& altar) {
  return altar.legend ? Colour(0xffd23f) : row_of(altar.power).colour;
}
