#pragma once

// What the player holds: menus and runs show its signs.

#include <cstdint>
#include <optional>

#include "engine/event.h"

enum class Tool : uint8_t { finger, keys, pad };  // a mouse is one of the keys

std::optional<Tool> tool_of(const Event& event);  // nothing: the event says nothing about it
void use_tool(Tool tool);  // all that shows its signs changes them
Tool players_tool();       // used last, in the menu or in a run
