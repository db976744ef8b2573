#pragma once

// The top bar of the menu: the back button, coins and tickets, and buttons for the profile, news,
// settings and the like.

#include <vector>

#include "engine/ui/control.h"
#include "menu/page.h"

class TopBar {
 public:
  TopBar(Menu& menu, Control& in);
  void show_for(PageId page, bool covered);
  void step(float dt);

  // Animates earned coins, which fly to the coin display; it counts up as they arrive. They are
  // already in the save.
  void bring_coins(int count, Vec2 from);

 private:
  struct Flight {
    int coins;
    Vec2 from;
    float age = 0;  // seconds

    int arrived() const;  // of its coins
    int on_the_way() const;
  };
  int shown_coins() const;
  void draw_flights(Canvas& canvas) const;

  Menu& menu_;
  Control *bar_, *back_, *rest_, *halloween_, *coins_;
  std::vector<Flight> flights_;
};
