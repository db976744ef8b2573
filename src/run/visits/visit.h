#pragma once

// A stay away from the open land: in a rift, a den, a cave or a laboratory, or before the judgment.
// What was outside is set aside, and comes back exactly as it was. Nobody falls for good in there:
// who faints is thrown out.

#include <memory>

#include "engine/canvas.h"
#include "kit/sounds.h"
#include "run/owned.h"

struct Enemy;
struct Room;
struct Run;
class World;

// What sets one kind of interior apart.
struct Interior {
  const char* expels = "La grieta os ha expulsado…";
  float limit = 0;  // seconds in which it must be won; 0: as many as one likes
  Music music = Music::rift;
  bool spares = false;                                    // nobody faints there either
  void (*begin)(Run& run) = nullptr;                      // the player has just come in
  void (*update)(Run& run, float dt) = nullptr;           // while the run plays
  void (*felled)(Run& run, const Enemy& boss) = nullptr;  // see `reward_inside`
  void (*came_out)(Run& run, bool won) = nullptr;         // the player stands outside again
  void (*draw)(Canvas& canvas, const Run& run) = nullptr;
};

struct Visit {
  Visit();
  ~Visit();

  enum Stage : uint8_t {
    enters,  // at the end of this frame
    fights,
    fainted,
    lost,      // soon thrown out
    won,       // soon outside
    leaves,    // at the end of this frame
    returned,  // all stands still for a moment, so that the player finds its bearings
  };
  const Interior* interior = nullptr;
  std::shared_ptr<Room> room = nullptr;  // when it is not an arena
  Vec2 entrance = {};                    // there the player comes in
  Stage stage = enters;
  float t = 0;     // seconds in this stage …
  float left = 0;  // … and until the next one
  bool victory = false;
  Owned<struct Outside> outside;
};

// --- In and out. Both happen at the end of the frame, when nothing else is being done. Whatever
// strikes ends with the place where it began.

// Not while the player is inside already, lies on the ground, or lets a super move rage.
bool can_enter(const Run& run);
void enter(Run& run, const Interior& interior, std::unique_ptr<World> arena, Vec2 entrance);
void enter(Run& run, const Interior& interior, std::shared_ptr<Room> room, Vec2 entrance);
void win_visit(Run& run, float seconds);   // out it goes after so long
void lose_visit(Run& run, float seconds);  // the same
void expel(Run& run);                      // thrown out, with a word about it
void leave_visit(Run& run, bool won);      // at once

// --- Meanwhile

bool is_inside(const Run& run);
bool is_inside(const Run& run, const Interior& interior);
bool has_fainted(const Run& run);      // until it is thrown out
bool is_on_threshold(const Run& run);  // in this very frame
bool faint_inside(Run& run);           // when nothing else saves the player; false: not inside
const Enemy* boss_inside(const Run& run);
bool reward_inside(Run& run, const Enemy& boss);  // false: it leaves what bosses leave anywhere
float seconds_to_win(const Run& run);             // infinite where no limit counts just now

void update_visit(Run& run, float dt);  // while the run plays
void change_place(Run& run);            // the one point at which the player enters and leaves
bool is_returning(const Run& run);
void update_return(Run& run, float dt);
void draw_visit(Canvas& canvas, const Run& run);
void draw_arrival(Canvas& canvas, const Run& run);  // over the world, in units
