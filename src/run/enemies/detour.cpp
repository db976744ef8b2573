#include "run/enemies/detour.h"

#include "run/enemies/enemy.h"
#include "run/run.h"

namespace {

constexpr float GIVES_WAY = 5, COMES_BACK = 1.6f;  // radians a second
constexpr float HEADWAY = 0.75f;                   // of its speed; below that it is blocked
constexpr float PUSHED = 4;  // pixels a second of knockback; above that its progress means nothing

Vec2 turned(Vec2 way, float by) {
  Vec2 x = from_angle(by);
  return {way.x * x.x - way.y * x.y, way.x * x.y + way.y * x.x};
}

// The side on which it slides along the obstacle.
float easier_side(Vec2 course, Vec2 came) {
  return course.x * came.y - course.y * came.x < 0 ? -1.f : 1.f;
}

}  // namespace

void find_way(Run& run, Enemy& enemy, Vec2 velocity, float dt) {
  float& turn = enemy.mind.detour.turn;
  const bool pushed = length2(enemy.push) > PUSHED * PUSHED;
  const Vec2 from = enemy.body.at, way = turned(velocity, turn);
  drift(run, enemy, way, dt);
  if (pushed || velocity == Vec2{}) return;
  const Vec2 came = enemy.body.at - from, course = way * dt;
  if (dot(came, course) > HEADWAY * length2(course)) {
    turn = toward(turn, 0, COMES_BACK * dt);
  } else {
    float side = turn == 0 ? easier_side(course, came) : turn;
    turn = std::clamp(turn + std::copysign(GIVES_WAY * dt, side), -PI, PI);
  }
}
