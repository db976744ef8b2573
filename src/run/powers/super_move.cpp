/*
 * Takes a super move through its stages: idle, announced, active and idle again. use_super_move
 * starts the announcement, and announce_super counts it down and calls begin_use. From then on
 * update_super_move lets the spec's play function act in each step, until the duration is over and
 * the cooldown starts. The state is all in run.super_move, and begin_super_move has to set its
 * type first, since super_state offers nothing for Type::none.
 */
#include "run/powers/super_move.h"

#include "content/powers.h"
#include "content/super_moves.h"
#include "kit/colours.h"
#include "kit/sounds.h"
#include "progress/super_moves.h"
#include "run/camera.h"
#include "run/modes.h"
#include "run/player/damage.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/particles.h"

namespace {

constexpr float PROTECTION_SECONDS = 0.8f;  // after it
constexpr size_t RESERVED_OBJECTS = 128;

void begin_use(Run& run) {
  SuperMove& super = *run.super_move;
  SuperUse& use = super.use;
  // The list is taken out, emptied and put back, so its reserved memory outlives the assignment
  // below, which resets all fields not named there.
  std::vector<SuperObject> objects = std::move(use.objects);
  objects.clear();
  use = {.spec = &super_spec_of(super.type),
         .might = might_of(run, super.type),
         .centre = run.player->body.at,
         .objects = std::move(objects)};
  super.stage = SuperMove::active;
  super.t = 0;
  play(Sfx::bossDown);
}

void end_use(Run& run) {
  SuperMove& super = *run.super_move;
  super.stage = SuperMove::idle;
  super.use.motion = SuperUse::walking;
  lift_player(run, 0);
}

}  // namespace

void begin_super_move(Run& run) {
  run.super_move->type = super_move_type_for(run.setup.species);
  run.super_move->use.objects.reserve(RESERVED_OBJECTS);
}

bool can_use_super(const Run& run) {
  return super_state(run).ready && phase(run) == Phase::playing && can_act(run);
}

void use_super_move(Run& run) {
  if (!can_use_super(run)) return;
  SuperMove& super = *run.super_move;
  super.stage = SuperMove::announced;
  super.t = 0;
  Creature& body = run.player->body;
  run.particles->ring(body.at, 10, 220, colour_of(super.type), 0.8f);
  keep_doing(body, Clip::idle);  // it stands still for the announcement
  face(body, run.player->aim);
  do_once(body, Clip::charge);
  play(Sfx::legend);
}

void announce_super(Run& run, float dt) {
  constexpr float SHAKING_SECONDS = 0.7f;
  SuperMove& super = *run.super_move;
  super.t += dt;
  step_creature(run.player->body, dt);
  if (super.t < SHAKING_SECONDS) shake(run, 3);
  if (super.t >= ANNOUNCEMENT_SECONDS) begin_use(run);
}

void update_super_move(Run& run, float dt) {
  SuperMove& super = *run.super_move;
  if (super.stage != SuperMove::active)
    return recharge(run, super.wait, dt, "¡Movimiento Crest listo!", GOLD);
  SuperUse& use = super.use;
  super.t += dt;
  // Play functions compare both times to find what falls due in this step, so the old time has to
  // be saved before the new one is set.
  use.before = use.t;
  use.t = super.t;
  use.spec->play(run, use);
  // Comes after play, so an object that play ends at use.t is gone before it can be drawn.
  std::erase_if(use.objects, [&](const SuperObject& object) { return object.ends <= use.t; });
  if (use.t < use.spec->duration) return;
  end_use(run);
  super.wait = POWER_COOLDOWN;
  protect(run, PROTECTION_SECONDS);
}

// Sets neither the cooldown nor the protection, which follow only when a move runs for its full
// duration.
void break_off_super(Run& run) {
  end_use(run);
}

bool is_super_running(const Run& run) {
  return run.super_move->stage != SuperMove::idle;
}

bool is_carried(const Run& run) {
  return run.super_move->use.motion != SuperUse::walking;
}

bool is_aloft(const Run& run) {
  return run.super_move->use.motion == SuperUse::aloft;
}

PowerState super_state(const Run& run) {
  const SuperMove& super = *run.super_move;
  if (super.type == Type::none || !mode_of(run).powers) return {};
  bool shown = !is_super_running(run) && !is_inside(run) && run.run_time >= POWERS_START;
  return {.name = super_move_of(super.type).name,
          .shown = shown,
          .ready = shown && super.wait <= 0,
          .wait = super.wait};
}
