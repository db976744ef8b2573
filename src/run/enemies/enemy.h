#pragma once

// A wild creature in a run, from its spawning until it falls or despawns.

#include <string_view>

#include "content/enemies.h"
#include "engine/pool.h"
#include "run/combat/ailments.h"
#include "run/enemies/boss.h"
#include "run/enemies/detour.h"
#include "run/enemies/encounters.h"
#include "run/player/health.h"
#include "stage/creature.h"

struct PlayerMove;
struct Run;

// What brought it here. It decides what it leaves behind, and whether it counts.
enum class EnemyRole : uint8_t {
  wild,
  elite,       // stronger than others of its kind: they come late in a run
  minion,      // called by a summoner
  clock_boss,  // comes at its time
  giant,       // a grown common creature
  wild_legend,
  event,     // belongs to something that happens on the map, which takes care of it
  interior,  // guards a rift, a den or a room
  judgment,  // called into the finale
};

// How much stronger than its definition one is. A summoner's minions share its own.
struct EnemyScale {
  double health = 1;
  float damage = 1, speed = 1;
};

// Over everyone's head, onto a place.
struct Jump {
  Vec2 from, to;
  float t = 0, lasts = 0;  // seconds; below 0 it still crouches. No jump lasts 0.
};

// What a behaviour keeps in mind from one frame to the next.
struct Mind {
  enum Act : uint8_t { walks, aims, dashes, burns_down } act = walks;
  float act_t = 0;  // seconds left of it
  Vec2 dash_way{1, 0};
  float sway = 0;         // clock of a wavering walk
  float escapes_in = -1;  // seconds; negative: never
  float shot_wait = 1, skill_wait = 2;
  Jump jump;
  Detour detour;
};

struct Enemy {
  EnemyDef def;
  EnemyScale scale;
  EnemyRole role = EnemyRole::wild;
  bool boss = false;      // it thinks like one: see boss.h
  bool flying = false;    // over lakes and rocks
  bool golden = false;    // worth twice the experience
  bool scripted = false;  // an event moves it

  Creature body;
  Health health;
  float speed = 50, damage = 5, experience = 20;
  Vec2 push;             // how it is flying back, in pixels a second
  Vec2 elbowed;          // how the others around it make it give way, likewise
  double came_at = 0;    // run time
  float appears = 0;     // seconds until it is all there; until then it hurts nobody
  float touch_wait = 0;  // seconds until it can hurt by touch again
  float lava_wait = 0;
  float flash_wait = 0;  // seconds until a hit makes it flash again

  struct {
    double left = 0;   // damage that it still takes
    float t = 0;       // seconds left; 0: until it is used up
    float locked = 0;  // seconds in which nobody shields it again
  } shield;
  Ailments ailments;
  PlayerMove* struck_by = nullptr;  // last
  Mind mind;
  BossBrain brain;          // of a boss
  Handle<Enemy> leader;     // of a minion
  Loot loot = Loot::coins;  // of a thief

  Type attack_type() const { return def.species->types[0]; }
  Vec2 head(float above = 0) const { return body.head(above); }
};

struct Enemies {
  Pool<Enemy> alive;
  Pool<Creature> fallen;  // pictures that fade
};

// It stands there at once, as strong as the definition, the scale, the rules of the run and its
// mode make it.
Enemy& make_enemy(Run& run, const EnemyDef& def, Vec2 at, const EnemyScale& scale = {},
                  EnemyRole role = EnemyRole::wild, bool boss = false);
void toughen(Enemy& enemy, double factor);  // all its health is back, too
void grow(Enemy& enemy, float factor);      // picture, height and radius
void make_shiny(Enemy& enemy);
void make_golden(Enemy& enemy);
void strike_pose(Enemy& enemy, float angle);
void give_shield(Enemy& enemy, double amount, float seconds);
// A step of its own and whatever pushes it, as far as nothing is in the way.
void drift(Run& run, Enemy& enemy, Vec2 velocity, float dt);
void shift(Run& run, Enemy& enemy, Vec2 by);  // the same at once
void put(Enemy& enemy, Vec2 at);              // there, whatever is in the way
void lift(Enemy& enemy, float high);          // so many pixels above the ground

// It goes away by itself, without a fight: no kill, no reward.
void send_away(Run& run, Enemy& enemy, float fade = 0.2f);
