/*
 * Defines the challenges and decides when one is won. Each row of the table asks for up to four
 * goals and may add terms, such as rules or a limit on coins. `asks` cuts off the unused goals,
 * `ChallengeProgress::of` finds the player's number for one goal, and `is_won` compares them all.
 * The texts for goals and rules are kept in tables indexed by their enums, while challenges are
 * found by an id that is their position counted from 1.
 */
#include "content/challenges.h"

#include <algorithm>

#include "content/enum_array.h"

namespace {

using enum ChallengeGoal;
using enum ChallengeRule;

struct GoalText {
  ChallengeGoal goal;
  // `%d` takes the number and `%s` the type. Only `kills_type` has both, with the type first, so a
  // translation must keep that order if the two are filled by position.
  std::string_view text;  // to be translated
};
// Some texts have no `%d` because their target says nothing to the player: `legend` and `slots6`
// are asked with a target of 1. In `moves_20`, `types_10` and `types_20` the kills needed are
// written out in the text, and `%d` is how many moves or types must reach them.
constexpr EnumArray<ChallengeGoal, GoalText, CHALLENGE_GOAL_COUNT> GOAL_TEXTS = {{
    {survive, "Sobrevive %d min"},
    {survive_full, "Sobrevive los 10 minutos completos"},
    {nodmg, "%d min seguidos sin recibir daño"},
    {kills, "Enemigos derrotados: %d"},
    {minutes_walked, "Minutos distintos con movimiento: %d"},
    {dodges, "Esquivas con éxito: %d"},
    {surround, "Cercos de enemigos esquivados: %d"},
    {elites, "Élites derrotados: %d"},
    {bosses, "Jefes derrotados: %d"},
    {crits, "Golpes críticos: %d"},
    {kills_status, "Derrotados con un estado alterado: %d"},
    {legend, "Derrota al legendario designado"},
    {burn_n, "Enemigos distintos quemados: %d"},
    {poison_n, "Enemigos distintos envenenados: %d"},
    {freeze_n, "Enemigos distintos congelados: %d"},
    {para_n, "Enemigos distintos paralizados: %d"},
    {infat_n, "Enemigos distintos enamorados: %d"},
    {kinds, "Tipos de estado distintos aplicados: %d"},
    {kills_cc, "Derrotados bajo control de masas: %d"},
    {multi_status_n, "Enemigos con 2 estados distintos: %d"},
    {evolves, "Movimientos evolucionados: %d"},
    {bonded, "Movimientos vinculados activos: %d"},
    {fused, "Fusiones realizadas: %d"},
    {kills_after_fusion, "Derrotados tras la fusión: %d"},
    {kills_proj, "Derrotados con proyectiles: %d"},
    {kills_melee, "Derrotados cuerpo a cuerpo: %d"},
    {kills_aoe, "Derrotados con ataques de área: %d"},
    {kills_type, "Derrotados con movimientos de tipo %s: %d"},
    {moves_20, "Movimientos con 20 derrotas cada uno: %d"},
    {types_10, "Tipos con 10 derrotas cada uno: %d"},
    {types_20, "Tipos con 20 derrotas cada uno: %d"},
    {env_kills, "Derrotados con bono de entorno activo: %d"},
    {upgrades, "Mejoras compradas: %d"},
    {milestones, "Objetos en su siguiente hito: %d"},
    {pierce3, "Ataques que golpean a 3 o más enemigos: %d"},
    {double_hits, "Golpes dobles: %d"},
    {lifesteal, "Vida recuperada con robo de vida: %d"},
    {coins, "Vorlanedas recogidas: %d"},
    {coins_end, "Terminar con al menos %d Vorlanedas"},
    {loot, "Objetos de botín recogidos: %d"},
    {equipped, "Movimientos equipados: %d"},
    {slot_buys, "Ampliaciones de hueco compradas: %d"},
    {slots6, "Alcanza los 6 huecos de movimiento"},
    {capsules, "Movimientos desbloqueados en el Dozodaro: %d"},
    {new_move, "Movimientos nuevos desbloqueados: %d"},
    {compat_kills, "Derrotados con un movimiento compatible: %d"},
    {moves_used, "Movimientos distintos usados: %d"},
    {waves, "Oleadas superadas: %d"},
    {outbreak_kills, "Derrotados en el brote controlado: %d"},
    {boss_clean, "Jefes derrotados sin recibir su daño: %d"},
}};
// `text_of` looks a goal up by its value and never compares the row's own `goal`. A row out of
// place would show the text of another goal, so a new goal needs its row at the same position as
// in the enum.
static_assert(in_order(GOAL_TEXTS, &GoalText::goal));

struct RuleText {
  ChallengeRule rule;
  // Only `coins_max` has a number to fill in, from `most_coins`. The limit of two moves is part of
  // the text of `max_moves`, so changing that rule means changing its text too.
  std::string_view text;  // to be translated
};
// The size is taken from `coins_max`, which therefore has to stay the last rule. A rule added
// after it in the enum would have no row here, and `text_of` would read past the end.
constexpr EnumArray<ChallengeRule, RuleText, int(ChallengeRule::coins_max) + 1> RULE_TEXTS = {{
    {no_heal, "Sin curación activa"},
    {frail, "Tu vida máxima se reduce a la mitad"},
    {max_moves, "Máximo 2 movimientos de ataque"},
    {one_move, "Solo puedes tener 1 movimiento de ataque"},
    {one_hp, "Tu vida máxima es 1 y no puedes curarte"},
    {no_walking, "Tu Vorlan no puede caminar"},
    {no_evo, "No puedes evolucionar movimientos"},
    {no_fusion, "No puedes fusionar movimientos"},
    {no_upgrade, "No puedes comprar mejoras"},
    {no_status, "Los estados alterados no cuentan"},
    {no_crit, "Los golpes críticos no cuentan"},
    {coins_max, "Máximo %d Vorlanedas recogidas"},
}};
static_assert(in_order(RULE_TEXTS, &RuleText::rule));

using enum ChallengeLevel;

// The targets are `int` and braces don't allow a `double` to be narrowed, so the length is
// converted once here for the rows that ask for `survive_full`.
constexpr int FULL = int(CHALLENGE_SECONDS);

// clang-format off
constexpr Challenge CHALLENGES[] = {
    {1, easy, "Primeros pasos", {{survive, 180}}},
    {2, normal, "Diez minutos en pie", {{survive_full, FULL}}},
    {3, hard, "Ni un rasguño", {{nodmg, 180}}},
    {4, normal, "Medio millar", {{survive, 300}, {kills, 500}}},
    {5, easy, "A mitad de camino", {{survive, 300}}},
    {6, normal, "Sin echar raíces", {{kills, 500}, {minutes_walked, 8}}},
    {7, hard, "Pies ligeros", {{dodges, 10}, {survive, 180}}, {.need = "dodge"}},
    {8, normal, "Rompecercos", {{kills, 375}, {surround, 5}}, {.need = "surround"}},
    {9, hard, "Arena sin salida", {{kills, 800}, {survive, 300}}, {.need = "arena"}},
    {10, expert, "Sin vendas", {{survive_full, FULL}}, {.rules = {no_heal}}},
    {11, easy, "Calentamiento", {{kills, 150}}},
    {12, normal, "Barrido", {{kills, 750}}},
    {13, hard, "Contra la marea", {{kills, 2400}}},
    {14, normal, "Cazaélites", {{elites, 5}}, {.need = "elite"}},
    {15, hard, "La docena dura", {{elites, 12}}, {.need = "elite"}},
    {16, normal, "El primer coloso", {{bosses, 1}}},
    {17, hard, "Doble corona", {{bosses, 2}}},
    {18, normal, "Ojo certero", {{crits, 125}}},
    {19, hard, "Golpe al enfermo", {{kills_status, 200}}},
    {20, expert, "Cita con la leyenda", {{legend, 1}}, {.need = "legend"}},
    {21, easy, "Chispas", {{burn_n, 60}}},
    {22, normal, "Jardín venenoso", {{poison_n, 150}}},
    {23, normal, "Ola de frío", {{freeze_n, 125}}},
    {24, normal, "Calambres", {{para_n, 125}}},
    {25, hard, "Rompecorazones", {{infat_n, 45}}},
    {26, normal, "Tres males", {{kinds, 3}, {kills, 250}}},
    {27, hard, "Catálogo de males", {{kinds, 5}, {kills, 800}}},
    {28, normal, "Blancos quietos", {{kills_cc, 375}}},
    {29, hard, "Mala suerte doble", {{multi_status_n, 45}}},
    {30, expert, "La gran epidemia", {{survive_full, FULL}, {kills_status, 400}}, {.gold = true}},
    {31, easy, "Paseo por la hierba", {{kills, 150}}},
    {32, normal, "Algo está cambiando", {{evolves, 1}}},
    {33, hard, "Dos metamorfosis", {{evolves, 2}}},
    {34, normal, "Mejor en pareja", {{bonded, 1}, {kills, 375}}},
    {35, hard, "Fusión y furia", {{fused, 1}, {kills_after_fusion, 400}}, {.need = "fusion"}},
    {36, expert, "Fusión contra coloso", {{fused, 1}, {bosses, 1}},
     {.gold = true, .need = "fusion"}},
    {37, normal, "A distancia", {{kills_proj, 500}}},
    {38, normal, "Cara a cara", {{kills_melee, 375}}},
    {39, hard, "Onda expansiva", {{kills_aoe, 800}}},
    {40, expert, "Un solo truco", {{bosses, 1}, {kills, 250}}, {.rules = {one_move}, .gold = true}},
    {41, easy, "Incendio", {{kills_type, 150, Type::fire}}},
    {42, easy, "Aguacero", {{kills_type, 150, Type::water}}},
    {43, easy, "Alto voltaje", {{kills_type, 150, Type::electric}}},
    {44, easy, "Zarzal", {{kills_type, 150, Type::grass}}},
    {45, normal, "Mente sobre materia", {{kills_type, 375, Type::psychic}}},
    {46, normal, "Noche de espectros", {{kills_type, 375, Type::ghost}}},
    {47, hard, "Furia de dragón", {{kills_type, 800, Type::dragon}}},
    {48, hard, "Tres colores", {{types_10, 3}}},
    {49, normal, "Terreno propicio", {{env_kills, 250}}, {.need = "env"}},
    {50, expert, "Cuatro elementos", {{types_20, 4}, {kills, 200}}, {.gold = true}},
    {51, easy, "Primera mejora", {{upgrades, 1}}},
    {52, normal, "Buena inversión", {{upgrades, 3}, {kills, 250}}},
    {53, hard, "Colección pulida", {{milestones, 2}, {kills, 600}}, {.need = "milestone"}},
    {54, normal, "Lente de precisión", {{crits, 100}}, {.need = "lens"}},
    {55, normal, "Tres de un golpe", {{pierce3, 50}}},
    {56, normal, "Lluvia de proyectiles", {{kills_proj, 375}}, {.need = "multi"}},
    {57, hard, "Eco doble", {{double_hits, 100}, {kills, 600}}, {.need = "double"}},
    {58, hard, "Sed sin fin", {{lifesteal, 1500}}, {.need = "lifesteal"}},
    {59, hard, "Directo al punto débil", {{crits, 240}, {elites, 1}}, {.need = "elite"}},
    {60, expert, "El repertorio entero", {{kills, 1800}, {elites, 2}, {evolves, 1}},
     {.gold = true, .need = "elite"}},
    {61, easy, "Calderilla", {{coins, 200}}},
    {62, normal, "Bolsillos llenos", {{coins, 600}}},
    {63, hard, "Fiebre de monedas", {{coins, 1200}}},
    {64, normal, "Abrecofres", {{loot, 20}}},
    {65, normal, "Gastar y guardar", {{upgrades, 2}, {coins_end, 100}}},
    {66, hard, "Tal como eres", {{kills, 800}}, {.rules = {no_upgrade}}},
    {67, normal, "Trabajo bien pagado", {{coins, 400}, {kills, 375}}},
    {68, hard, "Saqueo total", {{loot, 40}, {kills, 800}}},
    {69, hard, "Comprador compulsivo", {{upgrades, 5}, {elites, 1}}, {.need = "elite"}},
    {70, expert, "De cristal", {{survive, 180}}, {.rules = {one_hp}, .gold = true}},
    {71, easy, "Dúo de ataque", {{equipped, 2}, {kills, 150}}},
    {72, normal, "Cuarteto", {{equipped, 4}, {kills, 375}}},
    {73, hard, "Hace falta sitio", {{slot_buys, 1}, {kills, 600}}, {.need = "slots"}},
    {74, expert, "Seis en línea", {{slots6, 1}, {kills, 1200}}, {.gold = true, .need = "slots"}},
    {75, normal, "Una cápsula más", {{capsules, 1}, {kills, 150}}},
    {76, normal, "Algo nuevo", {{new_move, 1}}},
    {77, normal, "Hechos el uno para el otro", {{compat_kills, 250}}, {.need = "compat"}},
    {78, hard, "Estreno explosivo", {{new_move, 1}, {kills, 400}}},
    {79, hard, "Dos en uno", {{fused, 1}, {kills_after_fusion, 600}}, {.need = "fusion"}},
    {80, expert, "Tres maestrías", {{kills, 1800}, {moves_used, 3}, {elites, 1}},
     {.gold = true, .need = "elite"}},
    {81, hard, "Medio corazón", {{kills, 800}}, {.rules = {frail}}},
    {82, hard, "Sin botiquín", {{kills, 800}}, {.rules = {no_heal}}},
    {83, normal, "Equipaje ligero", {{kills, 500}}, {.rules = {max_moves}}},
    {84, hard, "Fiel a su forma", {{kills, 1000}}, {.rules = {no_evo}}},
    {85, normal, "Cada uno por su lado", {{kills, 500}}, {.rules = {no_fusion}, .need = "fusion"}},
    {86, hard, "Sin ayuda", {{kills, 800}}, {.rules = {no_upgrade}}},
    {87, normal, "Juego limpio", {{kills, 500}}, {.rules = {no_status}}},
    {88, hard, "Sin suerte", {{kills, 800}}, {.rules = {no_crit}}},
    {89, hard, "Voto de pobreza", {{kills, 800}},
     {.rules = {no_upgrade, coins_max}, .most_coins = 100}},
    {90, expert, "Pura resistencia", {{survive, 300}, {kills, 1800}, {elites, 2}},
     {.rules = {no_heal}, .gold = true, .need = "elite"}},
    {91, easy, "Rompeolas", {{waves, 3}}, {.need = "wave"}},
    {92, hard, "Guardia de honor", {{elites, 10}, {kills, 800}}, {.need = "elite"}},
    {93, expert, "Tres colosos", {{bosses, 3}}, {.gold = true}},
    {94, hard, "Brote controlado", {{outbreak_kills, 1600}}, {.need = "outbreak"}},
    {95, expert, "Duelo impecable", {{bosses, 3}, {boss_clean, 3}}, {.gold = true}},
    {96, expert, "Precisión de élite", {{elites, 5}, {crits, 240}}, {.need = "elite"}},
    {97, expert, "Matar una leyenda", {{legend, 1}, {kills, 1200}},
     {.gold = true, .need = "legend"}},
    {98, hard, "Ritmo de tormenta", {{survive, 300}, {kills, 1200}}},
    {99, expert, "Raíces profundas", {{survive, 300}, {kills_aoe, 150}},
     {.rules = {no_walking}, .gold = true}},
    {100, expert, "Leyenda de Brambleroam",
     {{survive, 300}, {kills, 2400}, {elites, 2}, {evolves, 1}}, {.gold = true, .need = "elite"}},
};
// clang-format on
static_assert(
    [] {
      // Counts along with the rows: the first must have id 1, the second id 2 and so on.
      // `find_challenge` depends on this, as it turns an id straight into an index. New challenges
      // go at the end, since one put in the middle would change the ids of those after it.
      int id = 0;
      return std::ranges::all_of(CHALLENGES, [&](const Challenge& row) { return row.id == ++id; });
    }(),
    "the ids count from 1, because the save names challenges by them");

}  // namespace

std::string_view name_of(ChallengeLevel level) {
  // These names carry no key and no check of their order, unlike the tables above. They must be
  // kept by hand in the order of `ChallengeLevel`, and a fifth level needs a larger size here and
  // in `colour_of`.
  constexpr EnumArray<ChallengeLevel, std::string_view, 4> NAMES = {"Fácil", "Normal", "Difícil",
                                                                    "Nivel experto"};
  return NAMES[level];
}

Colour colour_of(ChallengeLevel level) {
  constexpr EnumArray<ChallengeLevel, Colour, 4> COLOURS = {Colour(0x7fe08a), Colour(0x6fb4ff),
                                                            Colour(0xffb454), Colour(0xff6b8a)};
  return COLOURS[level];
}

std::string_view text_of(ChallengeGoal goal) {
  return GOAL_TEXTS[goal].text;
}

// Tells which goals have their target in seconds. The texts of `survive` and `nodmg` speak of
// minutes, so a target of 180 has to be shown as 3. `minutes_walked` isn't among them, because it
// already counts minutes.
bool is_time(ChallengeGoal goal) {
  return goal == survive || goal == survive_full || goal == nodmg;
}

std::string_view text_of(ChallengeRule rule) {
  return RULE_TEXTS[rule].text;
}

// Gives the goals in use, which are those before the first one without a target. Row 4 sets two of
// its four, so the span has two; row 100 sets all four, nothing is found and the span runs to the
// end. The span points into this challenge and must not outlive it.
std::span<const Asked> Challenge::asks() const {
  // The target marks an unused entry because the goal can't: an entry left out has the goal with
  // value 0, which is `survive`. A real goal therefore needs a target other than 0, or it and
  // those after it would be dropped.
  auto none = [](const Asked& asked) { return asked.target == 0; };
  return {all, std::find_if(std::begin(all), std::end(all), none)};
}

std::span<const Challenge> all_challenges() {
  return CHALLENGES;
}

// Ids 1 to 100 lead to the indices 0 to 99. Others, such as 0 or 101, give null, so a caller with
// an id from outside has to check the result.
const Challenge* find_challenge(int id) {
  return id >= 1 && id <= int(std::size(CHALLENGES)) ? &CHALLENGES[id - 1] : nullptr;
}

// Finds how far the player is with one goal, in the unit of its target: seconds for the goals of
// `is_time`, a count for the others.
double ChallengeProgress::of(const Asked& asked) const {
  // One number can't serve this goal, as fire and water kills are asked for separately. The count
  // comes from `kills_by_type`, and the entry for `kills_type` in the array itself isn't read.
  // Each row with this goal must name its type.
  if (asked.goal == kills_type) return kills_by_type[asked.type];
  // The progress is itself the array, through its base, so the goal indexes the object directly.
  return (*this)[asked.goal];
}

// Judges the progress as it stands now and remembers nothing. Of the rules only `coins_max` is
// tested here; the others don't affect the answer, nor does it matter whether the challenge is
// locked.
bool is_won(const Challenge& challenge, const ChallengeProgress& progress) {
  const Challenge::Terms& terms = challenge.terms;
  // Tested before the goals, because too many coins lose the challenge whatever else was done. In
  // row 89, 800 kills win with 100 coins but not with 101. So an answer of true can turn false
  // again if `coins` keeps rising.
  if (terms.rules.has(coins_max) && progress[coins] > terms.most_coins) return false;
  std::span<const Asked> asks = challenge.asks();
  // All goals must be met at once, and reaching the target is enough: row 4 is won with 300
  // seconds and 500 kills, but not with 499. With no goals at all this would be true from the
  // start, so each row needs at least one.
  return std::all_of(asks.begin(), asks.end(),
                     [&](const Asked& asked) { return progress.has(asked); });
}
