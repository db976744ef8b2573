/*
 * Runs the player of an earlier run: sets it up, updates it each step and takes harm. begin_player
 * gives it a body, health and first moves. update_player works out the speed from the ground, then
 * handles defence, healing and buffs, walks and aims, and lets the moves act last, from the new
 * place. Harm comes in through hurt_player, which ends in faint unless an item saves the player.
 * After that has_ended keeps both from doing more.
 */
#include "older/run/player.h"

#include "engine/window.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "older/run/body.h"
#include "older/run/casts.h"
#include "older/run/offers.h"
#include "older/run/scene.h"
#include "progress/collection.h"
#include "progress/move_choices.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/combat/orbit.h"
#include "run/combat/strike.h"
#include "run/combat/targets.h"
#include "run/countdown.h"
#include "run/ending.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/input_state.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/world/weather.h"
#include "stage/particles.h"

namespace older {

namespace {

constexpr float AIM_REACH = 520;               // pixels
constexpr float MELEE_HARM_FACTOR = 0.75f;     // while the active move is a melee one
constexpr float TRAPPED_SPEED_FACTOR = 0.55f;  // by ice

// One move, or with that upgrade also a random one.
Slots first_moves(Scene& scene) {
  Run& run = scene.run;
  const MoveId own = start_move_of(scene.played.number);
  Slots slots{{{&new_move(run, own)}}};
  if (run.build->perks.moves < 2) return slots;
  std::vector<const Move*> others = suitable_moves(scene);
  // The second move is neither the first one again nor a buff, so the player doesn't start with
  // two of the same.
  std::erase_if(others,
                [&](const Move* move) { return move->id == own || move->kind == MoveKind::buff; });
  if (!others.empty()) slots.all.push_back({&new_move(run, run.rng.pick(others)->id)});
  return slots;
}

void run_out_buffs(Player& p, float dt) {
  for (BuffStacks& stacks : p.buffs) {
    // Each stack has its own time and runs out alone, so a buff can fade one stack at a time.
    for (float& left : stacks.left) left -= dt;
    std::erase_if(stacks.left, [](float left) { return left <= 0; });
  }
}

void aim(Scene& scene, Vec2 way) {
  Player& p = *scene.run.player;
  const Enemy* target = nearest(scene.run, p.body.at, AIM_REACH);
  // Without a target the distance is infinite, so a comparison with a reach fails by itself. The
  // aim then follows the walking direction, and while standing still it keeps its last value.
  p.target_far = target ? distance(target->body.at, p.body.at) : INFINITY;
  if (target)
    p.aim = angle(target->body.at - p.body.at);
  else if (way != Vec2{})
    p.aim = angle(way);
}

void take_steps(Scene& scene, Vec2 way, float speed, float dt) {
  constexpr float PAINTED_SPEED = 110;  // pixels a second, at which its steps look right
  Player& p = *scene.run.player;
  const Vec2 before = p.body.at;
  // Just 55% of the body's radius counts here, so its edge may overlap with what stands in the
  // way.
  p.body.at = push_out(scene.world, before + way * speed * dt, 0.55f * p.body.radius);
  // Taken from the distance really covered, so walking straight against an obstacle doesn't count
  // as speed. The max prevents a division by zero when dt is 0.
  p.velocity = (p.body.at - before) / std::max(dt, 0.0001f);
  aim(scene, way);
  const bool walks = way != Vec2{};
  if (walks) p.heading = angle(way);
  // It looks where it walks, but turns to its aim while aim_t runs or while it stands.
  face(p.body, walks && scene.aim_t <= 0 ? angle(way) : p.aim);
  // The steps follow the speed: at 165 pixels a second the clip plays 1.5 times as fast.
  keep_doing(p.body, walks ? Clip::walk : Clip::idle, walks ? speed / PAINTED_SPEED : 1);
}

void show_damage(Scene& scene, float damage, Effectiveness match) {
  constexpr Colour PLAIN{0xff6b7a}, STRONG{0xff3048}, SLIGHT{0xc9a0a8};
  const bool strong = match == Effectiveness::super;
  float_number(scene.run, scene.run.player->body.head(4), double(damage),
               strong                         ? STRONG
               : match == Effectiveness::weak ? SLIGHT
                                              : PLAIN,
               strong ? 24 : 18, '-');
}

bool survives_by_item(Scene& scene) {
  constexpr Colour LAST_STAND{0xff9a3d};
  Run& run = scene.run;
  auto* band = item_with(run, &ItemEffects::laststand);
  double& last = run.defence->item_saved;
  // The value of laststand is a waiting time in seconds. With 60, a rescue at 100 seconds rules
  // out the next one up to and including 160.
  if (!band || run.run_time - last <= double(band->fx.laststand)) return false;
  last = run.run_time;
  revive(run, 1, 1.2f);
  float_text(run, run.player->body.head(20), fill(t("¡%s!"), t(band->name)), LAST_STAND, 24);
  run.particles->ring(run.player->body.at, 6, 70, LAST_STAND, 0.5f);
  return true;
}

void faint(Scene& scene) {
  Player& p = *scene.run.player;
  scene.run.ending->over = true;
  p.body.tint.a = 0.5f;
  p.body.active = false;
  scene.run.orbit->satellites.clear();
  scene.run.enemies->alive.each([](Enemy& enemy) { enemy.body.active = false; });
}

}  // namespace

void begin_player(Scene& scene) {
  Run& run = scene.run;
  Player& p = *run.player;
  p.body = body_of(scene.played, 1, shows_shiny(scene.played));
  p.health = fresh_health(run, scene.played);
  p.xp_next = float(level_xp(run, 1));
  // Reads the shiny flag from the body, which must therefore be set by now.
  want_pictures(scene.played, p.body.shiny);
  take_slots(run, first_moves(scene));
}

void update_player(Scene& scene, float dt) {
  Run& run = scene.run;
  Player& p = *run.player;
  // ground_of_player does more than return a factor: it can also hurt the player. So it is called
  // once per step, and the check for the end has to follow it.
  const float speed = walking_speed(run) * ground_of_player(scene, dt) *
                      (p.holds[Hold::slow] > 0 ? TRAPPED_SPEED_FACTOR : 1);
  if (has_ended(run)) return;  // lava has defeated it
  count_down(scene.aim_t, dt);
  update_defence(run, dt);
  heal_real(run, double(regen(run) * dt));
  run_out_buffs(p, dt);
  take_steps(scene, walking_input(run), speed, dt);
  update_casts(scene, dt);
}

void hurt_player(Scene& scene, const Harm& harm) {
  Run& run = scene.run;
  Player& p = *run.player;
  // Harm that ignores invulnerability still passes during the 0.45 seconds that a hit gives.
  if (has_ended(run) || (p.invuln > 0 && !harm.ignores_invulnerability)) return;
  const float match = type_factor(run.rules, harm.type, scene.played);
  const bool close = row_of(active_group(run).front()->id).kind == MoveKind::melee;
  // An amount of 20 with a type factor of 2, neutral weather, a reduction of 0.25 and an active
  // melee move gives 20 * 2 * 0.75 * 0.75 = 22.5. At least 1 gets through, even if a factor is 0.
  const float damage =
      std::max(1.f, harm.amount * match * weather_factor(run, harm.type) *
                        (1 - damage_reduction(run)) * (close ? MELEE_HARM_FACTOR : 1));
  p.health.hit(double(damage));
  p.invuln = 0.45f;
  p.body.flash = 0.6f;
  play(Sfx::hurt);
  shake(run, 5);
  if (saved().settings.vibration) vibrate(0.04f);
  show_damage(scene, damage, effectiveness(match));
  // The item is asked only when the health is gone, so its waiting time doesn't start with a
  // lighter hit.
  if (p.health.fallen() && !survives_by_item(scene)) faint(scene);
}

}  // namespace older
