/*
 * Lays the chords of the whole form out as spans in order of time, and finds the one that sounds
 * at a beat. Each span's chord notes and bass are chosen with the span before it in view, so
 * changing one chord can move the pitches after it.
 */
#include "sound/harmony.h"

#include <cmath>
#include <cstdlib>

Harmony::Harmony(const Score& score, const Part& part) : bar_(float(score.beats)) {
  for (const std::string& name : score.form) {
    const Section& section = score.sections.at(name);
    for (const WrittenBar& bar : section.chords) {
      add(bar, section.up, end_, part);
      end_ += bar_;
    }
  }
}

void Harmony::add(const WrittenBar& bar, int up, float beat, const Part& part) {
  Line line(bar.place, bar.words);
  for (float step = bar_ / float(bar.words.size()); line.more(); beat += step) {
    std::string word = line.word("");
    if (word == "-" && !spans_.empty()) continue;
    Span span{beat, read_chord(word, line), {}, 0};
    // The 120 keeps the sum positive when up is negative: root 2 moved by -3 gives 11.
    span.chord.root = (span.chord.root + up + 120) % 12;
    span.chord.bass = (span.chord.bass + up + 120) % 12;
    span.notes =
        voicing(span.chord, part.around, spans_.empty() ? std::vector<int>{} : spans_.back().notes);
    // The bass uses the nearest octave within its range.
    int last = spans_.empty() ? part.low + 5 : spans_.back().bass;
    // The lowest fitting pitch from part.low upwards: with low 28 and bass 0 it is 36.
    span.bass = part.low + (span.chord.bass - part.low % 12 + 12) % 12;
    if (span.bass - part.low < 4 && std::abs(span.bass + 12 - last) < std::abs(span.bass - last))
      span.bass += 12;
    spans_.push_back(span);
  }
}

const Span& Harmony::at(float beat) const {
  // The .01 makes up for rounding, so a beat just short of a change gets the new chord.
  beat = std::fmod(beat + .01f, end_);
  size_t i = 0;
  while (i + 1 < spans_.size() && spans_[i + 1].beat <= beat) ++i;
  return spans_[i];
}

int Span::over_bass(int number) const {
  if (number == 1) return bass;
  if (number == 8) return bass + 12;
  if (number != 3 && number != 5 && number != 7) return 0;
  int above = (chord.root + chord.tone(number) - bass % 12 + 24) % 12;
  // If the bass already plays this tone, the root is used.
  if (above == 0) above = (chord.root - bass % 12 + 12) % 12;
  return bass + above;
}

int lead_in(const Span& now, const Span& next) {
  // Earlier steps are preferred, and the first that is a tone of either chord wins.
  for (int step : {-1, -2, 2, 1})
    for (const Span* span : {&now, &next})
      for (int tone : span->chord.steps)
        if ((next.bass + step - span->chord.root - tone) % 12 == 0) return next.bass + step;
  return next.bass - 1;
}
