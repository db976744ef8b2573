#pragma once

// The personality test of the first start: eight questions decide which starter fits the player.
// Starters watch from the grass, come nearer or leave with each answer, and the best match becomes
// the first creature.

#include "menu/page.h"
#include "progress/personality_score.h"
#include "stage/creature.h"

class PersonalityTest : public Page {
 public:
  using Page::Page;
  void build(Control& in) override;
  void show() override;
  void leave() override;
  void step(float dt) override;

 private:
  enum class Stage : uint8_t { welcome, question, offer, all_starters };

  void turn_to(Stage stage);
  void fill(Control& in);
  void fill_welcome(Control& in);
  void fill_question(Control& in);
  void fill_offer(Control& in);
  void fill_all_starters(Control& in);
  void answer(const Answer& answer);
  void accept(int starter);
  bool listens() const;

  void call_onlookers();
  void gather_around_offer();
  void fetch_starters();
  void draw_meeting(Canvas& canvas, const Rect& r) const;
  void draw_buds(Canvas& canvas, const Rect& r) const;

  Control* box_ = nullptr;
  Stage stage_ = Stage::welcome;
  int question_ = 0;
  PersonalityScore score_;
  int offered_ = 0;
  float time_ = 0, stage_t_ = 0;  // seconds, and since the last step
  bool stepped_out_ = false;

  std::vector<int> curious_;    // all starters, in the order that breaks ties
  std::array<int, 8> seats_{};  // the starter on each seat; -1 for none
  size_t fetched_ = 0;          // how many of the starters' sprites have been requested
  std::vector<Creature> starters_;
};
