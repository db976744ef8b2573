#pragma once

// Copy and paste. A browser may refuse it: then the page shows a box to copy from or to paste into.
// The answer comes at once or between two frames, when whoever asked may be gone.

#include <functional>
#include <optional>
#include <string>

void copy_text(const std::string& text, std::function<void(bool copied)> then = {});
void paste_text(std::function<void(std::optional<std::string> text)> then);  // nothing: it failed
