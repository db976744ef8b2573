#pragma once

// The lexicon page: all entries as tiles, and the article of the selected one. Undiscovered entries
// are listed without details.

#include "kit/lexicon.h"
#include "menu/page.h"

class LexiconReader;
class Scroll;

class LexiconPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  bool take(const Event& event) override;
  bool back() override;
  std::string_view first_focus() const override;

 private:
  void fill(Control& in);
  void fill_tabs(Control& in);
  void fill_types(Control& in);
  void fill_list(Control& in);
  void open(LexiconTab tab);
  void filter_by(Type type);
  void list_anew();
  void explain(int entry);
  void read(int entry);

  // Custom focus movement through tabs, types and tiles.
  bool move_in_tabs(Press press);
  bool move_in_types(Press press);
  bool move_in_list(Press press);
  Control* tab() const;
  Control* first_type() const;
  Control* tile(int i) const;
  Control* explained_tile() const;
  bool go(Control* to);

  LexiconTab tab_ = LexiconTab::move;
  Type type_ = Type::none;  // the type filter, for tabs that have one
  std::string search_;
  std::vector<LexiconEntry> entries_;  // all entries of the tab
  std::vector<int> listed_;
  int explained_ = -1;  // index of the selected entry
  int columns_ = 1;

  Control *page_ = nullptr, *tabs_ = nullptr, *types_ = nullptr, *list_ = nullptr;
  Control* tiles_ = nullptr;
  Scroll *scroll_ = nullptr, *article_ = nullptr;
  LexiconReader* reader_ = nullptr;
};
