#pragma once

// Parses one line of a recipe, word by word: `rock slate 12,40 20x16 seed=3`. Missing, misspelt and
// unused words are reported with file and line.

#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/maths.h"
#include "engine/pixels.h"

struct Fault : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class Line {
 public:
  Line() = default;
  Line(std::string file, int number, const std::string& text);

  // The same line with a name in place of each @.
  Line with(const std::string& name) const;

  bool empty() const { return words_.empty() && options_.empty(); }
  [[noreturn]] void fail(const std::string& what) const;

  // The next word. `what` names what is expected, as "a material".
  std::string word(const char* what);
  bool more() const { return next_ < words_.size(); }
  std::string peek() const { return more() ? words_[next_] : ""; }
  Vec2 point(const char* what = "a place such as 3,4") { return pair(',', what); }
  Vec2 size();
  Rgba colour();

  std::string option(const std::string& name, const std::string& otherwise);
  // One of the names of `choices`, which maps them to values.
  template <class T>
  T option(const std::string& name, const std::map<std::string, T>& choices, T otherwise) {
    std::string text = option(name, "");
    if (text.empty()) return otherwise;
    auto found = choices.find(text);
    if (found == choices.end()) fail("nobody knows " + name + "=" + text);
    return found->second;
  }
  double number(const std::string& name, double otherwise, double lowest, double highest);
  int whole(const std::string& name, int otherwise, int lowest, int highest);
  std::map<std::string, std::string> options() { return std::exchange(options_, {}); }
  // Throws if a word of the line was not used.
  void end() const;

 private:
  Vec2 pair(char between, const char* what);

  std::string file_;
  int number_ = 0;
  std::vector<std::string> words_;
  std::map<std::string, std::string> options_;
  size_t next_ = 0;
};
