#pragma once

// Elemental caves: from the fourth minute on, a cave of one of the player's types opens now and
// then. After beating its inhabitants, the player can use its altar to strengthen a status for the
// rest of the run.

#include <memory>
#include <optional>
#include <vector>

#include "content/enum_array.h"
#include "content/types.h"
#include "engine/pool.h"
#include "run/marks.h"

struct Enemy;
struct Room;

struct Caves {
  struct Mouth {
    Type type = Type::normal;
    Vec2 at = {};
    float left = 0;      // seconds until it is gone
    bool spent = false;  // its altar was used
    float age = 0;
    std::shared_ptr<Room> hall = nullptr;
  };
  std::optional<Mouth> mouth;

  enum Trial : uint8_t { calm, fight, open, done } trial = calm;
  float calm_t = 0;  // seconds until its inhabitants appear
  std::vector<Handle<Enemy>> dwellers;

  EnumArray<Type, int, TYPE_COUNT> visited{};  // altars used, by type
};

bool open_cave(Run& run);   // false if there is no place, or no type left that would gain anything
void bring_cave(Run& run);  // in front of the player
bool is_cave_here(const Run& run);
void update_caves(Run& run, float dt);
void draw_cave(Canvas& canvas, const Run& run);
void draw_cave_before(Canvas& canvas, const Run& run, const Creature& behind);
bool has_cave_near(const Run& run, Vec2 at, float far);
Vec2 push_from_cave(const Run& run, Vec2 at, float radius);
void mark_cave(const Run& run, std::vector<Mark>& marks);
