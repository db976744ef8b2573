#pragma once

// The profile page: name and title, favourites, statistics, hat and bag, menu colours, medals, and
// the partner.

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
  void fill_three_columns(const Control& head, Control& in);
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
  void changed();  // after a choice: saves, plays a sound and refreshes the page

  Control* content_;
};
