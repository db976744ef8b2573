#pragma once

// Starts, updates and stops what every screen needs: language, fonts, sounds, gamepad, window.

void open_kit();  // once the player's folder is known
void close_kit();
void step_kit(float dt);  // every frame, also while the game is paused

// After all settings may have changed at once: the save was erased or imported.
void apply_settings();
