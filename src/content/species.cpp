/*
 * Builds the species table from two JSON texts. Each creature of the first is parsed, checked and
 * appended, and its number must equal its position; the second then attaches sprite sheets to
 * creatures by that number, so it has to come after. Errors in either are thrown from the small
 * readers and caught in read_species, which returns an empty list and a text saying where reading
 * stopped. The accessors share one result, loaded on first use.
 */
#include "content/species.h"

#include <algorithm>
#include <optional>
#include <set>
#include <stdexcept>

#include "content/abilities.h"
#include "content/enum_array.h"
#include "engine/files.h"
#include "engine/json_reader.h"

// untranslated from here on: names, and error messages for developers
const std::array<std::string_view, REGION_COUNT> REGION_NAMES = {
    "Ardel", "Belmar", "Corvin", "Durnam", "Elbris", "Forlen", "Mirrow", "Nestra", "Orlund"};

namespace {

constexpr EnumArray<Clip, std::string_view, CLIP_COUNT> CLIP_IDS = {
    "Idle", "Walk", "Attack", "Shoot", "Charge", "Hurt", "Faint"};

// One numeric key with its allowed range, both ends included, and a function that stores the
// value. Every row is required: read_line reports a key that is missing.
struct Number {
  std::string_view key;
  float lowest, highest;
  void (*set)(Species&, float);
};
constexpr Number NUMBERS[] = {
    {"dex", 1, 9999, [](Species& s, float v) { s.number = int(v); }},
    {"gen", 1, REGION_COUNT, [](Species& s, float v) { s.region = int(v); }},
    {"rarity", 1, 5, [](Species& s, float v) { s.rarity = int(v); }},
    {"bst", 1, 2000, [](Species& s, float v) { s.strength = int(v); }},
    {"hp", 1, 10000, [](Species& s, float v) { s.health = v; }},
    {"spd", 1, 1000, [](Species& s, float v) { s.speed = v; }},
    {"atk", 0.01f, 100, [](Species& s, float v) { s.attack = v; }},
};

// Counts all entries but stores at most two, so that a third is reported as an error rather than
// written past the array. With one entry the second type stays none.
std::array<Type, 2> read_types(JsonReader& json) {
  std::array<Type, 2> types = {Type::none, Type::none};
  size_t count = 0;
  json.items([&] {
    std::string_view id = json.text();
    std::optional<Type> type = find_type(id);
    if (!type) throw std::runtime_error("there is no type " + std::string(id));
    if (count < types.size()) types[count] = *type;
    ++count;
  });
  if (count < 1 || count > types.size()) throw std::runtime_error("one or two types are needed");
  return types;
}

Species read_line(JsonReader& json) {
  Species s;
  // Replaces the default of normal, so that a line without types is noticed at the end.
  s.types[0] = Type::none;
  s.ability = &find_ability("");  // the default ability
  std::array<bool, std::size(NUMBERS)> found{};
  json.members([&](std::string_view key) {
    if (key == "name") {
      s.name = json.text();
    } else if (key == "types") {
      s.types = read_types(json);
    } else if (key == "leg") {
      s.legendary = json.boolean();
    } else if (key == "ability") {
      std::string_view id = json.text();
      s.ability = &find_ability(id);
      // The lookup returns a reference whatever the id, so an unknown one is recognised by the
      // result having a different id.
      if (s.ability->id != id) throw std::runtime_error("there is no ability " + std::string(id));
    } else {
      for (size_t i = 0; i < found.size(); ++i) {
        if (key != NUMBERS[i].key) continue;
        double value = json.number();
        // Written as a negation so that a NaN, for which every comparison is false, is rejected
        // too.
        if (!(value >= NUMBERS[i].lowest && value <= NUMBERS[i].highest))
          throw std::runtime_error(std::string(key) + " is out of range");
        NUMBERS[i].set(s, float(value));
        found[i] = true;
        // Leaves the lambda for this key; going on would reach the error for unknown keys below.
        return;
      }
      if (key != "look") throw std::runtime_error("there is no key " + std::string(key));
      json.skip();  // only used by the painting tool
    }
  });
  for (size_t i = 0; i < found.size(); ++i)
    if (!found[i]) throw std::runtime_error(std::string(NUMBERS[i].key) + " is missing");
  if (s.name.empty() || s.types[0] == Type::none) throw std::runtime_error("name or types missing");
  return s;
}

constexpr int MAX_FRAME_SIZE = 1024;

// Adds the sizes to a sheet whose frames and rows are already set. A size outside 1 to 1024 gives
// an empty sheet, which counts as no picture. The foot is clamped instead: in a frame 40 wide and
// 48 high, a foot at 50, 60 becomes 40, 60.
Sheet measured(Sheet sheet, int width, int height, int foot_x, int foot_y) {
  if (width < 1 || height < 1 || width > MAX_FRAME_SIZE || height > MAX_FRAME_SIZE) return {};
  sheet.width = int16_t(width);
  sheet.height = int16_t(height);
  sheet.foot_x = int16_t(std::clamp(foot_x, 0, width));
  // Flying creatures can hover above it.
  sheet.foot_y = int16_t(std::clamp(foot_y, 0, MAX_FRAME_SIZE));
  return sheet;
}

// A sheet with inconsistent numbers counts as missing.
Sheet read_sheet(JsonReader& json) {
  Sheet sheet;
  int frames = 0, rows = 8, width = 0, height = 0, foot_x = 0, foot_y = 0;
  size_t durations = 0;
  json.members([&](std::string_view key) {
    if (key == "d") {
      json.items([&] {
        int ticks = std::clamp(json.whole(), 1, 255);
        // Durations past the sixteenth are not stored but still counted, so a list that is too
        // long fails the comparison with `frames` below.
        if (durations < sheet.ticks.size()) sheet.ticks[durations] = uint8_t(ticks);
        ++durations;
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
  // Without exactly one duration for each frame the animation could not be timed. The empty sheet
  // returned has 0 frames.
  if (frames < 1 || frames > Sheet::MAX_FRAMES || size_t(frames) != durations) return {};
  if (rows < 1 || rows > 8) return {};
  sheet.frames = uint8_t(frames);
  sheet.rows = uint8_t(rows);
  return measured(sheet, width, height, foot_x, foot_y);
}

using Sheets = EnumArray<Clip, Sheet, CLIP_COUNT>;

void read_sheets(JsonReader& json, Sheets& sheets) {
  json.members([&](std::string_view id) {
    auto clip = std::find(CLIP_IDS.begin(), CLIP_IDS.end(), id);
    // The value must be consumed even if the clip is unknown, or the reader would not stand at the
    // next key.
    if (clip == CLIP_IDS.end()) return json.skip();
    sheets[Clip(clip - CLIP_IDS.begin())] = read_sheet(json);
  });
}

// Only reads sizes: frames and durations are copied from the normal sheets, which come first in the
// file.
void read_larger(JsonReader& json, Species& s) {
  json.members([&](std::string_view key) {
    LargerSheets larger;
    // The key itself is the percentage: "150" gives a size() of 1.5. Values up to 100 are raised
    // to 101, so these sheets are always larger than the usual ones.
    larger.percent = std::clamp(JsonReader(key).whole(), 101, 1000);
    json.members([&](std::string_view id) {
      auto clip = std::find(CLIP_IDS.begin(), CLIP_IDS.end(), id);
      std::array<int, 4> measures{};
      size_t count = 0;
      json.items([&] {
        int value = json.whole();
        if (count < measures.size()) measures[count++] = value;
      });
      // Checked only after the measures have been read, so that an unknown clip's list is consumed
      // as well.
      if (clip == CLIP_IDS.end()) return;
      Clip which = Clip(clip - CLIP_IDS.begin());
      auto [width, height, foot_x, foot_y] = measures;
      // Starts from a copy of the normal sheet; if that one has 0 frames, so has the larger one.
      // Measures left out of the list are 0, and a width or height of 0 gives an empty sheet.
      larger.sheets[which] = measured(s.sheets[which], width, height, foot_x, foot_y);
    });
    s.larger.push_back(larger);
  });
}

void read_pictures(JsonReader& json, Species& s) {
  // Collected apart from the creature, because "sa" holds only the clips whose shiny picture has
  // sheet data of its own.
  Sheets replaced;
  json.members([&](std::string_view key) {
    if (key == "a") return read_sheets(json, s.sheets);
    if (key == "sa") return read_sheets(json, replaced);
    if (key == "l") return read_larger(json, s);
    int value = json.whole();
    if (key == "hv") s.hovers = value != 0;
    if (key == "sh") s.has_shiny = value != 0;
    if (key == "s") s.shadow = std::clamp(value, 0, 3);
    if (key == "st") s.step = std::clamp(value, 1, 64);
    if (key == "f") s.face = std::clamp(value, 0, 64);
  });
  // Done after all keys are read, so "a" and "sa" may come in either order. Clips without shiny
  // data fall back to the normal sheet, and drawing code can use shiny_sheets without checking for
  // that.
  for (int i = 0; i < CLIP_COUNT; ++i) {
    const Sheet& other = replaced[Clip(i)];
    s.shiny_sheets[Clip(i)] = other.frames ? other : s.sheets[Clip(i)];
  }
  // Only an idle or a walking clip counts: a creature with just an attack clip remains unpainted.
  s.painted = s.stance().frames > 0;
}

const SpeciesFiles& files() {
  static const SpeciesFiles files = [] {
    auto vorladex = read_game_file("data/vorladex.json");
    auto sprite_meta = read_game_file("data/sprite_meta.json");
    if (!vorladex) return SpeciesFiles{{}, "data/vorladex.json is missing"};
    if (!sprite_meta) return SpeciesFiles{{}, "data/sprite_meta.json is missing"};
    return read_species(*vorladex, *sprite_meta);
  }();
  return files;
}

}  // namespace

std::string_view id_of(Clip clip) {
  return CLIP_IDS[clip];
}

SpeciesFiles read_species(const std::string& vorladex, const std::string& sprite_meta) {
  std::vector<Species> all;
  std::set<std::string> names;
  std::string reading = "data/vorladex.json";
  try {
    all.reserve(600);
    JsonReader list(vorladex);
    list.items([&] {
      // A creature that fails has perhaps no name yet, so the message gives the last one that was
      // read whole.
      reading = "data/vorladex.json, after " + (all.empty() ? "the start" : all.back().name);
      Species s = read_line(list);
      // The first creature must be 1, the next 2 and so on. find_species and the pictures below
      // index the list by number - 1 and depend on this.
      if (s.number != int(all.size()) + 1)
        throw std::runtime_error("the next number is " + std::to_string(all.size() + 1));
      if (!names.insert(s.name).second) throw std::runtime_error("there are two called " + s.name);
      all.push_back(std::move(s));
    });
    if (all.empty()) throw std::runtime_error("names nobody");

    reading = "data/sprite_meta.json";
    JsonReader pictures(sprite_meta);
    pictures.members([&](std::string_view key) {
      int number = JsonReader(key).whole();
      // Pictures of a number that isn't in the list are passed over without an error.
      if (number < 1 || size_t(number) > all.size()) return pictures.skip();
      read_pictures(pictures, all[size_t(number) - 1]);
    });
  } catch (const std::exception& e) {
    // Drops the creatures already read, so callers see either the complete table or none.
    return {{}, reading + ": " + e.what()};
  }
  return {std::move(all), ""};
}

const std::vector<Species>& all_species() {
  return files().species;
}
const std::string& species_fault() {
  return files().fault;
}
const Species* find_species(int number) {
  const std::vector<Species>& all = all_species();
  // Number 25 is element 24. The pointer stays valid, since the loaded list is never changed.
  return number < 1 || size_t(number) > all.size() ? nullptr : &all[size_t(number) - 1];
}
