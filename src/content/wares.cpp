/*
 * Holds the merchants and their wares as two constant tables and looks rows up by enum value. A
 * ware names its merchant through `seller`, and `colour_of` follows that link when it falls back
 * on the merchant's colour. Nothing here applies an effect: the rows only carry texts, prices,
 * limits and shares, which callers read through `row_of`. The tables are built at compile time and
 * never change, so lookups need no set-up and no order of calls.
 */
#include "content/wares.h"

#include "content/enum_array.h"

namespace {

using enum Merchant;
using enum WareKind;

// clang-format off
constexpr EnumArray<Merchant, MerchantRow, MERCHANT_COUNT> MERCHANTS = {{
    {green, "green", "Marrick verde", Colour(0x6bd66b), Colour(1, 1, 1, 0), 40},
    {blue, "blue", "Marrick azul", Colour(0x5ab0ff), Colour(0x4f8cff), 20},
    {purple, "purple", "Marrick morado", Colour(0xb57bff), Colour(0xa860ff), 16},
    {red, "red", "Marrick rojo", Colour(0xff6b6b), Colour(0xff4a4a), 14},
    {gold, "gold", "Marrick dorado", Colour(0xffd23f), Colour(0xffc81f), 10},
    {shiny, "shiny", "Marrick azul shiny", Colour(0x7fe8ff), Colour(0x7fe8ff), 0},
}};
// `row_of` finds a row by its position, so the rows must follow the order of `Merchant`, and a new
// merchant needs its enumerator and its row at the same place. The first five weights add up to
// 100, so in a draw by weight green would come 40 times in 100 and gold 10 times. The 0 of shiny
// keeps it out of such a draw.
static_assert(in_order(MERCHANTS, &MerchantRow::merchant));

// The last number is `each`, and the description says it again in words: the 0.08 of fortune
// stands beside "8%", so both must change together. Where it is left out it is 0, and the row
// gives the figures of the effect only as text, as with the 12% of canteen. Every row with `most`
// above 1 has a share: three copies of ribbon at 0.03 make 0.09. A change of `most` can affect the
// text too, because such rows say what another copy adds.
constexpr EnumArray<Ware, WareRow, WARE_COUNT> WARES = {{
    {Ware::fortune, "fortune", "Trébol", green, 120, 1, money,
     "Un 8% más de los cofres corrientes trae imán y bomba en vez de monedas.", 0.08f},
    {Ware::sprout, "sprout", "Brote Sanador", green, 100, 2, healing,
     "Cada 15 derrotas te cura un 4% de tu vida máxima. La segunda copia suma otro 4%.", 0.04f},
    {Ware::thornscarf, "thornscarf", "Bufanda de Espinas", green, 150, 1, defence,
     "Si te hieren, pincha a todos los que están cerca: 14 de daño más 3 por nivel (cada 4 s)."},
    {Ware::opener, "opener", "Colmillo Inicial", green, 130, 1, damage,
     "Tu primer golpe a cada enemigo hace +40% de daño. Con los jefes no funciona.", 0.4f},
    {Ware::canteen, "canteen", "Cantimplora", green, 120, 1, healing,
     "Cada 45 s te cura un 12% de tu vida máxima."},
    {Ware::magnetite, "magnetite", "Piedra Imán", green, 110, 2, none,
     "Atraes la experiencia desde un 20% más lejos. La segunda copia suma otro 20%.", 0.2f},
    {Ware::notebook, "notebook", "Cuaderno de Notas", green, 130, 2, none,
     "Ganas un 8% más de experiencia. La segunda copia suma otro 8%.", 0.08f},

    {Ware::afterimage, "afterimage", "Imagen Residual", blue, 280, 1, defence,
     "Si te hieren, vas un 35% más rápido durante 2,5 s (cada 20 s)."},
    {Ware::ribbon, "ribbon", "Cinta Evasiva", blue, 140, 3, defence,
     "Un 3% de probabilidad de esquivar cada golpe. Cada copia suma otro 3%.", 0.03f},
    {Ware::gustback, "gustback", "Ráfaga de Retroceso", blue, 170, 1, defence,
     "Si te hieren, el viento se lleva lejos a los enemigos cercanos, menos a los jefes (cada 8 s)."},
    {Ware::veil, "veil", "Velo Espectral", blue, 220, 1, defence,
     "Cada 25 s, ni toques ni disparos te hieren durante 1,2 s."},
    {Ware::tailwind, "tailwind", "Viento de Cola", blue, 180, 1, defence,
     "Con cada derrota vas un 25% más rápido durante 0,8 s."},
    {Ware::shellplate, "shellplate", "Caparazón Ligero", blue, 170, 2, none,
     "Recibes un 5% menos de daño. La segunda copia suma otro 5%.", 0.05f},
    {Ware::swiftboots, "swiftboots", "Botas Veloces", blue, 190, 1, none,
     "Te mueves un 10% más rápido.", 0.1f},

    {Ware::mystic, "mystic", "Orbe Místico", purple, 160, 2, status,
     "El fuego y el veneno hieren un 10% más a los enemigos. La segunda copia suma otro 10%.", 0.1f},
    {Ware::hexing, "hexing", "Campana Maldita", purple, 120, 2, status,
     "Lo que congela, duerme, paraliza, confunde o enamora dura un 8% más. Otra copia: otro 8%.", 0.08f},
    {Ware::echo, "echo", "Eco Resonante", purple, 140, 1, damage,
     "Cada 12 s, tu siguiente golpe hace +20% de daño."},
    {Ware::binding, "binding", "Runa de Atadura", purple, 200, 1, status,
     "Un 15% de tus golpes frena al enemigo un 30% durante 2 s. Con los jefes no funciona."},
    {Ware::expandlens, "expandlens", "Lente Expansiva", purple, 190, 2, none,
     "Tus áreas y proyectiles son un 10% más grandes. La segunda copia suma otro 10%.", 0.1f},
    {Ware::sandglass, "sandglass", "Reloj de Arena", purple, 210, 2, none,
     "Tus movimientos se recargan un 6% antes. La segunda copia suma otro 6%.", 0.06f},

    {Ware::ember, "ember", "Colmillo Brasa", red, 150, 2, damage,
     "Haces +8% de daño a quien le queda menos del 40% de vida. La segunda copia suma otro 8%.", 0.08f},
    {Ware::executioner, "executioner", "Marca del Verdugo", red, 220, 1, damage,
     "Si un golpe deja a un enemigo con menos del 10% de vida, cae. Con los jefes no funciona."},
    {Ware::berserk, "berserk", "Banda Rabiosa", red, 180, 1, damage,
     "Mientras te quede menos de media vida, haces +10% de daño.", 0.1f},
    {Ware::shatter, "shatter", "Piedra Quebrantadora", red, 230, 2, damage,
     "Haces +10% de daño a jefes y enemigos de élite. La segunda copia suma otro 10%.", 0.1f},
    {Ware::drum, "drum", "Tambor de Guerra", red, 280, 1, damage,
     "Con 10 derrotas en 6 s, tus movimientos se recargan un 15% más rápido durante 6 s."},
    {Ware::dragonfire, "dragonfire", "Núcleo Dragón", red, 320, 1, damage,
     "Uno de cada 25 golpes estalla y hace el 80% de su daño a todos los que están alrededor."},
    {Ware::warhorn, "warhorn", "Cuerno de Caza", red, 240, 1, none,
     "Haces +8% de daño a quien le queda más del 70% de vida.", 0.08f},
    {Ware::bloodstone, "bloodstone", "Piedra Sangre", red, 260, 1, none,
     "Cada 10 derrotas te cura un 2% de tu vida máxima."},

    {Ware::royal, "royal", "Botín Real", gold, 200, 2, money,
     "Un 10% de las derrotas te da 1 moneda, hasta 300 por partida. Otra copia: otro 10%.", 0.1f},
    {Ware::tmap, "tmap", "Mapa del Tesoro", gold, 240, 1, money,
     "En las zonas que aún no has pisado hay un 25% más de cofres."},
    {Ware::seal, "seal", "Sello del Mercader", gold, 150, 1, money,
     "Tus próximas compras cuestan un 10% menos. Cambiar las ofertas cuesta lo mismo."},
    {Ware::dice, "dice", "Dados de la Suerte", gold, 200, 1, money,
     "El próximo cofre corriente trae un objeto seguro. Se gastan al usarse."},
    {Ware::crown, "crown", "Corona de la Abundancia", gold, 350, 1, money,
     "Tus próximos 3 jefes derrotados fuera de grietas y guaridas sueltan 160 monedas cada uno."},
    {Ware::coinpurse, "coinpurse", "Bolsa de Monedas", gold, 220, 1, none,
     "Cada jefe derrotado fuera de grietas y guaridas suelta 80 monedas más."},
    {Ware::luckycharm, "luckycharm", "Amuleto de la Suerte", gold, 260, 1, none,
     "Un 8% más de los cofres corrientes trae imán y bomba en vez de monedas. Se suma al Trébol.", 0.08f},

    {Ware::chrono, "chrono", "Reliquia Cronos", shiny, 320, 1, special,
     "Cada 40 s, los enemigos cercanos van un 60% más lentos durante 5 s. Los jefes no."},
    {Ware::infinity, "infinity", "Fragmento Infinito", shiny, 450, 1, special,
     "Haces +12% de daño.", 0.12f},
    {Ware::mirror, "mirror", "Espejo Doble", shiny, 300, 1, special,
     "Un 12% de tus golpes se repite con el 60% de su daño."},
    {Ware::starfall, "starfall", "Lluvia Estelar", shiny, 350, 1, special,
     "Cada 30 s caen estrellas sobre los 5 enemigos más cercanos: 80 de daño más 8 por nivel."},
    {Ware::aurora, "aurora", "Aura Boreal", shiny, 420, 1, none,
     "Cada 30 s te cura un 15% de tu vida máxima, y ni toques ni disparos te hieren durante 1 s."},
    {Ware::comet, "comet", "Cometa Errante", shiny, 400, 1, none,
     "Cada 20 s cae un cometa sobre el enemigo más cercano: 150 de daño más 15 por nivel."},
}};
// Position decides here too, so the groups by colour are only for reading; who sells a ware comes
// from the field in its row. `WARE_COUNT` is taken from `comet`, so a ware added to the enum after
// it isn't counted until that constant names the new last one.
static_assert(in_order(WARES, &WareRow::ware));
// clang-format on

}  // namespace

// The reference points into the constant table, so it stays valid for as long as the program runs.
const MerchantRow& row_of(Merchant merchant) {
  return MERCHANTS[merchant];
}

// The value of `ware` is the index, so it has to be a real enumerator; `WARE_COUNT` is already one
// past the end.
const WareRow& row_of(Ware ware) {
  return WARES[ware];
}

// Wares with a kind get its colour, the others the accent colour of their seller. Ribbon is
// `defence` and gets 0x3f8fe8, while magnetite is `none` and sold by green, so it gets 0x6bd66b.
Colour colour_of(Ware ware) {
  // One colour for each kind before `none`, in the order of `WareKind`. Bare colours don't tell
  // which kind they belong to, so reordering the enum means reordering this list by hand.
  constexpr EnumArray<WareKind, Colour, int(WareKind::none)> KINDS = {
      Colour(0xe0434f), Colour(0x3f8fe8), Colour(0x44b85a),
      Colour(0xa05fe0), Colour(0xe8a820), Colour(0x2fc0d8)};
  const WareRow& row = row_of(ware);
  // `none` must be caught before the lookup: its value is the size of `KINDS`, one past the last
  // entry.
  return row.kind == WareKind::none ? row_of(row.seller).colour : KINDS[row.kind];
}
