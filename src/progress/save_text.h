#pragma once

// Serializes the save to JSON, and parses it.

#include <optional>
#include <string>
#include <string_view>

#include "progress/save.h"

// Compact JSON with sorted keys. The save stays as it is; it isn't const because the reader visits
// the same list of fields.
std::string text_of(Save& save);

// Values that are missing or of the wrong type are taken from `fresh`. Nothing if the text isn't a
// save: invalid JSON, nested too deep, or without creatures and coins.
std::optional<Save> read_save(std::string_view text, const Save& fresh);
