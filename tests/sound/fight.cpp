// A busy fight as players hear it, mixed from the game's own effects.

#include <gtest/gtest.h>

#include <map>

#include "kit/mix.h"
#include "sound/effect.h"
#include "sound/master.h"
#include "sound/measure.h"

namespace {

constexpr float SECONDS = 4;

class Fight {
 public:
  Fight() {
    for (const Effect& effect : read_effects("data/sound/effects.txt"))
      if (effect.name == "hit" || effect.name == "faint" || effect.name == "xp" ||
          effect.name == "shot_fire")
        effects_[effect.name] = play(effect);
  }

  // So many times a second, starting in whole frames.
  Wave sound(Sfx sfx, float a_second) {
    Wave mixed(size_t(SECONDS * RATE));
    RisingPitch rising;
    for (int i = 0; i < int(SECONDS * a_second); ++i) {
      double now = std::floor(double(i) / double(a_second) * 60) / 60;
      float pitch = sfx == Sfx::xp ? rising.next_pitch(now) : 1;
      if (auto heard = limiter_.next(sfx, now))
        add(effects_.at(std::string(name_of(sfx))), heard->gain, pitch * heard->pitch, now, mixed);
    }
    return mixed;
  }

 private:
  static void add(const Wave& effect, float gain, float pitch, double now, Wave& mixed) {
    size_t begin = size_t(now * RATE), n = size_t(float(effect.size()) / pitch);
    for (size_t i = 0; i < std::min(n, mixed.size() - begin); ++i) {
      mixed.left[begin + i] += gain * effect.left[size_t(float(i) * pitch)];
      mixed.right[begin + i] += gain * effect.right[size_t(float(i) * pitch)];
    }
  }

  std::map<std::string, Wave> effects_;
  SoundLimiter limiter_;
};

}  // namespace

TEST(Fight, IsHeardAndLeavesTheTuneItsPlace) {
  // With the volumes of a new player, effects gain so many decibels on the music.
  constexpr float MUSIC = MUSIC_LOUDNESS - 2.7f, EFFECTS = -4.8f;
  constexpr float TUNE = MUSIC - 5.5f;  // what all tracks have round their tunes
  Fight fight;
  constexpr Sfx fire = Sfx(int(Sfx::shot_normal) + int(Type::fire));
  Wave all(size_t(SECONDS * RATE));
  for (auto [sfx, a_second] :
       {std::pair{Sfx::hit, 20.f}, {Sfx::faint, 1.5f}, {fire, 8.f}, {Sfx::xp, 4.f}}) {
    Wave sound = fight.sound(sfx, a_second);
    EXPECT_GT(loudness(sound), MUSIC - 13) << name_of(sfx);
    all.add(sound);
  }
  EXPECT_LT(loudness(around_tunes(all)), TUNE);
  EXPECT_LT(true_peak(all) + EFFECTS, -4) << "what music and effects share would be cut off";
}
