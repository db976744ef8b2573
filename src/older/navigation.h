#pragma once

// From the earlier menu into a run, and back.

#include "app/stack.h"
#include "older/menu/page.h"
#include "older/session.h"

namespace older {

PageId first_page();  // the test, as long as the player owns no creature
void open_menu(ScreenStack& screens, Session& session, PageId first);
void open_run(ScreenStack& screens, Session& session, uint64_t seed);

}  // namespace older
