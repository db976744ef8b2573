/*
 * Turns the interface's pictures from JSON into pixels and lays them out for viewing. Coloured
 * pictures bring their own palette, while signs are plain white shapes. Both end up in one list,
 * which the sheet shows on two grounds and in two sizes.
 */
#include "things/icons.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "things/line.h"
#include "things/sheet.h"

namespace {

constexpr size_t SIDE = 16;
constexpr Rgba OUTLINE = {0x1b, 0x15, 0x28, 255}, WHITE = {255, 255, 255, 255};
constexpr Rgba DARK = {0x1c, 0x3e, 0x94, 255}, LIGHT = {0xf6, 0xc4, 0x33, 255};

Pixels read_picture(const std::string& name, const nlohmann::json& picture) {
  std::map<char, Rgba> colours = {{'k', OUTLINE}};
  for (const auto& [letter, text] : picture.at("pal").items()) {
    std::optional<Rgba> colour = read_colour(text);
    if (letter.size() != 1 || !colour) throw Fault(name + ": wrong colour " + letter);
    // emplace keeps what is there, so a palette can't replace the outline colour of k.
    colours.emplace(letter[0], *colour);
  }
  const nlohmann::json& rows = picture.at("rows");
  Pixels pixels(SIDE, SIDE);
  if (rows.size() != SIDE) throw Fault(name + ": not 16 rows");
  for (size_t y = 0; y < SIDE; ++y) {
    std::string row = rows[y];
    if (row.size() != SIDE)
      throw Fault(name + ": row " + std::to_string(y + 1) + " has not 16 pixels");
    for (size_t x = 0; x < SIDE; ++x) {
      if (row[x] == '.') continue;
      if (!colours.count(row[x])) throw Fault(name + ": the letter " + row[x] + " has no colour");
      pixels.at(int(x), int(y)) = colours[row[x]];
    }
  }
  return pixels;
}

Pixels read_sign(const nlohmann::json& rows) {
  Pixels pixels(SIDE, SIDE);
  for (size_t y = 0; y < rows.size(); ++y) {
    std::string row = rows[y];
    // A sign of 8 by 8 covers columns and rows 4 to 11 and so lies in the middle of the 16.
    for (size_t x = 0; x < row.size(); ++x)
      if (row[x] == '#') pixels.set(int(x) + 4, int(y) + 4, WHITE);
  }
  return pixels;
}

}  // namespace

// The try spans the whole function, so parse errors and missing tables also become a Fault with
// the path in front.
std::vector<Pixels> read_icons(const std::string& path) try {
  std::ifstream in(path);
  nlohmann::json file = nlohmann::json::parse(in);
  std::vector<Pixels> icons;
  // Sets the order of the list: the coloured pictures first, sorted by name within each table,
  // then the signs.
  for (const char* table : {"ui", "extra"})
    for (const auto& [name, picture] : file.at(table).items())
      icons.push_back(read_picture(name, picture));
  for (const char* table : {"type", "kind"})
    for (const auto& rows : file.at(table)) icons.push_back(read_sign(rows));
  return icons;
} catch (const std::exception& fault) {
  throw Fault(path + ": " + fault.what());
}

Pixels icon_sheet(const std::vector<Pixels>& icons) {
  std::vector<Pixels> sheets;
  // Gives four sheets in this order: small and large on dark, then small and large on light.
  for (Rgba ground : {DARK, LIGHT}) {
    Pixels small = make_sheet(icons, 460, ground);
    sheets.push_back(small);
    sheets.push_back(enlarged(small, 3));
  }
  return stacked(sheets);
}
