#pragma once

// The fight before the judgment: Quorath follows the player and strikes with three attacks, each
// of which takes a share of its health. Legends join it.

class Canvas;
struct Enemy;
struct Run;
struct Vec2;

constexpr double JUDGE_HEALTH = 5e6;
constexpr double ARENA_TILES = 24;

void begin_judged_fight(Run& run);
void update_judged_fight(Run& run, float dt);
void judged_falls(Run& run, const Enemy& boss);         // Quorath, or one of the legends
void draw_judge_wheel(Canvas& canvas, const Run& run);  // behind it
void show_waves(Run& run, Vec2 at);  // rings that run from where it landed, or fell
