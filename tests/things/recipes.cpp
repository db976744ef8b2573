/*
 * Reads recipes, paints them and checks the pictures, their paths and sizes, and the faults that
 * are reported. Some tests use the recipes of the game, by a relative path, so they must run where
 * data/things can be found. The others write a short recipe to a temporary folder and go through
 * the same reading and painting.
 */
#include "things/recipes.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "menu/machine_parts.h"

namespace {

// Each call overwrites the same one.txt, so only the latest recipe counts and faults name that
// file. The stream is a temporary that closes at the end of its statement, so the text is on disk
// before anyone reads it.
std::string folder_with(const std::string& recipe) {
  std::string folder = testing::TempDir() + "things";
  std::filesystem::create_directories(folder);
  std::ofstream(folder + "/one.txt") << recipe;
  return folder;
}

}  // namespace

TEST(Recipes, PaintEveryPictureOfTheGame) {
  Recipes recipes = read_recipes("data/things");
  for (const PictureRecipe& picture : recipes.pictures)
    EXPECT_FALSE(paint(recipes, picture).empty()) << picture.path;
}

TEST(Recipes, PutADrawingInOtherMaterialsWithAnOutline) {
  Recipes recipes =
      read_recipes(folder_with("material oak #b5763f\nmaterial gold #f4ae26\ndrawing lid "
                               "oak=Ww\nWw\n\npicture a\n  put lid oak=gold\n"));
  // The drawing is a single row of two pixels, and an outline of one pixel all round makes it 4 by
  // 3. The corner stays clear, (2, 1) is the second pixel in gold instead of oak, and (0, 1) is
  // outline.
  Pixels lid = paint(recipes, recipes.pictures[0]);
  ASSERT_EQ(lid.w, 4);
  ASSERT_EQ(lid.h, 3);
  EXPECT_EQ(lid.at(0, 0).a, 0);
  EXPECT_EQ(lid.at(2, 1), (Rgba{0xf4, 0xae, 0x26, 255}));
  EXPECT_EQ(lid.at(0, 1), recipes.materials["gold"].tones[size_t(Tone::line)]);
}

TEST(Recipes, PaintAFamilyOnceForEachName) {
  Recipes recipes = read_recipes(folder_with(
      "material oak #b5763f\nmaterial gold #f4ae26\npicture box_@ each=oak,gold\n  dots @ 1,1\n"));
  // The @ stands for each name in turn, in the path and in the steps alike: the second picture is
  // box_gold and its dot is gold.
  ASSERT_EQ(recipes.pictures.size(), 2u);
  EXPECT_EQ(recipes.pictures[1].path, "box_gold");
  EXPECT_EQ(paint(recipes, recipes.pictures[1]).at(1, 1), (Rgba{0xf4, 0xae, 0x26, 255}));
}

TEST(Recipes, TellWhatIsWrongAndWhere) {
  // The line in a fault counts from 1 and includes empty lines, as the case with a blank line
  // before "put lid" shows.
  struct Case {
    const char *recipe, *fault;
  } cases[] = {
      {"material oak #b5763\n", "one.txt:1: #b5763 should be a colour such as #a8683a"},
      {"material oak #b5763f soft\n", "one.txt:1: nobody knows what to do with \"soft\""},
      {"material oak #b5763f\ndrawing lid oak=Ww\nWw\nWww\n",
       "one.txt:4: this row has 3 pixels, the first one 2"},
      {"drawing lid oak=W\nWx\n", "one.txt:2: no role has the letter x"},
      {"picture a\n\n  put lid\n", "one.txt:3: there is no drawing \"lid\""},
      {"picture a\n  dots oak 1\n", "one.txt:2: there is no material \"oak\""},
      {"material oak #b5763f\npicture a\n  dots oak 1\n",
       "one.txt:3: 1 should be a place such as 3,4"},
      {"picture a\n  dance\n", "one.txt:2: nobody knows how to paint \"dance\""},
      {"  put lid\n", "one.txt:1: this step belongs to no picture"},
      {"picture a\nmaterial oak #b5763f\n  dots oak 1,1\n", "one.txt:3: this step belongs to no"},
      {"picture a\n", "one.txt:1: nothing is painted here"},
      {"material oak #b5763f\npicture a 8x8\n  dots oak 9,9\n", "one.txt:3: this changes nothing"},
      {"material oak #b5763f\npicture a\n  bar oak 1,1 500x9\n", "one.txt:2: this picture is too"},
      {"picture ../a\n", "one.txt:1: ../a should be a path"},
      {"picture a_@\n", "one.txt:1: a family needs @ in its path and each="},
      {"picture a each=b,c\n", "one.txt:1: a family needs @ in its path and each="},
      {"picture a times=2.5\n", "one.txt:1: times= should be a whole number"},
      {"picture a times=99\n", "one.txt:1: times=99 should be 1 to 16"},
      {"picture a like=a\n", "one.txt:1: no picture a stands above this one"},
      {"drawing lid oak=W#\n", "one.txt:1: no role can have"},
  };
  for (const Case& c : cases) {
    try {
      Recipes recipes = read_recipes(folder_with(c.recipe));
      // Reading and painting share one try, since a fault may come from either. The line after
      // this loop is reached only if neither complained.
      for (const PictureRecipe& picture : recipes.pictures) paint(recipes, picture);
      ADD_FAILURE() << c.recipe;
    } catch (const Fault& fault) {
      // Looks for the text anywhere in the message, so a case may give just a part of it.
      EXPECT_NE(std::string(fault.what()).find(c.fault), std::string::npos) << fault.what();
    }
  }
}

// Also for players who are colour-blind.
TEST(Recipes, TellTheMedalsOfTheTypesApartByTheirOutline) {
  Recipes recipes = read_recipes("data/things");
  std::map<std::string, Pixels> medals;
  for (const PictureRecipe& picture : recipes.pictures)
    if (picture.path.starts_with("assets/world/medal/") &&
        picture.path.find("hollow") == std::string::npos)
      medals[picture.path] = paint(recipes, picture);
  EXPECT_EQ(medals.size(), 18u);
  for (const auto& [name, one] : medals)
    for (const auto& [other_name, other] : medals) {
      // The map goes through its names in the same order in both loops, so stopping at the medal
      // itself compares each pair once: 18 * 17 / 2 = 153 pairs.
      if (name == other_name) break;
      int different = 0;
      // Counts pixels that are clear in one medal and not in the other. Colour and the degree of
      // transparency play no part, and both pictures must be of the same size.
      for (size_t i = 0; i < one.data.size(); ++i) different += !one.data[i].a != !other.data[i].a;
      EXPECT_GE(different, 60) << name << " and " << other_name;
    }
}

// The menu cuts them into frames of these sizes.
TEST(Recipes, PaintWholeFramesOfTheCapsuleMachine) {
  using namespace capsule_machine;
  const struct {
    std::string name;
    int frames;
    float size;
  } sheets[] = {
      {"capsule_red", TURN_FRAMES, SMALL_SIZE},  {"dropped_red", TURN_FRAMES, FALLING_SIZE},
      {"rising_red", RISING_FRAMES, LARGE_SIZE}, {"lid_red", LID_FRAMES, LARGE_SIZE},
      {"bowl_red", LID_FRAMES, LARGE_SIZE},      {"dial", DIAL_FRAMES, DIAL_SIZE},
      {"coin", FLIP_FRAMES, COIN_SIZE},          {"coin_gold", FLIP_FRAMES, COIN_SIZE},
      {"disc_fire", FLIP_FRAMES, DISC_SIZE}};
  std::map<std::string, const PictureRecipe*> recipes;
  const Recipes all = read_recipes("data/things");
  // The map points into `all`, which therefore has to outlive it.
  for (const PictureRecipe& picture : all.pictures) recipes[picture.path] = &picture;
  for (const auto& sheet : sheets) {
    // A path that is not in the map yields a null pointer here, which the next line reports.
    const PictureRecipe* picture = recipes["assets/machines/" + sheet.name];
    ASSERT_TRUE(picture) << sheet.name;
    // The frames lie side by side, so a sheet is as wide as all of them together and as high as
    // one.
    EXPECT_EQ(picture->w, sheet.frames * int(sheet.size)) << sheet.name;
    EXPECT_EQ(picture->h, int(sheet.size)) << sheet.name;
  }
}

// Without one the game draws a plain shape instead, which would be easy to miss.
TEST(Recipes, PaintTheWorldOfTheEarlierRevisions) {
  std::set<std::string> painted;
  // The loop binds to a member of the temporary, which keeps all the recipes alive until it ends.
  for (const PictureRecipe& picture : read_recipes("data/things").pictures)
    painted.insert(picture.path);
  for (const char* name : {"ground_grass",  "dirt_0",        "dirt_1",        "dirt_2",
                           "flower_pink",   "flower_yellow", "pool_water_0",  "pool_water_1",
                           "pool_water_2",  "pool_water_3",  "pool_lava_0",   "pool_lava_1",
                           "pool_lava_2",   "pool_lava_3",   "tree_a",        "tree_b",
                           "tree_dark",     "tree_autumn",   "rock_a",        "rock_b",
                           "tuft_a",        "tuft_b",        "bush",          "pebble",
                           "trap_bomb",     "trap_bolt",     "trap_bomb_off", "trap_poison_off",
                           "trap_fire_off", "trap_ice_off",  "trap_bolt_off"})
    EXPECT_TRUE(painted.contains(std::string("assets/older/") + name)) << name;
}
