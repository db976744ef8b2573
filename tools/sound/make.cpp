#include "sound/make.h"

#include <cstdio>

#include "engine/files.h"
#include "sound/effect.h"
#include "sound/measure.h"
#include "sound/mix.h"
#include "sound/ogg.h"

namespace {

constexpr float QUALITY = .3f;
constexpr float HIGHEST_PEAK = -3;  // decibels, after decoding
constexpr float PHONE_LOSS = 8;     // decibels that an effect may lose without its lows

std::string tenths(float value) {
  char text[32];
  std::snprintf(text, sizeof text, "%.1f", double(value));
  return text;
}

void write(const std::string& path, const std::string& bytes) {
  if (!replace_file(path, bytes)) throw Fault(path + ": cannot be written");
}

// What players will hear has gone through the file, so that is what is measured.
std::string encode(const Wave& wave, const std::string& place) {
  std::string bytes = write_ogg(wave, QUALITY);
  Wave heard = read_ogg(bytes);
  if (heard.size() != wave.size()) throw Fault(place + ": the file is not as long as the sound");
  if (float peak = true_peak(heard); peak > HIGHEST_PEAK)
    throw Fault(place + ": peaks reach " + tenths(peak) + " dB");
  return bytes;
}

}  // namespace

void make_effects(const std::string& path, const std::string& folder) {
  for (const Effect& effect : read_effects(path)) {
    if (effect.layers.empty())
      throw Fault(effect.place + ": \"" + effect.name + "\" has no layers");
    Wave wave = play(effect);
    float loss = loudest(wave) - loudest(on_phone(wave));
    if (loss > PHONE_LOSS)
      throw Fault(effect.place + ": \"" + effect.name + "\" loses " + tenths(loss) +
                  " dB on a phone; it needs a layer between 500 and 2500 Hz");
    write(folder + "/sfx_" + effect.name + ".ogg", encode(wave, effect.place));
  }
}

void make_music(const std::string& voices_path, const std::string& path, const std::string& file) {
  Voices voices = read_voices(voices_path);
  Wave wave = play(read_score(path, voices), voices);
  std::string bytes = encode(wave, path);
  if (seam(read_ogg(bytes)) > 1) throw Fault(path + ": the loop clicks at its seam");
  write(file, bytes);
}
