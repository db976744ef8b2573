#pragma once

// Navigation of the earlier revisions: from the menu into a run, and back.

#include "app/stack.h"
#include "older/menu/page.h"
#include "older/session.h"

namespace older {

PageId first_page();  // the personality test until the player owns a creature
void open_menu(ScreenStack& screens, Session& session, PageId first);
void open_run(ScreenStack& screens, Session& session, uint64_t seed);

}  // namespace older
