#pragma once

// One creature in one pose and direction. A body plan (plan_*.cpp) draws the body into the relief
// and sets the positions of trunk and skull, to which parts such as horns and wings are attached.

#include <vector>

#include "creatures/look.h"
#include "creatures/motion.h"
#include "creatures/relief.h"

// Groups in the relief: a group is one mass without lines in it.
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
  EXTRA  // EXTRA and up: free
};

// A hand-drawn pixel on top of everything, counted from the foot, shown where `on` is the nearest
// group or a part that must not hide a face.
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
  Vec3 snout, snout_half;  // where horns of the nose and tusks grow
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
  Frame frame;  // in its middle
  Vec3 half;
  bool upright = false;  // the back looks backwards instead of up
  uint8_t group = BODY;
  float collar = .46f;  // where it lies on the way to the head
};

// How far a face may turn away, in degrees, and still
constexpr float HEAD_ON = 18;      // look straight at the viewer
constexpr float HALF_TURNED = 56;  // show both cheeks
constexpr float TWO_EYED = 80;     // show both eyes
constexpr float FACE_SEEN = 118;   // be seen at all

struct Figure {
  const Look& look;
  const Pose& pose;
  Relief& relief;
  bool mirrored = false;  // painted with a mirrored lamp and flipped afterwards
  float facing = 0;       // degrees: 0 to the viewer, 90 to the right, 180 away
  Frame root;
  Skull skull;
  Trunk trunk;
  std::vector<Inked> inked;

  // How far it has turned away, 0 to 180, and to which side of the screen.
  float away() const { return std::abs(facing); }
  float toward() const { return facing < 0 ? -1.0f : 1.0f; }
  bool from_behind() const { return away() > 110; }
  // How much of its back is seen: 0 up to a profile, 1 from half turned away on.
  float behind() const { return std::clamp((away() - 95) / 40, 0.0f, 1.0f); }
  bool in_profile() const { return away() > 60 && away() < 120; }
  // Of a left and a right limb, the one that the body hides in profile.
  bool is_far(float side) const { return in_profile() && side * facing > 0; }

  // A frame that moves in whole pixels.
  Frame snapped(Frame frame) const;
  // The body's frame at a height, bent and squashed as the pose says.
  Frame body_at(Vec3 at) const;

  Stuff stuff(int colour, uint8_t group) const;  // colour 0 main to 3 horn
  Stuff skin(uint8_t group) const;               // main colour with the marks
};

// Directions 0 to 7 as in the sheets. Draws the whole creature into the relief.
void shape_figure(Figure& figure, int direction);

// 0 to 3 as rows count them, to the relief's roles.
inline uint8_t role(int colour) {
  return uint8_t(MAIN + colour);
}
