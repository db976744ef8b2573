#include "content/species.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "content/abilities.h"
#include "engine/files.h"
#include "engine/json_reader.h"

// Names are not translated.
const std::array<std::string_view, region_count> region_names = {
    "Ardel", "Belmar", "Corvin", "Durnam", "Elbris", "Forlen", "Mirrow", "Nestra", "Orlund"};

namespace {

constexpr int highest_number = 9999;

constexpr std::array<std::string_view, clip_count> clip_ids = {"Idle",   "Walk", "Attack", "Shoot",
                                                               "Charge", "Hurt", "Faint"};

struct Number {
  std::string_view key;
  float lowest, highest;
  void (*set)(Species&, float);
};
constexpr Number numbers[] = {
    {"dex", 1, highest_number, [](Species& s, float v) { s.number = int(v); }},
    {"gen", 1, region_count, [](Species& s, float v) { s.region = int(v); }},
    {"rarity", 1, 5, [](Species& s, float v) { s.rarity = int(v); }},
    {"bst", 1, 2000, [](Species& s, float v) { s.strength = int(v); }},
    {"hp", 1, 10000, [](Species& s, float v) { s.health = v; }},
    {"spd", 1, 1000, [](Species& s, float v) { s.speed = v; }},
    {"atk", 0.01f, 100, [](Species& s, float v) { s.attack = v; }},
};

std::array<Type, 2> read_types(JsonReader& json) {
  std::array<Type, 2> types = {Type::none, Type::none};
  size_t count = 0;
  json.items([&] {
    std::string_view id = json.text();
    std::optional<Type> type = find_type(id);
    if (!type) throw std::runtime_error("there is no type " + std::string(id));
    if (count < types.size()) types[count] = *type;
    count++;
  });
  if (count < 1 || count > types.size()) throw std::runtime_error("one or two types are needed");
  return types;
}

Species read_line(JsonReader& json) {
  Species s;
  s.types[0] = Type::none;
  s.ability = &find_ability("");  // the one that suits everybody
  std::array<bool, std::size(numbers)> found{};
  json.members([&](std::string_view key) {
    if (key == "name") {
      s.name = json.text();
    } else if (key == "types") {
      s.types = read_types(json);
    } else if (key == "leg") {
      s.legendary = json.yes();
    } else if (key == "ability") {
      std::string_view id = json.text();
      s.ability = &find_ability(id);
      if (s.ability->id != id) throw std::runtime_error("there is no ability " + std::string(id));
    } else {
      for (size_t i = 0; i < found.size(); i++) {
        if (key != numbers[i].key) continue;
        double value = json.number();
        if (!(value >= numbers[i].lowest && value <= numbers[i].highest))
          throw std::runtime_error(std::string(key) + " is out of range");
        numbers[i].set(s, float(value));
        found[i] = true;
        return;
      }
      json.skip();  // the look is for the painter
    }
  });
  for (size_t i = 0; i < found.size(); i++)
    if (!found[i]) throw std::runtime_error(std::string(numbers[i].key) + " is missing");
  if (s.name.empty() || s.types[0] == Type::none) throw std::runtime_error("name or types missing");
  return s;
}

// A sheet whose numbers contradict each other counts as not painted.
Sheet read_sheet(JsonReader& json) {
  Sheet sheet;
  int frames = 0, rows = 8, width = 0, height = 0, foot_x = 0, foot_y = 0;
  size_t durations = 0;
  json.members([&](std::string_view key) {
    if (key == "d") {
      json.items([&] {
        int ticks = std::clamp(json.whole(), 1, 255);
        if (durations < sheet.ticks.size()) sheet.ticks[durations] = uint8_t(ticks);
        durations++;
      });
      return;
    }
    int value = json.whole();
    if (key == "n") frames = value;
    if (key == "r") rows = value;
    if (key == "w") width = value;
    if (key == "h") height = value;
    if (key == "ax") foot_x = value;
    if (key == "ay") foot_y = value;
  });
  if (frames < 1 || frames > Sheet::most_frames || size_t(frames) != durations) return {};
  if (rows < 1 || rows > 8 || width < 1 || height < 1 || width > 1024 || height > 1024) return {};
  sheet.frames = uint8_t(frames);
  sheet.rows = uint8_t(rows);
  sheet.width = int16_t(width);
  sheet.height = int16_t(height);
  sheet.foot_x = int16_t(std::clamp(foot_x, 0, width));
  sheet.foot_y = int16_t(std::clamp(foot_y, 0, height));
  return sheet;
}

using Sheets = std::array<Sheet, clip_count>;

void read_sheets(JsonReader& json, Sheets& sheets) {
  json.members([&](std::string_view id) {
    auto clip = std::find(clip_ids.begin(), clip_ids.end(), id);
    if (clip == clip_ids.end()) return json.skip();
    sheets[size_t(clip - clip_ids.begin())] = read_sheet(json);
  });
}

void read_pictures(JsonReader& json, Species& s) {
  Sheets replaced;
  json.members([&](std::string_view key) {
    if (key == "a") return read_sheets(json, s.sheets);
    if (key == "sa") return read_sheets(json, replaced);
    int value = json.whole();
    if (key == "hv") s.hovers = value != 0;
    if (key == "sh") s.has_alternate = value != 0;
    if (key == "s") s.shadow = std::clamp(value, 0, 2);
  });
  for (size_t i = 0; i < clip_count; i++)
    s.alternate_sheets[i] = replaced[i].frames ? replaced[i] : s.sheets[i];
  s.painted = s.stance().frames > 0;
}

struct Table {
  SpeciesFiles files;
  std::vector<int16_t> place;  // by number; -1 for none

  Table() {
    auto vorladex = read_game_file("data/vorladex.json");
    auto sprite_meta = read_game_file("data/sprite_meta.json");
    if (!vorladex || !sprite_meta) {
      files.fault = vorladex ? "data/sprite_meta.json is missing" : "data/vorladex.json is missing";
      return;
    }
    files = read_species(*vorladex, *sprite_meta);
    if (files.species.empty()) return;
    place.resize(size_t(files.species.back().number) + 1, -1);
    for (size_t i = 0; i < files.species.size(); i++)
      place[size_t(files.species[i].number)] = int16_t(i);
  }
};

const Table& table() {
  static const Table table;
  return table;
}

}  // namespace

std::string_view id_of(Clip clip) {
  return clip_ids[size_t(clip)];
}

SpeciesFiles read_species(const std::string& vorladex, const std::string& sprite_meta) {
  std::vector<Species> all;
  std::string reading;
  try {
    all.reserve(600);
    JsonReader list(vorladex);
    list.items([&] {
      reading = "data/vorladex.json, after " + (all.empty() ? "the start" : all.back().name);
      Species s = read_line(list);
      if (!all.empty() && s.number <= all.back().number)
        throw std::runtime_error("the numbers must ascend");
      all.push_back(std::move(s));
    });
    if (all.empty()) throw std::runtime_error("data/vorladex.json names nobody");

    reading = "data/sprite_meta.json";
    JsonReader pictures(sprite_meta);
    auto next = all.begin();  // both files are in the same order, or nearly
    pictures.members([&](std::string_view key) {
      int number = JsonReader(key).whole();
      if (next == all.end() || next->number != number)
        next = std::lower_bound(all.begin(), all.end(), number,
                                [](const Species& s, int n) { return s.number < n; });
      if (next == all.end() || next->number != number) return pictures.skip();
      read_pictures(pictures, *next++);
    });
  } catch (const std::exception& e) {
    return {{}, reading + ": " + e.what()};
  }
  return {std::move(all), ""};
}

const std::vector<Species>& all_species() {
  return table().files.species;
}
const std::string& species_fault() {
  return table().files.fault;
}
const Species* find_species(int number) {
  const Table& t = table();
  if (number < 0 || size_t(number) >= t.place.size() || t.place[size_t(number)] < 0) return nullptr;
  return &t.files.species[size_t(t.place[size_t(number)])];
}
