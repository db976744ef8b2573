#pragma once

// Rescue events: a creature is hurt, surrounded by others, or lost. Helping it gives a reward.

#include <array>
#include <optional>
#include <vector>

#include "engine/pool.h"
#include "run/marks.h"
#include "run/prompt.h"
#include "stage/creature.h"

struct Enemy;
struct Run;

enum class Plea : uint8_t { company, defence, guide };

struct Rescue {
  enum State : uint8_t { nobody, waiting, thanking, leaving } state = nobody;
  Plea plea = Plea::company;
  Creature body;
  float left = 0;    // seconds until it gives up, or has despawned
  float helped = 0;  // progress, 0 to 1
  float age = 0;
  std::array<Handle<Enemy>, 4> attackers{};
  int attacker_count = 0;
  bool besieged = false;  // attackers still circle it and ignore the player
};

bool start_rescue(Run& run);
void update_rescue(Run& run, float dt);
void draw_rescue(Canvas& canvas, const Run& run);
bool needs_rescue(const Run& run);
bool is_rescue_near(const Run& run, Vec2 at, float far);
std::optional<Prompt> rescue_prompt(const Run& run);
void mark_rescue(const Run& run, std::vector<Mark>& marks);

bool start_rescue(Run& run, Plea plea);
