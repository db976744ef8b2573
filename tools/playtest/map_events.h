#pragma once

// Brings about what happens on the map at once, for a look at it. Who adds something adds a row.

#include <map>
#include <string>

struct Run;

const std::map<std::string, void (*)(Run& run)>& map_events();
