#include "stage/lean.h"

#include <span>

namespace {

struct Pose {
  float when;   // share of the attack
  float ahead;  // 1: as far as the creature can lean
  float up;     // 1: stretched, -1: ducked
};
constexpr Pose BLOW[] = {
    {0, 0, 0}, {0.15f, -0.5f, -0.3f}, {0.35f, 1, 0}, {0.6f, 0.8f, 0}, {1, 0, 0}};
constexpr Pose SHOT[] = {{0, 0, 0}, {0.2f, 0.7f, 0}, {0.45f, -0.5f, 0}, {1, 0, 0}};
constexpr Pose CALL[] = {{0, 0, 0}, {0.35f, 0, -1}, {0.6f, 0, 0.8f}, {1, 0, 0}};

constexpr float MAX_LEAN = 0.2f, MAX_STRETCH = 0.08f;  // of its height
constexpr float DEPTH_SCALE = 0.5f;                    // the ground is seen from above
constexpr float FULL_LEAN_SECONDS = 0.3f;              // shorter attacks move it less
constexpr float LEG_SHARE = 0.25f;                     // of its height, which stays where it is

std::span<const Pose> poses_of(Clip attack) {
  if (attack == Clip::attack) return BLOW;
  if (attack == Clip::shoot) return SHOT;
  return CALL;
}

Pose pose_at(std::span<const Pose> poses, float when) {
  size_t next = 1;
  while (next + 1 < poses.size() && poses[next].when < when) ++next;
  const Pose &from = poses[next - 1], &to = poses[next];
  float part = std::clamp((when - from.when) / (to.when - from.when), 0.f, 1.f);
  return {when, mix(from.ahead, to.ahead, part), mix(from.up, to.up, part)};
}

}  // namespace

Vec2 lean_of(Clip attack, float progress, float seconds, Vec2 way, float tall) {
  Pose pose = pose_at(poses_of(attack), progress);
  float most = tall * std::min(1.f, seconds / FULL_LEAN_SECONDS);
  Vec2 ahead = way * (pose.ahead * MAX_LEAN * most);
  return {std::round(ahead.x), std::round(ahead.y * DEPTH_SCALE - pose.up * MAX_STRETCH * most)};
}

void draw_leaning(Canvas& canvas, const Picture& picture, Vec2 foot, Vec2 lean, float scale,
                  const Look& look) {
  if (lean == Vec2{}) return canvas.picture(picture, {}, foot, scale, 0, look);
  auto moved = [&](float row) {
    float high = std::clamp((1 - row / foot.y - LEG_SHARE) / (0.8f - LEG_SHARE), 0.f, 1.f);
    return Vec2{std::round(lean.x * high), std::round(lean.y * high)};
  };
  // Rows with the same offset are drawn together. When the sprite is stretched, parts overlap
  // downwards to avoid gaps.
  Look part = look;
  for (float row = 0, next; row < look.part.h; row = next) {
    Vec2 by = moved(row);
    for (next = row + 1; next < look.part.h && moved(next) == by;) ++next;
    float gap = std::max(0.f, moved(next).y - by.y);
    part.part.y = look.part.y + row;
    part.part.h = std::min(next + gap, look.part.h) - row;
    canvas.picture(picture, {}, foot - by - Vec2{0, row}, scale, 0, part);
  }
}
