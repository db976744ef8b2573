/*
 * Holds the Spanish name and description of each type's super move in a constant table and returns
 * a row by reference. The type is the index, so a lookup is a single array access without a
 * search. The texts are the untranslated originals; whoever shows them has to translate them.
 */
#include "content/super_moves.h"

#include "content/enum_array.h"

namespace {

// Sized for the real types only. Type::none comes after them and has no row, so it must not be
// looked up here.
constexpr EnumArray<Type, SuperMoveText, TYPE_COUNT> ROWS = {{
    {Type::normal, "Triple Estampida",
     "Embistes tres veces a toda velocidad contra los enemigos, atravesando todo a tu paso."},
    {Type::fire, "Ronda Ígnea", "Una lluvia de bolas de fuego cae sobre los enemigos."},
    {Type::water, "Espiral Marina",
     "Un vórtice gigante arrastra a los enemigos hacia el centro y una ola final los lanza lejos."},
    {Type::electric, "Relámpago Errante",
     "Tres rayos saltan de enemigo en enemigo en cadena y los paralizan, cada vez más fuertes."},
    {Type::grass, "Bosque Cautivo",
     "Raíces inmovilizan a los enemigos, los estrangulan y al florecer te curan por cada uno."},
    {Type::ice, "Invierno Roto",
     "Congela a todos los enemigos de la pantalla y un golpe final los rompe a la vez."},
    {Type::fighting, "Puños Incontables",
     "Te lanzas contra el enemigo más fuerte y le das una ráfaga de golpes con un gancho final "
     "devastador."},
    {Type::poison, "Huerto Ácido",
     "Charcos ácidos aparecen entre los enemigos y los envenenan mientras estén dentro."},
    {Type::ground, "Suelo Partido",
     "Grietas se abren desde ti en todas direcciones y aplastan a los que están sobre ellas."},
    {Type::flying, "Halcón Invisible",
     "Desapareces en el cielo y caes en picado sobre el mayor grupo de enemigos."},
    {Type::psychic, "Mentes Cruzadas", "Los enemigos quedan confundidos y se atacan entre ellos."},
    {Type::bug, "Nube Zumbante",
     "Un enjambre de insectos persigue por su cuenta a los enemigos, uno por objetivo."},
    {Type::rock, "Peñas Errantes",
     "Una avalancha de rocas arrasa la pantalla de un lado a otro empujando todo a su paso."},
    {Type::ghost, "Cosecha Pálida",
     "Drenas las almas de los enemigos: pierden vida según su salud y tú te curas."},
    {Type::dragon, "Aspas Dracónicas",
     "Cuatro rayos dracónicos giran rapidísimo a tu alrededor mientras eres invencible."},
    {Type::dark, "Noche Menguante",
     "La oscuridad se cierra sobre ti en un círculo que se contrae y termina en una implosión."},
    {Type::steel, "Taladro Mayor",
     "Perforas en línea recta a través de todo con un taladro de acero y rematas con una "
     "explosión."},
    {Type::fairy, "Sueños Golosos",
     "Duermes a todos los enemigos y te curas; al final devoras sus sueños y recibes más cura por "
     "cada uno."},
}};
// Each row repeats its type just for this check. If two rows were swapped, the build would fail
// instead of fire showing the text of water.
static_assert(in_order(ROWS, &SuperMoveText::type));

}  // namespace

// The reference points into a constant that lasts as long as the program, so callers may keep it.
const SuperMoveText& super_move_of(Type type) {
  return ROWS[type];
}
