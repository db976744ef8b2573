#pragma once

// The creature gacha page: a banner for each region, and a ghost banner at Halloween. Pulls cost
// tickets or candies.

#include "menu/page.h"
#include "progress/gacha.h"

class SlotMachine;

class GachaPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void step(float dt) override;
  bool take(const Event& event) override;
  std::string_view first_focus() const override { return focus_; }

 private:
  void fill(Control& page);
  void add_tabs(Control& in);
  void add_banner(Control& in);
  void add_prices(Control& in);
  void add_balance(Control& in);
  void add_hat(Control& in);
  void press_hat();
  void choose(int banner);
  void pull(int n, Payment use);
  void show_results(const Pull& pull);

  int banner_ = 1;
  std::string focus_ = "banner1";
  std::string pressed_;  // the button of the last pull, which gets the focus back
  float since_hat_ = 1;  // seconds since it was bought
  Control* page_ = nullptr;
  SlotMachine* slots_ = nullptr;
};
