/*
 * Lists the daily and weekly missions as constant tables and finds one by its id. Each row ties a
 * deed to its possible goals, the terms on which it counts, the reward and the text to show.
 * `find_mission` searches the same spans that the two getters return, so a row added to either
 * table is found without further work. No progress is kept here, since the rows are constant.
 */
#include "content/missions.h"

#include <algorithm>

namespace {

using enum Deed;
using enum MissionValue;

// clang-format off
constexpr Mission DAILY[] = {
    {"kill", creature_felled, {300, 500, 800}, {}, {.coins = 150, .tickets = 2},
     "Derrota a %s Vorlan"},
    {"killType", creature_felled, {30, 50, 80}, {.of_type = true}, {.coins = 200, .tickets = 2},
     "Derrota a %s Vorlan de tipo %s"},
    {"survive", run_ended, {5, 7, 9}, {.value = minutes}, {.coins = 200, .tickets = 3},
     "Aguanta %s minutos en una run"},
    {"level", run_ended, {8, 12, 15}, {.value = level}, {.coins = 200, .tickets = 2},
     "Llega al nivel %s en una run"},
    {"boss", boss_beaten, {1, 2}, {}, {.coins = 250, .tickets = 3},
     "Derrota a %s jefes", "Derrota a un jefe"},
    {"chest", chest_opened, {1, 2}, {}, {.coins = 200, .tickets = 2},
     "Abre %s cofres con candado", "Abre un cofre con candado"},
    {"coins", run_ended, {100, 200, 300}, {.value = coins}, {.coins = 150, .tickets = 2},
     "Recoge %s monedas en tus runs"},
    {"playType", run_ended, {3}, {.value = minutes, .of_type = true}, {.coins = 200, .tickets = 3},
     "Aguanta %s minutos con un Vorlan de tipo %s"},
    {"item", item_taken, {1}, {}, {.coins = 150, .tickets = 2},
     "Encuentra un objeto equipable"},
    {"evolve", move_evolved, {1}, {}, {.coins = 250, .tickets = 3},
     "Evoluciona un movimiento"},
    {"mDaily", run_ended, {1}, {.mode = Mode::daily}, {.coins = 250, .tickets = 3},
     "Juega el Desafío diario"},
    {"mRush", run_ended, {2, 4}, {.value = bosses, .mode = Mode::rush},
     {.coins = 300, .tickets = 3}, "Derrota a %s jefes en el Rush de Jefes"},
    {"mMods", run_ended, {4, 6}, {.value = minutes, .modifiers = 1}, {.coins = 300, .tickets = 3},
     "Aguanta %s minutos con algún modificador activo"},
    {"mType", run_ended, {4, 6}, {.value = minutes, .mode = Mode::type},
     {.coins = 300, .tickets = 3}, "Aguanta %s minutos en Supervivencia por tipo"},
    {"mTeam", run_ended, {5, 8}, {.value = minutes, .mode = Mode::team},
     {.coins = 300, .tickets = 3}, "Aguanta %s minutos en Modo Equipo"},
    {"mTower", run_ended, {2, 3}, {.value = floors, .mode = Mode::tower},
     {.coins = 350, .tickets = 3}, "Supera %s pisos de la Torre"},
    {"mRifts", run_ended, {2, 3}, {.value = rifts, .mode = Mode::rifts},
     {.coins = 350, .tickets = 3}, "Gana %s grietas en la Contrarreloj de grietas"},
};

// Every weekly row pays one `tickets10`, which no daily row does. Modes are written in full
// because a bare `rifts` already means the MissionValue. Two goals leave the third at 0: {6, 9}
// becomes {6, 9, 0}. With the default value a row counts deeds, so "wDailyCh" with goal 3 takes
// three daily runs, while "wRush" with goal 6 wants six bosses in one run. The second text is
// needed only where 1 is a goal and the sentence has a number, as in "wrift".
constexpr Mission WEEKLY[] = {
    {"wkill", creature_felled, {4000, 6000}, {}, {.coins = 800, .tickets10 = 1},
     "Derrota a %s Vorlan"},
    {"wrift", rift_won, {1, 2}, {}, {.coins = 1000, .tickets10 = 1},
     "Gana %s peleas en grietas", "Gana una pelea en una grieta"},
    {"wboss", boss_beaten, {4, 6}, {}, {.coins = 900, .tickets10 = 1},
     "Derrota a %s jefes"},
    {"wsurvive", run_ended, {12, 15}, {.value = minutes}, {.coins = 1000, .tickets10 = 1},
     "Aguanta %s minutos en una run"},
    {"wevolve", move_evolved, {3, 5}, {}, {.coins = 900, .tickets10 = 1},
     "Evoluciona %s movimientos"},
    {"wdaily", daily_claimed, {8, 12}, {}, {.coins = 800, .tickets10 = 1},
     "Completa %s misiones diarias"},
    {"wDailyCh", run_ended, {3, 5}, {.mode = Mode::daily},
     {.coins = 1000, .tickets = 3, .tickets10 = 1}, "Juega %s Desafíos diarios"},
    {"wRush", run_ended, {6, 9}, {.value = bosses, .mode = Mode::rush},
     {.coins = 1100, .tickets = 3, .tickets10 = 1}, "Derrota a %s jefes en una sola partida de Rush de Jefes"},
    {"wType", run_ended, {8, 12}, {.value = minutes, .mode = Mode::type},
     {.coins = 1100, .tickets = 3, .tickets10 = 1}, "Aguanta %s minutos en Supervivencia por tipo"},
    {"wTeam", run_ended, {10, 15}, {.value = minutes, .mode = Mode::team},
     {.coins = 1200, .tickets = 3, .tickets10 = 1}, "Aguanta %s minutos en Modo Equipo"},
    {"wTower", run_ended, {6, 9}, {.value = floors, .mode = Mode::tower},
     {.coins = 1300, .tickets = 4, .tickets10 = 1}, "Supera %s pisos de la Torre en una sola partida"},
    {"wRifts", run_ended, {5, 7}, {.value = rifts, .mode = Mode::rifts},
     {.coins = 1300, .tickets = 4, .tickets10 = 1}, "Gana %s grietas en una Contrarreloj de grietas"},
    {"wMods", run_ended, {6, 8}, {.value = minutes, .modifiers = 3},
     {.coins = 1200, .tickets = 3, .tickets10 = 1}, "Aguanta %s minutos con 3 o más modificadores"},
};
// clang-format on

}  // namespace

// Rows with `of_type` have a second %s for the type after the one for the goal, so the order of
// the two matters to translations too. Rows without any %s, such as "item", have 1 as their only
// goal.
std::span<const Mission> daily_missions() {
  return DAILY;
}

std::span<const Mission> weekly_missions() {
  return WEEKLY;
}

// The first match wins and daily rows come first, so an id has to be unique across both tables:
// "kill" and "wkill", for example.
const Mission* find_mission(std::string_view id) {
  // The list of spans is temporary, but the rows they refer to aren't. Both loops lead to the row
  // in its table, so the returned address stays valid; taking each mission by value would return
  // the address of a dead copy.
  for (std::span<const Mission> table : {daily_missions(), weekly_missions()})
    for (const Mission& mission : table)
      if (mission.id == id) return &mission;
  return nullptr;
}
