/*
 * Passes moments of a fight, such as a hit, a kill or a cast, on to the events and powers that
 * respond to them, and asks these for the factors and bonuses that combat applies. The functions
 * hold no state and hand their arguments straight on, so a changed effect belongs in the function
 * called, while the choice of who responds is made here.
 */
#include "run/combat/hooks.h"

#include "run/events/capture.h"
#include "run/events/caves.h"
#include "run/events/secrets.h"
#include "run/events/wares.h"
#include "run/powers/evolved_gifts.h"
#include "run/powers/evolved_look.h"
#include "run/powers/fused.h"
#include "run/powers/super_move.h"

float damage_factor(Run& run, const Enemy& enemy) {
  return ware_damage(run, enemy);
}
void after_hit(Run& run, Enemy& enemy, float damage) {
  follow_hit(run, enemy, damage);
}
void after_kill(Run& run, const Enemy& fallen) {
  offer_capture(run, fallen);
}

float status_bonus(const Run& run, Status status) {
  return altar_gift(run, status);
}
float slow_bonus(const Run& run) {
  return altar_gift(run, SLOWNESS);
}
float status_length(const Run& run) {
  return ware_status(run);
}
float ember_damage(const Run& run) {
  return ware_embers(run);
}

bool can_cast(const Run& run) {
  return can_act(run) && !is_aloft(run);
}
void after_cast(Run& run, const Cast& cast) {
  show_evolved_cast(run, cast);
  use_gift(run, cast);
}
// Uses the gift as `after_cast` does, but without showing the evolved look again.
void while_circling(Run& run, const Cast& cast) {
  use_gift(run, cast);
}
// Both flags count: an evolved move that is also `plain` leaves no trail.
void trail(Run& run, const PlayerMove& move, Vec2 at, Vec2 velocity) {
  if (move.evolved && !move.plain) trail_evolved(run, move, at, velocity);
}
void reach_things(Run& run, const Area& area, const PlayerMove& move) {
  light_lanterns(run, area, move);
}

void update_fused(Run& run, PlayerMove& move, float dt) {
  fused::update_attack(run, move, dt);
}
Blow blow_of_fused(Run& run, PlayerMove& move, float factor) {
  return fused::blow(run, move, factor);
}
MoveVis look_of_fused(const Run& run, const PlayerMove& move) {
  return fused::look(run, move);
}
