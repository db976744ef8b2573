#pragma once

// Capturing: some beaten creatures can be captured for a few seconds. The sphere flies, shakes
// three times, and either opens again or gives the player an ally for the rest of the run.

#include <array>
#include <optional>
#include <vector>

#include "engine/pool.h"
#include "run/combat/ally.h"
#include "run/marks.h"
#include "run/prompt.h"

struct Enemy;

constexpr int MOST_FRIENDS = 2;

struct Capture {
  enum State : uint8_t { nobody, lies, held, flees } state = nobody;
  Creature body;
  bool is_alpha = false;  // else it is a boss
  float rate = 0;         // chance to keep it
  float left = 0;         // seconds until it despawns
  float age = 0;

  Vec2 from, to;        // of the sphere
  float thrown = 0;     // seconds since
  bool caught = false;  // rolled when the sphere is thrown
  float missed = 99;    // seconds since the last miss

  int won = 0;  // in this run
  std::array<Ally, MOST_FRIENDS> friends;
};
// Seconds.
constexpr float SPHERE_FLIES = 0.45f, SPHERE_TAKES_IN = 0.4f, SPHERE_SHAKES = 0.5f;
constexpr float SPHERE_STANDS = SPHERE_FLIES + SPHERE_TAKES_IN;

void update_capture(Run& run, float dt);
void draw_capture(Canvas& canvas, const Run& run);
void mark_capture(const Run& run, std::vector<Mark>& marks);

bool can_capture(const Run& run);  // the run's limit isn't reached
// Called for each defeated enemy: a few of them become capturable.
void offer_capture(Run& run, const Enemy& fallen);
bool is_capturable(const Run& run);  // there is one now, or it is in the sphere
std::optional<Prompt> throw_prompt(const Run& run);
bool is_sphere_shaking(const Run& run);

// It runs away visibly.
void run_off(Run& run, const Creature& body, std::string_view told);
