#pragma once

// The page of the capsule machine: coins, the machine itself, and a disc for each move that it
// holds.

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
  // The page tells of what came out only after it was seen.
  bool is_shown(MoveId move) const;
  int coins_shown(CapsuleCoin coin) const;

  CapsuleMachine* machine_ = nullptr;
  Control *info_ = nullptr, *pumpkins_ = nullptr;
  CapsuleCoin inserted_{};
  std::vector<MoveId> won_;  // by the coin whose capsule is on its way
  const char* refused_ = "";
};
