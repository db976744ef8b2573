#pragma once

// The chords of a whole track for one part, with the pitches of its bass and chord notes.

#include <vector>

#include "sound/pitch.h"
#include "sound/score.h"

struct Span {
  float beat = 0;  // its beginning, from the track's first beat on
  Chord chord;
  std::vector<int> notes;
  int bass = 0;

  // 1, 3, 5, 7 or 8, counted from the bass note upwards. 0 for any other number.
  int over_bass(int number) const;
};

class Harmony {
 public:
  Harmony(const Score& score, const Part& part);
  // The track's end is followed by its beginning.
  const Span& at(float beat) const;

 private:
  void add(const WrittenBar& bar, int up, float beat, const Part& part);

  std::vector<Span> spans_;
  float bar_, end_ = 0;
};

// The neighbouring step of the next bass note that fits the harmony best.
int lead_in(const Span& now, const Span& next);
