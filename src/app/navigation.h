#pragma once

// Which screen leads to which. Screens don't know one another: here each gets its exits.

#include <memory>

#include "app/stack.h"

struct Run;

void open_run(ScreenStack& screens, std::unique_ptr<Run> run);
