/*
 * Takes a meteor through its stages: a marked spot, an impact that hurts what stands there, a
 * closed crater, and an opened one with loot and perhaps a boss. The state lives in
 * run.map_events->meteors. start_meteor or bring_meteor picks the spot; after that update_meteor
 * has to keep running to count down the stage's seconds and move on. The drawing, marking and
 * nearness functions only read that state.
 */
#include "run/events/meteor.h"

#include "engine/format.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/warning.h"
#include "run/draw_order.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/events/map_events.h"
#include "run/events/tarvell.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/pickups.h"
#include "stage/effect_sprites.h"
#include "stage/layers.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"
#include "stage/world_picture.h"

namespace {

constexpr float METEOR_RUN_CHANCE = 0.1f;
constexpr float WARNING_SECONDS = 4, FALL_SECONDS = 0.9f;  // the fall ends the warning
constexpr float BLAST_RADIUS = 110, OPENING_RADIUS = 80;   // pixels
constexpr float STAY_SECONDS = 60, OPEN_SECONDS = 14;
constexpr float MAX_FIRST_WAIT = 300;  // seconds from when it may come
constexpr float BOSS_CHANCE = 0.75f;   // in an opened crater
constexpr Vec2 FALL_START{380, -560};  // from its crater
constexpr Colour FIRE{0xff9a3d}, MAGENTA{0xff6bd6}, TRAIL_GOLD{0xffe27a}, LILAC{0xc88bff};

// Every stage with a countdown starts here, so that t is back at zero and left holds the new
// stage's length.
void begin_stage(Meteors& meteors, Meteors::Stage stage, float left) {
  meteors.stage = stage;
  meteors.t = 0;
  meteors.left = left;
}

// The warning only shows the area: its harm is empty, and strike_ground deals the damage through
// hurt_all. The handle lets update_meteor notice when the mark has gone.
void threaten(Run& run, Vec2 at) {
  Meteors& meteors = *run.map_events->meteors;
  meteors.at = at;
  begin_stage(meteors, Meteors::warned, WARNING_SECONDS);
  meteors.mark = run.warnings->all.handle(warn(run, {.area = disc(at, BLAST_RADIUS),
                                                     .delay = WARNING_SECONDS,
                                                     .harm = {},
                                                     .mark_only = true,
                                                     .colour = FIRE}));
  say(run, t("¡Un meteorito se aproxima! Aléjate de la zona marcada."), 3);
  play(Sfx::rift);
}

// The player is hit for a tenth of maximum health but at least 8: 8 with 50, 20 with 200. Bosses
// are left out; other enemies take more as the run goes on, 180 at 600 seconds.
void hurt_all(Run& run, Vec2 at) {
  constexpr float MIN_DAMAGE = 8, DAMAGE_SHARE = 0.1f;
  Player& player = *run.player;
  if (!has_ended(run) && distance(player.body.at, at) < BLAST_RADIUS)
    hurt_player(run, {.amount = std::max(MIN_DAMAGE, DAMAGE_SHARE * float(player.health.max())),
                      .ignores_invulnerability = true});
  run.enemies->alive.each([&](Enemy& enemy) {
    if (enemy.boss || distance(enemy.body.at, at) >= BLAST_RADIUS) return;
    hurt_enemy(run, enemy,
               {.amount = 120 + 0.1 * run.run_time,
                .colour = FIRE,
                .way = enemy.body.at - at,
                .push = 200});
  });
}

void strike_ground(Run& run) {
  Meteors& meteors = *run.map_events->meteors;
  const Vec2 at = meteors.at;
  run.particles->ring(at, 8, 1.4f * BLAST_RADIUS, FIRE, 0.6f, 6);
  run.particles->burst(at - Vec2{0, 10}, FIRE, 40, 260);
  run.particles->burst(at - Vec2{0, 10}, MAGENTA, 24, 180);
  run.particles->sprite(EffectShape::boom, palette_of(Type::fire), at,
                        {.life = 0.7f, .scale = 3, .certain = true});
  shake(run, 12);
  play(Sfx::bossDown);
  begin_stage(meteors, Meteors::closed, STAY_SECONDS);
  headline(run, {.title = std::string(t("Meteorito")),
                 .colour = FIRE,
                 .seconds = 4.2f,
                 .banner = picture_id("assets/world/meteor/banner.png")});
  hurt_all(run, at);
}

void open_crater(Run& run) {
  Meteors& meteors = *run.map_events->meteors;
  const Vec2 at = meteors.at, above = at - Vec2{0, 16};
  // Opening never prolongs the crater's life: with 40 seconds left it stays for 14, with 5 left it
  // stays for those 5.
  begin_stage(meteors, Meteors::opened, std::min(meteors.left, OPEN_SECONDS));
  run.particles->burst(above, TRAIL_GOLD, 36, 220);
  run.particles->burst(above, LILAC, 24, 160);
  run.particles->ring(above, 6, 120, LILAC, 0.6f, 4);
  play(Sfx::shinyGet);
  scatter(run, PickupKind::coin, at, 14, 5, {40, 28});
  // Three gems, each worth 6% of the level's experience, rounded up: if the level needs 120, that
  // is 7.2, so 8 each and 24 together.
  scatter(run, PickupKind::big_xp, at, 3, std::ceil(0.06 * level_xp(run, run.player->level)),
          {30, 20});
  if (run.rng.chance(0.5f)) drop(run, PickupKind::item, at + Vec2{10, 0});
  if (run.rng.chance(0.25f)) drop(run, PickupKind::ticket, at - Vec2{10, 0});
  say(run, t("¡El meteorito se abre! Botín de otro mundo."));
  if (run.rng.chance(BOSS_CHANCE)) bring_tarvell(run, at);
}

void draw_crater(Canvas& canvas, const Meteors& meteors) {
  static const PictureId CLOSED = picture_id("assets/world/meteor/crater_closed.png"),
                         OPEN = picture_id("assets/world/meteor/crater_open.png");
  const bool closed = meteors.stage == Meteors::closed;
  const float alpha = std::min(1.f, meteors.left / 4);
  canvas.place({ORDER_WORLD, LAYER_FLOOR});
  if (closed) {
    float beat = 0.5f + 0.5f * std::sin(4 * meteors.t);
    draw_pixel_disc(canvas, meteors.at - Vec2{0, 6}, 70 + 6 * beat, MAGENTA.alpha(0.1f * alpha));
    draw_pixel_ring(canvas, meteors.at, 64 + 4 * beat, MAGENTA.alpha(0.45f * alpha));
  }
  draw_world_picture(canvas, closed ? CLOSED : OPEN, meteors.at, Colour().alpha(alpha),
                     {0.5f, 0.6f});
}

}  // namespace

// The chance is rolled on the first call and kept, so later calls can't retry it. That call also
// fixes the earliest time: at 200 seconds with a roll of 150, nothing falls before 350. After a
// false for being too early or finding no spot, a later call can still succeed.
bool start_meteor(Run& run) {
  Meteors& meteors = *run.map_events->meteors;
  if (!meteors.in_this_run) {
    meteors.in_this_run = run.rng.chance(METEOR_RUN_CHANCE);
    meteors.earliest = run.run_time + double(run.rng.range(0, MAX_FIRST_WAIT));
  }
  if (!*meteors.in_this_run || run.run_time < meteors.earliest) return false;
  std::optional<Vec2> at = find_event_spot(run, 230, 420);
  if (at) threaten(run, *at);
  return at.has_value();
}

// Sets both values that start_meteor tests, so neither the roll nor the wait can stop it. Finding
// no spot still can, and that result is dropped.
void bring_meteor(Run& run) {
  Meteors& meteors = *run.map_events->meteors;
  meteors.in_this_run = true;
  meteors.earliest = 0;
  start_meteor(run);
}

bool is_meteor_here(const Run& run) {
  return run.map_events->meteors->stage != Meteors::none || is_tarvell_here(run);
}

// Tarvell comes first because the return on stage none would skip it. Restoring the warning goes
// through threaten, so the full 4 seconds start over at the same spot; in the last 0.1 seconds a
// lost mark is ignored and the impact goes ahead.
void update_meteor(Run& run, float dt) {
  update_tarvell(run, dt);
  Meteors& meteors = *run.map_events->meteors;
  if (meteors.stage == Meteors::none) return;
  // Restores the warning, which was removed if the player was inside somewhere.
  if (meteors.stage == Meteors::warned && meteors.left > 0.1f &&
      !run.warnings->all.get(meteors.mark))
    return threaten(run, meteors.at);
  meteors.t += dt;
  // A warning that runs out strikes and returns, so a crater can't open in the frame it forms. A
  // crater that runs out goes to none, which also fails the opening test below.
  if ((meteors.left -= dt) <= 0) {
    if (meteors.stage == Meteors::warned) return strike_ground(run);
    meteors.stage = Meteors::none;
  }
  if (meteors.stage == Meteors::closed && can_act(run) &&
      distance(player_at(run), meteors.at) < OPENING_RADIUS)
    open_crater(run);
}

void draw_meteor(Canvas& canvas, const Run& run) {
  static const PictureId FALLING = picture_id("assets/world/meteor/fall.png");
  const Meteors& meteors = *run.map_events->meteors;
  if (meteors.stage == Meteors::none) return;
  if (meteors.stage != Meteors::warned) return draw_crater(canvas, meteors);
  if (meteors.left > FALL_SECONDS) return;
  // Squaring makes the fall speed up: with 0.45 seconds left, fallen is 0.5 and the picture is
  // still 75% of the way out, at {285, -420} from the crater.
  float fallen = 1 - meteors.left / FALL_SECONDS;
  canvas.place({ORDER_SKY});
  draw_world_picture(canvas, FALLING, meteors.at + FALL_START * (1 - fallen * fallen), {},
                     {0.28f, 0.8f});
}

// The stage is tested too, as the position stays behind when the crater has gone.
bool has_meteor_near(const Run& run, Vec2 at, float far) {
  const Meteors& meteors = *run.map_events->meteors;
  return meteors.stage != Meteors::none && distance(meteors.at, at) < far;
}

void mark_meteor(const Run& run, std::vector<Mark>& marks) {
  static const Icon& sign = icon("trap");
  const Meteors& meteors = *run.map_events->meteors;
  if (meteors.stage != Meteors::warned && meteors.stage != Meteors::closed) return;
  Mark mark{.at = meteors.at, .colour = FIRE, .sign = &sign, .pulses = true};
  if (meteors.stage == Meteors::closed) {
    // Only the closed crater shows a countdown. It is rounded up, so 12.2 seconds reads 13.
    mark.reach = Mark::edge;
    mark.text = fill("%s  %ds", t("Meteorito"), std::ceil(meteors.left));
    mark.arrow = 60;
  }
  marks.push_back(mark);
}
