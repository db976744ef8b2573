#pragma once

#include <functional>
#include <string_view>

// Called for each text, on the canvas or a control, that had to be shrunk to this share of its
// size, or cut. For translators.
using TightText = std::function<void(std::string_view text, float share, bool cut)>;
TightText& on_tight_text();
