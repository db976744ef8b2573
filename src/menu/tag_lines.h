/*
 * Two fixed lists of Spanish one-liners, ten for ordinary days and ten for Halloween, as constants
 * that several source files can include without a clash.
 */
#pragma once

// The tag lines below the title: a different one each time.

constexpr const char* TAG_LINES[] = {
    "¡Ahora con más hierba que cortar!",
    "Cuidado: Pellin podría robarte el almuerzo.",
    "Hoy es un buen día para evolucionar.",
    "Zarbin le dio cinco estrellas. Luego se las comió.",
    "¡Sobrevive un minuto más!",
    "Aviso: Sapuru está a punto de estornudar.",
    "Marrick acepta monedas, no cumplidos.",
    "Las Esferas Vorla no incluyen puntería.",
    "Manatu llega tarde a todo, menos a la siesta.",
    "Cada Vorlan es un poco brillante por dentro.",
};

// The size follows from the entries, here as above, so lines can be added or removed without a
// number to correct, as long as code that picks one goes by the array's size.
constexpr const char* HALLOWEEN_TAG_LINES[] = {
    "¡Feliz Halloween! Cuidado con lo que se esconde en la hierba.",
    "Vespin está detrás de ti... no, ahora a la izquierda.",
    "Truco o trato: los caramelos no se comen solos.",
    "Sabanet insiste: no es una sábana, es un traje.",
    "Esta noche no amanece. Literalmente.",
    "Las calabazas tienen ojos. Y hambre.",
    "Mascaru cambia las caras de las calabazas cuando nadie mira.",
    "No mires debajo de las lápidas... ¿o sí?",
    "Brumi solo quiere que alguien le preste una bufanda.",
    "Sobrevive hasta el amanecer. Spoiler: no llega.",
};
