#pragma once

// One creature in one pose and direction. A body plan (plan_*.cpp) draws the body into the relief
// and sets the positions of trunk and skull, to which parts such as horns and wings are attached.

#include <vector>

#include "creatures/look.h"
#include "creatures/motion.h"
#include "creatures/relief.h"

// Pixels of the same group form one mass: lines are only drawn where different groups meet.
enum Group : uint8_t {
  BODY = 1,
  HEAD,
  FAR_LEGS,
  LIMB,
  LIMB_2,
  LIMB_3,
  LIMB_4,
  EAR,
  HORN_GROUP,
  CREST_GROUP,
  BACK_GROUP,
  TAIL_GROUP,
  COLLAR_GROUP,
  WING_GROUP,
  WING_FAR,
  SHELL_GROUP,
  MUZZLE,
  SECOND_HEAD,
  THIRD_HEAD,
  EXTRA  // the first of the numbers that a body plan can use for pieces of its own
};
// Worn on the head, where it could hide the face.
constexpr bool is_headwear(uint8_t group) {
  return group == EAR || group == HORN_GROUP || group == CREST_GROUP;
}

// A hand-drawn pixel, such as one of an eye. Its position is relative to the feet. It is visible
// where its group `on` is in front, or covered only by a part that must not hide a face.
struct Inked {
  int x, y;
  uint8_t colour;
  Tone tone;
  uint8_t on;
};

struct Skull {
  Frame frame;
  Vec3 half;
  Spot spot;
  uint8_t group = HEAD;
  Vec3 snout, snout_half;  // where tusks and nose horns are attached
};

// A skull without a snout of its own.
inline Skull plain_skull(const Frame& frame, Vec3 half, Spot spot, uint8_t group) {
  return {frame,
          half,
          spot,
          group,
          {0, half.y * .85f, -half.z * .3f},
          {half.x * .5f, half.y * .2f, half.z * .3f}};
}

struct Trunk {
  Frame frame;  // at its centre
  Vec3 half;
  bool upright = false;  // as of a biped: its back faces backwards, not up
  uint8_t group = BODY;
  float collar = .46f;  // position of a collar: 0 is the centre of the trunk, 1 the head
};

// The greatest angles between a face and the viewer, in degrees, at which it can still …
constexpr float HEAD_ON = 18;      // … look straight at the viewer
constexpr float HALF_TURNED = 56;  // … show both cheeks
constexpr float TWO_EYED = 80;     // … show both eyes
constexpr float FACE_SEEN = 118;   // … be seen at all

struct Figure {
  const Look& look;
  const Pose& pose;
  Relief& relief;
  bool mirrored = false;  // painted with light from the other side, then flipped
  float facing = 0;       // degrees: 0 to the viewer, 90 to the right, 180 away
  Frame root;
  Skull skull;
  Trunk trunk;
  std::vector<Inked> inked;

  // How far it is turned away from the viewer, 0 to 180 degrees, and to which side of the screen.
  float away() const { return std::abs(facing); }
  float toward() const { return facing < 0 ? -1.0f : 1.0f; }
  bool from_behind() const { return away() > 110; }
  // How much of its back is visible: 0 from the front up to a profile, 1 from behind.
  float behind() const { return std::clamp((away() - 95) / 40, 0.0f, 1.0f); }
  bool in_profile() const { return away() > 60 && away() < 120; }
  // True for the limb on the far side in profile, which the body covers.
  bool is_far(float side) const { return in_profile() && side * facing > 0; }

  // The same frame, moved onto whole pixels, so that what is attached to it never shimmers.
  Frame snapped(Frame frame) const;
  // The frame at this place in the body, bent and squashed by the pose.
  Frame body_at(Vec3 at) const;

  Stuff stuff(Role colour, uint8_t group) const;
  Stuff skin(uint8_t group) const;  // the main colour, with its marks
};

// Directions 0 to 7 as in the sheets. Draws the whole creature into the relief.
void shape_figure(Figure& figure, int direction);

// Converts a colour as rows choose it, 0 (main) to 3 (horn), to a role in the relief.
inline Role role(int colour) {
  return Role(MAIN + colour);
}
// The same for choices in which 0 means the usual colour.
inline Role role_or(int colour, Role usual) {
  return colour ? role(colour) : usual;
}
