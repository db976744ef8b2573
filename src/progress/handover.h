#pragma once

// Data passed between the menu and a run, in both directions. Nothing of it is kept when the game
// ends.

#include <deque>
#include <optional>
#include <variant>

#include "content/achievements.h"
#include "content/crystal_missions.h"
#include "progress/run_setup.h"
#include "progress/save.h"
#include "progress/settlement.h"

// Something that was reached: an achievement, a crystal mission, or a mission that is complete now.
// All but the last have been paid. See kit/goal_texts.h for what to say.
using Announcement = std::variant<const Achievement*, const CrystalMission*, MissionRecord>;

struct Handover {
  // to the run, which reads it once
  RunSetup setup;
  int party_dex = roles().default_species;  // species for the party mode, owned or not

  // to the menu
  std::optional<RunSummary> last_run;  // to be shown once

  // Not shown yet, oldest first. A run shows them while it plays, and the menu what is left: one at
  // a time, each taken out when it begins to show.
  std::deque<Announcement> announcements;
};

Handover& handover();
