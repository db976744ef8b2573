#pragma once

// What every screen stands on: language, letters, sounds, gamepad, window.

void open_kit();  // once the player's folder is known
void close_kit();
void step_kit(float dt);  // every frame, also while the game is paused

// After the settings have changed all at once: the save was erased, or came from elsewhere.
void apply_settings();
