#pragma once

// The bar at the top of the menu: the way back, what the player owns, and ways to the profile, the
// news, the settings and the like.

#include "engine/ui/control.h"
#include "menu/page.h"

class TopBar {
 public:
  TopBar(Menu& menu, Control& in);
  void show_for(PageId page);
  Control& coins() const { return *coins_; }  // what is earned flies there

 private:
  Menu& menu_;
  Control *bar_, *back_, *rest_, *halloween_, *coins_ = nullptr;
};
