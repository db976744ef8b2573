#pragma once

// The judgment fight: Quorath follows the player with three attacks, each of which takes a share of
// the player's health. Legendary creatures join it.

class Canvas;
struct Enemy;
struct Run;
struct Vec2;

constexpr double JUDGE_HEALTH = 5e6;
constexpr double ARENA_TILES = 24;
constexpr int JUDGE_FACING = 1;  // on its arrival: from the side one sees that it has four legs

void begin_judged_fight(Run& run);
void update_judged_fight(Run& run, float dt);
// Called when Quorath or one of the legends is beaten.
void judged_falls(Run& run, const Enemy& boss);
void draw_judge_wheel(Canvas& canvas, const Run& run);  // behind it
void show_waves(Run& run, Vec2 at);                     // shock waves where it landed or fell
