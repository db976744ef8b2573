#include "creatures/unheard.h"

#include <map>
#include <sstream>

#include "creatures/sheet.h"

namespace {

// Colours are compared too: an eye colour changes no pixel's role.
std::string picture_of(const Look& look, Relief& relief) {
  Colouring colouring = colour_of(look, false);
  std::string all;
  for (int direction = 0; direction <= 4; direction++) {
    Plate plate = paint(look, relief, IDLE, 0, direction);
    all += std::to_string(plate.foot_x) + ' ' + std::to_string(plate.foot_y) + ' ';
    for (Ink i : plate.inks) {
      Rgba c = colouring[i];
      all += {char(i ? 1 : 0), char(c.r), char(c.g), char(c.b)};
    }
  }
  return all;
}

}  // namespace

std::vector<std::string> find_unheard_words(const std::vector<Species>& all) {
  std::vector<std::string> found;
  Relief relief;
  for (const Species& species : all) {
    std::istringstream row(species.row);
    std::string build, word;
    row >> build;
    std::map<std::string, std::string> last;  // the last word of a key is the one that counts
    while (row >> word) last[word.substr(0, word.find('='))] = word;
    std::string whole = picture_of(species.look, relief);
    for (const auto& [key, said] : last) {
      // Deeds and the other form are not seen at rest; "no" may stand for a build's default.
      if (key == "atk" || key == "shot" || key == "alt" || key == "st" || key == "col") continue;
      if (said == key + "=no") continue;
      std::string rest = build;
      for (const auto& [other, words] : last)
        if (other != key) rest += " " + words;
      Look without = read_look(rest);
      without.bright_eyes = species.look.bright_eyes;
      if (without == species.look) continue;  // says what the build has anyway
      if (picture_of(without, relief) == whole)
        found.push_back("line " + std::to_string(species.line) + ": " + species.name + ": \"" +
                        said + "\" changes nothing");
    }
  }
  return found;
}
