#pragma once

// Wild creatures that nobody fights: they stroll through a piece of land, visit one another, step
// aside and rest. Some can be called, sent away, or step out of the grass.

#include <vector>

#include "stage/creature.h"
#include "stage/morning.h"
#include "stage/world.h"

struct Wanderer {
  enum Doing : uint8_t { resting, walking, greeting, leaving };

  Creature body;
  Doing doing = resting;
  bool here = false;    // its pictures have come
  bool called = false;  // it stays where it was called to
  Vec2 home;            // around which it strolls
  Vec2 target;
  int friend_ = 0;    // the species that it visits, 0 for nobody
  float wait = 0.5f;  // seconds until it thinks of something else
  float stuck = 0;    // seconds in which it came no further
  float leap = 0;     // seconds that are left of one
};

class Wanderers {
 public:
  Wanderers(const World& world, uint64_t seed) : world_(world), random_(seed) {}

  // From now on these species come, instead of all who are there.
  void invite(std::vector<const Species*> pool, int count);
  // `view` is what is seen of the world, and `way` where it goes.
  void step(float dt, const Rect& view, Vec2 way);
  void draw(Canvas& canvas, const Rect& view, Daytime daytime) const;

  // Nobody strolls in there. An empty one lets all in.
  void keep_free(const Rect& area) { free_ = area; }
  void call(const Species& species, Vec2 to);  // who isn't there comes from outside
  void step_out(const Species& species, Vec2 from, Vec2 to);
  void send_away(const Species& species);
  void send_all_away();  // who was called

  const std::vector<Wanderer>& all() const { return all_; }

 private:
  Wanderer* find(const Species& species);
  bool may_stand(const Creature& body, Vec2 at) const;
  bool can_walk(const Creature& body, Vec2 from, Vec2 to) const;
  bool is_good_start(Vec2 at) const;
  Vec2 outside(Vec2 near) const;  // the closest place that isn't seen
  const Species& choose_species();
  void come(const Rect& realm);  // one more, somewhere in there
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
