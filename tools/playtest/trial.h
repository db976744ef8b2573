#pragma once

// Runs the game without a window, with a fixed frame time. Events come from a file or a bot, and
// screenshots can be taken.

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

// A temporary user folder, deleted at the end, so that the player's own save is never touched.
class FreshFolder {
 public:
  FreshFolder(const std::string& save, bool keep);
  ~FreshFolder();

  // Copies the save back to the file that it was read from.
  void keep() const;

 private:
  std::filesystem::path path_;
  std::string save_;
  bool keep_;
};

// Closes everything that the game has opened, also after an error, because the rest would be
// reported as leaks.
struct Machine {
  ~Machine();
};

// Errors are thrown as exceptions with a one-line message.
class Trial {
 public:
  // Opens the first screen, and returns an error message if that fails: see scenes.h.
  using Open = std::function<std::string(const Options&, ScreenStack&)>;
  Trial(const Options& options, const Open& open);

  void play();
  // Sends the game to the background, also in the middle of a run.
  void leave();
  // Writes the report into the requested file, and lists texts that didn't fit.
  void tell() const;

 private:
  // Null while another screen is on top.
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
