#include "content/species.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/files.h"

using Json = nlohmann::json;

const std::array<std::string_view, region_count> region_names = {
    "Ardel", "Belmar", "Corvin", "Durnam", "Elbris", "Forlen", "Mirrow", "Nestra", "Orlund"};

namespace {

constexpr int highest_number = 9999;

constexpr std::array<std::string_view, clip_count> clip_ids = {"Idle",   "Walk", "Attack", "Shoot",
                                                               "Charge", "Hurt", "Faint"};

// Whole or real, but a number that a creature can have.
float number_at(const Json& line, const char* key, float lowest, float highest) {
  float value = line.at(key).get<float>();
  if (!(value >= lowest && value <= highest))
    throw std::runtime_error(std::string(key) + " is out of range");
  return value;
}

Species read_line(const Json& line) {
  Species s;
  s.number = int(number_at(line, "dex", 1, highest_number));
  s.name = line.at("name").get<std::string>();
  const Json& types = line.at("types");
  if (types.empty() || types.size() > 2) throw std::runtime_error("one or two types are needed");
  for (size_t i = 0; i < types.size(); i++) {
    const auto& id = types[i].get_ref<const std::string&>();
    std::optional<Type> type = find_type(id);
    if (!type) throw std::runtime_error("there is no type " + id);
    s.types[i] = *type;
  }
  s.region = int(number_at(line, "gen", 1, region_count));
  s.rarity = int(number_at(line, "rarity", 1, 5));
  s.legendary = line.value("leg", false);
  s.strength = int(number_at(line, "bst", 1, 2000));
  s.health = number_at(line, "hp", 1, 10000);
  s.speed = number_at(line, "spd", 1, 1000);
  s.attack = number_at(line, "atk", 0.01f, 100);
  s.ability = line.value("ability", "");
  return s;
}

// A sheet whose numbers contradict each other counts as not painted.
Sheet read_sheet(const Json& entry) {
  Sheet sheet;
  const Json& ticks = entry.at("d");
  int frames = entry.at("n"), rows = entry.value("r", 8);
  int width = entry.at("w"), height = entry.at("h");
  if (frames < 1 || frames > Sheet::most_frames || size_t(frames) != ticks.size()) return {};
  if (rows < 1 || rows > 8 || width < 1 || height < 1 || width > 1024 || height > 1024) return {};
  for (size_t i = 0; i < ticks.size(); i++)
    sheet.ticks[i] = uint8_t(std::clamp(ticks[i].get<int>(), 1, 255));
  sheet.frames = uint8_t(frames);
  sheet.rows = uint8_t(rows);
  sheet.width = int16_t(width);
  sheet.height = int16_t(height);
  sheet.foot_x = int16_t(std::clamp(entry.at("ax").get<int>(), 0, width));
  sheet.foot_y = int16_t(std::clamp(entry.at("ay").get<int>(), 0, height));
  return sheet;
}

void read_sheets(const Json& clips, std::array<Sheet, clip_count>& sheets) {
  for (int i = 0; i < clip_count; i++) {
    auto clip = clips.find(clip_ids[i]);
    if (clip != clips.end()) sheets[i] = read_sheet(*clip);
  }
}

void read_pictures(const Json& entry, Species& s) {
  read_sheets(entry.at("a"), s.sheets);
  s.alternate_sheets = s.sheets;
  if (entry.contains("sa")) read_sheets(entry["sa"], s.alternate_sheets);
  s.painted = s.stance().frames > 0;
  s.hovers = entry.value("hv", 0) != 0;
  s.has_alternate = entry.value("sh", 0) != 0;
  s.shadow = std::clamp(entry.value("s", 1), 0, 2);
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
  SpeciesFiles files;
  std::string reading = "data/vorladex.json";
  try {
    Json list = Json::parse(vorladex);
    if (!list.is_array() || list.empty()) throw std::runtime_error("a list of creatures is needed");
    files.species.reserve(list.size());
    for (const Json& line : list) {
      reading = "data/vorladex.json, after " +
                (files.species.empty() ? "the start" : files.species.back().name);
      Species s = read_line(line);
      if (!files.species.empty() && s.number <= files.species.back().number)
        throw std::runtime_error("the numbers must ascend");
      files.species.push_back(std::move(s));
    }
    reading = "data/sprite_meta.json";
    Json pictures = Json::parse(sprite_meta);
    for (Species& s : files.species) {
      auto entry = pictures.find(std::to_string(s.number));
      if (entry == pictures.end()) continue;
      reading = "data/sprite_meta.json, " + s.name;
      read_pictures(*entry, s);
    }
  } catch (const std::exception& e) {
    return {{}, reading + ": " + e.what()};
  }
  return files;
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
