#pragma once

// The recipes of data/things: materials, letter drawings and the pictures made of them. README.md
// beside them tells how they are written.

#include <string>

#include "things/line.h"
#include "things/paper.h"

// Rows of letters; each letter is a role in a tone. A role is a material unless `put` gives
// another.
struct Drawing {
  struct Ink {
    std::string role;
    Tone tone;
  };
  std::map<char, Ink> inks;
  std::vector<std::string> rows;
};

struct PictureRecipe {
  Line line;                // where it begins
  std::string path;         // "assets/world/ball", without the ending
  int w = 0, h = 0;         // 0: as large as what is painted
  int times = 1;            // enlarged by so much in the file
  std::vector<Line> steps;  // from the back to the front
  // A whole family: one picture for each name, which takes the place of @ in path and steps.
  std::vector<std::string> each;
};

struct Recipes {
  std::map<std::string, Material> materials;
  std::map<std::string, Drawing> drawings;
  std::vector<PictureRecipe> pictures;

  const Material* material(const Line& line, const std::string& name) const;
  const Drawing& drawing(const Line& line, const std::string& name) const;
  // "gold" or "gold.shade"
  Cell ink(Line& line) const;
};

// All files of the folder that end in .txt. Throws a Fault.
Recipes read_recipes(const std::string& folder);

// Not enlarged. Throws a Fault.
Pixels paint(const Recipes& recipes, const PictureRecipe& picture);
