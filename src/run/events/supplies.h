#pragma once

// Supplies on the endless map: pouches, prisms and elixirs to walk over, packs and crates to open.
// A crate drops from the sky, is often guarded, and soon despawns.

#include <optional>
#include <vector>

#include "kit/colours.h"
#include "run/marks.h"
#include "run/prompt.h"
#include "run/world/glimpses.h"

enum class SupplyKind : uint8_t { pouch, prism, elixir, pack, crate };

struct Supply {
  SupplyKind kind = SupplyKind::prism;
  int grade = 0;  // of packs and crates: the row in their table
  Vec2 at = {};
  float left = 0;  // seconds
  float age = 0;
  double explained_at = -INFINITY;  // run time of the last hint about it
};

constexpr float CRATE_FALL_SECONDS = 0.7f, CRATE_STAY_SECONDS = 30;
struct CrateRow {
  const char* name;
  Colour colour;
  int guards;   // enemies that guard it
  float share;  // of all crates
};
constexpr CrateRow CRATE_ROWS[] = {
    {"Suministro médico", Colour(0xff6b81), 0, 0.3f},
    {"Suministro de recursos", Colour(0x6bd66b), 0, 0.3f},
    {"Suministro raro", Colour(0x5ab0ff), 7, 0.28f},
    {"Suministro excepcional", GOLD, 11, 0.12f},
};

struct Supplies {
  std::vector<Supply> all;
  std::array<float, 3> waits{12, 60, 150};  // seconds to the next small thing, pack and crate
};

void update_supplies(Run& run, float dt);
void draw_supplies(Canvas& canvas, const Run& run);
bool is_crate_here(const Run& run);
bool has_supply_near(const Run& run, Vec2 at, float far);

std::optional<Prompt> supply_prompt(const Run& run);  // when the player stands before one
void mark_supplies(const Run& run, std::vector<Mark>& marks);
Glimpse glimpse_of(const Supply& one, bool taken = true);  // otherwise it despawns unopened

void bring_supplies(Run& run);  // one of each, at once
