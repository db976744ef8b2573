#pragma once

// The whole state of one run through the endless world.
//
// Its modules are a header and a source each. Anyone may read a module's state, but changes it
// through the module's functions. A new one gets its line here, its header in run.cpp, a place
// among those that act in frame.cpp, and one in draw.cpp if it shows in the world. Attacks in
// progress also have a line in attacks.cpp.

#include "engine/random.h"
#include "progress/run_setup.h"
#include "run/owned.h"

struct Rules;
namespace fused {
struct Attacks;
}

struct Run {
  explicit Run(const Rules& numbers);  // creates empty state: see start.h
  ~Run();

  const Rules& rules;
  RunSetup setup;

  Random rng;           // for gameplay
  Random fx_rng;        // for visual effects, whose number depends on the device
  double run_time = 0;  // seconds of play
  bool paused = false;
  bool interrupted = false;  // the pause wasn't the player's wish

  Owned<class World> world;  // the endless map
  Owned<struct BiomeCycle> biome_cycle;
  Owned<struct DayNight> day_night;
  Owned<struct WeatherNow> weather;
  Owned<struct Halloween> halloween;
  Owned<struct BiomeHazards> biome_hazards;
  Owned<struct Player> player;
  Owned<struct Defence> defence;
  Owned<struct Build> build;
  Owned<struct Wares> wares;
  Owned<struct Moves> moves;
  Owned<struct Slots> slots;
  Owned<struct Difficulty> difficulty;
  Owned<struct Partner> partner;  // in co-op only
  Owned<struct Team> team;        // in team mode only
  Owned<struct SuperMove> super_move;
  Owned<struct GiantForm> giant;
  Owned<struct InputState> input;
  Owned<struct Stick> stick;
  Owned<struct Hud> hud;
  Owned<struct Aim> aim;
  Owned<struct FollowCamera> camera;
  Owned<struct Ending> ending;
  Owned<struct Deeds> deeds;
  Owned<struct Tally> tally;
  Owned<struct RecentDamage> recent_damage;
  Owned<struct Record> record;
  Owned<struct ChallengeRun> challenge;
  Owned<struct Tower> tower;  // in the tower only
  Owned<struct MapEvents> map_events;
  Owned<struct Visit> visit;  // from the step into an interior until the run goes on outside

  Owned<struct Enemies> enemies;
  Owned<struct EnemyShots> enemy_shots;
  Owned<struct Warnings> warnings;
  Owned<struct Roster> roster;
  Owned<struct Spawner> spawner;
  Owned<struct Director> director;
  Owned<struct Encounters> encounters;
  Owned<struct Rush> rush;

  Owned<struct Shots> shots;
  Owned<struct Orbit> orbit;
  Owned<struct Fields> fields;
  Owned<struct Zones> zones;
  Owned<struct Later> later;
  Owned<struct Ally> ally;
  Owned<fused::Attacks> fused;
  Owned<struct Seals> seals;

  Owned<struct Pickups> pickups;
  Owned<struct Glimpses> glimpses;
  Owned<struct AltarPower> altar_power;
  Owned<struct Luck> luck;
  Owned<struct Purse> purse;
  Owned<struct Owed> owed;
  Owned<struct FoundItems> found_items;
  Owned<struct Cards> cards;
  Owned<class Particles> particles;
  Owned<struct Notices> notices;
  Owned<struct EffectLoad> effect_load;
};

// The current phase. Gameplay is only updated in the first one, visual effects in all except the
// pause.
enum class Phase : uint8_t { playing, paused, shopping, choosing, cinematic, returning, ended };
Phase phase(const Run& run);
bool has_ended(const Run& run);      // by defeat or not: see ending.h
bool accepts_input(const Run& run);  // whether gameplay input is accepted

bool has_mod(const Run& run, Modifier modifier);
double modifier_factor(const Run& run, double ModifierEffects::*factor);
