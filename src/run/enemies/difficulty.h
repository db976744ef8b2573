#pragma once

// Adaptive difficulty: enemies follow the strength of the player's creature and moves, and how much
// damage the player takes. The experience needed for a level grows along.

struct Run;

struct Difficulty {
  float factor = 1;    // factor on the enemies' strength and number
  float learned = 0;   // the part that follows from damage taken
  double taken = 0;    // damage since the last update
  float look_in = 45;  // seconds
  double lost = 0;     // health the player has lost so far
};

bool is_adaptive(const Run& run);  // if the mode allows it and the setting is on
void update_difficulty(Run& run, float dt);
float adaptation(const Run& run);  // 1 where it does not apply
float adaptation_target(const Run& run);

int level_xp(const Run& run, int level);            // experience needed for the next level
float adapted_level_xp(const Run& run, int level);  // … with adaptive difficulty
