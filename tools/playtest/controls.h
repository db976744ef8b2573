#pragma once

// A screen with every control in every state, to see and to try them.

#include <memory>

#include "engine/screen.h"

std::unique_ptr<Screen> controls_screen();
