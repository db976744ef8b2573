#pragma once

// Adaptive difficulty: enemies follow the strength of the player's creature and moves, and how much
// damage the player takes. The experience needed for a level grows along.

struct Run;

struct Difficulty {
  float factor = 1;          // factor on the enemies' strength and number
  float learned = 0;         // the part that follows from damage taken
  double recent_damage = 0;  // taken since it last learned
  float learn_t = 45;        // seconds until it learns again
  double health_lost = 0;    // by the player, in the whole run
};

bool is_adaptive(const Run& run);  // if the mode allows it and the setting is on
void update_difficulty(Run& run, float dt);
float adaptation(const Run& run);  // 1 where it does not apply
float adaptation_target(const Run& run);

int level_xp(const Run& run, int level);            // experience needed for the next level
float adapted_level_xp(const Run& run, int level);  // … with adaptive difficulty
