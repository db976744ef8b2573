#pragma once

// The news: what each version of the game has brought, under a morning sky. They open by themselves
// once for each version.

#include "menu/page.h"

class Scroll;
struct PatchNote;

class NewsPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  bool back() override;
  std::string_view first_focus() const override { return "v0"; }

 private:
  void fill(Control& in);
  void fill_versions(Control& in);
  void read(int version);
  bool move(Press press);

  int version_ = 0;  // place among the notes, of which the newest are the first
  Control *page_ = nullptr, *versions_ = nullptr;
  Scroll* notes_ = nullptr;
};
