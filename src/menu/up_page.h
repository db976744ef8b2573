#pragma once

// The page of permanent upgrades, which each creature has of its own. Two upgrades unlock choices:
// the start move, and moves that are banned from level-up cards.

#include "menu/page.h"
#include "progress/upgrades.h"

class Scroll;
struct Species;

class UpgradePage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void step(float dt) override;
  std::string_view first_focus() const override { return first_; }

 private:
  void fill(Control& in);
  void fill_head(Control& in);
  void fill_choice(Control& in);
  void fill_all_button(Control& in);
  void add_card(Control& in, Upgrade upgrade);
  void add_price(Control& in, Upgrade upgrade);
  void add_choice_button(Control& in, Upgrade upgrade);
  void fill_start_panel(Control& in);
  void fill_ban_panel(Control& in);
  void fill_slots_panel(Control& in);

  void go(int by);  // to the next creature
  void set(int species);
  void buy(Upgrade upgrade);
  void buy_all();
  void toggle(bool& panel, const char* key);
  void open_picker();
  void refresh();

  int species_ = 0;
  Scroll* list_ = nullptr;
  Control* content_ = nullptr;
  std::string first_;
  bool start_open_ = false, bans_open_ = false;
  bool sure_ = false;     // the next press confirms buying everything
  float since_paid_ = 0;  // seconds since the last purchase or confirmation prompt
};
