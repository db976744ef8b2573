#pragma once

// How much of what only looks good is shown: as the player's settings and the device allow.

int performance_level();  // 0 all, 1 saving, 2 least
float particle_density();
