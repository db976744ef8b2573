#pragma once

// Now and then a rift opens near the player and soon closes again. Behind it a legendary creature
// waits in an arena of its own; whoever beats it in two minutes bonds two moves. A den is rarer: in
// it lives a giant, and who has won one can become a giant, too.

#include <memory>
#include <optional>
#include <vector>

#include "engine/canvas.h"
#include "run/ending.h"
#include "run/hud/marks.h"

class World;
struct Species;

// The last rift opens after an hour, and stays until its boss is beaten: then the run is won.
enum class PortalKind : uint8_t { rift, den, last };

struct Portal {
  PortalKind kind = PortalKind::rift;
  Vec2 at = {};
  const Species* boss = nullptr;
  bool shiny = false;            // the boss wears its other colours
  float t = 0, left = 0;         // seconds that it has been open, and until it closes
  std::unique_ptr<World> arena;  // is made and painted a little in each frame
};

struct Rifts {
  float next_t = 75;        // seconds until another may open
  int missed = 0;           // times in a row that none did
  double last_from = 3600;  // run time from which the last one waits for a quiet moment
  std::optional<Portal> portal;
};

void begin_rift_race(Run& run);  // the mode in which only rifts count
LastWords judge_rift_race(Run& run);
void update_rifts(Run& run, float dt);
void open_rift(Run& run);
void open_den(Run& run);
void open_last_rift(Run& run);
bool is_portal_open(const Run& run);

void draw_portals(Canvas& canvas, const Run& run);
bool has_portal_near(const Run& run, Vec2 at, float far);
void mark_portal(const Run& run, std::vector<Mark>& marks);
