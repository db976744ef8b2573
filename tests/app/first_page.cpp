/*
 * Checks that the news come first only after a run with a creature owned, and then give way to the
 * main page.
 */
#include <gtest/gtest.h>

#include "app/navigation.h"
#include "progress/collection.h"
#include "progress/player.h"

struct FirstPage : NewPlayer {};

TEST_F(FirstPage, BringsTheNewsOnceToWhoeverHasPlayed) {
  EXPECT_NE(take_first_page(), PageId::news) << "without a creature";
  change_save().stats[Stat::runs] = 1;
  add_owned(roles().default_species);
  EXPECT_EQ(take_first_page(), PageId::news);
  EXPECT_EQ(take_first_page(), PageId::main);
}
