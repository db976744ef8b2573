#pragma once

// Building blocks of attack patterns: arcs, beams, bursts and dashes. Each hits at once, with the
// player's strength at that moment, and draws its own effect.
//
// Angles are radians, 0 to the right and growing clockwise; `factor` is of the move's damage.

#include <span>

#include "run/combat/later.h"
#include "run/combat/shots.h"
#include "run/combat/targets.h"
#include "run/combat/zones.h"

// One cast of a move, with the aim at its start.
struct Cast {
  PlayerMove* move;
  Vec2 from;
  float aim;
  float radius, arc;  // of the move, with the run's bonuses

  Vec2 ahead(float far, float aside = 0) const {
    Vec2 way = from_angle(aim);
    return from + way * far + Vec2{-way.y, way.x} * aside;
  }
};

// Calls `act(run, i)` several times, `every` seconds apart.
template <class Do>
void in_turn(Run& run, int count, float interval, Do act) {
  for (int i = 0; i < count; ++i)
    later(run, interval * float(i), [act, i](Run& then) { act(then, i); });
}

// A melee arc around the player.
void swipe(Run& run, PlayerMove& move, float angle, float radius, float full_angle,
           float factor = 1);
// A beam from the player that pierces everything.
void beam(Run& run, PlayerMove& move, float angle, float length, float width, float factor = 1);
// A beam without a visual effect of its own.
void thrust(Run& run, PlayerMove& move, Vec2 from, float angle, float length, float width,
            float factor = 1);
// Hits all enemies around a place. Returns how many.
int burst(Run& run, PlayerMove& move, Vec2 at, float radius, float factor = 1);

// Telegraphs without damage: a thin line, a closing ring.
void show_line(Run& run, PlayerMove& move, Vec2 from, float angle, float length);
void show_place(Run& run, PlayerMove& move, Vec2 at, float radius, float seconds);

struct ShotSpec {
  float speed = 300, life = 1;
  int pierce = 0;
  float size = 6, factor = 1;
};
Shot& shoot(Run& run, PlayerMove& move, Vec2 from, float angle, const ShotSpec& spec);

// Makes the player invulnerable for that long, capped at a part of the move's cooldown.
void protect_by(Run& run, const PlayerMove& move, float seconds);

// The player dashes from point to point until a collision, and hits each enemy on the way once.
// Enemies hit are dragged along for `drag` pixels.
void dash(Run& run, PlayerMove& move, std::span<const Vec2> points, float width, float factor = 1,
          float drag = 0);
// Jumps over obstacles to the nearest free place.
void leap(Run& run, Vec2 to);
