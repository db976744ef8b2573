/*
 * Turns the lines of a music file into a Score in one pass. The first word of a line gets its
 * meaning from the state: before the first groove or section it sets something for the whole
 * piece, after "groove" it names a drum, and after "section" the row of a part. Parts, figures,
 * grooves and copied sections must therefore stand above their first use, while the form may name
 * sections further down, as it is checked at the end.
 */
#include "sound/score.h"

#include <cmath>

#include "sound/pitch.h"

namespace {

int note_number(Line& line, const std::string& what) {
  // Starts without a remembered octave, so nothing carries over from another note.
  int octave = -1;
  return read_note(line.word(what), octave, line);
}

// "-3", or "-6>0" for what grows.
void read_swell(const std::string& word, const Line& line, float& from, float& to) {
  // A single number is both the first and the last piece, so "-3" stays level while "-6>0" runs
  // from -6 to 0.
  std::vector<std::string> ends = split(word, '>');
  from = to_number(ends.front(), line);
  to = to_number(ends.back(), line);
}

// "march*6" is "march" and 6.
std::string take_count(const std::string& word, const Line& line, int& count) {
  std::vector<std::string> halves = split(word, '*');
  count = halves.size() > 1 ? int(to_number(halves[1], line)) : 1;
  if (count < 1 || count > 99) line.fail("\"" + word + "\" should be played 1 to 99 times");
  return halves[0];
}

class Reader {
 public:
  explicit Reader(const Voices& voices) : voices_(voices) {}

  // Can be called only once, since it moves score_ out at the end.
  Score read(const std::string& path) {
    score_.place = path;
    for (Line& line : read_lines(path)) read(line);
    if (score_.form.empty()) throw Fault(path + ": a line \"form SECTION...\" is missing");
    for (const std::string& name : score_.form) {
      auto section = score_.sections.find(name);
      if (section == score_.sections.end() || section->second.chords.empty())
        throw Fault(path + ": section \"" + name + "\" is missing or has no chords");
      // Rows may be shorter than the chords if they fit a whole number of times: 2 bars fit 8 bars
      // of chords, 3 do not.
      for (const auto& [part, row] : section->second.rows)
        if (size_t bars = section->second.chords.size(); bars % row.size())
          throw Fault(row.back().place + ": the " + std::to_string(row.size()) + " bars of \"" +
                      part + "\" do not fill the " + std::to_string(bars) + " of section " + name);
    }
    return std::move(score_);
  }

 private:
  void read(Line& line) {
    std::string word = line.word("");
    if (word == "section") return read_section(line);
    if (word == "groove") {
      groove_ = line.word("the groove's name");
      section_ = nullptr;
      // Written again, a groove starts empty. The entry exists from here on, so read_drums finds
      // the name even if no drum follows.
      score_.grooves[groove_].clear();
      return;
    }
    // section_ is asked first because groove_ keeps its name when a section begins.
    if (section_) return read_row(word, line);
    if (!groove_.empty()) return read_groove(word, line);
    read_head(word, line);
  }

  void read_head(const std::string& word, Line& line) {
    if (word == "tempo") {
      score_.tempo = line.number("the tempo");
    } else if (word == "beats") {
      score_.beats = int(line.number("the number of beats"));
    } else if (word == "swing") {
      score_.swing = line.number("how much it swings");
      score_.swing_unit = line.number("what swings");
      if (score_.swing_unit <= 0) line.fail("what swings must last longer than 0 beats");
    } else if (word == "room") {
      score_.room_seconds = line.number("the room's length");
      score_.room_bright = line.number("the room's brightness");
    } else if (word == "echo") {
      score_.echo_beats = line.number("the echo's beats");
      // The strength stays below 1, or the echoes would not die away.
      score_.echo_feedback = std::clamp(line.number("the echo's strength"), 0.f, .8f);
    } else if (word == "loud") {
      score_.loud = line.number("the loudness");
    } else if (word == "bright") {
      score_.bright = line.number("the brightness");
    } else if (word == "form") {
      score_.form = line.rest();
    } else if (word == "part") {
      read_part(line);
    } else if (word == "figure") {
      std::string name = line.word("the figure's name");
      // Read before the name is entered, so a new figure cannot contain itself.
      Row bars = read_bars(line);
      score_.figures[name] = bars;
    } else {
      line.fail("\"" + word + "\" is not known here");
    }
    // Checked after each line of the head; the defaults of 120 and 4 pass.
    if (score_.tempo < 20 || score_.tempo > 400 || score_.beats < 1 || score_.beats > 16)
      line.fail("20 to 400 beats a minute and 1 to 16 a bar can be played");
  }

  void read_part(Line& line) {
    Part part;
    part.place = line.place();
    part.name = line.word("the part's name");
    std::string voice = line.word("the part's voice");
    // The kit keeps a null voice, by which read_row knows the drums. Other parts point into the
    // caller's voices, which must outlive the score.
    if (voice != "kit") {
      if (!voices_.count(voice)) line.fail("there is no voice \"" + voice + "\"");
      part.voice = &voices_.at(voice);
    }
    // These point into the local part, so it is copied into the score only after all settings are
    // read.
    const std::map<std::string, float*> numbers = {{"mix", &part.mix},   {"pan", &part.pan},
                                                   {"echo", &part.echo}, {"room", &part.room},
                                                   {"gate", &part.gate}, {"strum", &part.strum},
                                                   {"duck", &part.duck}, {"lowcut", &part.lowcut}};
    while (line.more()) {
      std::string word = line.word("");
      if (auto number = numbers.find(word); number != numbers.end()) {
        *number->second = line.number(word);
      } else if (word == "low") {
        part.low = note_number(line, "the lowest note");
      } else if (word == "around") {
        part.around = note_number(line, "the middle note");
      } else {
        line.fail("\"" + word + "\" is no setting of a part");
      }
    }
    score_.parts.push_back(part);
  }

  void read_groove(const std::string& drum, Line& line) {
    if (!voices_.count(drum) || voices_.at(drum).loud == 0)
      line.fail("there is no drum \"" + drum + "\" (a voice with \"loud\")");
    std::vector<std::string> bars(1);
    while (line.more()) {
      std::string word = line.word("");
      if (word == "|") {
        bars.emplace_back();
      } else if (word.find_first_not_of("Xxo.") != std::string::npos) {
        line.fail("\"" + word + "\": drums are written with X, x, o and .");
      } else {
        // Spaces are only for the eye: "X.x. x..." becomes one bar of 8 signs.
        bars.back() += word;
      }
    }
    // A "|" at the end of the line leaves an empty bar too and is refused, unlike in read_bars.
    for (const std::string& bar : bars)
      if (bar.empty()) line.fail("a bar is empty");
    score_.grooves[groove_][drum] = bars;
  }

  void read_section(Line& line) {
    std::string name = line.word("the section's name");
    Section section;
    while (line.more()) {
      std::string word = line.word("");
      if (word == "like") {
        std::string other = line.word("the other section's name");
        if (!score_.sections.count(other)) line.fail("there is no section \"" + other + "\" above");
        // Replaces all settings read so far, so "loud" and "up" have to come after "like".
        section = score_.sections[other];
      } else if (word == "loud") {
        read_swell(line.word("the loudness"), line, section.from, section.to);
      } else if (word == "up") {
        section.up = int(line.number("the semitones"));
        if (std::abs(section.up) > 24) line.fail("at most 24 semitones up or down");
      } else {
        line.fail("\"" + word + "\" is no setting of a section");
      }
    }
    // Elements of a std::map stay where they are, so the pointer holds while more sections are
    // added.
    section_ = &(score_.sections[name] = section);
    fresh_.clear();
  }

  // Rows of one name follow one another; the first one replaces what came from the other section.
  void read_row(const std::string& head, Line& line) {
    std::vector<std::string> halves = split(head, ':');
    const std::string& name = halves[0];
    const Part* part = nullptr;
    // If two parts share a name, the last one counts.
    for (const Part& p : score_.parts)
      if (p.name == name) part = &p;
    if (!part && name != "chords") line.fail("there is no part \"" + name + "\"");

    Row& row = name == "chords" ? section_->chords : section_->rows[name];
    if (!fresh_[name]) row.clear();
    fresh_[name] = true;
    Row bars = part && !part->voice    ? read_drums(line)
               : line.peek() == "like" ? double_row(line)
                                       : read_bars(line);
    float from = 0, to = 0;
    if (halves.size() > 1) read_swell(halves[1], line, from, to);
    // The swell spans the bars of this line alone: "-6>0" over 4 bars gives -6 to -4.5, then -4.5
    // to -3, and so on up to 0. It replaces the levels that bars copied from another part bring
    // along.
    for (size_t i = 0; i < bars.size(); ++i) {
      bars[i].from = std::lerp(from, to, float(i) / float(bars.size()));
      bars[i].to = std::lerp(from, to, float(i + 1) / float(bars.size()));
      row.push_back(bars[i]);
    }
  }

  // "like lead up 12" plays what another part of the section plays.
  Row double_row(Line& line) {
    line.word("");
    std::string other = line.word("the other part's name");
    if (!section_->rows.count(other)) line.fail("part \"" + other + "\" plays nothing above");
    // A copy of the row as it stands now; lines added to the other part further down are not
    // followed.
    Row bars = section_->rows[other];
    if (!line.more()) return bars;
    if (line.word("") != "up") line.fail("only \"up SEMITONES\" can follow here");
    int up = int(line.number("the semitones"));
    // Adds up along a chain: a double up 12, doubled again up 7, is 19 semitones higher.
    for (WrittenBar& bar : bars) bar.up += up;
    return bars;
  }

  Row read_drums(Line& line) {
    Row bars;
    while (line.more()) {
      std::string word = line.word("");
      int count;
      std::string name = take_count(word, line, count);
      if (name != "rest" && !score_.grooves.count(name))
        line.fail("there is no groove \"" + name + "\"");
      // i becomes the bar's turn: "march*3" gives turns 0, 1 and 2, and the next word starts at 0
      // again.
      for (int i = 0; i < count; ++i) bars.push_back({line.place(), {name}, i, 0, 0, 0});
    }
    return bars;
  }

  // "@name*3" stands for whole bars.
  Row read_bars(Line& line) {
    Row bars;
    WrittenBar bar{line.place(), {}, 0, 0, 0, 0};
    while (line.more()) {
      std::string word = line.word("");
      if (word[0] == '@') {
        if (!bar.words.empty()) line.fail("\"" + word + "\" must begin a bar");
        int count;
        auto figure = score_.figures.find(take_count(word.substr(1), line, count));
        if (figure == score_.figures.end()) line.fail("there is no figure for \"" + word + "\"");
        // The count is in bars, not in rounds: a figure of 2 bars with "*3" gives its first,
        // second and first bar.
        for (int i = 0; i < count; ++i) {
          bars.push_back(figure->second[size_t(i) % figure->second.size()]);
          bars.back().place = line.place();
        }
        // The "|" after a figure is optional. Left in place, it would end an empty bar and fail.
        if (line.peek() == "|") line.word("");
      } else if (word == "|") {
        if (bar.words.empty()) line.fail("a bar is empty; \".\" is a rest");
        bars.push_back(bar);
        bar.words.clear();
      } else {
        bar.words.push_back(word);
      }
    }
    if (!bar.words.empty()) bars.push_back(bar);
    if (bars.empty()) line.fail("nothing is written here");
    return bars;
  }

  const Voices& voices_;
  Score score_;
  Section* section_ = nullptr;
  std::string groove_;
  // Names of the rows that the current section has already written itself; read_section clears it.
  std::map<std::string, bool> fresh_;
};

}  // namespace

Score read_score(const std::string& path, const Voices& voices) {
  return Reader(voices).read(path);
}
