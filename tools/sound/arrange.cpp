/*
 * Plays one part through the whole form of a score, bar by bar. A bar's words share its time, and
 * each becomes notes, whose pitches are written out or come from Harmony; a part without a voice
 * plays drum grooves instead. Times are counted in beats until finish() turns them into seconds,
 * with swing, accents and small deviations. The last pitch, the octave and the held notes pass
 * from word to word, so the bars must be played in order.
 */
#include "sound/arrange.h"

#include <cmath>
#include <memory>

#include "sound/harmony.h"

namespace {

constexpr int MAX_LEAP = 9;  // semitones; a wider leap is probably a missing octave number

size_t bars_of(const Score& score) {
  size_t bars = 0;
  for (const std::string& name : score.form) bars += score.sections.at(name).chords.size();
  return bars;
}

// Swing makes the first of two neighbours longer.
float seconds_at(const Score& score, float beat) {
  // The delay grows up to the middle of a pair and shrinks to 0 at its end, so pairs still begin
  // on time. With a unit of .5 and a swing of .2, beat .5 moves to .6, which is .3 seconds at
  // tempo 120.
  float pair = 2 * score.swing_unit, within = std::fmod(beat, pair) / score.swing_unit;
  float late = within < 1 ? within * score.swing : (2 - within) * score.swing;
  return (beat + late * score.swing_unit) * 60 / score.tempo;
}

class Player {
 public:
  // The seed comes from the score's place and the part's name, so a part gets the same deviations
  // each time.
  Player(const Score& score, const Part& part, const Voices& voices)
      : score_(score),
        part_(part),
        voices_(voices),
        harmony_(score, part),
        chance_(hash_text(score.place + " " + part.name)) {}

  std::vector<PlayedNote> play() {
    float beat = 0;
    for (const std::string& name : score_.form) {
      const Section& section = score_.sections.at(name);
      auto row = section.rows.find(part_.name);
      // A "-" can't prolong a note of the section before. last_ stays, so leaps are checked across
      // the border too.
      octave_ = -1;
      held_.clear();
      for (size_t i = 0; i < section.chords.size(); ++i, beat += float(score_.beats)) {
        if (row == section.rows.end()) continue;
        // A row shorter than its section starts again: 2 written bars fill 8 bars of chords by
        // playing four times.
        const WrittenBar& bar = row->second[i % row->second.size()];
        float bars = float(section.chords.size());
        // The section's rise in decibels is spread over its bars. From 0 to 4 over four bars, the
        // second bar goes from 1 to 2, on top of its own levels.
        from_ = bar.from + std::lerp(section.from, section.to, float(i) / bars);
        to_ = bar.to + std::lerp(section.from, section.to, float(i + 1) / bars);
        bar_ = beat;
        up_ = bar.up + section.up;
        if (part_.voice) {
          play_bar(bar);
        } else {
          play_drums(bar);
        }
      }
    }
    for (PlayedNote& event : events_) finish(event);
    return std::move(events_);
  }

 private:
  void play_drums(const WrittenBar& bar) {
    if (bar.words[0] == "rest") return;
    for (const auto& [drum, bars] : score_.grooves.at(bar.words[0])) {
      const std::string& hits = bars[size_t(bar.turn) % bars.size()];
      for (size_t i = 0; i < hits.size(); ++i) {
        if (hits[i] == '.') continue;
        // The characters share the bar equally: in 4 beats with 16 characters, the one at index 6
        // falls on beat 1.5.
        float beat = bar_ + float(score_.beats) * float(i) / float(hits.size());
        PlayedNote& event = add(beat, 0, 60, hits[i] == 'X' ? 2.5f : hits[i] == 'o' ? -8.f : 0.f);
        // Points into the caller's voices, which must therefore outlive the notes.
        event.drum = &voices_.at(drum);
      }
    }
  }

  void play_bar(const WrittenBar& bar) {
    line_ = std::make_unique<Line>(bar.place, bar.words);
    play_slots(0, bar.words.size(), bar_, float(score_.beats));
  }

  // The words from `at` to `end` share the time equally; a bracket counts as one word.
  void play_slots(size_t at, size_t end, float beat, float beats) {
    const std::vector<std::string> words = line_->rest();
    // First and last index of each slot, equal for a single word. In "A ( B C )" they are 0, 0 and
    // 1, 4: over 4 beats A gets 2, and B and C get 1 each.
    std::vector<std::pair<size_t, size_t>> slots;
    for (size_t i = at; i < end; ++i) {
      size_t first = i;
      for (int depth = 0; i < end; ++i) {
        depth += words[i] == "(" ? 1 : words[i] == ")" ? -1 : 0;
        if (depth == 0) break;
      }
      if (i == end || (words[i] == ")" && first == i)) line_->fail("a bracket has no partner");
      slots.push_back({first, i});
    }
    int count = int(slots.size());
    // Only a group that lasts a full bar is checked. With 4 beats, 2 or 8 slots fit, but 3 or 6
    // don't; a shorter bracket may hold 3.
    if (beats == float(score_.beats) && count % score_.beats && score_.beats % count)
      line_->fail(std::to_string(count) + " notes do not fill a bar of " +
                  std::to_string(score_.beats) + " beats");
    float step = beats / float(count);
    for (size_t i = 0; i < slots.size(); ++i) {
      float start = beat + step * float(i);
      if (slots[i].first == slots[i].second) {
        play_word(words[slots[i].first], start, step);
      } else {
        play_slots(slots[i].first + 1, slots[i].second, start, step);
      }
    }
  }

  void play_word(std::string word, float beat, float beats) {
    if (word == ".") return held_.clear();
    if (word == "-") return hold(beat, beats);
    float strength = 0, share = 1;
    bool slide = word[0] == '~';
    if (slide) word.erase(0, 1);
    // Marks can be combined in any order, and repeated ones add up: "!!" is 6 decibels. The first
    // character is never taken as a mark.
    for (; word.size() > 1 && std::string("'!?").find(word.back()) != std::string::npos;
         word.pop_back()) {
      if (word.back() == '\'') share = .45f;
      if (word.back() == '!') strength += 3;
      if (word.back() == '?') strength -= 4;
    }
    sound(word, beat, beats * share, strength, slide);
  }

  void sound(const std::string& word, float beat, float beats, float strength, bool slide) {
    held_.clear();
    word_ = word;
    strength_ = strength;
    span_ = &harmony_.at(beat);
    // Must be read before notes_for(), because melody() overwrites last_.
    float before = last_;
    std::vector<int> notes = notes_for(word, beat, beats);
    for (size_t i = 0; i < notes.size(); ++i) {
      PlayedNote& event = add(beat, beats, float(notes[i]), strength);
      // last_ is kept without up_, so it is added here. With no different melody note before it,
      // the slide starts two semitones below.
      if (slide) event.from = before > 0 && before != last_ ? before + float(up_) : event.note - 2;
      // Strums alternate between down and up.
      size_t order = strums_ % 2 ? notes.size() - 1 - i : i;
      // The strum is in seconds, but times are still in beats here: .02 seconds at tempo 120 are
      // .04 beats.
      event.at += part_.strum * float(order) * score_.tempo / 60;
      // An index, because a pointer would break when events_ grows.
      held_.push_back(events_.size() - 1);
    }
    if (notes.size() > 1) ++strums_;
  }

  // Chord notes are played again when the chord changes.
  void hold(float beat, float beats) {
    if (held_.empty()) return;
    // These words take their pitch from the chord; a named note or a "<" is simply prolonged.
    // Comparing addresses works because the spans don't change after Harmony's constructor.
    bool follows = word_ == "x" || word_[0] == 'v' || (word_[0] >= '1' && word_[0] <= '9');
    if (follows && &harmony_.at(beat) != span_) return sound(word_, beat, beats, strength_, false);
    for (size_t i : held_) events_[i].length += beats;
  }

  std::vector<int> notes_for(const std::string& word, float beat, float beats) {
    if (word == "x") return span_->notes;
    if (word == "<") return {lead_in(*span_, harmony_.at(beat + beats))};
    int number = word.back() - '0';
    if (word.size() == 2 && word[0] == 'v' && number >= 1 && number <= 9) {
      int i = number - 1, n = int(span_->notes.size());
      // Numbers beyond the chord's notes go on an octave higher: with 3 notes, "v4" is the first
      // one plus 12. up_ isn't added, since Harmony has already moved the chords by the section's
      // share.
      return {span_->notes[size_t(i % n)] + 12 * (i / n)};
    }
    if (word.size() == 1 && number >= 1 && number <= 9) {
      int note = span_->over_bass(number);
      if (!note) line_->fail("the bass counts 1, 3, 5, 7 and 8");
      return {note};
    }
    return {melody(word)};
  }

  int melody(const std::string& word) {
    bool numbered = word.back() >= '0' && word.back() <= '9';
    int note = read_note(word, octave_, *line_);
    // A leap of 9 semitones passes and 10 fails, unless the word ends with its octave number. A
    // last_ of 0 means that there was no note yet.
    if (!numbered && last_ > 0 && std::abs(float(note) - last_) > MAX_LEAP)
      line_->fail("\"" + word + "\" is a leap of " + std::to_string(std::abs(note - int(last_))) +
                  " semitones; write its octave number");
    last_ = float(note);
    return note + up_;
  }

  PlayedNote& add(float beat, float beats, float note, float strength) {
    PlayedNote event;
    event.at = beat;
    event.length = beats;
    event.note = note;
    event.strength = strength + std::lerp(from_, to_, (beat - bar_) / float(score_.beats));
    events_.push_back(event);
    return events_.back();
  }

  // Converts beats to seconds, and adds accents that aren't in the score.
  void finish(PlayedNote& event) {
    float in_bar = std::fmod(event.at, float(score_.beats)),
          off = event.at - std::floor(event.at + .01f);
    // A bar's beginning gains a decibel, and notes between the beats lose one. The .01 above lets
    // a beat of 1.995 still count as beat 2.
    event.strength += in_bar < .05f ? 1 : off > .05f ? -1.f : 0;
    // Each four bars form an arch that adds up to .9 decibels in the middle.
    float phrase = event.at / (4 * float(score_.beats));
    event.strength += .9f * std::sin(PI * (phrase - std::floor(phrase))) + chance_.range(-.6f, .6f);
    if (!event.drum)
      event.strength += std::clamp((event.note - float(part_.around)) * .08f, -1.5f, 1.5f);
    // Both ends are converted before event.at is overwritten, and separately, because swing moves
    // them differently.
    float start = seconds_at(score_, event.at), end = seconds_at(score_, event.at + event.length);
    event.length = std::max(.03f, (end - start) * part_.gate);
    event.at = std::max(0.f, start + chance_.range(-.002f, .002f) * (event.drum ? 1 : 2));
  }

  const Score& score_;
  const Part& part_;
  const Voices& voices_;
  Harmony harmony_;
  Random chance_;
  std::vector<PlayedNote> events_;
  std::unique_ptr<Line> line_;
  float bar_ = 0, from_ = 0, to_ = 0;
  int up_ = 0;
  int octave_ = -1;
  float last_ = 0;
  // What a "-" goes on with.
  std::vector<size_t> held_;
  std::string word_;
  float strength_ = 0;
  const Span* span_ = nullptr;
  size_t strums_ = 0;
};

}  // namespace

float seconds_of(const Score& score) {
  return float(bars_of(score)) * float(score.beats) * 60 / score.tempo;
}

std::vector<PlayedNote> arrange(const Score& score, const Part& part, const Voices& voices) {
  return Player(score, part, voices).play();
}
