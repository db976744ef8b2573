#pragma once

// The creature of the last run. The upgrades page buys for it.

namespace older {

int last_played();  // the selected one until the first run
void set_last_played(int species);

}  // namespace older
