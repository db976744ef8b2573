#pragma once

// How one creature looks, read from its row (WORDS.md lists what a row may say). Builds and plans
// are rows too: a plan says what all its builds share, a build what makes a fox of four legs, and
// the species what makes this fox.

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/pixels.h"

struct Figure;

// The places on a body where it can have a part.
enum Wear { EARS, HORNS, CREST, BACK, TAIL, COLLAR, WING, WEARS };
struct Part {
  int kind = -1;  // a row of the wear's table in parts.h
  float size = 1;
  int colour = -1;  // 0 (main) to 3 (horn); -1: the usual one of this kind of part

  explicit operator bool() const { return kind >= 0; }
  bool operator==(const Part&) const = default;
};

// Measures, which a row sets by the same names in small letters. WORDS.md has their units.
enum Number {
  // Lengths, which grow with the body.
  BW,  // half the body's width, length and height
  BL,
  BH,
  HD,  // half the head's size
  LEG,
  LEGW,
  NECK,
  ARM,
  // All others.
  LOW,
  EYE_DOWN,
  HOVER,
  LEAN,
  SPRAWL,
  JUT,
  HUNCH,
  TAPER,
  HAND,
  NUMBERS
};
constexpr int LENGTHS = LOW;  // the numbers before it

// Features that a row chooses by a number, most often that of a colour: see WORDS.md.
enum Choice {
  GLOSS,
  HORN_GLOSS,
  TRUNK,
  HOOF,
  INNER,
  TIP,
  CORE,
  CLAW,
  ABDOMEN,
  MANE,
  THREE_HEADS,
  CHOICES
};

enum Mark {
  BELLY,
  DIP,
  HALF,
  RUMP,
  DORSAL,
  SADDLE,
  CHEVRON,
  STRIPES,
  BANDS,
  SCUTES,
  SOCKS,
  SPOTS,
  SPECKS,
  RINGS,
  RUNES
};
enum FaceMark { MASK, CHEEKS, BLAZE, CAP, BANDIT, FACE_STRIPES, BONE, BLUSH };

enum Arms { LEAF_ARMS, STUB_ARMS, NO_ARMS };
enum TailFin { FORK_FIN, FAN_FIN, VEIL_FIN };

// Variants of a body plan. SHAPES lists which plan has which.
enum class Shape : uint8_t {
  BALL,
  BAT,
  BEE,
  BENT,
  BLOCK,
  BULB,
  CACTUS,
  CHEST,
  CLOUD,
  CONE,
  CRAB,
  DROP,
  FISH,
  GEAR,
  GEMSTONE,
  HEM,
  JELLY,
  LANTERN,
  MAW,
  METAL,
  MOTH,
  NAGA,
  OCTO,
  POD,
  PUDDLE,
  RING,
  ROCK,
  SCORPION,
  SEAHORSE,
  SHROOM,
  SPIDER,
  SPIKY,
  SPIRAL,
  STAR,
  STRAIGHT,
  STUMP,
  WHALE,
  WISP,
  WOOD
};

// How far a creature really turns when it walks to the side. Flat bodies and bodies with a face on
// them turn less, so that they are never seen edge-on.
enum class Turning { FULL, SOFT, BROAD, FLAT };

// A word of the rows, and its value in the code.
template <class Value>
struct Named {
  const char* name;
  Value value;
};

struct Plan {
  const char* name;
  void (*shape)(Figure&);
  Turning turning;
  bool topples;             // lies on its side when it faints
  const char* never_wears;  // the parts that it can't have, as in WORDS.md
  const char* row;          // what all its builds share, as in WORDS.md
};
struct ShapeWord {
  const char *plan, *name;
  Shape shape;
};
struct Build {
  const char* name;
  const char* plan;
  const char* row;
};
// A word for a stance or a proportion. It changes what plan and build say: "neck+3 hd*.8".
struct Form {
  const char* name;
  const char* row;
};
extern const std::vector<Plan> PLANS;
extern const std::vector<ShapeWord> SHAPES;
extern const std::vector<Build> BUILDS;
extern const std::vector<Form> FORMS;

struct NumberKey {
  const char* name;
  Number number;
  float lowest, highest;
  float by_stage[4];  // factors on the measure of a build for the stages 1 to 4
};
struct ChoiceKey {
  const char* name;
  Choice choice;
  int highest;
};
extern const std::vector<Named<Wear>> WEAR_KEYS;
extern const std::vector<NumberKey> NUMBER_KEYS;
extern const std::vector<ChoiceKey> CHOICE_KEYS;
extern const std::vector<Named<Mark>> MARKS;
extern const std::vector<Named<FaceMark>> FACE_MARKS;
extern const std::vector<Named<Arms>> ARMS;
extern const std::vector<Named<TailFin>> TAIL_FINS;
extern const std::vector<Named<uint32_t>> COLOURS;

constexpr int LEGENDARY = 4;  // the last stage

struct Look {
  const Plan* plan = nullptr;
  std::string build;
  int stage = 2;
  std::array<Rgba, 4> colours{};
  std::optional<std::array<Rgba, 4>> other_colours;
  Rgba eye_colour{};
  bool bright_eyes = false;  // their colour stands in the row
  std::array<Part, WEARS> parts;
  unsigned marks = 0, face = 0;
  int head = 0, eye = 0, mouth = 0;  // rows of the tables in face.h
  int attack = 0, shot = 0;          // rows of the tables in motion.h
  Shape shape{};
  Arms arms = LEAF_ARMS;
  TailFin tail_fin = FORK_FIN;
  std::array<float, NUMBERS> number{};
  std::array<int, CHOICES> choice{};
  float grown =
      1;  // factor on the usual size; included in the measures, but not in the sizes of parts

  bool operator==(const Look&) const = default;
  float operator[](Number n) const { return number[size_t(n)]; }
  int operator[](Choice c) const { return choice[size_t(c)]; }
  const Part& operator[](Wear w) const { return parts[size_t(w)]; }
  bool has(Mark m) const { return marks >> m & 1; }
  bool has(FaceMark m) const { return face >> m & 1; }
};

// Throws a std::runtime_error with a message for the author of the row.
Look read_look(const std::string& row);
