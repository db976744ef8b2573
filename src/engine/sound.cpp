#include "engine/sound.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <vorbis/vorbisfile.h>

#include <array>
#include <cstdint>
#include <cstring>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/files.h"
#include "engine/workers.h"

namespace {

constexpr int VOICES = 14;
constexpr size_t BLOCKS = 4;          // buffers queued for a stream
constexpr size_t BLOCK_SIZE = 32768;  // bytes: about 0.19 s of stereo

// Reads Vorbis from memory.
class Track {
 public:
  static std::unique_ptr<Track> open(std::string bytes) {
    auto track = std::make_unique<Track>();
    track->bytes_ = std::move(bytes);
    ov_callbacks calls{read, seek, nullptr, tell};
    if (ov_open_callbacks(track.get(), &track->file_, nullptr, 0, calls) != 0) return nullptr;
    track->open_ = true;
    vorbis_info* info = ov_info(&track->file_, -1);
    if (!info || info->channels < 1 || info->channels > 2) return nullptr;
    track->rate = int(info->rate);
    track->format = info->channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16;
    return track;
  }
  ~Track() {
    if (open_) ov_clear(&file_);
  }

  // Bytes written; at the end of a loop it goes on without a gap.
  size_t fill(char* to, size_t size, bool loop) {
    size_t done = 0;
    bool rewound = false;
    while (done < size) {
      long n = ov_read(&file_, to + done, int(size - done), 0, 2, 1, nullptr);
      if (n == OV_HOLE) continue;
      if (n > 0) {
        done += size_t(n);
        rewound = false;
      } else if (n < 0 || !loop || rewound || ov_pcm_seek(&file_, 0) != 0) {
        break;
      } else {
        rewound = true;
      }
    }
    return done;
  }

  int rate = 0;
  ALenum format = AL_FORMAT_MONO16;

 private:
  static size_t read(void* to, size_t size, size_t count, void* me) {
    auto& t = *static_cast<Track*>(me);
    size_t n = std::min(size * count, t.bytes_.size() - t.at_);
    std::memcpy(to, t.bytes_.data() + t.at_, n);
    t.at_ += n;
    return size ? n / size : 0;
  }
  static int seek(void* me, ogg_int64_t by, int from) {
    auto& t = *static_cast<Track*>(me);
    int64_t base = from == SEEK_SET   ? 0
                   : from == SEEK_CUR ? int64_t(t.at_)
                                      : int64_t(t.bytes_.size());
    if (base + by < 0 || base + by > int64_t(t.bytes_.size())) return -1;
    t.at_ = size_t(base + by);
    return 0;
  }
  static long tell(void* me) { return long(static_cast<Track*>(me)->at_); }

  std::string bytes_;
  size_t at_ = 0;
  OggVorbis_File file_{};
  bool open_ = false;
};

struct Effect {
  ALuint buffer = 0;  // 0: not read yet, or missing
};

// A piece of music that is read and decoded aside, always some blocks ahead of what is heard. While
// a worker is at it nobody else touches it.
struct Tape {
  std::string path;
  bool loop = true;
  std::unique_ptr<Track> track;
  std::vector<std::string> ahead;
  bool at_work = false, over = false;  // over: nothing comes any more

  void wind() {
    if (!track) {
      auto bytes = read_game_file(path);
      if (bytes) track = Track::open(std::move(*bytes));
    }
    while (track && !over && ahead.size() < BLOCKS) {
      std::string block(BLOCK_SIZE, '\0');
      block.resize(track->fill(block.data(), block.size(), loop));
      over = block.empty();
      if (!over) ahead.push_back(std::move(block));
    }
    over = over || !track;
  }
};

struct Stream {
  ALuint source = 0;
  std::array<ALuint, BLOCKS> blocks{};
  std::vector<ALuint> free;  // blocks that are not queued
  std::shared_ptr<Tape> tape;
};

struct Speaker {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  std::array<ALuint, VOICES> voices{};
  std::array<Stream, MUSIC_STREAMS> music;
};

Speaker speaker;
std::vector<Effect> effects{Effect{}};  // number 0 is none
std::unordered_map<std::string, SoundId> numbers;

struct Samples {
  std::string bytes;
  int rate = 0;
  ALenum format = 0;
};

std::optional<Samples> read_effect(const std::string& path) {
  auto bytes = read_game_file(path);
  auto track = bytes ? Track::open(std::move(*bytes)) : nullptr;
  if (!track) return std::nullopt;
  Samples samples{{}, track->rate, track->format};
  std::string block(BLOCK_SIZE, '\0');
  while (size_t n = track->fill(block.data(), block.size(), false))
    samples.bytes.append(block, 0, n);
  return samples;
}

void wind_aside(const std::shared_ptr<Tape>& tape) {
  if (tape->over) return;
  tape->at_work = true;
  run_aside([tape] { tape->wind(); }, [tape] { tape->at_work = false; });
}

void queue_what_is_ahead(Stream& stream) {
  Tape& tape = *stream.tape;
  size_t n = std::min(stream.free.size(), tape.ahead.size());
  if (!n) return;
  for (size_t i = 0; i < n; ++i) {
    const std::string& bytes = tape.ahead[i];
    ALuint block = stream.free.back();
    stream.free.pop_back();
    alBufferData(block, tape.track->format, bytes.data(), ALsizei(bytes.size()), tape.track->rate);
    alSourceQueueBuffers(stream.source, 1, &block);
  }
  tape.ahead.erase(tape.ahead.begin(), tape.ahead.begin() + long(n));
  wind_aside(stream.tape);
}

void feed(Stream& stream) {
  if (!stream.tape) return;
  ALint played = 0, queued = 0, state = 0;
  alGetSourcei(stream.source, AL_BUFFERS_PROCESSED, &played);
  for (; played > 0; --played) {
    ALuint& block = stream.free.emplace_back();
    alSourceUnqueueBuffers(stream.source, 1, &block);
  }
  if (!stream.tape->at_work) queue_what_is_ahead(stream);
  // At first, after a pause, and after a stall of the game in which the stream has run dry.
  alGetSourcei(stream.source, AL_SOURCE_STATE, &state);
  alGetSourcei(stream.source, AL_BUFFERS_QUEUED, &queued);
  if (state != AL_PLAYING && queued > 0) alSourcePlay(stream.source);
}

}  // namespace

void open_sound() {
  if (speaker.device) return;
  speaker.device = alcOpenDevice(nullptr);
  if (!speaker.device) return;
  speaker.context = alcCreateContext(speaker.device, nullptr);
  alcMakeContextCurrent(speaker.context);
  alGenSources(VOICES, speaker.voices.data());
  for (Stream& stream : speaker.music) {
    alGenSources(1, &stream.source);
    alGenBuffers(BLOCKS, stream.blocks.data());
  }
}

void close_sound() {
  if (!speaker.device) return;
  finish_workers();  // an effect may still be on its way
  alDeleteSources(VOICES, speaker.voices.data());
  for (Stream& stream : speaker.music) {
    alDeleteSources(1, &stream.source);
    alDeleteBuffers(BLOCKS, stream.blocks.data());
    stream = {};
  }
  for (Effect& effect : effects)
    if (effect.buffer) alDeleteBuffers(1, &effect.buffer);
  effects.resize(1);
  numbers.clear();
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(speaker.context);
  alcCloseDevice(speaker.device);
  speaker = {};
}

void pause_sound(bool on) {
  if (!speaker.device) return;
  if (on) {
    alcSuspendContext(speaker.context);
    for (Stream& stream : speaker.music) alSourcePause(stream.source);
  } else {
    alcProcessContext(speaker.context);
  }
}

SoundId sound_id(const std::string& path) {
  auto [entry, added] = numbers.try_emplace(path, SoundId(effects.size()));
  if (!added) return entry->second;
  effects.emplace_back();
  if (!speaker.device) return entry->second;
  auto samples = std::make_shared<std::optional<Samples>>();
  run_aside([samples, path] { *samples = read_effect(path); },
            [samples, id = size_t(entry->second)] {
              if (!*samples || !speaker.device || id >= effects.size()) return;
              ALuint& buffer = effects[id].buffer;
              alGenBuffers(1, &buffer);
              alBufferData(buffer, (*samples)->format, (*samples)->bytes.data(),
                           ALsizei((*samples)->bytes.size()), (*samples)->rate);
            });
  return entry->second;
}

bool play_sound(SoundId id, float gain, float pitch) {
  if (!speaker.device || !effects[size_t(id)].buffer) return false;
  for (ALuint voice : speaker.voices) {
    ALint state = 0;
    alGetSourcei(voice, AL_SOURCE_STATE, &state);
    if (state == AL_PLAYING) continue;
    alSourcei(voice, AL_BUFFER, ALint(effects[size_t(id)].buffer));
    alSourcef(voice, AL_GAIN, gain);
    alSourcef(voice, AL_PITCH, pitch);
    alSourcePlay(voice);
    return true;
  }
  return false;
}

void play_music(int number, const std::string& path, bool loop) {
  if (!speaker.device) return;
  Stream& stream = speaker.music[size_t(number)];
  alSourceStop(stream.source);
  alSourcei(stream.source, AL_BUFFER, 0);
  stream.free.assign(stream.blocks.begin(), stream.blocks.end());
  stream.tape = nullptr;
  if (path.empty()) return;
  stream.tape = std::make_shared<Tape>();
  stream.tape->path = path;
  stream.tape->loop = loop;
  wind_aside(stream.tape);
}

void set_music(int number, float gain, float pitch) {
  if (!speaker.device) return;
  alSourcef(speaker.music[size_t(number)].source, AL_GAIN, gain);
  alSourcef(speaker.music[size_t(number)].source, AL_PITCH, pitch);
}

void update_sound() {
  if (!speaker.device) return;
  for (Stream& stream : speaker.music) feed(stream);
}
