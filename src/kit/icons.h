#pragma once

// Icons. Each has a name, which tables refer to:
//
//   coin              drawn in data/icons.json, like all names without a colon
//   set_speaker       a plain sign without an outline, mostly white so that it takes any tint
//   type:fire         a type
//   move:fire-bolt    a move, drawn in data/icons.json
//   evo:fire-bolt     the same on a golden medal, larger than other icons; or a fusion
//   slot:fire-bolt    these two on a square in a golden frame
//   kind:melee        how a move reaches its enemies, on a small plate
//   ti_fire           what strengthens a type
//   crestc:fire       the crystal of a type's super move
//   mrk:...           goods of the merchant; ware:... is finer
//   st:charm          a heart
//
// Icons are only enlarged by whole numbers, so that their pixels stay square.

#include <string>
#include <string_view>
#include <vector>

#include "content/boosts.h"
#include "content/held_items.h"
#include "content/moves.h"
#include "engine/ui/control.h"

struct Fusion;

struct Icon {
  Picture picture;
  float side = 16;  // nominal size in pixels, without rays or a rim
};

// Cached for the whole life of the game. A star for an unknown name, which is told on the error
// stream.
const Icon& icon(std::string_view name);
const std::vector<std::string>& unknown_icons();  // those that were asked for, for tests
const Icon& icon_of(Type type);
const Icon& crystal_of(Type type);  // of its super move
enum class MoveIcon : uint8_t { plain, medal, plaque };
const Icon& icon_of(MoveId move, MoveIcon form);
inline const Icon& icon_of(MoveId move, bool evolved = false) {
  return icon_of(move, evolved ? MoveIcon::medal : MoveIcon::plain);
}
const Icon& icon_of(MoveKind kind);
const Icon& icon_of(const Fusion& fusion, MoveIcon form = MoveIcon::medal);
const Icon& icon_of(HeldItem item);
const Icon& icon_of(Boost boost);

Colour colour_of(const Icon& icon);      // its dominant colour
std::vector<std::string> drawn_icons();  // the names in data/icons.json, without types and moves

// The size in which it is drawn when about `size` units are wanted.
Vec2 size_of(const Icon& icon, float size);
void draw_icon(Canvas& canvas, const Icon& icon, Vec2 centre, float size, Colour tint = {});

// Puts it before the control's text:
//   with_icon(button(page, "Tienda", open_shop), icon("coin"), 32);
Control& with_icon(Control& control, const Icon& icon, float size);
