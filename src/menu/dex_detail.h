#pragma once

// The details of one creature in the collection: an animated preview, its stats and moves, and the
// player's choices for it.

#include <functional>

#include "engine/ui/control.h"
#include "stage/preview.h"

class Menu;
class Scroll;

struct DexDetailExits {
  std::function<void(int)> step;  // to the next or the previous creature
  Callback changed;               // called when something changes that the cards also show
};

class DexDetail {
 public:
  DexDetail(Menu& menu, Control& in, DexDetailExits exits);
  void fit();  // into the window
  void show(const Species& species);
  void refill();
  void step(float dt);
  const Species& species() const { return *species_; }
  Control* first_choice() const;  // gets the focus when it comes from the cards
  // Up and down go through all that can be pressed, and scroll past what can only be read.
  void walk(Press press);

 private:
  void fill_name(Control& in);
  void fill_facts(Control& in);
  void fill_super_move(Control& in);
  void fill_footer(Control& in);

  Menu& menu_;
  DexDetailExits exits_;
  const Species* species_;
  Preview* preview_;
  Control *scene_, *arrows_, *badge_, *name_, *facts_, *footer_;
  Scroll* list_;
  float walk_ = 0;    // position on its circular walk, in radians
  float rest_t_ = 0;  // seconds for which it stands still, facing the player
};

// The favourite button: pink when on, with a touch area of 48 x 48.
Control& heart(Control& in, int species, float size);
