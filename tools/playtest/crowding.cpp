/*
 * Estimates how much of the enemies in sight is covered by others standing in front of them. Each
 * body becomes an ellipse, a grid of points is tested in each one, and the result is the average
 * of their covered shares. The work grows with the square of the crowd.
 */
#include "playtest/crowding.h"

#include <vector>

#include "run/camera.h"
#include "run/enemies/enemy.h"
#include "run/run.h"

namespace {

// An ellipse covers about as much as a painted body does.
struct Outline {
  Vec2 middle, half;
  float foot = 0;  // lower ones are in front

  bool has(Vec2 at) const {
    Vec2 off = at - middle;
    return length2({off.x / half.x, off.y / half.y}) < 1;
  }
};

Outline outline_of(const Creature& body) {
  Rect picture = extent(body);
  // Half sizes: a picture 100 wide gives an ellipse 72 wide.
  Vec2 half{0.36f * picture.w, body.body_height / 2};
  return {{picture.x + picture.w / 2, body.at.y - half.y}, half, body.at.y};
}

float hidden_share(const Outline& one, const std::vector<Outline>& all) {
  constexpr int SAMPLES = 4;  // from the middle to each side
  int seen = 0, hidden = 0;
  for (int y = -SAMPLES; y <= SAMPLES; ++y)
    for (int x = -SAMPLES; x <= SAMPLES; ++x) {
      // A grid of 9 by 9 points over the bounding box, of which about 45 lie inside the ellipse.
      // The middle is one of them, so `seen` isn't 0 for a body with a size.
      Vec2 at = one.middle + Vec2{one.half.x * float(x), one.half.y * float(y)} / float(SAMPLES);
      if (!one.has(at)) continue;
      ++seen;
      for (const Outline& other : all)
        if (other.foot > one.foot && other.has(at)) {
          // A point counts once, however many bodies cover it. The strict comparison above also
          // keeps a body from hiding itself.
          ++hidden;
          break;
        }
    }
  return float(hidden) / float(seen);
}

}  // namespace

float hidden_share(const Run& run) {
  std::vector<Outline> all;
  run.enemies->alive.each([&](const Enemy& enemy) {
    if (in_sight(run).has(enemy.body.at)) all.push_back(outline_of(enemy.body));
  });
  // -1 tells a crowd too small to judge from one where nothing is hidden, which gives 0.
  if (int(all.size()) < MIN_CROWD) return -1;
  float sum = 0;
  for (const Outline& one : all) sum += hidden_share(one, all);
  return sum / float(all.size());
}
