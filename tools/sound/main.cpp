// Plays what is written in data/sound into the files that the game reads:
//   sound effects EFFECTS FOLDER            one sfx_NAME.ogg for each effect
//   sound music VOICES SCORE FILE           one track as a loop
//   sound notes VOICES SCORE                tells who plays what and when
// It refuses what players would dislike: clicks where a loop begins anew, and effects that are gone
// on a phone.

#include <cstdio>

#include "engine/files.h"
#include "sound/arrange.h"
#include "sound/effect.h"
#include "sound/measure.h"
#include "sound/mix.h"
#include "sound/ogg.h"
#include "sound/pitch.h"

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

void make_effect(const Effect& effect, const std::string& folder) {
  Wave wave = play(effect);
  float loss = loudest(wave) - loudest(on_phone(wave));
  if (loss > PHONE_LOSS)
    throw Fault(effect.place + ": \"" + effect.name + "\" loses " + tenths(loss) +
                " dB on a phone; it needs a layer between 500 and 2500 Hz");
  write(folder + "/sfx_" + effect.name + ".ogg", encode(wave, effect.place));
}

void make_music(const std::string& voices_path, const std::string& path, const std::string& file) {
  Voices voices = read_voices(voices_path);
  Wave wave = play(read_score(path, voices), voices);
  std::string bytes = encode(wave, path);
  if (float step = seam(read_ogg(bytes)); step > 1)
    throw Fault(path + ": the loop clicks at its seam");
  write(file, bytes);
}

void tell_notes(const std::string& voices_path, const std::string& path) {
  Voices voices = read_voices(voices_path);
  Score score = read_score(path, voices);
  for (const Part& part : score.parts)
    for (const Event& event : arrange(score, part, voices))
      std::printf("%s %.2f s %s for %.2f s, %+.1f dB\n", part.name.c_str(), double(event.at),
                  event.drum ? "hit" : name_of(int(event.note)).c_str(), double(event.length),
                  double(event.strength));
}

}  // namespace

int main(int count, char** words) {
  std::string kind = count > 1 ? words[1] : "";
  try {
    if (kind == "effects" && count == 4) {
      for (const Effect& effect : read_effects(words[2])) make_effect(effect, words[3]);
    } else if (kind == "music" && count == 5) {
      make_music(words[2], words[3], words[4]);
    } else if (kind == "notes" && count == 4) {
      tell_notes(words[2], words[3]);
    } else {
      std::fprintf(stderr,
                   "sound effects EFFECTS FOLDER | music VOICES SCORE FILE | notes VOICES SCORE\n");
      return 2;
    }
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s\n", fault.what());
    return 1;
  }
  return 0;
}
