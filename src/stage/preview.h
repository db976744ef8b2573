#pragma once

// Creature previews for menus: animated ones, and still ones for cards and lists of hundreds.

#include "engine/ui/control.h"
#include "stage/creature.h"

// ---- First frames: it stands and looks at us. All lie in one picture, so that they are there at
// once and cost next to nothing.

struct FirstFrameLook {
  bool shiny = false;  // in its other colours, where it has them
  Colour tint = {};    // SILHOUETTE shows only its shape
  bool shadow = true;
};
constexpr Colour SILHOUETTE{0, 0, 0, 0.9f};

// `scale` is units per pixel: whole numbers keep pixels square.
void draw_first_frame(Canvas& canvas, const Species& species, Vec2 foot, float scale,
                      const FirstFrameLook& look = {});
// The largest whole scale up to `most` at which it fits.
float first_frame_scale(const Species& species, Vec2 room, float most);

// ---- A living one. It moves while it is in view.

//   Preview& shown = preview(panel, species, {.shiny = true, .scale = 6});
//   keep_doing(shown.creature(), Clip::walk);
//   shown.creature().facing = 1;
struct PreviewLook {
  bool shiny = false;
  bool silhouette = false;
  float scale = 5;          // units for each of its pixels, at most; fewer in a small place
  float feet = 0.84f;       // share of the height at which it stands
  float fills = 0.92f;      // share of its place that its frame may take
  bool whole_steps = true;  // its pixels stay square
};

class Preview : public Control {
 public:
  void set(const Species& species, const PreviewLook& look);
  Creature& creature() { return creature_; }  // to set its clip and direction
  void step(float dt) override;

 protected:
  void paint(Canvas& canvas, const ControlState& state) const override;

 private:
  Creature creature_;
  PreviewLook look_;
};
Preview& preview(Control& in, const Species& species, const PreviewLook& look = {});
