#pragma once

// The main page: the title in the morning sun, the player's creature, and the ways to everything.

#include "menu/page.h"

class MainPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  std::string_view first_focus() const override { return "modes"; }
};
