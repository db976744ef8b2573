#pragma once

// The camera of a run: it follows the player, at the zoom of the settings, shakes, and can pan to
// something worth seeing.

#include "engine/event.h"
#include "stage/camera.h"

struct Run;

struct FollowCamera {
  float cam_zoom = 1.65f;  // from the settings
  float shake = 0;         // units
  Vec2 shaken;             // its present offset

  Vec2 sight;          // what it looks at in place of the player …
  float sight_t = 0;   // … for so many seconds
  float turned = 0;    // how far it has panned: 0 to 1
  bool leans = false;  // pans only as far as the player stays in view
  float most = 0;      // the highest zoom when it has panned; 0 for any
};

void apply_fov(Run& run);                           // takes over the zoom setting
bool take_zoom(Run& run, const Event& event);       // zooms by mouse wheel and keys, on desktops
void shake(Run& run, float strength);               // in units; the strongest shake wins
void look_at(Run& run, Vec2 sight, float seconds);  // pans there for a while
void lean_to(Run& run, Vec2 sight, float seconds);  // the same, but keeps the player in view
// Zooms out until the player and this part of the world are both visible between the panels.
void show_with_player(Run& run, const Rect& other, float seconds);
void look_back(Run& run);  // resets it at once, without a shake
void update_camera(Run& run, float dt);

Camera camera_for(const Run& run, const Canvas& canvas);
// Rounds a world position to whole device pixels, so that what is drawn there doesn't jitter
// against the ground.
Vec2 on_pixels(const Run& run, const Canvas& canvas, Vec2 at);
Vec2 on_screen(const Run& run, Vec2 at);  // units
Rect in_sight(const Run& run);            // the visible part of the world
