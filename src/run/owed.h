#pragma once

// Choices that the run still owes the player. They are offered one after the other, as soon as
// nothing more important happens.

struct Owed {
  int levels = 0, items = 0;
};
