/*
 * Turns one row of text into a Look, and throws at the first word it can't accept. The rows of the
 * plan, of the build and of the species pass through the same read_word in this order, so a later
 * word replaces an earlier one. Forms and the factors of the stage come last, and leave alone the
 * measures that the species gives itself. The array of given measures carries this from read_word
 * to take_forms and to the end of read_look.
 */
#include "creatures/look.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

#include "creatures/face.h"
#include "creatures/head.h"
#include "creatures/motion.h"
#include "creatures/parts.h"

namespace {

using Words = std::vector<std::string>;

// Since it never returns, functions that must yield a value can end with it.
[[noreturn]] void refuse(const std::string& why) {
  throw std::runtime_error(why);
}

// Several spaces count as one; any other divider has a word on both sides, if only an empty one.
Words split(std::string_view text, char by) {
  Words words;
  // Going on while begin equals the size keeps an empty last word: "a," split by commas gives "a"
  // and "". An empty text gives one empty word, but none when split by spaces.
  for (size_t begin = 0; begin <= text.size();) {
    size_t end = std::min(text.find(by, begin), text.size());
    if (end > begin || by != ' ') words.emplace_back(text.substr(begin, end - begin));
    begin = end + 1;
  }
  return words;
}

float read_number(const std::string& key, const std::string& text, float lowest, float highest) {
  // Streams of the classic locale read the same everywhere.
  std::istringstream stream(text);
  stream.imbue(std::locale::classic());
  float value = 0;
  // The stream must have ended after the number, so "3x" is refused and not read as 3.
  if (!(stream >> value) || !stream.eof()) refuse("\"" + key + "=" + text + "\" needs a number");
  if (value < lowest || value > highest) {
    std::ostringstream range;
    range << "\"" << key << "=" << text << "\" must lie between " << lowest << " and " << highest;
    refuse(range.str());
  }
  return value;
}

int read_whole(const std::string& key, const std::string& text, int lowest, int highest) {
  // The limits are checked before the conversion to int, so the value fits. "2.0" counts as whole,
  // "2.5" doesn't.
  float value = read_number(key, text, float(lowest), float(highest));
  if (value != std::floor(value)) refuse("\"" + key + "=" + text + "\" needs a whole number");
  return int(value);
}

// The row of a table that a word names.
template <class Table>
const auto& pick(const std::string& key, const std::string& word, const Table& table) {
  // The result refers into the table itself, so it lives no longer than the table. An unknown word
  // is answered with a list of those that the table has.
  for (const auto& row : table)
    if (word == row.name) return row;
  std::string known;
  for (const auto& row : table) known += std::string(" ") + row.name;
  refuse("\"" + key + "\" knows no \"" + word + "\", only" + known);
}

template <class Table>
int pick_index(const std::string& key, const std::string& word, const Table& table) {
  // Works because pick returns a reference into this very table, whose rows lie next to each
  // other.
  return int(&pick(key, word, table) - table.data());
}

template <class Mark>
unsigned read_set(const std::string& key, const std::string& value,
                  const std::vector<Named<Mark>>& marks) {
  unsigned set = 0;
  if (value == "no") return 0;
  for (const std::string& word : split(value, ',')) {
    // Each mark's enum value is the number of its bit, as Look::has expects: BELLY (0) and HALF
    // (2) give 1 + 4 = 5.
    unsigned one = 1u << pick(key, word, marks).value;
    if (set & one) refuse("\"" + key + "\" names \"" + word + "\" twice");
    set |= one;
  }
  return set;
}

Rgba read_colour(std::string_view name) {
  if (std::optional<Rgba> written = read_hex(name)) return *written;
  for (const Named<uint32_t>& colour : COLOURS)
    if (name == colour.name) return packed(Colour(colour.value));
  refuse("there is no colour \"" + std::string(name) + "\"");
}

std::array<Rgba, 4> read_colours(const std::string& key, const std::string& value) {
  Words names = split(value, '/');
  if (names.size() != 4) refuse("\"" + key + "\" needs four colours: main/second/accent/horn");
  std::array<Rgba, 4> colours;
  for (size_t i = 0; i < 4; ++i) colours[i] = read_colour(names[i]);
  return colours;
}

Part read_part(const std::string& key, Wear wear, const std::string& value, const Plan& plan) {
  // Asked first, so "no" is fine even for a part that the plan never wears. It yields kind -1,
  // which clears a part set by plan or build.
  if (value == "no") return {};
  Words refused = split(plan.never_wears, ' ');
  if (std::count(refused.begin(), refused.end(), key))
    refuse(std::string(plan.name) + " can't wear \"" + key + "\"");
  Words words = split(value, ':');
  if (words.size() > 3) refuse("\"" + key + "\" reads kind:size:colour");
  // The part starts anew: a word with a kind alone goes back to size 1 and the usual colour,
  // whatever an earlier row chose.
  Part part;
  part.kind = pick(key, words[0], part_words(wear)).value;
  if (words.size() > 1) part.size = read_number(key, words[1], .3f, 2.5f);
  if (words.size() > 2) part.colour = read_whole(key, words[2], 0, 3);
  return part;
}

// The order of SHAPES is kept, for read_look takes the first shape as the default.
std::vector<ShapeWord> shapes_of(const Plan& plan) {
  std::vector<ShapeWord> own;
  for (const ShapeWord& word : SHAPES)
    if (word.plan == std::string_view(plan.name)) own.push_back(word);
  return own;
}

// Which measures the species itself gives: neither its stage nor a form changes them.
using Given = std::array<bool, NUMBERS>;

Number measure_named(const std::string& name) {
  for (const NumberKey& key : NUMBER_KEYS)
    if (name == key.name) return key.number;
  refuse("there is no measure \"" + name + "\" that a form could change");
}

// "long,hunched": each word multiplies some measures and adds to others.
void take_forms(Look& look, const Given& given, const std::string& names) {
  if (names == "no") return;
  for (const std::string& name : split(names, ',')) {
    // Changes apply from left to right, each to the result of the one before: a neck of 5 becomes
    // 8 by "neck+3", and 6.4 if "neck*.8" follows.
    for (const std::string& word : split(pick("form", name, FORMS).row, ' ')) {
      size_t sign = word.find_first_of("*+");
      std::string key = word.substr(0, sign);
      float by = read_number(key, word.substr(sign + 1), -60, 60);
      Number i = measure_named(key);
      if (!given[i]) look.number[i] = word[sign] == '*' ? look.number[i] * by : look.number[i] + by;
    }
  }
}

void read_word(Look& look, Given& given, const std::string& word) {
  // Only the first equals sign divides; key and value must both have letters.
  size_t equals = word.find('=');
  if (equals == std::string::npos || equals == 0 || equals + 1 == word.size())
    refuse("\"" + word + "\" is no key=value");
  std::string key = word.substr(0, equals), value = word.substr(equals + 1);
  // The plan must be known by now: it decides which parts and shapes are allowed, and errors name
  // it.
  const Plan& plan = *look.plan;

  for (const Named<Wear>& wear : WEAR_KEYS)
    if (key == wear.name) {
      look.parts[wear.value] = read_part(key, wear.value, value, plan);
      return;
    }
  for (const NumberKey& own : NUMBER_KEYS)
    if (key == own.name) {
      look.number[own.number] = read_number(key, value, own.lowest, own.highest);
      // read_look clears these notes after the rows of plan and build, so in the end only the
      // species' own count.
      given[own.number] = true;
      return;
    }
  for (const ChoiceKey& own : CHOICE_KEYS)
    if (key == own.name) {
      look.choice[own.choice] = value == "no" ? 0 : read_whole(key, value, 0, own.highest);
      return;
    }
  // For a plan without shapes, "shape" falls through to the refusal at the end, like any unknown
  // key.
  if (std::vector<ShapeWord> shapes = shapes_of(plan); key == "shape" && !shapes.empty()) {
    look.shape = pick(key, value, shapes).shape;
  } else if (key == "st") {
    // The limits matter beyond the message: read_look uses the stage less one as an index into
    // by_stage.
    look.stage = read_whole(key, value, 1, 4);
  } else if (key == "col") {
    look.colours = read_colours(key, value);
  } else if (key == "alt") {
    look.other_colours = read_colours(key, value);
  } else if (key == "iris") {
    look.eye_colour = read_colour(value);
    look.bright_eyes = true;
  } else if (key == "mark") {
    look.marks = read_set(key, value, MARKS);
  } else if (key == "face") {
    look.face = read_set(key, value, FACE_MARKS);
  } else if (key == "head") {
    look.head = pick_index(key, value, HEADS);
  } else if (key == "eye") {
    look.eye = pick_index(key, value, EYES);
  } else if (key == "mouth") {
    look.mouth = pick_index(key, value == "no" ? "none" : value, MOUTHS);
  } else if (key == "atk") {
    look.attack = pick_index(key, value, ATTACKS);
  } else if (key == "shot") {
    look.shot = pick_index(key, value, SHOTS);
  } else if (key == "arms") {
    look.arms = pick(key, value, ARMS).value;
  } else if (key == "tailfin") {
    look.tail_fin = pick(key, value, TAIL_FINS).value;
  } else {
    refuse(std::string(plan.name) + " has no \"" + key + "\"");
  }
}

}  // namespace

Look read_look(const std::string& row) {
  Words words = split(row, ' ');
  if (words.empty()) refuse("the look is empty");
  Look look;
  look.build = words[0];
  const Build* build = nullptr;
  for (const Build& b : BUILDS)
    if (words[0] == b.name) build = &b;
  // The first word may name a plan directly, or a build that leads to its plan. A build whose plan
  // is not in the table is refused as well.
  for (const Plan& plan : PLANS)
    if (words[0] == plan.name || (build && build->plan == std::string_view(plan.name)))
      look.plan = &plan;
  if (!look.plan) refuse("there is no build \"" + words[0] + "\"");
  // Set before any row is read, so that each of them can still choose another shape.
  if (std::vector<ShapeWord> shapes = shapes_of(*look.plan); !shapes.empty())
    look.shape = shapes[0].shape;

  Given given{};
  for (const std::string& word : split(look.plan->row, ' ')) read_word(look, given, word);
  if (build)
    for (const std::string& word : split(build->row, ' ')) read_word(look, given, word);
  // Measures from plan and build are only a starting point, which forms and stage may still
  // change.
  given = {};
  bool coloured = false;
  std::string forms = "no";
  for (size_t i = 1; i < words.size(); ++i) {
    // Forms wait until all measures are read, so it doesn't matter where in the row they stand. Of
    // several form words the last one counts.
    if (words[i].rfind("form=", 0) == 0) {
      forms = words[i].substr(5);
      continue;
    }
    read_word(look, given, words[i]);
    // Only the species' own words are looked at here; colours in the row of a plan or build would
    // not be enough.
    coloured = coloured || words[i].rfind("col=", 0) == 0;
  }
  take_forms(look, given, forms);
  if (!coloured) refuse("the look names no colours (col=main/second/accent/horn)");
  for (const NumberKey& key : NUMBER_KEYS) {
    float& measure = look.number[key.number];
    // A measure of 10 with a form's *.8 and a stage factor of .5 ends as 4, then is held within
    // the key's limits. Given measures passed the same limits in read_number.
    if (!given[key.number])
      measure = std::clamp(measure * key.by_stage[look.stage - 1], key.lowest, key.highest);
  }
  // Alpha 0 means that no iris was named; the eyes then take the accent colour.
  if (look.eye_colour.a == 0) look.eye_colour = look.colours[2];
  return look;
}
