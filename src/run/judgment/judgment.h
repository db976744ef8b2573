#pragma once

// The judgment, the finale after half an hour: the run freezes, and Quorath descends from the sky.
// In its arena legendary creatures join the fight one after another, each twice as strong as the
// one before. The player can't be defeated there, and gains fifteen levels for beating Quorath.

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

// Timeline of the descent: seconds from its start.
namespace descent {
constexpr float TITLE = 1.3f, FLASH = 4.7f, ENTRY = 5.1f, FALL = 5.7f, LANDING = 7.9f,
                PAN_BACK = 9.1f, END = 10.1f;
}

enum class JudgeAttack : uint8_t { none, rain, cross, nova };

struct Ember {
  Vec2 at, velocity;  // in screen units
  float life = 0;
  bool glows = false;
};

struct Judgment {
  Judgment();
  ~Judgment();

  enum Stage : uint8_t { ahead, descending, fighting, won, over } stage = ahead;
  float t = 0;                   // seconds in this stage
  float flash = 0;               // how white the screen is: 0 to 1
  std::unique_ptr<World> arena;  // painted while the sky is dark
  Handle<Enemy> quorath;
  bool landed = false;

  std::vector<const Species*> legends;  // in the order of their appearance
  int arrived = 0, beaten = 0;
  float next_t = 0;         // seconds until the next one
  double first_health = 0;  // of the first legend

  JudgeAttack attack = JudgeAttack::none, last = JudgeAttack::none;
  float attack_t = 0;  // seconds since the start of its telegraph
  float attacks_in = 0, touches_in = 0;
  bool struck = false;

  std::vector<Ember> embers;
};

// Called in each frame on the endless map: starts the judgment when it is time.
void update_judgment(Run& run);
void bring_judgment(Run& run);       // at once, for tests
bool is_descending(const Run& run);  // everything else is frozen
void step_descent(Run& run, float dt);
// Lets players who have seen it before skip it. True if the event was handled.
bool take_in_descent(Run& run, const Event& event);

bool is_judged(const Run& run);  // from the descent until the player is outside again
std::optional<JudgeResult> judge_result(const Run& run);  // once the fight has begun

void draw_judgment(Canvas& canvas, const Run& run);  // in screen units
