/*
 * Plays effects from buffers that hold a whole file, and music from short blocks that are queued
 * on a source while later ones are decoded by a worker. All state is in `speaker`, `effects` and
 * `numbers`, which have no lock, so workers only touch the tape or device result handed to them
 * and the second function of a job takes over what they made. Effects load in a chain, each
 * finished one starting the next. Music moves from `Tape::ahead` to the source whenever
 * `update_sound` runs. Until the device is open, requests are only noted, and `start` catches up
 * on them.
 */
#include "engine/sound.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <array>
#include <limits>
#include <unordered_map>

#include "engine/track.h"
#include "engine/workers.h"

namespace {

constexpr int VOICE_COUNT = 14;
// At 44100 Hz in stereo, four blocks of 32768 bytes last about 0.74 s. `update_sound` must come
// round sooner than that, or the source runs dry.
constexpr size_t BLOCK_COUNT = 4;  // of a stream that are queued, and as many decoded ahead
// With this count `wind` ends only at the end of the file, so the tape must not loop.
constexpr size_t WHOLE_FILE = std::numeric_limits<size_t>::max();
// Of all files, so that the blocks of a stream meet seamlessly.
constexpr ALCint SAMPLE_RATE[] = {ALC_FREQUENCY, 44100, 0};

struct Effect {
  std::string path;
  ALuint buffer = 0;  // 0 if not loaded yet, or missing
};

struct Stream {
  ALuint source = 0;
  std::array<ALuint, BLOCK_COUNT> blocks{};
  std::vector<ALuint> free;    // blocks that are not queued
  std::shared_ptr<Tape> tape;  // only accessed by the worker while `winding`
  // Says that a job for the present tape is under way. Its `ahead` and `over` must not be read
  // until this is false again.
  bool winding = false;
  float gain = -1;  // the last value sent
};

struct Speaker {
  bool wanted = false, paused = false;
  // Starts at 1 because number 0 has no file.
  size_t next_effect = 1;  // the next one to load
  bool reading = false;
  ALCdevice* device = nullptr;  // null without an audio device, and while it is being opened
  ALCcontext* context = nullptr;
  std::array<ALuint, VOICE_COUNT> voices{};
  std::array<Stream, MUSIC_STREAMS> music;
};

Speaker speaker;
// An id is an index into this list, so entries are never removed or reordered.
std::vector<Effect> effects(1);  // number 0 is none
std::unordered_map<std::string, SoundId> numbers;

void fill(ALuint buffer, const Samples& samples) {
  alBufferData(buffer, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16,
               samples.bytes.data(), ALsizei(samples.bytes.size()), samples.rate);
}

// Joins the blocks into one buffer, with the rate and channels of the first. Without any blocks
// the buffer stays 0, and `is_ready` goes on saying false.
void take_over(Effect& effect, const std::vector<Samples>& blocks) {
  if (blocks.empty()) return;
  Samples all{"", blocks[0].rate, blocks[0].channels};
  for (const Samples& block : blocks) all.bytes += block.bytes;
  alGenBuffers(1, &effect.buffer);
  fill(effect.buffer, all);
}

// Loads effects one after the other, so that they don't block pictures.
void read_next_effect() {
  if (speaker.reading || speaker.next_effect == effects.size()) return;
  speaker.reading = true;
  // Counted up before the job starts, so a file that can't be read is passed over and not tried
  // again by this chain.
  size_t effect = speaker.next_effect++;
  auto tape = std::make_shared<Tape>(effects[effect].path, false);
  start_job([tape] { tape->wind(WHOLE_FILE); },
            [tape, effect] {
              // The job keeps the index, not a reference, because `sound_id` may enlarge the list
              // meanwhile and move its entries.
              take_over(effects[effect], tape->ahead);
              speaker.reading = false;
              read_next_effect();
            });
}

// Voices that never played or have stopped both count as free. Pausing acts on the device and not
// on the sources, so it doesn't free a voice.
bool is_free(ALuint voice) {
  ALint state = 0;
  alGetSourcei(voice, AL_SOURCE_STATE, &state);
  return state != AL_PLAYING;
}

// Pauses the whole device, so that everything resumes where it was.
void apply_pause() {
  if (!speaker.device || !alcIsExtensionPresent(speaker.device, "ALC_SOFT_pause_device")) return;
  const char* name = speaker.paused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
  auto call = reinterpret_cast<LPALCDEVICEPAUSESOFT>(alcGetProcAddress(speaker.device, name));
  call(speaker.device);
}

void start(ALCdevice* device, ALCcontext* context) {
  // Without a context `speaker.device` stays null, which is what the other functions test before
  // they call OpenAL.
  if (!context) {
    if (device) alcCloseDevice(device);
    return;
  }
  speaker.device = device;
  speaker.context = context;
  alcMakeContextCurrent(context);
  alGenSources(VOICE_COUNT, speaker.voices.data());
  for (Stream& stream : speaker.music) {
    alGenSources(1, &stream.source);
    alGenBuffers(BLOCK_COUNT, stream.blocks.data());
    stream.free.assign(stream.blocks.begin(), stream.blocks.end());
  }
  // Loads the effects that were asked for before the device was open. The pause below likewise
  // applies a wish that came too early.
  read_next_effect();
  apply_pause();
}

// Decodes ahead on a worker. Results for an old track are dropped.
void wind_aside(Stream& stream) {
  stream.winding = true;
  start_urgent_job([tape = stream.tape] { tape->wind(BLOCK_COUNT); },
                   [tape = stream.tape, &stream] {
                     // If `play_stream` has changed the tape meanwhile, `winding` now speaks for
                     // the new one, whose own job may be running. Clearing it would let two
                     // threads use the same `ahead`.
                     if (stream.tape == tape) stream.winding = false;
                   });
}

void queue_what_is_ahead(Stream& stream) {
  std::vector<Samples>& ahead = stream.tape->ahead;
  // With four free blocks and three decoded ones, three are queued. Then nothing is left ahead,
  // and the worker is asked for four more.
  size_t n = std::min(stream.free.size(), ahead.size());
  for (size_t i = 0; i < n; ++i) {
    fill(stream.free.back(), ahead[i]);
    alSourceQueueBuffers(stream.source, 1, &stream.free.back());
    stream.free.pop_back();
  }
  // OpenAL has copied the samples by now, so they can go.
  ahead.erase(ahead.begin(), ahead.begin() + long(n));
  if (!stream.tape->over && ahead.size() < BLOCK_COUNT) wind_aside(stream);
}

// The order matters: played blocks are taken back first, so that they can be filled again, and
// only then is the source restarted if it has stopped.
void feed(Stream& stream) {
  if (!stream.tape) return;
  ALint played = 0, queued = 0, state = 0;
  alGetSourcei(stream.source, AL_BUFFERS_PROCESSED, &played);
  for (; played > 0; --played) {
    ALuint& block = stream.free.emplace_back();
    alSourceUnqueueBuffers(stream.source, 1, &block);
  }
  // While the worker writes to `ahead`, the stream lives on the blocks already queued.
  if (!stream.winding) queue_what_is_ahead(stream);
  // Needed at the start, after a pause, and after a stall in which the stream ran out of data.
  alGetSourcei(stream.source, AL_SOURCE_STATE, &state);
  alGetSourcei(stream.source, AL_BUFFERS_QUEUED, &queued);
  if (state != AL_PLAYING && queued > 0) alSourcePlay(stream.source);
}

}  // namespace

void open_sound() {
  if (speaker.wanted) return;
  speaker.wanted = true;
  struct Opened {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
  };
  auto opened = std::make_shared<Opened>();
  start_urgent_job(
      [opened] {
        opened->device = alcOpenDevice(nullptr);
        if (opened->device) opened->context = alcCreateContext(opened->device, SAMPLE_RATE);
      },
      [opened] { start(opened->device, opened->context); });
}

void close_sound() {
  finish_workers();  // an effect may still be loading
  if (speaker.device) {
    // Sources go before buffers, since OpenAL refuses to delete a buffer that a source still uses.
    alDeleteSources(VOICE_COUNT, speaker.voices.data());
    for (Stream& stream : speaker.music) {
      alDeleteSources(1, &stream.source);
      alDeleteBuffers(BLOCK_COUNT, stream.blocks.data());
    }
    for (Effect& effect : effects)
      if (effect.buffer) alDeleteBuffers(1, &effect.buffer);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(speaker.context);
    alcCloseDevice(speaker.device);
  }
  for (Effect& effect : effects) effect.buffer = 0;  // their ids stay valid
  // This also sets `next_effect` back to 1, so opening the sound again reloads every known effect
  // under its old id.
  speaker = {};
}

void pause_sound(bool on) {
  speaker.paused = on;
  apply_pause();
}

SoundId sound_id(const std::string& path) {
  // The size before the entry is added becomes its index: the first path gets 1. A path that is
  // already known returns its old id and loads nothing.
  auto [entry, added] = numbers.try_emplace(path, SoundId(effects.size()));
  if (!added) return entry->second;
  effects.push_back({path});
  if (speaker.device) read_next_effect();
  return entry->second;
}

bool is_ready(SoundId id) {
  return effects[size_t(id)].buffer != 0;
}

int free_voices() {
  if (!speaker.device) return 0;
  return int(std::count_if(speaker.voices.begin(), speaker.voices.end(), is_free));
}

// Takes the first voice that isn't playing and never interrupts one. Id 0 has no buffer, so it
// gives false.
bool play_sound(SoundId id, float gain, float pitch) {
  if (!speaker.device || !is_ready(id)) return false;
  for (ALuint voice : speaker.voices) {
    if (!is_free(voice)) continue;
    alSourcei(voice, AL_BUFFER, ALint(effects[size_t(id)].buffer));
    alSourcef(voice, AL_GAIN, gain);
    alSourcef(voice, AL_PITCH, pitch);
    alSourcePlay(voice);
    return true;
  }
  return false;
}

// Also works before the device is open: the tape is kept, and `feed` starts it later. A job that
// is still winding the old tape holds its own share of it, so the tape outlives the change.
void play_stream(int number, const std::string& path, double from) {
  Stream& stream = speaker.music[size_t(number)];
  start_job([old = std::move(stream.tape)] {});  // freeing a track takes a while
  stream.tape = path.empty() ? nullptr : std::make_shared<Tape>(path, true, from);
  stream.winding = false;
  if (!speaker.device) return;
  alSourceStop(stream.source);
  // Buffer 0 removes the whole queue at once, which OpenAL allows only on a source that isn't
  // playing. After that all blocks are free again.
  alSourcei(stream.source, AL_BUFFER, 0);
  stream.free.assign(stream.blocks.begin(), stream.blocks.end());
}

void set_stream(int number, float gain) {
  if (!speaker.device) return;
  Stream& stream = speaker.music[size_t(number)];
  // The last gain starts at -1, so that the first real value is sent.
  if (stream.gain != gain) alSourcef(stream.source, AL_GAIN, stream.gain = gain);
}

void update_sound() {
  if (!speaker.device) return;
  for (Stream& stream : speaker.music) feed(stream);
}
