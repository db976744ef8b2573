// Paints the game's pictures from the recipes in data/things.

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "things/recipes.h"
#include "things/sheet.h"

namespace {

constexpr int SHEET_WIDTH = 1400;
constexpr Rgba MEADOW = {104, 156, 80, 255};
const std::set<std::string> OPTIONS = {"--out", "--sheet", "--scale", "--only", "--recipes"};
constexpr char USAGE[] =
    "things --out FOLDER                            paints all pictures\n"
    "things --sheet FILE [--scale K] [--only WORD]  shows them on one sheet\n"
    "Recipes are read from data/things, or from --recipes FOLDER.\n";

void write(const std::string& path, const Pixels& pixels) {
  std::filesystem::path folder = std::filesystem::path(path).parent_path();
  std::error_code ignored;  // an error is reported when the file is written
  if (!folder.empty()) std::filesystem::create_directories(folder, ignored);
  std::ofstream out(path, std::ios::binary);
  out << write_png(pixels);
  if (!out.flush()) throw Fault(path + ": cannot be written");
}

}  // namespace

int main(int count, char** words) try {
  std::map<std::string, std::string> asked = {{"--recipes", "data/things"}, {"--scale", "4"}};
  for (int i = 1; i < count; i += 2) {
    if (!OPTIONS.count(words[i]) || i + 1 == count) throw Fault(USAGE);
    asked[words[i]] = words[i + 1];
  }
  if (!asked.count("--out") && !asked.count("--sheet")) throw Fault(USAGE);

  Recipes recipes = read_recipes(asked["--recipes"]);
  std::vector<Pixels> painted;
  for (const PictureRecipe& picture : recipes.pictures) {
    if (picture.path.find(asked["--only"]) == std::string::npos) continue;
    Pixels pixels = paint(recipes, picture);
    if (asked.count("--out"))
      write(asked["--out"] + "/" + picture.path + ".png", enlarged(pixels, picture.times));
    painted.push_back(std::move(pixels));
  }
  if (painted.empty()) throw Fault("no picture has \"" + asked["--only"] + "\" in its path");
  if (asked.count("--sheet")) {
    int scale = std::clamp(std::atoi(asked["--scale"].c_str()), 1, 16);
    write(asked["--sheet"], enlarged(make_sheet(painted, SHEET_WIDTH / scale, MEADOW), scale));
  }
  return 0;
} catch (const std::exception& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}
