#pragma once

// Kaltros, the experiment that sleeps in the last laboratory. It circles itself with orbs, sends
// blades across the room, strikes where the player is about to be, and draws it near.

#include <vector>

#include "engine/canvas.h"
#include "engine/pool.h"

struct Enemy;
struct Run;

struct LabBoss {
  struct Bolt {
    bool blade = false;  // else an orb
    Vec2 at = {}, velocity = {};
    float damage = 0, radius = 0;
    float left = 0;   // seconds
    float waits = 0;  // seconds before it flies: an orb circles, a blade shows its way
    float angle = 0;  // of the orb around the boss
    bool struck = false;
  };

  enum Stage : uint8_t { sleeps, fights, over } stage = sleeps;
  float left = 0;  // seconds of this stage
  Handle<Enemy> body = {};
  Vec2 at = {};  // where it was last
  std::vector<Bolt> bolts = {};
  int attacks = 0;  // that it has made
  float next = 0;   // seconds to the next one
  float pulls = 0;  // seconds
  bool shielded = false;
};

void begin_chamber(Run& run);
void update_chamber(Run& run, float dt);
void draw_chamber(Canvas& canvas, const Run& run);
bool is_chamber_over(const Run& run);  // it was beaten, or has vanished
