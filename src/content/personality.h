#pragma once

// Data of the personality test at the first start: its questions, the personality traits, and the
// traits of each starter.

#include <span>

#include "content/move_id.h"

// clang-format off
enum class Trait : uint8_t {
  brave, rash, careful, loyal, patient, gentle, shy, cheeky,
  serene, clever, cheerful, stubborn, proud, loner, calm, chaotic
};
// clang-format on
constexpr int TRAIT_COUNT = 16;

struct TraitRow {
  Trait trait;
  std::string_view name, description;  // "Valiente"
};
const TraitRow& row_of(Trait trait);

// The species of each starter stand in the list of roles, in the same order: grass, fire and water
// of region 1, then of region 2 and so on, and two more of region 1.
struct Starter {
  MoveId start;         // its natural first move, instead of its type's
  Trait first, second;  // the first counts double when a starter is looked for
};
constexpr int STARTER_COUNT = 29;
extern const std::array<Starter, STARTER_COUNT> STARTERS;
const Starter* starter_of(int species);  // nullptr when it is none

struct Points {
  Trait trait = {};
  int points = 0;
};
struct Answer {
  std::string_view text;
  Points points[3];  // in the order in which they are given
};
struct Question {
  std::string_view text;
  Answer answers[4];
};
std::span<const Question, 8> personality_test();
