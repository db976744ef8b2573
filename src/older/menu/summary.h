#pragma once

// The result of a run, shown over the main page.

#include "engine/ui/control.h"
#include "progress/settlement.h"

namespace older {

void fill_summary(Control& in, const RunSummary& run, Callback close);

}  // namespace older
