#pragma once

// Plays the game without a window: every frame takes the same time, events come from a file or a
// bot, and pictures are taken on the way.

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "app/stack.h"
#include "engine/canvas.h"
#include "engine/event.h"
#include "engine/gpu.h"
#include "playtest/bot.h"
#include "playtest/options.h"
#include "playtest/report.h"

// A folder that nobody else uses, gone again at the end: the player's own save is never touched.
class FreshFolder {
 public:
  FreshFolder(const std::string& save, bool keep);
  ~FreshFolder();

  // What was earned goes back to where the save came from.
  void keep() const;

 private:
  std::filesystem::path path_;
  std::string save_;
  bool keep_;
};

// What the game opens on this machine. It must be closed in any case: what stays is reported as a
// leak.
struct Machine {
  ~Machine();
};

// All of it throws a plain line when it can't go on.
class Trial {
 public:
  // Opens the first screen, and tells what is there instead of an unknown one.
  using Open = std::function<std::string(const Options&, ScreenStack&)>;
  Trial(const Options& options, const Open& open);

  void play();
  // The player puts the game away, in the middle of a run or not.
  void leave();
  // What happened, in the file that was asked for, and which captions lacked room.
  void tell() const;

 private:
  // Nothing while another screen is on top.
  const Run* played() const;
  void read_input();
  void move_on(float dt);
  void draw(long frame);
  void take_picture(const std::string& file);

  const Options& options_;
  Machine machine_;
  Gpu gpu_;
  Canvas canvas_;
  ScreenStack screens_;
  Bot bot_;
  std::vector<TimedEvent> input_;
  size_t next_event_ = 0;
  Report report_;
};
