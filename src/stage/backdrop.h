#pragma once

// The animated background of the menus: a sunny landscape that scrolls by, changes into the next
// biome from time to time, and has wild creatures living in it. A screen can stop it at a clearing
// and stage a scene there.

#include "engine/window.h"
#include "stage/camera.h"
#include "stage/wanderers.h"

class Backdrop {
 public:
  Backdrop(uint64_t seed, bool halloween);

  // Paints a part of its first picture while something else is shown; true when it is complete.
  // With the view passed in, it can run on another thread.
  bool paint_some(const View& window);
  void step(float dt);
  // Fills the canvas. `sunny` adds the sunlight of the main page.
  void draw(Canvas& canvas, bool sunny = false) const;

  void set_halloween(bool on);  // night, graves, and ghosts only

  // ---- A scene. Its places are units from the middle of the screen.

  // Scrolls to a clearing and stays there. Wild creatures keep out of its middle.
  void open_scene(Vec2 free_middle);
  void close_scene();
  bool is_at_scene() const;  // it has arrived
  void call(const Species& species, Vec2 to) { wanderers_.call(species, place(to)); }
  void send_away(const Species& species) { wanderers_.send_away(species); }
  // Hops out of the grass behind the middle.
  void step_out(const Species& species);
  // Draws the middle of the scene again, enlarged: `pixel` units for each pixel of the ground.
  void draw_close(Canvas& canvas, const Rect& r, float pixel) const;

  const Wanderers& wanderers() const { return wanderers_; }
  const World& world() const { return world_; }
  Vec2 centre() const { return camera_.at; }  // of what is seen

 private:
  Rect seen(const View& window) const;
  Vec2 place(Vec2 units) const;
  void fit(const View& window);
  void draw_view(Canvas& canvas, const Camera& camera, bool sunny) const;
  float calmness(Vec2 at, float best) const;
  Vec2 find_clearing() const;
  void mow_scene();
  void invite();

  World world_;
  Wanderers wanderers_;
  Camera camera_;
  float time_ = 0;  // paused during a scene
  bool in_scene_ = false;
  Vec2 scene_;  // its middle
};
