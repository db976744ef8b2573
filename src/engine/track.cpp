/*
 * Decodes Vorbis files that are held in memory into blocks of 16-bit samples. `Tape` opens its
 * `Track` at the first `wind` and collects blocks in `ahead` until there are enough or the file is
 * over. Neither class locks anything, so only one thread at a time may use a tape.
 */
#include "engine/track.h"

#include <vorbis/vorbisfile.h>

#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstring>

#include "engine/files.h"

namespace {
constexpr size_t BLOCK_SIZE = 32768;  // bytes: about 0.19 s of stereo
}

// Reads Vorbis from memory.
class Track {
 public:
  // Gives null if the file is missing, can't be decoded or has more than two channels. `wind` then
  // treats the tape as over.
  static std::unique_ptr<Track> open(const std::string& path, double from) {
    std::optional<std::string> bytes = read_game_file(path);
    if (!bytes) {
      std::fprintf(stderr, "The sound %s is missing.\n", path.c_str());
      return nullptr;
    }
    auto track = std::make_unique<Track>();
    track->bytes_ = std::move(*bytes);
    ov_callbacks calls{read, seek, nullptr, tell};
    // The decoder keeps this address for its callbacks, so a track must stay where it is in
    // memory. If opening fails, `open_` stays false and the destructor leaves the decoder alone.
    track->open_ = ov_open_callbacks(track.get(), &track->file_, nullptr, 0, calls) == 0;
    vorbis_info* info = track->open_ ? ov_info(&track->file_, -1) : nullptr;
    if (!info || info->channels < 1 || info->channels > 2) {
      std::fprintf(stderr, "The sound %s is broken.\n", path.c_str());
      return nullptr;
    }
    track->rate = int(info->rate);
    track->channels = info->channels;
    // A start at 70 s in a track of 30 s becomes 10 s.
    if (double length = ov_time_total(&track->file_, -1); from > 0 && length > 0)
      ov_time_seek(&track->file_, std::fmod(from, length));
    return track;
  }
  ~Track() {
    if (open_) ov_clear(&file_);
  }

  // The next block; empty at the end. Loops continue without a gap.
  Samples read_block(bool loop) {
    Samples block{std::string(BLOCK_SIZE, '\0'), rate, channels};
    size_t done = 0;
    bool rewound = false;
    // `ov_read` often returns less than was asked for, so it is repeated until the block is full,
    // across the loop's seam if need be.
    while (done < BLOCK_SIZE) {
      long n = ov_read(&file_, block.bytes.data() + done, int(BLOCK_SIZE - done), 0, 2, 1, nullptr);
      // A hole is a gap in the data, after which decoding can go on.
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
    block.bytes.resize(done);
    return block;
  }

  int rate = 0, channels = 1;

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
    // The position just behind the last byte is valid, because the decoder seeks there to find the
    // length.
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

Tape::Tape(std::string path, bool loop, double from)
    : path_(std::move(path)), loop_(loop), from_(from) {}
Tape::~Tape() = default;

// Opens the file here and not in the constructor, so that the slow reading happens on the thread
// that winds. Blocks already ahead count: with one there, `wind(4)` adds three.
void Tape::wind(size_t count) {
  if (!track_) track_ = Track::open(path_, from_);
  over = over || !track_;
  while (!over && ahead.size() < count) {
    Samples block = track_->read_block(loop_);
    over = block.bytes.empty();
    if (!over) ahead.push_back(std::move(block));
  }
}
