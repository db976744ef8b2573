// Decodes sounds beside the game. A browser's worker shares no memory with its page: it is given
// files and wishes (see decoder.js) and gives back blocks of samples.

#include <emscripten.h>

#include <map>

#include "engine/track.h"

EM_JS(void, give_block, (int tape, const char* bytes, int size, int rate, int channels), {
  var block = HEAPU8.slice(bytes, bytes + size);
  postMessage({tape : tape, bytes : block, rate : rate, channels : channels}, [block.buffer]);
});

namespace {
std::map<int, Tape> tapes;
}

extern "C" {

// Reads the file, which may be gone afterwards.
EMSCRIPTEN_KEEPALIVE void open_tape(int number, const char* path, bool loop) {
  tapes.try_emplace(number, path, loop).first->second.wind(0);
}

// An empty block is the end.
EMSCRIPTEN_KEEPALIVE void wind_tape(int number, int blocks) {
  Tape& tape = tapes.at(number);
  tape.wind(size_t(blocks));
  for (const Samples& block : tape.ahead)
    give_block(number, block.bytes.data(), int(block.bytes.size()), block.rate, block.channels);
  tape.ahead.clear();
  if (tape.over) give_block(number, nullptr, 0, 0, 0);
}

EMSCRIPTEN_KEEPALIVE void close_tape(int number) {
  tapes.erase(number);
}

}  // extern "C"
