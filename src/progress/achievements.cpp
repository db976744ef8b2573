/*
 * Compares progress in the save with the goals of achievements and crystal missions, and hands out
 * what has been reached. check_achievements goes through both lists; whatever is new gets a date
 * in the save, its reward, and a place among the announcements in the handover. The date is what
 * prevents a second reward, so calling it often does no harm. Progress is read from the save each
 * time and not stored separately.
 */
#include "progress/achievements.h"

#include <algorithm>
#include <ctime>

#include "content/move_id.h"
#include "content/species.h"
#include "progress/collection.h"
#include "progress/handover.h"
#include "progress/save.h"

namespace {

bool is_beaten(const Species* legend) {
  return saved().legends.contains(legend->number);
}

// Ids that this version doesn't know don't count.
int value_of(SavedCount count, const Species* legend) {
  const Save& save = saved();
  switch (count) {
    case SavedCount::owned:
      return owned_count();
    case SavedCount::best_minutes:
      // Whole minutes, rounded down: 119 seconds count as 1.
      return save.stats[Stat::best_time] / 60;
    case SavedCount::evolved_moves:
      return int(std::ranges::count_if(
          MOVE_IDS, [&](std::string_view id) { return save.evolved_moves.contains(id); }));
    case SavedCount::found_items:
      // Counts entries whose id still leads to an item, so leftovers in the save don't help
      // towards a goal.
      return int(std::ranges::count_if(save.found_items, [](const auto& found) {
        return find_held_item(found.first) != HeldItem::none;
      }));
    case SavedCount::arenas:
      return save.arenas.filled();
    case SavedCount::survived_types:
      return save.type_done.filled();
    case SavedCount::legends_beaten:
      return int(std::ranges::count_if(legends_of_rifts(), is_beaten));
    case SavedCount::legend_beaten:
      // Needs a species. Crystal missions pass none, so they must not use this measure.
      return is_beaten(legend);
  }
  return 0;
}

int value_of(const Measure& measure, const Species* legend = nullptr) {
  // A measure is either a plain statistic, read directly, or a count that has to be worked out.
  if (const Stat* stat = std::get_if<Stat>(&measure)) return saved().stats[*stat];
  return value_of(std::get<SavedCount>(measure), legend);
}

// True if it is new.
bool note_date(Times& reached, std::string_view id) {
  // An id already there keeps its first date, as try_emplace doesn't overwrite.
  return reached.try_emplace(std::string(id), std::time(nullptr)).second;
}

void award_if_reached(const Achievement& achievement) {
  // The cheap look-up comes first, which also spares counting for everything already earned.
  if (is_earned(achievement) || value_of(achievement) < achievement.goal) return;
  note_date(change_save().achievements, achievement.id);
  grant(achievement.reward);
  // Stores a pointer, so the achievement must outlive the announcement.
  handover().announcements.push_back(&achievement);
}

void award_if_reached(const CrystalMission& mission) {
  // Asks for the mission's own record and not is_done(): a player who got the crystal in another
  // way still receives the coins and the announcement.
  if (saved().crystal_missions.contains(mission.id()) || value_of(mission) < mission.goal) return;
  Save& save = change_save();
  note_date(save.crystal_missions, mission.id());
  // Hands over the crystal itself, which is kept as a statistic.
  save.stats[super_move_crystal_of(mission.type)] = 1;
  grant({.coins = CRYSTAL_MISSION_COINS});
  handover().announcements.push_back(&mission);
}

}  // namespace

void check_achievements() {
  for (const Achievement& achievement : all_achievements()) award_if_reached(achievement);
  for (const CrystalMission& mission : CRYSTAL_MISSIONS) award_if_reached(mission);
}

bool is_earned(const Achievement& achievement) {
  return saved().achievements.contains(achievement.id);
}

int value_of(const Achievement& achievement) {
  // The species matters only to the measure for a single legend.
  return value_of(achievement.measure, achievement.species);
}

std::vector<std::string_view> earned_titles() {
  std::vector<std::string_view> titles;
  for (const Achievement& achievement : all_achievements())
    if (!achievement.title.empty() && is_earned(achievement)) titles.push_back(achievement.title);
  return titles;
}

bool is_done(const CrystalMission& mission) {
  return saved().crystal_missions.contains(mission.id()) ||
         saved().stats[super_move_crystal_of(mission.type)] > 0;
}

int value_of(const CrystalMission& mission) {
  return value_of(mission.measure);
}

void grant(const GoalReward& reward) {
  Save& save = change_save();
  // Adds to what is there, and has no memory of earlier calls. Whoever calls it must make sure
  // that a reward is given once.
  save.coins += reward.coins;
  save.tickets += reward.tickets;
  save.tickets10 += reward.tickets10;
}
