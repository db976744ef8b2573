#pragma once

// The instruments: every score plays with the voices of data/sound/voices.txt.

#include <map>
#include <string>
#include <vector>

#include "sound/layer.h"

struct Voice {
  std::vector<SoundLayer> layers;
  // Of drums only: how loud one hit is against the others, and whether it pushes other parts down.
  float loud = 0;
  bool push = false;
};

using Voices = std::map<std::string, Voice>;
Voices read_voices(const std::string& path);

void play(const Voice& voice, const Note& note, Random& chance, Wave& out, size_t at);
