#pragma once

// Choices that the run still owes the player. Whoever grants one says so here; they are offered one
// after the other, as soon as nothing more important happens.

#include <array>
#include <cstddef>
#include <cstdint>

struct Run;

enum class Choice : uint8_t { level, item, bond };

struct Owed {
  std::array<int, 3> waiting{};
  int& operator[](Choice choice) { return waiting[size_t(choice)]; }
  int operator[](Choice choice) const { return waiting[size_t(choice)]; }
};

void owe(Run& run, Choice choice);
// Opens the most important one that waits, and fuses moves that are ready for it. The last thing in
// a frame, and in an answer: what follows from a choice comes with it.
void open_offer(Run& run);
