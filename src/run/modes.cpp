/*
 * Describes each game mode as one row of a table, with values and hooks for the run to use. The
 * functions above the table fill its hooks: some change the RunSetup, any_biome picks a start, and
 * the tell_ functions write the note about the coins from the run's deeds and the saved bests.
 * row_of finds a row by mode, and mode_of does so for the mode in a run's setup. Fields that a row
 * leaves out take the defaults of ModeRow.
 */
#include "run/modes.h"

#include "content/enum_array.h"
#include "engine/format.h"
#include "kit/language.h"
#include "progress/collection.h"
#include "progress/daily.h"
#include "progress/save.h"
#include "progress/tower.h"
#include "run/challenge.h"
#include "run/enemies/rush.h"
#include "run/enemies/spawner.h"
#include "run/events/rifts.h"
#include "run/player/partner.h"
#include "run/player/team.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/tower/tower.h"
#include "stage/biomes.h"

namespace {

void choose_day(RunSetup& setup) {
  setup.day = daily_seed();
  // Species and modifier both follow from the day, so that has to be set first. The modifier
  // replaces whatever was in the setup before.
  setup.species = daily_species(setup.day);
  setup.modifiers = {daily_mod(setup.day)};
}

void forget_modifiers(RunSetup& setup) {
  setup.modifiers = {};
}

void choose_team(RunSetup& setup) {
  setup.team = team_list();
  // The run starts with the first of the team, so the list must hold at least one.
  setup.species = setup.team.front();
}

int any_biome(Run& run) {
  return run.rng.below(BIOME_COUNT);
}

std::string line(std::string_view text) {
  return " · " + std::string(text);
}

std::string tell_day(const Run& run) {
  const DailyBest& best = saved().daily;
  // A best from another day doesn't count, so any time beats it. Whole seconds are compared: 299.9
  // against a best of 299 is not better. The note has to be written before this run is saved as
  // the best, or the run would be compared with itself.
  bool better = best.date != run.setup.day || int(run.run_time) > best.best;
  return line(t(name_of(Mode::daily))) + (better ? line(t("¡Mejor marca de hoy!")) : "");
}

std::string tell_rush(const Run& run) {
  int bosses = times(run, Deed::boss_beaten);
  // The bosses are counted from the run's deeds. Equalling the saved best is no record, and the
  // same goes for tell_race.
  return line(fill(t("Rush de Jefes: %d jefes"), bosses)) +
         (bosses > saved().rush_best ? line(t("¡Récord!")) : "");
}

std::string tell_race(const Run& run) {
  int rifts = times(run, Deed::rift_won);
  return line(fill(t("Contrarreloj de grietas: %d"), rifts)) +
         (rifts > saved().rifts_best ? line(t("¡Récord!")) : "");
}

// The last floors, each in a line of its own.
std::string tell_tower(const Run& run) {
  constexpr size_t SHOWN_FLOORS = 3;
  const Tower& tower = *run.tower;
  std::string told = line(fill(t("Torre: piso %d"), tower.floor));
  // Taking the smaller of 3 and the size keeps the unsigned difference from wrapping below 0: with
  // 5 entries it starts at index 2, with 2 entries at 0.
  size_t first = tower.log.size() - std::min(SHOWN_FLOORS, tower.log.size());
  if (!tower.log.empty()) told += fill("\n%s", t("Jefes (piso: tiempo, vida perdida)"));
  for (size_t i = first; i < tower.log.size(); ++i) {
    const TowerFloorLog& fight = tower.log[i];
    told += '\n';
    told += fight.damage_percent > 0
                ? fill(t("%d: %d s, -%d%%"), fight.floor, fight.seconds, fight.damage_percent)
                : fill(t("%d: %d s"), fight.floor, fight.seconds);
  }
  return told;
}

std::string tell_type(const Run& run) {
  return line(fill(t("Supervivencia: %s"), t(name_of(run.setup.type))));
}

using enum MapEvent;
constexpr EnumSet<MapEvent> WILD{rift,    supplies, merchant, rescue, alpha,
                                 capture, cave,     invasion, secret},
    ALL = WILD.with({meteor, lab});

// The rows must stand in the order of Mode, since row_of uses the mode as index; the static_assert
// below checks this at compile time. `judgment = false` makes may_begin in judgment.cpp refuse, so
// rush and tower runs don't get the finale when its time comes. The lambdas capture nothing, so
// they can stand in a constexpr table like the named functions. The tower's subtracts 1, so a
// tower_start() of 1 gives biome 0.
constexpr EnumArray<Mode, ModeRow, MODE_COUNT> ROWS = {{
    {.mode = Mode::normal,
     .spawn = bring_wild,
     .directed = true,
     .biome_time = 0,
     .events = ALL,
     .adaptive = true},
    {.mode = Mode::daily,
     .spawn = bring_wild,
     .prepare = choose_day,
     .events = WILD,
     .coin_note = tell_day},
    {.mode = Mode::rush,
     .spawn = bring_rush,
     .first_enemies = 0,
     .first_biome = any_biome,
     .biome_time = 150,
     .events = {supplies},
     .late_growth = false,
     .judgment = false,
     .coin_note = tell_rush},
    {.mode = Mode::tower,
     .spawn = update_tower,
     .begin = begin_tower,
     .first_enemies = 0,
     .first_biome = [](Run&) { return tower_start() - 1; },
     .biome_time = 0,
     .day_night = false,
     .events = {supplies},
     .halloween = false,
     .late_growth = false,
     .clock = tower_clock,
     .crowd = tower_crowd,
     .adapt = adapt_to_climber,
     .experience_factor = 0.65f,
     .relics = true,
     .fusions = false,
     .judgment = false,
     .powers = false,
     .coin_note = tell_tower},
    {.mode = Mode::rifts,
     .spawn = bring_wild,
     .begin = begin_rift_race,
     .race = true,
     .seconds = 480,
     .time_up = judge_rift_race,
     .coin_bonus = 0.25,
     .coin_note = tell_race},
    {.mode = Mode::type,
     .spawn = bring_wild,
     .events = WILD,
     .one_type = true,
     .coin_bonus = 0.5,
     .coin_note = tell_type},
    {.mode = Mode::team,
     .spawn = bring_wild,
     .prepare = choose_team,
     .begin = begin_team,
     .coin_note = [](const Run&) { return line(t(name_of(Mode::team))); }},
    {.mode = Mode::coop,
     .spawn = bring_wild,
     .begin = begin_partner,
     .events = WILD,
     .coin_factor = 0.8,
     .coin_note = [](const Run&) { return line(t(name_of(Mode::coop))); }},
    {.mode = Mode::party, .spawn = bring_wild, .prepare = forget_modifiers, .for_fun = true},
    {.mode = Mode::chal,
     .spawn = bring_wild,
     .prepare = apply_challenge,
     .halloween = false,
     .late_growth = false,
     .seconds = CHALLENGE_SECONDS,
     .time_up = judge_challenge,
     .fallen = "Has fallado el reto..."},
}};
static_assert(in_order(ROWS, &ModeRow::mode));

}  // namespace

const ModeRow& row_of(Mode mode) {
  // Refers into a table that lasts as long as the program, so callers may keep the reference.
  return ROWS[mode];
}

const ModeRow& mode_of(const Run& run) {
  return row_of(run.setup.mode);
}
