#pragma once

// Data passed between the menu and a run, in both directions. Nothing of it is kept when the game
// ends.

#include <optional>

#include "progress/run_setup.h"
#include "progress/settlement.h"

struct Handover {
  // to the run, which reads it once
  RunSetup setup;
  int party_dex = roles().default_species;  // species for the party mode, owned or not

  // to the menu
  std::optional<RunSummary> last_run;  // to be shown once
};

Handover& handover();
