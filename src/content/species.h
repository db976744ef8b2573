#pragma once

// The species table: the data of each creature (data/vorladex.json, written by hand) and its sprite
// sheets (data/sprite_meta.json, made by the build).

#include <array>
#include <string>
#include <vector>

#include "content/enum_array.h"
#include "content/types.h"

struct Ability;

// Animation clips. A clip's id is the name of its picture.
enum class Clip : uint8_t { idle, walk, attack, shoot, charge, hurt, faint };
constexpr int CLIP_COUNT = 7;
std::string_view id_of(Clip clip);  // "Idle"

// The picture of one clip: frames side by side, one row for each direction.
struct Sheet {
  static constexpr int MAX_FRAMES = 16;

  int16_t width = 0, height = 0;            // of one frame, in pixels
  int16_t foot_x = 0, foot_y = 0;           // where in it the creature stands
  uint8_t frames = 0, rows = 8;             // 0 frames: there is no such picture
  std::array<uint8_t, MAX_FRAMES> ticks{};  // how long each frame shows, in sixtieths of a second
};

// Sprite sheets for larger bodies, with pixels of the usual size.
struct LargerSheets {
  int percent = 100;  // of its usual size
  EnumArray<Clip, Sheet, CLIP_COUNT> sheets;

  float size() const { return float(percent) / 100; }
};

constexpr int REGION_COUNT = 9;
extern const std::array<std::string_view, REGION_COUNT> REGION_NAMES;

struct Species {
  int number = 0;
  std::string name;
  std::array<Type, 2> types = {Type::normal, Type::none};  // the first is the main one
  int region = 1;                                          // 1 to 9
  int rarity = 1;                                          // 1 to 5
  bool legendary = false;
  int strength = 0;                         // sum of the base values; sorts enemies into tiers
  float health = 0, speed = 0, attack = 1;  // as played: points, pixels a second, factor
  const Ability* ability = nullptr;         // never null once read

  // Whether it has sprites. Without them it is listed, but never appears.
  bool painted = false;
  bool hovers = false;
  bool has_shiny = false;  // its alternate colours are painted too
  int shadow = 1;          // 0 small, 1 middle, 2 large, 3 for legends
  int step = 10;           // distance of one walking cycle, in pixels of its picture
  int face = 20;           // height of its face above its feet in the front view, in pixels
  EnumArray<Clip, Sheet, CLIP_COUNT> sheets, shiny_sheets;
  std::vector<LargerSheets> larger;  // for bosses, alphas and giants

  bool has(Type type) const { return types[0] == type || types[1] == type; }
  // The base values of health and speed, from which enemies are computed.
  float base_health() const { return (health - 70) / 0.45f; }
  float base_speed() const { return (speed - 78) / 0.42f; }
  // The idle clip, or the walking one if there is none.
  const Sheet& stance() const {
    return sheets[sheets[Clip::idle].frames ? Clip::idle : Clip::walk];
  }
};

// Sorted by number, from 1 without gaps. Loaded on first use; empty on an error, which
// `species_fault` describes.
const std::vector<Species>& all_species();
const std::string& species_fault();
const Species* find_species(int number);  // nullptr when there is none

struct SpeciesFiles {
  std::vector<Species> species;
  std::string fault;  // for people who edit the files: which creature, and what is wrong with it
};
SpeciesFiles read_species(const std::string& vorladex, const std::string& sprite_meta);
