/*
 * Holds the two tables of goals and pays out their rewards. A goal has no progress of its own: its
 * function reads the current value from the save or the collection whenever it is asked. What is
 * stored is the set of claimed ids, which claim() extends in the same step as it adds the coins
 * and tickets.
 */
#include "older/menu/goals.h"

#include "progress/collection.h"
#include "progress/save.h"

namespace older {

namespace {

// Makes a plain function for each statistic, so that it fits the pointer in Goal just as
// owned_count does.
template <Stat OF>
int so_far() {
  return saved().stats[OF];
}

// clang-format off
constexpr Goal MISSIONS[] = {
    {"m_kill100", "Derrota 100 Vorlan", so_far<Stat::kills>, 100, 150, 0},
    {"m_kill500", "Derrota 500 Vorlan", so_far<Stat::kills>, 500, 400, 1},
    {"m_time3", "Sobrevive 3:00 en una partida", so_far<Stat::best_time>, 180, 200, 0},
    {"m_time6", "Sobrevive 6:00 en una partida", so_far<Stat::best_time>, 360, 500, 1},
    {"m_lv10", "Llega al nivel 10", so_far<Stat::best_level>, 10, 200, 0},
    {"m_lv25", "Llega al nivel 25", so_far<Stat::best_level>, 25, 500, 0},
    {"m_boss1", "Derrota a un jefe", so_far<Stat::bosses>, 1, 300, 1},
    {"m_chest5", "Abre 5 cofres", so_far<Stat::chests>, 5, 200, 0},
    {"m_runs5", "Completa 5 partidas", so_far<Stat::runs>, 5, 250, 0},
    {"m_pull3", "Haz 3 tiradas en el gacha", so_far<Stat::pulls>, 3, 150, 0},
};
// The last three columns are target, coins and tickets. Times are in seconds, so 10:00 is 600. The
// save knows a claimed goal by its id, so changing an id would let players claim that reward
// again.
constexpr Goal ACHIEVEMENTS[] = {
    {"a_kill2k", "Derrota 2.000 Vorlan", so_far<Stat::kills>, 2000, 800, 2},
    {"a_kill10k", "Derrota 10.000 Vorlan", so_far<Stat::kills>, 10000, 3000, 5},
    {"a_time10", "Sobrevive 10:00 en una partida", so_far<Stat::best_time>, 600, 1000, 2},
    {"a_time15", "Sobrevive 15:00 en una partida", so_far<Stat::best_time>, 900, 2500, 4},
    {"a_lv40", "Llega al nivel 40", so_far<Stat::best_level>, 40, 1500, 3},
    {"a_boss5", "Derrota 5 jefes", so_far<Stat::bosses>, 5, 1200, 3},
    {"a_chest25", "Abre 25 cofres", so_far<Stat::chests>, 25, 800, 2},
    {"a_own10", "Consigue 10 Vorlan", owned_count, 10, 500, 1},
    {"a_own50", "Consigue 50 Vorlan", owned_count, 50, 2000, 4},
    {"a_own100", "Consigue 100 Vorlan", owned_count, 100, 5000, 8},
    {"a_shiny1", "Consigue un Vorlan shiny", so_far<Stat::shinies>, 1, 1000, 3},
    {"a_runs50", "Completa 50 partidas", so_far<Stat::runs>, 50, 1500, 3},
};
// clang-format on

}  // namespace

std::span<const Goal> missions() {
  return MISSIONS;
}

std::span<const Goal> achievements() {
  return ACHIEVEMENTS;
}

bool is_claimed(const Goal& goal) {
  return saved().claimed.contains(std::string(goal.id));
}

bool claim(const Goal& goal) {
  // Both checks come before change_save(), so a refused claim leaves the save as it was.
  if (is_claimed(goal) || goal.reached() < goal.target) return false;
  Save& save = change_save();
  save.claimed.insert(std::string(goal.id));
  save.coins += goal.coins;
  save.tickets += goal.tickets;
  return true;
}

}  // namespace older
