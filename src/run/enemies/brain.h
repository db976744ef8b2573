#pragma once

// Enemy AI: walking, keeping a distance, aiming, jumping, shooting and contact damage.

struct Enemy;
struct Run;

// True while it can't continue its attack, because it is stunned or attacks other enemies; its
// warnings on the ground pause too. A jump always finishes.
bool is_held_up(const Enemy& enemy);
void update_enemies(Run& run, float dt);

// Jumps to the player's present position, which is marked as a warning.
struct Landing {
  float radius = 50, crouches = 0.45f, flies = 0.6f;
  float damage = 1.2f;  // factor on its damage
};
void jump_at_player(Run& run, Enemy& enemy, const Landing& landing);
