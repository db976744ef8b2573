#pragma once

// Decodes sound files, block by block.

#include <memory>
#include <optional>
#include <string>
#include <vector>

struct Samples {
  std::string bytes;  // 16 bits each; interleaved stereo
  int rate = 0, channels = 1;
};

// A decoder for music, which stays some blocks ahead, or for an effect.
class Tape {
 public:
  // Starts at `from` seconds, modulo the length of the loop.
  Tape(std::string path, bool loop, double from = 0);
  ~Tape();

  // Decodes until `count` blocks are in `ahead`, or the file ends. Takes a while.
  void wind(size_t count);
  std::vector<Samples> ahead;
  bool over = false;  // the file has ended

 private:
  std::string path_;
  bool loop_ = true;
  double from_ = 0;
  std::unique_ptr<class Track> track_;
};
