#pragma once

// The main page: the title, the player's creature, and the main menu.

#include "menu/page.h"
#include "menu/partner_card.h"
#include "menu/title.h"

class MainPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void new_day() override { show(); }
  void step(float dt) override;
  std::string_view first_focus() const override { return way_taken_; }

 private:
  void fill_left(Control& in);
  void fill_ways(Control& in);
  void fill_partner(Control& in);
  void fill_records(Control& in);
  void go(PageId page);

  Title title_;
  PartnerCard partner_;
  int tag_line_ = 0, halloween_tag_line_ = 0;
  std::string_view way_taken_ = "modes";  // the last entry used, which gets the focus back
  Control *card_ = nullptr, *plate_ = nullptr, *records_ = nullptr;
};
