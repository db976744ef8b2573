/*
 * Holds the numbers and texts of the boosts and of the small consolation bonuses, and works out
 * what a number of boost levels is worth. Both tables are indexed by their enum, so rows must
 * follow the order of the enumerators, which the build checks. `worth_of` reads its row through
 * `row_of` and keeps no state.
 */
#include "content/boosts.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "content/enum_array.h"

namespace {

// Fills `max` for boosts that can be taken without end; those with a real maximum stop at 6 to 40
// levels.
constexpr int NO_LIMIT = 99999;

// clang-format off
constexpr EnumArray<Boost, BoostRow, BOOST_COUNT> BOOSTS = {{
    {Boost::hp, "heart", "Vigor", "+20 de vida máxima (y la recupera).", NO_LIMIT, 20},
    {Boost::atk, "fist", "Potencia", "+10% de daño con todos los movimientos.", 40, 0.1f},
    {Boost::spd, "boot", "Carrera", "+7% de velocidad de movimiento.", 8, 0.07f},
    {Boost::cd, "clock", "Reflejos", "-8% de recarga en todos los movimientos.", 10, -0.08f},
    {Boost::def, "shield", "Coraza", "+6% de reducción de daño recibido.", 12, 0.06f},
    {Boost::regen, "sprout", "Síntesis", "+0.9 de vida regenerada por segundo.", NO_LIMIT, 0.9f},
    {Boost::magnet, "magnet", "Imán", "+30% de radio de recogida de experiencia.", 6, 0.3f},
    {Boost::xp, "book", "Aprendizaje", "+12% de experiencia ganada.", 8, 0.12f},
    {Boost::size, "size", "Calibre", "+12% de tamaño de proyectiles, orbes y áreas.", 6, 0.12f},
    {Boost::heal, "mendberry", "Baya por Si Acaso", "Recupera el 45% de tu vida ahora mismo.",
     NO_LIMIT, 0.45f},
    {Boost::mult, "cards", "Multiplicador",
     "+1 proyectil en movimientos de disparo, cono y bumerán (cada nivel rinde menos).",
     NO_LIMIT, 0.6f, 5},
    {Boost::pierce, "pierce", "Fuerza Perforante",
     "+1 perforación en disparos, conos y ondas (cada nivel rinde menos).",
     NO_LIMIT, 0.7f, 6},
    {Boost::amp, "amp", "Amplificador",
     "+12% de probabilidad y duración de estados: parálisis, congelación, confusión, quemadura y "
     "veneno.",
     NO_LIMIT, 0.12f, 0.8f},
    {Boost::lens, "lens", "Lente de Precisión",
     "+3% de probabilidad de crítico (3 niveles: +9%; luego rinde menos, tope 30%).",
     NO_LIMIT, 0.03f, 0.21f, 3},
    {Boost::treasure, "treasure", "Imán del Tesoro",
     "+8% de Vorlanedas al acabar la partida (rinde menos con cada nivel).",
     NO_LIMIT, 0.08f, 1},
    {Boost::fang, "fang", "Colmillo Vampírico",
     "Recuperas un 4% del daño que haces (3 niveles: 12%; luego rinde menos, tope 25%).",
     NO_LIMIT, 0.04f, 0.13f, 3},
    {Boost::edge, "edge", "Filo Fatal",
     "+12% de daño crítico (rinde menos con cada nivel, tope x3).",
     NO_LIMIT, 0.12f, 1.5f},
    {Boost::double_strike, "doublestrike", "Golpe Doble",
     "+6% de probabilidad de golpear dos veces (rinde menos, tope 45%).",
     NO_LIMIT, 0.06f, 0.45f},
}};
static_assert(in_order(BOOSTS, &BoostRow::boost));

// The `cd` bonus is stored as a positive 0.03 although its text says -3%, while `Boost::cd` holds
// a negative share. Whoever applies the two must treat the signs differently.
constexpr EnumArray<SmallBonus, SmallBonusRow, SMALL_BONUS_COUNT> SMALL_BONUSES = {{
    {SmallBonus::hp, "+15 PS máximos", 15},
    {SmallBonus::atk, "+4% de daño", 0.04f},
    {SmallBonus::spd, "+3% de velocidad", 0.03f},
    {SmallBonus::cd, "-3% de recarga", 0.03f},
}};
static_assert(in_order(SMALL_BONUSES, &SmallBonusRow::bonus));
// clang-format on

}  // namespace

const BoostRow& row_of(Boost boost) {
  return BOOSTS[boost];
}

const SmallBonusRow& row_of(SmallBonus bonus) {
  return SMALL_BONUSES[bonus];
}

// Adds equal steps for the first `alike` levels, then a curve that flattens out. It doesn't hold
// `level` to the row's `max`.
float worth_of(Boost boost, int level) {
  const BoostRow& row = row_of(boost);
  // Without a cap all levels count alike, so the early return below is taken and nothing is
  // divided by a zero cap.
  const int alike = row.cap > 0 ? std::min(level, row.alike) : level;
  const float worth = float(alike) * row.each;
  if (alike == level) return worth;
  // `cap` bounds only this curved part, not the equal steps before it. For `lens`, three levels
  // give 0.09, the fourth brings about 0.118, and more levels approach 0.09 + 0.21 = 0.30.
  return worth + row.cap * (1 - std::exp(-float(level - alike) * row.each / row.cap));
}
