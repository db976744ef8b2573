#pragma once

// The collection page: cards of all creatures with search and filters, and details of the selected
// one. The play page also uses it to choose creatures.

#include "menu/dex_detail.h"
#include "menu/dex_list.h"
#include "menu/page.h"

class Scroll;

class DexPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void step(float dt) override;
  std::string_view first_focus() const override { return first_; }

 private:
  void build_filters(Control& in);
  void build_cards(Control& in);
  void fill_cards(Control& in);
  void add_card(Control& in, const Species& species);
  void relist();
  void refill();
  void refresh();  // both
  void show_change();
  void refilter();
  void turn_to(int page);
  void go(int by);  // to the next creature of the list
  void choose(const Species& species);
  void pick(const Species& species);
  void mark();
  bool is_known(const Species& species) const;
  bool leave_cards(const Control& side, Press press);
  Caption hint() const;
  int pages() const;
  int place_of_shown() const;

  DexFilter filter_;
  std::vector<const Species*> listed_;
  int at_ = 0;             // current page, from 0
  std::vector<int> team_;  // picked so far
  std::string first_;
  std::unique_ptr<DexDetail> detail_;
  Control *hint_, *cards_;
  Scroll* list_;
  float time_ = 0;
};
