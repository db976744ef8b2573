#include "things/recipes.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "things/ops.h"

namespace {

constexpr Tone LETTER_TONES[] = {Tone::light, Tone::base, Tone::shade,
                                 Tone::deep,  Tone::line, Tone::glint};
const std::map<std::string, Tone> TONE_NAMES = {{"glint", Tone::glint}, {"light", Tone::light},
                                                {"base", Tone::base},   {"shade", Tone::shade},
                                                {"deep", Tone::deep},   {"line", Tone::line}};

// Pictures without a size are painted here and cut out afterwards.
constexpr int DESK = 160, DESK_EDGE = 16;

Drawing read_drawing(Line& line) {
  Drawing drawing;
  for (const auto& [role, letters] : line.options()) {
    if (letters.size() > std::size(LETTER_TONES))
      line.fail(role + "= has more letters than there are tones");
    for (size_t i = 0; i < letters.size(); ++i) {
      if (letters[i] == '-') continue;
      if (!drawing.inks.emplace(letters[i], Drawing::Ink{role, LETTER_TONES[i]}).second)
        line.fail(std::string("the letter ") + letters[i] + " is given twice");
    }
  }
  return drawing;
}

void add_row(Drawing& drawing, const Line& line, const std::string& text) {
  for (char c : text)
    if (c != '.' && !drawing.inks.count(c)) line.fail(std::string("no role has the letter ") + c);
  if (!drawing.rows.empty() && text.size() != drawing.rows[0].size())
    line.fail("this row has " + std::to_string(text.size()) + " pixels, the first one " +
              std::to_string(drawing.rows[0].size()));
  drawing.rows.push_back(text);
}

Picture read_picture(const Recipes& recipes, Line& line) {
  Picture picture;
  std::string path = line.word("the picture's path"), like = line.option("like", "");
  if (!like.empty()) {
    auto other = std::find_if(recipes.pictures.begin(), recipes.pictures.end(),
                              [&](const Picture& p) { return p.path == like; });
    if (other == recipes.pictures.end()) line.fail("no picture " + like + " stands above this one");
    picture = *other;
  }
  picture.path = path;
  if (line.more()) {
    Vec2 size = line.size();
    if (size.x < 1 || size.y < 1 || size.x > 1024 || size.y > 1024)
      line.fail("a picture measures 1 to 1024");
    picture.w = int(size.x);
    picture.h = int(size.y);
  }
  picture.times = std::clamp(int(line.number("times", picture.times)), 1, 16);
  return picture;
}

// Drawings end at an empty line, everything else at its own.
void read_file(Recipes& recipes, const std::string& path) {
  std::ifstream in(path);
  if (!in) throw Fault(path + ": cannot be read");
  Drawing* drawing = nullptr;
  int number = 0;
  for (std::string text; std::getline(in, text);) {
    ++number;
    if (!text.empty() && text.back() == '\r') text.pop_back();
    if (text.find_first_not_of(" \t") == std::string::npos) {
      drawing = nullptr;
      continue;
    }
    if (text[0] == '#') continue;
    if (drawing) {
      add_row(*drawing, Line(path, number, ""), text);
      continue;
    }
    Line line(path, number, text);
    if (text[0] == ' ') {
      if (recipes.pictures.empty()) line.fail("this step belongs to no picture");
      recipes.pictures.back().steps.push_back(line);
      continue;
    }
    std::string kind = line.word("what this line is");
    if (kind == "picture") {
      recipes.pictures.push_back(read_picture(recipes, line));
    } else if (kind == "drawing" || kind == "material" || kind == "glow") {
      std::string name = line.word("a name");
      if (kind == "drawing") {
        if (recipes.drawings.count(name)) line.fail("there is a drawing " + name + " already");
        drawing = &(recipes.drawings[name] = read_drawing(line));
      } else {
        if (recipes.materials.count(name)) line.fail("there is a material " + name + " already");
        std::string text_of_colour = line.word("a colour such as #a8683a");
        std::optional<Rgba> colour = read_colour(text_of_colour);
        if (!colour) line.fail(text_of_colour + " should be a colour such as #a8683a");
        recipes.materials[name] =
            kind == "glow" ? glow(*colour) : solid(*colour, line.number("contrast", 1));
      }
    } else {
      line.fail(kind + " is no material, glow, drawing or picture");
    }
    line.end();
  }
}

Laying read_laying(Line& line, Laying laying) {
  std::string edge = line.option("edge", ""), where = line.option("where", "");
  if (edge == "none")
    laying.edge = Edge::none;
  else if (edge == "soft")
    laying.edge = Edge::soft;
  else if (edge == "dark")
    laying.edge = Edge::dark;
  else if (!edge.empty())
    line.fail("edge=" + edge + " should be none, soft or dark");
  if (where == "inside")
    laying.where = Where::inside;
  else if (where == "behind")
    laying.where = Where::behind;
  else if (!where.empty())
    line.fail("where=" + where + " should be inside or behind");
  laying.shadow = int(line.number("shadow", laying.shadow));
  return laying;
}

Pixels cut_out(const Pixels& pixels) {
  int left = pixels.w, top = pixels.h, right = -1, bottom = -1;
  for (int y = 0; y < pixels.h; ++y) {
    for (int x = 0; x < pixels.w; ++x) {
      if (!pixels.at(x, y).a) continue;
      left = std::min(left, x), right = std::max(right, x);
      top = std::min(top, y), bottom = std::max(bottom, y);
    }
  }
  if (right < 0) return {};
  Pixels cut(right - left + 1, bottom - top + 1);
  for (int y = 0; y < cut.h; ++y)
    for (int x = 0; x < cut.w; ++x) cut.at(x, y) = pixels.at(left + x, top + y);
  return cut;
}

}  // namespace

const Material* Recipes::material(const Line& line, const std::string& name) const {
  auto found = materials.find(name);
  if (found == materials.end()) line.fail("there is no material \"" + name + "\"");
  return &found->second;
}

Cell Recipes::ink(Line& line) const {
  std::string text = line.word("a material");
  size_t dot = text.find('.');
  Cell cell{material(line, text.substr(0, dot)), Tone::base};
  if (dot == std::string::npos) return cell;
  auto tone = TONE_NAMES.find(text.substr(dot + 1));
  if (tone == TONE_NAMES.end()) line.fail("there is no tone \"" + text.substr(dot + 1) + "\"");
  cell.tone = tone->second;
  return cell;
}

Recipes read_recipes(const std::string& folder) {
  std::vector<std::string> files;
  std::error_code none;
  for (const auto& entry : std::filesystem::directory_iterator(folder, none))
    if (entry.path().extension() == ".txt") files.push_back(entry.path().string());
  if (files.empty()) throw Fault(folder + ": no recipes here");
  std::sort(files.begin(), files.end());
  Recipes recipes;
  for (const std::string& file : files) read_file(recipes, file);
  return recipes;
}

Pixels paint(const Recipes& recipes, const Picture& picture) {
  bool sized = picture.w > 0;
  Paper paper(sized ? picture.w : DESK, sized ? picture.h : DESK);
  for (Line line : picture.steps) {
    std::string name = line.word("what to paint");
    const Op* op = find_op(name);
    if (!op) line.fail("nobody knows how to paint \"" + name + "\"");
    Laying laying = read_laying(line, op->laying);
    Paper part(paper.w, paper.h);
    op->paint({recipes, line, paper, part, sized ? Vec2{} : Vec2{DESK_EDGE, DESK_EDGE}});
    line.end();
    lay(paper, part, laying);
  }
  Pixels pixels = develop(paper);
  return sized ? pixels : cut_out(pixels);
}
