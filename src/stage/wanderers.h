#pragma once

// Peaceful wild creatures of the menu backdrop: they stroll, visit each other, step aside and rest.
// Single ones can be called, sent away, or made to step out of the grass.

#include <vector>

#include "stage/backdrop_light.h"
#include "stage/creature.h"
#include "stage/world.h"

struct Wanderer {
  enum Doing : uint8_t { resting, walking, greeting, leaving };

  Creature body;
  Doing doing = resting;
  bool loaded = false;  // its sprites are there
  bool called = false;  // it stays where it was called to
  Vec2 home;            // around which it strolls
  Vec2 target;
  int friend_ = 0;      // the species that it visits, 0 for none
  float wait_t = 0.5f;  // until its next decision
  float stuck_t = 0;    // without progress
  float leap_t = 0;     // left of a leap
};

class Wanderers {
 public:
  Wanderers(const World& world, uint64_t seed) : world_(world), random_(seed) {}

  // Replaces the species that appear here.
  void invite(std::vector<const Species*> pool, int count);
  // `view` is the visible part of the world, and `way` the direction in which it scrolls.
  void step(float dt, const Rect& view, Vec2 way);
  void draw(Canvas& canvas, const Rect& view, Daytime daytime) const;

  // Keeps strolling creatures out of this area; an empty one lifts that.
  void keep_free(const Rect& area) { free_ = area; }
  // One that isn't there yet comes from outside the view.
  void call(const Species& species, Vec2 to);
  void step_out(const Species& species, Vec2 from, Vec2 to);
  void send_away(const Species& species);
  void send_all_away();  // all that were called

  const std::vector<Wanderer>& all() const { return all_; }

 private:
  Wanderer* find(const Species& species);
  bool may_stand(const Creature& body, Vec2 at) const;
  bool can_walk(const Creature& body, Vec2 from, Vec2 to) const;
  bool is_good_start(Vec2 at) const;
  Vec2 outside(Vec2 near) const;  // the nearest place out of view
  const Species& choose_species();
  void come(const Rect& realm);  // adds one somewhere in there
  void think(Wanderer& one);
  void leave_free_middle(Wanderer& one);
  bool stroll(Wanderer& one);
  bool visit(Wanderer& one);
  void arrive(Wanderer& one);
  void rest(Wanderer& one, float least, float most);
  Vec2 make_room(const Wanderer& one) const;
  void step_one(Wanderer& one, float dt);
  void walk(Wanderer& one, float dt);

  const World& world_;
  Random random_;
  std::vector<const Species*> pool_;
  std::vector<Wanderer> all_;
  size_t count_ = 0;
  Rect view_, free_;
  float since_invited_ = 0;
};
