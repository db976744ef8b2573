#pragma once

// Collision with the land: what stops, slows and burns whatever walks, flies or is shot, on the open
// land and inside alike.

#include "stage/creature.h"
#include "stage/palette.h"

struct Enemy;
struct Run;

constexpr float BODY_SHARE = 0.55f;  // of its radius, with which the player runs into things
Vec2 walk(const Run& run, Vec2 from, Vec2 by, float radius);  // where a body ends up
// Over all that stands or flows, but out of no room or arena.
Vec2 fly(const Run& run, Vec2 from, Vec2 by, float radius);
Vec2 free_spot(Run& run, Vec2 near, float radius);    // never in a wall
bool blocked(const Run& run, Vec2 at, float radius);  // also by lava
// Rocks and walls stop shots; trees don't.
bool wall_between(const Run& run, Vec2 from, Vec2 to);
Liquid liquid_at(const Run& run, Vec2 at);

// How much slower or quicker the player walks where it stands. It may hurt.
float player_terrain(Run& run, float dt);
float enemy_terrain(Run& run, Enemy& enemy, float dt);

void draw_terrain(Canvas& canvas, const Run& run, const Rect& seen);
// A creature as it stands there: in the water or on its wings, its feet in the grass. One that is
// drawn over all others can still be behind trees, and shines through them.
void draw_standing(Canvas& canvas, const Run& run, Creature body, bool over_all = false);
