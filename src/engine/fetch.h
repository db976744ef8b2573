#pragma once

// On a page the game's files come from the network when they are wanted; on a disk they are all
// here. The page has a source of its own for this, see browser/fetch.cpp.

#include <functional>
#include <string>

bool is_here(const std::string& path);
bool is_coming(const std::string& path);  // or is here
// As soon as the file can be read, or is known not to exist: mostly at once, else between two
// frames.
void when_here(const std::string& path, std::function<void()> then);
// It isn't here, and there is no network to bring it.
bool out_of_reach(const std::string& path);
