/*
 * Checks what the profile makes of the save: the nick, the selected creature, the favourite type
 * and the medals of types.
 */
#include "progress/profile.h"

#include "content/species.h"
#include "player.h"
#include "progress/collection.h"

using Profile = NewPlayer;

TEST_F(Profile, KeepsSixteenLettersOfANick) {
  // Letters count, not bytes, though ñ and ú take two each in UTF-8. The last nick is trimmed
  // after the cut: its sixteenth letter is a space, so fifteen remain.
  const std::pair<const char*, const char*> cases[] = {{"   ", ""},
                                                       {"  Ana ", "Ana"},
                                                       {"", ""},
                                                       {"ñandúñandúñandúñandú", "ñandúñandúñandúñ"},
                                                       {"123456789012345 78", "123456789012345"}};
  for (auto [typed, kept] : cases) {
    set_nick(typed);
    EXPECT_EQ(saved().nickname, kept);
  }
}

TEST_F(Profile, GoesRoundAmongOwnedCreatures) {
  change_selected_creature(1);
  const int first = saved().selected;  // nobody is owned yet
  for (int species : {30, 10, 20}) add_owned(species);
  EXPECT_EQ(saved().selected, first);
  // Starts from a creature that isn't owned.
  const std::pair<int, int> steps[] = {{1, 10}, {-1, 30}, {1, 10}, {1, 20}};
  change_save().selected = 500;
  for (auto [step, selected] : steps) {
    change_selected_creature(step);
    EXPECT_EQ(saved().selected, selected);
  }
  // An unowned creature acts as place -1 before 10, 20 and 30: a step on leads to place 0, and a
  // step back to -2, which wraps round to place 1, so 20.
  change_save().selected = 500;
  change_selected_creature(-1);
  EXPECT_EQ(saved().selected, 20);
}

TEST_F(Profile, LikesTheTypeThatIsOwnedMostUntilOneIsChosen) {
  EXPECT_EQ(favourite_type(), selected_species().types[0]);
  int ghosts = 0;
  for (const Species& species : all_species())
    if (species.has(Type::ghost) && ++ghosts) add_owned(species.number);
  EXPECT_EQ(favourite_type(), Type::ghost);
  EXPECT_EQ(owned_types()[0].count, ghosts);
  change_save().favourite_type = "normal";
  change_favourite_type(-1);
  EXPECT_EQ(favourite_type(), Type::fairy);
  // A type the game doesn't know counts as none chosen, so the most owned one is back.
  change_save().favourite_type = "sound";
  EXPECT_EQ(favourite_type(), Type::ghost);
}

TEST_F(Profile, CountsMedalsOfTypes) {
  EXPECT_EQ(type_medals(), 0);
  change_save().stats[defeated_of(Type::bug)] = 250;
  change_save().stats[super_move_crystal_of(Type::ice)] = 1;
  EXPECT_EQ(type_medals(), 2);
}
