#pragma once

// Contact sheets, to review pictures side by side, in their original size and enlarged.

#include <memory>

#include "engine/screen.h"
#include "progress/run_setup.h"

// A static screen. If the content is higher than the screen, the picture gets higher.
struct SheetScreen : Screen {
  bool take(const Event&) override { return false; }
  void step(float) override {}
  virtual float height() const { return 0; }  // that it needs, in units
};

// All creatures from the front and from behind, or one with all its animations.
std::unique_ptr<Screen> creature_sheet(int species);
// Portraits, as many as fit, starting with that species.
std::unique_ptr<Screen> portrait_sheet(int species);
// The complete HUD.
std::unique_ptr<Screen> hud_sheet(Mode mode);
// The letters of all languages, in all sizes.
std::unique_ptr<Screen> text_sheet();
// All icons of the interface, of the moves, and of gamepad buttons.
std::unique_ptr<Screen> icon_sheet();
std::unique_ptr<Screen> move_sheet();
std::unique_ptr<Screen> pad_sheet();
// The biome with that number, or with -1 a piece of each.
std::unique_ptr<Screen> biome_sheet(int number, uint64_t seed);
// The same for their arenas, including the ruins.
std::unique_ptr<Screen> arena_sheet(int number, uint64_t seed);
// The cave of the type with that number, with its inhabitants.
std::unique_ptr<Screen> cave_sheet(int number, uint64_t seed);
// One of the three laboratories; from 3 on the last chamber.
std::unique_ptr<Screen> lab_sheet(int number, uint64_t seed);
// Chests, altars, springs and traps.
std::unique_ptr<Screen> find_sheet();
// All shapes and colours of attacks.
std::unique_ptr<Screen> effect_sheet();
// The hit effects of moves.
std::unique_ptr<Screen> particle_sheet();
// Banner, titles, toasts and numbers over a run.
std::unique_ptr<Screen> notice_sheet();
// The cards of a run, one of each kind.
std::unique_ptr<Screen> card_sheet();
// Every fused attack and every evolved move against a crowd.
std::unique_ptr<Screen> power_sheet();
// All other pictures that the build paints.
std::unique_ptr<Screen> thing_sheet();
// The sunrise behind pause, summary and news.
std::unique_ptr<Screen> dawn_sheet(int species);
// The backdrop of the menu; with a species the scene in which that one is found.
std::unique_ptr<Screen> backdrop_sheet(int species, uint64_t seed);
