/*
 * Sends bodies through caves and labs with walk() and checks where they come to rest: before a
 * closed gate, at the altar, in the exit or beside it, and never inside a wall.
 */
#include "stage/room.h"

#include <gtest/gtest.h>

#include "stage/cave.h"
#include "stage/lab.h"

namespace {

// Walks like a player who holds the stick towards a place.
Vec2 head_for(const Room& room, Vec2 from, Vec2 to, float radius = 12) {
  // The way is aimed anew before each step, so a body that was turned aside heads for the goal
  // again. 400 steps of 4 make at most 1600 pixels.
  for (int i = 0; i < 400; ++i) from = walk(room, from, direction(to - from) * 4, radius);
  return from;
}

constexpr Vec2 ALTAR{0, -210};

Room open_cave() {
  Random random(1);
  Room cave = make_cave(Type::fire, {}, random);
  open_gate(cave);
  return cave;
}

}  // namespace

TEST(Room, KeepsTheWayToTheAltarShutUntilTheGateHasRisen) {
  Room cave = open_cave();
  EXPECT_GT(head_for(cave, CAVE_ENTRY, ALTAR).y, CAVE_GATE_Y);
  step_room(cave, 1.4f);
  EXPECT_GT(head_for(cave, CAVE_ENTRY, ALTAR).y, CAVE_GATE_Y);
  // The gate lets nobody by after 1.4 seconds and has to be open after 1.5.
  step_room(cave, 0.1f);
  EXPECT_TRUE(is_on_altar(head_for(cave, CAVE_ENTRY, ALTAR)));
}

TEST(Room, LetsOutOnlyThroughTheExitAndOnlyWhoFitsThrough) {
  Room cave = open_cave();
  for (float x = -400; x <= 400; x += 25) {
    Vec2 at = head_for(cave, free_spot(cave, {x, 300}, 20), {x, 900}, 20);
    EXPECT_EQ(is_at_exit(cave, at), std::abs(at.x) < 46) << x;
    EXPECT_LE(at.y, is_at_exit(cave, at) ? 400 : 310) << x;
  }
  // A body of radius 60 is too wide for the exit and stops before it.
  EXPECT_FLOAT_EQ(head_for(cave, {0, 200}, {0, 900}, 60).y, 270);
}

TEST(Room, NeverLeavesABodyInAWall) {
  Random random(5);
  for (int i = 0; i < 40; ++i) {
    Room room = i % 2 ? make_cave(Type(i % TYPE_COUNT), {}, random) : make_lab(0, 2, random);
    Vec2 at = CAVE_ENTRY;
    ASSERT_FALSE(is_blocked(room, at, 14));
    for (int step = 0; step < 300; ++step) {
      // A step can be 200 long, many times the radius of 14, so looking only at where it ends
      // would let a body jump across a wall.
      at = walk(room, at, from_angle(random.range(0, TAU)) * random.range(0, 200), 14);
      ASSERT_FALSE(is_blocked(room, at, 14)) << i << ": " << at.x << ", " << at.y;
      ASSERT_GT(at.y, i % 2 ? CAVE_GATE_Y : -260) << i << ": " << at.x;
      Vec2 anywhere{random.range(-900, 900), random.range(-900, 900)};
      ASSERT_FALSE(is_blocked(room, free_spot(room, anywhere, 14), 14));
    }
  }
}
