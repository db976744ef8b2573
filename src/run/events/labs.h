#pragma once

// Abandoned laboratories: they appear in one run of ten. Once the player has found all the papers
// in the three of them, the boss in the last one can be woken.

#include <memory>
#include <vector>

#include "run/marks.h"
#include "run/owned.h"

struct Room;

struct Lab {
  Vec2 at = {};
  std::shared_ptr<Room> room = nullptr;
  int found = 0;         // papers
  bool chamber = false;  // its boss has been woken
  bool shut = false;     // until the player has walked away after leaving
};
constexpr int PAPERS_IN_LAB = 2;

struct Labs {
  Labs();
  ~Labs();

  enum { unknown, none, some } here = unknown;  // whether this run has any
  double earliest = 0;                          // run time from which they can appear
  std::vector<Lab> all;
  size_t entered = 0;  // which of them
  int found = 0;       // papers in this visit
  float fade_t = 0;  // seconds until empty ones have despawned; 0 while there is something to find
  Owned<struct LabBoss> boss;
};

bool open_labs(Run& run);      // false if there are none now, or no place
void bring_labs(Run& run);     // around the player
void bring_chamber(Run& run);  // in front of the player
bool are_labs_here(const Run& run);
void update_labs(Run& run, float dt);
void draw_labs(Canvas& canvas, const Run& run);
void draw_labs_before(Canvas& canvas, const Run& run, const Creature& behind);
bool has_lab_near(const Run& run, Vec2 at, float far);
Vec2 push_from_labs(const Run& run, Vec2 at, float radius);
void mark_labs(const Run& run, std::vector<Mark>& marks);
