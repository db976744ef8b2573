#include "run/run.h"

#include "run/aim.h"
#include "run/camera.h"
#include "run/deeds.h"
#include "run/difficulty.h"
#include "run/ending.h"
#include "run/hands.h"
#include "run/hud/notices.h"
#include "run/hud/stick.h"
#include "run/moves.h"
#include "run/partner.h"
#include "run/player.h"
#include "run/player_damage.h"
#include "run/record.h"
#include "run/stats.h"
#include "run/tally.h"
#include "run/team.h"
#include "run/world/land.h"
#include "stage/particles.h"
#include "stage/world.h"

// These come with the land and with the mode.
Run::Run(const Rules& numbers) : rules(numbers), world(nullptr), partner(nullptr), team(nullptr) {}
Run::~Run() = default;

Phase phase(const Run& run) {
  if (run.player->dead) return Phase::dead;
  return run.paused ? Phase::paused : Phase::playing;
}

bool has_mod(const Run& run, Modifier modifier) {
  return run.setup.mods.has(modifier);
}
