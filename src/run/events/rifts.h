#pragma once

// Rifts: portals that open near the player for a short time, into an arena with a legendary
// creature. Beating it within two minutes lets the player bond two moves. Dens are rarer: they hold
// a giant, and winning one unlocks the giant form.

#include <memory>
#include <optional>
#include <vector>

#include "engine/canvas.h"
#include "run/ending.h"
#include "run/marks.h"

class World;
struct Species;

// The last rift opens after an hour and stays open; beating its boss wins the run.
enum class PortalKind : uint8_t { rift, den, last };

struct Portal {
  PortalKind kind = PortalKind::rift;
  Vec2 at = {};
  const Species* boss = nullptr;
  bool shiny = false;            // the boss has its alternate colours
  float t = 0, left = 0;         // seconds it has been open, and seconds until it closes
  std::unique_ptr<World> arena;  // generated and painted bit by bit
};

struct Rifts {
  float next_t = 75;        // seconds until the next chance of one
  int missed = 0;           // failed chances in a row
  double last_from = 3600;  // run time from which the last rift waits for a quiet moment
  std::optional<Portal> portal;
};

void begin_rift_race(Run& run);  // the mode in which only rifts count
LastWords judge_rift_race(Run& run);
void update_rifts(Run& run, float dt);
void open_rift(Run& run);
void open_den(Run& run);
void open_last_rift(Run& run);
bool is_portal_open(const Run& run);
Portal take_portal(Run& run);       // closes it, when the player has gone through
void wait_for_next_rift(Run& run);  // after the first one, and after each visit
void wait_for_last_rift(Run& run);  // … to the last one

void draw_portals(Canvas& canvas, const Run& run);
bool has_portal_near(const Run& run, Vec2 at, float far);
void mark_portal(const Run& run, std::vector<Mark>& marks);
