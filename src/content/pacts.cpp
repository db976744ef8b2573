/*
 * Holds what each pact does, as one constant table indexed by the Pact value. A row joins the
 * effects that the game applies with the Spanish texts that the player reads, and row_of hands out
 * a reference to it. Nothing derives the texts from the numbers, so a change to one needs a change
 * to the other. The same cd can be told in two ways: 0.8 is a cooldown 20% lower, as in metronome,
 * or 1 / 0.8 = 1.25, so 25% faster attacks, as in frenzy.
 */
#include "content/pacts.h"

#include "content/enum_array.h"

// clang-format off
constexpr EnumArray<Pact, PactRow, PACT_COUNT> ROWS = {{
    {Pact::frenzy, "r_frenzy", "Frenesí", {.cd = 0.8f, .taken = 1.2f},
     "Atacas un 25% más rápido, pero recibes un 20% más de daño."},
    {Pact::glass, "r_glass", "Cañón de cristal", {.atk = 1.2f, .max_hp = 0.85f},
     "+20% de daño, pero tu vida máxima baja un 15%."},
    {Pact::swift, "r_swift", "Pies ligeros", {.spd = 1.2f, .foe_spd = 1.1f},
     "Te mueves un 20% más rápido, pero los enemigos también son un 10% más rápidos."},
    {Pact::blood, "r_blood", "Pacto de sangre", {.boss_dmg = 1.2f, .kill_hp = 2},
     "Recuperas 2 PS por cada Vorlan derrotado, pero los jefes pegan un 20% más fuerte."},
    {Pact::scholar, "r_scholar", "Saber prohibido", {.xp = 1.5f, .foe_hp = 1.2f},
     "+50% de experiencia, pero los enemigos tienen un 20% más de vida."},
    {Pact::stone, "r_stone", "Piel de piedra", {.spd = 0.85f, .taken = 0.75f},
     "Recibes un 25% menos de daño, pero te mueves un 15% más lento."},
    {Pact::contract, "contract", "Contrato del jefe", {.boss_hp = 1.25f, .coins = 1.5f},
     "+50% de monedas por piso, pero los jefes tienen un 25% más de vida."},
    {Pact::fast, "r_fast", "Ayuno", {.atk = 1.15f, .healing = 0.55f},
     "+15% de daño, pero las bayas y la cura del descanso curan un 45% menos."},
    {Pact::swarm, "r_swarm", "Llamada de la horda", {.atk = 1.12f, .xp = 1.2f, .spawn = 1.3f},
     "+12% de daño y +20% de experiencia, pero aparecen un 30% más de enemigos."},
    {Pact::quick, "r_quick", "Manos veloces", {.atk = 0.9f, .cd = 0.7f},
     "Tu enfriamiento baja un 30%, pero tu daño baja un 10%."},
    {Pact::heavy, "r_heavy", "Golpes cargados", {.atk = 1.22f, .cd = 1.2f},
     "+22% de daño, pero tu enfriamiento sube un 20%."},
    {Pact::overclock, "r_overclock", "Sobrecarga", {.cd = 0.75f, .max_hp = 0.9f},
     "Tu enfriamiento baja un 25%, pero tu vida máxima baja un 10%."},
    {Pact::metronome, "r_metronome", "Ritmo frenético", {.cd = 0.8f, .spawn = 1.15f},
     "Tu enfriamiento baja un 20%, pero aparecen un 15% más de enemigos."},
    {Pact::slowburn, "r_slowburn", "Brasa lenta", {.cd = 1.15f, .taken = 0.75f, .regen = 1},
     "Tu enfriamiento sube un 15%, pero recibes un 25% menos de daño y regeneras 1 PS por segundo."},
    {Pact::berserk, "r_berserk", "Furia ciega", {.atk = 1.1f, .cd = 0.85f, .taken = 1.1f},
     "Atacas un 15% más rápido y +10% de daño, pero recibes un 10% más de daño."},
    {Pact::time, "r_l_time", "Maestría del tiempo", {.cd = 0.3f},
     "Tu enfriamiento baja un 70%. Sin ningún coste."},
    {Pact::bag, "r_l_bag", "Doble equipaje", {.bag = 2},
     "Llevas dos objetos a la vez, como el Cubito Eterno y la Baya por Si Acaso, y recibes uno ya. Sin ningún coste."},
    {Pact::reap, "r_l_reap", "Sed de victoria", {.reap = 0.003f},
     "Cada Vorlan que derrotes aumenta tu daño permanentemente un 0,30%. Sin ningún coste."},
    {Pact::armor, "r_l_armor", "Coraza legendaria", {.def = 0.6f},
     "Tu defensa sube un 60%. Sin ningún coste."},
}};
// Rows are found by position, so a row out of place would give a pact the effects and texts of
// another; this stops the build instead. The order also decides what is legendary: each pact from
// `time` on counts as such, so one with a drawback belongs before it.
static_assert(in_order(ROWS, &PactRow::pact));
// clang-format on

const PactRow& row_of(Pact pact) {
  // The table lives as long as the program, so callers may keep the reference.
  return ROWS[pact];
}
