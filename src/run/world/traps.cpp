/*
 * Sets off a trap at a point: first its explosion is shown, then the enemies around it are struck,
 * then the player. One table row per kind of trap holds the numbers for both sides, so most
 * differences between traps are data; only poison and sticky need extra steps against enemies. The
 * look of each explosion is coded separately and takes just the main colour from the table.
 */
#include "run/world/traps.h"

#include "content/enum_array.h"
#include "kit/language.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// The player gets away more easily: it is struck within 78.4 of the trap, enemies within 112.
constexpr float REACH = 112, PLAYER_REACH = 0.7f * REACH;
constexpr Colour WHITE{}, POISON{0xd47cf0}, FROST{0xd8f6ff};

// A zero switches an effect off: without damage, health_share or hold_seconds the matching step is
// skipped, and the type, hold or shout beside it goes unused.
struct TrapRow {
  Trap trap;
  Colour colour;
  // On enemies: damage, more for each level of the player, a push, and a status that lasts longer.
  float damage, level_damage, push;
  Status status;
  float duration_factor;
  // On the player: damage as a share of its health, with this type, and a hindering effect.
  float health_share;
  Type type;
  Hold hold;
  float hold_seconds;
  const char* shout;
};
constexpr EnumArray<Trap, TrapRow, TRAP_COUNT> ROWS = {{
    {Trap::poison, Colour(0xc86bdc), 14, 3, 0, Status::none, 1, 0.1f, Type::poison, {}, 0, ""},
    {Trap::sticky, Colour(0x8bd94a), 4, 0, 0, Status::none, 1, 0, Type::none, Hold::slow, 3.5f,
     "¡Pegajoso!"},
    {Trap::fire, Colour(0xff7b3d), 90, 18, 220, Status::none, 1, 0.2f, Type::fire, {}, 0, ""},
    {Trap::freeze, Colour(0x8fe3ff), 8, 2, 0, Status::freeze, 1.3f, 0.05f, Type::ice, Hold::freeze,
     1, "¡Congelado!"},
    {Trap::shock, Colour(0xffe14d), 8, 2, 0, Status::para, 1.5f, 0.06f, Type::electric, Hold::para,
     2.5f, "¡Paralizado!"},
    {Trap::sleep, Colour(0xb9b6ff), 0, 0, 0, Status::sleep, 1.4f, 0, Type::none, Hold::sleep, 3,
     "¡Somnoliento!"},
    {Trap::confuse, Colour(0xff7ad9), 0, 0, 0, Status::conf, 1.5f, 0, Type::none, Hold::conf, 2.5f,
     "¡Confundido!"},
}};
// Rows are looked up by trap, so a new kind needs its row at the same place as in the enum, or
// this fails to compile.
static_assert(in_order(ROWS, &TrapRow::trap));

void strike_enemies(Run& run, Trap trap, Vec2 at) {
  const TrapRow& row = ROWS[trap];
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, at) > REACH) return;
    // These two have no status in their rows; their lasting effect on enemies is added here.
    if (trap == Trap::poison) add_poison(enemy, 5);
    if (trap == Trap::sticky) add_slow(enemy, 0.65f, 4.5f);
    // Fire at level 10 does 90 + 18 * 10 = 270. Sleep and confuse come to 0 at any level, so they
    // skip the hit and leave only their status.
    float damage = row.damage + row.level_damage * float(run.player->level);
    if (damage > 0)
      hurt_enemy(run, enemy,
                 {.amount = double(damage),
                  .colour = trap == Trap::poison ? POISON : row.colour,
                  .way = enemy.body.at - at,
                  .push = row.push});
    afflict(run, enemy, row.status, row.duration_factor);
  });
}

// Exempts only the player. The explosion is still shown and enemies are still struck.
bool is_safe(const Run& run) {
  return has_ended(run) || ability_fx(run).trap_proof || item_with(run, &ItemEffects::trap_proof);
}

void strike_player(Run& run, Trap trap, Vec2 at) {
  const TrapRow& row = ROWS[trap];
  Vec2 player = run.player->body.at;
  if (is_safe(run) || distance(player, at) > PLAYER_REACH) return;
  if (row.hold_seconds > 0) {
    hold_player(run, row.hold, row.hold_seconds);
    float_text(run, player - Vec2{0, 34}, t(row.shout), row.colour, 20);
  }
  // A share of the maximum, not of what is left: fire asks for 0.2 * 150 = 30 from a player with a
  // maximum of 150, however hurt it is.
  if (row.health_share > 0)
    hurt_player(run, {.amount = row.health_share * float(run.player->health.max()),
                      .type = row.type,
                      .ignores_invulnerability = true});
}

// Each kind of trap has its own explosion.
void show(Run& run, Trap trap, Vec2 at) {
  Particles& fx = *run.particles;
  // Draws from fx_rng, so the explosion uses up no numbers of run.rng, which free_spot takes its
  // places from.
  Random& chance = run.fx_rng;
  Colour colour = ROWS[trap].colour;
  auto around = [&](float from, float to) { return at + chance.in_ring(from, to); };
  shake(run, 2);
  switch (trap) {
    case Trap::poison:
      fx.ring(at, 6, REACH, colour, 0.55f);
      fx.ring(at, 4, REACH / 2, Colour(0x6b2c8f), 0.8f);
      for (int i = 0; i < 14; ++i) fx.burst(around(10, 0.8f * REACH), POISON, 3, 60);
      break;
    case Trap::sticky:
      fx.ring(at, 6, REACH, colour, 0.7f, 6);
      fx.burst(at, Colour(0xb8f06a), 26, 130);
      break;
    case Trap::freeze:
      fx.ring(at, 6, REACH, colour, 0.45f);
      fx.ring(at, 6, 0.6f * REACH, WHITE, 0.3f, 2);
      // Eight bursts, 45 degrees apart, on a circle of 0.55 * 112 = 61.6 around the trap.
      for (int i = 0; i < 8; ++i)
        fx.burst(at + from_angle(TAU * float(i) / 8) * 0.55f * REACH, FROST, 6, 90);
      break;
    case Trap::shock:
      fx.ring(at, 6, REACH, colour, 0.25f);
      for (int i = 0; i < 6; ++i) {
        Vec2 way = from_angle(chance.range(0, TAU));
        // Each of the six arms has five bursts, at 14, 32, 50, 68 and 86 from the centre, shifted
        // a little at random to look jagged.
        for (float far = 14; far <= 86; far += 18)
          fx.burst(at + way * far + Vec2{chance.range(-8, 8), chance.range(-8, 8)}, colour, 3, 70);
      }
      shake(run, 4);
      break;
    case Trap::sleep:
      fx.ring(at, 6, REACH, colour, 1);
      for (int i = 0; i < 4; ++i)
        float_text(run, at + Vec2{chance.range(-40, 40), chance.range(-30, 10)}, "Z",
                   Colour(0xcfd8ff), 22 + 3 * i);
      break;
    case Trap::confuse:
      for (int i = 0; i < 3; ++i)
        fx.ring(at, 6 + 10 * float(i), REACH * (0.5f + 0.25f * float(i)), colour,
                0.5f + 0.2f * float(i));
      // A spiral: each burst is 0.7 radians further round and 9 further out, so ten of them make
      // about one turn and end at 89.
      for (int i = 0; i < 10; ++i)
        fx.burst(at + from_angle(0.7f * float(i)) * (8 + 9 * float(i)), colour, 3, 50);
      break;
    case Trap::fire:
      fx.ring(at, 6, REACH, colour, 0.4f, 7);
      fx.ring(at, 6, 0.6f * REACH, Colour(0xffe27a), 0.3f, 4);
      fx.burst(at, colour, 36, 240);
      shake(run, 5);
      break;
  }
}

}  // namespace

void set_off(Run& run, Trap trap, Vec2 at) {
  show(run, trap, at);
  strike_enemies(run, trap, at);
  strike_player(run, trap, at);
}
