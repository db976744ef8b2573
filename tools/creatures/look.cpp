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

[[noreturn]] void refuse(const std::string& why) {
  throw std::runtime_error(why);
}

// Several spaces count as one; any other divider has a word on both sides, if only an empty one.
Words split(std::string_view text, char by) {
  Words words;
  for (size_t begin = 0; begin <= text.size();) {
    size_t end = std::min(text.find(by, begin), text.size());
    if (end > begin || by != ' ') words.emplace_back(text.substr(begin, end - begin));
    begin = end + 1;
  }
  return words;
}

struct NamedColour {
  const char* name;
  uint32_t rgb;
};
constexpr NamedColour COLOURS[] = {
    {"snow", 0xf3f4fb},    {"cream", 0xfbe7bd},  {"bone", 0xeedfbe},  {"ice", 0xbfe4f8},
    {"mint", 0xa3e9c9},    {"lilac", 0xbca4ee},  {"lemon", 0xffe24f}, {"straw", 0xf2cd5e},
    {"wheat", 0xe8c478},   {"gold", 0xf6b92c},   {"amber", 0xf2952a}, {"ember", 0xee6b2b},
    {"sand", 0xdab67c},    {"peach", 0xf8bd90},  {"clay", 0xc67c4b},  {"copper", 0xc2683a},
    {"rust", 0xa64a2f},    {"cocoa", 0x805339},  {"umber", 0x5e4038}, {"coral", 0xf3725f},
    {"crimson", 0xcf3447}, {"wine", 0x84294b},   {"rose", 0xf48dac},  {"mag", 0xd9479d},
    {"plum", 0x8d3b80},    {"violet", 0x8b57d1}, {"night", 0x4a4088}, {"navy", 0x36498f},
    {"denim", 0x4568ac},   {"ocean", 0x2f72d4},  {"sky", 0x7cc1f3},   {"aqua", 0x4dc7e1},
    {"teal", 0x2b9e9c},    {"jade", 0x40b686},   {"pine", 0x2d7056},  {"leaf", 0x5cab3b},
    {"lime", 0xaad93a},    {"moss", 0x6f8138},   {"olive", 0x82883a}, {"stone", 0xa49d93},
    {"steel", 0x90a0b7},   {"slate", 0x646d83},  {"coal", 0x42424f},
};

constexpr const char* WEAR_KEYS[WEARS] = {"ears", "horn",   "crest", "back",
                                          "tail", "collar", "wing"};

struct NumberKey {
  const char* name;
  float lowest, highest;
  float by_stage[4];  // what a build's own measure is multiplied with
};
constexpr NumberKey NUMBER_KEYS[NUMBERS] = {
    {"bw", 2, 20, {.78f, 1, 1.30f, 1.80f}},
    {"bl", 2, 20, {.74f, 1, 1.28f, 1.74f}},
    {"bh", 2, 20, {.78f, 1, 1.30f, 1.80f}},
    {"hd", 2, 16, {.90f, 1, 1.04f, 1.08f}},
    {"leg", 0, 20, {.58f, 1, 1.36f, 1.90f}},
    {"legw", .5f, 6, {.90f, 1, 1.12f, 1.55f}},
    {"neck", 0, 20, {.40f, 1, 1.32f, 2.10f}},
    {"arm", 0, 18, {.76f, 1, 1.26f, 1.74f}},
    {"low", 0, 1, {1, 1, 1, 1}},
    {"ey", -.5f, .5f, {1, 1, 1, 1}},
    {"hover", 0, 10, {1, 1, 1, 1}},
    {"lean", -60, 60, {1, 1, 1, 1}},
    {"sprawl", 0, 8, {.86f, 1, 1.20f, 1.7f}},
    {"jut", 0, 1, {1, 1, 1, 1}},
    {"hunch", 0, 1.5f, {1, 1, 1, 1}},
    {"taper", -1, 1, {1, 1, 1, 1}},
    {"hand", 0, 3, {1, 1, 1, 1}},
};

struct ChoiceKey {
  const char* name;
  int highest;
};
constexpr ChoiceKey CHOICE_KEYS[CHOICES] = {
    {"gloss", METAL}, {"hornm", METAL}, {"trunk", 1}, {"hoof", 3},  {"inner", 3},
    {"tip", 3},       {"core", 3},      {"beakc", 3}, {"clawc", 3}, {"finc", 3},
    {"abc", 3},       {"mane", 3},      {"heads", 3}};

constexpr const char* MARK_NAMES =
    "belly dip half rump dorsal saddle chevron stripes bands scutes socks spots specks rings runes";
constexpr const char* FACE_NAMES = "mask cheeks blaze cap nape bandit stripes bone blush ruff";
constexpr const char* ARM_NAMES = "leaf stub no";
constexpr const char* TAIL_FIN_NAMES = "fork fan veil";

float read_number(const std::string& key, const std::string& text, float lowest, float highest) {
  // Streams of the classic locale read the same everywhere.
  std::istringstream stream(text);
  stream.imbue(std::locale::classic());
  float value = 0;
  if (!(stream >> value) || !stream.eof()) refuse("\"" + key + "=" + text + "\" needs a number");
  if (value < lowest || value > highest) {
    std::ostringstream range;
    range << "\"" << key << "=" << text << "\" must lie between " << lowest << " and " << highest;
    refuse(range.str());
  }
  return value;
}

int read_whole(const std::string& key, const std::string& text, int lowest, int highest) {
  float value = read_number(key, text, float(lowest), float(highest));
  if (value != std::floor(value)) refuse("\"" + key + "=" + text + "\" needs a whole number");
  return int(value);
}

int pick(const std::string& key, const std::string& word, const Words& words) {
  auto found = std::find(words.begin(), words.end(), word);
  if (found != words.end()) return int(found - words.begin());
  std::string known;
  for (const std::string& w : words) known += " " + w;
  refuse("\"" + key + "\" knows no \"" + word + "\", only" + known);
}

template <class Table>
Words names_of(const Table& table) {
  Words names;
  for (const auto& row : table) names.push_back(row.name);
  return names;
}

unsigned read_set(const std::string& key, const std::string& value, const char* names) {
  unsigned set = 0;
  if (value == "no") return 0;
  for (const std::string& word : split(value, ',')) {
    unsigned one = 1u << pick(key, word, split(names, ' '));
    if (set & one) refuse("\"" + key + "\" names \"" + word + "\" twice");
    set |= one;
  }
  return set;
}

Rgba read_colour(std::string_view name) {
  if (std::optional<Rgba> written = read_hex(name)) return *written;
  for (const NamedColour& colour : COLOURS)
    if (name == colour.name) return packed(Colour(colour.rgb));
  refuse("there is no colour \"" + std::string(name) + "\"");
}

std::array<Rgba, 4> read_colours(const std::string& key, const std::string& value) {
  Words names = split(value, '/');
  if (names.size() != 4) refuse("\"" + key + "\" needs four colours: main/second/accent/horn");
  std::array<Rgba, 4> colours;
  for (size_t i = 0; i < 4; i++) colours[i] = read_colour(names[i]);
  return colours;
}

Part read_part(Wear wear, const std::string& value, const Plan& plan) {
  std::string key = WEAR_KEYS[wear];
  if (value == "no") return {};
  Words refused = split(plan.never_wears, ' ');
  if (std::find(refused.begin(), refused.end(), key) != refused.end())
    refuse(std::string(plan.name) + " can't wear \"" + key + "\"");
  Words words = split(value, ':');
  if (words.size() > 3) refuse("\"" + key + "\" reads kind:size:colour");
  Part part;
  part.kind = pick(key, words[0], part_names(wear));
  if (words.size() > 1) part.size = read_number(key, words[1], .3f, 2.5f);
  if (words.size() > 2) part.colour = read_whole(key, words[2], 0, 3);
  return part;
}

// Which measures the species itself gives: neither its stage nor a form changes them.
using Given = std::array<bool, NUMBERS>;

size_t measure_named(const std::string& key) {
  for (size_t i = 0; i < NUMBERS; i++)
    if (key == NUMBER_KEYS[i].name) return i;
  refuse("there is no measure \"" + key + "\" that a form could change");
}

// "long,hunched": each word multiplies some measures and adds to others.
void take_forms(Look& look, const Given& given, const std::string& names) {
  if (names == "no") return;
  for (const std::string& name : split(names, ',')) {
    const Form& form = FORMS[size_t(pick("form", name, names_of(FORMS)))];
    for (const std::string& word : split(form.row, ' ')) {
      size_t sign = word.find_first_of("*+");
      std::string key = word.substr(0, sign);
      float by = read_number(key, word.substr(sign + 1), -60, 60);
      size_t i = measure_named(key);
      if (!given[i]) look.number[i] = word[sign] == '*' ? look.number[i] * by : look.number[i] + by;
    }
  }
}

void read_word(Look& look, Given& given, const std::string& word) {
  size_t equals = word.find('=');
  if (equals == std::string::npos || equals == 0 || equals + 1 == word.size())
    refuse("\"" + word + "\" is no key=value");
  std::string key = word.substr(0, equals), value = word.substr(equals + 1);
  const Plan& plan = *look.plan;

  for (int i = 0; i < WEARS; i++)
    if (key == WEAR_KEYS[i]) {
      look.parts[size_t(i)] = read_part(Wear(i), value, plan);
      return;
    }
  for (int i = 0; i < NUMBERS; i++)
    if (key == NUMBER_KEYS[i].name) {
      look.number[size_t(i)] =
          read_number(key, value, NUMBER_KEYS[i].lowest, NUMBER_KEYS[i].highest);
      given[size_t(i)] = true;
      return;
    }
  for (int i = 0; i < CHOICES; i++)
    if (key == CHOICE_KEYS[i].name) {
      look.choice[size_t(i)] =
          value == "no" ? 0 : read_whole(key, value, 0, CHOICE_KEYS[i].highest);
      return;
    }
  if (*plan.shape_key && key == plan.shape_key) {
    look.shape = pick(key, value, split(plan.shapes, ' '));
  } else if (key == "st") {
    look.stage = read_whole(key, value, 1, 4);
  } else if (key == "col") {
    look.colours = read_colours(key, value);
  } else if (key == "alt") {
    look.other_colours = read_colours(key, value);
  } else if (key == "eyec") {
    look.eye_colour = read_colour(value);
    look.bright_eyes = true;
  } else if (key == "mark") {
    look.marks = read_set(key, value, MARK_NAMES);
  } else if (key == "face") {
    look.face = read_set(key, value, FACE_NAMES);
  } else if (key == "head") {
    look.head = pick(key, value, names_of(HEADS));
  } else if (key == "eye") {
    look.eye = pick(key, value, names_of(EYES));
  } else if (key == "mouth") {
    look.mouth = pick(key, value == "no" ? "none" : value, names_of(MOUTHS));
  } else if (key == "atk") {
    look.attack = pick(key, value, names_of(ATTACKS));
  } else if (key == "shot") {
    look.shot = pick(key, value, names_of(SHOTS));
  } else if (key == "arms") {
    look.arms = pick(key, value, split(ARM_NAMES, ' '));
  } else if (key == "tf") {
    look.tail_fin = pick(key, value, split(TAIL_FIN_NAMES, ' '));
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
  for (const Plan& plan : PLANS)
    if (words[0] == plan.name || (build && build->plan == std::string_view(plan.name)))
      look.plan = &plan;
  if (!look.plan) refuse("there is no build \"" + words[0] + "\"");

  Given given{};
  for (const std::string& word : split(look.plan->row, ' ')) read_word(look, given, word);
  if (build)
    for (const std::string& word : split(build->row, ' ')) read_word(look, given, word);
  given = {};
  bool coloured = false;
  std::string forms = "no";
  for (size_t i = 1; i < words.size(); i++) {
    if (words[i].rfind("form=", 0) == 0) {
      forms = words[i].substr(5);
      continue;
    }
    read_word(look, given, words[i]);
    coloured = coloured || words[i].rfind("col=", 0) == 0;
  }
  take_forms(look, given, forms);
  if (!coloured) refuse("the look names no colours (col=main/second/accent/horn)");
  for (size_t i = 0; i < NUMBERS; i++)
    if (!given[i])
      look.number[i] = std::clamp(look.number[i] * NUMBER_KEYS[i].by_stage[look.stage - 1],
                                  NUMBER_KEYS[i].lowest, NUMBER_KEYS[i].highest);
  if (look.eye_colour.a == 0) look.eye_colour = look.colours[2];
  return look;
}
