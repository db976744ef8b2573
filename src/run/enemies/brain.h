#pragma once

// What wild creatures do in each frame: walk, stand off, aim, jump, shoot, and hurt by touch.

struct Enemy;
struct Run;

// It can't go on with what it has begun, nor does the mark on the ground that warns of it: it is
// held, or after others. Whoever is in the air comes down.
bool is_held_up(const Enemy& enemy);
void update_enemies(Run& run, float dt);

// Over everyone's head onto the player's present place, which is marked.
struct Landing {
  float radius = 50, crouches = 0.45f, flies = 0.6f;
  float damage = 1.2f;  // of its own
};
void jump_at_player(Run& run, Enemy& enemy, const Landing& landing);
