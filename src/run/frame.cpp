#include "run/frame.h"

#include "run/camera.h"
#include "run/difficulty.h"
#include "run/effect_quality.h"
#include "run/ending.h"
#include "run/hud/notices.h"
#include "run/partner.h"
#include "run/player.h"
#include "run/player_damage.h"
#include "run/run.h"
#include "run/team.h"
#include "run/world/land.h"
#include "stage/particles.h"

namespace {

// All that plays, in the order in which it acts.
void play(Run& run, float dt) {
  run.run_time += dt;
  update_defence(run, dt);
  choose_music(run);
  update_partner(run, dt);
  update_player(run, dt);
  update_team(run, dt);
  update_difficulty(run, dt);
  update_land(run, dt);
  update_titles(run, dt);
}

// What is only seen. It goes on while cards are open, in the shop and while the player lies there.
void step_looks(Run& run, float dt) {
  glide_player(run, dt);
  update_camera(run, dt);
  run.particles->set_quality(particle_density());
  run.particles->step(dt);
  update_floaters(run, dt);
  update_toasts(run, dt);
}

}  // namespace

void step_run(Run& run, float dt) {
  dt *= time_scale(run);
  Phase now = phase(run);
  if (now == Phase::playing) play(run, dt);
  if (now == Phase::dead) update_ending(run, dt);
  if (now != Phase::paused) step_looks(run, dt);
}
