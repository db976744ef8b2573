#pragma once

// The page of the capsule machine, with the player's coins and a disc for each move in it.

#include "menu/page.h"
#include "progress/capsules.h"

class CapsuleMachine;

class DozodaroPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void go_on(float dt) override;
  bool back() override;
  std::string_view first_focus() const override { return "coin"; }

 private:
  void fill(Control& info);
  void add_coins(Control& in);
  void add_moves(Control& in);
  void insert(CapsuleCoin coin);
  void show_won();
  // False for moves that are still on their way out of the machine.
  bool is_shown(MoveId move) const;
  int coins_shown(CapsuleCoin coin) const;

  CapsuleMachine* machine_ = nullptr;
  Control *info_ = nullptr, *pumpkins_ = nullptr;
  CapsuleCoin inserted_{};
  std::vector<MoveId> won_;  // moves from the capsule that is being released
  const char* refused_ = "";
};
