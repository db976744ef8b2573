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

constexpr int MAX_FRIENDS = 2;

struct Capture {
  enum State : uint8_t { nobody, lying, in_sphere, fleeing } state = nobody;
  Creature body;
  bool is_alpha = false;  // else it is a boss
  float chance = 0;       // to keep it
  float left = 0;         // seconds until it despawns
  float age = 0;

  Vec2 from, to;        // of the sphere
  float thrown_t = 0;   // seconds since the throw
  bool caught = false;  // rolled when the sphere is thrown
  float missed_t = 99;  // seconds since the last miss

  int captured = 0;  // in this run
  std::array<Ally, MAX_FRIENDS> friends;
};

// With its three shakes a thrown sphere takes 1.8 seconds.
constexpr float SPHERE_FLIGHT_SECONDS = 0.45f, SPHERE_CAPTURE_SECONDS = 0.3f,
                SPHERE_SHAKE_SECONDS = 0.35f;
constexpr float SPHERE_LANDING_SECONDS = SPHERE_FLIGHT_SECONDS + SPHERE_CAPTURE_SECONDS;

void update_capture(Run& run, float dt);
void draw_capture(Canvas& canvas, const Run& run);
void mark_capture(const Run& run, std::vector<Mark>& marks);

bool can_capture(const Run& run);   // the run's limit isn't reached
bool has_captured(const Run& run);  // a captured ally is there
// Called for each defeated enemy: a few of them become capturable.
void offer_capture(Run& run, const Enemy& fallen);
bool is_capturable(const Run& run);  // there is one now, or it is in the sphere
bool is_capture_near(const Run& run, Vec2 at, float far);
std::optional<Prompt> throw_prompt(const Run& run);
bool is_sphere_shaking(const Run& run);

// It runs away visibly.
void run_off(Run& run, const Creature& body, std::string_view told);
