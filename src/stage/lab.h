#pragma once

// An abandoned laboratory: a house on the endless map, inside a furnished room with papers to find,
// and a chamber where something sleeps in a capsule.

#include <span>

#include "engine/random.h"
#include "stage/room.h"

constexpr Vec2 LAB_ENTRY{0, 220};  // where the player arrives
constexpr Vec2 CAPSULE{0, -160};   // its foot, in the chamber

// One of the three, with at most this many papers to find.
Room make_lab(int number, int papers, Random& random);
Room make_chamber();
void break_capsule(Room& chamber);
void light_exit(Room& lab);
bool is_exit_lit(const Room& lab);
std::span<Beacon> papers(Room& lab);
int papers_left(const Room& lab);

// The entrance on the endless map. Its threshold is at `at`; creatures further up than its depth
// are behind it.
constexpr float LAB_DEPTH = 26;
enum class LabHouse : uint8_t { calls, chamber, empty };
void draw_lab_walls(Canvas& canvas, Vec2 at, int number, LabHouse look);
void draw_lab_house(Canvas& canvas, Vec2 at, int number, LabHouse look, float time);
