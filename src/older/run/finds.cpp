/*
 * Lets the player use the props of nearby chunks and sets off the delayed blasts of bomb traps.
 * update_finds passes each unused prop to meet, which picks an action by kind and distance. The
 * action marks the prop as used, a spring only once it is empty, and a fade time then leads to its
 * removal. A bomb trap also queues a blast in the world, which update_blasts counts down
 * separately and turns into damage to enemies.
 */
#include "older/run/finds.h"

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "older/run/hits.h"
#include "older/run/scene.h"
#include "run/combat/warning.h"
#include "run/enemies/difficulty.h"
#include "run/enemies/enemy.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/world/finds.h"
#include "stage/particles.h"

namespace older {

namespace {

constexpr float BOMB_REACH = 80, BOMB_DELAY = 0.7f;  // pixels; seconds
constexpr Colour BOMB{0xff8a2a};

struct Zone {
  TrapKind trap_kind;
  float radius, delay, factor;  // of a trap's usual damage
  Type type;
  Colour colour;
  float slow_seconds = 0;
};
// Each row whose kind matches the trap gives a warning of its own, so one poison trap strikes
// three times, after 0.5, 1.2 and 1.9 seconds.
constexpr Zone ZONES[] = {
    {TrapKind::bomb, BOMB_REACH, BOMB_DELAY, 2, Type::normal, BOMB},
    {TrapKind::poison, 52, 0.5f, 0.5f, Type::poison, Colour(0xa855f7)},
    {TrapKind::poison, 52, 1.2f, 0.5f, Type::poison, Colour(0xa855f7)},
    {TrapKind::poison, 52, 1.9f, 0.5f, Type::poison, Colour(0xa855f7)},
    {TrapKind::fire, 58, 0.5f, 1.3f, Type::fire, Colour(0xff5a28)},
    {TrapKind::ice, 60, 0.45f, 0.7f, Type::ice, Colour(0x7fd0ff), 2},
    {TrapKind::bolt, 44, 0.2f, 1, Type::electric, Colour(0xffe94d)},
};

void go_off(Scene& scene, Prop& trap) {
  // Grows with the time of the run: after 600 seconds it is 12 + 30 = 42, so a bomb warns of 42 *
  // 2 = 84.
  const float damage = 12 + 0.05f * float(scene.run.run_time);
  for (const Zone& zone : ZONES)
    if (zone.trap_kind == trap.trap_kind)
      warn(scene.run, {.area = disc(trap.at, zone.radius),
                       .delay = zone.delay,
                       .harm = {.amount = damage * zone.factor, .type = zone.type},
                       .slow_seconds = zone.slow_seconds,
                       .colour = zone.colour});
  // The warning carries the harm to the player, the blast the harm to enemies, at three times the
  // base damage. Both use BOMB_DELAY and BOMB_REACH, which keeps them together in time and size.
  if (trap.trap_kind == TrapKind::bomb)
    scene.world.blasts.push_back({trap.at, BOMB_DELAY, 3 * double(damage)});
  trap.used = true;
  trap.fade = TRAP_FADE_SECONDS;
}

// ---- Chests

void spill_experience(Scene& scene, Vec2 at) {
  constexpr int ORB_COUNT = 5;
  // The orbs share 12% of what level_xp gives for the player's level, each rounded up. If that is
  // 100, the share is 12, each orb holds ceil(2.4) = 3, and the five bring 15.
  const float all = 0.12f * float(level_xp(scene.run, scene.run.player->level));
  drop(scene, at, PickupKind::heal);
  for (int i = 0; i < ORB_COUNT; ++i)
    drop(scene, at, PickupKind::xp_big, std::ceil(all / ORB_COUNT));
}

void spill(Scene& scene, Vec2 at) {
  auto tell = [&](std::string_view text, Colour colour) {
    float_text(scene.run, at - Vec2{0, 30}, t(text), colour, 22);
  };
  Random& chance = scene.run.rng;
  const float lot = chance.unit();
  // One roll picks the contents: 40% coins, 32% experience, 16% an item and 12% a magnet with a
  // bomb. While the player holds no item, that last part gives an item too, so its share becomes
  // 28%.
  if (lot < 0.4f) {
    for (int i = 0; i < 10; ++i) drop(scene, at, PickupKind::coin, COIN_VALUE);
    if (chance.chance(0.1f)) drop(scene, at, PickupKind::ticket, 1);
    tell("¡Monedas!", GOLD);
  } else if (lot < 0.72f) {
    spill_experience(scene, at);
    tell("¡Cofre de experiencia!", SKY);
  } else if (lot < 0.88f || scene.item == HeldItem::none) {
    drop(scene, at, PickupKind::item);
    tell("¡Un objeto!", PINK);
  } else {
    drop(scene, at, PickupKind::magnet);
    drop(scene, at, PickupKind::bomb);
  }
}

void open_chest(Scene& scene, Prop& chest) {
  chest.used = true;
  chest.fade = CHEST_FADE_SECONDS;
  ++scene.won.chests;
  play(Sfx::chest);
  scene.run.particles->ring(chest.at, 6, 60, GOLD, 0.45f);
  spill(scene, chest.at);
}

// ---- The others

void drink_from(Scene& scene, Prop& spring, float dt) {
  const Health& health = scene.run.player->health;
  if (health.hp() >= health.max()) return;
  // Heals 7% of maximum health per second, but no more than the spring has left. With a maximum of
  // 200 and a step of 0.1 seconds that is 1.4. At full health the return above keeps the spring's
  // supply.
  const float drop = std::min(0.07f * float(health.max()) * dt, spring.health);
  heal_real(scene.run, double(drop));
  spring.health -= drop;
  spring.used = spring.health <= 0;
}

void use_altar(Scene& scene, Prop& altar) {
  constexpr float POWER_SECONDS = 25;
  const PowerRow& power = row_of(altar.power);
  altar.used = true;
  *scene.run.altar_power = {altar.power, POWER_SECONDS};
  say(scene.run, fill(t("Altar: %s. %s (25 s)"), t(power.name), t(power.description)), 3);
  scene.run.particles->ring(altar.at, 6, 90, power.colour, 0.6f);
}

void meet(Scene& scene, Prop& prop, float dt) {
  const Creature& player = scene.run.player->body;
  const float far = distance(player.at, prop.at);
  if (prop.kind == PropKind::chest && far < prop.radius + player.radius + 14)
    open_chest(scene, prop);
  else if (prop.kind == PropKind::spring && far < 52)
    drink_from(scene, prop, dt);
  else if (prop.kind == PropKind::altar && far < 50)
    use_altar(scene, prop);
  else if (prop.kind == PropKind::trap && far < 26)
    go_off(scene, prop);
}

}  // namespace

void update_finds(Scene& scene, float dt) {
  update_power(scene.run, dt);
  each_chunk_near(scene.world, scene.run.player->body.at, [&](Chunk& chunk) {
    for (Prop& prop : chunk.props)
      if (!prop.used) meet(scene, prop, dt);
    // A negative fade means that the prop isn't fading, so it stays. Removal waits until the loop
    // over the props is done, since erasing inside it would invalidate its iterators.
    std::erase_if(chunk.props, [&](Prop& prop) { return prop.fade >= 0 && (prop.fade -= dt) < 0; });
  });
}

void update_blasts(Scene& scene, float dt) {
  std::vector<Blast>& blasts = scene.world.blasts;
  for (Blast& blast : blasts) {
    // The time is taken off before the check for the end of the run, so a blast that falls due
    // after a defeat is dropped below without harming anyone.
    if ((blast.t -= dt) > 0 || has_ended(scene.run)) continue;
    scene.run.enemies->alive.each([&](Enemy& enemy) {
      if (distance(enemy.body.at, blast.at) <= BOMB_REACH)
        hurt_enemy(scene, enemy, {.amount = blast.damage, .colour = BOMB});
    });
  }
  std::erase_if(blasts, [](const Blast& blast) { return blast.t <= 0; });
}

}  // namespace older
