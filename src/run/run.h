#pragma once

// One run through the endless world: all that it knows, from the first step to the last.
//
// Its modules are a header and a source each. Anyone may read a module's state; only the module's
// own functions change it.

#include <vector>

#include "engine/random.h"
#include "run/owned.h"

enum class Mode : uint8_t;
enum class Modifier : uint8_t;
enum class Type : uint8_t;
class Particles;
class World;
struct Difficulty;
struct Aim;
struct Build;
struct Deeds;
struct Ending;
struct FollowCamera;
struct Defence;
struct Hands;
struct Land;
struct Moves;
struct Notices;
struct Partner;
struct Player;
struct Record;
struct Rules;
struct Slots;
struct Stick;
struct Tally;
struct Team;

struct Run {
  explicit Run(const Rules& numbers);  // nothing has begun: see start.h
  ~Run();

  const Rules& rules;
  Mode mode{};
  std::vector<Modifier> mods;
  int run_dex = 0;  // the species that set out; its permanent upgrades hold for the whole run
  Type run_type{};  // of all enemies, in the mode `type`

  Random rng;           // decides play
  Random fx_rng;        // decides looks, of which a slow device draws fewer
  double run_time = 0;  // seconds of play
  bool paused = false;

  Owned<World> world;  // the endless map
  Owned<Land> land;    // what it does to the player
  Owned<Player> player;
  Owned<Defence> defence;
  Owned<Build> build;
  Owned<Moves> moves;
  Owned<Slots> slots;
  Owned<Difficulty> difficulty;
  Owned<Partner> partner;  // in co-op only
  Owned<Team> team;        // in team mode only
  Owned<Hands> hands;
  Owned<Stick> stick;
  Owned<Aim> aim;
  Owned<FollowCamera> camera;
  Owned<Ending> ending;
  Owned<Deeds> deeds;
  Owned<Tally> tally;
  Owned<Record> record;
  Owned<Particles> particles;
  Owned<Notices> notices;
};

enum class Phase : uint8_t { playing, paused, dead };
Phase phase(const Run& run);

bool has_mod(const Run& run, Modifier modifier);
