/*
 * Provides the device functions through SDL, for desktops and phones. `run_frames` holds the main
 * loop and returns only when a frame returns false. Functions that need the window take the one of
 * the current OpenGL context, and skip that step or use a default if there is none. Requests that
 * only concern a browser page do nothing here.
 */
#include "engine/device.h"

#include <SDL.h>

#include <cstdio>
#include <cstring>

#include "engine/address.h"
#include "engine/clock.h"
#include "engine/window.h"

void run_frames(std::function<bool()> frame) {
  while (frame()) {
  }
}

void wait_for_event() {
  SDL_WaitEvent(nullptr);
}

void wait_for_display() {
  SDL_DisplayMode mode{};
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  int shown_on = window ? SDL_GetWindowDisplayIndex(window) : 0;
  bool known = SDL_GetCurrentDisplayMode(shown_on, &mode) == 0 && mode.refresh_rate > 0;
  static double last = 0;
  // The time left until one refresh after the last call: at 60 Hz and 10 ms later, 16.7 - 10 = 6.7
  // ms, of which 6 are slept. Where vsync has already waited, little or nothing is left.
  double spare = last + 1.0 / (known ? mode.refresh_rate : 60) - seconds_now();
  if (spare > 0.002) SDL_Delay(Uint32(spare * 1000));
  last = seconds_now();
}

double frame_time() {
  return seconds_now();
}

void tell_language(const std::string&) {}

void show_alert(const std::string& text) {
  std::fprintf(stderr, "%s\n", text.c_str());
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Brambleroam", text.c_str(),
                           SDL_GL_GetCurrentWindow());
}

bool on_phone() {
  const char* platform = SDL_GetPlatform();
  return !std::strcmp(platform, "Android") || !std::strcmp(platform, "iOS");
}

bool has_touch() {
  return SDL_GetNumTouchDevices() > 0;
}

bool can_keep_files() {
  return true;
}

void ask_to_keep_files() {}

void leave_window() {
  if (!on_phone()) {
    SDL_Event quit{};
    quit.type = SDL_QUIT;  // as if the window had been closed
    SDL_PushEvent(&quit);
  } else if (SDL_Window* window = SDL_GL_GetCurrentWindow()) {
    SDL_MinimizeWindow(window);
  }
}

void keep_screen_on(bool on) {
  if (on)
    SDL_DisableScreenSaver();
  else
    SDL_EnableScreenSaver();
}

void vibrate(float seconds) {
  if (!on_phone()) return;
  static SDL_Haptic* motor = nullptr;
  if (!SDL_WasInit(SDL_INIT_HAPTIC)) {
    // Runs at the first vibration. SDL returns 0 for success, so a failed start leaves no motor
    // and is tried again next time; a motor that can't be opened isn't.
    motor = SDL_InitSubSystem(SDL_INIT_HAPTIC) ? nullptr : SDL_HapticOpen(0);
    if (motor) SDL_HapticRumbleInit(motor);
  }
  if (motor) SDL_HapticRumblePlay(motor, 1, uint32_t(seconds * 1000));
}

// SDL's usable bounds exclude notches on phones, but the task bar on desktops.
Display display_of(SDL_Window* window) {
  SDL_Rect all, usable;
  int number = SDL_GetWindowDisplayIndex(window);
  if (SDL_GetDisplayBounds(number, &all) || SDL_GetDisplayUsableBounds(number, &usable)) return {};
  // SDL places displays on a common desktop, so the display's own corner is subtracted: usable
  // bounds from x = 1920 on a display that starts at 1920 give 0.
  return {{float(all.w), float(all.h)},
          {float(usable.x - all.x), float(usable.y - all.y), float(usable.w), float(usable.h)}};
}

void start_typing(const Rect& field) {
  if (SDL_Window* window = SDL_GL_GetCurrentWindow()) {
    int w = 0, h = 0;
    SDL_GetWindowSize(window, &w, &h);
    // Window points per unit of the view: with a window 800 wide and a view of 400, a field at x =
    // 100 is at 200.
    Vec2 size = view().size(), point{float(w) / size.x, float(h) / size.y};
    SDL_Rect place{int(field.x * point.x), int(field.y * point.y), int(field.w * point.x),
                   int(field.h * point.y)};
    SDL_SetTextInputRect(&place);
  }
  SDL_StartTextInput();
}

void stop_typing() {
  SDL_StopTextInput();
}

// SDL opens the browser without a shell, so the address can't inject commands.
bool open_address(const std::string& address) {
  return is_safe_address(address) && SDL_OpenURL(address.c_str()) == 0;
}

std::string licences_address() {
  return "";
}
