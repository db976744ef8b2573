/*
 * Collects the rows of the statistics page in the order in which they are shown. Health must stay
 * first, because fill_stats puts the health bar into the first tile. Rows point to their icons
 * instead of holding them.
 */
#include "content/abilities.h"
#include "kit/icons.h"
#include "kit/numbers.h"
#include "run/hud/creature_values.h"
#include "run/hud/pause_summary.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/run.h"

namespace {

Caption types_of(const Species& species) {
  // A second type of none gives one name. Otherwise the names stand on two lines with a slash
  // after the first.
  auto [first, second] = species.types;
  if (second == Type::none) return std::string(name_of(first));
  return {"%s/\n%s", name_of(first), name_of(second)};
}

}  // namespace

std::vector<StatRow> stat_rows(const Run& run) {
  const Player& p = *run.player;
  const Species& species = *p.body.species;
  std::vector<StatRow> rows{
      {"Vida", {"%d / %d", int(p.health.hp()), int(p.health.max())}, &icon("heart")}};
  for (const CreatureValue& value : creature_values())
    rows.push_back({value.name, {value.format, value.of(run)}, &icon(value.icon)});
  // The last two rows set is_name, which lets their tiles wrap.
  rows.insert(rows.end(),
              std::initializer_list<StatRow>{
                  {"Nivel", {"%d", p.level}, &icon("star")},
                  {"Derrotas", grouped(times(run, Deed::creature_felled)), &icon("fist")},
                  {"Tipos", types_of(species), &icon_of(species.types[0]), true},
                  {"Habilidad", std::string(species.ability->name), &icon("knack"), true}});
  return rows;
}
