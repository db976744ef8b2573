#pragma once

// The judgment: after half an hour the world stands still, and Quorath descends from the sky. In
// its arena legends join the fight one after another, each twice as strong as the one before.
// Nobody falls there. Whoever beats Quorath goes on outside, fifteen levels stronger.

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/canvas.h"
#include "engine/event.h"
#include "engine/pool.h"
#include "progress/settlement.h"

struct Enemy;
struct Run;
struct Species;
class World;

// Seconds of the descent at which something happens.
namespace descent {
constexpr float TITLE = 1.3f, FLASH = 4.7f, STARTS_MOVING = 5.1f, FALLS = 5.7f, LANDS = 7.9f,
                LOOKS_BACK = 9.1f, ENDS = 10.1f;
}

enum class JudgeAttack : uint8_t { none, rain, cross, nova };

struct Ember {
  Vec2 at, velocity;  // on the screen
  float life = 0;
  bool glows = false;
};

struct Judgment {
  Judgment();
  ~Judgment();

  enum Stage : uint8_t { ahead, descends, fights, won, over } stage = ahead;
  float t = 0;                   // seconds in this stage
  float flash = 0;               // the screen is so white: 0 to 1
  std::unique_ptr<World> arena;  // painted while the sky is dark
  Handle<Enemy> quorath;
  bool landed = false;

  std::vector<const Species*> legends;  // in the order in which they come
  int come = 0, beaten = 0;
  float next_t = 0;         // seconds until the next one
  double first_health = 0;  // of the first one

  JudgeAttack attack = JudgeAttack::none, last = JudgeAttack::none;
  float attack_t = 0;  // seconds since it began to wind up
  float attacks_in = 0, touches_in = 0;
  bool struck = false;

  std::vector<Ember> embers;
};

// In each frame of play on the open land: it begins when its time has come.
void update_judgment(Run& run);
void bring_judgment(Run& run);       // now, whatever the time
bool is_descending(const Run& run);  // all else stands still
void step_descent(Run& run, float dt);
// Who has seen it in an earlier run may skip it. True when the event is used up.
bool take_in_descent(Run& run, const Event& event);

bool is_judged(const Run& run);  // from the descent until the player is outside again
// Nobody can simply run away: what is too fast counts little.
float judged_speed(const Run& run, float speed);
std::optional<JudgeResult> judge_result(const Run& run);  // once it fights

void draw_judgment(Canvas& canvas, const Run& run);  // on the screen
