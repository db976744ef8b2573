/*
 * Advances the run by one frame: input, the gameplay of the current phase, looks, bodies, shop and
 * cards, and near the end the sweep of the pools. The phase is read once, so gameplay, looks and
 * bodies agree on it even if it changes in between. Gameplay and looks run on scaled time, whereas
 * input, cards and the watch on the frame rate get the real one.
 */
#include "run/frame.h"

#include "run/attacks.h"
#include "run/camera.h"
#include "run/cards/cards.h"
#include "run/challenge.h"
#include "run/combat/ally.h"
#include "run/combat/fields.h"
#include "run/combat/later.h"
#include "run/combat/orbit.h"
#include "run/combat/shots.h"
#include "run/combat/warning.h"
#include "run/combat/zones.h"
#include "run/effect_load.h"
#include "run/ending.h"
#include "run/enemies/brain.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/enemies/spawner.h"
#include "run/events/capture.h"
#include "run/events/map_events.h"
#include "run/events/shop.h"
#include "run/hud/hud.h"
#include "run/judgment/judgment.h"
#include "run/moves/casts.h"
#include "run/moves/evolved_look.h"
#include "run/moves/fused.h"
#include "run/notices.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/input_state.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/player/team.h"
#include "run/player/wares.h"
#include "run/powers/giant.h"
#include "run/results/deeds.h"
#include "run/results/record.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "run/world/biome_cycle.h"
#include "run/world/biome_hazards.h"
#include "run/world/day_night.h"
#include "run/world/finds.h"
#include "run/world/glimpses.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"
#include "run/world/weather.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

// Systems that only run on the endless map.
void play_outside(Run& run, float dt) {
  update_power(run, dt);
  update_biome(run);
  update_biome_hazards(run, dt);
  update_finds(run, dt);
  update_glimpses(run, dt);
  update_spawner(run, dt);
  update_map_events(run, dt);
  update_judgment(run);
}

// All gameplay systems, in the order of their updates.
void step_play(Run& run, float dt) {
  // Comes before the other systems, so they work with the time of this frame. Since this function
  // runs only while playing, pauses, card selections and the shop add nothing here.
  run.run_time += dt;
  update_defence(run, dt);
  choose_music(run);
  update_partner(run, dt);
  update_player(run, dt);
  update_moves(run, dt);
  update_team(run, dt);
  update_difficulty(run, dt);
  update_super_move(run, dt);
  update_giant(run, dt);
  update_wares(run, dt);
  // A visit takes the place of the outer systems: while the player is inside, no spawner, biome or
  // map event is updated from here.
  if (is_inside(run))
    update_visit(run, dt);
  else
    play_outside(run, dt);
  update_day_night(run);
  update_weather(run, dt);
  update_enemies(run, dt);
  update_warnings(run, dt);
  update_enemy_shots(run, dt);
  update_fields(run, dt);
  update_later(run, dt);
  update_zones(run, dt);
  fused::update_pieces(run, dt);
  update_seals(run, dt);
  update_ally(run, *run.ally, dt);
  update_shots(run, dt);
  update_pickups(run, dt);
  sample_damage(run, dt);
  update_titles(run, dt);
  announce_goal(run);
  update_challenge(run, dt);
  check_time_limit(run);
  store_regularly(run, dt);
}

void step_cinematic(Run& run, float dt) {
  // The cinematic phase serves two scenes. Whatever isn't a descent is treated as the announcement
  // of a super move.
  is_descending(run) ? step_descent(run, dt) : announce_super(run, dt);
}

void step_phase(Run& run, Phase now, float dt) {
  switch (now) {
    case Phase::playing:
      return step_play(run, dt);
    case Phase::cinematic:
      return step_cinematic(run, dt);
    case Phase::returning:
      return update_return(run, dt);
    case Phase::choosing:
      // Play stands still during a choice, but a return that is under way goes on behind it.
      if (is_returning(run)) update_return(run, dt);
      return;
    case Phase::ended:
      return update_ending(run, dt);
    // These are listed instead of a `default`, so that a compiler can warn when a new phase isn't
    // handled.
    case Phase::paused:
    case Phase::shopping:
      return;
  }
}

void move_bodies(Run& run, Phase now, float dt) {
  // Bodies go on moving in the other phases, even while `step_play` rests, such as in the shop or
  // after a defeat.
  if (now == Phase::paused || now == Phase::cinematic) return;
  run.enemies->alive.each([&](Enemy& enemy) { step_creature(enemy.body, dt); });
  run.enemies->fallen.each([&](Creature& body) {
    step_creature(body, dt);
    // A fallen body is kept apart from the living enemies and stays until it reports that it is
    // gone.
    if (body.gone()) run.enemies->fallen.remove(body);
  });
}

// Visual effects. They continue during card selections, in the shop and after a defeat.
void step_looks(Run& run, Phase now, float dt) {
  if (now == Phase::paused) return;
  run.world->follow(run.player->body.at, dt);
  glide_player(run, dt);
  update_giant_look(run, dt);
  update_camera(run, dt);
  thin_effects(run);
  run.particles->step(dt);
  update_floaters(run, dt);
  update_toasts(run, dt);
  update_hud(run, dt);
}

// Called once a frame, after the systems, bodies and cards have done their work on these pools.
void sweep(Run& run) {
  run.enemies->alive.sweep();
  run.enemies->fallen.sweep();
  run.pickups->all.sweep();
  sweep_attacks(run);
}

}  // namespace

void step_run(Run& run, float dt) {
  // Kept because `dt` is overwritten below, and `update_cards` still needs the unscaled time near
  // the end.
  const float real_dt = dt;
  watch_frame_rate(run, real_dt);
  update_input(run, real_dt);
  // The two factors multiply: if both are 0.5, a frame of 16 ms counts as 4 ms for gameplay and
  // looks.
  dt *= time_scale(run) * pace_after_cards(run);
  // Read after the input, so a phase that the input has changed already applies to this frame.
  const Phase now = phase(run);
  step_phase(run, now, dt);
  step_looks(run, now, dt);
  move_bodies(run, now, dt);
  update_shop(run, dt);
  update_cards(run, real_dt);
  change_place(run);
  sweep(run);
  open_offer(run);
}
