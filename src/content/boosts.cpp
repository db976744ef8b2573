#include "content/boosts.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "content/enum_array.h"

namespace {

constexpr int no_limit = 99999;

// clang-format off
constexpr EnumArray<Boost, BoostRow, BOOST_COUNT> rows = {{
    {Boost::hp, "heart", "Vigor", "+20 de vida máxima (y la recupera).", no_limit},
    {Boost::atk, "fist", "Potencia", "+10% de daño con todos los movimientos.", 40},
    {Boost::spd, "boot", "Carrera", "+7% de velocidad de movimiento.", 8},
    {Boost::cd, "clock", "Reflejos", "-8% de recarga en todos los movimientos.", 10},
    {Boost::def, "shield", "Coraza", "+6% de reducción de daño recibido.", 12},
    {Boost::rgn, "sprout", "Síntesis", "+0.9 de vida regenerada por segundo.", no_limit},
    {Boost::mag, "magnet", "Imán", "+30% de radio de recogida de experiencia.", 6},
    {Boost::xp, "book", "Aprendizaje", "+12% de experiencia ganada.", 8},
    {Boost::size, "size", "Calibre", "+12% de tamaño de proyectiles, orbes y áreas.", 6},
    {Boost::heal, "mendberry", "Baya por Si Acaso", "Recupera el 45% de tu vida ahora mismo.",
     no_limit},
    {Boost::mult, "cards", "Multiplicador",
     "+1 proyectil en movimientos de disparo, cono y bumerán (cada nivel rinde menos).",
     no_limit, {0.6f, 5}},
    {Boost::pierce, "pierce", "Fuerza Perforante",
     "+1 perforación en disparos, conos y ondas (cada nivel rinde menos).",
     no_limit, {0.7f, 6}},
    {Boost::amp, "amp", "Amplificador",
     "+12% de probabilidad y duración de estados: parálisis, congelación, confusión, quemadura y "
     "veneno.",
     no_limit, {0.12f, 0.8f}},
    {Boost::lens, "lens", "Lente de Precisión",
     "+3% de probabilidad de crítico (3 niveles: +9%; luego rinde menos, tope 30%).",
     no_limit, {0.03f, 0.21f, 3}},
    {Boost::trs, "treasure", "Imán del Tesoro",
     "+8% de Vorlanedas al acabar la partida (rinde menos con cada nivel).",
     no_limit, {0.08f, 1}},
    {Boost::fang, "fang", "Colmillo Vampírico",
     "Recuperas un 4% del daño que haces (3 niveles: 12%; luego rinde menos, tope 25%).",
     no_limit, {0.04f, 0.13f, 3}},
    {Boost::edge, "edge", "Filo Fatal",
     "+12% de daño crítico (rinde menos con cada nivel, tope x3).",
     no_limit, {0.12f, 1.5f}},
    {Boost::dstrike, "doublestrike", "Golpe Doble",
     "+6% de probabilidad de golpear dos veces (rinde menos, tope 45%).",
     no_limit, {0.06f, 0.45f}},
}};
static_assert(in_order(rows, &BoostRow::boost));
// clang-format on

}  // namespace

const BoostRow& row_of(Boost boost) {
  return rows[boost];
}

float worth_of(Boost boost, int level) {
  const BoostCurve& curve = row_of(boost).curve;
  if (level <= 0 || curve.cap <= 0) return 0;
  int alike = std::min(level, curve.alike), later = level - alike;
  return float(alike) * curve.first +
         curve.cap * (1 - std::exp(-float(later) * curve.first / curve.cap));
}
