#pragma once

// Every sound of the game by name. They follow the player's volumes, and are silent where there is
// no loudspeaker.

#include <string_view>

#include "content/moves.h"

// Each is the file audio/sfx_NAME.ogg.
// clang-format off
enum class Sfx : uint8_t {
  back, ball, biome, boss, bossDown, burst1, burst2, burst3, burst4,
  burst5, buy, chest, click, coin, confirm, descend, error, faint, fusion,
  gameover, grass, heal, hit, hover, hurt, judge, land, legend, levelup,
  quake, reveal1, reveal2, reveal3, reveal4, reveal5, rift, select, shake,
  shiny, shinyGet, signature, surge, toll, xp,
  shot_melee, shot_beam, shot_nova, shot_aura, shot_buff, shot_orbit,
  shot_normal,  // from here on in the order of the types
  shot_last = shot_normal + TYPE_COUNT - 1
};
// clang-format on
constexpr int SFX_COUNT = int(Sfx::shot_last) + 1;

// audio/mus_NAME.ogg, again and again.
enum class Music : uint8_t {
  none,
  forest,
  cave,
  volcano,
  boss,
  rift,
  judgment,
  village,
  halloween
};
constexpr int MUSIC_COUNT = int(Music::halloween) + 1;

// May be asked for at every hit and every shot: what comes too thick and fast is left out, softened
// and varied.
void play(Sfx sfx, float pitch = 1);
void play_shot(MoveKind kind, Type type);  // a move is cast
void play_xp();                            // experience is picked up: higher each time when quick
// The present track fades into this one. Asking for it again in every frame costs nothing.
void play(Music track);

void open_sounds();
void close_sounds();
void apply_volumes();        // after the player has changed them
void step_sounds(float dt);  // every frame, also while the game is paused

std::string_view name_of(Sfx sfx);
std::string_view name_of(Music track);
