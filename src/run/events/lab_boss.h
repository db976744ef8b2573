#pragma once

// The boss of the laboratories: Kaltros, an experiment in the last one. It attacks with circling
// orbs, flying blades, aimed strikes ahead of the player, and a pull.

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
    float delay = 0;  // seconds before it flies: an orb circles, a blade shows its path
    float angle = 0;  // of the orb around the boss
    bool struck = false;
  };

  enum Stage : uint8_t { asleep, fighting, over } stage = asleep;
  float left = 0;  // seconds of this stage
  Handle<Enemy> body = {};
  Vec2 at = {};  // its last position
  std::vector<Bolt> bolts = {};
  int attacks = 0;  // made so far
  float attacks_in = 0;
  float pull_t = 0;  // seconds for which it still pulls the player
  bool shielded = false;
  bool won_in_doorway = false;  // and the player still stands there
};

void begin_chamber(Run& run);
void update_chamber(Run& run, float dt);
void draw_chamber(Canvas& canvas, const Run& run);
bool is_chamber_over(const Run& run);  // the boss was beaten or has vanished
