/*
 * Describes the game modes in one table and answers questions about them from it. The getters use
 * the mode as an index, while `find_mode` goes the other way and searches for an id. Both
 * directions read the same rows, so an id from `id_of` leads back to its mode.
 */
#include "content/modes.h"

#include <algorithm>
#include <array>

#include "content/enum_array.h"

namespace {

using enum Mode;

struct Row {
  Mode mode;
  std::string_view id, name;
  // Five is what the normal mode needs; a sixth rule anywhere takes a larger array.
  std::array<std::string_view, 5> rules;  // unused ones are empty
};

constexpr EnumArray<Mode, Row, MODE_COUNT> ROWS = {{
    {normal,
     "normal",
     "Partida normal",
     {"Sobrevive mientras llegan enemigos sin parar.",
      "Sube de nivel y elige movimientos y objetos.",
      "Vence a los jefes que aparecen cada pocos minutos.",
      "Al terminar ganas Vorlanedas y, a veces, tickets.",
      "Dura 60 minutos: Quorath llega en el minuto 30 y Nocthar en el 60."}},
    {daily,
     "daily",
     "Desafío diario",
     {"El Vorlan y la regla de hoy cambian cada día y son iguales para todos.",
      "Intenta mejorar tu mejor tiempo del día.", "+25% de monedas."}},
    {rush,
     "rush",
     "Rush de Jefes",
     {"Solo jefes y legendarios, uno tras otro.", "Cada jefe es más fuerte que el anterior.",
      "Tu récord cuenta cuántos jefes derrotas."}},
    {tower,
     "tower",
     "La torre",
     {"60 pisos, cada uno con un jefe fijo y un jefe grande cada 5.",
      "Entre pisos eliges descanso o pactos de riesgo.",
      "Cada 5 pisos ganas una reliquia permanente.", "No hay movimientos Crest ni Bulkform."}},
    {rifts,
     "rifts",
     "Contrarreloj de grietas",
     {"8 minutos: las grietas se abren sin parar.", "Gana todas las peleas que puedas.",
      "+25% de monedas."}},
    {type,
     "type",
     "Supervivencia por tipo",
     {"Solo aparecen Vorlan del tipo elegido y sus jefes.", "+50% de monedas."}},
    {team,
     "team",
     "Modo Equipo",
     {"Lleva hasta 3 Vorlan y cámbialos en plena partida.",
      "Si uno cae, entra el siguiente; los de banca se recuperan.",
      "Cada Vorlan conserva sus propios movimientos."}},
    {coop,
     "coop",
     "Modo Cooperativo",
     {"Un segundo Vorlan te acompaña y ataca solo.",
      "Con un segundo mando, el jugador 2 lo mueve con su stick izquierdo.",
      "Comparte tus mejoras. -20% de monedas."}},
    {party,
     "party",
     "Modo Fiesta",
     {"Elige cualquier Vorlan, lo tengas o no.", "No puedes morir.",
      "No se guarda ningún progreso."}},
    {chal,
     "chal",
     "Retos de 10 minutos",
     {"Cada intento dura 10 minutos como máximo. Si no lo logras, no hay premio y puedes "
      "reintentar. Cada reto da su premio una sola vez."}},
}};
// The getters index by mode and never look at `Row::mode`, so a row out of place would give one
// mode the name and rules of another.
static_assert(in_order(ROWS, &Row::mode));

}  // namespace

std::string_view id_of(Mode mode) {
  return ROWS[mode].id;
}
std::string_view name_of(Mode mode) {
  return ROWS[mode].name;
}
std::span<const std::string_view> rules_of(Mode mode) {
  const auto& rules = ROWS[mode].rules;
  // The span ends before the first empty text: "chal" gives 1 rule, "daily" 3. With all five in
  // use, as in "normal", the search reaches the end and gives 5. An empty text in the middle would
  // hide those after it. `rules` has to be a reference, as the span would outlive a copy.
  return {rules.begin(), std::ranges::find(rules, "")};
}

std::optional<Mode> find_mode(std::string_view id) {
  // The cast is valid because the modes count up from 0 without gaps and MODE_COUNT is derived
  // from the last one.
  for (int i = 0; i < MODE_COUNT; ++i)
    if (id_of(Mode(i)) == id) return Mode(i);
  // An unknown id gives an empty result, which callers can tell from `normal`, the mode with value
  // 0.
  return {};
}
