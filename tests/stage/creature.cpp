#include "stage/creature.h"

#include <gtest/gtest.h>

namespace {

// Four frames of a tenth of a second, an attack of six.
Species walker() {
  Species species;
  Sheet sheet{32, 32, 16, 28, 4, 8, {}};
  sheet.ticks.fill(6);
  species.sheets[size_t(Clip::idle)] = species.sheets[size_t(Clip::walk)] = sheet;
  sheet.frames = 6;
  species.sheets[size_t(Clip::attack)] = sheet;
  return species;
}

}  // namespace

TEST(Creature, LooksWhereItIsTold) {
  EXPECT_EQ(facing_of(PI / 2), 0);   // towards the viewer
  EXPECT_EQ(facing_of(0), 2);        // right
  EXPECT_EQ(facing_of(-PI / 2), 4);  // away
  EXPECT_EQ(facing_of(PI), 6);       // left
  EXPECT_EQ(facing_of(-PI), 6);
}

TEST(Creature, GoesBackToWhatItDidAfterASingleMovement) {
  Species species = walker();
  Creature c = make_creature(species);
  keep_doing(c, Clip::walk);
  step_creature(c, 0.25f);
  EXPECT_EQ(c.frame, 2);

  do_once(c, Clip::attack);
  step_creature(c, 0.3f);
  do_once(c, Clip::attack);  // half way: nothing breaks it off
  EXPECT_EQ(c.frame, 3);
  keep_doing(c, Clip::idle);
  EXPECT_EQ(c.clip, Clip::attack);
  step_creature(c, 0.35f);
  EXPECT_EQ(c.clip, Clip::idle);
  EXPECT_EQ(c.frame, 0);
}

TEST(Creature, AttacksAsFastAsItsMove) {
  Species species = walker();
  Creature c = make_creature(species);
  do_attack(c, Clip::attack, 0.2f);
  step_creature(c, 0.19f);
  EXPECT_EQ(c.clip, Clip::idle);
  do_attack(c, Clip::attack, 5);
  EXPECT_EQ(c.pace, 1);
}

TEST(Creature, StaysOnTheLastFrameOfAHeldMovement) {
  Species species = walker();
  Creature c = make_creature(species);
  do_once(c, Clip::attack, 1, true);
  c.active = false;
  step_creature(c, 0.1f);
  for (int i = 0; i < 20; ++i) step_creature(c, 0.1f);
  EXPECT_EQ(c.clip, Clip::attack);
  EXPECT_EQ(c.frame, 5);
  c.fade = 0.2f;
  step_creature(c, 0.3f);
  EXPECT_TRUE(c.gone());
}
