#pragma once

// Animation: each clip is a list of poses, which all body plans share.

#include <span>
#include <vector>

#include "creatures/look.h"
#include "engine/maths.h"

enum Eyes : uint8_t { OPEN, SHUT, ANGRY, PAINED, FAINTED };

// Lengths in pixels, angles in degrees, the rest from 0 (at rest) to 1.
struct Pose {
  float ahead = 0, up = 0;
  float squash = 1;  // of the height; the width grows when the body gets flatter
  float bow = 0, roll = 0, turn = 0;
  float head_down = 0, head_ahead = 0, head_bow = 0;
  float stride = -1;  // phase of the walk cycle, 0 to 1; negative while it stands
  float arms = 0;     // 1 raised, -1 after a blow
  float reach = 0;    // how far the arms are stretched forward
  float wings = 0;    // 1 up, -1 down
  float tail = 0;     // 1 over the back, sideways by `sway`
  float sway = 0;
  float tail_length = 1;
  float mouth = 0;  // open
  float fall = 0;   // how far a floating creature has sunk to the ground
  Eyes eyes = OPEN;
  bool white = false;  // it was just hit: nearly white
  bool flash = false;  // the outline has the accent colour
  int flicker = 0;     // the current shape of flames

  // Swings from -1 to 1 and back in a walk cycle.
  float swing() const { return stride >= 0 ? std::sin(TAU * stride) : 0; }
};

struct Clip {
  const char* name;
  std::vector<int> ticks;  // how long each frame lasts, in 1/60 s
  int frames() const { return int(ticks.size()); }
};
extern const std::vector<Clip> CLIPS;
enum ClipId { IDLE, WALK, ATTACK, SHOOT, CHARGE, HURT, FAINT, CLIP_COUNT };

// A way to attack or shoot. An attack has six poses, a shot five.
struct Deed {
  const char* name;
  std::vector<Pose> poses;
};
extern const std::vector<Deed> ATTACKS, SHOTS;

// How far a foot swings ahead of its place and behind it, in pixels: long legs take long steps.
float swing_of(const Look& look);
Pose pose_of(const Look& look, ClipId clip, int frame);
// The duration of each frame: that of the clip, but faster at rest for creatures that have to beat
// their wings to stay in the air.
std::vector<int> ticks_of(const Look& look, ClipId clip);
