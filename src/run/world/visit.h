#pragma once

// Visits: time spent away from the endless map, in a rift, a den, a cave, a laboratory or the
// judgment. The map outside, with its creatures and pickups, is suspended and later restored as
// it was; attacks, weather and hazards end. A defeat inside doesn't end the run: the player is
// thrown out.

#include <memory>
#include <vector>

#include "engine/canvas.h"
#include "kit/sounds.h"
#include "run/owned.h"

struct Enemy;
struct Mark;
struct Room;
struct Run;
class World;

// The properties of one kind of interior.
struct Interior {
  const char* expulsion_text = "La grieta os ha expulsado…";
  float limit = 0;  // time limit in seconds; 0 for none
  Music music = Music::rift;
  bool prevents_defeat = false;       // the player can't be defeated there
  bool damps_speed = false;           // high speeds count less: the player can't simply run away
  bool own_transition = false;        // it draws the player's arrival by itself
  void (*begin)(Run& run) = nullptr;  // called when the player has entered
  void (*update)(Run& run, float dt) = nullptr;           // called every frame of play
  void (*felled)(Run& run, const Enemy& boss) = nullptr;  // see `reward_inside`
  void (*came_out)(Run& run, bool won) = nullptr;         // called when the player is outside again
  void (*draw)(Canvas& canvas, const Run& run) = nullptr;
  void (*mark)(const Run& run, std::vector<Mark>& marks) = nullptr;  // on the minimap
};

struct Visit {
  Visit();
  ~Visit();

  enum Stage : uint8_t {
    enters,  // at the end of this frame
    active,  // fighting or exploring
    fainted,
    lost,      // about to be thrown out
    won,       // about to leave as the winner
    leaves,    // at the end of this frame
    returned,  // the run is frozen for a moment after the return, for orientation
  };
  const Interior* interior = nullptr;
  std::shared_ptr<Room> room = nullptr;  // unless it is an arena
  Vec2 entrance = {};                    // where the player enters
  Stage stage = enters;
  float t = 0;     // seconds in this stage …
  float left = 0;  // … and until the next one
  bool victory = false;
  bool fainted_inside = false;  // the player was defeated, and lies there until it is thrown out
  Owned<struct Outside> outside;
};

// --- Entering and leaving. Both happen at the end of the frame. Attacks in progress end with a
// change of place.

// Not while the player is inside already, is down, or uses a super move.
bool can_enter(const Run& run);
void enter(Run& run, const Interior& interior, std::unique_ptr<World> arena, Vec2 entrance);
void enter(Run& run, const Interior& interior, std::shared_ptr<Room> room, Vec2 entrance);
void win_visit(Run& run, float seconds);   // the player leaves after this long
void lose_visit(Run& run, float seconds);  // the same
void expel(Run& run);                      // throws the player out, with a message
void leave_visit(Run& run, bool won);      // at once

// --- While inside

bool is_inside(const Run& run);
bool is_inside(const Run& run, const Interior& interior);
bool has_fainted(const Run& run);                 // defeated and about to be thrown out
bool is_on_threshold(const Run& run);             // entering or leaving in this frame
bool faint_inside(Run& run);                      // handles a defeat; false if not inside
bool reward_inside(Run& run, const Enemy& boss);  // false for the usual boss loot
float seconds_to_win(const Run& run);             // infinite without a time limit

void update_visit(Run& run, float dt);  // while the run plays
void change_place(Run& run);            // carries out entering and leaving at the end of the frame
bool is_returning(const Run& run);
void update_return(Run& run, float dt);
void draw_visit(Canvas& canvas, const Run& run);
void mark_visit(const Run& run, std::vector<Mark>& marks);
void draw_arrival(Canvas& canvas, const Run& run);  // the fade after a change of place, in units
