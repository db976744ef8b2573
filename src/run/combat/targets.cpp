/*
 * Picks enemies around a point by going through the whole pool and comparing squared distances,
 * which saves the roots. The lists hold plain pointers into that pool, so use them before enemies
 * are removed.
 */
#include "run/combat/targets.h"

#include <algorithm>

#include "run/combat/struck.h"
#include "run/enemies/enemy.h"
#include "run/run.h"

namespace {

// Keeps the list sorted by distance and drops the farthest when it is full.
void insert(Targets& targets, int most, Vec2 at, Enemy& enemy) {
  float far = distance2(at, enemy.body.at);
  int place = targets.count;
  while (place > 0 && distance2(at, targets[place - 1].body.at) > far) --place;
  // True for an enemy farther than a full list's last, and for any enemy if `most` is 0.
  if (place >= most) return;
  targets.count = std::min(targets.count + 1, most);
  // When full, this overwrites the farthest: with room for 2, adding distance 4 to 3 and 5 leaves
  // 3 and 4.
  for (int i = targets.count - 1; i > place; --i)
    targets.list[size_t(i)] = targets.list[size_t(i - 1)];
  targets.list[size_t(place)] = &enemy;
}

int at_most(const Targets& targets, int wished) {
  // Keeps the wish within the fixed array; a negative one becomes 0.
  return std::clamp(wished, 0, int(targets.list.size()));
}

}  // namespace

Enemy* nearest(Run& run, Vec2 at, float reach, const Struck* but_not) {
  Enemy* best = nullptr;
  float least = reach * reach;
  run.enemies->alive.each([&](Enemy& enemy) {
    float far = distance2(at, enemy.body.at);
    if (far > least || (but_not && but_not->has(run.enemies->alive.handle(enemy)))) return;
    best = &enemy;
    least = far;
  });
  return best;
}

Targets nearest(Run& run, int most, Vec2 at, float reach) {
  Targets targets;
  most = at_most(targets, most);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance2(at, enemy.body.at) <= reach * reach) insert(targets, most, at, enemy);
  });
  return targets;
}

Targets some(Run& run, int most, Vec2 at, float reach) {
  Targets targets;
  most = at_most(targets, most);
  int seen = 0;
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance2(at, enemy.body.at) > reach * reach) return;
    // Reservoir sampling, so that all have the same chance.
    int place = targets.count < most ? targets.count++ : run.rng.below(seen + 1);
    // With `most` at 2, the third enemy in reach draws from three places and gets in with a chance
    // of 2/3.
    if (place < most) targets.list[size_t(place)] = &enemy;
    ++seen;
  });
  // Sampling alone leaves early enemies in pool order, so the list is shuffled.
  for (int i = targets.count - 1; i > 0; --i)
    std::swap(targets.list[size_t(i)], targets.list[size_t(run.rng.below(i + 1))]);
  return targets;
}

Vec2 densest(const Run& run, Vec2 at, float reach, float radius, Vec2 fallback) {
  const Pool<Enemy>& all = run.enemies->alive;
  int most = 0;
  all.each([&](const Enemy& middle) {
    if (distance2(at, middle.body.at) > reach * reach) return;
    int around = 0;
    all.each([&](const Enemy& other) {
      // Each middle counts itself, so one enemy in reach already beats the fallback. Neighbours
      // count even beyond `reach`.
      around += distance2(middle.body.at, other.body.at) <= radius * radius;
    });
    if (around <= most) return;
    most = around;
    fallback = middle.body.at;
  });
  return fallback;
}
