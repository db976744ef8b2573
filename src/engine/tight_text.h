#pragma once

#include <functional>
#include <string_view>

// Hears of each line and paragraph that the canvas had to write in smaller letters, in this share
// of their size, or without its end. For whoever translates; controls tell it in UiHelp.
using TightText = std::function<void(std::string_view text, float share, bool cut)>;
TightText& on_tight_text();
