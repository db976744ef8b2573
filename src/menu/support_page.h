#pragma once

// Asks for voluntary donations, and says what they are good for. Nothing in the game depends on it.

#include "menu/page.h"

class SupportPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  std::string_view first_focus() const override { return "donate"; }
};
