/*
 * Lets the player meet the props of the world. update_finds passes unused props near the player to
 * meet, which picks the handler by their kind. A handler that is done marks the prop as used, so
 * that it doesn't act again in a later step; altars stay standing, the others are despawned. Large
 * chests and altars of legends use charge as a stopwatch, springs as the healing they have left.
 */
#include "run/world/finds.h"

#include "engine/format.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/ally.h"
#include "run/countdown.h"
#include "run/enemies/spawner.h"
#include "run/events/capture.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/drops.h"
#include "run/world/glimpses.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "run/world/traps.h"
#include "stage/particles.h"
#include "stage/world.h"

namespace {

constexpr float POWER_SECONDS = 25;
constexpr float CHEST_DECAY = 1.5f, LEGEND_DECAY = 0.12f;  // of the waiting time, a second
// Pixels from the player.
constexpr float SPRING_REACH = 52, ALTAR_REACH = 50, LEGEND_REACH = 46, LEGEND_HINT_REACH = 130;
constexpr float TRAP_REACH = 38;
constexpr float ENEMY_TRAP_REACH = 400;  // farther away enemies don't trigger traps

// Counts how long the player stays near; the progress decays when the player leaves.
bool has_waited(Prop& prop, bool near, float needed, float decay, float dt) {
  prop.charge = near ? prop.charge + dt : std::max(0.f, prop.charge - decay * dt);
  return prop.charge >= needed;
}

// Spawns enemies around the player.
void spring_trap(Run& run, Prop& chest) {
  constexpr int MAX_ENEMIES = 6;
  constexpr float SPAWN_DISTANCE = 150;
  play(Sfx::boss);
  shake(run, 6);
  say(run, t("¡Era una trampa!"), 2.2f);
  // With little room fewer enemies come. The circle is still divided by 6, so they fill a part of
  // it: 3 of them stand at 0, 60 and 120 degrees.
  int count = std::min(MAX_ENEMIES, room_for_more(run));
  for (int i = 0; i < count; ++i) {
    float way = TAU * float(i) / MAX_ENEMIES;
    Enemy& enemy = spawn_one(run, {.angle = way, .near = true});
    put(enemy, free_spot(run, chest.at + from_angle(way) * SPAWN_DISTANCE, enemy.body.radius));
  }
  scatter(run, PickupKind::coin, chest.at, MAX_ENEMIES, 5, {18, 12});
  show_opened(run, chest.chest == Chest::obvious_trap ? "trapv_o" : "trapd_o", chest.at);
  run.world->despawn(chest);
}

void meet_chest(Run& run, Prop& chest, float far, float dt) {
  if (chest.chest == Chest::paid) return;  // see paid_chests.h
  const Creature& player = run.player->body;
  bool large = chest.chest == Chest::big;
  bool near = far < chest.radius + player.radius + (large ? 22 : 14);
  // A large chest needs the player to stay, others open at a touch. has_waited must run while the
  // player is away too, or the progress wouldn't decay.
  if (large ? !has_waited(chest, near, CHEST_HOLD_SECONDS, CHEST_DECAY, dt) : !near) return;
  chest.used = true;
  bool trap = chest.chest == Chest::trap || chest.chest == Chest::obvious_trap;
  (trap ? spring_trap : open_chest)(run, chest);
}

void meet_spring(Run& run, Prop& spring, float far, float dt) {
  if (far > SPRING_REACH) return;
  // At most 7% of full health flows in a second, and no more than the spring has left: with 100
  // health and a step of 0.1 s it is 0.7. The charge falls by what heal_real returns, not by the
  // sip.
  double sip = std::min(0.07 * run.player->health.max() * double(dt), double(spring.charge));
  spring.charge -= float(heal_real(run, sip));
  if (spring.charge > 0) return;
  spring.used = true;
  run.world->despawn(spring, 1.8f, 1.2f);
}

void meet_altar(Run& run, Prop& altar, float far) {
  if (far > ALTAR_REACH) return;
  altar.used = true;
  grant_power(run, altar.power, POWER_SECONDS);
  const PowerRow& row = row_of(altar.power);
  // The text names the 25 seconds itself, so it has to change together with POWER_SECONDS, in the
  // translations too.
  say(run, fill(t("Altar: %s. %s (25 s)"), t(row.name), t(row.description)), 3);
  run.particles->ring(altar.at, 6, 90, colour_of(altar), 0.6f);
  play(Sfx::legend);
}

// Explains an altar of legends now and then.
void tell_of_altar(Run& run, std::string_view text) {
  if (run.run_time - run.ally->reminded_at <= 3) return;
  run.ally->reminded_at = run.run_time;
  mention(run, text);
}

void meet_legend_altar(Run& run, Prop& altar, float far, float dt) {
  // With a legend already won the altar does nothing, and its charge stands still instead of
  // decaying.
  if (has_ally(run) || has_captured(run)) {
    if (far < 60) tell_of_altar(run, t("Ya tienes un legendario a tu lado"));
    return;
  }
  if (far < LEGEND_HINT_REACH && far >= LEGEND_REACH)
    tell_of_altar(run, t("Quédate en el centro del altar para invocar a un legendario"));
  if (!has_waited(altar, far < LEGEND_REACH, LEGEND_HOLD_SECONDS, LEGEND_DECAY, dt)) return;
  altar.used = true;
  summon_legend(run, altar.at);
}

// Whether the player or a walking enemy triggers a trap.
bool is_stepped_on(const Run& run, const Prop& trap, float far) {
  if (far < TRAP_REACH) return true;
  // The player is tested first, as that takes a single comparison. The pass over the enemies is
  // made just for traps within 400 pixels of the player.
  if (far > ENEMY_TRAP_REACH) return false;
  bool found = false;
  run.enemies->alive.each([&](const Enemy& enemy) {
    found = found || (!enemy.flying && distance(enemy.body.at, trap.at) < enemy.body.radius + 14);
  });
  return found;
}

void meet(Run& run, Prop& prop, float dt) {
  float far = distance(prop.at, run.player->body.at);
  switch (prop.kind) {
    case PropKind::chest:
      return meet_chest(run, prop, far, dt);
    case PropKind::spring:
      return meet_spring(run, prop, far, dt);
    case PropKind::altar:
      return prop.legend ? meet_legend_altar(run, prop, far, dt) : meet_altar(run, prop, far);
    case PropKind::trap:
      if (!is_stepped_on(run, prop, far)) return;
      prop.used = true;
      run.world->despawn(prop, 0.35f, 0.35f);
      return set_off(run, prop.trap, prop.at);
    default:
      return;
  }
}

}  // namespace

void grant_power(Run& run, Power power, float seconds) {
  *run.altar_power = {power, seconds};
}

bool has_power(const Run& run, Power power) {
  return run.altar_power->left > 0 && run.altar_power->kind == power;
}

void update_power(Run& run, float dt) {
  count_down(run.altar_power->left, dt);
}

void update_finds(Run& run, float dt) {
  // While the player can't collect, no prop is met, so a wait that has begun neither grows nor
  // decays.
  if (!can_collect(run)) return;
  run.world->each_find_near(run.player->body.at, [&](Prop& prop) {
    if (!prop.used) meet(run, prop, dt);
  });
}
