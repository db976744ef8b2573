/*
 * Builds the list of achievements from fixed tables, which hold what is measured, the goal, the
 * reward and the texts. The list is made once, at the first call, and then shared by reference. On
 * the way each row gets its group, and goals that depend on the species become real numbers.
 * Patterns for types and legends are multiplied into rows with ids of their own. One function
 * chooses the legends that count, and both the goal and the rows use it, so the two agree.
 */
#include "content/achievements.h"

#include <deque>
#include <string>

#include "content/enum_array.h"
#include "content/held_items.h"
#include "content/move_id.h"
#include "content/species.h"

namespace {

using enum SavedCount;
// Placeholders for the number of all species or legendary creatures.
constexpr int ALL_SPECIES = -1, ALL_LEGENDS = -2;

// clang-format off
constexpr Achievement COLLECTION[] = {
    {"own1", 1, owned, 1, {.coins = 100},
     "Primer compañero", "Ten 1 Vorlan."},
    {"own10", 1, owned, 10, {.tickets = 2},
     "Pequeño equipo", "Ten 10 Vorlan."},
    {"own50", 2, owned, 50, {.tickets = 5},
     "Coleccionista", "Ten 50 Vorlan.", "Coleccionista"},
    {"own100", 2, owned, 100, {.tickets10 = 1},
     "Cien amigos", "Ten 100 Vorlan."},
    {"own250", 3, owned, 250, {.tickets10 = 2},
     "Maestro Vorlan", "Ten 250 Vorlan.", "Maestro Vorlan"},
    {"own500", 3, owned, 500, {.tickets10 = 3},
     "Enciclopedia", "Ten 500 Vorlan."},
    {"ownAll", 3, owned, ALL_SPECIES, {.tickets10 = 10},
     "Profesor Vorlan", "Ten los %d Vorlan del juego.", "Profesor Vorlan"},
    {"shiny1", 1, Stat::shinies, 1, {.tickets = 3},
     "Algo brilla", "Consigue 1 shiny.", "Brillante"},
    {"shiny5", 2, Stat::shinies, 5, {.tickets10 = 1},
     "Ojo para el brillo", "Consigue 5 shinies."},
    {"shiny20", 3, Stat::shinies, 20, {.tickets10 = 2},
     "Cazashinies", "Consigue 20 shinies.", "Cazashinies"},
    {"pulls100", 2, Stat::pulls, 100, {.tickets10 = 1},
     "Tragaperras", "Haz 100 tiradas en el gacha.", "Afortunado"},
};
// The goal decides, not the number in the id: lvl20 is reached at level 15 and lvl40 at level 30.
// Units depend on the measure: best_minutes takes minutes, but judge60 has a goal of 60 for what
// its text calls one minute. Numbers in these texts are written out, so a changed goal needs a
// changed text.
constexpr Achievement SURVIVAL[] = {
    {"time5", 1, best_minutes, 5, {.coins = 200},
     "Calentando", "Aguanta 5 minutos."},
    {"time10", 2, best_minutes, 10, {.tickets = 4},
     "Duro de pelar", "Aguanta 10 minutos."},
    {"time15", 2, best_minutes, 15, {.tickets10 = 1},
     "Resistente", "Aguanta 15 minutos."},
    {"time20", 3, best_minutes, 20, {.tickets10 = 2},
     "Superviviente", "Aguanta 20 minutos.", "Superviviente"},
    {"lvl20", 1, Stat::best_level, 15, {.tickets = 2},
     "Creciendo", "Llega al nivel 15 en una run."},
    {"lvl40", 3, Stat::best_level, 30, {.tickets10 = 1},
     "Imparable", "Llega al nivel 30 en una run.", "Imparable"},
    {"judge", 2, Stat::judgments, 1, {.tickets10 = 1},
     "La Sentencia", "Llega a la Sentencia de Quorath (minuto 30).", "Juzgado"},
    {"judge60", 3, Stat::judgment_best_time, 60, {.tickets10 = 2},
     "Ante el Creador", "Aguanta 1 minuto ante Quorath.", "Elegido de Quorath"},
    {"judgeBoss", 3, Stat::judgment_best_kills, 3, {.tickets10 = 2},
     "Desafío divino", "Derrota a 3 legendarios ante Quorath en una partida."},
    {"runs50", 2, Stat::runs, 50, {.tickets10 = 1},
     "Explorador", "Juega 50 runs.", "Explorador"},
};
// Rows need not be sorted by goal: boss10 stands after boss25, and the finished list keeps this
// order. Where the goal is a constant, as in evoAll and itemsAll, the text has %d in place of the
// number, so it needs no change when the constant does.
constexpr Achievement COMBAT[] = {
    {"kills1k", 1, Stat::kills, 1000, {.tickets = 2},
     "Primeros combates", "Derrota a 1.000 Vorlan."},
    {"kills10k", 2, Stat::kills, 10000, {.tickets10 = 1},
     "Veterano", "Derrota a 10.000 Vorlan.", "Veterano"},
    {"kills100k", 3, Stat::kills, 100000, {.tickets10 = 3},
     "Leyenda viva", "Derrota a 100.000 Vorlan.", "Leyenda viva"},
    {"boss1", 1, Stat::bosses, 1, {.tickets = 2},
     "Matagigantes", "Derrota a un jefe."},
    {"boss25", 2, Stat::bosses, 25, {.tickets10 = 1},
     "Cazajefes", "Derrota a 25 jefes.", "Cazajefes"},
    {"boss10", 1, Stat::bosses, 10, {.tickets = 3},
     "Aprendiz de cazajefes", "Derrota a 10 jefes."},
    {"boss100", 3, Stat::bosses, 100, {.tickets10 = 2},
     "Terror de los jefes", "Derrota a 100 jefes."},
    {"boss250", 3, Stat::bosses, 250, {.tickets10 = 3},
     "Azote de jefes", "Derrota a 250 jefes."},
    {"boss500", 3, Stat::bosses, 500, {.tickets10 = 5},
     "Verdugo de jefes", "Derrota a 500 jefes.", "Verdugo de jefes"},
    {"boss1000", 3, Stat::bosses, 1000, {.tickets10 = 10},
     "Rey de los jefes", "Derrota a 1.000 jefes.", "Rey de los jefes"},
    {"evo1", 1, Stat::evolutions, 1, {.tickets = 3},
     "Evolución", "Evoluciona un movimiento."},
    {"evo25", 2, Stat::evolutions, 25, {.tickets10 = 1},
     "Evolucionista", "Evoluciona 25 movimientos.", "Evolucionista"},
    {"evoAll", 3, evolved_moves, MOVE_COUNT, {.tickets10 = 3},
     "Maestro de movimientos", "Evoluciona los %d movimientos distintos.", "Maestro de movimientos"},
    {"items5", 1, found_items, 5, {.tickets = 3},
     "Bolsa llena", "Encuentra 5 objetos distintos."},
    {"itemsAll", 2, found_items, HELD_ITEMS, {.tickets10 = 1},
     "Coleccionista de objetos", "Encuentra los %d objetos.", "Anticuario"},
};
// The 18 of the arenas is written in both the goal and the text, and neither is computed from the
// types.
constexpr Achievement RIFTS[] = {
    {"rift1", 1, Stat::rifts_won, 1, {.tickets = 3},
     "Al otro lado", "Gana tu primera pelea en una grieta.", "Valiente"},
    {"rift10", 2, Stat::rifts_won, 10, {.tickets10 = 1},
     "Saltagrietas", "Gana 10 peleas en grietas."},
    {"arenas", 3, arenas, 18, {.tickets10 = 2},
     "Viajero de grietas", "Gana en las 18 arenas (una por tipo).", "Viajero de grietas"},
};
// The goal of legAll is replaced by the number of legends that can be met, the same ones that get
// a row each from add_legends.
constexpr Achievement LEGENDS[] = {
    {"leg10", 2, legends_beaten, 10, {.tickets10 = 1},
     "Cazalegendarios", "Vence a 10 legendarios distintos.", "Cazalegendarios"},
    {"leg30", 3, legends_beaten, 30, {.tickets10 = 2},
     "Domador de mitos", "Vence a 30 legendarios distintos."},
    {"legAll", 3, legends_beaten, ALL_LEGENDS, {.tickets10 = 5},
     "Leyenda", "Vence a los %d legendarios.", "Leyenda"},
};
// Steps of one measure are separate rows: missions_done appears with 10, 50 and 200, each with its
// own id and reward.
constexpr Achievement OTHERS[] = {
    {"mis10", 1, Stat::missions_done, 10, {.tickets = 3},
     "Cumplidor", "Completa 10 misiones."},
    {"mis50", 2, Stat::missions_done, 50, {.tickets10 = 1},
     "Constante", "Completa 50 misiones.", "Constante"},
    {"mis200", 3, Stat::missions_done, 200, {.tickets10 = 3},
     "Incansable", "Completa 200 misiones."},
    {"group1", 1, Stat::group_runs, 1, {.tickets = 2},
     "En compañía", "Juega una partida en grupo."},
    {"group10", 2, Stat::group_runs, 10, {.tickets10 = 1},
     "Compañero fiel", "Juega 10 partidas en grupo.", "Compañero fiel"},
};
// With best_with_modifiers the argument is the number of modifiers and the goal is in minutes:
// mod3 asks for 8 minutes with 3 of them. For survived_types the goal counts types, and the 10
// minutes of the text are not in the row. The tower measure counts floors that were beaten, so to
// reach a floor takes one less: tower20 asks to beat floor 20 and has 20, while tower30 asks only
// to arrive at floor 30 and has 29, and tower60 has 59.
constexpr Achievement MODES[] = {
    {"daily1", 1, Stat::daily_runs, 1, {.coins = 150, .tickets = 2},
     "Reto del día", "Juega un Desafío diario."},
    {"daily7", 2, Stat::daily_runs, 7, {.coins = 500, .tickets = 5},
     "Rutina diaria", "Juega 7 Desafíos diarios."},
    {"daily30", 3, Stat::daily_runs, 30, {.coins = 2000, .tickets = 3, .tickets10 = 2},
     "Fiel al reto", "Juega 30 Desafíos diarios.", "Fiel al reto"},
    {"dailyMin10", 2, Stat::daily_best_minutes, 10, {.coins = 1000, .tickets10 = 1},
     "Reto superado", "Aguanta 10 minutos en un Desafío diario."},
    {"dailyMin20", 3, Stat::daily_best_minutes, 20, {.coins = 2500, .tickets10 = 2},
     "Campeón del día", "Aguanta 20 minutos en un Desafío diario.", "Campeón del día"},
    {"rush3", 1, Stat::rush_best, 3, {.coins = 400, .tickets = 3},
     "Calentamiento de jefes", "Derrota a 3 jefes en el Rush de Jefes."},
    {"rush6", 2, Stat::rush_best, 6, {.coins = 1200, .tickets10 = 1},
     "Ráfaga de jefes", "Derrota a 6 jefes en el Rush de Jefes."},
    {"rush10", 3, Stat::rush_best, 10, {.coins = 3000, .tickets = 2, .tickets10 = 2},
     "Aplastajefes", "Derrota a 10 jefes en el Rush de Jefes."},
    {"rush15", 3, Stat::rush_best, 15, {.coins = 6000, .tickets = 3, .tickets10 = 4},
     "Rey del Rush", "Derrota a 15 jefes en el Rush de Jefes.", "Rey del Rush"},
    {"rushRuns25", 2, Stat::rush_runs, 25, {.coins = 1500, .tickets10 = 1},
     "Cazador de récords", "Juega 25 Rush de Jefes."},
    {"mod1", 1, best_with_modifiers(1), 5, {.coins = 300, .tickets = 3},
     "Con un extra", "Aguanta 5 minutos con un modificador activo."},
    {"mod3", 2, best_with_modifiers(3), 8, {.coins = 1200, .tickets10 = 1},
     "Doble dificultad", "Aguanta 8 minutos con 3 modificadores."},
    {"mod4", 3, best_with_modifiers(4), 10, {.coins = 3000, .tickets = 2, .tickets10 = 2},
     "Sin red", "Aguanta 10 minutos con 4 modificadores.", "Sin red"},
    {"modAll", 3, best_with_modifiers(6), 5, {.coins = 6000, .tickets = 3, .tickets10 = 4},
     "Masoquista", "Aguanta 5 minutos con 6 modificadores.", "Masoquista"},
    {"noheal10", 2, best_with(Modifier::nohealing), 10, {.coins = 1500, .tickets10 = 1},
     "Sin curas", "Aguanta 10 minutos con «Sin curación»."},
    {"frail10", 2, best_with(Modifier::frail), 10, {.coins = 1500, .tickets10 = 1},
     "Cristal", "Aguanta 10 minutos con «Frágil»."},
    {"horde10", 2, best_with(Modifier::horde), 10, {.coins = 1500, .tickets10 = 1},
     "Entre la multitud", "Aguanta 10 minutos con «Horda»."},
    {"type1", 1, Stat::type_best_minutes, 5, {.coins = 300, .tickets = 3},
     "Especialista", "Aguanta 5 minutos en Supervivencia por tipo."},
    {"type10", 2, Stat::type_best_minutes, 10, {.coins = 1200, .tickets10 = 1},
     "Experto en tipo", "Aguanta 10 minutos en Supervivencia por tipo."},
    {"typeVar9", 3, survived_types, 9, {.coins = 3000, .tickets = 3, .tickets10 = 2},
     "Todoterreno", "Aguanta 10 minutos en 9 tipos distintos de Supervivencia por tipo."},
    {"typeAll", 3, survived_types, 18, {.coins = 8000, .tickets = 5, .tickets10 = 5},
     "Maestro de tipos", "Aguanta 10 minutos en los 18 tipos de Supervivencia por tipo.",
     "Maestro de tipos"},
    {"team1", 1, Stat::team_runs, 1, {.coins = 150, .tickets = 2},
     "Mejor en equipo", "Juega una partida en Modo Equipo."},
    {"team10", 2, Stat::team_best_minutes, 10, {.coins = 1500, .tickets10 = 1},
     "Relevo perfecto", "Aguanta 10 minutos en Modo Equipo."},
    {"team20", 3, Stat::team_best_minutes, 20, {.coins = 3500, .tickets = 2, .tickets10 = 2},
     "Líder de equipo", "Aguanta 20 minutos en Modo Equipo.", "Líder de equipo"},
    {"rifts3", 1, Stat::rifts_best, 3, {.coins = 500, .tickets = 3},
     "Contrarreloj", "Gana 3 grietas en una Contrarreloj de grietas."},
    {"rifts5", 2, Stat::rifts_best, 5, {.coins = 1500, .tickets10 = 1},
     "Pasillo de grietas", "Gana 5 grietas en una Contrarreloj de grietas."},
    {"rifts8", 3, Stat::rifts_best, 8, {.coins = 3500, .tickets = 3, .tickets10 = 2},
     "Cazador contrarreloj", "Gana 8 grietas en una Contrarreloj de grietas.", "Cazador contrarreloj"},
    {"riftsRuns10", 2, Stat::rifts_runs, 10, {.coins = 1500, .tickets10 = 1},
     "Siempre con prisa", "Juega 10 Contrarrelojes de grietas."},
    {"tower5", 1, Stat::tower_best, 5, {.coins = 800, .tickets = 3, .tickets10 = 1},
     "Primeros pisos", "Supera el piso 5 de la Torre."},
    {"tower10", 2, Stat::tower_best, 10, {.coins = 2000, .tickets = 4, .tickets10 = 2},
     "Escalando", "Supera el piso 10 de la Torre."},
    {"tower15", 3, Stat::tower_best, 15, {.coins = 4000, .tickets = 5, .tickets10 = 3},
     "Casi en la cima", "Supera el piso 15 de la Torre."},
    {"tower20", 3, Stat::tower_best, 20, {.coins = 7000, .tickets = 6, .tickets10 = 4},
     "Escalador", "Supera el piso 20 de la Torre.", "Escalador"},
    {"tower30", 3, Stat::tower_best, 29, {.coins = 15000, .tickets = 10, .tickets10 = 8},
     "Dueño de la Torre", "Llega al piso 30 de la Torre.", "Dueño de la Torre"},
    {"tower60", 3, Stat::tower_best, 59, {.coins = 30000, .tickets = 15, .tickets10 = 12},
     "Cima de la Torre", "Llega al piso 60 de la Torre.", "Cima de la Torre"},
    {"towerQuorath", 3, Stat::quorath_tower_kills, 1, {.coins = 30000, .tickets = 15, .tickets10 = 15},
     "Vencedor de Quorath", "Derrota a Quorath, el jefe final del piso 60 de la Torre.",
     "Vencedor de Quorath"},
    {"towerRuns10", 2, Stat::tower_runs, 10, {.coins = 1200, .tickets10 = 1},
     "Aprendiz de la Torre", "Juega 10 veces la Torre."},
};
// For each type.
constexpr Achievement OF_TYPE[] = {
    {"tk250_", 1, {}, 250, {.coins = 300, .tickets = 2},
     "Rastreador de tipo %s", "Derrota a 250 Vorlan de tipo %s."},
    {"tk1000_", 2, {}, 1000, {.coins = 1000, .tickets = 3, .tickets10 = 1},
     "Cazador de tipo %s", "Derrota a 1.000 Vorlan de tipo %s."},
    {"tk5000_", 3, {}, 5000, {.coins = 3000, .tickets10 = 3},
     "Maestro de tipo %s", "Derrota a 5.000 Vorlan de tipo %s."},
};
// For each legend.
constexpr Achievement OF_LEGEND = {"leg_", 2, legend_beaten, 1, {.tickets = 1},
                                   "Vence a %s", "Derrota a %s en una grieta."};
// clang-format on

class List {
 public:
  std::vector<Achievement> all;

  // The length is deduced from the array, so a table can grow without a count to keep up to date.
  template <size_t count>
  void add(AchievementGroup group, const Achievement (&rows)[count]) {
    for (Achievement row : rows) add(group, row);
  }
  // Takes a copy, because the tables are constant and the group and perhaps the goal are still to
  // be set. All rows pass through here, those made from patterns too.
  void add(AchievementGroup group, Achievement row) {
    row.group = group;
    // The negative marks must not reach the finished list, where they would be taken for goals.
    // With 300 species, for example, the -1 of ownAll becomes 300.
    if (row.goal == ALL_SPECIES) row.goal = int(all_species().size());
    if (row.goal == ALL_LEGENDS) row.goal = int(legends_of_rifts().size());
    // The texts go in as they are, with %d and %s still in them; the goal, type and species that
    // belong there are in the same row.
    all.push_back(row);
  }
  // Makes a row for each pair of type and pattern. The types are the outer loop, so the three
  // steps of one type stand together, from 250 to 5000.
  void add_types() {
    for (Type type : GOAL_TYPES)
      for (Achievement row : OF_TYPE) {
        // The pattern's id is only a beginning, ending in an underscore. Without the type's id
        // after it, all types would share the same three ids.
        row.id = id(row, id_of(type));
        // The patterns leave the measure empty, because it depends on the type.
        row.measure = defeated_of(type);
        row.type = type;
        add(AchievementGroup::types, row);
      }
  }
  void add_legends() {
    for (const Species* species : legends_of_rifts()) {
      Achievement row = OF_LEGEND;
      // Uses the species' number, not its name: number 150 would give "leg_150".
      row.id = id(row, std::to_string(species->number));
      // The measure is the same for all these rows, so only this pointer tells which legend has to
      // be beaten.
      row.species = species;
      add(AchievementGroup::legends, row);
    }
  }

 private:
  // Joins both parts and returns a view of the result. A row holds its id as a view and doesn't
  // own the text, so the joined string has to be kept somewhere for as long as the list is used.
  static std::string_view id(const Achievement& row, std::string_view of) {
    // A deque, because adding at its end leaves the earlier strings where they are. A vector would
    // move them when it grows, and views of short strings, whose characters are stored inside the
    // string object itself, would then point to freed memory.
    static std::deque<std::string> ids;
    return ids.emplace_back(row.id).append(of);
  }
};

}  // namespace

// The counts of species and legends are fixed at the first call, so the species must be complete
// by then. Later calls return the same list, and pointers to its rows stay valid until the program
// ends.
const std::vector<Achievement>& all_achievements() {
  static const std::vector<Achievement> all = [] {
    using enum AchievementGroup;
    List list;
    list.add(collection, COLLECTION);
    list.add(survival, SURVIVAL);
    list.add(combat, COMBAT);
    list.add_types();
    list.add(rifts, RIFTS);
    list.add(legends, LEGENDS);
    list.add(others, OTHERS);
    list.add(modes, MODES);
    // These rows belong to the same group as those of LEGENDS but come at the very end, after two
    // other groups. Whoever wants a whole group must therefore go by the field, not by
    // neighbouring rows.
    list.add_legends();
    // A member of a local object is not moved by a plain return, so without this the whole list
    // would be copied.
    return std::move(list.all);
  }();
  return all;
}

std::string_view name_of(AchievementGroup group) {
  // The names are matched to the groups by position alone, so their order must be that of the
  // enumerators. It isn't the order in which the tables are added above.
  constexpr EnumArray<AchievementGroup, std::string_view, ACHIEVEMENT_GROUPS> NAMES = {
      "Colección", "Supervivencia", "Combate",        "Por tipo",
      "Grietas",   "Legendarios",   "Modos de juego", "Misiones y más"};
  return NAMES[group];
}

// Collected at the first call and kept. The pointers lead into what all_species() returns, so
// those objects must stay in place.
const std::vector<const Species*>& legends_of_rifts() {
  static const std::vector<const Species*> all = [] {
    std::vector<const Species*> legends;
    // Both conditions count: a legendary species that isn't painted gets no row of its own and
    // doesn't raise the goal of legAll.
    for (const Species& species : all_species())
      if (species.legendary && species.painted) legends.push_back(&species);
    return legends;
  }();
  return all;
}
