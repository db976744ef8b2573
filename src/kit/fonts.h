#pragma once

// Fonts and text size: the faces follow the language, the size is a setting.

#include <array>
#include <string_view>

#include "progress/settings.h"

// An unknown language gets the faces of English.
void use_fonts_of(std::string_view language);

struct TextSize {
  const char* name;
  float factor;
};
constexpr std::array<TextSize, TEXT_SIZE_COUNT> TEXT_SIZES = {
    {{"Normal", 1}, {"Grande", 1.15f}, {"Muy grande", 1.3f}}};

void set_text_size(int index);
void apply_text_size();  // from the settings; all controls follow
// For text that a run draws itself: `size` times the player's factor, rounded.
float text_size(float size);
