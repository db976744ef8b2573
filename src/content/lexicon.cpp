/*
 * Holds two constant tables of Spanish texts, one for status effects and one for general topics,
 * and hands each out as a read-only view. Nothing is computed or loaded: the rows are fixed while
 * compiling, and each getter returns its whole table in the order written here. The figures in the
 * sentences are plain text, so changing a rule of the game doesn't change them. Some facts are
 * also told twice, such as the 20 seconds for which a charmed enemy fights for the player, and
 * both places have to be edited together.
 */
#include "content/lexicon.h"

namespace {

// The position of a row matters: ASLEEP in the header is 2, which counted from 0 is "Dormido",
// after "Congelado" (0) and "Paralizado" (1). A row inserted above it would make ASLEEP point at
// another status, and the code would still compile, so add new rows at the end or change the
// constant too. Long texts are split into literals that the compiler joins, so the space at a
// break has to be inside the quotes. A comma forgotten between two fields would join them as well
// and leave the last field empty.
constexpr LexiconStatus STATUSES[] = {
    {"type:ice", "Congelado",
     "El enemigo no se mueve ni ataca y recibe un 25% más de daño. Los jefes lo resisten."},
    {"type:electric", "Paralizado",
     "El enemigo va mucho más lento y recibe más daño eléctrico. Los jefes lo resisten."},
    {"type:psychic", "Dormido",
     "El enemigo no actúa, recibe un 30% más de daño y se despierta con el primer golpe."},
    {"type:ghost", "Confundido",
     "El enemigo se mueve sin rumbo y ataca a otros enemigos. Los jefes lo resisten."},
    {"type:fire", "Quemado", "Daño continuo y el enemigo hace menos daño."},
    {"type:poison", "Envenenado", "Daño continuo según su vida máxima (menos contra jefes)."},
    {"type:water", "Ralentizado", "El enemigo se mueve más despacio durante un rato."},
    {"st:charm", "Enamorado",
     "El enemigo pelea de tu lado 20 s: ataca a otros enemigos y no te hace daño. Los jefes son "
     "inmunes y, al acabarse, no puede volver a enamorarse enseguida."},
};

// The picture is no key: "book" and "cards" stand in three rows each, and "lexn_ball",
// "lexn_medals", "move:inferno_tempest" and the merchant in two. The merchant's rows use the
// constant rather than a literal, so that they keep matching code that compares with it. Some
// figures have to agree with others: 4 slots plus up to 2 bought ones give the title "De 4 a 6
// huecos", the 20 s of "Enemigos enamorados" are also in the status "Enamorado", and minutes 30
// and 60 of Quorath and Nocthar are also in the rules of the normal mode in modes.cpp.
constexpr LexiconTopic TOPICS[] = {
    {"lexn_altar", "Altar legendario",
     "Quédate cuatro segundos en el centro y un legendario saldrá a pelear a tu lado hasta "
     "quedarse sin fuerzas. Si ya te acompaña uno, el altar espera."},
    {"lexn_aim", "Apuntado manual",
     "Actívalo en las opciones y manda tú: apunta con el ratón, el stick derecho o el pulgar "
     "derecho sobre la pantalla. Si lo sueltas, tu Vorlan vuelve a elegir por su cuenta."},
    {"lexn_trap", "Trampas más grandes",
     "Se ven de lejos y alcanzan a todos los que estén cerca, enemigos incluidos. Atrae a un "
     "montón hasta una y deja que el fuego, el hielo o el veneno hagan el resto."},
    {"lexn_pat", "Cada ataque, a su manera",
     "Unos movimientos rebotan, otros persiguen, dan vueltas a tu alrededor o llueven del cielo. "
     "Pruébalos: el mejor es el que va con tu forma de jugar."},
    {"cards", "De 4 a 6 huecos",
     "Sales con 4 huecos para movimientos. La mejora Huecos de arma añade hasta 2 más, y cada "
     "Vorlan compra los suyos."},
    {"clock", "Objetos que se recargan",
     "La Pulsera de Hilo te salva de un KO cada 60 s y la Baya por Si Acaso te cura cada 90 s. La "
     "barra junto al objeto te dice cuándo vuelve a estar listo."},
    {"r_berserk", "Cada vez más difícil",
     "Los enemigos crecen minuto a minuto y, a partir del 20, pisan el acelerador. En el modo "
     "normal también se ajustan a lo fuerte que vayas tú."},
    {"boot", "En tu elemento",
     "¿Tipo Agua en el agua? ¿Tipo Fuego en la lava? Ahí vas un 12% más rápido. A casi todos los "
     "demás los frena, y la lava además quema."},
    {"bond", "Movimientos vinculados",
     "Vence a un legendario en su grieta y une dos movimientos: se lanzan a la vez y ocupan un "
     "solo hueco."},
    {"heart", "Enemigos enamorados",
     "Quien se enamora de ti pelea a tu favor durante 20 s y no te hace ni un rasguño. Los jefes "
     "tienen el corazón de piedra."},
    {"book", "Resumen en la pausa",
     "Pausa la partida y mira cómo te va: lo que pega cada movimiento, tus mejoras, tus objetos y "
     "tus números."},
    {"lexn_noct", "Media hora hasta el juicio",
     "Una grieta en el minuto 1, un ladrón en el 2, el primer jefe en el 3 y tierras nuevas en el "
     "4. En el 30 baja Quorath a juzgarte. Y dicen que en el 60 espera Nocthar."},
    {"lexn_pack", "Cosas perdidas y paquetes",
     "Por el mapa aparecen bolsas con Esferas Vorla, prismas que duermen a los enemigos y elixires "
     "que prestan un poder. Los paquetes misteriosos se abren de cerca; lo de dentro es sorpresa."},
    {"lexn_paid", "Cofres de pago y cofres trampa",
     "El primer cofre de pago cuesta 20 monedas y cada uno sube de precio, pero siempre trae algo "
     "bueno. Mira bien los demás: algunos solo traen enemigos."},
    {"lexn_crate", "Suministros del cielo",
     "Cae una caja y tienes 30 s para abrirla. Las raras y las excepcionales traen mejor botín… y "
     "compañía."},
    {MERCHANT_PICTURE, "Marrick, el mercader viajero",
     "De vez en cuando planta su puesto cerca de ti durante 75 s. Viene en seis colores, y cada "
     "color vende cosas distintas."},
    {"ball", "Colección renovada",
     "Filtra por región o por tipo, busca por nombre y marca a tus favoritos con un corazón. Los "
     "que te faltan se quedan en silueta hasta que lleguen."},
    {"lexn_rescue", "Rescates",
     "Uno está herido y quiere compañía, a otro lo acosan y otro se ha perdido. Échales una pata: "
     "siempre dejan algo para darte las gracias."},
    {"lexn_ball", "Esferas Vorla y Alfas",
     "Desde el minuto 6 puede rondarte un Alfa, grande y duro de pelar. Derrótalo y tendrás 8 s "
     "para lanzarle una Esfera Vorla: si se queda dentro, pelea contigo el resto de la partida."},
    {"lexn_ball", "Captura jefes y gigantes",
     "En el modo normal, el primer jefe y los gigantes también caben en una Esfera Vorla. Se "
     "escapan más que un Alfa, pero valen el intento."},
    {"lexn_wildleg", "Legendarios salvajes",
     "Pasado el minuto 30, un legendario puede irrumpir en pleno mapa. Túmbalo y deja tickets, "
     "monedas y un objeto."},
    {"lexn_return", "Tres, dos, uno…",
     "Al salir de una grieta todo espera tres segundos. Mira bien quién te rodea antes de echar a "
     "correr."},
    {"lexn_daynight", "Día y noche",
     "Un día entero dura 8 minutos. Cuando oscurece, las criaturas nocturnas salen el doble que de "
     "costumbre; a pleno sol les toca a las diurnas."},
    {"lexn_hazard", "Terrenos con mal genio",
     "En tierras de fuego, hielo, rayos o veneno el suelo se enfada: marca un círculo y, segundo y "
     "medio después, golpea. Sal de ahí."},
    {"lexn_cave", "Cuevas y altares",
     "Desde el minuto 4 se abren cuevas de tu propio tipo. Vence a quienes viven dentro y el altar "
     "reforzará uno de tus estados para el resto de la partida."},
    {"lexn_invasion", "Invasiones",
     "Durante un minuto llegan muchos más enemigos y todos van a una: fantasmas, estampidas, "
     "Alfas… y pesadillas si es de noche. Aguanta y cobras."},
    {"lexn_meteor", "El meteorito y su visita",
     "En una de cada diez partidas caen meteoritos. Acércate al cráter: dentro hay botín de otro "
     "mundo y, casi siempre, Tarvell con ganas de pelea."},
    {"lexn_kaltros", "Proyecto Kaltros",
     "En una de cada diez partidas aparecen tres laboratorios abandonados. Reúne las seis notas y "
     "quizá despiertes a lo que duerme en el último."},
    {"lexn_secret", "Secretos",
     "Un corro de setas, tres piedras que se pisan en orden, alguien dormido en su nido… Nadie los "
     "anuncia y todos esconden premio."},
    {"lexn_mech", "Faroles elementales",
     "Cada farol lleva el signo de un tipo y solo se enciende con un movimiento de ese tipo. Dale "
     "con el que toca y suelta lo que guarda."},
    {"lexn_medals", "Medallas",
     "Hay 14 medallas por lo que haces en el camino: cuevas, rescates, capturas, noches enteras… "
     "Algunas piden paciencia."},
    {"ticket", "¿Prisa con el gacha?",
     "Toca la pantalla o pulsa un botón mientras giran los rodillos y la máquina acelera. El "
     "premio es el mismo."},
    {"book", "Fusiones y recetario",
     "Vincula dos movimientos evolucionados y se funden en uno. Hay 50 parejas con página en el "
     "recetario: encuéntralas todas."},
    {"book", "Fusión automática",
     "No hay que pulsar nada: cuando los dos movimientos de un vínculo han evolucionado, se "
     "fusionan solos. Ocurre una vez por partida, así que elige bien la pareja."},
    {"lexn_medals", "Tu perfil",
     "Ponte nombre y título, elige sombrero y mochila y enseña a tus tres favoritos. Toca tu "
     "nombre, arriba en el menú."},
    {MERCHANT_PICTURE, "Una compra y adiós",
     "Marrick vende una sola cosa por visita: en cuanto pagas, recoge y se va. Si nada te "
     "convence, paga un poco y te enseña otras."},
    {"move:inferno_tempest", "Evoluciones con carácter",
     "Un movimiento evolucionado no solo pega más: estrena nombre, aspecto y una habilidad que "
     "antes no tenía."},
    {"move:inferno_tempest", "Movimientos de fusión",
     "Una fusión sigue atacando como sus dos mitades y, cada pocos segundos, suelta un ataque que "
     "ninguna de las dos conocía."},
    {"cards", "Pantallas anchas",
     "Cuanto más ancha es tu pantalla, más mapa ves a los lados. Los botones se quedan donde "
     "llegan tus pulgares."},
    {"cards", "Tamaño del texto",
     "Hay tres tamaños de letra. Cámbialo en los ajustes o en la pausa: se nota al momento, "
     "también a media partida."},
};

}  // namespace

// The span points straight at STATUSES, which lasts as long as the program, so callers may keep
// it, and the views inside it, without copying. Its indices are those of the table, which is what
// lets ASLEEP pick out a row.
std::span<const LexiconStatus> lexicon_statuses() {
  // The length comes from the type of the array, 8 rows as it stands, so a new row reaches the
  // callers with no count to update.
  return STATUSES;
}

// Topics come in the order of the table, with repeated pictures left in. Related rows, such as the
// two about catching with an Esfera Vorla, are neighbours only because they are written that way.
// Code that searches by picture alone would stop at the first of several rows, so tell topics
// apart by title or position.
std::span<const LexiconTopic> lexicon_topics() {
  // This returns a pointer and a length, not a copy. The rows are constant, so a translated text
  // needs a string of its own and can't be written back here.
  return TOPICS;
}
