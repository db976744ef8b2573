#pragma once

// One run through the endless world: all that it knows, from the first step to the last.
//
// Its modules are a header and a source each. Anyone may read a module's state; only the module's
// own functions change it.

#include "engine/random.h"
#include "progress/run_setup.h"
#include "run/owned.h"

struct Aim;
struct Ally;
struct AltarPower;
struct Build;
struct Deeds;
struct Defence;
struct Difficulty;
struct Director;
struct Encounters;
struct Ending;
struct Enemies;
struct EnemyShots;
struct Fields;
struct FollowCamera;
struct Hands;
struct Land;
struct Later;
struct Luck;
struct Moves;
struct Notices;
struct Orbit;
struct Owed;
class Particles;
struct Partner;
struct Pickups;
struct Player;
struct Purse;
struct Record;
struct Roster;
struct Rules;
struct Shots;
struct Slots;
struct Spawner;
struct Stick;
struct Tally;
struct Team;
struct Warnings;
class World;
struct Zones;

struct Run {
  explicit Run(const Rules& numbers);  // nothing has begun: see start.h
  ~Run();

  const Rules& rules;
  RunSetup setup;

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

  Owned<Enemies> enemies;
  Owned<EnemyShots> enemy_shots;
  Owned<Warnings> warnings;
  Owned<Roster> roster;
  Owned<Spawner> spawner;
  Owned<Director> director;
  Owned<Encounters> encounters;

  Owned<Shots> shots;
  Owned<Orbit> orbit;
  Owned<Fields> fields;
  Owned<Zones> zones;
  Owned<Later> later;
  Owned<Ally> ally;

  Owned<Pickups> pickups;
  Owned<AltarPower> power;
  Owned<Luck> luck;
  Owned<Purse> purse;
  Owned<Owed> owed;
  Owned<Particles> particles;
  Owned<Notices> notices;
};

// What it does just now. Play goes on in the first only, looks in all but the pause.
enum class Phase : uint8_t { playing, paused, choosing, cinematic, dead };
Phase phase(const Run& run);

bool has_mod(const Run& run, Modifier modifier);
