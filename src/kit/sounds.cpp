/*
 * Plays effects and music at the volumes in the save. All state is in `sounds`: its clock drives
 * the limiter and the rising pitch, and its cross-fade decides what each music stream plays.
 * Effects start at once in play(), while a music request just changes the cross-fade, which
 * reaches the streams in the next step_sounds(). So step_sounds() must run in every frame, or
 * music stands still and the limiter's time stops.
 */
#include "kit/sounds.h"

#include <string>

#include "content/enum_array.h"
#include "engine/sound.h"
#include "kit/beat.h"
#include "kit/mix.h"
#include "progress/save.h"

namespace {

constexpr float SFX_VOLUME_FACTOR = 0.9f, MUSIC_VOLUME_FACTOR = 0.75f;
// Frequent sounds are dropped when this many voices or fewer are free, so that the others still
// find one.
constexpr int RESERVED_VOICES = 4;  // for important sounds

// Covers the effects before `shot_normal`. The names from there on are made from the types' ids in
// name_of().
constexpr EnumArray<Sfx, std::string_view, int(Sfx::shot_normal)> SFX_NAMES =
    by_id<Sfx, std::string_view>({{Sfx::back, "back"},
                                  {Sfx::ball, "ball"},
                                  {Sfx::biome, "biome"},
                                  {Sfx::boss, "boss"},
                                  {Sfx::bossDown, "bossDown"},
                                  {Sfx::burst1, "burst1"},
                                  {Sfx::burst2, "burst2"},
                                  {Sfx::burst3, "burst3"},
                                  {Sfx::burst4, "burst4"},
                                  {Sfx::burst5, "burst5"},
                                  {Sfx::buy, "buy"},
                                  {Sfx::chest, "chest"},
                                  {Sfx::click, "click"},
                                  {Sfx::coin, "coin"},
                                  {Sfx::confirm, "confirm"},
                                  {Sfx::descend, "descend"},
                                  {Sfx::error, "error"},
                                  {Sfx::faint, "faint"},
                                  {Sfx::fusion, "fusion"},
                                  {Sfx::gameover, "gameover"},
                                  {Sfx::grass, "grass"},
                                  {Sfx::heal, "heal"},
                                  {Sfx::hit, "hit"},
                                  {Sfx::hover, "hover"},
                                  {Sfx::hurt, "hurt"},
                                  {Sfx::judge, "judge"},
                                  {Sfx::land, "land"},
                                  {Sfx::legend, "legend"},
                                  {Sfx::levelup, "levelup"},
                                  {Sfx::quake, "quake"},
                                  {Sfx::reveal1, "reveal1"},
                                  {Sfx::reveal2, "reveal2"},
                                  {Sfx::reveal3, "reveal3"},
                                  {Sfx::reveal4, "reveal4"},
                                  {Sfx::reveal5, "reveal5"},
                                  {Sfx::rift, "rift"},
                                  {Sfx::select, "select"},
                                  {Sfx::shake, "shake"},
                                  {Sfx::shiny, "shiny"},
                                  {Sfx::shinyGet, "shinyGet"},
                                  {Sfx::signature, "signature"},
                                  {Sfx::surge, "surge"},
                                  {Sfx::toll, "toll"},
                                  {Sfx::xp, "xp"},
                                  {Sfx::shot_melee, "shot_melee"},
                                  {Sfx::shot_beam, "shot_beam"},
                                  {Sfx::shot_nova, "shot_nova"},
                                  {Sfx::shot_aura, "shot_aura"},
                                  {Sfx::shot_buff, "shot_buff"},
                                  {Sfx::shot_orbit, "shot_orbit"}});

struct Track {
  Music id;
  std::string_view name;
  float tempo = 0;  // as in data/sound/music
};
constexpr EnumArray<Music, Track, MUSIC_COUNT> TRACKS = {{
    {Music::none, "", 0},
    {Music::forest, "forest", 138},
    {Music::cave, "cave", 92},
    {Music::volcano, "volcano", 150},
    {Music::boss, "boss", 164},
    {Music::rift, "rift", 132},
    {Music::judgment, "judgment", 112},
    {Music::village, "village", 122},
    {Music::halloween, "halloween", 132},
}};
// TRACKS is indexed by Music, so a row in the wrong place would give a track another's file and
// tempo. This stops the build instead.
static_assert(in_order(TRACKS, &Track::id));

// The last commands to a stream, to send only changes.
struct Playing {
  Music track = Music::none;
  // These two belong together: the gain is worked out again only when the level changes, so the
  // first values must already match.
  float level = SILENT, gain = 0;
};

struct Sounds {
  double now = 0;    // seconds of frames
  float feed_t = 0;  // seconds until the streams are fed again
  EnumArray<Sfx, SoundId, SFX_COUNT> files{};
  // Counts up to SFX_COUNT, then loading in the background is done.
  int next_file = 0;
  SoundLimiter limiter;
  RisingPitch xp_pitch;
  CrossFade music;
  std::array<Playing, MUSIC_STREAMS> playing{};
};
Sounds sounds;

// Both settings count to 100, hence the division by 10000: master 80 and channel 50 give 0.4.
float volume(int channel) {
  const SettingsRecord& settings = saved().settings;
  return settings.mute ? 0 : float(settings.master * channel) / 10000;
}
float music_level() {
  return decibels(volume(saved().settings.music) * MUSIC_VOLUME_FACTOR);
}

// Asks for the file on first use and keeps its id through the reference into the table. An empty
// id counts as not asked for yet, so such a file is requested again on the next call.
SoundId file_of(Sfx sfx) {
  SoundId& file = sounds.files[sfx];
  if (!file) file = sound_id("audio/sfx_" + std::string(name_of(sfx)) + ".ogg");
  return file;
}

void show_deck(int i) {
  const CrossFade::Deck& deck = sounds.music.deck(i);
  Playing& playing = sounds.playing[size_t(i)];
  // Starting a stream again in every frame would restart its music, so it is started only when the
  // deck's track changes. It begins at the deck's elapsed time to stay in step with music_beat().
  if (playing.track != deck.track) {
    std::string name(name_of(deck.track));
    play_stream(i, name.empty() ? "" : "audio/mus_" + name + ".ogg", deck.elapsed);
  }
  playing.track = deck.track;
  // Stores the new level and converts it in one go. While the level stays the same, the last gain
  // is sent again without converting.
  if (playing.level != deck.level) playing.gain = gain(playing.level = deck.level);
  set_stream(i, playing.gain);
}

}  // namespace

std::string_view name_of(Sfx sfx) {
  // The returned views point into these strings, so they are static: built on the first call and
  // kept until the program ends. The type with number 3 has its name in shots[3] and its effect at
  // shot_normal + 3.
  static const std::array<std::string, TYPE_COUNT> shots = [] {
    std::array<std::string, TYPE_COUNT> names;
    for (int i = 0; i < TYPE_COUNT; ++i) names[size_t(i)] = "shot_" + std::string(id_of(Type(i)));
    return names;
  }();
  return sfx < Sfx::shot_normal ? SFX_NAMES[sfx] : shots[size_t(sfx) - size_t(Sfx::shot_normal)];
}

std::string_view name_of(Music track) {
  return TRACKS[track].name;
}

float tempo_of(Music track) {
  return TRACKS[track].tempo;
}

void play(Sfx sfx, float pitch) {
  // Read from the save for each sound, so a changed setting needs no further call. When muted, the
  // function returns before it even requests the file.
  float loud = volume(saved().settings.sfx) * SFX_VOLUME_FACTOR;
  // A missing sound must not block others of its group.
  if (loud <= 0 || !is_ready(file_of(sfx))) return;
  if (is_frequent(sfx) && free_voices() <= RESERVED_VOICES) return;
  // The limiter is asked last, after the checks that could still drop the sound. Without a result
  // the sound is skipped; otherwise its gain and pitch are factors on the wanted ones.
  if (std::optional<SoundLimiter::Sound> sound = sounds.limiter.next(sfx, sounds.now))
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
      // The other kinds of move sound like their type. This relies on the shots in Sfx having the
      // order of Type; a move without a type takes the first of them.
      play(type == Type::none ? Sfx::shot_normal : Sfx(int(Sfx::shot_normal) + int(type)));
  }
}

void play_xp() {
  play(Sfx::xp, sounds.xp_pitch.next_pitch(sounds.now));
}

void play(Music track) {
  // Comparing with the wanted track lets callers repeat the request in every frame without
  // starting the fade again.
  if (track != sounds.music.wanted()) sounds.music.play(track, music_level());
}

// Beats since the track began, with the fraction as the position within a beat: 30 seconds of
// forest at 138 beats a minute give 69. It follows the wanted track even while the old one still
// fades out, and is 0 if no deck holds it.
double music_beat() {
  for (int i = 0; i < MUSIC_STREAMS; ++i)
    if (const CrossFade::Deck& deck = sounds.music.deck(i); deck.track == sounds.music.wanted())
      return deck.elapsed * double(tempo_of(deck.track)) / 60;
  return 0;
}

void open_sounds() {
  open_sound();
}

void close_sounds() {
  close_sound();
  // Forgets the file ids along with the clock and the decks, so after opening again the files are
  // requested anew, from the first one.
  sounds = {};
}

void apply_volumes() {
  // Only music needs this, since its level is held by the cross-fade.
  sounds.music.set_level(music_level());
}

void step_sounds(float dt) {
  sounds.now += double(dt);
  // Loads one per frame, so that the start isn't delayed by loading all of them.
  if (sounds.next_file < SFX_COUNT) file_of(Sfx(sounds.next_file++));
  // The fade moves on before the decks are shown, so the streams get this frame's levels.
  sounds.music.step(dt);
  for (int i = 0; i < MUSIC_STREAMS; ++i) show_deck(i);
  constexpr float FEED_INTERVAL = 0.1f;  // seconds: what is queued lasts several times as long
  // Whatever stands below this return runs about ten times a second, not in every frame. The first
  // call feeds at once because the counter starts at 0.
  if ((sounds.feed_t -= dt) > 0) return;
  sounds.feed_t = FEED_INTERVAL;
  update_sound();
}
