#include "creatures/plans.h"

// Four legs, from fox to tortoise. Trunk, neck and the nearest legs are one mass.
void shape_quad(Figure& f) {
  const Look& look = f.look;
  float bw = look[BW], bl = look[BL], bh = look[BH];
  float behind = look_along_back(f);
  bw = mix(bw, std::max(bw * 1.12f, look[HD]), behind);
  // Keeps the feet on the ground when the creature rears up or bows.
  float lean = degrees(look[LEAN]), lowest = bl * std::abs(std::sin(lean)) + bh * std::cos(lean);
  Frame body = f.body_at({0, 0, std::max(look[LEG] + bh * .85f, lowest)}).bowed(lean);
  f.trunk = {body, {bw, bl, bh}};
  f.trunk.collar += .3f * behind;
  press_trunk(f, f.skin(BODY));
  make_four_legs(f, behind);
  carry_head(f, body, f.trunk.half, behind);
}
