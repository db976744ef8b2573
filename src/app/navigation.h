#pragma once

// Navigation: which screen leads to which. Screens don't know each other; here they get their
// exits.

#include <memory>

#include "app/stack.h"
#include "menu/page.h"
#include "stage/backdrop.h"

struct Run;

// `backdrop` if it was painted ahead of time; otherwise one is created.
void open_menu(ScreenStack& screens, PageId first, std::unique_ptr<Backdrop> backdrop = {});
// The personality test for new players, the patch notes once after an update, else the main page.
PageId take_first_page();

void open_run(ScreenStack& screens, std::unique_ptr<Run> run);
