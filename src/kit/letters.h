#pragma once

// The fonts that all text is written in: the faces follow the language, the size is the player's.

#include <array>
#include <string_view>

// An unknown language is written as English is.
void use_letters_of(std::string_view language);

struct TextSize {
  const char* name;
  float factor;
};
constexpr std::array<TextSize, 3> TEXT_SIZES = {
    {{"Normal", 1}, {"Grande", 1.15f}, {"Muy grande", 1.3f}}};

void set_text_size(int index);
void apply_text_size();  // as the settings say; every control follows by itself
// For what a run writes itself: a whole size near `size` times the player's factor.
float text_size(float size);
