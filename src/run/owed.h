#pragma once

// The queue of pending choices, such as level-up cards. Code that grants one calls `owe`; they are
// offered one after the other, as soon as nothing more important happens. A new kind gets its name
// here and its row in owed.cpp.

#include <cstddef>
#include <cstdint>

#include "content/enum_array.h"

struct Run;

enum class Choice : uint8_t { rest, pact, level, item, fusion, bond };
constexpr int CHOICE_COUNT = int(Choice::bond) + 1;

struct Owed : EnumArray<Choice, int, CHOICE_COUNT> {
  Owed() { (*this)[Choice::fusion] = 1; }  // always pending: offered as soon as a pair is ready
};

void owe(Run& run, Choice choice);
// Opens the most important pending choice. Called at the end of each frame, and after each answer
// so that a follow-up choice appears at once.
void open_offer(Run& run);
