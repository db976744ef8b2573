/*
 * Draws the daily and weekly missions into the save, advances them by deeds and pays out their
 * rewards. Each function walks the two lists through `both`, or reads them directly from the save.
 * Renewal first empties lists whose period is over, then fills empty ones. A deed passes from
 * `advance_missions` to `advance`, which checks the mission's terms and updates its progress.
 * Records read from a file need `recognise` first, since progress and claims skip records without
 * a definition.
 */
#include "progress/missions.h"

#include <algorithm>
#include <chrono>

#include "engine/contains.h"
#include "progress/achievements.h"
#include "progress/deeds.h"
#include "progress/handover.h"
#include "progress/missions_internal.h"
#include "progress/period.h"

namespace {

constexpr int DAY_SECONDS = 24 * 3600, WEEK_SECONDS = 7 * DAY_SECONDS;

// `when` and `missions` refer into the block, so writing through a Drawn changes the save itself.
struct Drawn {
  Period period;
  std::string& when;  // the day or week they were picked for
  std::vector<MissionRecord>& missions;
  std::span<const Mission> table;
  size_t count;
  Deed claimed;
};
std::array<Drawn, 2> both(MissionsBlock& block) {
  return {{{Period::day, block.day, block.daily, daily_missions(), 3, Deed::daily_claimed},
           {Period::week, block.week, block.weekly, weekly_missions(), 2, Deed::weekly_claimed}}};
}

// Small corrections of the system clock keep the missions. Those from later than the next day or
// week were picked while the clock was wrong, and would stay until it comes.
bool is_over(const Drawn& drawn, int64_t now) {
  // Ids are dates like 2026-12-25, so comparing them as text compares them by time, and an empty
  // one counts as over. If the clock goes back from the 25th to the 24th, `next` gives the 25th
  // and the missions stay; ones picked for the 26th go.
  const int64_t next = now + (drawn.period == Period::day ? DAY_SECONDS : WEEK_SECONDS);
  return drawn.when < period_id(drawn.period, now) || drawn.when > period_id(drawn.period, next);
}

// As `unit` stays below 1, the result is at most count - 1: 0.99 of 3 gives 2. The count must not
// be 0, as there is no valid index then.
size_t below(size_t count, SharedRandom& chance) {
  return size_t(chance.unit() * double(count));
}

MissionRecord draw_goal(const Mission& mission, SharedRandom& chance) {
  // Zeros fill unused places and must come last: of 10, 20, 0 only the first two can be drawn.
  size_t goals = mission.goals.size() - size_t(std::ranges::count(mission.goals, 0));
  MissionRecord drawn{.id = std::string(mission.id), .goal = mission.goals[below(goals, chance)]};
  drawn.mission = &mission;
  if (mission.terms.of_type) {
    drawn.type = GOAL_TYPES[below(TYPE_COUNT, chance)];
    // The save keeps the type as this id, from which `recognise` restores it.
    drawn.param = id_of(drawn.type);
  }
  return drawn;
}

using Pool = std::vector<const Mission*>;

// Takes the mission out of the pool, so that no list gets it twice. The pool must not be empty.
MissionRecord draw_one(Pool& pool, SharedRandom& chance) {
  auto drawn = pool.begin() + std::ptrdiff_t(below(pool.size(), chance));
  const Mission& mission = **drawn;
  pool.erase(drawn);
  return draw_goal(mission, chance);
}

Pool pool_of(std::span<const Mission> table) {
  Pool pool;
  for (const Mission& mission : table) pool.push_back(&mission);
  return pool;
}

// The same seed and the same order of draws give the same missions, so changing the table or the
// number of draws changes what players get. The table needs at least `count` missions.
void draw(Drawn& into, const std::string& when, int64_t created) {
  SharedRandom chance(when + std::to_string(created));
  Pool pool = pool_of(into.table);
  into.when = when;
  while (into.missions.size() < into.count) into.missions.push_back(draw_one(pool, chance));
}

// The modifier of the daily run doesn't count.
int modifiers_of(const RunResult& run) {
  return run.setup.mode == Mode::daily ? 0 : run.setup.modifiers.size();
}

bool counts(const MissionRecord& record, const DeedDetails& details) {
  const Mission& mission = *record.mission;
  if (mission.terms.of_type && (record.type == Type::none || !contains(details.types, record.type)))
    return false;
  // Deeds without a run pass the terms for mode and modifiers. A mission without a mode compares
  // the run's mode with itself, which fits.
  const RunResult* run = details.run;
  return !run || (run->setup.mode == mission.terms.mode.value_or(run->setup.mode) &&
                  modifiers_of(*run) >= mission.terms.modifiers);
}

int value_of(MissionValue value, const DeedDetails& details) {
  const RunResult* run = details.run;
  if (!run) return 1;
  switch (value) {
    case MissionValue::one:
      return 1;
    case MissionValue::coins:
      // Spent coins are included, so that buying something during a run doesn't reduce the
      // progress.
      return run->coins + run->coins_spent;
    case MissionValue::minutes:
      return int(run->time / 60);
    case MissionValue::level:
      return run->level;
    case MissionValue::bosses:
      return run->bosses;
    case MissionValue::rifts:
      return run->rifts;
    case MissionValue::floors:
      return run->floors;
  }
  return 0;
}

void advance(MissionRecord& record, Deed deed, const DeedDetails& details) {
  if (!record.mission || record.mission->deed != deed || record.claimed || is_complete(record) ||
      !counts(record, details))
    return;
  int value = value_of(record.mission->terms.value, details);
  // With progress 12 and a value of 8, a sum becomes 20, while a best value stays 12.
  record.progress = adds_up(record.mission->terms.value) ? record.progress + value
                                                         : std::max(record.progress, value);
  if (!is_complete(record) || record.told) return;
  record.told = true;
  // Mere progress only marks the save as counted, which `write_save` leaves for later; a completed
  // mission is worth writing soon.
  change_save();
  handover().announcements.push_back(record);
}

}  // namespace

void forget_old_missions(int64_t now) {
  for (Drawn& drawn : both(change_save_later().missions))
    if (is_over(drawn, now)) drawn.missions.clear();
}

void renew_missions(int64_t now) {
  forget_old_missions(now);
  Save& save = change_save_later();
  // An empty daily list means a new day, which allows an exchange again. This must come before the
  // loop fills the list.
  if (save.missions.daily.empty()) save.missions.rerolled = false;
  for (Drawn& drawn : both(save.missions))
    if (drawn.missions.empty()) draw(drawn, period_id(drawn.period, now), save.created);
}

bool is_complete(const MissionRecord& mission) {
  return mission.progress >= mission.goal;
}

bool is_claimable(const MissionRecord& mission) {
  // `claim_mission` relies on the check of the definition when it reads the reward.
  return mission.mission && is_complete(mission) && !mission.claimed;
}

int claimable_missions() {
  const MissionsBlock& missions = saved().missions;
  return int(std::ranges::count_if(missions.daily, is_claimable) +
             std::ranges::count_if(missions.weekly, is_claimable));
}

bool claim_mission(std::string_view id) {
  for (Drawn& drawn : both(change_save_later().missions))
    for (MissionRecord& record : drawn.missions) {
      if (record.id != id || !is_claimable(record)) continue;
      // Marked before the reward is granted, so a second claim of this record finds nothing.
      record.claimed = true;
      grant(record.mission->reward);
      ++change_save().stats[Stat::missions_done];
      count_deed(drawn.claimed);
      return true;
    }
  return false;
}

bool can_exchange(const MissionRecord& mission) {
  const MissionsBlock& missions = saved().missions;
  return !missions.rerolled && !is_complete(mission) &&
         std::ranges::count(missions.daily, mission.id, &MissionRecord::id) > 0;
}

bool exchange_mission(std::string_view id) {
  // After a change of day the id is looked up in the new list, with the new day's exchange.
  renew_missions();
  MissionsBlock& missions = change_save_later().missions;
  auto old = std::ranges::find(missions.daily, id, &MissionRecord::id);
  if (old == missions.daily.end() || !can_exchange(*old)) return false;
  Pool pool = pool_of(daily_missions());
  // This also removes the mission being replaced, so the new one differs from all present ones.
  for (const MissionRecord& present : missions.daily) std::erase(pool, present.mission);
  // Unlike the daily draw, the time goes into this seed, so the result isn't tied to the date and
  // the save.
  auto now = std::chrono::steady_clock::now().time_since_epoch().count();
  SharedRandom chance(missions.day + "cambio" + std::to_string(now));
  *old = draw_one(pool, chance);
  missions.rerolled = true;
  change_save();
  return true;
}

void advance_missions(Deed deed, const DeedDetails& details) {
  for (Drawn& drawn : both(change_save_later().missions))
    for (MissionRecord& record : drawn.missions) advance(record, deed, details);
}

void recognise(MissionsBlock& missions) {
  for (Drawn& drawn : both(missions))
    for (MissionRecord& record : drawn.missions) {
      record.mission = find_mission(record.id);
      // A type that can't be found becomes none, and `counts` then rejects deeds for a mission
      // that needs one.
      record.type = find_type(record.param).value_or(Type::none);
    }
}
