#include "creatures/rows.h"

#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>

std::vector<Species> read_rows(const std::string& text, std::vector<std::string>& faults) {
  std::vector<Species> all;
  std::istringstream lines(text);
  std::string line, above;
  int family = 0;
  for (int number = 1; std::getline(lines, line); number++) {
    size_t begin = line.find('{'), end = line.rfind('}');
    if (begin == std::string::npos || end == std::string::npos) continue;
    Species species;
    species.line = number;
    try {
      auto json = nlohmann::json::parse(line.substr(begin, end - begin + 1));
      species.dex = json.at("dex").get<int>();
      species.name = json.at("name").get<std::string>();
      std::string row = json.at("look").get<std::string>();
      if (row.rfind("+", 0) == 0) {
        if (above.empty()) throw std::runtime_error("no line above to copy with \"+\"");
        row = above + row.substr(1);
      } else {
        family = number;
      }
      species.family = family;
      species.row = above = row;
      species.look = read_look(row);
      all.push_back(species);
    } catch (const std::exception& fault) {
      std::string who = species.name.empty() ? "" : species.name + ": ";
      faults.push_back("line " + std::to_string(number) + ": " + who + fault.what());
    }
  }
  return all;
}
