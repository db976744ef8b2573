#pragma once

#include <memory>

#include "content/move_id.h"
#include "engine/screen.h"

// One move against a crowd, three times side by side: fresh, grown and evolved.
std::unique_ptr<Screen> move_trial(MoveId move);
