#pragma once

// Starts map events at once, by name. A new event gets a row in map_events.cpp.

#include <map>
#include <string>

struct Run;

const std::map<std::string, void (*)(Run& run)>& map_events();
