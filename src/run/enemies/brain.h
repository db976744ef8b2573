#pragma once

// What wild creatures do in each frame: walk, stand off, aim, jump, shoot, and hurt by touch.

struct Enemy;
struct Run;

void update_enemies(Run& run, float dt);

// Over everyone's head onto the player's present place, which is marked.
struct Landing {
  float radius = 50, crouches = 0.45f, flies = 0.6f;
  float damage = 1.2f;  // of its own
};
void jump_at_player(Run& run, Enemy& enemy, const Landing& landing);
