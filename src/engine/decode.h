#pragma once

// Makes pixels of picture files. That takes milliseconds, which a page leaves to its decoder: it
// has a source of its own for this, see browser/decode.cpp.

#include <string>

#include "engine/pixels.h"

struct Decoding {
  std::string path;
  Pixels pixels = {};  // times their alpha; none when the file is missing or broken
  int order = 0;       // the decoder's number for it
};
bool decode(Decoding& picture);  // false: not ready yet, to be called again
