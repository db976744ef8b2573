// Runs the program that plays the texts of data/sound, as the build does.

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>

#include "engine/files.h"

namespace {

const std::string FOLDER = testing::TempDir() + "sound/";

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

struct Answer {
  // What pclose() returns is a wait status, not the bare exit code. It is good for telling zero
  // from non-zero.
  int code;
  std::string text;
};

Answer run(const std::string& words) {
  // 2>&1 brings the error output into the same pipe, since the faults have to be read as well.
  std::FILE* pipe = popen((std::string(SOUND) + " " + words + " 2>&1").c_str(), "r");
  std::string text;
  // c is an int so that EOF differs from every byte. Reading to the end before pclose() keeps the
  // program from stalling on a full pipe.
  for (int c; (c = std::fgetc(pipe)) != EOF;) text += char(c);
  return {pclose(pipe), text};
}

std::string write(const std::string& name, const std::string& text) {
  std::filesystem::create_directories(FOLDER);
  EXPECT_TRUE(replace_file(FOLDER + name, text));
  return FOLDER + name;
}

// Runs the program on HEAD plus this section and gathers the note names of one part, separated by
// spaces.
std::string notes_of(const std::string& section, const std::string& part) {
  std::string voices = write("voices.txt", VOICES);
  std::string text = run("notes " + voices + " " + write("song.txt", HEAD + section)).text;
  std::string notes;
  for (size_t at = 0, end; (end = text.find('\n', at)) != std::string::npos; at = end + 1) {
    std::string line = text.substr(at, end - at);
    if (line.rfind(part + " ", 0) != 0) continue;
    // The name of the note stands between " s " and the next space.
    size_t name = line.find(" s ") + 3;
    notes += (notes.empty() ? "" : " ") + line.substr(name, line.find(' ', name) - name);
  }
  // Without a single note the whole output is returned, so a fault shows up in the comparison. The
  // last check of ReadsScores relies on this.
  return notes.empty() ? text : notes;
}

}  // namespace

TEST(Sound, ReadsScores) {
  // The dash holds g5 for a second beat, and a and b share the third. Notes without an octave take
  // the one nearest to the note before.
  EXPECT_EQ(notes_of("section A\nchords C\nlead g5 - (a b) c6\n", "lead"), "g5 a5 b5 c6");
  EXPECT_EQ(notes_of("section A\nchords C | G/B\nbass 1 3 5 <\n", "bass"),
            "c2 e2 g2 c3 b2 g3 d3 b1");
  // x plays the whole chord and is struck again when the chord changes, hence three notes for F
  // and three for G.
  EXPECT_EQ(notes_of("section A\nchords F - G -\nlead x - - -\n", "lead"), "c4 f4 a4 b3 d4 g4");
  EXPECT_EQ(notes_of("section A\nchords C*1\nlead c5\n", "lead"),
            FOLDER + "song.txt:10: \"C*1\" is no chord\n");
}

TEST(Sound, NamesFileLineAndFault) {
  struct Case {
    const char* section;
    const char* fault;
  };
  for (const Case& c : {
           Case{"section A\nchords C\nlead h5\n", "song.txt:11: \"h5\" is no note"},
           Case{"section A\nchords C\nlead g\n",
                "song.txt:11: the first note, \"g\", needs an octave"},
           Case{"section A\nchords C\nlead c6 d e\n", "song.txt:11: 3 notes do not fill a bar"},
           Case{"section A\nchords C\nlead c6 b\n", "song.txt:11: \"b\" is a leap of"},
           Case{"section A\nchords C\nlead (c6 d\n", "song.txt:11: a bracket has no partner"},
           Case{"section A\nchords C\nflute c6\n", "song.txt:11: there is no part \"flute\""},
           Case{"section A\nchords C\ndrums polka\n", "song.txt:11: there is no groove \"polka\""},
           Case{"section B\nchords C\n", "song.txt: section \"A\" is missing"},
       }) {
    Answer answer =
        run("notes " + write("voices.txt", VOICES) + " " + write("song.txt", HEAD + c.section));
    EXPECT_NE(answer.code, 0);
    // The expected text is only a part of the output, so the folder before it and the words after
    // it may differ.
    EXPECT_NE(answer.text.find(c.fault), std::string::npos) << answer.text;
  }
  // These texts are written without HEAD, so their lines count from 1.
  for (const Case& c : {
           Case{"effect a\n sine pitch 900 fro .1\n",
                "effects.txt:2: \"fro\" is no setting of a layer"},
           Case{"effect a\n sine pitch 900\n", "effects.txt:2: the layer needs a length"},
           Case{"effect a\n sine pitch 60 for .5\n", "effects.txt:1: \"a\" loses"},
       }) {
    Answer answer = run("effects " + write("effects.txt", c.section) + " " + FOLDER);
    EXPECT_NE(answer.code, 0);
    EXPECT_NE(answer.text.find(c.fault), std::string::npos) << answer.text;
  }
}

TEST(Sound, GivesTheSameFileTwice) {
  std::string voices = write("voices.txt", VOICES);
  std::string song =
      write("song.txt", HEAD + "section A\nchords C | F\nlead c5 e g -\nbass 1 5\ndrums march\n");
  std::string bytes[2];
  // Both rounds write to the same path, so the bytes are read before the next round replaces them.
  for (std::string& b : bytes) {
    Answer answer = run("music " + voices + " " + song + " " + FOLDER + "song.ogg");
    EXPECT_EQ(answer.code, 0) << answer.text;
    b = read_file(FOLDER + "song.ogg").bytes;
  }
  // Every Ogg page starts with these four letters. Two equal but empty or broken files would fail
  // here.
  EXPECT_EQ(bytes[0].substr(0, 4), "OggS");
  EXPECT_TRUE(bytes[0] == bytes[1]);
}
