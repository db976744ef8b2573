#pragma once

// Collision with the terrain: what stops, slows and burns whatever walks, flies or is shot, on the
// endless map and inside alike.

#include "stage/creature.h"
#include "stage/palette.h"

struct Enemy;
struct Run;

constexpr float BODY_SHARE = 0.55f;  // share of the player's radius that counts for collision
Vec2 walk(const Run& run, Vec2 from, Vec2 by, float radius);  // the new position after collision
// The same for flying: over obstacles and water, but not out of a room or arena.
Vec2 fly(const Run& run, Vec2 from, Vec2 by, float radius);
Vec2 free_spot(Run& run, Vec2 near, float radius);    // never in a wall
bool blocked(const Run& run, Vec2 at, float radius);  // also by lava
// Rocks and walls stop shots; trees don't.
bool wall_between(const Run& run, Vec2 from, Vec2 to);
Liquid liquid_at(const Run& run, Vec2 at);

// Applies the damage of the terrain under a body, and returns its speed factor.
float apply_terrain(Run& run, float dt);  // the player
float apply_terrain(Run& run, Enemy& enemy, float dt);

void draw_terrain(Canvas& canvas, const Run& run, const Rect& seen);
// Draws a creature in its surroundings: sunk into water or hovering, with its feet in the grass.
// With `over_all` it is drawn over all others, and translucent trees in front of it.
void draw_standing(Canvas& canvas, const Run& run, Creature body, bool over_all = false);
