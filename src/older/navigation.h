#pragma once

// Navigation of the earlier revisions: from the menu into a run, and back.

#include "app/stack.h"
#include "older/menu/page.h"
#include "older/revision.h"

namespace older {

PageId first_page();  // the personality test until the player owns a creature
void open_menu(ScreenStack& screens, const Revision& revision, PageId first);
// With the selected creature.
void open_run(ScreenStack& screens, const Revision& revision, uint64_t seed);

}  // namespace older
