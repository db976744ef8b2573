/*
 * Looks up the name of each sound effect, and the name and tempo of the pieces of music, in the
 * text files under data/sound, so that code and data cannot drift apart unnoticed.
 */
#include "kit/sounds.h"

#include <gtest/gtest.h>

#include "engine/files.h"

// What the game asks for is what data/sound plays.
TEST(Sounds, AreAllWritten) {
  std::string effects = read_game_file("data/sound/effects.txt").value_or("");
  for (int i = 0; i < SFX_COUNT; ++i) {
    std::string name(name_of(Sfx(i)));
    EXPECT_NE(effects.find("\neffect " + name + " "), std::string::npos) << name;
  }
  // Starts at 1, so music 0 needs no score.
  for (int i = 1; i < MUSIC_COUNT; ++i) {
    std::string name(name_of(Music(i)));
    std::string score = read_game_file("data/sound/music/" + name + ".txt").value_or("");
    // The line breaks on both sides make it a whole line: a tempo of 12 is not found in 120.
    std::string tempo = "\ntempo " + std::to_string(int(tempo_of(Music(i)))) + "\n";
    EXPECT_NE(score.find(tempo), std::string::npos) << name;
  }
  EXPECT_EQ(name_of(Sfx::shot_last), "shot_fairy");
  EXPECT_EQ(name_of(Sfx::xp), "xp");
}
