#pragma once

// The camera of a run: it follows the player, at the zoom of the settings, shakes, and can pan to
// something worth seeing.

#include "engine/event.h"
#include "stage/camera.h"

struct Run;

struct FollowCamera {
  float zoom = 1.65f;  // from the settings
  float shake = 0;     // units
  Vec2 shake_offset;

  Vec2 target;            // what it shows in place of the player …
  float pan_t = 0;        // … for this many seconds
  float panned = 0;       // how far it has got there: 0 to 1
  bool relative = false;  // the target is an offset from the player, who stays in view
  float zoom_limit = 0;   // while it is panned; 0 for none
};

void apply_zoom_setting(Run& run);                  // takes over the zoom setting
bool take_zoom(Run& run, const Event& event);       // zooms by mouse wheel and keys, on desktops
void shake(Run& run, float strength);               // in units; the strongest shake wins
void pan_to(Run& run, Vec2 target, float seconds);  // shows it for a while
void pan_toward(Run& run, Vec2 target, float seconds);  // the same, but keeps the player in view
// Zooms out until the player and this part of the world are both visible between the panels.
void show_with_player(Run& run, const Rect& other, float seconds);
void reset_camera(Run& run);  // back to the player at once, without a shake
void update_camera(Run& run, float dt);

Camera camera_for(const Run& run, const Canvas& canvas);
// Rounds a world position to whole device pixels, so that what is drawn there doesn't jitter
// against the ground.
Vec2 on_pixels(const Run& run, const Canvas& canvas, Vec2 at);
Vec2 on_screen(const Run& run, Vec2 at);  // units
Rect in_sight(const Run& run);            // the visible part of the world
