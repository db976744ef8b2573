// Renders the sounds and music in data/sound into the game's audio files:
//   sound effects EFFECTS FOLDER            one sfx_NAME.ogg for each effect
//   sound music VOICES SCORE FILE           one track as a loop
//   sound notes VOICES SCORE                tells who plays what and when

#include <cstdio>

#include "sound/arrange.h"
#include "sound/make.h"
#include "sound/pitch.h"

namespace {

void tell_notes(const std::string& voices_path, const std::string& path) {
  Voices voices = read_voices(voices_path);
  Score score = read_score(path, voices);
  for (const Part& part : score.parts)
    for (const PlayedNote& event : arrange(score, part, voices))
      std::printf("%s %.2f s %s for %.2f s, %+.1f dB\n", part.name.c_str(), double(event.at),
                  event.drum ? "hit" : name_of(int(event.note)).c_str(), double(event.length),
                  double(event.strength));
}

}  // namespace

int main(int count, char** words) {
  std::string kind = count > 1 ? words[1] : "";
  try {
    if (kind == "effects" && count == 4) {
      make_effects(words[2], words[3]);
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
