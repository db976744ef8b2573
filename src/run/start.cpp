#include "run/start.h"

#include <algorithm>
#include <stdexcept>

#include "progress/collection.h"
#include "progress/daily.h"
#include "run/camera.h"
#include "run/difficulty.h"
#include "run/hud/stick.h"
#include "run/moves.h"
#include "run/partner.h"
#include "run/player.h"
#include "run/player_damage.h"
#include "run/rules.h"
#include "run/run.h"
#include "run/stats.h"
#include "run/team.h"
#include "run/world/land.h"

namespace {

void refuse_unknown(Mode mode) {
  if (std::find(std::begin(playable_modes), std::end(playable_modes), mode) ==
      std::end(playable_modes))
    throw std::runtime_error("The mode \"" + std::string(id_of(mode)) + "\" can't be played.");
}

// The menu finds in the hand-over what the mode has made of its wishes.
void choose(Run& run, Handover& wish) {
  run.mode = wish.run_mode;
  run.mods = wish.run_mods;
  run.run_type = wish.run_type;
  switch (run.mode) {
    case Mode::daily:
      wish.run_seed = daily_seed();
      wish.run_dex = daily_dex(wish.run_seed);
      run.mods = {daily_mod(wish.run_seed)};
      run.rng.reseed(uint64_t(wish.run_seed));
      break;
    case Mode::party:
      wish.run_dex = wish.party_dex;
      run.mods.clear();
      break;
    case Mode::team:
      wish.team_dex = team_list();
      wish.run_dex = wish.team_dex.front();
      break;
    default:
      break;
  }
  run.run_dex = playable_species(wish.run_dex).number;
}

}  // namespace

std::unique_ptr<Run> start_run(uint64_t seed, int land) {
  refuse_unknown(handover().run_mode);
  auto run = std::make_unique<Run>(present_rules);
  run->rng.reseed(seed);
  run->fx_rng.reseed(~seed);
  choose(*run, handover());
  begin_land(*run, land);  // first, so that everyone has the same land on the same day
  begin_build(*run);
  begin_defence(*run);
  begin_player(*run);
  begin_moves(*run);
  if (run->mode == Mode::team) begin_team(*run);
  if (run->mode == Mode::coop) begin_partner(*run);
  begin_stick(*run);
  apply_fov(*run);
  return run;
}
