#pragma once

// A fused move goes on striking as the two that it was made of, and every few seconds lets loose an
// attack of its own: a rain of comets, a whirl of lava, a cage of lightning.

#include "run/combat/attack.h"
#include "run/powers/fused_pieces.h"
#include "run/powers/fused_recipes.h"

namespace fused {

struct Attacks {
  Pool<Piece> pieces;
  float front = PI / 2;  // angle at which the player holds them

  // What the parts of one attack know of each other.
  struct Shared {
    std::array<Handle<Enemy>, 8> marked;
    int marks = 0;
    int stronger = 0;  // of those who strike harder in turn, how many have struck
    int coins = 0;
    Struck by_one, by_other, burst;  // of rings of two kinds
  } shared;
};

const Recipe& recipe_of(const PlayerMove& fused);
void begin_attack(PlayerMove& fused);  // as strong as its parts are; its cooldown starts
void update_attack(Run& run, PlayerMove& fused, float dt);

void update_pieces(Run& run, float dt);
void draw_pieces(Canvas& canvas, const Run& run, const Rect& seen);

// How it strikes, wherever a blow of a move is asked for.
Blow blow(Run& run, PlayerMove& fused, float share);
MoveVis look(const Run& run, const PlayerMove& fused);
Palette palette(const Run& run, const Motif& of);

// --- For the kinds of attacks

Piece& add(Run& run, PlayerMove& move, Vec2 at, const decltype(Piece::what)& what);
Vec2 ahead(const Run& run, float far = 64);      // of the player
Vec2 around(Run& run, float least, float most);  // somewhere at that distance from 0, 0
// The middle of the largest group, or ahead of the player when nobody is near.
Vec2 crowd(Run& run, float else_ahead);
// Enemies nearby, in any order; and the place of the one whose turn it is.
Targets some_near(Run& run, int most);
Vec2 place_of(Run& run, const Targets& targets, int turn);
void pull(Run& run, Enemy& enemy, Vec2 to, float by, float boss_share);
void drink(Run& run, int struck);  // health, from each of them
void darken(Run& run, PlayerMove& move, Sky sky, float seconds);

}  // namespace fused
