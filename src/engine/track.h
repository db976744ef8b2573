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
  Tape(std::string path, bool loop);
  ~Tape();

  // Reads until `count` blocks wait in `ahead`, or none are left. This takes a while.
  void wind(size_t count);
  std::vector<Samples> ahead;
  bool over = false;  // no block comes after those

 private:
  std::string path_;
  bool loop_ = true;
  std::unique_ptr<class Track> track_;
};
