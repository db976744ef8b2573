#include "progress/upgrades.h"

#include <algorithm>
#include <cmath>

#include "content/enum_array.h"
#include "progress/save.h"

namespace {

constexpr double PRICE_FACTOR = 0.6;

constexpr EnumArray<Upgrade, UpgradeRow, UPGRADE_COUNT> ROWS = {{
    {"hp", "Vitalidad", "+8 vida", 10, 100, 1.39},
    {"atk", "Fuerza", "+4% daño", 10, 130, 1.42},
    {"spd", "Zancada", "+3% velocidad", 8, 110, 1.44},
    {"cd", "Reflejos", "-3% recarga", 8, 140, 1.46},
    {"def", "Coraza", "+2% defensa", 8, 130, 1.44},
    {"regen", "Síntesis", "+0,2 vida/s", 5, 190, 1.54},
    {"magnet", "Imán", "+12% recogida", 6, 80, 1.44},
    {"xp", "Sabiduría", "+5% experiencia", 8, 160, 1.46},
    {"coins", "Fortuna", "+8% Vorlanedas", 8, 190, 1.49},
    {"moves", "Repertorio", "Empiezas con 2 movimientos", 1, 2400, 1.0},
    {"crit", "Golpe Crítico", "+3% de críticos (x1,5 de daño)", 10, 140, 1.44},
    {"size", "Calibre", "+8% de tamaño de proyectiles, orbes y áreas", 6, 130, 1.44},
    {"reroll", "Cambio de cartas", "+1 cambio de cartas por partida", 5, 240, 1.64},
    {"scrivel", "Scrivel", "Elige tu movimiento inicial (de tus tipos)", 1, 3200, 1.0},
    {"ban", "Veto", "Bloquea 1 movimiento: no te sale en las cartas", 6, 480, 1.7},
    {"revive", "Segunda oportunidad", "+1 corazón: al caer, revives con la vida completa", 2, 4000,
     2.04},
    {"wslot", "Huecos de arma", "4 huecos base: +1 por nivel (máximo 6)", 2, 9000, 2.2},
    {"bag", "Mochila", "Llevas 2 objetos a la vez por partida", 1, 12000, 1.0},
    {"bag3", "Mochila grande", "Llevas 3 objetos a la vez por partida (requiere Mochila)", 1, 28000,
     1.0},
}};

}  // namespace

const UpgradeRow& row_of(Upgrade upgrade) {
  return ROWS[upgrade];
}

int up_level(Upgrade upgrade, int species) {
  auto found = saved().pup.find(species);
  return found == saved().pup.end() ? 0 : std::min(found->second[upgrade], row_of(upgrade).max);
}

int up_total(int species) {
  int total = 0;
  for (int i = 0; i < UPGRADE_COUNT; ++i) total += up_level(Upgrade(i), species);
  return total;
}

int up_cost(Upgrade upgrade, int level) {
  const UpgradeRow& row = row_of(upgrade);
  return int(std::round(row.base * std::pow(row.grow, level) * PRICE_FACTOR / 10)) * 10;
}

bool buy_upgrade(Upgrade upgrade, int species) {
  int level = up_level(upgrade, species);
  if (level >= row_of(upgrade).max) return false;
  if (upgrade == Upgrade::bag3 && up_level(Upgrade::bag, species) < 1) return false;
  int cost = up_cost(upgrade, level);
  if (saved().coins < cost) return false;
  Save& save = change_save();
  save.coins -= cost;
  save.pup[species][upgrade] = level + 1;
  return true;
}

Perks perks(int species) {
  auto level = [&](Upgrade upgrade) { return up_level(upgrade, species); };
  Perks perks;
  perks.hp = 8 * level(Upgrade::hp);
  perks.atk = 1 + 0.04f * float(level(Upgrade::atk));
  perks.spd = 1 + 0.03f * float(level(Upgrade::spd));
  perks.cd = 1 - 0.03f * float(level(Upgrade::cd));
  perks.def = 0.02f * float(level(Upgrade::def));
  perks.regen = 0.2f * float(level(Upgrade::regen));
  perks.magnet = 1 + 0.12f * float(level(Upgrade::magnet));
  perks.xp = 1 + 0.05f * float(level(Upgrade::xp));
  perks.coins = 1 + 0.08f * float(level(Upgrade::coins));
  perks.moves = 1 + level(Upgrade::second_move);
  perks.more_slots = level(Upgrade::wslot);
  if (level(Upgrade::bag)) perks.items = 2 + level(Upgrade::bag3);
  perks.crit = 0.03f * float(level(Upgrade::crit));
  perks.size = 1 + 0.08f * float(level(Upgrade::size));
  perks.rerolls = level(Upgrade::reroll);
  perks.bans = level(Upgrade::ban);
  return perks;
}
