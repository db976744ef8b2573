#pragma once

// Enemy AI: walking, keeping a distance, aiming, jumping, shooting and contact damage.

struct Enemy;
struct Run;

// True while it can't continue its attack, because it is stunned or attacks other enemies; its
// warnings on the ground pause too. A jump always finishes.
bool is_held_up(const Enemy& enemy);
void update_enemies(Run& run, float dt);

struct Landing {
  float radius = 50, crouch_seconds = 0.45f, flight_seconds = 0.6f;
  float damage_factor = 1.2f;
};
// Jumps to the player's present position, which is marked as a warning.
void jump_at_player(Run& run, Enemy& enemy, const Landing& landing);
