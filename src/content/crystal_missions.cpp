/*
 * Gives each type one mission: a text, the count that measures it and the number to reach. The
 * counts come from two enums: those written with `Stat::` and the bare ones, such as `owned`, from
 * `SavedCount`.
 */
#include "content/crystal_missions.h"

#include "content/enum_array.h"

using enum SavedCount;
// The number stands in both the text and the last column, so change them together: 1500 is written
// "1.500" in the text.
constexpr EnumArray<Type, CrystalMission, TYPE_COUNT> CRYSTAL_MISSIONS = {{
    {Type::normal, "Derrota a 1.500 Vorlan en total.", Stat::kills, 1500},
    {Type::fire, "Aguanta 8 minutos en una partida.", best_minutes, 8},
    {Type::water, "Juega 15 partidas.", Stat::runs, 15},
    {Type::electric, "Llega al nivel 25 en una partida.", Stat::best_level, 25},
    {Type::grass, "Abre 25 cofres.", Stat::chests, 25},
    {Type::ice, "Haz 30 tiradas en el gacha.", Stat::pulls, 30},
    {Type::fighting, "Derrota a 10 jefes.", Stat::bosses, 10},
    {Type::poison, "Evoluciona 10 movimientos.", Stat::evolutions, 10},
    {Type::ground, "Consigue 30 Vorlan.", owned, 30},
    {Type::flying, "Juega 5 Desafíos diarios.", Stat::daily_runs, 5},
    {Type::psychic, "Encuentra 10 objetos distintos.", found_items, 10},
    {Type::bug, "Derrota a 4 jefes en el Rush de Jefes.", Stat::rush_best, 4},
    {Type::rock, "Supera el piso 8 de la Torre.", Stat::tower_best, 8},
    {Type::ghost, "Gana 5 peleas en grietas.", Stat::rifts_won, 5},
    {Type::dragon, "Aguanta 12 minutos en una partida.", best_minutes, 12},
    {Type::dark, "Vence a 3 legendarios distintos.", legends_beaten, 3},
    {Type::steel, "Aguanta 8 minutos en Supervivencia por tipo.", Stat::type_best_minutes, 8},
    {Type::fairy, "Aguanta 8 minutos en Modo Equipo.", Stat::team_best_minutes, 8},
}};
// Keeps the rows in the order of `Type`, so that indexing by a type finds its own mission.
static_assert(in_order(CRYSTAL_MISSIONS, &CrystalMission::type));
