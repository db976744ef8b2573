#pragma once

// One creature of the collection: it walks about on its piece of land, and below stands what it can
// do and what the player may choose for it.

#include <functional>

#include "engine/ui/control.h"
#include "stage/preview.h"

class Menu;
class Scroll;

struct DexDetailExits {
  std::function<void(int)> step;  // to the next or the previous creature
  Callback changed;               // what the cards tell, too
};

class DexDetail {
 public:
  DexDetail(Menu& menu, Control& in, DexDetailExits exits);
  void show(const Species& species);
  void refill();
  void step(float dt);
  const Species& species() const { return *species_; }
  Control* first_choice() const;  // for the focus that comes from the cards

 private:
  void fill_name(Control& in);
  void fill_facts(Control& in);
  void fill_super_move(Control& in);
  void fill_footer(Control& in);

  Menu& menu_;
  DexDetailExits exits_;
  const Species* species_;
  Preview* preview_;
  Control *badge_, *name_, *facts_, *footer_;
  Scroll* list_;
  float walk_ = 0;  // how far it has come on its round, in radians
  float rest_ = 0;  // seconds for which it stands and looks at us
};

// Pink for a favourite. Fingers have 48 x 48 to press.
Control& heart(Control& in, int species, float size);
void make_partner(Menu& menu, const Species& species);
