/*
 * Checks that things in a pool keep their address while it grows, that handles of removed things
 * give null, and that set-aside things return before newer ones.
 */
#include "engine/pool.h"

#include <gtest/gtest.h>

#include <string>

TEST(Pool, KeepsThingsInPlaceAndForgetsTheDead) {
  Pool<std::string> pool;
  std::string& first = pool.add("first");
  auto first_handle = pool.handle(first);
  // Enough to make a plain vector move its contents.
  for (int i = 0; i < 1000; ++i) pool.add("more");
  EXPECT_EQ(pool.get(first_handle), &first);

  pool.remove(first);
  EXPECT_EQ(pool.get(first_handle), nullptr);
  // A removed thing leaves a hole until sweep() closes it and the indices move up.
  EXPECT_EQ(pool[0], nullptr);
  pool.sweep();
  EXPECT_EQ(pool.size(), 1000);
  std::string& heir = pool.add("heir");  // may stand where the first stood
  EXPECT_EQ(pool.get(first_handle), nullptr);
  EXPECT_EQ(*pool[1000], "heir");
  EXPECT_EQ(pool.get(pool.handle(heir)), &heir);
}

TEST(Pool, SetsThingsAsideAndBringsThemBackFirst) {
  Pool<std::string> pool;
  auto kept = pool.handle(pool.add("kept"));
  auto lost = pool.handle(pool.add("lost"));
  auto things = pool.set_aside();
  EXPECT_EQ(pool.size(), 0);
  pool.add("new");
  // Handles still reach things that are set aside, even to remove them.
  pool.remove(*pool.get(lost));
  EXPECT_EQ(*pool.get(kept), "kept");
  pool.bring_back(std::move(things));
  pool.sweep();
  ASSERT_EQ(pool.size(), 2);
  EXPECT_EQ(*pool[0], "kept");
  EXPECT_EQ(*pool[1], "new");
}
