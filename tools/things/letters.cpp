// Drawings made of rows of letters.

#include "things/ops.h"

// put chest 3,4 oak=birch gold=iron. Without a place it lies at 0,0.
void put_drawing(const Painting& p) {
  std::string name = p.line.word("a drawing");
  const Drawing& drawing = p.recipes.drawing(p.line, name);
  Vec2 at = p.line.more() ? p.point() : p.origin;

  std::map<char, Cell> inks;
  for (const auto& [letter, ink] : drawing.inks) inks[letter].tone = ink.tone;
  // This empties the line's options, so Line::end can no longer report a misspelt one. The loop
  // over bound below does that instead.
  std::map<std::string, std::string> bound = p.line.options();
  for (const auto& [letter, ink] : drawing.inks) {
    auto other = bound.find(ink.role);
    // A role is also the name of its default material: oak is painted in oak unless the line says
    // oak=birch.
    inks[letter].of = p.recipes.material(p.line, other == bound.end() ? ink.role : other->second);
  }
  for (const auto& [role, material] : bound)
    if (std::none_of(drawing.inks.begin(), drawing.inks.end(),
                     [&](auto& ink) { return ink.second.role == role; }))
      p.line.fail(name + " has no " + role);

  // A dot leaves the part empty there, so what lies behind stays visible.
  for (size_t y = 0; y < drawing.rows.size(); ++y)
    for (size_t x = 0; x < drawing.rows[y].size(); ++x)
      if (drawing.rows[y][x] != '.')
        p.part.set(int(at.x) + int(x), int(at.y) + int(y), inks[drawing.rows[y][x]]);
}
