// A page has sounds decoded beside the game: what a tape is wound for comes some frames later.

#include "engine/track.h"

#include <emscripten.h>

#include <algorithm>

EM_JS(int, page_open_tape, (const char* path, bool loop),
      { return page.tapes.open(UTF8ToString(path), loop); });
EM_JS(void, page_wind_tape, (int tape, int blocks), { page.tapes.wind(tape, blocks); });
EM_JS(void, page_close_tape, (int tape), { page.tapes.close(tape); });
EM_JS(bool, page_tape_is_over, (int tape), { return page.tapes.isOver(tape); });
// Of the block that has come first; 0 when there is none.
EM_JS(int, page_block, (int tape, const char* what),
      { return page.tapes.block(tape, UTF8ToString(what)); });
EM_JS(void, page_take_block, (int tape, char* to), { HEAPU8.set(page.tapes.take(tape), to); });

class Track {
 public:
  explicit Track(int tape) : number(tape) {}
  ~Track() { page_close_tape(number); }
  Track(const Track&) = delete;
  Track& operator=(const Track&) = delete;
  const int number;
};

Tape::Tape(std::string path, bool loop) : path_(std::move(path)), loop_(loop) {}
Tape::~Tape() = default;

void Tape::wind(size_t count) {
  if (!track_) track_ = std::make_unique<Track>(page_open_tape(path_.c_str(), loop_));
  int tape = track_->number;
  while (int size = page_block(tape, "size")) {
    Samples block{std::string(size_t(size), '\0'), page_block(tape, "rate"),
                  page_block(tape, "channels")};
    page_take_block(tape, block.bytes.data());
    ahead.push_back(std::move(block));
  }
  over = page_tape_is_over(tape);
  if (!over && ahead.size() < count)
    page_wind_tape(tape, int(std::min<size_t>(count - ahead.size(), 1 << 20)));
}
