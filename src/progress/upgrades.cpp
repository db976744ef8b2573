/*
 * Holds the table of upgrades and turns a creature's saved levels into prices and effects. The
 * total, the purchase and the perks all read levels through `up_level`, which caps them. Only
 * `buy_upgrade` changes the save, after all its checks have passed.
 */
#include "progress/upgrades.h"

#include <algorithm>
#include <cmath>

#include "content/enum_array.h"
#include "progress/save.h"

namespace {

constexpr double PRICE_FACTOR = 0.6;

// The last numbers of a row are `max`, `base`, `grow` and `each`. The effect is also written out
// in the text, so "+4% daño" and 0.04f have to change together. Rows without the last number leave
// `each` at 0.
constexpr EnumArray<Upgrade, UpgradeRow, UPGRADE_COUNT> ROWS = {{
    {Upgrade::hp, "hp", "heart", "Vitalidad", "+8 vida", 10, 100, 1.39, 8},
    {Upgrade::atk, "atk", "fist", "Fuerza", "+4% daño", 10, 130, 1.42, 0.04f},
    {Upgrade::spd, "spd", "boot", "Zancada", "+3% velocidad", 8, 110, 1.44, 0.03f},
    {Upgrade::cd, "cd", "clock", "Reflejos", "-3% recarga", 8, 140, 1.46, 0.03f},
    {Upgrade::def, "def", "shield", "Coraza", "+2% defensa", 8, 130, 1.44, 0.02f},
    {Upgrade::regen, "regen", "sprout", "Síntesis", "+0,2 vida/s", 5, 190, 1.54, 0.2f},
    {Upgrade::magnet, "magnet", "magnet", "Imán", "+12% recogida", 6, 80, 1.44, 0.12f},
    {Upgrade::xp, "xp", "book", "Sabiduría", "+5% experiencia", 8, 160, 1.46, 0.05f},
    {Upgrade::coins, "coins", "coin", "Fortuna", "+8% Vorlanedas", 8, 190, 1.49, 0.08f},
    {Upgrade::second_move, "moves", "cards", "Repertorio", "Empiezas con 2 movimientos", 1, 2400,
     1.0},
    {Upgrade::crit, "crit", "star", "Golpe Crítico", "+3% de críticos (x1,5 de daño)", 10, 140,
     1.44, 0.03f},
    {Upgrade::size, "size", "size", "Calibre", "+8% de tamaño de proyectiles, orbes y áreas", 6,
     130, 1.44, 0.08f},
    {Upgrade::reroll, "reroll", "bond", "Cambio de cartas", "+1 cambio de cartas por partida", 5,
     240, 1.64},
    {Upgrade::start_move, "scrivel", "scrivel", "Scrivel",
     "Elige tu movimiento inicial (de tus tipos)", 1, 3200, 1.0},
    {Upgrade::ban, "ban", "ban", "Veto", "Bloquea 1 movimiento: no te sale en las cartas", 6, 480,
     1.7},
    {Upgrade::revive, "revive", "revive", "Segunda oportunidad",
     "+1 corazón: al caer, revives con la vida completa", 2, 4000, 2.04},
    {Upgrade::move_slot, "wslot", "cards", "Huecos de arma",
     "4 huecos base: +1 por nivel (máximo 6)", 2, 9000, 2.2},
    {Upgrade::bag, "bag", "bag", "Mochila", "Llevas 2 objetos a la vez por partida", 1, 12000, 1.0},
    {Upgrade::large_bag, "bag3", "bag", "Mochila grande",
     "Llevas 3 objetos a la vez por partida (requiere Mochila)", 1, 28000, 1.0},
}};
// `row_of` uses the enum value as the index, so a row out of place would return the data of
// another upgrade.
static_assert(in_order(ROWS, &UpgradeRow::upgrade));

}  // namespace

const UpgradeRow& row_of(Upgrade upgrade) {
  return ROWS[upgrade];
}

int up_level(Upgrade upgrade, int species) {
  // Looks the species up without creating an entry; one that has none is at level 0. The cap keeps
  // a stored level above `max` from having a greater effect than the table allows.
  auto found = saved().upgrades.find(species);
  return found == saved().upgrades.end() ? 0
                                         : std::min(found->second[upgrade], row_of(upgrade).max);
}

int up_total(int species) {
  int total = 0;
  for (int i = 0; i < UPGRADE_COUNT; ++i) total += up_level(Upgrade(i), species);
  return total;
}

int up_cost(Upgrade upgrade, int level) {
  const UpgradeRow& row = row_of(upgrade);
  // Dividing by 10 before rounding and multiplying afterwards gives whole tens. For `hp`, level 0
  // costs 60, level 1 costs 80 (from 83.4) and level 2 costs 120 (from 115.9).
  return int(std::round(row.base * std::pow(row.grow, level) * PRICE_FACTOR / 10)) * 10;
}

bool buy_upgrade(Upgrade upgrade, int species) {
  int level = up_level(upgrade, species);
  if (level >= row_of(upgrade).max) return false;
  if (upgrade == Upgrade::large_bag && up_level(Upgrade::bag, species) < 1) return false;
  int cost = up_cost(upgrade, level);
  if (saved().coins < cost) return false;
  Save& save = change_save();
  save.coins -= cost;
  // Indexing creates the entry of a species at its first purchase.
  save.upgrades[species][upgrade] = level + 1;
  return true;
}

// Factors start from 1, and shares and additions from 0, while counts use the level itself. Ten
// levels of `atk` give 1 + 10 * 0.04 = 1.4, and eight of `cd` give 1 - 8 * 0.03 = 0.76.
Perks perks(int species) {
  auto level = [&](Upgrade upgrade) { return up_level(upgrade, species); };
  auto worth = [&](Upgrade upgrade) { return row_of(upgrade).each * float(level(upgrade)); };
  Perks perks;
  perks.hp = int(worth(Upgrade::hp));
  perks.atk = 1 + worth(Upgrade::atk);
  perks.spd = 1 + worth(Upgrade::spd);
  perks.cd = 1 - worth(Upgrade::cd);
  perks.def = worth(Upgrade::def);
  perks.regen = worth(Upgrade::regen);
  perks.magnet = 1 + worth(Upgrade::magnet);
  perks.xp = 1 + worth(Upgrade::xp);
  perks.coins = 1 + worth(Upgrade::coins);
  perks.moves = 1 + level(Upgrade::second_move);
  perks.more_slots = level(Upgrade::move_slot);
  // Without the bag, `items` keeps its default of 1. The bag makes it 2, and the large one 3.
  if (level(Upgrade::bag)) perks.items = 2 + level(Upgrade::large_bag);
  perks.crit = worth(Upgrade::crit);
  perks.size = 1 + worth(Upgrade::size);
  perks.rerolls = level(Upgrade::reroll);
  perks.bans = level(Upgrade::ban);
  return perks;
}
