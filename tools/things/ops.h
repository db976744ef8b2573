#pragma once

// The drawing operations of recipes. A new one is a function in the file of its kind and a row in
// ops.cpp.

#include "things/recipes.h"

struct Painting {
  const Recipes& recipes;
  Line& line;          // what the recipe still asks for
  const Paper& below;  // what is painted so far
  Paper& part;         // empty, as large as the picture
  Vec2 origin;         // where 0,0 lies on the paper

  // For steps that choose the tones themselves.
  const Material* material() const { return recipes.material(line, line.word("a material")); }
  Vec2 point() const { return line.point() + origin; }
  std::vector<Vec2> corners() const;  // all that are left on the line
};
// Inside a shape with these corners.
bool is_between(const std::vector<Vec2>& corners, Vec2 at);

struct Op {
  void (*paint)(const Painting& p);
  Laying laying;  // unless the recipe says otherwise
};

const Op* find_op(const std::string& name);

// letters.cpp
void put_drawing(const Painting& p);

// word.cpp
void write_word(const Painting& p);

// shapes.cpp
void paint_dots(const Painting& p);
void paint_bar(const Painting& p);
void paint_panel(const Painting& p);
void paint_oval(const Painting& p);
void paint_ball(const Painting& p);
void paint_boards(const Painting& p);
void paint_area(const Painting& p);
void paint_rim(const Painting& p);

// seed.cpp
void paint_seed(const Painting& p);

// toys.cpp
void paint_capsule(const Painting& p);
void paint_dial(const Painting& p);
void paint_coin(const Painting& p);
void paint_disc(const Painting& p);

// stone.cpp
void paint_rock(const Painting& p);
void paint_rocks(const Painting& p);
void paint_spire(const Painting& p);
void paint_crystal(const Painting& p);
void paint_slabs(const Painting& p);

// metal.cpp
void paint_box(const Painting& p);
void paint_plate(const Painting& p);
void paint_tank(const Painting& p);
void paint_tiles(const Painting& p);

// plants.cpp
void paint_bramble(const Painting& p);
void paint_leaf(const Painting& p);

// cloth.cpp
void paint_folds(const Painting& p);

// medal.cpp
void gild(const Painting& p);
void press(const Painting& p);

// scenery.cpp
void paint_sky(const Painting& p);
void paint_rays(const Painting& p);
