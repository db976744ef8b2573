/*
 * Opens and closes the SDL window with its OpenGL ES 3 context, and keeps the shared view in step
 * with the window's size. open_window first closes what is open, then sets the hints, starts SDL,
 * creates window and context, and measures. If the screen, window or context fails, `fail` stores
 * the reason and closes everything again. Later changes of size come back as SDL events, whose
 * handling calls measure_window.
 */
#include "engine/window.h"

#include <SDL.h>

#include <csignal>
#include <cstring>

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
std::string fault;
View the_view;

// `what` already holds its own copy of SDL's error text when close_window shuts SDL down.
bool fail(const std::string& what) {
  fault = what;
  close_window();
  return false;
}

void measure_insets() {
  if (!on_phone()) return;
  int w = 0, h = 0;
  SDL_GetWindowSize(window, &w, &h);
  Display display = display_of(window);
  // The last argument is units per window point: with a view 1560 units wide and a window of 780
  // points it is 2. It uses the view's new pixel size, so measure_window has to set that first.
  the_view.safe = insets_of({float(w), float(h)}, display.size, display.safe,
                            the_view.size().x / float(std::max(w, 1)));
}

// In a browser the page controls the canvas size.
bool on_page() {
  return !std::strcmp(SDL_GetPlatform(), "Emscripten");
}

// The window size can't be changed on phones, in browsers and off-screen.
bool can_change() {
  return window && !on_phone() && !on_page() &&
         std::strcmp(SDL_GetCurrentVideoDriver(), "offscreen") != 0;
}

void set_hints(bool hidden) {
  // By default SDL also makes mouse events from touches, so a tap would arrive twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  // Buttons are identified by position.
  SDL_SetHint(SDL_HINT_GAMECONTROLLER_USE_BUTTON_LABELS, "0");
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
  SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // GLX would start the driver twice
  // A hidden window never has the focus, without which SDL would drop gamepad events.
  SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, hidden ? "1" : "0");
  // The override also beats a driver set in the environment. It would outlast the hidden window,
  // so opening a visible one resets it.
  if (hidden)
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
  else
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

// Closing the terminal ends the game as SIGTERM does, from which SDL makes a quit event.
void quit_with_terminal() {
  if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN)
    std::signal(SIGHUP, SIG_IGN);  // started with nohup
}

}  // namespace

bool open_window(const WindowOptions& options) {
  close_window();
  fault.clear();
  set_hints(options.hidden);
  // Without a display SDL silently uses an off-screen driver.
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) || (!SDL_GetHint(SDL_HINT_VIDEODRIVER) &&
                                            !std::strcmp(SDL_GetCurrentVideoDriver(), "offscreen")))
    return fail("No screen was found.");
  if (!options.hidden) quit_with_terminal();
  SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);  // without gamepads the rest still works

  // SDL reads these attributes while it creates the window and the context, so they come before
  // both.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  unsigned how = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  if ((options.full_screen || on_phone()) && !on_page()) how |= SDL_WINDOW_FULLSCREEN_DESKTOP;
  window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                            options.w, options.h, how);
  if (!window) return fail(std::string("No window could be opened: ") + SDL_GetError() + ".");
  context = SDL_GL_CreateContext(window);
  if (!context) return fail("The graphics card does not offer OpenGL ES 3.");
  // Hidden runs don't wait for the screen's refresh.
  SDL_GL_SetSwapInterval(options.hidden ? 0 : 1);
  SDL_StopTextInput();
  measure_window();
  return true;
}

// Also works when nothing is open, as at the start of open_window. Gamepads and the context are
// released before SDL_Quit, and the context before its window.
void close_window() {
  forget_input_devices();
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  context = nullptr;
  window = nullptr;
  SDL_Quit();
}

const std::string& window_fault() {
  return fault;
}

View& view() {
  return the_view;
}

void measure_window() {
  SDL_GL_GetDrawableSize(window, &the_view.pixel_w, &the_view.pixel_h);
  // A size of 0 would make unit() 0, and size() divides by it.
  the_view.pixel_w = std::max(the_view.pixel_w, 1);
  the_view.pixel_h = std::max(the_view.pixel_h, 1);
  measure_insets();
}

// Gives no margins unless the window matches the screen to within 8 points. With a screen of 800 x
// 360, a safe area from x = 44 with w = 712, and k = 2, left is 88 and right is (800 - 756) * 2 =
// 88. The limits keep odd reports from the system from eating up the view.
Insets insets_of(Vec2 from, Vec2 screen, const Rect& safe, float k) {
  bool fills = std::abs(from.x - screen.x) <= 8 && std::abs(from.y - screen.y) <= 8;
  if (!fills || from.x <= 0 || from.y <= 0 || safe.w <= 0 || safe.h <= 0) return {};
  return {std::clamp(safe.x * k, 0.f, 120.f), std::clamp(safe.y * k, 0.f, 80.f),
          std::clamp((screen.x - safe.right()) * k, 0.f, 120.f),
          std::clamp((screen.y - safe.bottom()) * k, 0.f, 60.f)};
}

// The scale changes the view's size in units, so a made-up resize event lets window_events measure
// again and tell the game. Without a window the scale is just stored.
void set_interface_scale(float scale) {
  if (the_view.interface_scale == scale) return;
  the_view.interface_scale = scale;
  if (!window) return;
  SDL_Event resized{};
  resized.type = SDL_WINDOWEVENT;
  resized.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
  SDL_PushEvent(&resized);
}

void show_frame() {
  if (window && !on_page()) SDL_GL_SwapWindow(window);  // a browser swaps by itself
}

void set_full_screen(bool on) {
  if (can_change()) SDL_SetWindowFullscreen(window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

void set_window_size(int w, int h) {
  if (!can_change()) return;
  SDL_SetWindowFullscreen(window, 0);
  // The wanted size stands in if SDL can't tell the usable area.
  SDL_Rect usable{0, 0, w, h};
  int last_w = 0, last_h = 0;
  SDL_GetWindowSize(window, &last_w, &last_h);
  SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &usable);
  SDL_PumpEvents();                              // tells how thick the borders are
  int top = 0, left = 0, bottom = 0, right = 0;  // the title bar has to stay within reach
  SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
  // SDL sizes and places the inside of a window, so the borders come off the area first. With 1040
  // points of height and a title bar of 30, at most 1010 remain.
  usable = {usable.x + left, usable.y + top, usable.w - left - right, usable.h - top - bottom};
  w = std::min(w, usable.w);
  h = std::min(h, usable.h);
  if (w == last_w && h == last_h) return;  // the window manager may resize later
  SDL_SetWindowSize(window, w, h);
  SDL_SetWindowPosition(window, usable.x + (usable.w - w) / 2, usable.y + (usable.h - h) / 2);
}
