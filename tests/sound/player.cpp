// Plays through a loudspeaker that exists only in memory.

#include <AL/al.h>
#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/files.h"
#include "engine/sound.h"
#include "engine/track.h"
#include "engine/workers.h"
#include "kit/sounds.h"
#include "progress/player.h"
#include "sound/ogg.h"

namespace {

// Writes a tone and gives its path as the game would ask for it.
std::string tone(const std::string& name, float seconds) {
  namespace fs = std::filesystem;
  Wave wave(size_t(seconds * RATE));
  // A sawtooth that climbs from 0 to just under 0.25 and starts again every 100 samples.
  for (size_t i = 0; i < wave.size(); ++i) wave.left[i] = wave.right[i] = float(i % 100) / 400;
  fs::path file = fs::absolute(fs::path(testing::TempDir()) / name);
  EXPECT_TRUE(replace_file(file, write_ogg(wave, .3f)));
  // The path is made relative to the folder two levels above that of the running program, not to
  // the working directory.
  return fs::relative(file, fs::canonical("/proc/self/exe").parent_path() / "../..");
}

int playing() {
  int count = 0;
  // Tries the low source numbers one after another, as the test holds no handles of its own.
  // alIsSource() skips those that do not exist.
  for (ALuint source = 1; source < 100; ++source) {
    ALint state = 0;
    if (alIsSource(source)) alGetSourcei(source, AL_SOURCE_STATE, &state);
    count += state == AL_PLAYING;
  }
  return count;
}

int played_samples() {
  int samples = 0;
  for (ALuint source = 1; source < 100; ++source) {
    ALint at = 0;
    if (alIsSource(source)) alGetSourcei(source, AL_SAMPLE_OFFSET, &at);
    // The sum over all sources stands still only if none of them moves on.
    samples += at;
  }
  return samples;
}

void next_frame() {
  // Waits for files being read aside before the sound is updated, so the result does not depend on
  // how fast the workers are.
  finish_workers();
  update_sound();
}

}  // namespace

struct Loudspeaker : NewPlayer {
  // OpenAL Soft reads this when it starts, so it has to be set before any test opens the sound.
  Loudspeaker() { setenv("ALSOFT_DRIVERS", "null", 1); }
};

TEST(Tapes, BeginAnywhereInTheLoop) {
  std::string path = tone("tape.ogg", 2);
  // The loop is 2 s long. Starting at 7 s means 7 - 3 x 2 = 1 s into it, which leaves 1 s to its
  // end.
  for (auto [from, seconds] : {std::pair{0., 2.}, {1.5, .5}, {7., 1.}}) {
    Tape tape(path, false, from);
    tape.wind(100);
    size_t bytes = 0;
    for (const Samples& block : tape.ahead) bytes += block.bytes.size();
    // One 16-bit number per sample: the tape holds a single channel, although the tone was written
    // with two.
    EXPECT_EQ(bytes, size_t(seconds * RATE) * sizeof(int16_t));
  }
}

TEST_F(Loudspeaker, PlaysWhatWasReadAside) {
  open_sound();
  finish_workers();
  play_stream(0, tone("long.ogg", 3));
  play_stream(1, "audio/no_such_track.ogg");
  next_frame();
  EXPECT_EQ(playing(), 0);
  next_frame();
  EXPECT_EQ(playing(), 1);

  SoundId effect = sound_id(tone("short.ogg", 1));
  EXPECT_FALSE(play_sound(effect));  // not read yet
  next_frame();
  for (int i = 0; i < 14; ++i) EXPECT_TRUE(play_sound(effect));
  EXPECT_FALSE(play_sound(effect));  // all voices are busy
  // 14 effects and the one stream. The missing track takes no part.
  EXPECT_EQ(playing(), 15);

  play_stream(0, "");
  next_frame();
  EXPECT_EQ(playing(), 14);

  pause_sound(true);
  int before = played_samples();
  // Real time has to pass here, because the null device plays by the clock.
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  EXPECT_EQ(played_samples(), before);
  pause_sound(false);

  close_sound();
  open_sound();
  finish_workers();
  // The id from before closing is still good, and its sound has been read again by now.
  EXPECT_TRUE(play_sound(effect));
  close_sound();
}

TEST_F(Loudspeaker, MissingShotsSilenceNoOthers) {
  std::string game = testing::TempDir() + "/game";
  make_folder(game);
  make_folder(game + "/audio");
  tone("game/audio/sfx_shot_melee.ogg", 1);
  replace_file(game + "/audio/sfx_shot_fire.ogg", "");  // hides the real one
  set_game_folder(game);
  open_sounds();
  // In the second round the melee shot has been read and sounds, while the fire shot before it
  // fails without blocking it.
  for (int heard : {0, 1}) {  // at first both are still to be read
    play_shot(MoveKind::projectile, Type::fire);
    play_shot(MoveKind::melee, Type::fire);
    EXPECT_EQ(playing(), heard);
    next_frame();
  }
  close_sounds();
}
