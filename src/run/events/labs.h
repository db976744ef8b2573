#pragma once

// In one run of ten, three abandoned laboratories turn up. Finding all the papers in them
// allows the player to wake what sleeps in the last one.

#include <memory>
#include <vector>

#include "run/hud/marks.h"
#include "run/owned.h"

struct Room;

struct Lab {
  Vec2 at = {};
  std::shared_ptr<Room> room = nullptr;
  int found = 0;         // papers
  bool chamber = false;  // something has woken in it
  bool shut = false;     // until the player, who just came out, has walked away
};
constexpr int PAPERS_IN_LAB = 2;

struct Labs {
  Labs();
  ~Labs();

  enum { unknown, none, some } here = unknown;  // in this run
  double from = 0;                              // run time at which they may be found
  std::vector<Lab> all;
  size_t entered = 0;  // which of them
  int found = 0;       // papers in this visit
  float fades = 0;     // seconds until empty ones are gone; 0 while there is something to find
  Owned<struct LabBoss> boss;
};

bool open_labs(Run& run);      // false: not in this run, not yet, or there is no place
void bring_labs(Run& run);     // around the player
void bring_chamber(Run& run);  // before the player
bool are_labs_here(const Run& run);
void update_labs(Run& run, float dt);
void draw_labs(Canvas& canvas, const Run& run);
void draw_labs_before(Canvas& canvas, const Run& run, const Creature& behind);
bool has_lab_near(const Run& run, Vec2 at, float far);
Vec2 push_from_labs(const Run& run, Vec2 at, float radius);
void mark_labs(const Run& run, std::vector<Mark>& marks);
