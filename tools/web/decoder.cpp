// Decodes pictures and sounds beside the game. A browser's worker shares no memory with its page:
// it is given files and wishes (see decoder.js) and gives back pixels and samples.

#include <emscripten.h>

#include <map>

#include "engine/decode.h"
#include "engine/track.h"

EM_JS(void, give_picture, (int order, const void* pixels, int width, int height), {
  var bytes = HEAPU8.slice(pixels, pixels + 4 * width * height);
  postMessage({picture : order, bytes : bytes, width : width, height : height}, [bytes.buffer]);
});

// As browsers take them: a list of numbers for each channel.
EM_JS(void, give_block, (int tape, const char* samples, int size, int rate, int channels), {
  var all = HEAP16.subarray(samples >> 1, (samples + size) >> 1), parts = [], buffers = [];
  for (var c = 0; c < channels; ++c) {
    var part = parts[c] = new Float32Array(all.length / channels);
    for (var i = 0; i < part.length; ++i) part[i] = all[i * channels + c] / 32768;
    buffers.push(part.buffer);
  }
  postMessage({tape : tape, rate : rate, channels : parts}, buffers);
});

namespace {
std::map<int, Tape> tapes;
}

extern "C" {

EMSCRIPTEN_KEEPALIVE void read_picture(int order, const char* path) {
  Decoding picture{path};
  decode(picture);
  give_picture(order, picture.pixels.data.data(), picture.pixels.w, picture.pixels.h);
}

// Reads the file, which may be gone afterwards.
EMSCRIPTEN_KEEPALIVE void open_tape(int number, const char* path, bool loop, double from) {
  tapes.try_emplace(number, path, loop, from).first->second.wind(0);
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
