#pragma once

// A screen with every control in every state.

#include <memory>

#include "engine/screen.h"

std::unique_ptr<Screen> controls_screen();
