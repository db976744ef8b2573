#pragma once

// The tab with daily and weekly missions. After a claim the focus moves to the next claimable one,
// and the coins fly to the top bar.

#include "engine/ui/control.h"
#include "progress/save.h"
#include "stage/creature.h"

class Menu;

class MissionList {
 public:
  MissionList(Menu& menu, Callback refill) : menu_(menu), refill_(std::move(refill)) {}

  void fill(Control& in, const float& shown_t);
  std::string first() const;  // key of the first usable button, or empty
  // Replaces missions whose day is over, also while the list is open. True if there are new ones.
  bool renew();
  void step(float dt);

 private:
  void add(Control& in, const MissionRecord& mission, bool weekly, const float& shown_t);
  void add_cheering_creature(Control& beside);
  void claim(const std::string& id, const Control& pressed);

  Menu& menu_;
  Callback refill_;
  Creature creature_;
  bool creature_placed_ = false;  // it is shown beside the first claimable one
  float renewed_t_ = 0;           // seconds ago
};
