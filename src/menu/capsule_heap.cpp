/*
 * Simulates the heap with simple steps: step() moves the capsules by their speed, then corrects
 * places where they overlap or leave the glass. nudge() changes only speed and spin, so a touch
 * shows from the next step on. The constructor scatters the capsules and runs the same steps to
 * settle them.
 */
#include <algorithm>
#include <cmath>

#include "menu/capsule_machine.h"

// The physics of the capsules in the glass, an ellipse with a flat floor. Three units are one pixel
// of the machine.

namespace {

constexpr int CAPSULES = 54;
// These limit the centres of the capsules. The ellipse spans y from 6 - 78 = -72 to 84, and the
// floor at 70 cuts off the rest.
constexpr Vec2 WALL_RADII{108, 78}, WALL_MIDDLE{0, 6};
constexpr float FLOOR = 70;
constexpr float MIN_DISTANCE = 20;       // between centres
constexpr float MAX_TIME_STEP = 0.033f;  // seconds

}  // namespace

// Always starts with the same settled heap.
CapsuleHeap::CapsuleHeap() : capsules_(CAPSULES) {
  Random random(7);
  for (HeapCapsule& capsule : capsules_) {
    float y = -34 + 96 * std::pow(random.unit(), 0.7f);
    float half = WALL_RADII.x * std::sqrt(std::max(0.05f, 1 - y * y / (84 * 84)));
    capsule.at = {random.range(-half, half), y};
  }
  std::sort(capsules_.begin(), capsules_.end(),
            [](const HeapCapsule& a, const HeapCapsule& b) { return a.at.y < b.at.y; });
  for (HeapCapsule& capsule : capsules_) {
    // 30 is a multiple of both 5 and 6, so the remainder is fair in either dress: 17 gives colour
    // 5 of six or 2 of five.
    capsule.colour = random.below(30);  // of five or six
    capsule.angle = random.range(0, TAU);
  }
  for (int i = 0; i < 90; ++i) step(MAX_TIME_STEP);
}

void CapsuleHeap::step(float dt) {
  constexpr float GRAVITY = 900, FAST_SPEED = 120, REST_SPEED = 14;
  dt = std::min(dt, MAX_TIME_STEP);
  for (HeapCapsule& c : capsules_) {
    c.speed.y += GRAVITY * dt;
    float speed = length(c.speed);
    c.speed = c.speed * std::max(0.f, 1 - (speed > FAST_SPEED ? 1.2f : 7) * dt);
    // Stops the heap from trembling. At 60 steps a second gravity gives a resting capsule a speed
    // of 15, damping leaves 13.25, and this makes it 0 again.
    if (length(c.speed) < REST_SPEED) c.speed = {};
    c.at += c.speed * dt;
  }
  // Pushing capsules apart can move them through the wall, and the wall can press them together
  // again, so both are done twice.
  for (int pass = 0; pass < 2; ++pass) {
    push_apart();
    for (HeapCapsule& c : capsules_) stay_inside(c);
  }
  for (HeapCapsule& c : capsules_) {
    c.spin *= std::max(0.f, 1 - 1.8f * dt);
    c.angle += (c.spin + c.speed.x * 0.03f) * dt;  // they roll as they slide
  }
}

// Collision between capsules.
void CapsuleHeap::push_apart() {
  constexpr float TRANSFERRED_SHARE = 0.45f;
  for (size_t i = 0; i < capsules_.size(); ++i)
    for (size_t j = i + 1; j < capsules_.size(); ++j) {
      HeapCapsule &a = capsules_[i], &b = capsules_[j];
      Vec2 way = b.at - a.at;
      float far = dot(way, way);
      // Centres at the same point have no direction to push in, and dividing by their distance
      // would fail.
      if (far <= 0.0001f || far >= MIN_DISTANCE * MIN_DISTANCE) continue;
      far = std::sqrt(far);
      way = way / far;
      Vec2 push = way * ((MIN_DISTANCE - far) / 2);
      a.at = a.at - push;
      b.at += push;
      float closing = dot(b.speed - a.speed, way);
      if (closing >= 0) continue;
      // Each side takes 45% of the closing speed: of 100, 10 is left, so they hardly press on and
      // don't bounce.
      a.speed += way * (closing * TRANSFERRED_SHARE);
      b.speed = b.speed - way * (closing * TRANSFERRED_SHARE);
    }
}

void CapsuleHeap::stay_inside(HeapCapsule& c) const {
  Vec2 from_middle = c.at - WALL_MIDDLE;
  Vec2 share{from_middle.x / WALL_RADII.x, from_middle.y / WALL_RADII.y};
  if (float out = dot(share, share); out > 1) {
    c.at = WALL_MIDDLE + from_middle / std::sqrt(out);
    // Dividing by the radii a second time gives the direction at right angles to the ellipse,
    // which differs from the direction to its middle.
    Vec2 normal{share.x / WALL_RADII.x, share.y / WALL_RADII.y};
    normal = normal / length(normal);
    if (float outward = dot(c.speed, normal); outward > 0)
      c.speed = c.speed - normal * (1.4f * outward);
    c.speed.x *= 0.96f;
  }
  if (c.at.y <= FLOOR) return;
  c.at.y = FLOOR;
  if (c.speed.y > 0) c.speed.y *= -0.3f;
  c.speed.x *= 0.9f;
}

void CapsuleHeap::nudge(Vec2 at, float power, Random& random) {
  constexpr float REACH = 130;
  for (HeapCapsule& c : capsules_) {
    Vec2 way = c.at - at;
    float far = length(way);
    if (far >= REACH) continue;
    way = far < 1 ? Vec2{0, -1} : way / far;
    float strength = (1 - far / REACH) * power;
    c.speed +=
        way * (420 * strength) + Vec2{random.range(-50, 50), -260 * strength - random.range(0, 80)};
    c.spin += random.range(-9, 9) * strength;
  }
}
