#include "progress/medals.h"

// clang-format off
constexpr std::array<Medal, medal_count> medals = {{
    {"cave1", "Espeleólogo", "Completa una cueva elemental.",
     MedalGroup::explore, Deed::cave_won, 1},
    {"cave_master", "Maestro elemental", "Completa una cueva de cada uno de los 14 tipos disponibles.",
     MedalGroup::mastery, Deed::cave_won, 14, true},
    {"secret1", "Ojo de halcón", "Descubre un secreto.",
     MedalGroup::explore, Deed::secret_found, 1},
    {"secret_hunter", "Cazador de secretos", "Descubre 25 secretos.",
     MedalGroup::explore, Deed::secret_found, 25},
    {"night", "Superviviente nocturno", "Sobrevive a una noche entera.",
     MedalGroup::events, Deed::night_survived, 1},
    {"inv1", "Frente común", "Sobrevive a una invasión.",
     MedalGroup::events, Deed::invasion_survived, 1},
    {"inv_night", "Pesadilla superada", "Sobrevive a una invasión nocturna.",
     MedalGroup::events, Deed::nightmare_survived, 1},
    {"tarvell", "Visitante del espacio", "Derrota a Tarvell.",
     MedalGroup::events, Deed::tarvell_beaten, 1},
    {"kaltros", "Proyecto completado", "Derrota a Kaltros.",
     MedalGroup::events, Deed::kaltros_beaten, 1},
    {"mrk_col", "Coleccionista de Marrick", "Encuentra las 6 variantes de Marrick.",
     MedalGroup::merch, Deed::merchant_met, 6, true},
    {"alpha", "Domador de Alfas", "Captura un Vorlan Alfa.",
     MedalGroup::vorlan, Deed::alpha_captured, 1},
    {"alpha10", "Maestro de Alfas", "Captura 10 Vorlan Alfa.",
     MedalGroup::vorlan, Deed::alpha_captured, 10},
    {"rescue1", "Buen samaritano", "Rescata a un Vorlan herido.",
     MedalGroup::vorlan, Deed::creature_rescued, 1},
    {"guardian", "Guardián de Vorlan", "Rescata a 25 Vorlan.",
     MedalGroup::vorlan, Deed::creature_rescued, 25},
}};
// clang-format on
