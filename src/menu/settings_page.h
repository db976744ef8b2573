#pragma once

// The settings page: sound, graphics, controls, save codes and credits. It is also shown over a
// run.

#include <optional>

#include "kit/actions.h"
#include "menu/page.h"

class SettingsPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  bool take(const Event& event) override;
  bool covers_bar() const override { return true; }
  std::string_view first_focus() const override;

 private:
  void fill_tabs(Control& bar);
  void open_tab(int tab);
  bool bind(const Event& event);

  int tab_ = 0;
  bool chose_language_ = false;  // the language was just changed, so the focus stays there
  Control *tabs_ = nullptr, *body_ = nullptr;
  std::optional<Action> waiting_;  // the action that waits for its new button
};
