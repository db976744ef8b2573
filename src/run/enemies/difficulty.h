#pragma once

// How hard the world is for this player: it follows how strong the creature and its moves are, and
// learns from how much they are hurt. Experience costs more along with it.

struct Run;

struct Difficulty {
  float adapt_k = 1;   // of the enemies' strength and number
  float learned = 0;   // part of it
  double taken = 0;    // damage since the last look
  float look_in = 45;  // seconds
  double lost = 0;     // by the player so far
};

bool is_adaptive(const Run& run);  // where the mode allows it, if the player likes it so
void update_difficulty(Run& run, float dt);
float adapt_k(const Run& run);  // 1 where it does not apply
float adapt_target(const Run& run);

int xp_for(const Run& run, int level);     // from this level to the next
float xp_need(const Run& run, int level);  // the same for this player
