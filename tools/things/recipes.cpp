/*
 * Turns text recipes into materials, drawings and pictures, and paints a picture from its steps.
 * read_recipes goes through the sorted files with add_file, which hands unindented lines to begin,
 * letter rows to the open drawing and indented lines to the last picture as steps. Only when all
 * files are read are families split into single pictures, because a later picture may still copy a
 * whole family. paint then runs the steps in order, each on an empty sheet that is laid on the
 * result so far. Cells point at materials inside Recipes, so it has to outlive them.
 */
#include "things/recipes.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/files.h"
#include "engine/json_reader.h"
#include "things/ops.h"

namespace {

// The place of a letter in its role's option picks the tone: gold=ab-c makes a light, b base and c
// deep, and the - leaves out shade.
constexpr Tone LETTER_TONES[] = {Tone::light, Tone::base, Tone::shade,
                                 Tone::deep,  Tone::line, Tone::glint};
const std::map<std::string, Tone> TONE_NAMES = {{"glint", Tone::glint}, {"light", Tone::light},
                                                {"base", Tone::base},   {"shade", Tone::shade},
                                                {"deep", Tone::deep},   {"line", Tone::line}};
const std::map<std::string, Edge> EDGES = {
    {"none", Edge::none}, {"soft", Edge::soft}, {"dark", Edge::dark}};
const std::map<std::string, Where> PLACES = {{"inside", Where::inside}, {"behind", Where::behind}};

// Pictures without a size are painted here and cut out afterwards.
constexpr int DRAFT_SIDE = 160, DRAFT_MARGIN = 16;

constexpr char PATH_LETTERS[] = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_/@";

Drawing read_drawing(Line& line) {
  Drawing drawing;
  for (const auto& [role, letters] : line.options()) {
    if (letters.size() > std::size(LETTER_TONES))
      line.fail(role + "= has more letters than there are tones");
    for (size_t i = 0; i < letters.size(); ++i) {
      if (letters[i] == '-') continue;
      if (letters[i] == '.' || letters[i] == '#')
        line.fail("no role can have . (nothing) or # (a remark)");
      // All roles share one map, so a letter stands for one role and tone in the whole drawing.
      if (!drawing.inks.emplace(letters[i], Drawing::Ink{role, LETTER_TONES[i]}).second)
        line.fail(std::string("the letter ") + letters[i] + " is given twice");
    }
  }
  return drawing;
}

// Keeps the drawing a rectangle of known letters: the first row sets the width for all that
// follow.
void add_row(Drawing& drawing, const Line& line, const std::string& text) {
  for (char c : text)
    if (c != '.' && !drawing.inks.count(c)) line.fail(std::string("no role has the letter ") + c);
  if (!drawing.rows.empty() && text.size() != drawing.rows[0].size())
    line.fail("this row has " + std::to_string(text.size()) + " pixels, the first one " +
              std::to_string(drawing.rows[0].size()));
  drawing.rows.push_back(text);
}

PictureRecipe read_picture(const Recipes& recipes, Line& line) {
  auto earlier = [&](const std::string& path) {
    return std::find_if(recipes.pictures.begin(), recipes.pictures.end(),
                        [&](const PictureRecipe& p) { return p.path == path; });
  };
  PictureRecipe picture;
  std::string path = line.word("the picture's path"), like = line.option("like", "");
  if (path.find_first_not_of(PATH_LETTERS) != std::string::npos || path[0] == '/' ||
      path.back() == '/')
    line.fail(path + " should be a path such as assets/world/ball");
  if (earlier(path) != recipes.pictures.end()) line.fail("there is a picture " + path + " already");
  if (!like.empty()) {
    if (earlier(like) == recipes.pictures.end())
      line.fail("no picture " + like + " stands above this one");
    // Copies size, enlargement, names and steps. The new picture's own steps are added behind the
    // copied ones and so painted in front of them.
    picture = *earlier(like);
  }
  if (std::string names = line.option("each", ""); !names.empty()) {
    picture.each.clear();
    std::istringstream in(names);
    for (std::string name; std::getline(in, name, ',');) picture.each.push_back(name);
  }
  // Fails if just one of the two is there. Names taken over through like= count as well, so a copy
  // of a family needs an @ in its own path.
  if (picture.each.empty() != (path.find('@') == std::string::npos))
    line.fail("a family needs @ in its path and each=name,name");
  picture.line = line;
  picture.path = path;
  if (line.more()) {
    Vec2 size = line.size();
    picture.w = int(std::ceil(size.x));
    picture.h = int(std::ceil(size.y));
  }
  picture.times = line.whole("times", picture.times, 1, 16);
  return picture;
}

// Parses a line that starts a new definition. Returns the drawing if its rows follow.
Drawing* begin(Recipes& recipes, Line line) {
  Drawing* drawing = nullptr;
  std::string kind = line.word("what this line is");
  if (kind == "picture") {
    recipes.pictures.push_back(read_picture(recipes, line));
  } else if (kind == "drawing") {
    std::string name = line.word("a name");
    if (recipes.drawings.count(name)) line.fail("there is a drawing " + name + " already");
    // The pointer stays good while rows are added, because a std::map doesn't move its entries.
    drawing = &(recipes.drawings[name] = read_drawing(line));
  } else if (kind == "material" || kind == "glow") {
    std::string name = line.word("a name");
    if (recipes.materials.count(name)) line.fail("there is a material " + name + " already");
    Rgba colour = line.colour();
    recipes.materials[name] =
        kind == "glow" ? glow(colour) : solid(colour, line.number("contrast", 1, 0, 2));
  } else {
    line.fail(kind + " is no material, glow, drawing or picture");
  }
  line.end();
  return drawing;
}

void add_file(Recipes& recipes, const std::string& path) {
  std::ifstream in(path);
  if (!in) throw Fault(path + ": cannot be read");
  Drawing* drawing = nullptr;  // its rows end at an empty line
  bool in_picture = false;
  int number = 0;
  for (std::string text; std::getline(in, text);) {
    ++number;
    // For a blank line nothing is found, and npos + 1 wraps to 0, so the whole text is erased.
    text.erase(text.find_last_not_of(" \t\r") + 1);
    if (text.empty()) {
      // An empty line ends a drawing but not a picture, whose steps may go on after it.
      drawing = nullptr;
    } else if (text[text.find_first_not_of(" \t")] == '#') {
      continue;
    } else if (drawing) {
      add_row(*drawing, Line(path, number, ""), text);
    } else if (text[0] != ' ' && text[0] != '\t') {
      size_t pictures = recipes.pictures.size();
      drawing = begin(recipes, Line(path, number, text));
      // begin() returns only drawings, so a grown list tells that a picture has started. Any other
      // definition ends the picture, and steps after it fail.
      in_picture = recipes.pictures.size() > pictures;
    } else {
      Line step(path, number, text);
      if (!in_picture) step.fail("this step belongs to no picture");
      recipes.pictures.back().steps.push_back(step);
    }
  }
}

void split_families(std::vector<PictureRecipe>& pictures) {
  std::vector<PictureRecipe> all;
  for (const PictureRecipe& family : pictures) {
    if (family.each.empty()) all.push_back(family);
    for (const std::string& name : family.each) {
      PictureRecipe& one = all.emplace_back(family);
      // With each=red,blue, ball_@ becomes ball_red and ball_blue. Only the first @ of the path is
      // replaced; read_picture has made sure that there is one.
      one.path.replace(one.path.find('@'), 1, name);
      for (Line& step : one.steps) step = step.with(name);
    }
  }
  pictures = std::move(all);
}

// The interface's icons show the signs of the types too, so they are drawn there.
void read_type_signs(Recipes& recipes, const std::string& path) {
  std::string text = read_file(path).bytes;
  if (text.empty()) return;  // a missing one is reported when it is used
  JsonReader json(text);
  json.members([&](std::string_view table) {
    if (table != "type") return json.skip();
    json.members([&](std::string_view type) {
      Drawing& sign = recipes.drawings["sign_" + std::string(type)];
      // These rows don't pass through add_file, where a # at the start would make a line a remark,
      // so the letter is free here.
      sign.inks['#'] = {"ink", Tone::light};
      json.items([&] { sign.rows.emplace_back(json.text()); });
    });
  });
}

Laying read_laying(Line& line, Laying laying) {
  laying.edge = line.option("edge", EDGES, laying.edge);
  laying.where = line.option("where", PLACES, laying.where);
  laying.shadow = line.whole("shadow", laying.shadow, 0, 16);
  return laying;
}

Pixels cut_out(const Pixels& pixels, const Line& line) {
  // The bounds start inside out, so the first painted pixel sets all four.
  int left = pixels.w, top = pixels.h, right = -1, bottom = -1;
  for (int y = 0; y < pixels.h; ++y) {
    for (int x = 0; x < pixels.w; ++x) {
      if (!pixels.at(x, y).a) continue;
      left = std::min(left, x), right = std::max(right, x);
      top = std::min(top, y), bottom = std::max(bottom, y);
    }
  }
  // Paint that touches the border may go on beyond it, so the draft can't show how large the
  // picture is.
  if (left == 0 || top == 0 || right == pixels.w - 1 || bottom == pixels.h - 1)
    line.fail("this picture is too large to go without a size such as 200x160");
  // Both bounds are painted pixels, hence the 1: columns 16 to 55 make a width of 40.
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

const Drawing& Recipes::drawing(const Line& line, const std::string& name) const {
  auto found = drawings.find(name);
  if (found == drawings.end()) line.fail("there is no drawing \"" + name + "\"");
  if (found->second.rows.empty()) line.fail("the drawing " + name + " is empty");
  return found->second;
}

Cell Recipes::ink(Line& line) const {
  std::string text = line.word("a material");
  size_t dot = text.find('.');
  // "gold.shade" gives the material gold and the tone shade. Without a dot, substr takes the whole
  // word and the tone stays base.
  Cell cell{material(line, text.substr(0, dot)), Tone::base};
  if (dot == std::string::npos) return cell;
  auto tone = TONE_NAMES.find(text.substr(dot + 1));
  if (tone == TONE_NAMES.end()) line.fail("there is no tone \"" + text.substr(dot + 1) + "\"");
  cell.tone = tone->second;
  return cell;
}

Recipes read_recipes(const std::string& folder) {
  std::vector<std::string> files;
  // With an error code a folder that can't be opened gives an empty list instead of an exception,
  // and ends in the Fault below.
  std::error_code none;
  for (const auto& entry : std::filesystem::directory_iterator(folder, none))
    if (entry.path().extension() == ".txt") files.push_back(entry.path().string());
  if (files.empty()) throw Fault(folder + ": no recipes here");
  // A directory has no fixed order, but like= finds only pictures read before, so the order must
  // be the same everywhere.
  std::sort(files.begin(), files.end());
  Recipes recipes;
  for (const std::string& file : files) add_file(recipes, file);
  split_families(recipes.pictures);
  read_type_signs(recipes, folder + "/../icons.json");
  return recipes;
}

Pixels paint(const Recipes& recipes, const PictureRecipe& picture) {
  bool sized = picture.w > 0;
  Paper paper(sized ? picture.w : DRAFT_SIDE, sized ? picture.h : DRAFT_SIDE);
  // A copy of each line, because reading uses it up and the recipe must stay as it is for the next
  // painting.
  for (Line line : picture.steps) {
    std::string name = line.word("what to paint");
    const Op* op = find_op(name);
    if (!op) line.fail("nobody knows how to paint \"" + name + "\"");
    Laying laying = read_laying(line, op->laying);
    Paper part(paper.w, paper.h);
    op->paint({recipes, line, paper, part, sized ? Vec2{} : Vec2{DRAFT_MARGIN, DRAFT_MARGIN}});
    line.end();
    // Kept to catch a step without effect, such as one that falls outside the picture or is hidden
    // behind it.
    Paper before = paper;
    lay(paper, part, laying);
    if (paper == before) line.fail("this changes nothing on the picture");
  }
  if (picture.steps.empty()) picture.line.fail("nothing is painted here");
  Pixels pixels = develop(paper);
  return sized ? pixels : cut_out(pixels, picture.line);
}
