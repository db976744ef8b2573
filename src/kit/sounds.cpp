#include "kit/sounds.h"

#include <string>

#include "content/enum_array.h"
#include "engine/sound.h"
#include "kit/beat.h"
#include "kit/mix.h"
#include "progress/save.h"

namespace {

constexpr float SFX_SHARE = 0.9f, MUSIC_SHARE = 0.75f;  // of what the player chose
constexpr int KEPT_VOICES = 4;  // free for what is heard once, however wild the fight

// In the order of the enum.
// clang-format off
constexpr EnumArray<Sfx, std::string_view, int(Sfx::shot_normal)> SFX_NAMES = {
    "back", "ball", "biome", "boss", "bossDown", "burst1", "burst2", "burst3", "burst4",
    "burst5", "buy", "chest", "click", "coin", "confirm", "descend", "error", "faint", "fusion",
    "gameover", "grass", "heal", "hit", "hover", "hurt", "judge", "land", "legend", "levelup",
    "quake", "reveal1", "reveal2", "reveal3", "reveal4", "reveal5", "rift", "select", "shake",
    "shiny", "shinyGet", "signature", "surge", "toll", "xp",
    "shot_melee", "shot_beam", "shot_nova", "shot_aura", "shot_buff", "shot_orbit"};
// clang-format on
static_assert(std::size(SFX_NAMES) == size_t(Sfx::shot_normal));
constexpr EnumArray<Music, std::string_view, MUSIC_COUNT> MUSIC_NAMES = {
    "", "forest", "cave", "volcano", "boss", "rift", "judgment", "village", "halloween"};

// Beats a minute, as data/sound/music has them.
constexpr EnumArray<Music, float, MUSIC_COUNT> TEMPOS = {0, 138, 92, 150, 164, 132, 112, 122, 132};

// What a stream was last told.
struct Playing {
  Music track = Music::none;
  float level = SILENT, gain = 0;
};

struct Sounds {
  double now = 0;      // seconds of frames
  float feeds_in = 0;  // seconds until the streams are looked after
  EnumArray<Sfx, SoundId, SFX_COUNT> files{};
  int next_file = 0;
  Crowds crowds;
  Climb climb;
  CrossFade music;
  std::array<Playing, MUSIC_STREAMS> playing{};
};
Sounds sounds;

float volume(int channel) {
  const SettingsRecord& settings = saved().settings;
  return settings.mute ? 0 : float(settings.master * channel) / 10000;
}
float music_level() {
  return decibels(volume(saved().settings.music) * MUSIC_SHARE);
}

SoundId file_of(Sfx sfx) {
  SoundId& file = sounds.files[sfx];
  if (!file) file = sound_id("audio/sfx_" + std::string(name_of(sfx)) + ".ogg");
  return file;
}

void show_deck(int i) {
  const CrossFade::Deck& deck = sounds.music.deck(i);
  Playing& playing = sounds.playing[size_t(i)];
  if (playing.track != deck.track) {
    std::string name(name_of(deck.track));
    play_stream(i, name.empty() ? "" : "audio/mus_" + name + ".ogg", deck.at);
  }
  playing.track = deck.track;
  if (playing.level != deck.level) playing.gain = gain(playing.level = deck.level);
  set_stream(i, playing.gain);
}

}  // namespace

std::string_view name_of(Sfx sfx) {
  static const std::array<std::string, TYPE_COUNT> shots = [] {
    std::array<std::string, TYPE_COUNT> names;
    for (int i = 0; i < TYPE_COUNT; ++i) names[size_t(i)] = "shot_" + std::string(id_of(Type(i)));
    return names;
  }();
  return sfx < Sfx::shot_normal ? SFX_NAMES[sfx] : shots[size_t(sfx) - size_t(Sfx::shot_normal)];
}

std::string_view name_of(Music track) {
  return MUSIC_NAMES[track];
}

void play(Sfx sfx, float pitch) {
  float loud = volume(saved().settings.sfx) * SFX_SHARE;
  // A missing sound must not silence those that share its distance.
  if (loud <= 0 || !is_ready(file_of(sfx))) return;
  if (is_frequent(sfx) && free_voices() <= KEPT_VOICES) return;
  if (std::optional<Crowds::Sound> sound = sounds.crowds.next(sfx, sounds.now))
    play_sound(file_of(sfx), loud * sound->gain, pitch * sound->pitch);
}

void play_shot(MoveKind kind, Type type) {
  switch (kind) {
    case MoveKind::melee:
      return play(Sfx::shot_melee);
    case MoveKind::beam:
      return play(Sfx::shot_beam);
    case MoveKind::nova:
      return play(Sfx::shot_nova);
    case MoveKind::aura:
      return play(Sfx::shot_aura);
    case MoveKind::buff:
      return play(Sfx::shot_buff);
    case MoveKind::orbit:
      return play(Sfx::shot_orbit);
    default:
      play(type == Type::none ? Sfx::shot_normal : Sfx(int(Sfx::shot_normal) + int(type)));
  }
}

void play_xp() {
  play(Sfx::xp, sounds.climb.next_pitch(sounds.now));
}

void play(Music track) {
  if (track != sounds.music.wanted()) sounds.music.play(track, music_level());
}

double music_beat() {
  for (int i = 0; i < MUSIC_STREAMS; ++i)
    if (const CrossFade::Deck& deck = sounds.music.deck(i); deck.track == sounds.music.wanted())
      return deck.at * double(TEMPOS[deck.track]) / 60;
  return 0;
}

void open_sounds() {
  open_sound();
}

void close_sounds() {
  close_sound();
  sounds = {};
}

void apply_volumes() {
  sounds.music.set_level(music_level());
}

void step_sounds(float dt) {
  sounds.now += double(dt);
  // One a frame, so that a new game does not begin with reading them all.
  if (sounds.next_file < SFX_COUNT) file_of(Sfx(sounds.next_file++));
  sounds.music.step(dt);
  for (int i = 0; i < MUSIC_STREAMS; ++i) show_deck(i);
  constexpr float FEEDS = 0.1f;  // seconds: what is queued lasts several times as long
  if ((sounds.feeds_in -= dt) > 0) return;
  sounds.feeds_in = FEEDS;
  update_sound();
}
