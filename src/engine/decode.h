#pragma once

// Decodes picture files. The browser version uses the browser's own decoder: see
// browser/decode.cpp.

#include <string>

#include "engine/pixels.h"

struct Decoding {
  std::string path;
  Pixels pixels = {};  // times their alpha; empty if the file is missing or broken
  int order = 0;       // the decoder's number for it
};
bool decode(Decoding& picture);  // false: not ready yet, to be called again
