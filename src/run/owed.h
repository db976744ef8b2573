#pragma once

// Choices that the run still owes the player. Code that grants one calls `owe`; they are offered one
// after the other, as soon as nothing more important happens. A new kind gets its name here and its
// row in owed.cpp.

#include <cstddef>
#include <cstdint>

#include "content/enum_array.h"

struct Run;

enum class Choice : uint8_t { rest, pact, level, item, fusion, bond };
constexpr int CHOICE_COUNT = int(Choice::bond) + 1;

struct Owed : EnumArray<Choice, int, CHOICE_COUNT> {
  Owed() { (*this)[Choice::fusion] = 1; }  // every run, as soon as a pair is ready
};

void owe(Run& run, Choice choice);
// Opens the most important one that waits. The last thing in a frame, and in an answer: what
// follows from a choice comes with it.
void open_offer(Run& run);
