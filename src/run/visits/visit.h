#pragma once

// A stay away from the open land: in a rift, a den, a cave or a laboratory, or before the judgment.
// What was outside is set aside, and comes back exactly as it was.

#include "run/owned.h"

struct Run;

struct Visit {};

bool is_inside(const Run& run);
