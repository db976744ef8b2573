#pragma once

// The input device in use: touch, keyboard or gamepad. Prompts on menus and in runs follow it.

#include <cstdint>

#include "engine/event.h"

enum class InputDevice : uint8_t { touch, keys, pad };  // the mouse counts as `keys`

InputDevice input_device();               // the one used last
void use_input_device(InputDevice used);  // updates all prompts that are shown
void note_input_device(const Event& event);
