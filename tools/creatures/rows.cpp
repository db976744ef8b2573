/*
 * Turns the text of the species list, or a single look that isn't in it yet, into Species. The
 * list is parsed as a whole to find syntax errors, then line by line, so that rows and words know
 * their line. Both ways set the line first, let read_words fill in the build and words, and pass
 * these on to read_look. What a row throws becomes a sentence in read_rows, while try_look lets it
 * through.
 */
#include "creatures/rows.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

namespace {

using Json = nlohmann::json;

std::string at_line(std::ptrdiff_t number) {
  return "line " + std::to_string(number) + ": ";
}

// The position and a description of a JSON syntax error; empty if there is none.
std::string json_fault(const std::string& text) {
  try {
    return Json::parse(text).is_array() ? "" : at_line(1) + "the rows should stand in [ ]";
  } catch (const Json::parse_error& fault) {
    // It counts bytes from 1, and the end as one.
    auto end =
        text.begin() + std::ptrdiff_t(std::clamp<size_t>(fault.byte, 1, text.size() + 1) - 1);
    std::string why = fault.what();
    size_t reason = why.find(" - ");  // the text before it is only about the library
    return at_line(1 + std::count(text.begin(), end, '\n')) +
           "this is no JSON: " + (reason == std::string::npos ? why : why.substr(reason + 3));
  }
}

std::string read_text(const Json& row, const char* key) {
  auto found = row.find(key);
  if (found == row.end() || !found->is_string())
    throw std::runtime_error('"' + std::string(key) + "\" should be a text");
  return found->get<std::string>();
}

// Takes the build and words of a look; after "+" they come on top of those of the line above.
void read_words(Species& species, const std::string& look, const Species& above) {
  std::istringstream text(look);
  text >> species.build;
  if (species.build == "+") {
    if (above.build.empty()) throw std::runtime_error("no line above to copy with \"+\"");
    species.build = above.build, species.words = above.words, species.family = above.family;
    species.copied = above.dex;
  }
  for (std::string word; text >> word;) {
    std::string key = word.substr(0, word.find('='));
    Species::Word& said = species.words[key];
    if (said.line == species.line) throw std::runtime_error('"' + key + "\" is given twice");
    said = {word, species.line};
  }
}

}  // namespace

Look read_look(const std::string& build, const std::map<std::string, Species::Word>& words) {
  std::string row = build;
  for (const auto& [key, word] : words) row += ' ' + word.text;
  return read_look(row);
}

Species try_look(const std::string& look, const Species& above, const Species& last) {
  Species species;
  species.dex = last.dex + 1, species.name = "new";
  species.line = species.family = last.line + 1;
  read_words(species, look, above);
  species.look = read_look(species.build, species.words);
  return species;
}

std::vector<Species> read_rows(const std::string& text, std::vector<std::string>& faults) {
  if (std::string fault = json_fault(text); !fault.empty()) {
    faults.push_back(fault);
    return {};
  }
  std::vector<Species> all;
  std::istringstream lines(text);
  std::string line;
  Species above;
  int dex = 1;
  for (int number = 1; std::getline(lines, line); ++number) {
    // If nothing else is on the line, npos + 1 is 0 and all of it goes.
    line.erase(line.find_last_not_of(" \t\r,") + 1);
    if (line.empty() || line == "[" || line == "]" || line == "[]") continue;
    Json row = Json::parse(line, nullptr, false);
    if (!row.is_object()) {
      faults.push_back(at_line(number) + "every creature takes one line, and no line holds two");
      return all;
    }
    if (row.value("dex", Json()) != dex) {
      faults.push_back(at_line(number) + "\"dex\" should be " + std::to_string(dex));
      return all;
    }
    Species species;
    // Counts on even if the row fails below, so that the next rows still match.
    species.dex = dex++;
    species.line = species.family = number;
    try {
      species.name = read_text(row, "name");
      read_words(species, read_text(row, "look"), above);
      // Comes before read_look, which may throw: the next row can still copy this one.
      above = species;
      species.look = read_look(species.build, species.words);
      all.push_back(species);
    } catch (const std::exception& fault) {
      std::string who = species.name.empty() ? "" : species.name + ": ";
      faults.push_back(at_line(number) + who + fault.what());
    }
  }
  return all;
}
