#pragma once

// Fused moves: they keep attacking like their two parts, and every few seconds add an attack of
// their own: a rain of comets, a whirl of lava, a cage of lightning.

#include "run/moves/attack.h"
#include "run/moves/fused_pieces.h"
#include "run/moves/fused_recipes.h"

namespace fused {

constexpr float TARGET_RANGE = 480;  // pixels from the player, unless a kind reaches farther

struct Attacks {
  Pool<Piece> pieces;
  float front = PI / 2;  // angle at which the player holds them

  // State shared by the pieces of one attack.
  struct Shared {
    std::array<Handle<Enemy>, 8> marked;
    int marks = 0;
    int landed = 0;  // hits of an attack that grows stronger with each
    int coins = 0;
    Struck by_first, by_second, exploded;  // enemies hit by rings of two kinds
  } shared;
};

const Recipe& recipe_of(const PlayerMove& fused);
void begin_attack(PlayerMove& fused);  // fixes its strength and starts its cooldown
void update_attack(Run& run, PlayerMove& fused, float dt);
bool needs_enemies(const PlayerMove& fused);  // false if it only heals

void update_pieces(Run& run, float dt);
void draw_pieces(Canvas& canvas, const Run& run, const Rect& seen);

// Its hit, with `share` of the attack's damage.
Blow blow(Run& run, PlayerMove& fused, float share);
MoveLook look(const Run& run, const PlayerMove& fused);
Palette palette(const Run& run, const Motif& motif);

// --- Helpers for the kinds of attacks

Piece& add(Run& run, PlayerMove& move, Vec2 at, const decltype(Piece::what)& what);
Vec2 ahead(const Run& run, float far = 64);      // of the player
Vec2 around(Run& run, float least, float most);  // a random offset with a length in this range
// The centre of the densest group of enemies, or a point ahead of the player if none are near.
Vec2 crowd(Run& run, float else_ahead);
// Random enemies nearby, and the position of the next one in turn.
Targets some_near(Run& run, int most, float reach = TARGET_RANGE);
Vec2 place_of(Run& run, const Targets& targets, int turn);
void pull(Run& run, Enemy& enemy, Vec2 to, float by, float boss_share);
void heal_for_each(Run& run, int struck);  // heals the player for each enemy hit
void darken(Run& run, PlayerMove& move, Sky sky, float seconds);

}  // namespace fused
