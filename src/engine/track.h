#pragma once

// Sound files of the game, decoded as far as they are needed.

#include <memory>
#include <optional>
#include <string>
#include <vector>

struct Samples {
  std::string bytes;  // 16 bits each; left and right by turns
  int rate = 0, channels = 1;
};

// Music, always some blocks ahead of what is heard, or an effect block by block.
class Tape {
 public:
  // `from` seconds after the beginning, counted round the loop.
  Tape(std::string path, bool loop, double from = 0);
  ~Tape();

  // Reads until `count` blocks wait in `ahead`, or none are left. This takes a while.
  void wind(size_t count);
  std::vector<Samples> ahead;
  bool over = false;  // no block comes after those

 private:
  std::string path_;
  bool loop_ = true;
  double from_ = 0;
  std::unique_ptr<class Track> track_;
};
