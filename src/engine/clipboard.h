#pragma once

// The clipboard. If a browser refuses access, the page shows a text box to copy from or paste into.
// The callback comes at once or between two frames, when the caller may already be gone.

#include <functional>
#include <optional>
#include <string>

void copy_text(const std::string& text, std::function<void(bool copied)> then = {});
void paste_text(std::function<void(std::optional<std::string> text)> then);  // nothing: it failed
