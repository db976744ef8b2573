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

// Places where parts are worn, in the order of WEAR_KEYS.
enum Wear { EARS, HORNS, CREST, BACK, TAIL, COLLAR, WING, WEARS };
struct Part {
  int kind = -1;  // a row of the wear's table in parts.h
  float size = 1;
  int colour = -1;  // 0 main to 3 horn; -1 what suits the part

  explicit operator bool() const { return kind >= 0; }
  bool operator==(const Part&) const = default;
};

// Measures in pixels (half widths), except `low` and `ey`, shares of the head; `lean` is degrees,
// `jut`, `hunch`, `taper` and `hand` are shares.
enum Number {
  BW,
  BL,
  BH,
  HD,
  LEG,
  LEGW,
  NECK,
  ARM,
  LOW,
  EY,
  HOVER,
  LEAN,
  SPRAWL,
  JUT,
  HUNCH,
  TAPER,
  HAND,
  NUMBERS
};

// Small choices by number.
enum Choice {
  GLOSS,
  HORNM,
  TRUNK,
  HOOF,
  INNER,
  TIP,
  CORE,
  BEAKC,
  CLAWC,
  FINC,
  ABC,
  MANE,
  HEAD_COUNT,  // 0 is one, too
  CHOICES
};

// Marks, arms and fins stand in the order of their names in look.cpp.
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
enum FaceMark { MASK, CHEEKS, BLAZE, CAP, NAPE, BANDIT, FACE_STRIPES, BONE, BLUSH, RUFF };

enum Arms { LEAF_ARMS, STUB_ARMS, NO_ARMS };
enum TailFin { FORK_FIN, FAN_FIN, VEIL_FIN };

// How far a plan turns when it should look to the side: faces on bodies and broad bodies never show
// their edge.
enum class Turning { FULL, SOFT, BROAD, FLAT };

struct Plan {
  const char* name;
  void (*shape)(Figure&);
  Turning turning;
  bool topples;             // lies on its side when it faints
  const char* never_wears;  // the keys of parts
  const char* shape_key;    // the key that chooses among `shapes`
  const char* shapes;       // `Look::shape` counts them; so does the enum in `shape_NAME`
  const char* row;          // what all its builds share, as in WORDS.md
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
extern const std::vector<Build> BUILDS;
extern const std::vector<Form> FORMS;

constexpr int LEGENDARY = 4;  // the last stage

struct Look {
  const Plan* plan = nullptr;
  std::string build;
  int stage = 2;
  std::array<Rgba, 4> colours{};
  std::optional<std::array<Rgba, 4>> other_colours;
  Rgba eye_colour{};
  bool bright_eyes = false;  // the row names their colour
  std::array<Part, WEARS> parts;
  unsigned marks = 0, face = 0;
  int head = 0, eye = 0, mouth = 0;  // rows of the tables in face.h
  int attack = 0, shot = 0;          // rows of the tables in motion.h
  int shape = 0, arms = 0, tail_fin = 0;
  std::array<float, NUMBERS> number{};
  std::array<int, CHOICES> choice{};

  bool operator==(const Look&) const = default;
  float operator[](Number n) const { return number[size_t(n)]; }
  int operator[](Choice c) const { return choice[size_t(c)]; }
  const Part& operator[](Wear w) const { return parts[size_t(w)]; }
  bool has(Mark m) const { return marks >> m & 1; }
  bool has(FaceMark m) const { return face >> m & 1; }
};

// Throws a std::runtime_error that says in a sentence what is wrong.
Look read_look(const std::string& row);
