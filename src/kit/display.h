#pragma once

// Display settings: the interface scale on phones, the window size on desktops.

#include <array>
#include <string>

#include "engine/window.h"
#include "progress/settings.h"

struct WindowSize {
  int w = 0, h = 0;
};
inline constexpr std::array<WindowSize, WINDOW_SIZE_COUNT> WINDOW_SIZES = {
    {{1280, 720}, {1600, 900}, {1920, 1080}, {2560, 1440}}};

// The player's scale is used only on phones and only during a run. Everything else has 100%.
void use_players_scale(bool on);
void set_scale(int percent);
std::string describe_display();  // sizes of the window and of what a run shows, for the settings

WindowOptions window_options();
void apply_display();  // scale and window as the settings say; phones keep their window
void set_window(bool full_screen, int size);
bool has_window_sizes();  // false on phones and in browsers
