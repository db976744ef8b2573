/*
 * Turns a creature's look, a clip and a frame number into a Pose, and tells how long each frame
 * lasts. pose_of gets the pose from posed, which reads attacks and shots from tables and computes
 * the other clips by formula, and then adds the flicker. Nothing is remembered between calls, so
 * frames can be requested in any order. The frame is not range-checked: it has to lie between 0
 * and one less than the number of ticks in the clip, because the tables behind the poses end
 * there.
 */
#include "creatures/motion.h"

#include <algorithm>
#include <cmath>

#include "engine/maths.h"

// ClipId is the index into this list, so the order has to follow the enum. The number of ticks is
// also the number of frames: a seventh tick in Attack would need a seventh pose in each attack. At
// 1/60 s a tick, Idle takes 26 + 10 + 22 + 10 = 68 ticks, a little over a second.
const std::vector<Clip> CLIPS = {
    {"Idle", {26, 10, 22, 10}},     {"Walk", {6, 6, 6, 6, 6, 6}}, {"Attack", {5, 4, 4, 4, 4, 6}},
    {"Shoot", {5, 5, 4, 4, 7}},     {"Charge", {4, 4, 4, 4}},     {"Hurt", {3, 4, 4, 6}},
    {"Faint", {5, 5, 5, 6, 7, 16}},
};

// look.attack is the index here, so the order decides which attack a look performs. Fields left
// out keep the defaults of Pose, and the empty last pose is therefore the creature at rest, which
// brings it back to its place.
const std::vector<Deed> ATTACKS = {
    {"bite",
     {{.ahead = -2, .squash = .95f, .head_down = 1, .mouth = .3f, .eyes = ANGRY},
      {.ahead = 1, .up = 1, .head_ahead = 1, .mouth = .8f, .eyes = ANGRY},
      {.ahead = 4, .head_ahead = 1.5f, .tail = .3f, .mouth = 1, .eyes = ANGRY},
      {.ahead = 4, .squash = .95f, .head_down = 1, .head_ahead = 1.5f, .eyes = ANGRY},
      {.ahead = 2, .eyes = ANGRY},
      {}}},
    {"gore",
     {{.ahead = -2, .bow = -5, .head_bow = -8, .eyes = ANGRY},
      {.ahead = -1, .bow = 8, .head_down = 3, .head_bow = 24, .eyes = ANGRY},
      {.ahead = 5,
       .bow = 8,
       .head_down = 3,
       .head_ahead = 1,
       .head_bow = 30,
       .tail = .5f,
       .eyes = ANGRY},
      {.ahead = 5, .bow = -8, .head_down = -1, .head_bow = -16, .eyes = ANGRY},
      {.ahead = 2, .eyes = ANGRY},
      {}}},
    {"claw",
     {{.ahead = -1, .bow = -8, .turn = -10, .arms = .6f, .eyes = ANGRY},
      {.ahead = 1, .up = 1, .bow = -12, .turn = -16, .arms = 1, .mouth = .6f, .eyes = ANGRY},
      {.ahead = 4, .bow = 10, .turn = 14, .arms = -.2f, .reach = 1, .mouth = .6f, .eyes = ANGRY},
      {.ahead = 4, .bow = 10, .turn = 20, .arms = -.6f, .reach = .6f, .eyes = ANGRY},
      {.ahead = 2, .turn = 8, .eyes = ANGRY},
      {}}},
    {"slam",
     {{.squash = .90f, .arms = .3f, .eyes = ANGRY},
      {.up = 3, .squash = 1.06f, .arms = .8f, .wings = .6f, .eyes = ANGRY},
      {.ahead = 2, .up = 5, .squash = 1.04f, .arms = 1, .wings = 1, .mouth = .7f, .eyes = ANGRY},
      {.ahead = 3, .squash = .80f, .arms = -1, .reach = .5f, .wings = -1, .eyes = ANGRY},
      {.ahead = 2, .squash = .92f, .arms = -.6f, .wings = -.4f, .eyes = ANGRY},
      {}}},
    {"whip",
     {{.turn = -20, .sway = -.5f, .eyes = ANGRY},
      {.ahead = 1, .turn = 70, .tail_length = 1.2f, .eyes = ANGRY},
      {.ahead = 2, .turn = 165, .tail = -.2f, .tail_length = 1.45f, .eyes = ANGRY},
      {.ahead = 2, .turn = 230, .tail = -.2f, .tail_length = 1.45f, .eyes = ANGRY},
      {.ahead = 1, .turn = 310, .tail_length = 1.1f},
      {}}},
    {"spin",
     {{.squash = .9f, .eyes = ANGRY},
      {.ahead = 2, .up = 2, .turn = 90, .arms = .4f, .eyes = ANGRY},
      {.ahead = 4, .up = 3, .turn = 180, .arms = .4f, .eyes = ANGRY},
      {.ahead = 4, .up = 2, .turn = 270, .arms = .4f, .eyes = ANGRY},
      {.ahead = 2, .squash = .94f, .turn = 360, .eyes = ANGRY},
      {}}},
    {"wing",
     {{.up = 1, .bow = -6, .wings = .7f, .eyes = ANGRY},
      {.up = 3, .bow = -10, .wings = 1, .mouth = .5f, .eyes = ANGRY},
      {.ahead = 3, .up = 2, .bow = 12, .arms = -.5f, .wings = -.4f, .mouth = .7f, .eyes = ANGRY},
      {.ahead = 4, .bow = 12, .arms = -1, .wings = -1, .eyes = ANGRY},
      {.ahead = 2, .wings = -.3f, .eyes = ANGRY},
      {}}},
    {"sting",
     {{.ahead = -1, .squash = .95f, .tail = .4f, .eyes = ANGRY},
      {.squash = .92f, .arms = .4f, .tail = .8f, .eyes = ANGRY},
      {.ahead = 3, .bow = 8, .arms = .4f, .tail = 1.6f, .tail_length = 1.2f, .eyes = ANGRY},
      {.ahead = 3, .bow = 10, .tail = 1.8f, .tail_length = 1.25f, .eyes = ANGRY},
      {.ahead = 1, .tail = .7f, .eyes = ANGRY},
      {}}},
    {"peck",
     {{.ahead = -1, .bow = -8, .head_ahead = -1, .wings = .3f, .eyes = ANGRY},
      {.ahead = 3,
       .bow = 16,
       .head_down = 1,
       .head_ahead = 2,
       .head_bow = 14,
       .wings = .3f,
       .eyes = ANGRY},
      {.ahead = 1, .bow = -4, .mouth = .5f, .eyes = ANGRY},
      {.ahead = 4,
       .bow = 18,
       .head_down = 1,
       .head_ahead = 2,
       .head_bow = 14,
       .wings = .4f,
       .eyes = ANGRY},
      {.ahead = 2, .bow = 2, .eyes = ANGRY},
      {}}},
    {"pounce",
     {{.ahead = -1, .squash = .86f, .head_down = 1, .eyes = ANGRY},
      {.ahead = 2, .up = 5, .squash = 1.06f, .bow = -12, .arms = .6f, .tail = .4f, .eyes = ANGRY},
      {.ahead = 5, .up = 6, .bow = 6, .arms = .4f, .reach = .8f, .mouth = .8f, .eyes = ANGRY},
      {.ahead = 6,
       .squash = .84f,
       .bow = 6,
       .arms = -.4f,
       .reach = .4f,
       .mouth = .3f,
       .eyes = ANGRY},
      {.ahead = 3, .squash = .95f},
      {}}},
};

// Indexed by look.shot, separately from the attacks, so a name may occur in both lists. The five
// poses match the five ticks of Shoot, and the last is again the rest pose.
const std::vector<Deed> SHOTS = {
    {"mouth",
     {{.ahead = -1, .squash = .96f, .bow = -5, .head_bow = -12, .eyes = SHUT},
      {.ahead = -1, .squash = 1.03f, .head_bow = -16, .mouth = .4f, .eyes = ANGRY},
      {.ahead = 2, .bow = 4, .head_ahead = 1.5f, .head_bow = 6, .mouth = 1, .eyes = ANGRY},
      {.ahead = 1, .head_ahead = 1, .mouth = 1, .eyes = ANGRY},
      {}}},
    {"tail",
     {{.squash = .94f, .tail = .5f, .eyes = ANGRY},
      {.bow = 8, .head_down = 1, .tail = 1.0f, .eyes = ANGRY},
      {.ahead = 1, .bow = 12, .head_down = 1, .tail = 1.7f, .tail_length = 1.15f, .eyes = ANGRY},
      {.ahead = 1, .bow = 6, .tail = 1.3f, .eyes = ANGRY},
      {}}},
    {"wing",
     {{.up = 1, .wings = .6f, .eyes = ANGRY},
      {.up = 2, .bow = -8, .arms = .6f, .wings = 1, .eyes = ANGRY},
      {.ahead = 2, .bow = 8, .arms = -.5f, .reach = .6f, .wings = -.8f, .eyes = ANGRY},
      {.ahead = 1, .bow = 4, .wings = -.5f, .eyes = ANGRY},
      {}}},
    {"arm",
     {{.ahead = -1, .bow = -4, .turn = -12, .arms = .4f, .eyes = ANGRY},
      {.ahead = -1, .bow = -8, .turn = -18, .arms = .9f, .eyes = ANGRY},
      {.ahead = 2, .bow = 6, .turn = 12, .arms = .3f, .reach = 1, .mouth = .5f, .eyes = ANGRY},
      {.ahead = 1, .turn = 6, .arms = .1f, .reach = .8f, .eyes = ANGRY},
      {}}},
};

namespace {

// Wings alone are not enough: with a hover of 0 they keep the gentler motion in idle and walk.
bool flutters(const Look& look) {
  return look[WING] && look[HOVER] > 0;
}

Pose idle(const Look& look, int frame) {
  // Both tables need one entry for each of the four idle frames. Breath peaks in frame 2, where
  // wings that do not flutter rise to 1 * .35 = .35.
  constexpr float BREATH[] = {0, .5f, 1, .5f}, BEAT[] = {.1f, .6f, .2f, -.4f};
  float breath = BREATH[frame];
  Pose pose;
  // The head sinks first, the body follows; both rise in the same order.
  pose.head_down = frame == 1 || frame == 2 ? 1.0f : 0.0f;
  pose.squash = frame >= 2 ? .965f : 1.0f;
  pose.wings = flutters(look) ? BEAT[frame] : breath * .35f;
  pose.sway = breath * .5f;
  pose.arms = -breath * .12f;
  return pose;
}

Pose walk(const Look& look, int frame) {
  constexpr float BEAT[] = {.7f, .1f, -.5f};
  // Runs from 0 to 5/6 and stops short of 1, which is the same phase as 0 and would show one pose
  // twice in a loop.
  float round = float(frame) / 6;
  Pose pose;
  pose.stride = round;
  // Lifts the body in frames 1 and 4, once for each half of the cycle.
  pose.up = frame % 3 == 1 ? 1.0f : 0.0f;
  pose.sway = std::sin(round * TAU);
  // Fluttering wings go through their three beats twice per cycle; others swing once, up to about
  // .43 in frames 1 and 2.
  pose.wings = flutters(look) ? BEAT[frame % 3] : std::sin(round * TAU) * .5f;
  return pose;
}

// Trembles between two bodies: odd frames are flatter, a pixel ahead and outlined in the accent
// colour. The eyes change halfway, at frame 2.
Pose charge(int frame) {
  Pose pose;
  pose.squash = frame % 2 ? .90f : .93f;
  pose.ahead = frame % 2 ? 1.0f : 0.0f;
  pose.head_down = 1;
  pose.arms = .25f;
  pose.wings = .4f;
  pose.tail = .2f;
  pose.eyes = frame < 2 ? SHUT : ANGRY;
  pose.flash = frame % 2 == 1;
  return pose;
}

Pose hurt(int frame) {
  // Negative values push the creature back. The last frame still leaves it one pixel behind its
  // place.
  constexpr float BACK[] = {-3, -3, -2, -1};
  Pose pose;
  pose.ahead = BACK[frame];
  pose.bow = frame < 2 ? -10.0f : -4.0f;
  pose.squash = frame == 0 ? .92f : 1.0f;
  pose.arms = .4f;
  pose.wings = .5f;
  pose.eyes = frame < 3 ? PAINED : SHUT;
  // Frame 0 lasts 3 ticks, so the white shows for 1/20 s.
  pose.white = frame == 0;
  return pose;
}

// Small ones that can topple roll onto their side; the others sink.
Pose faint(const Look& look, int frame) {
  // Share of the collapse reached in each frame. The last two are equal, so the body already lies
  // still during the long final frame; at 0 only the eyes differ from rest.
  constexpr float SINK[] = {0, .15f, .4f, .7f, 1, 1};
  constexpr float HEAVY_ARMS = 6;
  bool rolls = look.plan->topples && look.stage < 3 && look[SPRAWL] == 0 && look[LEAN] > -20 &&
               !look[WING] && look[ARM] < HEAVY_ARMS;
  float sink = SINK[frame];
  Pose pose;
  pose.eyes = frame == 0 ? PAINED : FAINTED;
  // Set whether it rolls or sinks, because toppled in parts.cpp tips hard things by 40 degrees
  // times this: 16 degrees in frame 2.
  pose.fall = sink;
  pose.head_down = 3 * sink;
  pose.head_bow = 16 * sink;
  pose.wings = -sink;
  pose.arms = -.5f * sink;
  pose.tail = -.3f * sink;
  if (rolls) {
    // In frame 2 sink is .4, which gives a roll of 28.8 degrees and a squash of .968; a creature
    // that sinks is already down to .848.
    pose.roll = 72 * sink;
    pose.squash = 1 - .08f * sink;
  } else {
    pose.squash = 1 - .38f * sink;
  }
  return pose;
}

// look.attack and look.shot must be valid indices of their tables. Poses come back by value, so
// pose_of can change one without touching the tables.
Pose posed(const Look& look, ClipId clip, int frame) {
  switch (clip) {
    case WALK:
      return walk(look, frame);
    case ATTACK:
      return ATTACKS[size_t(look.attack)].poses[size_t(frame)];
    case SHOOT:
      return SHOTS[size_t(look.shot)].poses[size_t(frame)];
    case CHARGE:
      return charge(frame);
    case HURT:
      return hurt(frame);
    case FAINT:
      return faint(look, frame);
    default:
      return idle(look, frame);
  }
}

}  // namespace

float swing_of(const Look& look) {
  // A leg of 4 gives 3.4 pixels. The lower limit holds for legs below 1.8, the upper one for legs
  // above 6.4.
  return std::clamp(1.4f + .5f * look[LEG], 2.3f, 4.6f);
}

Pose pose_of(const Look& look, ClipId clip, int frame) {
  Pose pose = posed(look, clip, frame);
  // Set here so that poses from the tables get it too. grow mirrors flames in odd frames and
  // lengthens them when the frame is 1 or 4.
  pose.flicker = frame;
  return pose;
}

std::vector<int> ticks_of(const Look& look, ClipId clip) {
  // Needs four entries, as idle has four poses. One cycle takes 26 ticks instead of 68, so the
  // wings beat more than twice as fast.
  if (clip == IDLE && flutters(look)) return {7, 6, 7, 6};
  return CLIPS[clip].ticks;
}
