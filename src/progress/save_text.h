#pragma once

// Serializes the save to JSON, and parses it.

#include <optional>
#include <string>
#include <string_view>

#include "progress/save.h"

// Compact JSON, the names of every object in the order of their bytes.
std::string text_of(Save& save);

// What the text lacks or has of another kind is taken from `fresh`. Nothing when the text is no
// save: no JSON, nested too deep, or without creatures and coins.
std::optional<Save> read_save(std::string_view text, const Save& fresh);
