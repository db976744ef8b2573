#pragma once

// What a run leaves to the menu, and the menu to itself. Nothing of it is kept when the game ends.

#include <deque>
#include <optional>
#include <variant>

#include "content/achievements.h"
#include "content/crystal_missions.h"
#include "content/roles.h"
#include "progress/save.h"
#include "progress/settlement.h"

// Something that was reached: an achievement, a crystal mission, or a mission that is complete now.
// All but the last have been paid. See kit/goal_texts.h for what to say.
using Announcement = std::variant<const Achievement*, const CrystalMission*, MissionRecord>;

struct Handover {
  int party_dex = roles().default_species;  // who plays the party mode, owned or not

  std::optional<RunSummary> last_run;  // to be shown once
  bool asked_for_release = false;      // a newer one: once in a session
  int earned_coins = 0;                // by runs, since the menu last showed what it has got
  bool chose_language = false;         // the menu starts anew for it, where it was chosen

  // Not shown yet, oldest first. A run shows them while it plays, and the menu what is left: one at
  // a time, each taken out when it begins to show.
  std::deque<Announcement> announcements;
};

Handover& handover();
