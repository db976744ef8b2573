#pragma once

// From where the run is seen: it follows the player, nearer or farther as the player likes it, is
// shaken by what is mighty, and can turn to what is worth a look.

#include "engine/event.h"
#include "stage/camera.h"

struct Run;

struct FollowCamera {
  float cam_zoom = 1.65f;  // as the player likes it
  float shake = 0;         // units
  Vec2 shaken;             // by so much just now

  Vec2 sight;          // what it looks at in place of the player …
  float sight_t = 0;   // … for so many seconds
  float turned = 0;    // to there: 0 to 1
  bool leans = false;  // `sight` is seen from the player, who stays in the picture
};

void apply_fov(Run& run);                           // the setting of the zoom
bool take_zoom(Run& run, const Event& event);       // by wheel and keys, on desktops
void shake(Run& run, float strength);               // units; the strongest one holds
void look_at(Run& run, Vec2 sight, float seconds);  // and then it comes back
void lean_to(Run& run, Vec2 sight, float seconds);  // as far as the player is still seen well
void look_back(Run& run);                           // at once, and still
void update_camera(Run& run, float dt);

Camera camera_for(const Run& run, const Canvas& canvas);
// The nearest point of the world that is a whole device pixel. Who is drawn there stands as still
// as the ground does.
Vec2 on_pixels(const Run& run, const Canvas& canvas, Vec2 at);
Vec2 on_screen(const Run& run, Vec2 at);  // units
Rect in_sight(const Run& run);            // what of the world the player sees
