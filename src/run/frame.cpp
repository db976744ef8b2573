#include "run/frame.h"

#include "run/adapt.h"
#include "run/ending.h"
#include "run/eye.h"
#include "run/hurt.h"
#include "run/partner.h"
#include "run/player.h"
#include "run/run.h"
#include "run/team.h"
#include "run/world/land.h"

namespace {

// All that plays, in the order in which it acts.
void play(Run& run, float dt) {
  run.run_time += dt;
  update_guard(run, dt);
  play_music(run);
  update_partner(run, dt);
  update_player(run, dt);
  update_team(run, dt);
  update_adapt(run, dt);
  update_land(run, dt);
}

}  // namespace

void step_run(Run& run, float dt) {
  dt *= time_scale(run);
  switch (phase(run)) {
    case Phase::playing:
      play(run, dt);
      break;
    case Phase::paused:
      break;
    case Phase::dead:
      update_ending(run, dt);
      break;
  }
  update_eye(run, dt);
}
