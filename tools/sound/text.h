#pragma once

// Reads the text files that describe sounds: lines of words with their positions, so that errors
// are reported with file and line.

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct Fault : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class Line {
 public:
  Line(std::string place, std::vector<std::string> words)
      : place_(std::move(place)), words_(std::move(words)) {}

  bool more() const { return next_ < words_.size(); }
  bool more_numbers() const;
  std::string peek() const { return more() ? words_[next_] : ""; }
  // `what` names the expected word in error messages.
  std::string word(const std::string& what);
  float number(const std::string& what);
  float number_or(float otherwise) { return more_numbers() ? number("") : otherwise; }
  std::vector<std::string> rest() const { return {words_.begin() + long(next_), words_.end()}; }

  const std::string& place() const { return place_; }
  [[noreturn]] void fail(const std::string& what) const { throw Fault(place_ + ": " + what); }

 private:
  std::string place_;  // "data/sound/voices.txt:12"
  std::vector<std::string> words_;
  size_t next_ = 0;
};

// Without empty lines and what stands behind a word that begins with "#". Brackets and bars are
// words of their own.
std::vector<Line> read_lines(const std::string& path);

std::vector<std::string> split(std::string_view text, char at);
float to_number(const std::string& word, const Line& line);
