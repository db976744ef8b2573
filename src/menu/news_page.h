#pragma once

// The news page: patch notes of each version. It opens automatically once after an update.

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

  int version_ = 0;  // index of the version, newest first
  Control *page_ = nullptr, *versions_ = nullptr;
  Scroll* notes_ = nullptr;
};
