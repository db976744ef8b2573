#pragma once

// The input device in use: touch, keyboard or gamepad. Prompts on menus and in runs follow it.

#include <cstdint>
#include <optional>

#include "engine/event.h"

enum class Tool : uint8_t { finger, keys, pad };  // the mouse counts as `keys`

std::optional<Tool> tool_of(const Event& event);  // nothing if the event comes from none of them
void use_tool(Tool tool);                         // updates all prompts that are shown
Tool players_tool();                              // the one used last
