#pragma once

// The move table: type, kind, pattern and numbers of all 123 moves at level 1.

#include "content/enum_array.h"
#include "content/move_id.h"
#include "content/statuses.h"
#include "content/types.h"

enum class MoveKind : uint8_t {
  melee,       // a sector in front of the player
  projectile,  // aimed bullets in a fan
  aura,        // everyone around the player
  nova,        // bullets to all sides
  beam,        // a line along the aim
  dash,        // the player rushes along the aim
  buff,        // strengthens or heals the player
  cone,        // a short, wide burst of bullets
  boomerang,   // flies out and comes back
  meteor,      // falls on enemies
  mine,        // lies in wait
  orbit,       // circles the player and needs no cast
  trail,       // puddles where the player walks
  turret,      // stands and shoots
  chain        // jumps from enemy to enemy
};
constexpr int MOVE_KINDS = 15;
std::string_view id_of(MoveKind kind);

// Attack patterns of moves that don't simply attack like their kind.
// clang-format off
enum class Pattern : uint8_t {
  none, splitting_orb, ring_of_mines, zigzag, charged_ray, three_pulses, volley, sweep, spiral,
  rampage, three_rays, flurry, heel_drop, leaping_kick, double_smash, long_thrust, burning_path,
  volcano, whirl, pools, curving_flames, two_loops, lanes, bones, leech, sweeping_ray,
  lobbed_puddles, crossed_cuts, three_jabs, wall_of_mud, drill_dash, hot_mounds, dice_tremor,
  following_ray, shatter, bouncing_orb, closing_in, maul, converge, bouncing_bomb, slow_mend, coins,
  three_claws, blink, fog, lock_on, cross_of_rays, hidden_mines, cleave, ring_of_pillars, hook,
  greatsword, rooted_ray, pincer, ink, eddy
};
// clang-format on
constexpr int PATTERN_COUNT = int(Pattern::eddy) + 1;

// What a buff move gives. All but `heal` add up in timed stacks.
enum class Buff : uint8_t { atk, spd, def, regen, heal, none };

// The numbers of a move. How growth changes one depends on where it stands: see `apply`.
enum class Num : uint8_t {
  dmg,            // of one hit, before the player's attack
  cd,             // seconds between casts; for an orb, between two hits on the same enemy
  speed,          // of bullets in px/s; of orbs in radians/s
  radius,         // px: reach, length, distance or size, by kind
  dur,            // seconds that a mine, puddle, turret or buff lasts
  amount,         // of a buff: a share, or life a second
  arc,            // radians, the full angle of a sector or cone
  width,          // px, of a beam or dash
  spread,         // radians between the bullets of a fan
  life,           // seconds that a bullet flies
  size,           // px, radius of a bullet or orb
  rate,           // seconds between a turret's shots
  count,          // of bullets, orbs, mines, meteors, turrets or enemies struck in a row
  pierce,         // enemies that a bullet passes through
  stacks,         // of a buff at once
  range,          // px that a turret sees
  iframes,        // seconds without harm after a cast
  knock,          // px/s
  burn,           // stacks
  burn_chance,    // chance that `burn` happens at all
  poison,         // stacks
  slow,           // share of speed taken away
  status_chance,  // chance of the move's status
  homing,         // how sharply bullets turn to the nearest enemy
  heal,           // share of life for each enemy struck
  recoil,         // share of life that a cast costs
  pulse,          // share by which an orb's circle swings
  malice,         // factor against enemies that suffer a status
  dream,          // 1: strikes only sleepers
  coin            // 1: half of the hits give a coin
};
constexpr int MOVE_NUMBERS = int(Num::coin) + 1;

using MoveNumbers = EnumArray<Num, float, MOVE_NUMBERS>;  // 0 where the move has none

struct Move {
  MoveId id;
  Type type = Type::none;
  MoveKind kind = {};
  Pattern pattern = Pattern::none;
  Status status = Status::none;  // takes hold with the chance `status_chance`
  Buff buff = Buff::none;
  MoveNumbers numbers;
};

extern const std::array<Move, MOVE_COUNT> MOVES;
inline const Move& row_of(MoveId move) {
  return MOVES[size_t(move.row())];
}

// The natural first move of a creature of this type.
MoveId start_move(Type type);

// To be translated.
std::string_view name_of(MoveId move);
std::string_view description_of(MoveId move);
