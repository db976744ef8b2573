#pragma once

// Which screen leads to which. Screens don't know one another: here each gets its exits.

#include <memory>

#include "app/stack.h"
#include "menu/page.h"
#include "stage/backdrop.h"

struct Run;

// The land may have been painted ahead.
void open_menu(ScreenStack& screens, PageId first, std::unique_ptr<Backdrop> land = {});
// Who owns no creature yet is asked which one fits; others see what a new version brings, once.
PageId first_page();

void open_run(ScreenStack& screens, std::unique_ptr<Run> run);
