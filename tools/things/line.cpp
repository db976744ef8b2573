/*
 * Splits a line into plain words, which are read in order, and name=value options, which are read
 * by name. Reading uses them up: words move next_ on, and options are erased. That is how end()
 * can tell what nobody asked for, so it must come after all other reads. Errors go through fail(),
 * which puts file and line in front.
 */
#include "things/line.h"

#include <cstdlib>
#include <sstream>

namespace {

constexpr double MAX_NUMBER = 1024;  // no picture is larger, and no number needs to be

// False unless the whole text is a number.
bool read_number(const std::string& text, double& value) {
  char* end = nullptr;
  value = std::strtod(text.c_str(), &end);
  // strtod stops at the first character that it can't use, so 12px leaves end on the p and fails.
  // An empty text would pass that test and needs its own; nan fails the comparison.
  return !text.empty() && !*end && std::abs(value) <= MAX_NUMBER;
}

}  // namespace

Line::Line(std::string file, int number, const std::string& text)
    : file_(std::move(file)), number_(number) {
  std::istringstream in(text);
  for (std::string word; in >> word;) {
    // The first = divides, so a=b=c gives a the value b=c.
    size_t equals = word.find('=');
    if (equals == std::string::npos) {
      words_.push_back(word);
    } else if (equals == 0 || equals + 1 == word.size()) {
      fail(word + " should be name=value");
    } else if (!options_.emplace(word.substr(0, equals), word.substr(equals + 1)).second) {
      fail(word.substr(0, equals) + "= is given twice");
    }
  }
}

Line Line::with(const std::string& name) const {
  Line line = *this;
  auto fill_in = [&](std::string& word) {
    // Going on behind the inserted name keeps a name that itself holds an @ from being filled in
    // forever.
    for (size_t at = 0; (at = word.find('@', at)) != std::string::npos; at += name.size())
      word.replace(at, 1, name);
  };
  for (std::string& word : line.words_) fill_in(word);
  // Only values are filled in; an @ in an option's name stays.
  for (auto& [option, value] : line.options_) fill_in(value);
  return line;
}

void Line::fail(const std::string& what) const {
  throw Fault(file_ + ":" + std::to_string(number_) + ": " + what);
}

std::string Line::word(const char* what) {
  if (!more()) fail(std::string(what) + " is missing");
  return words_[next_++];
}

Vec2 Line::pair(char between, const char* what) {
  std::string text = word(what);
  size_t middle = text.find(between);
  double x, y;
  // The text is cut at the first separator, so 3,4,5 fails: its second half 4,5 is not a number.
  if (middle == std::string::npos || !read_number(text.substr(0, middle), x) ||
      !read_number(text.substr(middle + 1), y))
    fail(text + " should be " + what);
  return {float(x), float(y)};
}

Vec2 Line::size() {
  Vec2 size = pair('x', "a size such as 20x16");
  if (size.x < 0.5f || size.y < 0.5f) fail("this is too small to be painted");
  return size;
}

Rgba Line::colour() {
  std::string text = word("a colour");
  std::optional<Rgba> colour = read_hex(text);
  if (!colour) fail(text + " should be a colour such as #a8683a");
  return *colour;
}

std::string Line::option(const std::string& name, const std::string& otherwise) {
  auto found = options_.find(name);
  if (found == options_.end()) return otherwise;
  std::string value = found->second;
  // A second read of the same option gets the default.
  options_.erase(found);
  return value;
}

double Line::number(const std::string& name, double otherwise, double lowest, double highest) {
  std::string text = option(name, "");
  double value = otherwise;
  // The default is returned as it is, without a check against the range.
  if (text.empty()) return value;
  if (!read_number(text, value)) fail(name + "=" + text + " should be a number");
  if (value < lowest || value > highest) {
    std::ostringstream range;
    range << name << "=" << text << " should be " << lowest << " to " << highest;
    fail(range.str());
  }
  return value;
}

int Line::whole(const std::string& name, int otherwise, int lowest, int highest) {
  double value = number(name, otherwise, lowest, highest);
  // 2.5 can pass the range check in number() but not this one.
  if (value != std::floor(value)) fail(name + "= should be a whole number");
  return int(value);
}

void Line::end() const {
  if (more()) fail("nobody knows what to do with \"" + words_[next_] + "\"");
  if (!options_.empty()) fail("nobody knows what to do with \"" + options_.begin()->first + "=\"");
}
