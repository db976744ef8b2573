#pragma once

// Choices that the run still owes the player. Whoever grants one says so here; they are offered one
// after the other, as soon as nothing more important happens. A new kind gets its name here and its
// row in owed.cpp.

#include <array>
#include <cstddef>
#include <cstdint>

struct Run;

enum class Choice : uint8_t { rest, pact, level, item, fusion, bond };
constexpr int CHOICE_COUNT = int(Choice::bond) + 1;

struct Owed {
  std::array<int, CHOICE_COUNT> waiting{};
  Owed() { (*this)[Choice::fusion] = 1; }  // every run, as soon as a pair is ready
  int& operator[](Choice choice) { return waiting[size_t(choice)]; }
  int operator[](Choice choice) const { return waiting[size_t(choice)]; }
};

void owe(Run& run, Choice choice);
// Opens the most important one that waits. The last thing in a frame, and in an answer: what
// follows from a choice comes with it.
void open_offer(Run& run);
