// The texts of data/sound: what they mean, and what is said about mistakes.

#include <gtest/gtest.h>

#include <set>

#include "engine/files.h"
#include "kit/sounds.h"
#include "sound/arrange.h"
#include "sound/effect.h"
#include "sound/make.h"
#include "sound/pitch.h"

namespace {

const std::string VOICES = R"(voice flute
  tri attack .01 sustain .8
voice kick loud -9 push
  sine pitch 190>50 for .2 attack .001
)";

const std::string HEAD = R"(tempo 120
beats 4
form A
part lead  flute
part bass  flute low C2
part drums kit
groove march
  kick X...x...
)";

std::string write(const std::string& name, const std::string& text) {
  std::string path = testing::TempDir() + name;
  EXPECT_TRUE(replace_file(path, text));
  return path;
}

Voices voices() {
  return read_voices(write("voices.txt", VOICES));
}

// part counts in the order of HEAD: 0 is the lead, 1 the bass, 2 the drums. The same voices serve
// for reading and for arranging.
std::string notes_of(const std::string& section, size_t part) {
  Voices v = voices();
  Score score = read_score(write("song.txt", HEAD + section), v);
  std::string notes;
  for (const PlayedNote& event : arrange(score, score.parts[part], v))
    notes += (notes.empty() ? "" : " ") + name_of(int(event.note));
  return notes;
}

template <class Work>
std::string fault_of(Work work) {
  // Only a Fault is turned into text. Any other exception passes through and fails the test by
  // itself.
  try {
    work();
  } catch (const Fault& fault) {
    return fault.what();
  }
  // None of the expected texts occurs in this one, so work that wrongly succeeds fails the check
  // and says why.
  return "no fault";
}

}  // namespace

TEST(Sound, ReadsScores) {
  struct Case {
    const char* section;
    size_t part;
    const char* notes;
  };
  // In the second row, figures count within the chord: 1 is its bass, c2 and then b2 for G/B, and
  // < is an octave away, up to c3 or down to b1. In the last row both shifts add up: c5 up 2 is
  // d5, and down 12 is d4.
  for (const Case& c : {
           Case{"section A\nchords C\nlead g5 - (a b) c6\n", 0, "g5 a5 b5 c6"},
           Case{"section A\nchords C | G/B\nbass 1 3 5 <\n", 1, "c2 e2 g2 c3 b2 g3 d3 b1"},
           Case{"section A\nchords F - G -\nlead x - - -\n", 0, "c4 f4 a4 b3 d4 g4"},
           Case{"section A up 2\nchords C\nlead c5\nbass like lead up -12\n", 1, "d4"},
       })
    EXPECT_EQ(notes_of(c.section, c.part), c.notes);
}

TEST(Sound, NamesFileLineAndFault) {
  struct Case {
    const char* text;
    const char* fault;
  };
  for (const Case& c : {
           Case{"section A\nchords H\n", "song.txt:10: \"H\" is no chord"},
           Case{"section A\nchords C\nlead h5\n", "song.txt:11: \"h5\" is no note"},
           Case{"section A\nchords C\nlead g\n",
                "song.txt:11: the first note, \"g\", needs an octave"},
           Case{"section A\nchords C\nlead c6 d e\n", "song.txt:11: 3 notes do not fill a bar"},
           Case{"section A\nchords C\nlead c6 b\n", "song.txt:11: \"b\" is a leap of"},
           Case{"section A\nchords C\nlead (c6 d\n", "song.txt:11: a bracket has no partner"},
           Case{"section A\nchords C\nlead c6 | d\n",
                "song.txt:11: the 2 bars of \"lead\" do not fill"},
           Case{"section A\nchords C\nflute c6\n", "song.txt:11: there is no part \"flute\""},
           Case{"section A\nchords C\ndrums polka\n", "song.txt:11: there is no groove \"polka\""},
           Case{"section B\nchords C\n", "song.txt: section \"A\" is missing"},
       }) {
    // Which part is asked for does not matter, since the fault ends the work before notes are
    // returned.
    std::string fault = fault_of([&] { notes_of(c.text, 0); });
    EXPECT_NE(fault.find(c.fault), std::string::npos) << fault;
  }
  for (const Case& c : {
           Case{"effect a\n sine pitch 900 fro .1\n",
                "effects.txt:2: \"fro\" is no setting of a layer"},
           Case{"effect a\n sine pitch 900\n", "effects.txt:2: the layer needs a length"},
           Case{"effect a loud -6\n sine pitch 900 for .008\n",
                "effects.txt:1: short peaks keep it"},
           Case{"effect a\n sine pitch 60 for .5\n", "effects.txt:1: \"a\" loses"},
       }) {
    std::string fault =
        fault_of([&] { make_effects(write("effects.txt", c.text), testing::TempDir()); });
    EXPECT_NE(fault.find(c.fault), std::string::npos) << fault;
  }
}

TEST(Sound, GivesTheSameFileTwice) {
  std::string song =
      write("song.txt", HEAD + "section A\nchords C | F\nlead c5 e g -\ndrums march\nbass 1\n");
  std::string bytes[2];
  // Voices and score are read anew each time, so anything that differs between two full runs would
  // show in the bytes.
  for (std::string& b : bytes) {
    make_music(write("voices.txt", VOICES), song, testing::TempDir() + "song.ogg");
    b = read_file(testing::TempDir() + "song.ogg").bytes;
  }
  EXPECT_EQ(bytes[0].substr(0, 4), "OggS");
  // Compared inside EXPECT_TRUE, so that a failure does not print two whole music files.
  EXPECT_TRUE(bytes[0] == bytes[1]);
}

TEST(Sound, HasAllThatTheGamePlays) {
  std::set<std::string_view> written, wanted;
  // written holds views into the names of these effects, so the vector must live as long as the
  // set. The path is relative, so the test has to run in the folder that contains data.
  std::vector<Effect> effects = read_effects("data/sound/effects.txt");
  for (const Effect& effect : effects) written.insert(effect.name);
  for (int i = 0; i < SFX_COUNT; ++i) wanted.insert(name_of(Sfx(i)));
  // Equal sets cut both ways: an effect without a text fails, and so does a text that no effect
  // uses.
  EXPECT_EQ(written, wanted);

  Voices v = read_voices("data/sound/voices.txt");
  // Starts behind Music::none, which stands for no track and is not looked up as a file.
  for (int i = int(Music::none) + 1; i < MUSIC_COUNT; ++i) {
    std::string track(name_of(Music(i)));
    Score score = read_score("data/sound/music/" + track + ".txt", v);
    // Each part a score declares must have at least one note, which catches parts left silent
    // through the whole track.
    for (const Part& part : score.parts) EXPECT_FALSE(arrange(score, part, v).empty()) << track;
  }
}
