/*
 * Declares a page that remembers its open tab and fills a single list for it. turn_to only stores
 * the tab, while new_day goes through show.
 */
#pragma once

// The goals page: missions, achievements, medals, crystals, and the best runs.

#include <string>

#include "content/achievements.h"
#include "menu/goals/missions.h"
#include "menu/page.h"

class Scroll;
class Tabs;

class GoalsPage : public Page {
 public:
  enum Tab { missions, achievements, medals, crystals, records };

  // missions_ refills through list_, which has no value until it is set, so no refill may be asked
  // for earlier.
  explicit GoalsPage(Menu& menu) : Page(menu), missions_(menu, [this] { list_->refill(); }) {}
  void build(Control& in) override;
  void turn_to(int tab) override { tab_ = Tab(tab); }
  void show() override;
  void new_day() override { show(); }
  void step(float dt) override;
  bool take(const Event& event) override;
  // A view into first_, valid only until that string changes.
  std::string_view first_focus() const override { return first_; }

 private:
  void choose(int tab);
  void fill(Control& in);

  Tab tab_ = missions;
  AchievementGroup group_ = AchievementGroup::collection;
  MissionList missions_;
  Tabs* tabs_;
  Scroll* scroll_;
  Control* list_;
  std::string first_;
  float shown_ = 0;  // seconds since the tab was opened
};
