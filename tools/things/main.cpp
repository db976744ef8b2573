// Paints the game's pictures from the recipes in data/things.

#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "common/output_folder.h"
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

void must(bool written, const std::string& path) {
  if (!written) throw Fault(path + ": cannot be written");
}

// Without the pictures of earlier recipes in the folders that it paints into.
void write_all(const std::string& home, const std::map<std::string, Pixels>& pictures) {
  OutputFolder output(home);
  std::set<std::string> folders;  // such as "assets/world"
  for (const auto& [path, pixels] : pictures) {
    must(output.write(path + ".png", write_png(pixels)), path);
    // Cuts at the second slash: assets/world/rock gives assets/world, and so does anything deeper
    // in that folder.
    folders.insert(path.substr(0, path.find('/', path.find('/') + 1)));
  }
  // Comes last, because a failed write throws above, before anything old is removed.
  for (const std::string& folder : folders) output.remove_others(folder);
}

}  // namespace

int main(int count, char** words) try {
  // These defaults are overwritten by the command line; of an option given twice, the last value
  // counts.
  std::map<std::string, std::string> asked = {{"--recipes", "data/things"}, {"--scale", "4"}};
  for (int i = 1; i < count; i += 2) {
    // Options come in pairs with their values, so one at the very end has none and is refused.
    if (!OPTIONS.count(words[i]) || i + 1 == count) throw Fault(USAGE);
    asked[words[i]] = words[i + 1];
  }
  if (!asked.count("--out") && !asked.count("--sheet")) throw Fault(USAGE);

  Recipes recipes = read_recipes(asked["--recipes"]);
  if (asked.count("--out")) {
    // Keyed by path: if two recipes shared one, the later picture would replace the earlier.
    std::map<std::string, Pixels> pictures;
    for (const PictureRecipe& picture : recipes.pictures)
      pictures[picture.path] = enlarged(paint(recipes, picture), picture.times);
    write_all(asked["--out"], pictures);
  }
  if (asked.count("--sheet")) {
    std::vector<Pixels> painted;
    // Without --only the lookup yields an empty text, which every path contains, so all pictures
    // are shown. Their own times is not applied here, only the common scale below.
    for (const PictureRecipe& picture : recipes.pictures)
      if (picture.path.find(asked["--only"]) != std::string::npos)
        painted.push_back(paint(recipes, picture));
    if (painted.empty()) throw Fault("no picture has \"" + asked["--only"] + "\" in its path");
    // atoi gives 0 for a text that is no number, and the clamp turns that into 1.
    int scale = std::clamp(std::atoi(asked["--scale"].c_str()), 1, 16);
    // The sheet is laid out small and enlarged afterwards: a scale of 4 asks for a width of 350,
    // which becomes 1400.
    Pixels sheet = enlarged(make_sheet(painted, SHEET_WIDTH / scale, MEADOW), scale);
    must(OutputFolder({}).write(asked["--sheet"], write_png(sheet)), asked["--sheet"]);
  }
  return 0;
} catch (const std::exception& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return 1;
}
