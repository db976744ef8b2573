#pragma once

// The player's own page: name and title, favourites, what was done so far, hat and bag, the colours
// of the menus, medals, and the creature that comes along.

#include "menu/page.h"
#include "progress/save.h"

class ProfilePage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override { content_->refill(); }
  std::string_view first_focus() const override { return "favourite:0"; }

 private:
  void fill(Control& in);
  void fill_three_columns(Control& in);
  void fill_two_columns(Control& in);
  void add_name(Control& in);
  Control& add_card_button(Control& in);
  void add_favourites(Control& in);
  void add_favourite(Control& in, int slot);
  void add_wardrobe(Control& in);
  void add_swatches(Control& in, const char* name, int chosen, int TrainerLook::*worn);
  void add_themes(Control& in);
  void add_medals(Control& in);
  void add_partner(Control& in);
  void add_favourite_type(Control& in);
  void changed();  // something was chosen: it is kept, heard and seen

  Control* content_;
};
