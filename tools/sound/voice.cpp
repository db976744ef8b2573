/*
 * Reads voices from a text file and plays them, each layer into the same wave. A layer line
 * belongs to the last voice named above it. Drums are levelled only once the whole file is read,
 * since one hit with all its layers is played and measured for that.
 */
#include "sound/voice.h"

#include "sound/measure.h"

namespace {

// Drums differ too much in kind for their written levels to say how loud they are.
void level_drum(Voice& voice) {
  Random chance;
  Wave hit(4 * RATE);
  play(voice, {}, chance, hit, 0);
  // Both are decibels: if -6 is wanted and the hit measures -12, the gain is about 2.
  float gain = gain_of(voice.loud - loudest(hit));
  for (SoundLayer& layer : voice.layers) layer.level *= gain;
}

}  // namespace

Voices read_voices(const std::string& path) {
  Voices voices;
  Voice* voice = nullptr;
  SoundLayer common;
  for (Line& line : read_lines(path)) {
    if (line.peek() != "voice") {
      if (!voice) line.fail("a layer needs a line \"voice NAME\" above it");
      voice->layers.push_back(read_layer(common, line));
      continue;
    }
    line.word("");
    std::string name = line.word("the voice's name");
    if (voices.count(name)) line.fail("there already is a voice \"" + name + "\"");
    // A map keeps its elements in place, so this pointer survives later insertions.
    voice = &voices[name];
    // Otherwise the settings of the voice before would reach this one's layers.
    common = {};
    while (line.more()) {
      std::string word = line.word("");
      if (word == "loud") {
        voice->loud = line.number("the loudness");
      } else if (word == "push") {
        voice->push = true;
      } else if (!read_setting(common, word, line)) {
        line.fail("\"" + word + "\" is no setting of a voice");
      }
    }
  }
  for (auto& [name, v] : voices)
    if (v.loud != 0) level_drum(v);
  return voices;
}

void play(const Voice& voice, const Note& note, Random& chance, Wave& out, size_t at) {
  for (const SoundLayer& layer : voice.layers)
    play(layer, note, chance, out, at + size_t(layer.at * RATE));
}
