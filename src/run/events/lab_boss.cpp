/*
 * Plays the boss fight in a lab's chamber. One LabBoss state goes from asleep to fighting to over:
 * begin_chamber resets it, and update_chamber lets the sleep run out, wakes the boss and then
 * drives each step of the fight. The boss is an ordinary enemy held by handle, while its orbs and
 * blades are bolts in the state, moved and tested here. Defeat, the end of its stay and a failed
 * spawn all lead to end_fight, which lights the exit; reaching it then wins the visit.
 */
#include "run/events/lab_boss.h"

#include "content/roles.h"
#include "kit/language.h"
#include "run/camera.h"
#include "run/combat/later.h"
#include "run/combat/warning.h"
#include "run/draw_order.h"
#include "run/enemies/spawner.h"
#include "run/events/labs.h"
#include "run/events/map_events.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/results/deeds.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "run/world/visit.h"
#include "stage/effect_sprites.h"
#include "stage/lab.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"

namespace {

using Bolt = LabBoss::Bolt;

constexpr float SLEEP_SECONDS = 2, STAY_SECONDS = 240, FIRST_ATTACK_SECONDS = 2.4f;
// Named because the same text is needed twice, to show the notice and to take it back.
constexpr const char* CRACKING = "La cámara secreta… la cápsula se agrieta.";
constexpr const char* BARRIER = "¡Kaltros se rodea de una barrera psíquica!";
constexpr Colour PINK{0xff6bd6}, LILAC{0xc88bff}, ICE{0x9fd8ff};

LabBoss& lab_boss(Run& run) {
  return *run.map_events->labs->boss;
}

Harm harm(float amount) {
  return {.amount = amount, .type = Type::psychic};
}

// --- Its four attacks. `damage` grows with the run.

void send_orbs(Run& run, Enemy& boss, float damage) {
  constexpr int ORB_COUNT = 6;
  // The orbs start evenly spaced round the boss and leave one after another, from 1.4 to 2.9
  // seconds. Their six seconds include this wait, so the last one flies for 3.1 at most.
  for (int i = 0; i < ORB_COUNT; ++i)
    lab_boss(run).bolts.push_back({.at = boss.body.at,
                                   .damage = damage,
                                   .radius = 15,
                                   .left = 6,
                                   .delay = 1.4f + 0.3f * float(i),
                                   .angle = TAU * float(i) / ORB_COUNT});
}

void send_blades(Run& run, Enemy&, float damage) {
  constexpr float BEHIND_WALL = 40, SPEED = 400, HEIGHT_SHIFT = 24;
  float wall = run.visit->room->half.x + BEHIND_WALL;
  // Aims at the player's height, but within limits, so that the blades don't run along the upper
  // or lower end of the room.
  float high = std::clamp(player_at(run).y, -230.f, 260.f);
  // The right blade comes first and 24 higher, the left one 0.35 seconds later and 24 lower. Their
  // velocity is set now because draw_chamber shows the path while they wait.
  for (float side : {1.f, -1.f})
    lab_boss(run).bolts.push_back({.blade = true,
                                   .at = {side * wall, high - side * HEIGHT_SHIFT},
                                   .velocity = {-side * SPEED, 0},
                                   .damage = 1.1f * damage,
                                   .radius = 34,
                                   .left = 5,
                                   .delay = side > 0 ? 0.9f : 1.25f});
}

void strike_ahead(Run& run, Enemy& boss, float damage) {
  constexpr int STRIKE_COUNT = 5;
  for (int i = 0; i < STRIKE_COUNT; ++i) {
    Vec2 aside = run.rng.in_ring(90, 220);
    // The first strike falls where the player stands, so standing still is punished; the others
    // land around it, moved to free ground.
    Vec2 at = i == 0 ? player_at(run) : free_spot(run, player_at(run) + aside, boss.body.radius);
    // The strikes follow each other from 1.6 to 2.08 seconds.
    float delay = 1.6f + 0.12f * float(i);
    warn(run, {.area = disc(at, 70),
               .delay = delay,
               .harm = harm(1.2f * damage),
               .colour = PINK,
               .attacker = run.enemies->alive.handle(boss)});
    // Runs after this function has returned, so it keeps its own copy of the place and takes the
    // run as an argument. The same delay makes the blast appear with the hit.
    later(run, delay, [at](Run& then) {
      then.particles->sprite(EffectShape::boom, palette_of(Type::psychic), at,
                             {.life = 0.7f, .scale = 1.3f, .certain = true});
    });
  }
}

// Only starts the pull; drag_player does the work in the steps that follow. The unused parameters
// are there to fit the table of attacks.
void pull_player(Run& run, Enemy&, float) {
  lab_boss(run).pull_t = 1.4f;
  run.particles->ring(player_at(run), 120, 20, PINK, 0.8f, 5);
}

struct Attack {
  void (*begin)(Run& run, Enemy& boss, float damage);
  const char* shout;
  float shout_seconds;
  float pause, less_per_phase;  // seconds to the next attack
};
// The order matters: the first two are used from the start, and each phase adds the next one.
constexpr Attack ATTACKS[] = {
    {send_orbs, "¡Órbita mental!", 1.2f, 4.2f, 0.5f},
    {send_blades, "¡Corte psíquico!", 1.2f, 3.6f, 0.4f},
    {strike_ahead, "¡Golpe futuro!", 1.2f, 3.8f, 0.4f},
    {pull_player, "¡Atracción! ¡Huye del pulso!", 1.6f, 4.4f, 0},
};

// It uses more attacks, and faster ones, as it gets weaker.
void attack(Run& run, Enemy& boss) {
  LabBoss& state = lab_boss(run);
  double health = boss.health.share();
  // At half health the phase is 1, which opens three attacks.
  int phase = health > 0.66 ? 0 : health > 0.33 ? 1 : 2;
  // Goes through the open attacks in turn. With a count of 3 in phase 1, 3 % 3 = 0 brings the orbs
  // again.
  const Attack& next = ATTACKS[state.attacks++ % (2 + phase)];
  // The factor is 1 at the start of the run, 1.5 after 450 seconds and 2 after 900.
  next.begin(run, boss, damage_now(boss) * float(1 + run.run_time / 900));
  say(run, t(next.shout), next.shout_seconds);
  // In the last phase the pause after the blades is 3.6 - 0.8 = 2.8 seconds.
  state.attacks_in = next.pause - next.less_per_phase * float(phase);
}

void drag_player(Run& run, Enemy& boss, float dt) {
  constexpr float MIN_DISTANCE = 40, SPEED = 200;
  LabBoss& state = lab_boss(run);
  Vec2 way = boss.body.at - player_at(run);
  // Stops short of the boss, so the player isn't dragged through it and the direction stays
  // defined.
  if (length(way) > MIN_DISTANCE)
    move_player(run,
                walk(run, player_at(run), direction(way) * SPEED * dt,
                     BODY_SHARE * run.player->body.radius),
                dt);
  // fight calls this only while pull_t is above 0, so the pulse below comes once, in the step that
  // ends the pull.
  if ((state.pull_t -= dt) > 0) return;
  warn(run, {.area = disc(boss.body.at, 150),
             .delay = 0.35f,
             .harm = harm(1.6f * damage_now(boss)),
             .colour = PINK,
             .attacker = run.enemies->alive.handle(boss)});
  run.particles->ring(boss.body.at, 8, 170, PINK, 0.5f, 6);
  shake(run, 8);
}

// --- Projectiles. They also hit during the player's invulnerable moments.

void move_bolt(Run& run, Bolt& bolt, const Enemy* boss, float dt) {
  // A bolt first waits out its delay, an orb circling and a blade at the wall, and then flies
  // straight on. Its lifetime runs in both phases.
  constexpr float CIRCLING_SPEED = 2.6f, FLIGHT_SPEED = 270;  // radians and pixels a second
  constexpr Vec2 ORBIT_RADII{70, 49}, ORBIT_CENTRE{0, -30};
  bolt.left -= dt;
  if (bolt.delay <= 0) {
    bolt.at += bolt.velocity * dt;
    return;
  }
  bolt.delay -= dt;
  if (bolt.blade) return;
  bolt.angle += CIRCLING_SPEED * dt;
  Vec2 way = from_angle(bolt.angle);
  // An ellipse of 70 by 49 around a point 30 above the boss, so the orbs move along with it.
  if (boss)
    bolt.at = boss->body.at + Vec2{way.x * ORBIT_RADII.x, way.y * ORBIT_RADII.y} + ORBIT_CENTRE;
  // Aimed once, at the moment of leaving, so a player who keeps moving can dodge.
  if (bolt.delay <= 0) bolt.velocity = direction(player_at(run) - bolt.at) * FLIGHT_SPEED;
}

void meet_player(Run& run, Bolt& bolt) {
  const Player& player = *run.player;
  // A waiting bolt does no harm, and one that has struck can't strike again.
  if (bolt.delay > 0 || bolt.struck || !can_act(run)) return;
  // Only 0.6 of the player's radius counts, so a near miss stays a miss.
  if (distance(bolt.at, player.body.body()) > bolt.radius + 0.6f * player.body.radius) return;
  bolt.struck = true;
  hurt_player(run, {.amount = bolt.damage, .type = Type::psychic, .ignores_invulnerability = true});
  run.particles->burst(bolt.at, PINK, 10, 120);
  // An orb is used up and removed at the end of this step; a blade flies on through the player.
  if (!bolt.blade) bolt.left = 0;
}

// --- Waking, fighting, falling

void end_fight(Run& run) {
  LabBoss& state = lab_boss(run);
  state.stage = LabBoss::over;
  // Empties the list that fight loops over, so fight has to return straight after any call that
  // leads here.
  state.bolts.clear();
  for (const Attack& one : ATTACKS) unsay(run, t(one.shout));
  unsay(run, t(BARRIER));
  light_exit(*run.visit->room);
}

void wake_lab_boss(Run& run) {
  constexpr Vec2 BEFORE_CAPSULE{0, 70};
  LabBoss& state = lab_boss(run);
  unsay(run, t(CRACKING));
  break_capsule(*run.visit->room);
  run.particles->burst(CAPSULE - Vec2{0, 60}, LILAC, 40, 260);
  Enemy* boss = spawn_famous(run, roles().lab_boss,
                             {.behaviour = Behaviour::ranged,
                              .health = 9000,
                              .speed = 70,
                              .damage = 42,
                              .experience = 4000,
                              .shot_damage = 22,
                              .shot_wait = 2.2f,
                              .range = 300},
                             t("¡Kaltros despierta!"));
  // The fight ends without a reward, but the exit is lit, so the player isn't locked in.
  if (!boss) return end_fight(run);  // the capsule was empty
  put(*boss, free_spot(run, CAPSULE + BEFORE_CAPSULE, boss->body.radius));
  boss->body.tint = {1, 0.92f, 1.15f};
  state.body = run.enemies->alive.handle(*boss);
  state.stage = LabBoss::fighting;
  // The counter that measured the sleep now measures how long the boss stays.
  state.left = STAY_SECONDS;
  state.attacks_in = FIRST_ATTACK_SECONDS;
}

void vanish(Run& run, Enemy& boss) {
  send_away(run, boss);
  say(run, t("¡Kaltros se desvaneció!"));
  // Sets the stage to over, so the missing boss isn't taken for a defeated one in the next step.
  end_fight(run);
}

void pay_for_lab_boss(Run& run) {
  // The boss is already gone, so this is the last place that fight noted.
  Vec2 at = lab_boss(run).at;
  drop(run, PickupKind::ticket, at, 4);
  drop(run, PickupKind::ticket10, at + Vec2{0, 14});
  for (float side : {-16.f, 16.f}) drop(run, PickupKind::item, at + Vec2{side, 0});
  scatter(run, PickupKind::coin, at, 50, 5, {70, 50});
  happened(run, Deed::kaltros_beaten);
  say(run, t("¡Kaltros derrotado! Recompensa exclusiva."), 3.6f);
  end_fight(run);
  // Remembers whether the player was already standing at the exit, so that update_chamber doesn't
  // end the visit before the loot is picked up.
  lab_boss(run).won_in_doorway = is_at_exit(*run.visit->room, player_at(run));
}

void raise_barrier(Run& run, Enemy& boss) {
  // Keeps the barrier to one per fight, even if the boss's health stays low.
  lab_boss(run).shielded = true;
  give_shield(boss, 700, 0);
  say(run, t(BARRIER), 2.4f);
  run.particles->ring(boss.body.at, 10, 140, ICE, 0.7f, 6);
}

void fight(Run& run, float dt) {
  LabBoss& state = lab_boss(run);
  Enemy* boss = run.enemies->alive.get(state.body);
  // A handle without an enemy means that the boss was beaten.
  if (!boss) return pay_for_lab_boss(run);
  // Noted in each step, because the loot needs it once the boss no longer exists.
  state.at = boss->body.at;
  if (state.left <= 0) return vanish(run, *boss);
  if (state.pull_t > 0) drag_player(run, *boss, dt);
  // The same limit as the last phase of attack, so the barrier comes with the full set of attacks.
  if (!state.shielded && boss->health.share() < 0.33) raise_barrier(run, *boss);
  // The pause runs on during a pull, but no new attack begins until the pull is over.
  if ((state.attacks_in -= dt) <= 0 && state.pull_t <= 0) attack(run, *boss);
  for (Bolt& bolt : state.bolts) {
    move_bolt(run, bolt, boss, dt);
    meet_player(run, bolt);
  }
  // Removed after the loop, since erasing inside it would upset the iteration.
  std::erase_if(state.bolts, [](const Bolt& bolt) { return bolt.left <= 0; });
}

}  // namespace

void begin_chamber(Run& run) {
  // Clears the bolts, the barrier and the result of an earlier chamber as well.
  lab_boss(run) = {.left = SLEEP_SECONDS};
  say(run, t(CRACKING), 3);
  play(Sfx::rift);
}

void update_chamber(Run& run, float dt) {
  LabBoss& state = lab_boss(run);
  // Until the visit is active, neither the sleep nor the fight loses time.
  if (run.visit->stage != Visit::active) return;
  state.left -= dt;
  // Waking changes the stage, so the first step of the fight follows in the same update.
  if (state.stage == LabBoss::asleep && state.left <= 0) wake_lab_boss(run);
  if (state.stage == LabBoss::fighting) fight(run, dt);
  // A player who wins in the doorway has to come back to it, or it would lose all its loot.
  const bool at_exit = is_at_exit(*run.visit->room, player_at(run));
  // Falls to false as soon as the player leaves the doorway and can't rise again here, so the next
  // time at the exit counts.
  state.won_in_doorway &= at_exit;
  if (state.stage != LabBoss::fighting && at_exit && !state.won_in_doorway) win_visit(run, 0.4f);
}

void draw_chamber(Canvas& canvas, const Run& run) {
  constexpr Colour GLOW{0.7f, 0.3f, 1, 0.25f}, PATH{1, 0.5f, 1};
  constexpr float LENGTH = 900;
  const float time = float(run.run_time);
  canvas.place({ORDER_DANGER});
  for (const Bolt& bolt : run.map_events->labs->boss->bolts) {
    // A waiting blade is shown only as a flickering line along its coming path, which warns the
    // player.
    if (bolt.blade && bolt.delay > 0) {
      Vec2 way = direction(bolt.velocity) * LENGTH;
      canvas.line(bolt.at, bolt.at + way, 4, PATH.alpha(0.35f + 0.3f * std::sin(18 * time)));
      continue;
    }
    // The glow of an orb of radius 15 moves between about 18 and 25.5.
    if (!bolt.blade)
      draw_pixel_disc(canvas, bolt.at, 1.7f * bolt.radius * (0.85f + 0.15f * std::sin(12 * time)),
                      GLOW);
    draw_effect(canvas, bolt.at,
                {.shape = bolt.blade ? EffectShape::crescent : EffectShape::mistorb,
                 .palette = palette_of(Type::psychic),
                 .frame = int(10 * time),
                 .angle = bolt.blade ? angle(bolt.velocity) : 0,
                 .scale = bolt.blade ? 2 : 1.5f});
  }
}

bool is_chamber_over(const Run& run) {
  return run.map_events->labs->boss->stage == LabBoss::over;
}
