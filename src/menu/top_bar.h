#pragma once

// The bar at the top of the menu: the way back, what the player owns, and ways to the profile, the
// news, the settings and the like.

#include <vector>

#include "engine/ui/control.h"
#include "menu/page.h"

class TopBar {
 public:
  TopBar(Menu& menu, Control& in);
  void show_for(PageId page, bool covered);
  void step(float dt);

  // These fly to their pill, which counts them as they arrive. The save has them already.
  void bring_coins(int count, Vec2 from);

 private:
  struct Flight {
    int coins;
    Vec2 from;
    float age = 0;  // seconds

    int arrived() const;  // of its pictures
    int on_the_way() const;
  };
  int shown_coins() const;
  void draw_flights(Canvas& canvas) const;

  Menu& menu_;
  Control *bar_, *back_, *rest_, *halloween_, *coins_;
  std::vector<Flight> flights_;
};
