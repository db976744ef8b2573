#pragma once

// Downloads game files on demand in the browser version: see browser/fetch.cpp. Elsewhere all files
// are already on the disk.

#include <functional>
#include <string>

bool is_downloaded(const std::string& path);
// Calls `then` as soon as the file can be read or is known to be missing: usually at once,
// otherwise between two frames.
void when_downloaded(const std::string& path, std::function<void()> then);
// It isn't available, and there is no network.
bool is_unavailable(const std::string& path);
