#pragma once

// What became of the last run.

#include "engine/ui/control.h"
#include "progress/settlement.h"

namespace older {

void fill_summary(Control& in, const RunSummary& run, Callback close);

}  // namespace older
