#pragma once

// Who is charmed or confused turns against its own kind.

struct Enemy;
struct Run;

void attack_neighbours(Run& run, Enemy& enemy, float speed, float dt);
