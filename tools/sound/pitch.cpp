/*
 * Translates between written notes and chords, note numbers and hertz. Notes count semitones as in
 * MIDI, with 60 for c4 and 69 for a4 at 440 Hz; chords hold a root and a bass from 0 to 11 and
 * steps above the root. Both readers share `read_letter`, which moves a position past what it has
 * read, so that they can judge the rest of the word.
 */
#include "sound/pitch.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <limits>

namespace {

struct ChordKind {
  const char* name;
  // Semitones above the root; those over 12 lie in the next octave, such as 14 for the ninth.
  std::vector<int> steps;
};

const std::vector<ChordKind>& chord_kinds() {
  static const std::vector<ChordKind> kinds = {
      {"", {0, 4, 7}},          {"m", {0, 3, 7}},        {"5", {0, 7}},
      {"6", {0, 4, 7, 9}},      {"m6", {0, 3, 7, 9}},    {"7", {0, 4, 7, 10}},
      {"m7", {0, 3, 7, 10}},    {"M7", {0, 4, 7, 11}},   {"mM7", {0, 3, 7, 11}},
      {"sus", {0, 5, 7}},       {"sus2", {0, 2, 7}},     {"7sus", {0, 5, 7, 10}},
      {"9sus", {0, 5, 10, 14}}, {"add9", {0, 4, 7, 14}}, {"madd9", {0, 3, 7, 14}},
      {"9", {0, 4, 10, 14}},    {"m9", {0, 3, 10, 14}},  {"M9", {0, 4, 11, 14}},
      {"7b9", {0, 4, 10, 13}},  {"7#9", {0, 4, 10, 15}}, {"7b5", {0, 4, 6, 10}},
      {"dim", {0, 3, 6}},       {"dim7", {0, 3, 6, 9}},  {"m7b5", {0, 3, 6, 10}},
      {"aug", {0, 4, 8}},       {"7#5", {0, 4, 8, 10}},  {"M7#11", {0, 4, 11, 18}},
  };
  return kinds;
}

constexpr int NO_NOTE = -99;

// A letter with its signs, from `at` on.
int read_letter(const std::string& word, size_t& at) {
  constexpr std::array<int, 7> SEMITONES = {9, 11, 0, 2, 4, 5, 7};  // a to g
  // Setting this bit makes capitals small, so "C" and "c" are the same.
  char letter = at < word.size() ? char(word[at] | 0x20) : ' ';
  if (letter < 'a' || letter > 'g') return NO_NOTE;
  int step = SEMITONES[size_t(letter - 'a')];
  // Only the first character can be the letter b; later ones are flats, so "bb" gives 10. The
  // result can leave 0 to 11: "cb" gives -1.
  for (++at; at < word.size() && (word[at] == '#' || word[at] == 'b'); ++at)
    step += word[at] == '#' ? 1 : -1;
  return step;
}

}  // namespace

float hz_of(float note) {
  return 440 * std::exp2((note - 69) / 12);
}

std::string name_of(int note) {
  constexpr std::array<const char*, 12> NAMES = {"c",  "c#", "d",  "d#", "e",  "f",
                                                 "f#", "g",  "g#", "a",  "a#", "b"};
  // 61 is "c#4": 61 % 12 is 1 and 61 / 12 - 1 is 4.
  return NAMES[size_t(note % 12)] + std::to_string(note / 12 - 1);
}

// `octave` carries over from note to note: after "c5", a plain "e" is 12 * 6 + 4 = 76. The caller
// starts with a negative value, meaning none is known yet.
int read_note(const std::string& word, int& octave, const Line& line) {
  size_t at = 0;
  int step = read_letter(word, at);
  bool numbered = at + 1 == word.size() && word[at] >= '0' && word[at] <= '9';
  if (step == NO_NOTE || (at < word.size() && !numbered)) line.fail("\"" + word + "\" is no note");
  if (numbered) octave = word[at] - '0';
  if (octave < 0) line.fail("the first note, \"" + word + "\", needs an octave number");
  return 12 * (octave + 1) + step;
}

// Finds the chord's own form of a third, fifth or seventh by its range, so "sus" gives 5 as its
// third. Where the chord has none, the plain fifth, 7, stands in.
int Chord::tone(int number) const {
  auto pick = [&](int from, int to) {
    for (int step : steps)
      if (step % 12 >= from && step % 12 <= to) return step % 12;
    return 7;
  };
  if (number == 3) return pick(2, 5);
  if (number == 7) return pick(9, 11);
  return pick(6, 8);
}

// "Am7/G" gives root 9, the steps of "m7" and bass 7; without a slash the bass is the root.
Chord read_chord(const std::string& word, const Line& line) {
  std::vector<std::string> halves = split(word, '/');
  size_t at = 0, bass_at = 0;
  Chord chord;
  int root = read_letter(halves[0], at);
  int bass = halves.size() > 1 ? read_letter(halves[1], bass_at) : root;
  for (const ChordKind& kind : chord_kinds())
    if (halves[0].substr(at) == kind.name) chord.steps = kind.steps;
  if (root == NO_NOTE || bass == NO_NOTE || halves.size() > 2 || chord.steps.empty())
    line.fail("\"" + word + "\" is no chord");
  // Brings "cb" from -1 to 11 and "b#" from 12 to 0.
  chord.root = (root + 12) % 12;
  chord.bass = (bass + 12) % 12;
  return chord;
}

// Tries each chord tone as the lowest, moves the result by octaves close to `middle`, and keeps
// the one with the least movement from `last`. If `last` is empty, only the distance to `middle`
// counts.
std::vector<int> voicing(const Chord& chord, int middle, const std::vector<int>& last) {
  std::vector<int> best;
  float least = std::numeric_limits<float>::max();
  for (size_t lowest = 0; lowest < chord.steps.size(); ++lowest) {
    std::vector<int> notes;
    for (size_t i = 0; i < chord.steps.size(); ++i) {
      int note = (chord.root + chord.steps[(lowest + i) % chord.steps.size()]) % 12;
      while (!notes.empty() && note <= notes.back()) note += 12;
      notes.push_back(note);
    }
    float mean = float(notes.front() + notes.back()) / 2;
    // G major from its root is 7, 11, 14 with a mean of 10.5. For a middle of 60 the lift is 48,
    // giving 55, 59, 62 and a cost of 1.2; coming from 55, 60, 64 adds 3.
    int lift = 12 * int(std::lround((float(middle) - mean) / 12));
    float cost = std::abs(mean + float(lift - middle)) * .8f;
    for (size_t i = 0; i < notes.size(); ++i) {
      notes[i] += lift;
      if (i < last.size()) cost += float(std::abs(notes[i] - last[i]));
    }
    if (cost < least) {
      least = cost;
      best = notes;
    }
  }
  return best;
}
