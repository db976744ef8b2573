/*
 * Cuts a text file into Lines of words, each with its path and line number for messages, and reads
 * numbers from them. Words are handed out from left to right, and one that is missing or no number
 * ends in Line::fail.
 */
#include "sound/text.h"

#include <cmath>
#include <cstdlib>
#include <sstream>

#include "engine/files.h"

namespace {

bool read_number(const std::string& word, float& value) {
  char* end = nullptr;
  value = std::strtof(word.c_str(), &end);
  // The whole word must be a number: "12x" fails, and so do "inf" and "1e99", which is too large
  // for a float.
  return !word.empty() && *end == 0 && std::isfinite(value);
}

std::vector<std::string> words_of(const std::string& text) {
  std::string spaced;
  for (char c : text) {
    bool alone = c == '(' || c == ')' || c == '|';
    if (alone) spaced += ' ';
    spaced += c;
    if (alone) spaced += ' ';
  }
  std::vector<std::string> words;
  std::istringstream in(spaced);
  // A "#" begins a comment only at the start of a word, so the note "f#5" stays whole.
  for (std::string word; in >> word && word[0] != '#';) words.push_back(word);
  return words;
}

}  // namespace

bool Line::more_numbers() const {
  float value;
  return read_number(peek(), value);
}

std::string Line::word(const std::string& what) {
  if (!more()) fail(what + " is missing at the end of the line");
  return words_[next_++];
}

float Line::number(const std::string& what) {
  return to_number(word(what), *this);
}

std::vector<Line> read_lines(const std::string& path) {
  ReadResult file = read_file(path);
  if (file.fault != ReadFault::none) throw Fault(path + ": cannot be read");
  std::vector<Line> lines;
  std::istringstream in(file.bytes);
  int number = 0;
  for (std::string text; std::getline(in, text);) {
    std::vector<std::string> words = words_of(text);
    // Empty lines count too, or the places in messages would be off. They are not kept, so each
    // Line starts with at least one word.
    ++number;
    if (!words.empty()) lines.emplace_back(path + ":" + std::to_string(number), std::move(words));
  }
  return lines;
}

std::vector<std::string> split(std::string_view text, char at) {
  // Starts with one piece, so even an empty text gives callers a first and a last piece.
  std::vector<std::string> pieces(1);
  for (char c : text) {
    if (c == at) {
      pieces.emplace_back();
    } else {
      pieces.back() += c;
    }
  }
  return pieces;
}

float to_number(const std::string& word, const Line& line) {
  float value;
  if (!read_number(word, value)) line.fail("\"" + word + "\" should be a number");
  return value;
}
