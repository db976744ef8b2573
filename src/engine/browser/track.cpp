// A page has sounds decoded beside the game: what a tape is wound for comes some frames later.

#include "engine/track.h"

#include <emscripten.h>

#include <algorithm>

EM_JS(int, page_open_tape, (const char* path, bool loop),
      { return page.openTape(UTF8ToString(path), loop); });
EM_JS(void, page_wind_tape, (int tape, int blocks), { page.windTape(tape, blocks); });
EM_JS(void, page_close_tape, (int tape), { page.closeTape(tape); });
EM_JS(bool, page_tape_is_over, (int tape), { return page.isTapeOver(tape); });
// Of the block that has come first; no size when there is none.
EM_JS(int, page_block_size, (int tape), { return page.blockSize(tape); });
EM_JS(int, page_block_rate, (int tape), { return page.blockPart(tape, 'rate'); });
EM_JS(int, page_block_channels, (int tape), { return page.blockPart(tape, 'channels'); });
EM_JS(void, page_take_block, (int tape, char* to), { HEAPU8.set(page.takeBlock(tape), to); });

// Owns one tape number of the page and closes it when destroyed. Copies are forbidden, since two
// owners would close the same number twice.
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

// Collects the blocks that the page has ready, then orders only what is still lacking: with a
// count of 4 and 1 block ahead, it asks for 3. The page opens the tape at the first call, not in
// the constructor.
void Tape::wind(size_t count) {
  if (!track_) track_ = std::make_unique<Track>(page_open_tape(path_.c_str(), loop_));
  int tape = track_->number;
  while (int size = page_block_size(tape)) {
    Samples block{std::string(size_t(size), '\0'), page_block_rate(tape),
                  page_block_channels(tape)};
    // The string already has its full size, because the page writes straight into its memory and
    // isn't told where it ends.
    page_take_block(tape, block.bytes.data());
    ahead.push_back(std::move(block));
  }
  over = page_tape_is_over(tape);
  if (!over && ahead.size() < count)
    page_wind_tape(tape, int(std::min<size_t>(count - ahead.size(), 1 << 20)));
}
