#pragma once

// What happens on the way through the open land: somebody needs help, a merchant passes by, an
// invasion begins. Each of them is a file of its own, and a row of the table in map_events.cpp,
// which lets it wait for its time.

#include <optional>

#include "content/enum_array.h"
#include "engine/canvas.h"
#include "run/owned.h"
#include "stage/creature.h"

struct Creature;
struct Run;

enum class MapEvent : uint8_t {
  rift,
  supplies,
  merchant,
  rescue,
  alpha,
  cave,
  invasion,
  meteor,
  lab,
  secret,
};
constexpr int MAP_EVENT_COUNT = int(MapEvent::secret) + 1;

struct MapEvents {
  MapEvents();
  ~MapEvents();

  EnumArray<MapEvent, float, MAP_EVENT_COUNT> waits;  // seconds until each tries to begin
  Owned<struct Rifts> rifts;
  Owned<struct Supplies> supplies;
  Owned<struct Caves> caves;
  Owned<struct Judgment> judgment;
  Owned<struct Meteors> meteors;
  Owned<struct Tarvell> tarvell;
  Owned<struct Labs> labs;
  Owned<struct Rescue> rescue;
  Owned<struct Alpha> alpha;
  Owned<struct Capture> capture;
  Owned<struct Invasion> invasion;
  Owned<struct Secrets> secrets;
  Owned<struct MerchantVisit> merchant;
  Owned<struct Trade> trade;  // with the merchant
  Owned<struct Shop> shop;
  Owned<struct Wares> wares;  // bought there
};

void update_map_events(Run& run, float dt);
void draw_map_events(Canvas& canvas, const Run& run);

// Whoever is drawn over everything shines through what it stands behind.
void draw_houses_before(Canvas& canvas, const Run& run, const Creature& creature);
Vec2 push_from_houses(const Run& run, Vec2 at, float radius);

void mark_map_events(const Run& run, std::vector<struct Mark>& marks);

bool belongs_here(const Run& run, MapEvent event);  // in this mode
bool is_on(const Run& run, MapEvent event);
// Whether something greater goes on, so that nothing may begin on the map.
bool is_map_busy(const Run& run);
// An event that ends says so: it comes again after a time between these, in seconds.
void wait_for_next(Run& run, MapEvent event, float least, float most);

// Away from the player: who leaves doesn't vanish.
void run_away(Run& run, Creature& body, float dt);

// Dry, free, and away from every find and every thing of an event.
bool is_event_spot(const Run& run, Vec2 at);
// So far from the player.
std::optional<Vec2> find_event_spot(Run& run, float nearest, float farthest, int tries = 8);
