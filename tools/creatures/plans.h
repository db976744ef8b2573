#pragma once

// The body plans. Each draws its body into the relief, sets the positions of trunk and skull, and
// draws the face; ears, horns, wings and the like are added automatically. A new plan is a function
// here, a file plan_NAME.cpp and a row in builds.cpp.

#include "creatures/coat.h"
#include "creatures/face.h"
#include "creatures/figure.h"
#include "creatures/head.h"
#include "creatures/outlines.h"
#include "creatures/parts.h"

void shape_quad(Figure& f);
void shape_biped(Figure& f);
void shape_bird(Figure& f);
void shape_cobra(Figure& f);
void shape_blob(Figure& f);
void shape_beetle(Figure& f);
void shape_crab(Figure& f);
void shape_fish(Figure& f);
void shape_ray(Figure& f);
void shape_ghost(Figure& f);
void shape_golem(Figure& f);
void shape_totem(Figure& f);
void shape_plant(Figure& f);
void shape_jelly(Figure& f);
void shape_snail(Figure& f);
void shape_worm(Figure& f);
void shape_frog(Figure& f);
void shape_flyer(Figure& f);
void shape_orb(Figure& f);
void shape_seal(Figure& f);
void shape_mantis(Figure& f);
void shape_maw(Figure& f);
void shape_raptor(Figure& f);
void shape_weasel(Figure& f);
void shape_centaur(Figure& f);
void shape_naga(Figure& f);
void shape_stilt(Figure& f);
void shape_shag(Figure& f);
void shape_tree(Figure& f);
void shape_roller(Figure& f);

// A leg from the body to a foot on the ground. `beat` is its phase in the walk cycle, 0 to 1.
struct Leg {
  Vec3 hip;   // relative to the body
  Vec3 foot;  // relative to the point on the ground below the creature
  float beat = 0;
  float r = 1.8f;
  float knee = 0;  // how far the knee bends outwards, in pixels
  bool paw = true;
};
// Makes a ball broader at one end, by the creature's `taper`.
BallForm tapered(const Look& look, BallForm form);
// Draws the trunk, which may be hunched, and broader at the chest or at the rump.
void press_trunk(Figure& f, const Stuff& skin, BallForm form = {2.12f});
// Draws an arm from the shoulder to the hand. The pose can raise it or stretch it forward.
void make_arm(Figure& f, float side, float r);
void make_leg(Figure& f, const Frame& body, const Leg& leg, Stuff stuff);
void make_four_legs(Figure& f, float behind);
// Draws the head of creatures with a level body, on a neck if it has one. `body` and `half` are the
// part that it is attached to.
void carry_head(Figure& f, const Frame& body, Vec3 half, float behind);
// The position of a foot in this pose: it steps, or trails behind while the creature is in the air.
Vec3 foot_of(const Figure& f, const Leg& leg);
// The height of the hops of creatures without legs, as a share of the maximum.
float hop_of(const Figure& f);
// For creatures whose trunk is also their head: a ball with a face on it.
void face_body(Figure& f, const Frame& frame, Vec3 half, const Spot& spot, uint8_t group);
// From behind, the rump of four-legged creatures would hide half of a smaller head. Lowers the view
// to prevent that, and returns by how much (Figure::behind).
float look_along_back(Figure& f);
uint8_t foot_colour(const Look& look, uint8_t otherwise);
