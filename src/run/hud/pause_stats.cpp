#include <cmath>

#include "run/deeds.h"
#include "run/hud/pause_summary.h"
#include "run/player.h"
#include "run/run.h"
#include "run/stats.h"

namespace {

int percent(float share) {
  return int(std::lround(share * 100));
}

Caption times_two_digits(float factor) {
  return {"x%.2f", factor};
}

Caption types_of(const Species& species) {
  auto [first, second] = species.types;
  if (second == Type::none) return std::string(name_of(first));
  return {"%s/%s", name_of(first), name_of(second)};
}

}  // namespace

std::vector<StatRow> stat_rows(const Run& run) {
  const Player& p = *run.player;
  const Species& species = *p.body.species;
  return {
      {"Vida", {"%d / %d", int(p.health.hp()), int(p.health.max())}, "heart"},
      {"Daño", {"%d%%", percent(atk(run) / std::max(0.001f, base_atk(run)))}, "fist"},
      {"Velocidad", {"%d", std::lround(spd(run))}, "boot"},
      {"Recarga", {"%d%%", percent(1 / std::max(0.05f, cd_mul_raw(run)))}, "clock"},
      {"Defensa", {"%d%%", percent(reduction(run))}, "shield"},
      {"Regeneración", {"%.1f/s", regen(run)}, "sprout"},
      {"Imán", {"%d", std::lround(magnet(run))}, "magnet"},
      {"Experiencia", times_two_digits(xp_mul(run)), "book"},
      {"Tamaño", {"%d%%", percent(size_k(run))}, "size"},
      {"Prob. de crítico", {"%d%%", percent(crit_p(run))}, "critmonocle"},
      {"Daño crítico", times_two_digits(edge_mul(run)), "exploitglove"},
      {"Robo de vida", {"%d%%", percent(fang_pct(run))}, "painprism"},
      {"Golpe doble", {"%d%%", percent(dstrike_p(run))}, "lockedband"},
      {"Proyectiles extra", {"+%d", mult_extra(run)}, "cards"},
      {"Perforación extra", {"+%d", pierce_extra(run)}, "hastetoken"},
      {"Potencia de estados", times_two_digits(amp_k(run)), "star"},
      {"Vorlanedas finales", times_two_digits(treasure_k(run)), "goldmedallion"},
      {"Nivel", {"%d", p.level}, "star"},
      {"Derrotas", {"%d", times(run, Deed::creature_felled)}, "fist"},
      {"Tipos", types_of(species), "star"},
      {"Habilidad", std::string(species.ability->name), "star"},
  };
}
