#pragma once

// The words in which attacks are written: an arc, a beam, a blow on a place, a dash. Each strikes
// at once with the strength that the player has just then, and shows itself.
//
// Angles are radians, 0 to the right and growing clockwise; `factor` is of the move's damage.

#include <span>

#include "run/combat/later.h"
#include "run/combat/shots.h"
#include "run/combat/targets.h"
#include "run/combat/zones.h"

// One cast of a move: what the player meant when it began.
struct Cast {
  PlayerMove* move;
  Vec2 from;
  float aim;
  float radius, arc;  // of the move, as they are just now

  Vec2 ahead(float far, float aside = 0) const {
    Vec2 way = from_angle(aim);
    return from + way * far + Vec2{-way.y, way.x} * aside;
  }
};

// Several strokes, one after the other: `act(run, i)`.
template <class Do>
void in_turn(Run& run, int count, float every, Do act) {
  for (int i = 0; i < count; ++i)
    later(run, every * float(i), [act, i](Run& then) { act(then, i); });
}

// A swipe around the player.
void swipe(Run& run, PlayerMove& move, float angle, float radius, float full_angle,
           float factor = 1);
// From the player through everyone.
void beam(Run& run, PlayerMove& move, float angle, float length, float width, float factor = 1);
// A line that strikes without being seen: the caller shows what it is.
void thrust(Run& run, PlayerMove& move, Vec2 from, float angle, float length, float width,
            float factor = 1);
// Everyone around a place. Returns how many.
int burst(Run& run, PlayerMove& move, Vec2 at, float radius, float factor = 1);

// They only announce: a thin line, a closing ring.
void show_line(Run& run, PlayerMove& move, Vec2 from, float angle, float length);
void show_place(Run& run, PlayerMove& move, Vec2 at, float radius, float seconds);

struct ShotWish {
  float speed = 300, life = 1;
  int pierce = 0;
  float size = 6, factor = 1;
};
Shot& shoot(Run& run, PlayerMove& move, Vec2 from, float angle, const ShotWish& wish);

// The player is safe for so long, but never for more than a part of the move's cooldown.
void protect_by(Run& run, const PlayerMove& move, float seconds);

// The player rushes from point to point as far as nothing stops it, and strikes each enemy on the
// way once. Who is struck is dragged along for `drag` pixels.
void dash(Run& run, PlayerMove& move, std::span<const Vec2> points, float width, float factor = 1,
          float drag = 0);
// Over everything, to where there is room.
void leap(Run& run, Vec2 to);
