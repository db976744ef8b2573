// Plays as a player does who goes from the menu into a run, gives up and starts the next one. It
// prints how long each frame kept the main thread:
//
//     build/release/run_frames [--seen] [mode...]
//
// It is a program of its own, so that nothing is cached at first. Without a graphics card the
// processor would paint all pixels, and take much longer for it than for the game. So a whole
// screen is drawn into a window of 16 x 16 pixels, or with --seen into one of 1280 x 720.

#include <GLES3/gl3.h>
#include <time.h>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <string>
#include <vector>

#include "app/game.h"
#include "app/navigation.h"
#include "engine/clock.h"
#include "engine/device.h"
#include "engine/memory.h"
#include "engine/window.h"
#include "engine/workers.h"
#include "kit/kit.h"
#include "menu/menu.h"
#include "playtest/bot.h"
#include "playtest/full_save.h"
#include "playtest/trial.h"
#include "progress/patch_notes.h"
#include "progress/save.h"
#include "run/hud/pause.h"
#include "run/hud/summary.h"
#include "run/run_screen.h"

namespace {

double processor_time() {  // of this thread
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) + 1e-9 * double(now.tv_nsec);
}

// Seconds for which this thread wanted to run, but other programs had all cores.
double time_in_queue() {
  double worked = 0, queued = 0;
  if (std::FILE* file = std::fopen("/proc/thread-self/schedstat", "r")) {
    if (std::fscanf(file, "%lf %lf", &worked, &queued) != 2) queued = 0;
    std::fclose(file);
  }
  return 1e-9 * queued;
}

double undisturbed_time() {
  double now, before;
  do {
    before = time_in_queue();
    now = seconds_now();
  } while (time_in_queue() > before);
  return now - before;
}

double uploaded = 0;  // seconds

}  // namespace

extern "C" {
void __real_glTexSubImage3D(GLenum, GLint, GLint, GLint, GLint, GLsizei, GLsizei, GLsizei, GLenum,
                            GLenum, const void*);
void __wrap_glTexSubImage3D(GLenum target, GLint level, GLint x, GLint y, GLint z, GLsizei w,
                            GLsizei h, GLsizei d, GLenum format, GLenum type, const void* pixels) {
  double began = processor_time();
  __real_glTexSubImage3D(target, level, x, y, z, w, h, d, format, type, pixels);
  uploaded += processor_time() - began;
}
}

namespace {

class Visitor {
 public:
  explicit Visitor(Game& game) : game_(game), bot_("fight", false, 1) {}

  // From the main page into a run of this mode, by another creature each time, and back; or with
  // "dex" through the collection.
  void play(const std::string& mode) {
    ++run_;
    if (mode == "dex") return see_collection();
    change_save().selected = 1 + 77 * run_ % 539;  // owned in the full save
    watch("menu", 2);
    press<Menu>("modes");
    watch("modes", 0.7);
    press<Menu>(mode);
    watch("modes", 0.7);
    press<Menu>("play");
    if (mode == "permanent_challenges") {
      watch("list", 0.7);  // it takes no press before
      press<Menu>("p003");
    }
    wait_for<RunScreen>("start", 0, [] {});
    watch("run", 8);
    wait_for<PauseScreen>("pause", 0.5, [this] { go_back(); });
    press<PauseScreen>("abandon");
    wait_for<Menu>("end", 1, [this] { go_back(); });
  }

 private:
  void see_collection() {
    watch("menu", 1);
    press<Menu>("dex");
    Event wheel = of_kind(EventKind::wheel);
    wheel.at = {400, 400};
    wheel.by = {0, -1};
    for (int page = 0; page < 5; ++page) {
      for (int step = 0; step < 10; ++step) {
        frame("dex", [&] { game_.screens.take(wheel); });
        watch("dex", 0.1);
      }
      press<Menu>("page+");
    }
    press<Menu>("back");
  }

  template <class Kind>
  Kind* top() const {
    return dynamic_cast<Kind*>(game_.screens.top());
  }

  template <class Kind>
  void press(const std::string& key) {
    Kind* screen = top<Kind>();
    Control* control = screen ? screen->ui().root().find(key) : nullptr;
    if (!control) throw std::runtime_error("There is no button \"" + key + "\".");
    frame("press", [&] { control->click(); });
  }

  void go_back() { game_.screens.take(of_kind(EventKind::back)); }

  // Acts every few seconds until a screen of this kind is open.
  template <class Kind, class Act>
  void wait_for(const char* place, double seconds, Act act) {
    constexpr double PATIENCE = 20;  // seconds
    const double began = seconds_now();
    while (!top<Kind>()) {
      if (seconds_now() > began + PATIENCE) throw std::runtime_error("The next screen is missing.");
      frame(place, act);
      watch(place, seconds);
    }
  }

  void watch(const char* place, double seconds) {
    for (double end = seconds_now() + seconds; seconds_now() < end;) frame(place, [] {});
  }

  template <class Act>
  void frame(const char* place, Act act) {
    std::vector<Event> events;
    if (const auto* screen = top<RunScreen>()) events = bot_.act(screen->run(), 1 / 60.f);

    const double began = seconds_now(), worked = processor_time();
    double times[4] = {undisturbed_time()};
    uploaded = 0;
    act();
    for (const Event& event : events) game_.screens.take(event);
    if (!game_.step()) throw std::runtime_error("Somebody has closed the game.");
    times[1] = undisturbed_time();
    game_.draw();
    times[2] = undisturbed_time();
    game_.show();
    glFinish();  // or the next uploads would wait for the painting
    times[3] = undisturbed_time();
    const double all = seconds_now() - began, processor = processor_time() - worked;

    const double step = times[1] - times[0], draw = times[2] - times[1],
                 paint = times[3] - times[2] - uploaded;
    std::printf("%d %-6s %7.3f |", run_, place, began - started_);
    for (double seconds : {step + draw + uploaded, step, draw, uploaded, paint, all, processor})
      std::printf(" %7.3f", 1e3 * seconds);
    std::puts("");
    wait_for_display();
  }

  Game& game_;
  Bot bot_;
  int run_ = 0;
  double started_ = seconds_now();
};

}  // namespace

int main(int count, char** words) try {
  std::vector<std::string> modes(words + 1, words + count);
  const bool seen = std::erase(modes, "--seen");
  if (modes.empty()) modes = {"dex", "normal", "tower", "coop", "permanent_challenges"};
  setenv("ALSOFT_DRIVERS", "null", 0);  // plays all sounds, for nobody
  use_huge_pages();
  FreshFolder folder("", false);
  Machine machine;
  load_save();
  fill_save();
  take_new_patch_notes();  // they would open instead of the main page
  if (!open_window({"", seen ? 1280 : 16, seen ? 720 : 16, true, false})) {
    std::fprintf(stderr, "%s\n", window_fault().c_str());
    return EXIT_FAILURE;
  }
  window_events();
  view() = {};
  open_kit();
  Game game;
  open_menu(game.screens, PageId::main);
  std::puts("run, place, seconds | ms: game (step, draw, upload), paint | all, processor");
  Visitor visitor(game);
  for (const std::string& mode : modes) visitor.play(mode);
  game.screens.take(of_kind(EventKind::background));
} catch (const std::runtime_error& fault) {
  std::fprintf(stderr, "%s\n", fault.what());
  return EXIT_FAILURE;
}
