#pragma once

// Session state that is passed between runs and the menu. It isn't saved.

#include <deque>
#include <optional>
#include <variant>

#include "content/achievements.h"
#include "content/crystal_missions.h"
#include "content/roles.h"
#include "progress/save.h"
#include "progress/settlement.h"

// A reached goal: an achievement, a crystal mission, or a completed mission. Only missions still
// have to be claimed. See kit/goal_texts.h for the texts.
using Announcement = std::variant<const Achievement*, const CrystalMission*, MissionRecord>;

struct Handover {
  int party_species = roles().default_species;  // the creature for party mode, owned or not

  std::optional<RunSummary> last_run;  // that the menu still has to show
  int earned_coins = 0;                // by runs, since the menu last showed the total
  // The menu is restarted after a change of language, and returns to that setting.
  bool chose_language = false;

  // Not shown yet, oldest first. Both runs and the menu show them one at a time, and remove each
  // when it appears.
  std::deque<Announcement> announcements;
};

Handover& handover();
