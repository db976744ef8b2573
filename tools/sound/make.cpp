/*
 * Turns the texts of effects and music into Ogg files. Each sound is rendered in memory, its
 * loudness is checked, and then it is encoded, decoded again and checked once more before its file
 * is replaced. A failed check throws a Fault that ends the run, so effects written before it stay
 * on disk and later ones are not made.
 */
#include "sound/make.h"

#include <cstdio>

#include "engine/files.h"
#include "sound/effect.h"
#include "sound/master.h"
#include "sound/measure.h"
#include "sound/mix.h"
#include "sound/ogg.h"

namespace {

constexpr float QUALITY = .3f;
constexpr float MAX_PEAK = -3;          // decibels, after decoding
constexpr float MAX_PHONE_LOSS = 5.5f;  // decibels that an effect may lose without its lows
constexpr float MAX_SHORTFALL = 1;      // decibels

std::string tenths(float value) {
  char text[32];
  std::snprintf(text, sizeof text, "%.1f", double(value));
  return text;
}

// Measures the decoded file, because that is what players hear.
void write(const Wave& wave, const std::string& place, bool loop, const std::string& path) {
  std::string bytes = write_ogg(wave, QUALITY);
  Wave heard = read_ogg(bytes);
  // Also catches bytes that cannot be decoded, as `read_ogg` then returns an empty wave.
  if (heard.size() != wave.size()) throw Fault(place + ": the file is not as long as the sound");
  if (float peak = true_peak(heard); peak > MAX_PEAK)
    throw Fault(place + ": peaks reach " + tenths(peak) + " dB");
  // Effects play once, so only loops need their end to meet their start.
  if (loop && seam(heard) > 1) throw Fault(place + ": the loop clicks at its seam");
  if (!replace_file(path, bytes)) throw Fault(path + ": cannot be written");
}

// Fails only on sounds that are too quiet: wanted -16 and measured -17.2 is short by 1.2 and
// throws, while a louder one passes.
void check_loudness(float wanted, float loud, const std::string& place) {
  if (wanted - loud > MAX_SHORTFALL)
    throw Fault(place + ": short peaks keep it " + tenths(wanted - loud) +
                " dB quieter than it should be");
}

}  // namespace

void make_effects(const std::string& path, const std::string& folder) {
  for (const Effect& effect : read_effects(path)) {
    if (effect.layers.empty())
      throw Fault(effect.place + ": \"" + effect.name + "\" has no layers");
    Wave wave = play(effect);
    // An effect of -14 that measures -20 without its lows has a loss of 6, which is over the limit
    // of 5.5.
    float loud = loudest(wave), loss = loud - loudest(on_phone(wave));
    check_loudness(effect.loud, loud, effect.place);
    if (loss > MAX_PHONE_LOSS)
      throw Fault(effect.place + ": \"" + effect.name + "\" loses " + tenths(loss) +
                  " dB on a phone; it needs a layer between 500 and 2500 Hz");
    write(wave, effect.place, false, folder + "/sfx_" + effect.name + ".ogg");
  }
}

void make_music(const std::string& voices_path, const std::string& path, const std::string& file) {
  Voices voices = read_voices(voices_path);
  Score score = read_score(path, voices);
  Wave wave = play(score, voices);
  check_loudness(score.loud, loudness(wave), path);
  write(wave, path, true, file);
}
