#pragma once

// An alpha, larger and tougher than others of its kind, roams near the player. Beaten, it can be
// captured for a few seconds: a sphere flies, shakes three times, and either opens again or brings
// a friend for the rest of the run. So can some bosses.

#include <array>
#include <optional>
#include <vector>

#include "engine/pool.h"
#include "run/combat/ally.h"
#include "run/hud/marks.h"
#include "run/hud/prompt.h"

struct Enemy;

constexpr int most_friends = 2;

struct Alpha {
  enum State : uint8_t { nobody, roams, lies, held, flees } state = nobody;
  Handle<Enemy> enemy;    // while it roams
  Creature body;          // as it lies there
  bool by_itself = true;  // else it is a boss that the player has beaten
  float rate = 0;         // chance to keep it
  float left = 0;         // seconds until it is gone
  float age = 0;

  Vec2 from, to;        // of the sphere
  float thrown = 0;     // seconds since
  bool caught = false;  // decided when it was thrown
  float missed = 99;    // seconds since one flew past

  int met = 0, won = 0;  // in this run
  std::array<Ally, most_friends> friends;
};
// Seconds.
constexpr float sphere_flies = 0.45f, sphere_takes_in = 0.4f, sphere_shakes = 0.5f;
constexpr float sphere_stands = sphere_flies + sphere_takes_in;

Filled name_of(const Alpha& alpha);

bool start_alpha(Run& run);
void update_alpha(Run& run, float dt);
void draw_alpha(Canvas& canvas, const Run& run);
bool is_alpha_on(const Run& run);
bool is_alpha_near(const Run& run, Vec2 at, float far);

bool can_meet_alpha(const Run& run);  // one more in this run
bool can_capture(const Run& run);     // still in this run
// Somebody fell. A few of them can be captured now.
void offer_capture(Run& run, const Enemy& fallen);
bool is_sphere_shaking(const Run& run);
float capture_pace(const Run& run);  // the world holds its breath then
std::optional<Prompt> offer_of_throw(const Run& run);
void mark_alpha(const Run& run, std::vector<Mark>& marks);
