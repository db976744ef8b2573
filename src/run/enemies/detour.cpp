#include "run/enemies/detour.h"

#include "run/enemies/enemy.h"
#include "run/run.h"

namespace {

constexpr float TURN_SPEED = 5, RETURN_SPEED = 1.6f;  // radians a second
constexpr float MIN_PROGRESS = 0.75f;  // share of its speed; below that it is blocked
constexpr float MIN_KNOCKBACK = 4;     // pixels a second; above that its progress means nothing

Vec2 turned(Vec2 way, float by) {
  Vec2 x = from_angle(by);
  return {way.x * x.x - way.y * x.y, way.x * x.y + way.y * x.x};
}

// The side on which it slides along the obstacle.
float easier_side(Vec2 course, Vec2 moved) {
  return course.x * moved.y - course.y * moved.x < 0 ? -1.f : 1.f;
}

}  // namespace

void find_way(Run& run, Enemy& enemy, Vec2 velocity, float dt) {
  float& turn = enemy.mind.detour.turn;
  const bool pushed = length2(enemy.push) > MIN_KNOCKBACK * MIN_KNOCKBACK;
  const Vec2 from = enemy.body.at, way = turned(velocity, turn);
  drift(run, enemy, way, dt);
  if (pushed || velocity == Vec2{}) return;
  const Vec2 moved = enemy.body.at - from, course = way * dt;
  if (dot(moved, course) > MIN_PROGRESS * length2(course)) {
    turn = toward(turn, 0, RETURN_SPEED * dt);
  } else {
    float side = turn == 0 ? easier_side(course, moved) : turn;
    turn = std::clamp(turn + std::copysign(TURN_SPEED * dt, side), -PI, PI);
  }
}
