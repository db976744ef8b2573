#pragma once

// Sound effects and music by name, at the player's volumes. Without an audio device they are
// silent.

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
  // shots, from `shot_melee` to `shot_last`
  shot_melee, shot_beam, shot_nova, shot_aura, shot_buff, shot_orbit,
  shot_normal,  // from here on in the order of the types
  shot_last = shot_normal + TYPE_COUNT - 1
};
// clang-format on
constexpr int SFX_COUNT = int(Sfx::shot_last) + 1;
constexpr bool is_shot(Sfx sfx) {
  return sfx >= Sfx::shot_melee && sfx <= Sfx::shot_last;
}

// The files audio/mus_NAME.ogg, looped.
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

// Can be called for every hit and every shot: when sounds come too fast, some are skipped, softened
// and varied.
void play(Sfx sfx, float pitch = 1);
void play_shot(MoveKind kind, Type type);  // a move is cast
void play_xp();  // for collected experience: the pitch rises while it is quick
// Cross-fades to this track. Calling it in every frame is fine.
void play(Music track);

void open_sounds();
void close_sounds();
void apply_volumes();        // after the player has changed them
void step_sounds(float dt);  // every frame, also while the game is paused

std::string_view name_of(Sfx sfx);
std::string_view name_of(Music track);
float tempo_of(Music track);  // beats a minute
