#pragma once

// Map events: a creature needs help, a merchant passes by, an invasion begins. Each has a file of
// its own and a row of the table in map_events.cpp, which schedules it. The modes that have it name
// it in modes.cpp.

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
  capture,  // of a beaten creature; also moves those captured before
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

  EnumArray<MapEvent, float, MAP_EVENT_COUNT> waits;  // seconds until each is tried next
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
  Owned<struct Trade> trade;  // the merchant's present offers
  Owned<struct Shop> shop;
};

void update_map_events(Run& run, float dt);
void draw_map_events(Canvas& canvas, const Run& run);

// The player is drawn on top of everything, so houses in front of it are drawn again, translucent.
void draw_houses_before(Canvas& canvas, const Run& run, const Creature& creature);
Vec2 push_from_houses(const Run& run, Vec2 at, float radius);

void mark_map_events(const Run& run, std::vector<struct Mark>& marks);

bool is_on(const Run& run, MapEvent event);
// True during bosses, visits and the like, when no event may start.
bool is_map_busy(const Run& run);
// The same without bosses: when merchants and creatures in need leave.
bool is_map_closed(const Run& run);

// Lets a creature run away from the player instead of vanishing.
void run_away(Run& run, Creature& body, float dt);

// Whether a place is dry, free, and away from props and other events.
bool is_event_spot(const Run& run, Vec2 at);
// A random such place at this distance from the player.
std::optional<Vec2> find_event_spot(Run& run, float nearest, float farthest, int tries = 8);
