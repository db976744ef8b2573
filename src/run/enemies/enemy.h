#pragma once

// A wild creature in a run, from its spawning until it falls or despawns.

#include <string_view>

#include "content/enemies.h"
#include "engine/pool.h"
#include "run/combat/ailments.h"
#include "run/enemies/boss.h"
#include "run/enemies/detour.h"
#include "run/enemies/encounters.h"
#include "run/health.h"
#include "stage/creature.h"

struct PlayerMove;
struct Run;

// Why it was spawned. It decides its loot and whether it counts as a kill.
enum class EnemyRole : uint8_t {
  wild,
  elite,        // stronger than others of its kind: appear late in a run
  minion,       // called by a summoner
  common_boss,  // a boss without a role of its own below
  first_boss,   // of a normal run: can be captured
  giant,        // a grown common creature
  wild_legend,
  event,     // controlled by a map event
  interior,  // guards a rift, a den or a room
  judgment,  // part of the finale
};

// Factors on its definition. A summoner's minions get the same ones.
struct EnemyScale {
  double health = 1;
  float damage = 1, speed = 1;
};

// A jump to a marked place.
struct Jump {
  Vec2 from, to;
  // Seconds; negative while it crouches; `duration` is 0 when it isn't jumping.
  float t = 0, duration = 0;
};

// The state of its behaviour.
struct Mind {
  enum Act : uint8_t { walks, aims, dashes, burns_fuse } act = walks;
  float act_t = 0;  // seconds left of it
  Vec2 dash_way{1, 0};
  float sway = 0;         // phase of a swaying walk
  float escapes_in = -1;  // seconds; negative for never
  float shot_wait = 1, skill_wait = 2;
  Jump jump;
  Detour detour;
};

struct Enemy {
  EnemyDef def;
  EnemyScale scale;
  EnemyRole role = EnemyRole::wild;
  bool boss = false;      // uses the boss behaviour: see boss.h
  bool flying = false;    // over lakes and rocks
  bool golden = false;    // worth twice the experience
  bool scripted = false;  // moved by an event, without AI

  Creature body;
  Health health;
  float speed = 50, experience = 20;
  float damage = 5;    // of its attacks; see `damage_now`, too
  Vec2 push;           // knockback, in pixels a second
  Vec2 separation;     // the push of the others around it, in pixels a second
  double came_at = 0;  // run time
  float appear_t = 0;  // seconds until it has fully appeared; harmless until then
  static constexpr float APPEARANCE_SECONDS = 0.3f;
  float touch_wait = 0;  // cooldown of its contact damage
  float lava_wait = 0;
  float flash_wait = 0;  // cooldown of its white flash

  struct {
    double left = 0;    // damage that it still absorbs
    float seconds = 0;  // for which it stays; 0: until it is used up
    float locked = 0;   // seconds until it can be shielded again
  } shield;
  Ailments ailments;
  PlayerMove* struck_by = nullptr;  // last
  bool struck = false;              // by the player's moves or powers
  Mind mind;
  BossBrain brain;          // of a boss
  Handle<Enemy> leader;     // of a minion
  Loot loot = Loot::coins;  // of a thief

  Type attack_type() const { return def.species->types[0]; }
  Vec2 head(float above = 0) const { return body.head(above); }
  bool is_judge() const { return scripted && boss; }  // immune to bombs and allies
};

struct Enemies {
  Pool<Enemy> alive;
  Pool<Creature> fallen;  // defeated ones that are fading out
};

// Spawns an enemy. Its strength follows from the definition, the scale, the modifiers of the run
// and the mode.
Enemy& make_enemy(Run& run, const EnemyDef& def, Vec2 at, const EnemyScale& scale = {},
                  EnemyRole role = EnemyRole::wild, bool boss = false);
void toughen(Enemy& enemy, double factor);  // also restores its health
void grow(Enemy& enemy, float factor);      // scales its sprite, height and hitbox
void make_shiny(Enemy& enemy);
void make_golden(Enemy& enemy);
void strike_pose(Enemy& enemy, float angle);
void halt(Enemy& enemy);                                       // it stands until its next move
void give_shield(Enemy& enemy, double amount, float seconds);  // 0 seconds: until it is used up
void jump_to(Enemy& enemy, Vec2 to, float crouch_seconds, float flight_seconds);
// Moves it by its velocity and everything that pushes it, with collision.
void drift(Run& run, Enemy& enemy, Vec2 velocity, float dt);
void shift(Run& run, Enemy& enemy, Vec2 by);  // moves it by this much at once, with collision
void put(Enemy& enemy, Vec2 at);              // moves it there without collision
void lift(Enemy& enemy, float high);          // in pixels above the ground

// Despawns it without a kill or a reward.
void send_away(Run& run, Enemy& enemy, float fade = 0.2f);
