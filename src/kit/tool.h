#pragma once

// What the player holds: menus and runs show its signs.

#include <cstdint>
#include <optional>

#include "engine/event.h"

enum class Tool : uint8_t { finger, keys, pad };  // a mouse is one of the keys

std::optional<Tool> tool_of(const Event& event);  // nothing: the event says nothing about it
Tool first_tool();                                // before any was used
