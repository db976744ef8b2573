/*
 * Holds the data of the personality test: the traits with their texts, the starters with a first
 * move and two traits each, and the questions whose answers give weight to traits. Traits are
 * found by their enum value, but starters by their position in the list that roles() provides, so
 * that list and the table here must keep the same order. The code only looks rows up and hands
 * them out; adding up the answers is left to the caller.
 */
#include "content/personality.h"

#include "content/enum_array.h"
#include "content/roles.h"

using enum Trait;

// clang-format off
constexpr EnumArray<Trait, TraitRow, TRAIT_COUNT> TRAITS = {{
    {brave, "Valiente", "No te lo piensas dos veces cuando alguien necesita ayuda."},
    {rash, "Impulsivo", "Actúas primero y piensas después. ¡A veces sale bien!"},
    {careful, "Prudente", "Mides cada paso antes de darlo."},
    {loyal, "Leal", "Tus amigos saben que pueden contar contigo siempre."},
    {patient, "Paciente", "Sabes esperar el momento justo."},
    {gentle, "Dulce", "Tu amabilidad tranquiliza a todos los que te rodean."},
    {shy, "Tímido", "Te cuesta dar el primer paso, pero sientes mucho."},
    {cheeky, "Travieso", "Siempre tienes una broma preparada."},
    {serene, "Sereno", "Mantienes la calma cuando todo se complica."},
    {clever, "Astuto", "Ves soluciones donde otros ven problemas."},
    {cheerful, "Alegre", "Contagias energía allá donde vas."},
    {stubborn, "Tenaz", "Rendirse no entra en tus planes."},
    {proud, "Orgulloso", "Te exiges ser el mejor, y casi siempre lo consigues."},
    {loner, "Solitario", "Vas a tu aire y no te importa."},
    {calm, "Tranquilo", "Nada te altera. Nada."},
    {chaotic, "Caótico", "Ni tú sabes qué vas a hacer después."},
}};
// row_of(Trait) uses the trait as an index, so a row in the wrong place would show the name and
// text of another trait. This check turns that into a build error.
static_assert(in_order(TRAITS, &TraitRow::trait));

// A row doesn't name its species, so no check like the one above is possible: row n belongs to
// entry n of roles().starters, and a row added or moved here needs the same change there. The move
// is chosen for each starter and can differ from start_move, as grass-glaive does from
// grass-tendril. Pairs of traits aren't unique: serene with clever stands in region 3 and again in
// region 6, so traits alone can fit two starters.
constexpr std::array<Starter, STARTER_COUNT> STARTERS = {{
    {"grass-tendril",   loyal,     patient},  // region 1
    {"fire-bolt",       brave,     rash},
    {"water-bolt",      careful,   loyal},
    {"grass-tendril",   gentle,    patient},  // region 2
    {"fire-bolt",       shy,       rash},
    {"water-bolt",      cheeky,    brave},
    {"grass-glaive",    serene,    clever},  // region 3
    {"fire-bolt",       cheerful,  brave},
    {"water-bolt",      stubborn,  loyal},
    {"grass-tendril",   patient,   stubborn},  // region 4
    {"fire-bolt",       cheeky,    cheerful},
    {"water-nova",      proud,     careful},
    {"grass-glaive",    proud,     clever},  // region 5
    {"fire-bolt",       stubborn,  cheerful},
    {"water-bolt",      brave,     cheeky},
    {"grass-tendril",   cheeky,    stubborn},  // region 6
    {"fire-bolt",       clever,    serene},
    {"water-bolt",      serene,    clever},
    {"grass-glaive",    serene,    gentle},  // region 7
    {"fire-bolt",       loner,     proud},
    {"water-nova",      cheerful,  gentle},
    {"grass-tendril",   cheerful,  cheeky},  // region 8
    {"fire-bolt",       rash,      cheerful},
    {"water-bolt",      shy,       clever},
    {"grass-glaive",    loner,     clever},  // region 9
    {"fire-bolt",       calm,      stubborn},
    {"water-bolt",      proud,     careful},
    {"psychic-seeker",  chaotic,   shy},  // region 1 again
    {"psychic-seeker",  calm,      patient},
}};

// Each answer hands out 3 points in all, mostly as 2 and 1, so no choice weighs more than another
// and the eight questions give 24. The traits aren't equally easy to reach: the best answers
// gather 9 points for stubborn, but only 4 for patient, gentle or chaotic. Keep the sum of 3 when
// you change an answer, and look at these totals.
constexpr Question QUESTIONS[] = {
    {"Algo grande se mueve de noche entre las zarzas: ¿qué haces?",
     {{"Voy a ver. Ya buscaré luego la linterna.", {{brave, 2}, {rash, 1}}},
      {"Despierto a los demás antes de dar un paso.", {{careful, 2}, {loyal, 1}}},
      {"No me muevo y escucho.", {{serene, 1}, {shy, 1}, {loner, 1}}},
      {"Gruño yo más fuerte.", {{cheeky, 2}, {chaotic, 1}}}}},
    {"A un amigo se le ha caído el sombrero al lago: ¿cómo lo arreglas?",
     {{"Le doy el mío y lo acompaño a casa.", {{loyal, 2}, {gentle, 1}}},
      {"Lo busco hasta dar con él, aunque se haga de noche.", {{stubborn, 2}, {patient, 1}}},
      {"Convenzo a un pato para que lo traiga.", {{clever, 2}, {cheeky, 1}}},
      {"Espero en la orilla, por si vuelve solo.", {{careful, 1}, {shy, 2}}}}},
    {"Empieza a diluviar a mitad de la excursión: ¿y ahora qué?",
     {{"¡A correr y a pisar charcos!", {{rash, 2}, {cheerful, 1}}},
      {"Me siento bajo un árbol a oír llover.", {{serene, 2}, {calm, 1}}},
      {"Canto fatal hasta que todos se ríen.", {{cheerful, 2}, {loyal, 1}}},
      {"Sigo hasta la cima. Yo no me doy la vuelta.", {{stubborn, 2}, {proud, 1}}}}},
    {"Mañana actúas delante de todo el pueblo: ¿cómo pasas la tarde?",
     {{"Ensayando. Y luego, otra vez.", {{stubborn, 2}, {careful, 1}}},
      {"Descansando: ya sé que lo haré bien.", {{proud, 2}, {serene, 1}}},
      {"Deseando que los aplausos sean para otro.", {{shy, 2}, {gentle, 1}}},
      {"¿Mañana? ¿Qué pueblo?", {{chaotic, 2}, {calm, 1}}}}},
    {"¿Qué no puede faltar en tu día perfecto?",
     {{"Una guerra de agua a traición.", {{cheerful, 2}, {cheeky, 1}}},
      {"Mi gente, y merienda para todos.", {{loyal, 2}, {gentle, 1}}},
      {"Un rincón que nadie más conozca.", {{loner, 2}, {clever, 1}}},
      {"La cuesta que ayer no pude subir.", {{brave, 1}, {stubborn, 2}}}}},
    {"Encuentras un cofre cerrado que hace tictac: ¿qué haces con él?",
     {{"¿Cerrado? Ya no.", {{brave, 2}, {rash, 1}}},
      {"Espero a ver si deja de sonar.", {{patient, 2}, {careful, 1}}},
      {"Lo uso de almohada. Ese ruidito relaja.", {{calm, 2}, {serene, 1}}},
      {"Se lo vendo a alguien con mucha prisa.", {{clever, 2}, {chaotic, 1}}}}},
    {"Alguien se te cuela en la cola del pan: ¿qué le dices?",
     {{"Bien alto: que la cola empieza detrás de mí.", {{proud, 2}, {rash, 1}}},
      {"Nada. En casa queda pan de ayer.", {{serene, 2}, {loner, 1}}},
      {"«Pase, pase», mirándome los pies.", {{shy, 2}, {gentle, 1}}},
      {"Que en la otra plaza regalan bollos.", {{cheeky, 2}, {clever, 1}}}}},
    {"Se acaba la aventura y vuelves a casa: ¿qué es lo primero que haces?",
     {{"Contársela a mis amigos, con efectos de sonido.", {{loyal, 2}, {cheerful, 1}}},
      {"Irme a otra sin avisar a nadie.", {{loner, 2}, {rash, 1}}},
      {"Dormir hasta que me despierte el hambre.", {{calm, 2}, {patient, 1}}},
      {"Colgar el trofeo donde se vea bien.", {{proud, 2}, {stubborn, 1}}}}},
};
// clang-format on

const TraitRow& row_of(Trait trait) {
  // The reference points into the constant table and stays valid for the whole run.
  return TRAITS[trait];
}

// Gives null for a species that isn't a starter, so callers must test the result.
const Starter* starter_of(int species) {
  const std::vector<int>& numbers = roles().starters;
  auto found = std::find(numbers.begin(), numbers.end(), species);
  // The position in the list of species is the index into STARTERS: the fourth species gets the
  // fourth row, grass-tendril with gentle and patient. The list must therefore not be longer than
  // STARTERS.
  return found == numbers.end() ? nullptr : &STARTERS[size_t(found - numbers.begin())];
}

std::span<const Question, 8> personality_test() {
  // The size 8 is part of the return type, so another number of questions doesn't compile until
  // the type changes here and in the header. The span only points to QUESTIONS, which lasts as
  // long as the program.
  return QUESTIONS;
}
