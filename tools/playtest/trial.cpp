/*
 * Runs the game in a temporary user folder, frame by frame with a fixed frame time. The
 * constructor applies the wished settings and opens the kit and the first screen; play() then
 * takes each frame's events, moves the game on and draws it. A window and a GPU are opened only
 * for screenshots, otherwise the drawing is just timed and counted. The FreshFolder belongs before
 * the Trial, whose constructor already changes the save's settings.
 */
#include "playtest/trial.h"

#include <chrono>
#include <cstdlib>
#include <iostream>
#include <stdexcept>
#include <thread>

#include "engine/clock.h"
#include "engine/files.h"
#include "engine/picture.h"
#include "engine/tight_text.h"
#include "engine/ui/ui.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/kit.h"
#include "kit/language.h"
#include "playtest/allocations.h"
#include "playtest/prepared_run.h"
#include "playtest/sheets.h"
#include "progress/save.h"
#include "progress/settlement.h"

namespace {

[[noreturn]] void stop(const std::string& fault) {
  throw std::runtime_error(fault);
}

// An empty language and a negative text size mean that nothing was asked for, so the save's own
// values stay. A text size of 0 counts as a wish.
void wish_settings(const Options& options) {
  SettingsRecord& settings = change_save().settings;
  if (!options.lang.empty()) settings.language = options.lang;
  if (options.text_size >= 0) settings.text_size = options.text_size;
}

}  // namespace

FreshFolder::FreshFolder(const std::string& save, bool keep) : save_(save), keep_(keep) {
  // mkdtemp replaces the six X in place, so afterwards this string holds the real path.
  std::string name = (std::filesystem::temp_directory_path() / "brambleroam-XXXXXX").string();
  if (!mkdtemp(name.data())) stop("There is no room for a fresh save in " + name + ".");
  path_ = name;
  std::error_code fault;
  // With keep, a save that doesn't exist yet is begun afresh, and nothing is copied in. Its folder
  // is checked now and not after a long run. A bare file name has an empty parent path, hence
  // absolute().
  const bool begins = keep && !std::filesystem::exists(save);
  if (begins && !std::filesystem::is_directory(std::filesystem::absolute(save).parent_path()))
    stop("There is no folder for the save " + save + ".");
  if (!save.empty() && !begins && !std::filesystem::copy_file(save, path_ / "save.json", fault))
    stop("The save " + save + " can't be read.");
  set_user_folder(name);
}

FreshFolder::~FreshFolder() {
  finish_workers();  // one may still be writing there
  std::error_code ignored;
  std::filesystem::remove_all(path_, ignored);
}

void FreshFolder::keep() const {
  if (!keep_) return;
  // The run is settled before the save is finished, and the file is copied only after both.
  settle_stored_run();
  std::error_code fault;
  finish_save();
  std::filesystem::copy_file(path_ / "save.json", save_,
                             std::filesystem::copy_options::overwrite_existing, fault);
  if (fault) stop("The save " + save_ + " can't be written.");
}

// Trial declares its Machine before the GPU, the canvas and the screens, so these are destroyed
// before the window closes. As a member it also cleans up when Trial's constructor throws, where a
// destructor of Trial wouldn't run.
Machine::~Machine() {
  on_tight_text() = {};
  finish_workers();
  close_kit();
  close_window();
}

Trial::Trial(const Options& options, const Open& open)
    : options_(options), bot_(options.bot, options.touch, options.seed) {
  wish_settings(options);
  view() = options.view;
  if (!options.input.empty()) read_input();
  if (!options.shots.empty()) {
    WindowOptions window{"Brambleroam", options.view.pixel_w, options.view.pixel_h, true, false};
    if (!open_window(window) || !gpu_.open()) stop("No pictures: " + window_fault());
    view() = options.view;
  }
  open_kit();
  on_tight_text() = [this](std::string_view text, float share, bool cut) {
    report_.note_tight(text, share, cut);
  };
  for (std::string_view text; !(text = take_save_message()).empty();) std::cerr << t(text) << '\n';
  std::string fault = open(options, screens_);
  if (!fault.empty()) stop(fault);
  // An event without effect, so that the game shows its touch interface from the start.
  if (options.touch) screens_.take(of_kind(EventKind::touch_cancel));
}

void Trial::play() {
  // 2 seconds at 60 frames per second draw the frames 0 to 120. Frame 0 shows the state before the
  // first step, so there are only 120 steps. A screenshot after the end prolongs the run.
  double step = 1.0 / options_.fps, started = seconds_now();
  long frames = std::lround(options_.time * options_.fps);
  for (const Screenshot& shot : options_.shots)
    frames = std::max(frames, std::lround(shot.time * options_.fps));
  for (long frame = 0; frame <= frames; ++frame) {
    view() = options_.view;  // the player's interface scale only applies on phones
    double time = double(frame) * step;
    // next_event_ only moves forwards, so an event waits behind an earlier one in the list that
    // isn't due yet.
    while (next_event_ < input_.size() && input_[next_event_].time <= time)
      screens_.take(input_[next_event_++].event);
    if (const Run* run = played(); run && frame > 0)
      for (const Event& event : bot_.act(*run, float(step))) screens_.take(event);
    if (frame > 0) move_on(float(step));
    draw(frame);
    // Measured from the start and not from the previous frame, so that errors in sleeping don't
    // add up.
    double early = time - (seconds_now() - started);
    if (options_.realtime && early > 0)
      std::this_thread::sleep_for(std::chrono::duration<double>(early));
  }
  if (options_.mode.empty()) report_.run_time = double(frames) * step;
}

void Trial::leave() {
  screens_.take(of_kind(EventKind::background));
}

void Trial::tell() const {
  report_.print_tight();
  if (!options_.report.empty() && !write_file(options_.report, report_.json()))
    stop(options_.report + " can't be written.");
}

const Run* Trial::played() const {
  return run_on(screens_.top());
}

void Trial::read_input() {
  ReadResult file = read_file(options_.input);
  if (file.fault != ReadFault::none) stop("The events " + options_.input + " can't be read.");
  WrittenEvents written = read_events(file.bytes);
  if (!written.fault.empty()) stop(options_.input + ", " + written.fault + ".");
  input_ = std::move(written.events);
}

void Trial::move_on(float dt) {
  // Waits for all loading, because trial runs must be reproducible.
  finish_workers();
  update_pictures();
  long before = allocations();
  double started = seconds_now();
  step_kit(dt);
  screens_.step(dt);
  report_.step_ms.add((seconds_now() - started) * 1000);
  report_.allocations.add(double(allocations() - before));
  if (const Run* run = played()) report_.note(*run);
}

void Trial::draw(long frame) {
  finish_pictures();
  double started = seconds_now();
  canvas_.begin(view().pixel_w, view().pixel_h, view().unit(), Colour(0x16233a));
  screens_.draw(canvas_);
  Canvas::Counts counts = canvas_.counts();
  report_.draw_ms.add((seconds_now() - started) * 1000);
  report_.draw_calls_max = std::max(report_.draw_calls_max, counts.draw_calls);
  report_.triangles_max = std::max(report_.triangles_max, counts.triangles);
  // The rounding must match the one in play(), or the last shot could be missed. At 30 frames per
  // second, a shot at 1.26 seconds belongs to frame 38.
  for (const Screenshot& shot : options_.shots)
    if (std::lround(shot.time * options_.fps) == frame) take_picture(shot.file);
}

// Pictures may still have to be loaded, so the frame is drawn again once they are.
void Trial::take_picture(const std::string& file) {
  gpu_.forget();  // the previous frames were prepared, but never uploaded
  finish_pictures();
  auto* page = dynamic_cast<const SheetScreen*>(screens_.top());
  // A sheet can be higher than the window, and the picture grows with it. For other screens this
  // is 0, and the window's height is used.
  int high = page ? int(std::ceil(page->height() * view().unit())) : 0;
  constexpr int MAX_HEIGHT = 16384;  // more is too much for many graphics cards
  if (high > MAX_HEIGHT) stop(file + " would be too high. A wider --size makes it lower.");
  canvas_.begin(view().pixel_w, std::max(view().pixel_h, high), view().unit(), Colour(0x16233a));
  screens_.draw(canvas_);
  if (!write_file(file, write_png(gpu_.capture(canvas_)))) stop(file + " can't be written.");
}
