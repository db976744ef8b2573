#pragma once

// The page that asks for voluntary donations. Nothing in the game depends on them.

#include "menu/page.h"

class SupportPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  std::string_view first_focus() const override { return "donate"; }
};
