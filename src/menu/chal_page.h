#pragma once

// The ten-minute challenges: the hundred permanent ones, those of the day and those of the week.

#include <optional>

#include "content/challenges.h"
#include "menu/page.h"
#include "progress/run_setup.h"

class Scroll;

class ChalPage : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void turn_to(int part) override;
  void show() override;
  void new_day() override { show(); }
  std::string_view first_focus() const override { return first_; }

 private:
  enum Part : uint8_t { permanent_ones, daily_ones, weekly_ones };

  void fill(Control& in);
  void add_levels(Control& in);
  void add_card(Control& in, const Challenge& challenge, const ChallengeInstance& played);

  Part part_ = permanent_ones;
  std::optional<ChallengeLevel> level_;  // the filter, if any
  std::string first_;                    // key of the initial focus
  Scroll* list_;
};
