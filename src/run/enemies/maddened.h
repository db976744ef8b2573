#pragma once

// Charmed and confused enemies attack their own kind.

struct Enemy;
struct Run;

void attack_neighbours(Run& run, Enemy& enemy, float speed, float dt);
