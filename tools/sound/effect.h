#pragma once

// The short sounds of the game, from data/sound/effects.txt.

#include <string>
#include <vector>

#include "sound/layer.h"

struct Effect {
  std::string name, place;
  float loud = -20;                  // of the loudest moment, in LUFS
  float room = 0, room_seconds = 0;  // share and length
  std::vector<SoundLayer> layers;
};

std::vector<Effect> read_effects(const std::string& path);
Wave play(const Effect& effect);
