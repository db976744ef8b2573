#pragma once

// The first start: eight questions tell who the player is. Starters watch from the grass, come
// nearer or walk off with each answer, and the one that suits best steps out to the player.

#include "menu/page.h"
#include "progress/personality_score.h"
#include "stage/creature.h"

class TestPage : public Page {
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

  std::vector<int> curious_;    // all starters; who comes first when others suit as well
  std::array<int, 8> seats_{};  // who watches where; -1: nobody
  size_t fetched_ = 0;          // of the starters' pictures
  std::vector<Creature> starters_;
};
