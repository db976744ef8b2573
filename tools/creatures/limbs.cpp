#include "creatures/plans.h"

namespace {
constexpr float SWING = 2.3f, LIFT = 1.7f;
}

uint8_t foot_colour(const Look& look, uint8_t otherwise) {
  if (look[HOOF]) return role(look[HOOF]);
  return look.has(SOCKS) ? uint8_t(ACCENT) : otherwise;
}

Vec3 foot_of(const Figure& f, const Leg& leg) {
  Vec3 foot = leg.foot;
  if (f.look[HOVER] > 0) {
    float drawn_in = f.look[LEG] * (1 - f.pose.fall);
    return foot + Vec3{0, -.5f * drawn_in, .45f * drawn_in};
  }
  if (f.pose.stride < 0) return foot;
  float t = TAU * (f.pose.stride + leg.beat);
  return foot + Vec3{0, SWING * std::sin(t), std::max(0.0f, LIFT * std::cos(t))};
}

float hop_of(const Figure& f) {
  return f.look[HOVER] > 0 ? 0 : std::abs(f.pose.swing());
}

void make_leg(Figure& f, const Frame& body, const Leg& leg, Stuff stuff) {
  Vec3 foot = foot_of(f, leg);
  Vec3 hip = body.place(leg.hip), end = f.root.place(foot + Vec3{0, 0, leg.r * .8f});
  Frame plain;  // both ends are turned already
  plain.snap = body.snap;
  Vec3 middle = mix(hip, end, .5f) +
                f.root.way({leg.knee * (leg.hip.x < 0 ? -1.0f : 1.0f), 0, std::abs(leg.knee)});
  if (leg.knee != 0)
    stroke(f.relief, plain, std::vector<Knot>{{hip, leg.r}, {middle, leg.r}, {end, leg.r * .9f}},
           stuff);
  else
    stroke(f.relief, plain, std::vector<Knot>{{hip, leg.r * 1.05f}, {end, leg.r * .95f}}, stuff);
  if (!leg.paw) return;
  Stuff paw = stuff.in(foot_colour(f.look, stuff.colour));
  Frame ground = f.snapped(f.root.moved(foot));
  ball(f.relief, ground, {0, leg.r * .25f, leg.r * .78f},
       {leg.r * 1.12f, leg.r * 1.3f, leg.r * .95f}, paw, {2.3f});
  if (f.look[CLAWC])
    ball(f.relief, ground, {0, leg.r * 1.5f, leg.r * .45f}, {leg.r * .95f, .7f, .7f},
         stuff.in(role(f.look[CLAWC])), {2.6f});
}

float look_along_back(Figure& f) {
  constexpr float BEFORE = .42f, ALONG = .56f;
  float behind = f.behind();
  if (behind > 0) f.relief.look_down(mix(BEFORE, ALONG, behind));
  return behind;
}

void face_body(Figure& f, const Frame& frame, Vec3 half, const Spot& spot, uint8_t group) {
  f.skull = plain_skull(frame, half, spot, group);
  f.trunk = {frame, half, true};
}
