#pragma once

// Secret places, without markers or announcements: a ring of toadstools, stones to step on in the
// right order, a creature asleep in a nest, a lantern that only a move of its type lights, a shrine
// that appears at night.

#include <array>
#include <vector>

#include "content/types.h"
#include "run/combat/area.h"
#include "run/marks.h"
#include "stage/creature.h"

struct PlayerMove;
struct Run;

enum class SecretKind : uint8_t { clearing, stones, nest, lantern, moon };

struct Secret {
  SecretKind kind = SecretKind::clearing;
  Vec2 at = {};
  bool shown = false;
  float age = 0, shown_for = 0;  // seconds
  bool found = false;
  float left = 0;          // once used: seconds until it despawns
  Type type = Type::none;  // that lights the lantern
  // The order to step on the stones, numbered clockwise from the top.
  std::array<int, 3> order = {0, 1, 2};
  int next = 0;           // stone
  Creature sleeper = {};  // in the nest
};
Vec2 place_of_stone(const Secret& secret, int i);

struct Secrets {
  std::vector<Secret> all;
  int placed = 0;  // in this run
};

bool start_secret(Run& run);
bool start_secret(Run& run, SecretKind kind);
void update_secrets(Run& run, float dt);
void draw_secrets(Canvas& canvas, const Run& run);
bool is_secret_near(const Run& run, Vec2 at, float far);
void mark_secrets(const Run& run, std::vector<Mark>& marks);

// Called when a move of the player hits an area.
void light_lanterns(Run& run, const Area& area, const PlayerMove& move);
